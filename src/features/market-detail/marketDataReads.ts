/** What the servers tell of one market, as its page reads it. */
import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo, useState } from 'react';

import { MARKET_RECENT_TRADES_LIMIT } from '@/api/marketDetailData';
import { marketsApi, type MarketTradesPage, type YesPriceHistory } from '@/api/markets';
import { portfolioApi } from '@/api/portfolio';
import { usePublicRead, useSignedInRead } from '@/api/useSignedInRead';
import { readRecord } from '@/core/read';
import { displayTradeFromApi } from '@/market/liveAdapters';
import type { DisplayTrade, PortfolioPosition, PriceHistoryPoint } from '@/market/types';

type MarketNo = string | null | undefined;

interface Options {
  /** Milliseconds; 0 for no more than once. */
  refetchInterval?: number;
}

const { getRetailOrderbook, getMarketTrades, getMarketYesPriceHistory } = marketsApi.endpoints;

export function useRetailOrderbook(
  marketNo: MarketNo,
  enabled = true,
  { refetchInterval = 0 }: Options = {},
) {
  const { data, idle, loading, fetching, error, refetch } = usePublicRead(
    getRetailOrderbook,
    enabled && marketNo ? marketNo : skipToken,
    { pollingInterval: refetchInterval },
  );
  return { data: data?.data ?? null, loading: idle || loading, isFetching: fetching, error, refetch };
}

export interface MarketTrades {
  data: DisplayTrade[];
  total: number;
}

const toMarketTrades = ({ data, total }: MarketTradesPage, limit: number): MarketTrades => ({
  data: data.slice(0, limit).map(displayTradeFromApi),
  total,
});

/** A page of the trades, newest first. While another page is on its way, the one before stays. */
export function useMarketTrades(
  marketNo: MarketNo,
  enabled = true,
  limit = MARKET_RECENT_TRADES_LIMIT,
  offset = 0,
  { refetchInterval = 0 }: Options = {},
) {
  const { data, idle, loading, fetching, error, refetch } = usePublicRead(
    getMarketTrades,
    enabled && marketNo ? { marketNo, query: { limit, offset } } : skipToken,
    // Each new trade moves all older pages: one that was seen before lacks as many as there have been since.
    { pollingInterval: refetchInterval, refetchOnMountOrArgChange: offset > 0 },
  );
  const page = useMemo(() => data && toMarketTrades(data, limit), [data, limit]);
  const [held, setHeld] = useState({ marketNo, page });
  if (held.marketNo !== marketNo || (page && held.page !== page)) setHeld({ marketNo, page });
  const shown = page ?? (held.marketNo === marketNo ? held.page : undefined);
  return {
    data: shown ?? null,
    /** `data` is this page, not the one before. */
    isOwn: page !== undefined,
    loading: !shown && (idle || loading),
    isFetching: fetching,
    error,
    refetch,
  };
}

export const YES_PRICE_HISTORY_LIMIT = 500;

const ASK_AGAIN_MS = 3000;
const untilAnswered = ({ data, error }: { data?: unknown; error?: unknown }) =>
  data !== undefined || readRecord(error).status === 404 ? 0 : ASK_AGAIN_MS;

const toHistory = ({ marketNo, points }: YesPriceHistory): PriceHistoryPoint[] =>
  points.map(({ t, v }) => ({
    id: String(t),
    marketNo,
    outcomeId: 'yes',
    tsUnix: t,
    timeLabel: null,
    chance: v / 100,
    price: (v / 10).toFixed(2),
    ctxInt1: null,
    ctxInt2: null,
    createdAt: null,
  }));

export function useMarketYesPriceHistory(
  marketNo: MarketNo,
  enabled = true,
  limit = YES_PRICE_HISTORY_LIMIT,
) {
  const { data, idle, loading, fetching, error, refetch } = usePublicRead(
    getMarketYesPriceHistory,
    enabled && marketNo ? { marketNo, query: { limit } } : skipToken,
    { pollingInterval: untilAnswered },
  );
  const points = useMemo(() => (data ? toHistory(data) : null), [data]);
  return { data: points, loading: idle || loading, isFetching: fetching, error, refetch };
}

const NO_POSITIONS: PortfolioPosition[] = [];

/** What the signed-in user held in a market that has ended. Asked for until the server has answered. */
export function useClosedMarketPositions(marketNo: string, enabled = true) {
  const key = marketNo.trim();
  const { data, error, refetch } = useSignedInRead(
    portfolioApi.endpoints.getPortfolioPositions,
    enabled && key ? { status: 'closed', marketNo: key, includeSparkline: false } : skipToken,
    { refetchOnMountOrArgChange: true, pollingInterval: untilAnswered },
  );
  return { positions: data?.positions ?? NO_POSITIONS, isKnown: data !== undefined, error, refetch };
}
