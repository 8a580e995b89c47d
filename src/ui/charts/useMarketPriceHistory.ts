/*
 * Reads one market's price history and reshapes the answer for the charts.
 */
import { skipToken } from '@reduxjs/toolkit/query';

import { marketsApi } from '@/api/markets';
import { usePublicRead } from '@/api/useSignedInRead';
import type { PriceHistoryPoint } from '@/market/types';

export interface MarketPriceHistory {
  /** Undefined before the first answer. */
  data: readonly PriceHistoryPoint[] | undefined;
  /** Also while nothing has been asked for yet. */
  loading: boolean;
  /**
   * True during a later request too, when `data` may already be there.
   */
  isFetching: boolean;
  error: Error | null;
  refetch: () => void;
}

export function useMarketPriceHistory(
  marketNo: string | null | undefined,
  enabled = true,
  limit = 200,
): MarketPriceHistory {
  // Switched off, or with a null or empty market number, the skip token keeps the request from
  // being sent.
  const { data, idle, loading, fetching, error, refetch } = usePublicRead(
    marketsApi.endpoints.getMarketPriceHistory,
    enabled && marketNo ? { marketNo, query: { limit, offset: 0 } } : skipToken,
  );
  // The rows sit in the answer's own `data` field; idle counts as loading.
  return { data: data?.data, loading: idle || loading, isFetching: fetching, error, refetch };
}
