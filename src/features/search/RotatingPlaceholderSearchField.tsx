import { useEffect, useState } from 'react';

import { SearchField } from './SearchField';

const PERIOD_MS = 3500;

interface Props {
  /** What to suggest, one after the other. */
  placeholders: readonly string[];
  onPress: () => void;
}

/** Looks like a search field and leads to the search. */
export function RotatingPlaceholderSearchField({ placeholders, onPress }: Props) {
  const cycle = placeholders.filter((text) => text.trim() !== '');
  const count = cycle.length;
  const [at, setAt] = useState(0);
  useEffect(() => {
    if (count < 2) return undefined;
    const timer = setInterval(() => setAt((was) => (was + 1) % count), PERIOD_MS);
    return () => clearInterval(timer);
  }, [count]);
  const placeholder = cycle[at] ?? placeholders[0] ?? 'Search markets';
  return <SearchField editable={false} placeholder={placeholder} onPress={onPress} />;
}
