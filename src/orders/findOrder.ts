import type { PlaceOrderReply, PlaceOrderRequest } from '@/api/trading';
import { readAmount, readAmountOrNull, readTimeMs } from '@/core/read';
import { exactOrderInvested, ownOrderId } from '@/market/orders';
import type { OrderRow } from '@/market/types';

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

export interface WantedOrder {
  body: PlaceOrderRequest;
  /** By the server's clock. */
  pressedAtMs: number;
}

/** The order among the user's in its market. `known` holds the numbers of those that are answers to other requests. */
export function findOrder(
  rows: readonly OrderRow[],
  { body, pressedAtMs }: WantedOrder,
  known: ReadonlySet<string>,
): OrderRow | null {
  const isIt = (row: OrderRow) =>
    !known.has(row.orderId) &&
    String(row.outcomeId) === body.outcomeId &&
    row.tradeType === body.tradeType &&
    row.shares === body.shares &&
    readAmount(row.limitPrice) === Number(body.limitPrice) &&
    (readTimeMs(row.createdAt) ?? 0) >= pressedAtMs - CLOCK_MS;
  return joinParts(rows).find(isIt) ?? null;
}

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
