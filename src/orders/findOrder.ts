import type { PlaceOrderReply, PlaceOrderRequest } from '@/api/trading';
import { readAmount, readAmountOrNull, readTimeMs } from '@/core/read';
import { CANCELLED, exactOrderInvested, LOT_OF_ORDER, ownOrderId } from '@/market/orders';
import type { OrderRow } from '@/market/types';

import type { Press, SentOrder } from './sentOrders';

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

/** Whether it sells the shares of that buy, or of none in particular. */
function closes({ targetLotTradeId: target }: OrderRow, closeOrderId?: string): boolean {
  if (!target || !closeOrderId) return !target && !closeOrderId;
  // A lot with a number of its own may be any buy's.
  if (!target.startsWith(LOT_OF_ORDER)) return true;
  return ownOrderId(target.slice(LOT_OF_ORDER.length)) === ownOrderId(closeOrderId);
}

const hasTerms = (row: OrderRow, body: PlaceOrderRequest) =>
  String(row.outcomeId) === body.outcomeId &&
  row.tradeType === body.tradeType &&
  row.shares === body.shares &&
  readAmount(row.limitPrice) === Number(body.limitPrice) &&
  closes(row, body.closeOrderId);

export interface FoundOrder {
  row: OrderRow;
  /** The press whose terms it has; null when it has nobody's. */
  press: Press | null;
}

/**
 * The order among the user's in its market. `known` holds the numbers of those that are answers to others, `clockAheadMs`
 * is how far the phone's clock runs ahead of the server's.
 */
export function findOrder(
  rows: readonly OrderRow[],
  { presses, number }: Pick<SentOrder, 'presses' | 'number'>,
  known: ReadonlySet<string | null>,
  clockAheadMs: number,
): FoundOrder | null {
  for (const row of joinParts(rows)) {
    const madeAtMs = (readTimeMs(row.createdAt) ?? 0) + clockAheadMs;
    const alike = presses.filter(({ body }) => hasTerms(row, body));
    // What differs in nothing that the list tells differs in its time.
    const press = alike.findLast(({ pressedAtMs }) => pressedAtMs <= madeAtMs) ?? alike[0] ?? null;
    const isIt = number
      ? row.orderId === number.orderId
      : press && !known.has(row.orderId) && madeAtMs >= press.pressedAtMs - CLOCK_MS;
    if (isIt) return { row, press };
  }
  return null;
}

/** The shares that an order has bought or sold, or still may. */
export const standingShares = (row: OrderRow): number =>
  CANCELLED.includes(row.status) ? readAmount(row.matchedShares) : row.shares;

/** What the server would have answered to the order, had its answer arrived. */
export function replyFromRow(row: OrderRow): PlaceOrderReply {
  const matchedShares = readAmountOrNull(row.matchedShares);
  const isFilled = matchedShares !== null && matchedShares > 0;
  return {
    ok: true,
    orderId: row.orderId,
    message: null,
    stpCancelled: row.cancelReason === 'stp_cancelled' && !isFilled,
    matchedShares,
    fillPrice: isFilled ? String(row.avgMatchPrice ?? row.limitPrice) : null,
    cost: isFilled ? exactOrderInvested(row).toFixed(2) : null,
  };
}
