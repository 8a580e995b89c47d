/*
 * Turns raw frames into checked snapshots and hands them to the handlers registered for each
 * market, over one shared socket. Connecting a handler registers its market and opens the socket
 * if there is none. An incoming frame must parse, belong to a registered market and pass that
 * market's sequence gate before it is delivered. Registrations outlive a connection: the next one
 * resets the gates and subscribes to all of them again.
 */
import { coerceBookDisplay, coerceRetailBook } from '@/api/marketRecords';
import {
  isRecord,
  readAmount,
  readAmountOrNull,
  readList,
  readOneOf,
  readRecord,
  readText,
} from '@/core/read';
import { parseOpinionBookSnapshot } from '@/market/bookSnapshot';
import type { LiveLastPrice, LiveTrade, MarketLiveSnapshot, MarkPair } from '@/market/types';

import { type Link, openLink } from './link';
import { createSeqGate, resetSeqGate, type SeqGate, shouldAcceptSnapshot } from './seqGate';

const TRADE_KINDS = ['create', 'destroy', 'p2p'] as const;

function parsePair(value: unknown): MarkPair | null {
  return isRecord(value) ? { yes: readText(value.yes), no: readText(value.no) } : null;
}

/** Without a time the price still counts, but nobody can say which of two is the newer one. */
function parseLastPrice(value: unknown): LiveLastPrice | null {
  const marks = parsePair(value);
  return marks && { ...marks, tsUnix: readAmountOrNull((value as LiveLastPrice).tsUnix) ?? Number.NaN };
}

const parseTrades = (value: unknown): LiveTrade[] =>
  readList(value, (trade) => ({
    tradeId: readText(trade.tradeId),
    yesPrice: readText(trade.yesPrice),
    noPrice: readText(trade.noPrice),
    matchedShares: readAmount(trade.matchedShares),
    createdAt: typeof trade.createdAt === 'number' ? trade.createdAt : readText(trade.createdAt),
    kind: readOneOf(trade.kind, TRADE_KINDS, undefined),
  }));

/** Null for data that says nothing about a market's book. */
export function parseMarketLiveSnapshot(data: unknown): MarketLiveSnapshot | null {
  if (!isRecord(data) || (data.v !== 1 && data.v !== '1')) return null;
  // The first of the two that is a text wins, even an empty one, which the next check then
  // refuses.
  const marketNo = [data.marketNo, data.market_no].find((value) => typeof value === 'string');
  const seq = readAmountOrNull(data.seq);
  // Compared with null because 0 is a valid number: servers that do not count send it in every
  // frame.
  if (!marketNo || seq === null) return null;
  const book = parseOpinionBookSnapshot(data.book ?? data.orderbook, marketNo);
  if (!book) return null;

  // From here on a broken part no longer costs the whole frame; it becomes null, undefined or an
  // empty list.
  return {
    v: 1,
    marketNo,
    seq,
    ts: readAmountOrNull(data.ts) ?? Date.now(),
    book,
    quote: parsePair(data.quote),
    trades: parseTrades(data.trades),
    lastPrice: parseLastPrice(data.lastPrice),
    tradeTotal: typeof data.tradeTotal === 'number' ? data.tradeTotal : undefined,
    tradeVolume: typeof data.tradeVolume === 'string' ? data.tradeVolume : undefined,
    status: readText(data.status) || undefined,
    retail: coerceRetailBook(data.retail) ?? undefined,
    retailDisplay: coerceBookDisplay(data.retailDisplay) ?? undefined,
    empty: data.empty === true,
  };
}

export const isMarketLiveSnapshot = (data: unknown): boolean => parseMarketLiveSnapshot(data) !== null;

export interface MarketHandlers {
  onConnected?: () => void;
  onDisconnected?: () => void;
  /**
   * `lastSeq` comes from the market's gate, which has already taken over the number of this
   * snapshot.
   */
  onSnapshot: (snapshot: MarketLiveSnapshot, lastSeq: number) => void;
  onError?: (code: unknown, message: unknown) => void;
}

