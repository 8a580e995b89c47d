import { useCallback, useEffect, useMemo, useRef, useState } from 'react';

const PAUSE_MS = 300;

/** What the field shows, and the query that follows once the user pauses. */
export function useSearchText() {
  const [text, setText] = useState('');
  const [query, setQuery] = useState('');
  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);
  const type = useCallback((typed: string) => {
    setText(typed);
    clearTimeout(pause.current);
    pause.current = setTimeout(() => setQuery(typed.trim()), PAUSE_MS);
  }, []);
  /** Searches at once; what was typed last no longer counts. */
  const replace = useCallback((next: string) => {
    clearTimeout(pause.current);
    setText(next);
    setQuery(next);
  }, []);
  useEffect(() => () => clearTimeout(pause.current), []);
  return useMemo(() => ({ text, query, type, replace }), [text, query, type, replace]);
}
