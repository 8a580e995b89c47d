/*
 * Converts market snapshots and trades into the detail, books, trade rows, chart points and price
 * pairs that screens use. Live status and prices are resolved by `liveMerge` first and then laid
 * over the fetched detail, which is copied only when something differs. Figures that can't be read
 * end as null, a placeholder or the value already held, not as an exception. The functions keep no
 * state, and inputs are never modified.
 */
import { readAmountOrNull, readOneOf, readText } from '@/core/read';

import { type LiveSources, resolveLiveMarkPair, resolveLiveStatus } from './liveMerge';
import { CONTRACT_FACE_INR, formatApiPriceForDisplay, NO_FIGURE } from './money';
import { projectRetailFromSnapshot } from './opinionBook';
import { outcomeKeySide } from './outcomes';
import type {
  BookDisplay,
  BookSide,
  ContractBookSide,
  ContractOrderBook,
  DisplayTrade,
  LiveTrade,
  MarketDetailPayload,
  MarketLiveSnapshot,
  MarketTradeRow,
  MarkPair,
  OutcomeRow,
  PriceHistoryPoint,
  RetailBook,
  ServerAmount,
  TradeKind,
} from './types';

/** Turns what the market channel pushes into the forms that screens know from the server's answers. */

/** A market only moves up; statuses of one rank may follow each other both ways. */
const STATUS_RANKS = new Map([
  ['draft', 0],
  ['pending', 1],
  ['open', 2],
  ['suspended', 2],
  ['closed', 3],
  ['settled', 4],
  ['voided', 4],
]);

function nextStatus(held: string | undefined, live: string | null): string | undefined {
  // Without a held status there is nothing to compare with, and the live one is not taken over.
  if (!held || !live) return held;
  const heldRank = STATUS_RANKS.get(held.toLowerCase());
  const liveRank = STATUS_RANKS.get(live.toLowerCase());
  // Only two known ranks can prove a status late: "open" (2) after "closed" (3) is dropped, while
  // a status missing from the table passes.
  const late = heldRank !== undefined && liveRank !== undefined && liveRank < heldRank;
  return late ? held : live;
}

function withRealtimePrice(outcome: OutcomeRow, prices: Record<'yes' | 'no', ServerAmount>): OutcomeRow {
  const side = outcomeKeySide(outcome);
  // Returning the same outcome matters, as the caller finds changes by identity. The comparison is
  // strict, so "6.50" after "6.5" counts as new.
  return !side || outcome.realtimePrice === prices[side]
    ? outcome
    : { ...outcome, realtimePrice: prices[side] };
}

/** The fetched detail with the live status and prices; the same object when they say nothing new. */
export function marketLiveToDetailPatch<Detail extends MarketDetailPayload | null | undefined>(
  sources: LiveSources,
  detail: Detail,
): Detail {
  if (!detail) return detail;
  const status = nextStatus(detail.status, resolveLiveStatus(sources));
  // Made before the prices are looked at, so a new status gets through even when they are
  // unusable.
  const current = status === detail.status ? detail : { ...detail, status };

  const live = resolveLiveMarkPair(sources);
  // Each side falls back on its own: a live YES of 6.5 without a live NO is paired with the NO
  // that the detail holds.
  const yes = live.yes ?? detail.yesRealtimePrice;
  const no = live.no ?? detail.noRealtimePrice;
  // Prices are written as a pair or not at all. A live value that is present but unreadable
  // doesn't fall back to the held one; it stops here.
  if (!isPrice(yes) || !isPrice(no)) return current;

  const held = detail.outcomes ?? [];
  const outcomes = held.map((outcome) => withRealtimePrice(outcome, { yes, no }));
  // Outcomes are compared too, because one may lack a price that the detail already has.
  const same =
    yes === detail.yesRealtimePrice &&
    no === detail.noRealtimePrice &&
    outcomes.every((outcome, at) => outcome === held[at]);
  return same ? current : { ...current, yesRealtimePrice: yes, noRealtimePrice: no, outcomes };
}

/** The number 0 is a channel without a price; a price of 0 is told as text. */
const isPrice = (price: ServerAmount | null | undefined): price is ServerAmount =>
  price !== 0 && readAmountOrNull(price) !== null;

function contractSide({ bids, asks }: BookSide): ContractBookSide {
  const levels = (side: BookSide['bids']) =>
    side.map(({ price, totalQuantity }) => ({ price: Number(price), qty: totalQuantity }));
  return { bids: levels(bids), asks: levels(asks) };
}

export function marketLiveToContractBook({ book }: Pick<MarketLiveSnapshot, 'book'>): ContractOrderBook {
  return { buy: contractSide(book.buy), sell: contractSide(book.sell) };
}

/** The snapshot's own retail book, else one made from its depth book around the given marks. */
export function marketLiveToRetailBook(
  snapshot: Pick<MarketLiveSnapshot, 'book' | 'retail'>,
  marks?: { yes?: ServerAmount | null; no?: ServerAmount | null } | null,
): RetailBook {
  if (snapshot.retail) return snapshot.retail;
  const yes = readText(marks?.yes);
  // The marks hang on YES: without it none are passed on, even if NO is given.
  return projectRetailFromSnapshot(snapshot.book, yes ? { yes, no: readText(marks?.no) } : null);
}

export function marketLiveToBookDisplay(snapshot: MarketLiveSnapshot): BookDisplay | null {
  return snapshot.retailDisplay ?? snapshot.retail?.display ?? null;
}

