import { useEffect, useState } from 'react';

import { useStableCallback } from '@/core/useStableCallback';

/** A list shorter than this doesn't fill a screen. */
const SHORT_LIST = 10;

interface Options {
  /** Whether the list may grow by itself. */
  enabled: boolean;
  visibleCount: number;
  loadedCount: number;
  isFetching: boolean;
  error: unknown;
  loadMore: () => void;
}

/** Loads further pages until enough rows show. Returns whether it does so now. */
export function useShortListFill({
  enabled,
  visibleCount,
  loadedCount,
  isFetching,
  error,
  loadMore,
}: Options): boolean {
  /** How many events there were when more were last asked for: an answer without a new one ends the asking. */
  const [askedAt, setAskedAt] = useState(0);
  if (loadedCount === 0 && askedAt !== 0) setAskedAt(0); // another filter begins
  const wanted = enabled && visibleCount < SHORT_LIST && !error;
  const asks = wanted && !isFetching && loadedCount !== askedAt;

  const ask = useStableCallback(() => {
    setAskedAt(loadedCount);
    loadMore();
  });
  useEffect(() => {
    if (asks) ask();
  }, [asks, ask]);
  return asks || (wanted && isFetching && loadedCount === askedAt);
}
