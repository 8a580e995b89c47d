import { useState } from 'react';

import { recentTradesOf } from '@/api/marketDetailData';
import { marketsApi } from '@/api/markets';
import { store } from '@/core/store';

import { YES_PRICE_HISTORY_LIMIT } from './marketDataReads';

const LONGEST_REFRESH_MS = 5000;
const ANEW = { subscribe: false, forceRefetch: true };

const { getMarketDetail, getRetailOrderbook, getMarketTrades, getMarketYesPriceHistory } =
  marketsApi.endpoints;

/** What a trade changes and the live channel leaves out: it brings the newest trades, but not how many there are. */
export function refetchAfterTrades(marketNo: string): Promise<unknown> {
  const history = { marketNo, query: { limit: YES_PRICE_HISTORY_LIMIT } };
  return Promise.allSettled([
    store.dispatch(getMarketDetail.initiate(marketNo, ANEW)),
    store.dispatch(getMarketTrades.initiate(recentTradesOf(marketNo), ANEW)),
    store.dispatch(getMarketYesPriceHistory.initiate(history, ANEW)),
  ]);
}

const refetchAll = (marketNo: string): Promise<unknown> =>
  Promise.allSettled([
    refetchAfterTrades(marketNo),
    store.dispatch(getRetailOrderbook.initiate(marketNo, ANEW)),
  ]);

/** Pull to refresh. On a slow line the answers still count when the spinner has stopped. */
export function useMarketRefresh(marketNo: string, enabled: boolean) {
  const [refreshedNo, setRefreshedNo] = useState<string | null>(null);
  const refreshing = refreshedNo === marketNo;

  const refetch = () => {
    if (!enabled || !marketNo || refreshing) return;
    setRefreshedNo(marketNo);
    const end = () => setRefreshedNo((held) => (held === marketNo ? null : held));
    const timer = setTimeout(end, LONGEST_REFRESH_MS);
    void refetchAll(marketNo).then(() => {
      clearTimeout(timer);
      end();
    });
  };
  return { refreshing, refetch };
}
