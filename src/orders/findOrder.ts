import { readAmount, readTimeMs } from '@/core/read';
import { LOT_OF_ORDER, ownOrderId } from '@/market/orders';
import type { OrderRow } from '@/market/types';

import type { Press } from './sentOrders';

/** The clocks of phone and server differ by less, once the phone's is put right. */
const CLOCK_MS = 60_000;

/** A list may show an order in two parts: what was filled, and what still waits. */
function joinParts(rows: readonly OrderRow[]): OrderRow[] {
  const orders = new Map<string, OrderRow>();
  for (const row of rows) {
    const orderId = ownOrderId(row.orderId);
    const other = orders.get(orderId);
    const filled = other && readAmount(other.matchedShares) > readAmount(row.matchedShares) ? other : row;
    orders.set(orderId, { ...filled, orderId, shares: row.shares + (other?.shares ?? 0) });
  }
  return [...orders.values()];
}

/** Whether it sells the shares of that buy, or of none in particular. A lot with a number of its own may be any buy's. */
const closes = ({ targetLotTradeId: target }: OrderRow, closeOrderId: string): boolean =>
  target?.startsWith(LOT_OF_ORDER) && closeOrderId !== ''
    ? ownOrderId(target.slice(LOT_OF_ORDER.length)) === ownOrderId(closeOrderId)
    : Boolean(target) === (closeOrderId !== '');

const hasTerms = (row: OrderRow, press: Press) =>
  String(row.outcomeId) === press.outcomeId &&
  row.tradeType === press.tradeType &&
  row.shares === press.shares &&
  readAmount(row.limitPrice) === press.limitPrice &&
  closes(row, press.closeOrderId);

/** Whether all ask for the same, so that it makes no difference whose order was placed. */
const areAlike = (presses: readonly Press[]) =>
  new Set(presses.map((press) => JSON.stringify({ ...press, atMs: 0 }))).size === 1;

export interface FoundOrder {
  row: OrderRow;
  /** The press that it was placed for; null when it has nobody's terms. */
  press: Press | null;
}

/**
 * The order of these presses in the list of their market: by its number where that is known, else by its terms and time.
 * `known` holds the numbers of those that are answers to others.
 */
export function findOrder(
  { orders, clockAheadMs }: { orders: readonly OrderRow[]; clockAheadMs: number },
  presses: readonly Press[],
  known: readonly string[],
  orderId?: string | null,
): FoundOrder | null {
  for (const row of joinParts(orders)) {
    const madeAtMs = (readTimeMs(row.createdAt) ?? 0) + clockAheadMs;
    const alike = presses.filter((press) => hasTerms(row, press));
    const isIt = orderId
      ? row.orderId === orderId
      : alike.length > 0 && !known.includes(row.orderId) && madeAtMs >= alike[0]!.atMs - CLOCK_MS;
    if (!isIt) continue;
    if (areAlike(presses)) return { row, press: presses.at(-1)! };
    // What differs in nothing that the list tells differs in its time.
    return { row, press: alike.findLast(({ atMs }) => atMs <= madeAtMs) ?? alike[0] ?? null };
  }
  return null;
}
