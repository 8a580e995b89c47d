import { useEffect, useMemo } from 'react';

import { resolveWsLiveMode } from '@/api/liveModes';
import { useMarketDetail } from '@/api/marketDetailData';
import { useCatalogMarkField } from '@/api/useLiveMarks';
import { readRecord } from '@/core/read';
import { useMarketConnectionStatus, useMarketSnapshot } from '@/core/store/live';
import { emptyContractOrderBook } from '@/market/contractBooks';
import { marketLiveLastPriceToHistoryRow, marketLiveToContractBook } from '@/market/liveAdapters';
import { type LiveSources, mergeMarketEntity } from '@/market/liveMerge';
import { mapMarketDetailPayload } from '@/market/mappers';
import {
  isMarketTerminal,
  isMarketTradingInactive,
  isTerminalMarketStatus,
  isTradingInactiveMarketStatus,
} from '@/market/marketStatus';
import {
  resolveDetailBookDisplay,
  resolveDetailRetailBook,
  retailBookHasExecutableDepth,
} from '@/market/retailBook';
import type { CatalogMark, ChartTimeframe, DisplayMarket, MarketLiveSnapshot } from '@/market/types';
import { getCachedRetailBook } from '@/orders/cachedReaders';
import { appendLiveChartPoint, clearLiveChartBuffer, useLiveChartPoints } from '@/realtime/chartBuffer';
import { useMarketLiveSubscription } from '@/realtime/marketChannel';

import { mergeHeroMarketStats, resolveDisplayTrades, resolveLiveDetail } from './liveFigures';
import { marketChart } from './marketChart';
import { useMarketTrades, useMarketYesPriceHistory, useRetailOrderbook } from './marketDataReads';
import { isUnknownMarket } from './provisionalMarket';
import { useMarketNews } from './useMarketNews';
import { useMarketRefresh } from './useMarketRefresh';
import { useRecheckAfterClose, useRechecks } from './useRecheckAfterClose';
import { useSeededBundle } from './useSeededBundle';

const POLL_MS = 3000;
const NOTHING_LIVE: Partial<MarketLiveSnapshot> = {};
const NO_ROWS: [] = [];
/** An answer that holds no market; whoever shows it finds the words. */
const NO_MARKET = new Error('');

interface DetailAnswer {
  data?: { data: { status?: string } | null };
  error?: unknown;
}

/** How a market ended is the last that happens to it, and one that doesn't exist won't come. */
const untilEnded = ({ data, error }: DetailAnswer) =>
  isTerminalMarketStatus(data?.data?.status) || readRecord(error).status === 404 ? 0 : POLL_MS;

