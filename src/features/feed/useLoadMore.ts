import { useEffect, useState } from 'react';

import { useStableCallback } from '@/core/useStableCallback';

interface Feed {
  hasNextPage: boolean;
  isFetching: boolean;
  error: unknown;
  loadMore: () => void;
}

/**
 * What "Load more" does below a feed that shows less than its lists hold: a whole page may bring only what the user sees
 * already, so it asks on until something new shows, the lists end or a request fails.
 */
export function useLoadMore({ hasNextPage, isFetching, error, loadMore }: Feed, shownCount: number) {
  /** What was shown at the press; null when nothing is asked for. */
  const [before, setBefore] = useState<number | null>(null);
  const failed = !isFetching && Boolean(error);
  const loading = before !== null && shownCount <= before && hasNextPage && !failed;

  const onAnswer = useStableCallback(() => {
    if (loading) loadMore();
    else setBefore(null);
  });
  useEffect(() => {
    if (!isFetching) onAnswer();
  }, [isFetching, onAnswer]);

  return {
    loading,
    onPress: () => {
      setBefore(shownCount);
      loadMore();
    },
  };
}
