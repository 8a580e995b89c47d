import { skipToken } from '@reduxjs/toolkit/query';

import { portfolioApi } from '@/api/portfolio';
import { useSignedInRead } from '@/api/useSignedInRead';
import { sumPositionMoney } from '@/market/settleStory';

import { hasTraded } from '../holding';
import { useMarketDetailDataContext } from '../marketDetailContexts';

/** Rupees; null where the servers have not said, or say two things. */
export interface MarketResult {
  invested: number | null;
  returns: number | null;
  loading: boolean;
}

/** What the user put into the settled market and got out of it. */
export function useMarketResult(): MarketResult {
  const { market, showOrders, orders, ordersLoading } = useMarketDetailDataContext();
  const query = { status: 'closed', marketNo: market.id, includeSparkline: false } as const;
  const { data, loading, error } = useSignedInRead(
    portfolioApi.endpoints.getPortfolioPositions,
    showOrders ? query : skipToken,
    { refetchOnMountOrArgChange: true },
  );
  const positions = data?.positions ?? [];
  // The list trails a settlement by a moment.
  const heldNothing = data !== undefined && !ordersLoading && !hasTraded(orders);
  const isKnown = positions.length > 0 || heldNothing;
  return {
    invested: isKnown ? sumPositionMoney(positions, 'invested') : null,
    returns: isKnown ? sumPositionMoney(positions, 'returns') : null,
    loading: !isKnown && !error && (loading || ordersLoading),
  };
}
