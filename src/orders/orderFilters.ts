/** Which of the user's orders in one market a list shows, and what an order has brought. */
import { readAmount, readAmountOrNull } from '@/core/read';
import { CANCELLED, CANCELLED_BY_USER, OPEN, PARTLY_FILLED, SELL } from '@/market/orders';
import type { OrderRow } from '@/market/types';

export type OrderFilterId = 'all' | 'matched' | 'unmatched' | 'cancelled' | 'bookProfit' | 'stopLoss';

type OrderFilter = <Row extends OrderRow>(rows: readonly Row[], filter: OrderFilterId) => Row[];
type Test = (row: OrderRow) => boolean;

const isMatched: Test = ({ matchedShares }) => readAmount(matchedShares) > 0;
const isCancelled: Test = ({ status }) => CANCELLED.includes(status);
/** Without a share there is nothing left to guard. */
const mayBeGuarded: Test = (row) => isMatched(row) || !isCancelled(row);

export const hasBookProfit: Test = (row) => row.hasBookProfit === true;
export const hasStopLoss: Test = (row) => row.hasStopLoss === true;

const GUARDED = {
  bookProfit: (row) => mayBeGuarded(row) && hasBookProfit(row),
  stopLoss: (row) => mayBeGuarded(row) && hasStopLoss(row),
} satisfies Record<string, Test>;

const IN_TRADING: Record<OrderFilterId, Test> = {
  all: () => true,
  matched: isMatched,
  unmatched: ({ status }) => status === OPEN || status === PARTLY_FILLED,
  cancelled: isCancelled,
  ...GUARDED,
};

/** Whether the user took the order back; a market that closes, or time, does it too. */
export function isUserManualCancelled({ cancelReason, expiryType, status }: OrderRow): boolean {
  if (cancelReason === 'user_cancelled') return true;
  const hasRunOut = cancelReason === 'market_closed' || cancelReason === 'expired_gtc';
  return !hasRunOut && expiryType !== 'market_close' && status === CANCELLED_BY_USER;
}

/** Once a market is settled, only orders that traded or that the user took back are worth a line. */
const isToldAfterwards: Test = (row) => isMatched(row) || isUserManualCancelled(row);

const AFTERWARDS: Record<OrderFilterId, Test> = {
  all: isToldAfterwards,
  matched: () => false,
  unmatched: isMatched,
  cancelled: (row) => isUserManualCancelled(row) && !isMatched(row),
  bookProfit: (row) => isToldAfterwards(row) && GUARDED.bookProfit(row),
  stopLoss: (row) => isToldAfterwards(row) && GUARDED.stopLoss(row),
};

export const filterOpenMarketOrders: OrderFilter = (rows, filter) => rows.filter(IN_TRADING[filter]);
export const filterClosedMarketOrders: OrderFilter = (rows, filter) => rows.filter(AFTERWARDS[filter]);

/** Filters that aren't asked for count 0. */
export function countOrdersByFilter(
  rows: readonly OrderRow[],
  filters: readonly OrderFilterId[],
  filterOrders: OrderFilter,
): Record<OrderFilterId, number> {
  const counts = { all: 0, matched: 0, unmatched: 0, cancelled: 0, bookProfit: 0, stopLoss: 0 };
  for (const filter of filters) counts[filter] = filterOrders(rows, filter).length;
  return counts;
}

/** Rupees won or lost, as the lists of a market tell it: a sale's before the fee, never an estimate. */
export function exactOrderReturn(order: OrderRow): number | null {
  if (order.tradeType === SELL) return readAmountOrNull(order.realizedGrossPnl);
  const { settlementPnl, realizedPnl, realizedPnL } = order;
  return [settlementPnl, realizedPnl, realizedPnL].map(readAmountOrNull).find((pnl) => pnl !== null) ?? null;
}

/** An average price with all its digits, which only a text can hold. */
export const exactAveragePriceText = (price: unknown): string | null =>
  (typeof price === 'string' && price.trim()) || null;

/** Whether an average price has digits beyond the two that are shown. */
export function hasHiddenAveragePrecision(price: unknown): boolean {
  const [, paise = ''] = exactAveragePriceText(price)?.split('.') ?? [];
  return /[^0]/.test(paise.slice(2));
}

/** Why a market was voided, in the server's own words; a code such as "match_abandoned" is none. */
export function voidReasonForDisplay(reason: string | null | undefined): string | null {
  const text = reason?.trim() ?? '';
  return text === '' || /^[a-z\d]+(_[a-z\d]+)+$/.test(text) ? null : text;
}
