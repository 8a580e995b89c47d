/** Has a market's data on its way, or already there, when the market's screen opens. */
import { skipToken } from '@reduxjs/toolkit/query';

import { userApi } from '@/core/requestCache';
import { type RootState, store } from '@/core/store';
import { selectIsAuthenticated } from '@/core/store/auth';
import { displayTradeFromApi } from '@/market/liveAdapters';

import { marketsApi, type MarketDetailBundle } from './markets';
import { tradingApi } from './trading';
import { type ReadOptions, usePublicRead } from './useSignedInRead';

/** The trades that the market's screen asks for and shows. */
export const MARKET_RECENT_TRADES_LIMIT = 10;
export const recentTradesOf = (marketNo: string) => ({
  marketNo,
  query: { limit: MARKET_RECENT_TRADES_LIMIT, offset: 0 },
});

const { endpoints } = marketsApi;
const UNWATCHED = { subscribe: false };

export function prefetchMarketDetailBundle(marketNo: string): void {
  const id = marketNo.trim();
  if (id) void store.dispatch(endpoints.getMarketDetailBundle.initiate(id, UNWATCHED));
}

/** To be called at the tap that leads to the market: the requests then run while the screen slides in. */
export function prefetchMarketDetailRest(marketNo: string): void {
  const id = marketNo.trim();
  if (!id) return;
  prefetchMarketDetailBundle(id);
  if (!selectIsAuthenticated(store.getState())) return; // the rest is about the user
  void store.dispatch(tradingApi.endpoints.getPlaceOrderContext.initiate(id, UNWATCHED));
}

type Bundle = MarketDetailBundle['data'];

interface Part {
  endpointName: 'getMarketDetail' | 'getRetailOrderbook' | 'getMarketTrades';
  arg: unknown;
  /** Null where the bundle lacks it; the query that reads it then asks for it. */
  value: object | null;
}

type Select = (arg: unknown) => (state: RootState) => { status: string; startedTimeStamp?: number };

const seeded = new Map<string, number | string>();

/**
 * Puts the parts of a bundle where the screen's own queries look for them. The same answer, known by its `stamp`, is
 * written once: live updates may have changed the entries since.
 */
export function seedMarketDetailBundleCaches(
  marketNo: string,
  bundle: Bundle,
  stamp?: number | string,
): void {
  const id = marketNo.trim();
  if (!id) return;
  if (stamp !== undefined) {
    if (seeded.get(id) === stamp) return;
    seeded.set(id, stamp);
  }
  const { detail, retailBook, trades } = bundle;
  const parts: Part[] = [
    { endpointName: 'getMarketDetail', arg: id, value: detail && { ok: true, data: detail, locale: 'en' } },
    { endpointName: 'getRetailOrderbook', arg: id, value: retailBook && { ok: true, data: retailBook } },
    { endpointName: 'getMarketTrades', arg: recentTradesOf(id), value: trades.ok ? trades : null },
  ];
  const state = store.getState();
  const { startedTimeStamp: bundleAskedAtMs = Infinity } = endpoints.getMarketDetailBundle.select(id)(state);
  /** Asked for after a slow bundle, which would bring back what has changed meanwhile. */
  const isYounger = ({ endpointName, arg }: Part) => {
    const { status, startedTimeStamp = 0 } = (endpoints[endpointName].select as Select)(arg)(state);
    return status !== 'rejected' && startedTimeStamp > bundleAskedAtMs;
  };
  const entries = parts.filter((part) => part.value && !isYounger(part));
  store.dispatch(userApi.util.upsertQueryEntries(entries as never));
}

export const bundleTradesToDisplay = ({ trades }: Bundle) => trades.data.map(displayTradeFromApi);

/** One market as the server describes it. */
export function useMarketDetail(marketNo: string | null | undefined, enabled = true, options?: ReadOptions) {
  const { data, idle, loading, fetching, error, refetch } = usePublicRead(
    endpoints.getMarketDetail,
    enabled && marketNo ? marketNo : skipToken,
    options,
  );
  return { data: data?.data ?? null, loading: idle || loading, isFetching: fetching, error, refetch };
}
