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
export const useListLimit = (filters: object, pageSize = LIST_PAGE_SIZE) => {
  const list = JSON.stringify(filters);
  const [{ limit, grown }, setLength] = useState({
    limit: pageSize,
    grown: { list, from: 0, atMs: Infinity },
  });
  return {
    limit,
    /** How many rows there were when this list last grew, and from when they were. */
    grown: grown.list === list ? grown : null,
    // From the drawn length: two presses before the next draw are one.
    grow: (from: number, atMs: number) => setLength({ limit: limit + pageSize, grown: { list, from, atMs } }),
  };
};

/** What a screen needs to know of a list that grows. */
export function useListGrowth(read: ListRead, { limit, grown, grow }: ReturnType<typeof useListLimit>) {
  useRefetchOnReturn(read, STALE_MS);
  const { data: page, loading, fetching: isFetching, error, refetch } = read;
  const held = page?.data.length ?? 0;
  const total = page?.total ?? 0;
  // An answer that brought nothing more is the end, whatever the total says: else the screen would ask for ever.
  const answeredAtMs = read.fulfilledTimeStamp ?? 0;
  const isAtEnd = grown !== null && held <= grown.from && answeredAtMs > grown.atMs;
  const hasNextPage = held < total && !isAtEnd;
  return {
    total,
    isFetching,
    loading: isFetching && held === 0,
    /** Nothing is known yet, not even that there is nothing. */
    awaitsFirst: loading,
    isFetchingNextPage: isFetching && hasNextPage && held < limit,
    hasNextPage,
    loadMore: () => {
      if (hasNextPage && !isFetching) grow(held, answeredAtMs);
    },
    error,
    refetch,
  };
}
