import { useState } from 'react';

import type { usePublicRead } from '@/api/useSignedInRead';

import { useRefetchOnReturn } from './useRefetchOnReturn';

export const LIST_PAGE_SIZE = 10;
const STALE_MS = 60_000;

type ListRead = ReturnType<typeof usePublicRead<unknown, { data: unknown[]; total: number }>>;

/**
 * How many rows a list asks for. It grows by asking for all of it again, longer, so that no row is missed or doubled
 * when the server's order has changed meanwhile. A change of filters keeps the length.
 */
export const useListLimit = (pageSize = LIST_PAGE_SIZE) => {
  const [limit, setLimit] = useState(pageSize);
  // From the drawn length: two presses before the next draw are one.
  return { limit, grow: () => setLimit(limit + pageSize) };
};

/** What a screen needs to know of a list that grows. */
export function useListGrowth(read: ListRead, { limit, grow }: ReturnType<typeof useListLimit>) {
  useRefetchOnReturn(read, STALE_MS);
  const { data: page, loading, fetching: isFetching, error, refetch } = read;
  const held = page?.data.length ?? 0;
  const total = page?.total ?? 0;
  const hasNextPage = held < total;
  return {
    total,
    isFetching,
    loading: isFetching && held === 0,
    /** Nothing is known yet, not even that there is nothing. */
    awaitsFirst: loading,
    isFetchingNextPage: isFetching && hasNextPage && held < limit,
    hasNextPage,
    loadMore: () => {
      if (hasNextPage && !isFetching) grow();
    },
    error,
    refetch,
  };
}
