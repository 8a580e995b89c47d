import { unwrapRtkError } from '@/api/adapters';
import { useGetMarketPriceHistoryQuery } from '@/api/markets';
import type { PriceHistoryPoint } from '@/market/types';

export interface MarketPriceHistory {
  /** Undefined before the first answer. */
  data: readonly PriceHistoryPoint[] | undefined;
  /** Also while nothing has been asked for yet. */
  loading: boolean;
  isFetching: boolean;
  error: Error | null;
  refetch: () => void;
}

export function useMarketPriceHistory(
  marketNo: string | null | undefined,
  enabled = true,
  limit = 200,
): MarketPriceHistory {
  // Not `data`: it would show the last market's line until this one's arrives.
  const { currentData, isUninitialized, isFetching, error, refetch } = useGetMarketPriceHistoryQuery(
    { marketNo: marketNo ?? '', query: { limit, offset: 0 } },
    { skip: !enabled || !marketNo },
  );
  return {
    data: currentData?.data,
    loading: isUninitialized || (isFetching && !currentData),
    isFetching,
    error: unwrapRtkError(error),
    refetch: () => {
      if (!isUninitialized) void refetch();
    },
  };
}
