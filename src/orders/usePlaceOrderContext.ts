/*
 * Reads one market's order context and unwraps it, skipping the request when there is no market or
 * the caller disables it.
 */
import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo } from 'react';

import { PLACE_ORDER_CONTEXT_STALE_MS } from '@/api/liveModes';
import { tradingApi } from '@/api/trading';
import { useSignedInRead } from '@/api/useSignedInRead';
import { unwrapPlaceOrderContextQueryData } from '@/market/valuationContext';

/** What the server knows about the signed-in user's orders on one market. */
export function usePlaceOrderContext(marketNo: string | null | undefined, enabled = true) {
  // The stale time is in milliseconds, while RTK Query counts this option in seconds.
  const { data, loading, fetching, error, refetch } = useSignedInRead(
    tradingApi.endpoints.getPlaceOrderContext,
    enabled && marketNo ? marketNo : skipToken,
    { refetchOnMountOrArgChange: PLACE_ORDER_CONTEXT_STALE_MS / 1000 },
  );
  const ctx = useMemo(() => unwrapPlaceOrderContextQueryData(data), [data]);
  // A failed read counts as finished, even if the query still reports loading.
  return { ctx, loading: loading && !error, fetching, error, refetch };
}
