/*
 * Checks what an order's own screen tells for buys and sales, in an open, paused or settled
 * market. `describe` puts the row beside one finished sale in a context, works out its numbers as
 * the screen needs them, and hands both to describeOrderDetail.
 */
import { coercePlaceOrderContext } from '@/api/trading';
import type { OrderRow } from '@/market/types';
import { computeOrderStatusNumbers } from '@/orders/orderStatusNumbers';

import { aFilledOrder, aLot, anOrder } from '../../../../sandbox/samples/trading';
import { describeOrderDetail, type OrderDetail } from './orderDetail';

/**
 * 10 shares at 6.20, of which 4 are left after the sale below. That sale gained 6 × (7 − 6.20) =
 * 4.80.
 */
const buy = aFilledOrder({ orderId: 'A', availableShares: 4 });
const ofA = { tradeType: 2, targetLotTradeId: 'ord:A' };
const sale = aFilledOrder({
  ...ofA,
  orderId: 'S',
  shares: 6,
  matchedShares: 6,
  availableShares: null,
  exactAvgMatchPrice: '7',
  realizedGrossPnl: '4.80',
});

function describe(row: OrderRow, status = 'open') {
  // A settled market has no lots, so the figures must come from the order itself.
  const context = coercePlaceOrderContext({
    ok: true,
    data: { status },
    openOrders: [sale, row],
    lots: status === 'settled' ? [] : [aLot({ originOrderId: 'A', availableShares: 4 })],
  });
  return describeOrderDetail(row, computeOrderStatusNumbers(row), context);
}

// What is left costs 4 × 6.20 = 24.80, and the waiting sale's shares 3 × 6.20 = 18.60. Once
// settled, the buy tells all 10 shares and 62 again.
test.each<[string, OrderRow, string, Partial<OrderDetail>]>([
  [
    'a buy sold in part tells what is left',
    buy,
    'open',
    { kind: 'matched', matched: 4, invested: 24.8, sold: { soldShares: 6, boughtShares: 10, avgPrice: 7 } },
  ],
  ['a pause of the market changes nothing', buy, 'suspended', { matched: 4, invested: 24.8 }],
  [
    'a buy sold out has nothing invested',
    aFilledOrder({ orderId: 'B', availableShares: 0 }),
    'open',
    { kind: 'sold', matched: 0, invested: 0 },
  ],
  [
    'shares held to the end were not sold, and the buy is whole again',
    { ...buy, availableShares: 0 },
    'settled',
    { kind: 'matched', matched: 10, invested: 62, sold: null },
  ],
  ['a finished sale tells its returns', sale, 'open', { kind: 'sold', isSold: true, returns: 4.8 }],
  [
    'a sale that waits tells what its shares have cost',
    anOrder({ ...ofA, shares: 3, remainingShares: 3 }),
    'open',
    { kind: 'unmatched', isSold: false, invested: 18.6, returns: null },
  ],
])('%s', (_case, row, status, detail) => {
  // Compares only the fields that a case names.
  expect(describe(row, status)).toMatchObject(detail);
});
