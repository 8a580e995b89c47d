/** The money of one order, as its own screen tells it. Rupees throughout. */
import { readAmount, readAmountOrNull } from '@/core/read';
import { round2 } from '@/market/money';
import { BUY, SELL } from '@/market/orders';
import type { OrderRow } from '@/market/types';

import { type Lots, sellTargetBuyOrderId, serverHeldShares } from './acquisitionLots';
import { averageMatchPrice, matchPrice } from './matchPrice';

/** Null where the server doesn't say. */
export interface OrderStatusNumbers {
  invested: number | null;
  onHold: number;
  matched: number | null;
  unmatched: number | null;
  orderPrice: number | null;
  matchedPrice: number | null;
  refund: number;
}

/** An estimate stands in for the matched money until that is booked. */
function investedIn(order: OrderRow): number | null {
  const booked = readAmountOrNull(order.matchedAmount);
  const shares = readAmount(order.matchedShares);
  if (booked !== null || shares === 0) return booked ?? 0;
  const price = matchPrice(order);
  return price === null ? null : round2(price * shares);
}

export const computeOrderStatusNumbers = (order: OrderRow): OrderStatusNumbers => ({
  invested: investedIn(order),
  onHold: readAmount(order.lockedAmount),
  matched: readAmountOrNull(order.matchedShares),
  unmatched: order.remainingShares ?? null,
  orderPrice: readAmountOrNull(order.limitPrice),
  matchedPrice: matchPrice(order),
  refund: Math.max(0, readAmount(order.returnedAmount)),
});

/** The server books the money of a match a little later than its shares. */
export function isOrderStatusMoneyReady(order: OrderRow | null): boolean {
  if (!order) return false;
  return readAmount(order.matchedShares) <= 0 || readAmountOrNull(order.matchedAmount) !== null;
}

export interface SoldFromBuy {
  soldShares: number;
  boughtShares: number;
  /** Null when no sale tells its price. */
  avgPrice: number | null;
}

/** How many of the shares that a buy brought are sold, and at what price; null when none are. */
export function soldFromBuy(buy: OrderRow, orders: readonly OrderRow[], lots: Lots): SoldFromBuy | null {
  const boughtShares = readAmount(buy.matchedShares);
  const held = serverHeldShares(buy, lots);
  if (buy.tradeType !== BUY || held === null || boughtShares - held <= 0) return null;

  const outcomeId = String(buy.outcomeId ?? '');
  const sold = orders.filter(
    (order) =>
      order.tradeType === SELL &&
      readAmount(order.matchedShares) > 0 &&
      String(order.outcomeId ?? '') === outcomeId,
  );
  const ofThisBuy = sold.filter((sale) => sellTargetBuyOrderId(sale, lots) === buy.orderId);
  // Shares that were sold without a word of their buy may be these.
  const unnamed = sold.filter((sale) => sellTargetBuyOrderId(sale, lots) === null);
  const avgPrice = averageMatchPrice(ofThisBuy.length > 0 ? ofThisBuy : unnamed);
  return {
    soldShares: boughtShares - held,
    boughtShares,
    avgPrice: avgPrice === null ? null : round2(avgPrice),
  };
}
