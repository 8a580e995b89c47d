import { useEffect, useState } from 'react';

import { useStableCallback } from '@/core/useStableCallback';
import { useLoadMore } from '@/features/feed/useLoadMore';

import type { EventDetailRead } from './useEventPage';

interface Options {
  /** The markets make sense only as a whole. */
  loadsAll: boolean;
  shownCount: number;
  /** Every market has ended while the user was here. */
  allEnded: boolean;
}

/** Brings an event's further markets, and the event anew when the user pulls or its markets have ended. */
export function useEventPaging(detail: EventDetailRead, { loadsAll, shownCount, allEnded }: Options) {
  const { hasNextPage, isFetchingMarkets, pageFailed } = detail;
  /** After a failure the user sees what is there, and decides when to ask again. */
  const loadsItself = loadsAll && hasNextPage && !pageFailed;
  const loadAll = useStableCallback(detail.loadAll);
  const refetch = useStableCallback(detail.refetch);
  useEffect(() => {
    if (loadsItself && !isFetchingMarkets) loadAll();
  }, [loadsItself, isFetchingMarkets, loadAll]);
  useEffect(() => {
    if (allEnded) void refetch(); // how it ended, only the event itself knows
  }, [allEnded, refetch]);

  const [refreshing, setRefreshing] = useState(false);
  const { loading, onPress } = useLoadMore(
    {
      hasNextPage,
      isFetching: isFetchingMarkets,
      error: pageFailed,
      loadMore: loadsAll ? detail.loadAll : detail.loadMore,
    },
    shownCount,
  );
  return {
    loading: detail.marketsLoading || loadsItself,
    canLoadMore: hasNextPage && !loadsItself,
    loadingMore: loading,
    onLoadMore: onPress,
    refreshing,
    onRefresh: () => {
      setRefreshing(true);
      void refetch().then(() => setRefreshing(false));
    },
  };
}
