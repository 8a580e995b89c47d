import { useState } from 'react';

import { unwrapRtkError } from '@/api/adapters';

import { useRefetchOnReturn } from './useRefetchOnReturn';

export const LIST_PAGE_SIZE = 10;
const STALE_MS = 60_000;

interface ListAnswer {
  /** Not `data`, which would still be the list of the last filter. */
  currentData?: { data: unknown[]; total: number };
  isFetching: boolean;
  error?: unknown;
  fulfilledTimeStamp?: number;
  refetch: () => PromiseLike<unknown>;
}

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
export function useListGrowth(
  answer: ListAnswer,
  { limit, grow }: ReturnType<typeof useListLimit>,
  enabled: boolean,
) {
  useRefetchOnReturn(answer, STALE_MS, enabled);
  const { currentData, isFetching, error } = answer;
  const held = currentData?.data.length ?? 0;
  const total = currentData?.total ?? 0;
  const hasNextPage = held < total;
  return {
    total,
    isFetching,
    loading: isFetching && held === 0,
    /** Nothing is known yet, not even that there is nothing. */
    awaitsFirst: isFetching && !currentData,
    isFetchingNextPage: isFetching && hasNextPage && held < limit,
    hasNextPage,
    loadMore: () => {
      if (hasNextPage && !isFetching) grow();
    },
    error: unwrapRtkError(error),
    refetch: async () => {
      if (enabled) await answer.refetch(); // a skipped query has nothing to fetch again, and throws
    },
  };
}
