/** Has a market's data on its way, or already there, when the market's screen opens. */
import { skipToken } from '@reduxjs/toolkit/query';

import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { displayTradeFromApi } from '@/market/liveAdapters';

import { marketsApi, type MarketDetailBundle } from './markets';
import { tradingApi } from './trading';
import { usePublicRead } from './useSignedInRead';

/** The trades that the market's screen asks for and shows. */
export const MARKET_RECENT_TRADES_LIMIT = 10;

const UNWATCHED = { subscribe: false };

export function prefetchMarketDetailBundle(marketNo: string): void {
  const id = marketNo.trim();
  if (id) void store.dispatch(marketsApi.endpoints.getMarketDetailBundle.initiate(id, UNWATCHED));
}

/** To be called at the tap that leads to the market: the requests then run while the screen slides in. */
export function prefetchMarketDetailRest(marketNo: string): void {
  const id = marketNo.trim();
  if (!id) return;
  prefetchMarketDetailBundle(id);
  void store.dispatch(tradingApi.endpoints.getPlaceOrderContext.initiate(id, UNWATCHED));
}

type Bundle = MarketDetailBundle['data'];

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
  const tradesOf = { marketNo: id, query: { limit: MARKET_RECENT_TRADES_LIMIT, offset: 0 } };
  // A part that the answer lacks is left to the query that reads it.
  store.dispatch(
    userApi.util.upsertQueryEntries([
      ...(detail ? [entry('getMarketDetail', id, { ok: true, data: detail, locale: 'en' })] : []),
      ...(retailBook ? [entry('getRetailOrderbook', id, { ok: true, data: retailBook })] : []),
      ...(trades.ok ? [entry('getMarketTrades', tradesOf, trades)] : []),
    ] as never),
  );
}

const entry = (endpointName: keyof typeof marketsApi.endpoints, arg: unknown, value: object) => ({
  endpointName,
  arg,
  value,
});

export const bundleTradesToDisplay = ({ trades }: Bundle) => trades.data.map(displayTradeFromApi);

/** One market as the server describes it. */
export function useMarketDetail(marketNo: string | null | undefined, enabled = true) {
  const wanted = enabled && marketNo ? marketNo : skipToken;
  const { data, idle, loading, fetching, error, refetch } = usePublicRead(
    marketsApi.endpoints.getMarketDetail,
    wanted,
  );
  return { data: data?.data ?? null, loading: idle || loading, isFetching: fetching, error, refetch };
}
