/** Where the servers' answers and the live channels tell of the same thing, the page shows what is true now, once. */
import { MARKET_RECENT_TRADES_LIMIT } from '@/api/marketDetailData';
import { nativeSellsFromContractBook, withNativeSellAsks } from '@/market/contractBooks';
import { displayTradeFromLive, marketLiveToDetailPatch } from '@/market/liveAdapters';
import { type LiveSources, resolveLiveMarkPair, resolveLiveStatus } from '@/market/liveMerge';
import { isTerminalMarketStatus } from '@/market/marketStatus';
import { formatInrVolume, NO_FIGURE, parseAmount } from '@/market/money';
import { bookDisplayHasDepth } from '@/market/retailBook';
import type {
  BookDisplay,
  ContractOrderBook,
  DisplayMarket,
  DisplayTrade,
  MarketDetailPayload,
  MarketLiveSnapshot,
  RetailBook,
} from '@/market/types';

type Maybe<Value> = Value | null | undefined;

/**
 * The detail as of now, and whether the server's own answer has yet to catch up with it. How a market ended, only the
 * answer tells: until it does, the market is closed, for its last price may name the wrong winner.
 */
export function resolveLiveDetail<Detail extends MarketDetailPayload>(
  detail: Detail,
  live: LiveSources,
): { shown: Detail; isBehind: boolean } {
  const { yes, no } = resolveLiveMarkPair(live);
  const status = resolveLiveStatus(live);
  const hasEnded = isTerminalMarketStatus(status) && !isTerminalMarketStatus(detail.status);
  const tick = { yesRealtimePrice: yes, noRealtimePrice: no, status: hasEnded ? 'closed' : status };
  const shown = marketLiveToDetailPatch({ tick }, detail);
  // A market that was closed may open again: shown isn't that before the answer says so, but the answer is asked for.
  const isOver = isTerminalMarketStatus(detail.status);
  return { shown, isBehind: !isOver && status !== null && status !== detail.status };
}

/** What was traded only grows, so the larger figure is the younger one. The same market when nothing changes. */
export function mergeHeroMarketStats(
  market: DisplayMarket,
  tradeTotal: Maybe<number>,
  live: Maybe<Pick<MarketLiveSnapshot, 'tradeTotal' | 'tradeVolume'>>,
): DisplayMarket {
  const trades = Math.max(market.trades, tradeTotal ?? 0, live?.tradeTotal ?? 0);
  const amount = parseAmount(live?.tradeVolume);
  const text = formatInrVolume(amount);
  const isMore = amount > (market.tradeAmount ?? 0) && text !== NO_FIGURE;
  const volume = isMore ? text : market.volume;
  if (trades === market.trades && volume === market.volume) return market;
  return { ...market, trades, volume, tradeAmount: isMore ? amount : market.tradeAmount };
}

/** The newest trades: the live ones, and behind them those that were fetched. */
export function resolveDisplayTrades(
  live: Maybe<Pick<MarketLiveSnapshot, 'marketNo' | 'trades' | 'empty'>>,
  fetched: Maybe<readonly DisplayTrade[]>,
  fetchedTotal: Maybe<number>,
): { trades: readonly DisplayTrade[]; total: number } {
  const total = fetchedTotal ?? live?.trades.length ?? 0;
  if (!live || live.empty || live.trades.length === 0) return { trades: fetched ?? [], total };
  const newest = live.trades.map((trade) => displayTradeFromLive(trade, live.marketNo));
  const known = new Set(newest.map(({ tradeId }) => tradeId));
  const older = (fetched ?? []).filter(({ tradeId }) => !known.has(tradeId));
  return { trades: [...newest, ...older].slice(0, MARKET_RECENT_TRADES_LIMIT), total };
}

/** The book to draw: with the newest display, and with the sellers that only the live book names. */
export function resolveShownBook(
  book: RetailBook,
  display: BookDisplay,
  contract: ContractOrderBook,
): RetailBook {
  const isNewer = display !== book.display && bookDisplayHasDepth(display);
  return withNativeSellAsks(isNewer ? { ...book, display } : book, nativeSellsFromContractBook(contract));
}
