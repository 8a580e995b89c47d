import { readAmountOrNull } from '@/core/read';
import { CONTRACT_FACE_INR, round2 } from '@/market/money';
import type { RetailBook, TradeSide } from '@/market/types';

export interface BookRow {
  /** Rupees with two decimals. */
  price: string;
  qty: number;
}

export const BOOK_LEVELS = 5;
export const EMPTY_LADDER_PRICE = '0.00';
const EMPTY_ROW: BookRow = { price: EMPTY_LADDER_PRICE, qty: 0 };

/** Always as many rows, so that the book keeps its height while levels come and go. */
export function padLadderLevels(
  rows: readonly BookRow[],
  count: number,
  filler: BookRow = EMPTY_ROW,
): BookRow[] {
  return Array.from({ length: Math.max(0, count) }, (_, at) => rows[at] ?? { ...filler });
}

/** The quantity that fills a line with its bar. */
export const resolveDepthScale = (rows: readonly BookRow[]): number =>
  rows.reduce((most, { qty }) => Math.max(most, qty), 1);

export type BookColumn = 'ask' | 'bid';

/** What a tap on a level buys: an ask is taken as it stands, a bid is met with the other side. */
export function tradeIntentFromBookTap(
  side: TradeSide,
  column: BookColumn,
  price: number,
): { side: TradeSide; limitPrice: number } {
  const limitPrice = round2(price);
  if (column === 'ask') return { side, limitPrice };
  return { side: side === 'yes' ? 'no' : 'yes', limitPrice: round2(CONTRACT_FACE_INR - limitPrice) };
}

export interface BookSpread {
  spreadInr: number;
  /** Against what the exchange calls a narrow spread; null where it doesn't say. */
  verdict: 'wide' | 'tight' | null;
}

/** The spread to show, if there is one. */
export function resolveBookSpread({
  spreadInr,
  spreadPolicy,
}: Pick<RetailBook, 'spreadInr' | 'spreadPolicy'>): BookSpread | null {
  if (spreadInr === null || spreadInr === undefined) return null;
  const most = readAmountOrNull(spreadPolicy?.maxIndicativeSpread) ?? 0;
  if (most > 0) return { spreadInr, verdict: spreadInr > most ? 'wide' : 'tight' };
  return spreadInr > 0 ? { spreadInr, verdict: null } : null;
}