const priceAndStatus = (mark: CatalogMark | undefined) => ({
  yesRealtimePrice: mark?.yesRealtimePrice,
  noRealtimePrice: mark?.noRealtimePrice,
  status: mark?.status,
});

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
  const asks = enabled && isSeeded;
  const connection = useMarketConnectionStatus(marketNo);
  const isKeptLive = resolveWsLiveMode(enabled, connection, Boolean(useMarketSnapshot(marketNo))) === 'live';
  const refetchInterval = isKeptLive ? 0 : POLL_MS;

  const detailRead = useMarketDetail(marketNo, asks, { pollingInterval: isKeptLive ? 0 : untilEnded });
  const detail = detailRead.data;
  const hasEnded = detail?.status ? isTerminalMarketStatus(detail.status) : isMarketTerminal(provisional);
  const isInactive = detail?.status
    ? isTradingInactiveMarketStatus(detail.status)
    : isMarketTradingInactive(provisional);
  const isActive = enabled && !isInactive;

  const { snapshot, status } = useMarketLiveSubscription(enabled && !hasEnded ? marketNo : null);
  const bookRead = useRetailOrderbook(marketNo, isActive && isSeeded, { refetchInterval });
  const tradesRead = useMarketTrades(marketNo, isActive && isSeeded, undefined, 0, { refetchInterval });
  const historyRead = useMarketYesPriceHistory(marketNo, enabled);

  // One by one: a new book must not look like a new price to whoever shows the price.
  const { book, quote, retail, retailDisplay, empty, trades, lastPrice, tradeTotal, tradeVolume } =
    snapshot ?? NOTHING_LIVE;
  const liveStatus = snapshot?.status;

  // Cards go by the mark; where the market's own channel has nothing to say yet, the page agrees with them.
  const mark = useCatalogMarkField(isKeptLive || hasEnded ? null : marketNo, priceAndStatus);
  const live = useMemo<LiveSources>(
    () => ({
      tick: mark,
      snapshot: {
        lastYes: lastPrice?.yes ?? null,
        lastNo: lastPrice?.no ?? null,
        status: liveStatus ?? null,
      },
    }),
    [mark, lastPrice, liveStatus],
  );
  const { shown, isBehind } = useMemo(
    () => (detail ? resolveLiveDetail(detail, live) : { shown: null, isBehind: false }),
    [detail, live],
  );
  const known = useMemo(
    () => (shown ? mapMarketDetailPayload(shown) : mergeMarketEntity(provisional, live)),
    [shown, provisional, live],
  );
  const fetchedTrades = tradesRead.data;
  const displayMarket = useMemo(
    () => mergeHeroMarketStats(known, fetchedTrades?.total, { tradeTotal, tradeVolume }),
    [known, fetchedTrades, tradeTotal, tradeVolume],
  );
  const tape = useMemo(
    () =>
      resolveDisplayTrades(
        trades && { marketNo, trades, empty: empty === true },
        fetchedTrades?.data,
        fetchedTrades?.total,
      ),
    [marketNo, trades, empty, fetchedTrades],
  );

  const cachedBook = useMemo(
    () => (enabled ? getCachedRetailBook(marketNo) : undefined),
    [marketNo, enabled],
  );
  const fetchedBook = bookRead.data ?? cachedBook;
  const liveBook = useMemo(
    () => book && { book, quote: quote ?? null, retail, retailDisplay, empty: empty === true },
    [book, quote, retail, retailDisplay, empty],
  );
  // Only a book that is made from bare orders needs the market's own prices.
  const marked = retail ? null : shown;
  const retailBook = useMemo(
    () => resolveDetailRetailBook(fetchedBook, liveBook, marked),
    [fetchedBook, liveBook, marked],
  );
  const bookDisplay = useMemo(() => resolveDetailBookDisplay(fetchedBook, liveBook), [fetchedBook, liveBook]);
  const orderBook = useMemo(
    () => (book ? marketLiveToContractBook({ book }) : emptyContractOrderBook()),
    [book],
  );

  const history = historyRead.data;
  const livePoints = useLiveChartPoints(marketNo);
  const { yes } = displayMarket;
  const chart = useMemo(
    () => marketChart({ market: { id: marketNo, yes }, history, live: livePoints, timeframe, isActive }),
    [marketNo, yes, history, livePoints, timeframe, isActive],
  );
  useEffect(() => {
    const point = isActive && isKeptLive && snapshot ? marketLiveLastPriceToHistoryRow(snapshot) : null;
    if (point) appendLiveChartPoint(marketNo, point);
  }, [marketNo, isActive, isKeptLive, snapshot]);
  useEffect(() => () => clearLiveChartBuffer(marketNo), [marketNo]);

  useRecheckAfterClose({
    closesAtIso: detail?.closesAt ?? provisional.closesAtIso ?? null,
    resolved: hasEnded,
    enabled: asks,
    recheck: detailRead.refetch,
  });
  useRechecks(asks && isBehind, detailRead.refetch);
  const isListOnly = isActive && isKeptLive && !retail && !retailDisplay;
  useMarketNews({
    marketNo,
    isActive,
    status: shown?.status,
    liveTrades: trades ?? NO_ROWS,
    lacksOffers: isListOnly && bookRead.data !== null && !retailBookHasExecutableDepth(bookRead.data),
  });
  const { refreshing, refetch } = useMarketRefresh(marketNo, enabled);

  const noDetail = enabled && !detail;
  const error = noDetail ? (detailRead.error ?? (detailRead.loading ? null : NO_MARKET)) : null;
  return {
    detail,
    displayMarket,
    retailBook,
    bookDisplay,
    orderBook,
    ...chart,
    chartDataPending: enabled && historyRead.loading && !historyRead.error,
    trades: tape.trades,
    tradeTotal: tape.total,
    /** The first load of a market of which nothing is known but its number. */
    loading: noDetail && !error && isUnknownMarket(provisional),
    refreshing,
    error,
    refetch,
    /** An empty book is one where nothing waits, not one that is still awaited. */
    depthLoaded: !enabled || Boolean(fetchedBook ?? book) || !(bookRead.loading || bookRead.error),
    isLive: status === 'open',
  };
}