/** Null for a time that is none: writing it as text would throw. */
function isoTime(time: number | string): string | null {
  const at = new Date(time);
  // An invalid `Date` has NaN as its time, and `toISOString` would throw a RangeError on it.
  return Number.isNaN(at.getTime()) ? null : at.toISOString();
}

/** `sentAtMs` dates a trade that brings no valid time of its own. */
export function displayTradeFromLive(
  trade: LiveTrade,
  marketNo: string,
  sentAtMs: number = Date.now(),
): DisplayTrade {
  const { tradeId, yesPrice, noPrice, matchedShares, createdAt, kind } = trade;
  // The total values the shares at the YES price, 2.5 * 40 = "100.00". Text that is no number
  // makes it NaN, which is shown as `NO_FIGURE`.
  const total = Number(yesPrice) * Number(matchedShares);
  return {
    tradeId,
    marketNo,
    matchedPrice: yesPrice,
    matchedShares: String(matchedShares),
    totalAmount: Number.isFinite(total) ? total.toFixed(2) : NO_FIGURE,
    buyUserId: null,
    sellUserId: null,
    createdAt: isoTime(createdAt) ?? isoTime(sentAtMs) ?? '',
    yesPrice,
    noPrice,
    kind,
  };
}

export function marketLiveToTrades({ trades, marketNo, ts }: MarketLiveSnapshot): DisplayTrade[] {
  // The time of the snapshot goes along, so an undated trade gets the time it was sent and not
  // that of the conversion.
  return trades.map((trade) => displayTradeFromLive(trade, marketNo, ts));
}

const TRADE_KINDS: readonly TradeKind[] = ['create', 'destroy', 'p2p'];

export function displayTradeFromApi(trade: MarketTradeRow): DisplayTrade {
  const kind = readOneOf(trade.kind, TRADE_KINDS, undefined);
  const price = readAmountOrNull(trade.matchedPrice);
  // The served text stays visible as the YES price; there is no other side to work out from it.
  if (price === null) return { ...trade, yesPrice: trade.matchedPrice, noPrice: NO_FIGURE, kind };
  const taken = price.toFixed(2);
  // Held between 0 and the face value: a price of 11 gives "0.00" here, not "-1.00".
  const other = Math.min(CONTRACT_FACE_INR, Math.max(0, CONTRACT_FACE_INR - price)).toFixed(2);
  // The matched price is that of the side the taker took. Where the side isn't told, it counts as
  // YES.
  const [yesPrice, noPrice] = trade.takerSide === 'no' ? [other, taken] : [taken, other];
  return { ...trade, yesPrice, noPrice, kind };
}

export function formatTradeLegs({ yesPrice, noPrice }: DisplayTrade): string {
  return `${formatApiPriceForDisplay(yesPrice)} · ${formatApiPriceForDisplay(noPrice)}`;
}

export function tradeKindLabel(kind: TradeKind | null | undefined): 'Mint' | 'Burn' | 'P2P' | null {
  if (!kind) return null;
  if (kind === 'create') return 'Mint';
  return kind === 'destroy' ? 'Burn' : 'P2P';
}

/** A point for the chart from the last trade; null when its price or its time is none. */
export function marketLiveLastPriceToHistoryRow({
  lastPrice,
  marketNo,
}: Pick<MarketLiveSnapshot, 'lastPrice' | 'marketNo'>): PriceHistoryPoint | null {
  const yes = readAmountOrNull(lastPrice?.yes);
  const tsUnix = readAmountOrNull(lastPrice?.tsUnix);
  // Seconds become milliseconds. A finite number can still lie outside the range of `Date`, so the
  // result is checked for null as well.
  const createdAt = tsUnix === null ? null : isoTime(tsUnix * 1000);
  if (!lastPrice || yes === null || tsUnix === null || createdAt === null) return null;
  return {
    id: `live-${tsUnix}`,
    marketNo,
    outcomeId: '',
    tsUnix,
    timeLabel: null,
    chance: yes / CONTRACT_FACE_INR,
    price: lastPrice.yes,
    ctxInt1: null,
    ctxInt2: null,
    createdAt,
  };
}

export interface PricePair {
  yes: number;
  no: number;
}

/**
 * Tenths are rounded as whole numbers: 6.45 becomes 64.5, then 65, then 6.5.
 */
const oneDecimal = (price: number) => Math.round(price * 10) / 10;

/** Both prices with one decimal, or nothing when either is missing. */
export function liveYesNoToDisplayPrices(
  yesPrice: string | null | undefined,
  noPrice: string | null | undefined,
): PricePair | null {
  const yes = readAmountOrNull(yesPrice);
  const no = readAmountOrNull(noPrice);
  return yes === null || no === null ? null : { yes: oneDecimal(yes), no: oneDecimal(no) };
}

export function pricesFromQuote(quote: MarkPair | null | undefined): PricePair | null {
  return liveYesNoToDisplayPrices(quote?.yes, quote?.no);
}

/**
 * A last price has the same `yes` and `no` as a quote, so one function serves both.
 */
export const pricesFromLastPrice = pricesFromQuote;

export function livePricesDiffer(a: PricePair, b: PricePair): boolean {
  // Half a step of the one-decimal prices: 6.4 and 6.5 differ, the tiny remainders of
  // floating-point arithmetic don't.
  return Math.abs(a.yes - b.yes) > 0.05 || Math.abs(a.no - b.no) > 0.05;
}
