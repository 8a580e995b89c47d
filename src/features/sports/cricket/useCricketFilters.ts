import { useCallback, useMemo } from 'react';

import { unwrapRtkError } from '@/api/adapters';
import { EMPTY_CRICKET_FILTERS, useGetCricketFiltersQuery } from '@/api/sports';

const REFRESH_MS = 60_000;

/** What the cricket page can be narrowed to; nothing is asked for while the page isn't the one in view. */
export function useCricketFilters(enabled: boolean) {
  const options = { skip: !enabled, pollingInterval: REFRESH_MS };
  // `data`, not `currentData`: the chips of a page that was left are still there when it is shown again.
  const { data, isLoading, error, refetch } = useGetCricketFiltersQuery(undefined, options);
  return {
    filters: data ?? EMPTY_CRICKET_FILTERS,
    /** Whether there is an answer, if only a refusal: the page waits for it before it chooses its first chip. */
    settled: data !== undefined || error !== undefined,
    loading: isLoading,
    error: useMemo(() => unwrapRtkError(error), [error]),
    refetch: useCallback(async () => {
      if (enabled) await refetch();
    }, [enabled, refetch]),
  };
}