interface Entry {
  handlers: Set<MarketHandlers>;
  gate: SeqGate;
  /** The last one of this connection. */
  snapshot: MarketLiveSnapshot | null;
}

/** By market number; all of them share one socket. */
const markets = new Map<string, Entry>();
/**
 * Set from the moment a socket is asked for, so it does not mean that the socket is open.
 */
let link: Link | null = null;

const allHandlers = () => [...markets.values()].flatMap(({ handlers }) => [...handlers]);
const subscribe = (marketNo: string) => link?.send({ op: 'subscribe', channel: 'market', marketNo });

function resubscribeAll() {
  for (const [marketNo, entry] of markets) {
    // Without the reset, a server that starts again at 1 would be measured against, say, 17 from
    // the last connection. The stored snapshot goes too, so a handler that joins now is not given
    // one from before the break.
    resetSeqGate(entry.gate);
    entry.snapshot = null;
    subscribe(marketNo);
    for (const handler of entry.handlers) handler.onConnected?.();
  }
}

function route(frameMarketNo: unknown, data: unknown) {
  const snapshot = parseMarketLiveSnapshot(data);
  const marketNo = snapshot?.marketNo.trim() ?? '';
  const addressee = readText(frameMarketNo);
  const entry = markets.get(marketNo);
  // A frame may name its market outside the data as well; if it does, both must agree.
  if (!snapshot || !entry || (addressee && addressee !== marketNo)) return;
  // Not the snapshot's own time, which may be the phone's.
  if (!shouldAcceptSnapshot(entry.gate, snapshot.seq, readAmountOrNull(readRecord(data).ts))) return;
  entry.snapshot = snapshot;
  for (const handler of entry.handlers) handler.onSnapshot(snapshot, entry.gate.lastSeq);
}

export function ensureMarketSocket(): void {
  // After a loss the link stays set while markets are registered, so this does not open a second
  // one beside it.
  if (link || markets.size === 0) return;
  link = openLink({
    onOpen: resubscribeAll,
    onMessage: ({ op, channel, marketNo, data, code, message }) => {
      // Errors are not matched to a market: the handlers of all markets hear of them.
      if (op === 'snapshot' && channel === 'market') route(marketNo, data);
      else if (op === 'error') allHandlers().forEach((handler) => handler.onError?.(code, message));
    },
    onLost: () => {
      if (markets.size === 0) closeMarketSocket();
      else allHandlers().forEach((handler) => handler.onDisconnected?.());
    },
  });
}

/** The markets stay registered, and are subscribed again by the next socket. */
export function closeMarketSocket(): void {
  const open = link;
  // Cleared before closing, so that a call back into this function during the close finds no link
  // to close again.
  link = null;
  open?.close();
  allHandlers().forEach((handler) => handler.onDisconnected?.());
}

export const isMarketSocketOpen = (): boolean => link?.isOpen() ?? false;

/** Has the market's live state told to `handler` until the returned function is called. */
export function connectMarketChannel(marketNo: string, handler: MarketHandlers): () => void {
  const key = marketNo.trim();
  const known = markets.get(key);
  const entry: Entry = known ?? { handlers: new Set(), gate: createSeqGate(), snapshot: null };
  markets.set(key, entry);
  entry.handlers.add(handler);

  // On an open socket only a new market needs subscribing; a later handler gets the stored
  // snapshot at once. Otherwise resubscribeAll subscribes the market and calls onConnected when
  // the socket opens.
  if (isMarketSocketOpen()) {
    if (!known) subscribe(key);
    handler.onConnected?.();
    if (entry.snapshot) handler.onSnapshot(entry.snapshot, entry.gate.lastSeq);
  } else {
    ensureMarketSocket();
  }

  return () => {
    entry.handlers.delete(handler);
    // The key may have been registered anew since then, and a late call must not remove that newer
    // entry.
    if (entry.handlers.size > 0 || markets.get(key) !== entry) return;
    markets.delete(key);
    link?.send({ op: 'unsubscribe', channel: 'market', marketNo: key });
  };
}

export function resetMarketChannelForTests(): void {
  // Emptied first, so the close below finds no handlers to tell.
  markets.clear();
  closeMarketSocket();
}
