import { readAmount, readAmountOrNull } from '@/core/read';
import { isTerminalMarketStatus } from '@/market/marketStatus';
import { BUY, FILLED, type OrderStatusKind, resolveOrderStatusKind, SELL } from '@/market/orders';
import type { OrderRow, PlaceOrderContext } from '@/market/types';
import {
  getRemainingAcquisition,
  readPlaceOrderContextLots,
  serverHeldShares,
} from '@/orders/acquisitionLots';
import { buildOrderDisplayMaps, costOfSale } from '@/orders/orderAllocation';
import { type OrderStatusNumbers, type SoldFromBuy, soldFromBuy } from '@/orders/orderStatusNumbers';

/** What an order's own screen tells beside its numbers. Null is a figure that is not known or doesn't apply. */
export interface OrderDetail {
  kind: OrderStatusKind;
  /** Shares that the order has, for a buy those still held, and those that wait. */
  matched: number | null;
  unmatched: number | null;
  invested: number | null;
  /** What a finished sale has brought. */
  returns: number | null;
  /** A sale that is over: its returns stand in place of what was invested. */
  isSold: boolean;
  sold: SoldFromBuy | null;
}

export function describeOrderDetail(
  row: OrderRow,
  numbers: OrderStatusNumbers,
  context: PlaceOrderContext | null,
): OrderDetail {
  const lots = readPlaceOrderContextLots(context);
  const orders = context?.openOrders ?? [];
  const isSale = row.tradeType === SELL;
  const isOver = isTerminalMarketStatus(context?.data?.status);
  // Once a market is over nothing is held of any buy, and the order tells what it was.
  const hasLots = row.tradeType === BUY && !isOver;
  const held = hasLots ? serverHeldShares(row, lots) : null;
  const matched = held ?? numbers.matched;
  const { unmatched } = numbers;

  const isFinished = isSale && (matched ?? 0) > 0 && (unmatched ?? 0) === 0;
  const returns = isFinished ? readAmountOrNull(row.realizedGrossPnl) : null;
  const isSold = isFinished && row.status === FILLED && (row.availableShares === 0 || returns !== null);

  // Shares held to the end are gone too, but they were not sold.
  const unsold = isOver ? buildOrderDisplayMaps(orders, lots, true).displayMatchedMap.get(row.orderId) : null;
  const statusKind = resolveOrderStatusKind({ ...row, availableShares: unsold ?? row.availableShares });
  const cost = () => {
    if (!isSale) return hasLots ? getRemainingAcquisition(row, lots)?.invested : null;
    return isSold || statusKind === 'cancelled' ? null : costOfSale(row, orders, lots);
  };
  return {
    kind: isSold ? 'sold' : statusKind,
    matched,
    unmatched,
    invested: cost() ?? (held === 0 ? 0 : numbers.invested),
    returns,
    isSold,
    sold: hasLots ? soldFromBuy(row, orders, lots) : null,
  };
}

/** How much of the order is filled, in percent. */
export function filledPercent({ matched, unmatched }: OrderDetail): number {
  const filled = readAmount(matched);
  return Math.min(100, Math.max(0, (filled / Math.max(1, filled + readAmount(unmatched))) * 100));
}
