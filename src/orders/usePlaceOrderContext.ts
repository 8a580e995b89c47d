import { useCallback, useMemo } from 'react';

import { unwrapRtkError } from '@/api/adapters';
import { PLACE_ORDER_CONTEXT_STALE_MS } from '@/api/liveModes';
import { useGetPlaceOrderContextQuery } from '@/api/trading';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { unwrapPlaceOrderContextQueryData } from '@/market/valuationContext';

/** What the server knows about the signed-in user's orders on one market. */
export function usePlaceOrderContext(marketNo: string | null | undefined, enabled = true) {
  const signedIn = useAuthFetchEnabled();
  const active = signedIn && enabled && Boolean(marketNo);
  // Not `data`: it would show the shares and the balance of the market or the user before.
  const { currentData, isFetching, error, refetch } = useGetPlaceOrderContextQuery(marketNo ?? '', {
    skip: !active,
    refetchOnMountOrArgChange: PLACE_ORDER_CONTEXT_STALE_MS / 1000,
  });
  return {
    ctx: useMemo(() => unwrapPlaceOrderContextQueryData(currentData), [currentData]),
    loading: active && !currentData && !error,
    fetching: active && isFetching,
    error: useMemo(() => (active ? unwrapRtkError(error) : null), [active, error]),
    refetch: useCallback(() => {
      if (active) void refetch(); // a skipped query has nothing to fetch again, and throws
    }, [active, refetch]),
  };
}
