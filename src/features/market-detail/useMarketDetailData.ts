import { useMemo } from 'react';

import { resolveWsLiveMode } from '@/api/liveModes';
import { useMarketConnectionStatus, useMarketSnapshot } from '@/core/store/live';
import type { ChartTimeframe, DisplayMarket } from '@/market/types';

import { mergeHeroMarketStats, resolveDisplayTrades } from './liveFigures';
import { useMarketTrades } from './marketDataReads';
import { isUnknownMarket } from './provisionalMarket';
import { useMarketBook } from './useMarketBook';
import { useMarketChart } from './useMarketChart';
import { useMarketNews } from './useMarketNews';
import { POLL_MS, useMarketNow } from './useMarketNow';
import { useMarketRefresh } from './useMarketRefresh';
import { useSeededBundle } from './useSeededBundle';

const NO_ROWS: [] = [];

interface Options {
  /** Off while another screen covers the page: nothing is asked for, and nothing is known. */
  enabled: boolean;
  timeframe: ChartTimeframe;
}

/**
 * One market, kept true. The live channel tells of every change; while it is silent, the market is asked for every three
 * seconds. `provisional` stands in until its own answer is there.
 */
export function useMarketDetailData(
  marketNo: string,
  provisional: DisplayMarket,
  { enabled, timeframe }: Options,
) {
  const isSeeded = useSeededBundle(marketNo, enabled);
  const connection = useMarketConnectionStatus(marketNo);
  const isKeptLive = resolveWsLiveMode(enabled, connection, Boolean(useMarketSnapshot(marketNo))) === 'live';
  const refetchInterval = isKeptLive ? 0 : POLL_MS;

  const asksForMarket = enabled && isSeeded;
  const now = useMarketNow(marketNo, provisional, { enabled, asks: asksForMarket, isKeptLive });
  const { detail, shown, market, live, isActive, error } = now;
  const asks = isActive && isSeeded;

  const { data: fetched } = useMarketTrades(marketNo, asks, undefined, 0, { refetchInterval });
  const { trades, tradeTotal, tradeVolume, empty = false } = live;
  const tape = useMemo(
    () => resolveDisplayTrades(trades && { marketNo, trades, empty }, fetched?.data, fetched?.total),
    [marketNo, trades, empty, fetched],
  );
  const displayMarket = useMemo(
    () => mergeHeroMarketStats(market, fetched?.total, { tradeTotal, tradeVolume }),
    [market, fetched, tradeTotal, tradeVolume],
  );
  const { lacksOffers, ...book } = useMarketBook(marketNo, { enabled, asks, refetchInterval, live, shown });
  const { yes } = displayMarket;
  const lastPrice = isKeptLive ? live.lastPrice : null;
  const chart = useMarketChart(marketNo, { yes, timeframe, enabled, isActive, lastPrice });

  useMarketNews({
    marketNo,
    isActive,
    status: shown?.status,
    liveTrades: trades ?? NO_ROWS,
    lacksOffers: isActive && isKeptLive && lacksOffers,
  });
  const { refreshing, refetch } = useMarketRefresh(marketNo, enabled);
  return {
    detail,
    displayMarket,
    ...book,
    ...chart,
    trades: tape.trades,
    tradeTotal: tape.total,
    /** The first load of a market of which nothing is known but its number. */
    loading: enabled && !detail && !error && isUnknownMarket(provisional),
    refreshing,
    error,
    refetch,
    isLive: now.isLive,
  };
}
