/** What the request cache holds of a market right now. Nothing here starts a request. */
import { marketsApi } from '@/api/markets';
import { portfolioApi } from '@/api/portfolio';
import { tradingApi } from '@/api/trading';
import { store } from '@/core/store';

import type { MarketDetailPayload, PlaceOrderContext, PortfolioPosition, RetailBook } from '@/market/types';
import {
  readPlaceOrderContextPositions,
  unwrapMarketDetailQueryData,
  unwrapPlaceOrderContextQueryData,
  unwrapRetailOrderbookQueryData,
  type ValuationContext,
} from '@/market/valuationContext';

type Endpoint = {
  select: (marketNo: string) => (state: ReturnType<typeof store.getState>) => { data?: unknown };
};

/** `unwrap` finds the value in the forms in which several requests leave it there. */
function readCached<Value>(
  { select }: Endpoint,
  marketNo: string,
  unwrap: (data: unknown) => Value | null,
): Value | undefined {
  const key = marketNo.trim();
  return key ? (unwrap(select(key)(store.getState()).data) ?? undefined) : undefined;
}

const getCachedMarketDetail = (marketNo: string): MarketDetailPayload | undefined =>
  readCached(marketsApi.endpoints.getMarketDetail, marketNo, unwrapMarketDetailQueryData);

export const getCachedRetailBook = (marketNo: string): RetailBook | undefined =>
  readCached(marketsApi.endpoints.getRetailOrderbook, marketNo, unwrapRetailOrderbookQueryData);

export const getCachedPlaceOrderContext = (marketNo: string): PlaceOrderContext | undefined =>
  readCached(tradingApi.endpoints.getPlaceOrderContext, marketNo, unwrapPlaceOrderContextQueryData);

const selectOpenPositions = portfolioApi.endpoints.getPortfolioPositions.select({ status: 'open' });

/** The user's open positions in the market, else those that its order context names. */
export function getCachedPositionsForMarket(marketNo: string): PortfolioPosition[] {
  const key = marketNo.trim();
  const ofMarket = (rows: readonly PortfolioPosition[] = []) => rows.filter((row) => row.marketNo === key);
  const held = key ? ofMarket(selectOpenPositions(store.getState()).data?.positions) : [];
  return held.length > 0 ? held : ofMarket(readPlaceOrderContextPositions(getCachedPlaceOrderContext(key)));
}

const NONE = new Map<string, never>();

/** Values positions with what the request cache has, and nothing beside it. */
export const EMPTY_VALUATION_CONTEXT: ValuationContext = {
  detailByMarket: NONE,
  retailByMarket: NONE,
  placeOrderByMarket: NONE,
  cached: {
    detailByMarket: { get: getCachedMarketDetail },
    retailByMarket: { get: getCachedRetailBook },
    placeOrderByMarket: { get: getCachedPlaceOrderContext },
  },
};
