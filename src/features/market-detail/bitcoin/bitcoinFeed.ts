/** The messages of the exchange whose bitcoin price decides bitcoin markets. */
import { isRecord, readNumberOrNull, readRecord } from '@/core/read';

const INSTRUMENT = 'BTC-PERPETUAL';
const TICKER_CHANNEL = `ticker.${INSTRUMENT}.100ms`;
const REQUEST_ID = 1;
const HOUR_MS = 3_600_000;

const request = (method: string, params: object) =>
  JSON.stringify({ jsonrpc: '2.0', id: REQUEST_ID, method, params });

export const BITCOIN_TICKER_REQUEST = request('public/subscribe', { channels: [TICKER_CHANNEL] });

/** Dollars; nothing is rounded. */
export interface BitcoinTicker {
  price: number;
  /** What the price is measured from. */
  sessionOpen: number;
  delta: number;
  /** Percent. */
  changePct: number;
}

export function measureBitcoinPrice(price: number, sessionOpen: number): BitcoinTicker {
  const delta = price - sessionOpen;
  return { price, sessionOpen, delta, changePct: sessionOpen === 0 ? 0 : (delta / sessionOpen) * 100 };
}

/** Null for everything but a price. The first one is measured from itself. */
export function bitcoinTickerFromMessage(message: unknown, sessionOpen?: number): BitcoinTicker | null {
  const { method, params } = readRecord(message);
  const { channel, data } = readRecord(params);
  const price = readNumberOrNull(readRecord(data).last_price);
  if (method !== 'subscription' || channel !== TICKER_CHANNEL || price === null) return null;
  return measureBitcoinPrice(price, sessionOpen ?? price);
}

/** The length of a bar, in minutes or as one day, so that a market's whole life fits into one answer. */
export function bitcoinHistoryResolution(spanMs: number): '1D' | '60' | '5' | '1' {
  const hours = spanMs / HOUR_MS;
  if (hours > 720) return '1D';
  if (hours > 168) return '60';
  return hours > 24 ? '5' : '1';
}

export const bitcoinHistoryRequest = (startMs: number, endMs: number): string =>
  request('public/get_tradingview_chart_data', {
    instrument_name: INSTRUMENT,
    start_timestamp: startMs,
    end_timestamp: endMs,
    resolution: bitcoinHistoryResolution(endMs - startMs),
  });

export interface BitcoinHistoryState {
  loading: boolean;
  /** Closing prices in dollars, oldest first. */
  points: readonly number[];
  /** Epoch milliseconds of the first and the last bar. */
  startMs: number | null;
  endMs: number | null;
}

export const NO_BITCOIN_HISTORY: BitcoinHistoryState = {
  loading: false,
  points: [],
  startMs: null,
  endMs: null,
};

/** Null for a message that is no answer to the request; an answer without prices gives none. */
export function bitcoinHistoryFromMessage(message: unknown): BitcoinHistoryState | null {
  if (!isRecord(message) || message.id !== REQUEST_ID) return null;
  const { ticks, close } = readRecord(message.result);
  if (!Array.isArray(ticks) || !Array.isArray(close) || ticks.length === 0 || close.length === 0) {
    return NO_BITCOIN_HISTORY;
  }
  return {
    loading: false,
    points: close.map((price) => readNumberOrNull(price) ?? Number.NaN), // the graph bridges gaps
    startMs: readNumberOrNull(ticks[0]),
    endMs: readNumberOrNull(ticks.at(-1)),
  };
}

const TARGET = /priced at (\d[\d,]*(?:\.\d+)?)/;

/** The price, in dollars, that a market's title asks about. */
export function bitcoinTargetFromTitle(title: string): number | undefined {
  const [, price] = TARGET.exec(title) ?? [];
  return price === undefined ? undefined : Number(price.replaceAll(',', ''));
}

/** 60,000.50 */
export const formatDollars = (dollars: number, decimals: number): string =>
  dollars.toFixed(decimals).replace(/\d(?=(?:\d{3})+(?:\.|$))/g, '$&,');
