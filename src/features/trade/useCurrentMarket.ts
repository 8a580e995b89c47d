import { useEffect } from 'react';

import { marketsApi } from '@/api/markets';
import { store } from '@/core/store';
import { useLiveSelector } from '@/core/store/hooks';
import { mergeLiveIntoFeaturedMarket, mergeLiveStatusIntoMarket } from '@/market/liveMerge';
import { isMarketSuspended } from '@/market/marketStatus';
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

interface Options {
  /** What the place-order context says, which is younger than the market as it was fetched. */
  contextStatus: string | null | undefined;
  snapshot: MarketLiveSnapshot | null;
}

/** The market with its live price. Whether it is suspended or open the live channels decide, as they do on its card. */
export function useCurrentMarket(market: DisplayMarket, { contextStatus, snapshot }: Options): DisplayMarket {
  const status = useLiveStatus(market.id) ?? contextStatus;
  const current = mergeLiveStatusIntoMarket(market, status);

  // Once: a server that still says the old thing is not asked again and again.
  const isOutdated = isMarketSuspended(current) !== isMarketSuspended(market);
  useEffect(() => {
    if (isOutdated) refetchDetail(market.id);
  }, [isOutdated, market.id]);

  return mergeLiveIntoFeaturedMarket(current, snapshot?.lastPrice?.yes);
}
