import { useEffect } from 'react';

import { invalidatePlaceOrderContext } from '@/api/invalidation';
import { marketsApi } from '@/api/markets';
import { store } from '@/core/store';
import { useLiveSelector } from '@/core/store/hooks';
import { mergeLiveIntoFeaturedMarket, mergeLiveStatusIntoMarket } from '@/market/liveMerge';
import {
  isMarketTradingInactive,
  isSuspendedMarketStatus,
  isTradingInactiveMarketStatus,
} from '@/market/marketStatus';
import type { DisplayMarket, MarketLiveSnapshot } from '@/market/types';

/** What the live channels say of the market's status; null while none of them is open. */
const useLiveStatus = (marketNo: string): string | null =>
  useLiveSelector(({ realtime }) => {
    const { connections, marketSnapshots, catalogConnection, catalogMarks } = realtime;
    const own = connections[marketNo] === 'open' ? marketSnapshots[marketNo]?.status : null;
    return own ?? (catalogConnection === 'open' ? catalogMarks[marketNo]?.status : null) ?? null;
  });

const refetchDetail = (marketNo: string) =>
  void store.dispatch(
    marketsApi.endpoints.getMarketDetail.initiate(marketNo, { subscribe: false, forceRefetch: true }),
  );

/** How a market ended, only the server's own answer tells: until that is there, the market is closed. */
function mergeStatus(market: DisplayMarket, status: string | null | undefined): DisplayMarket {
  const hasEnded = isTradingInactiveMarketStatus(status) && !isSuspendedMarketStatus(status);
  if (!hasEnded || isMarketTradingInactive(market)) return mergeLiveStatusIntoMarket(market, status);
  return { ...market, status: 'closed', apiStatus: 'closed' };
}

interface Options {
  /** What the place-order context says, which is younger than the market as it was fetched. */
  contextStatus: string | null | undefined;
  snapshot: MarketLiveSnapshot | null;
}

/** The market with its live price. The live channels also decide whether one can trade in it. */
export function useCurrentMarket(market: DisplayMarket, { contextStatus, snapshot }: Options): DisplayMarket {
  const status = useLiveStatus(market.id) ?? contextStatus;

  // Once: a server that still says the old thing is not asked again and again.
  const isOutdated =
    Boolean(status) && isTradingInactiveMarketStatus(status) !== isMarketTradingInactive(market);
  useEffect(() => {
    if (!isOutdated) return;
    refetchDetail(market.id);
    invalidatePlaceOrderContext(market.id); // it decides about orders
  }, [isOutdated, market.id]);

  return mergeLiveIntoFeaturedMarket(mergeStatus(market, status), snapshot?.lastPrice?.yes);
}
