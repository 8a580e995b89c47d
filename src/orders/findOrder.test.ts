import type { PlaceOrderRequest } from '@/api/trading';

import { aFilledOrder, anOrder } from '../../sandbox/samples/trading';
import { findOrder, replyFromRow } from './findOrder';
import type { Press } from './sentOrders';

const body: PlaceOrderRequest = {
  marketNo: '101',
  outcomeId: '101-yes',
  tradeType: 1,
  orderType: 'limit',
  limitPrice: '6.20',
  shares: 10,
  expiresAt: null,
};
const pressedAtMs = Date.parse(anOrder().createdAt!) - 300;
const minutesBefore = (minutes: number) => new Date(pressedAtMs - minutes * 60_000).toISOString();

const aPress = (pressNo: string, fields: Partial<PlaceOrderRequest> = {}, afterMs = 0): Press => ({
  pressNo,
  body: { ...body, ...fields },
  pressedAtMs: pressedAtMs + afterMs,
  endedAtMs: null,
  session: '',
});

test.each([
  ['the order itself', [{}], 'o-1'],
  ['its price and outcome as numbers', [{ limitPrice: 6.2 }], 'o-1'],
  ['one that the system has cancelled since', [{ status: 5 }], 'o-1'],
  ['made half a minute before, by a clock that is off', [{ createdAt: minutesBefore(0.5) }], 'o-1'],
  ['made before the press', [{ createdAt: minutesBefore(1.1) }], null],
  ['without a time', [{ createdAt: null }], null],
  ['the other side', [{ outcomeId: '101-no' }], null],
  ['a sale', [{ tradeType: 2 }], null],
  ['more shares', [{ shares: 20 }], null],
  ['another price', [{ limitPrice: '6.21' }], null],
  ['the answer to another order', [{ orderId: 'o-known' }], null],
  ['the same terms twice, one of them known', [{ orderId: 'o-known' }, { orderId: 'o-2' }], 'o-2'],
  [
    'in two parts',
    [
      { orderId: 'o-3-matched', shares: 4, matchedShares: 4 },
      { orderId: 'o-3-unmatched', shares: 6 },
    ],
    'o-3',
  ],
  [
    'in two parts, of which one looks like it',
    [
      { orderId: 'o-3-matched', shares: 10, matchedShares: 10 },
      { orderId: 'o-3-unmatched', shares: 6 },
    ],
    null,
  ],
])('an order among others: %s', (_case, rows, orderId) => {
  const sent = { presses: [aPress('1')], number: null };
  const found = findOrder(rows.map(anOrder), sent, new Set(['o-known']), 0);
  expect(found?.row.orderId ?? null).toBe(orderId);
});

const SOLD = { tradeType: 2 as const };
const legs = { stopLoss: { price: '5.00', shares: 10 } };

test.each<[string, Press[], Parameters<typeof anOrder>[0], string | null]>([
  ['the one with its shares', [aPress('1'), aPress('2', { shares: 20 })], { shares: 20 }, '2'],
  ['the one with its price', [aPress('1'), aPress('2', { limitPrice: '6.30' })], {}, '1'],
  ['of two alike the one before it', [aPress('1'), aPress('2', { automations: legs }, 9000)], {}, '1'],
  ['of two alike the last one before it', [aPress('1', {}, -9000), aPress('2')], {}, '2'],
  ['nobody’s', [aPress('1')], { shares: 30 }, null],
  [
    'the sale of its own buy',
    [aPress('1', { ...SOLD, closeOrderId: 'o-8' }), aPress('2', { ...SOLD, closeOrderId: 'o-9' })],
    { ...SOLD, targetLotTradeId: 'ord:o-9' },
    '2',
  ],
  [
    'the sale of a lot with a number of its own',
    [aPress('1', { ...SOLD, closeOrderId: 'o-9' })],
    { ...SOLD, targetLotTradeId: 'lot-7' },
    '1',
  ],
  ['no sale of one buy', [aPress('1', SOLD)], { ...SOLD, targetLotTradeId: 'ord:o-9' }, null],
])('whose an order is by its number: %s', (_case, presses, fields, pressNo) => {
  const sent = { presses, number: { orderId: 'o-1', sinceMs: 0 } };
  const found = findOrder([anOrder(fields)], sent, new Set(), 0);
  expect(found && [found.row.orderId, found.press?.pressNo ?? null]).toEqual(['o-1', pressNo]);
});

test.each([
  ['filled', aFilledOrder(), { matchedShares: 10, fillPrice: '6.20', cost: '62.00', stpCancelled: false }],
  ['waiting', anOrder(), { matchedShares: 0, fillPrice: null, cost: null, stpCancelled: false }],
  [
    "stopped by the user's own",
    anOrder({ status: 5, cancelReason: 'stp_cancelled' }),
    { matchedShares: 0, fillPrice: null, cost: null, stpCancelled: true },
  ],
])('its row says what the answer would have said: %s', (_case, row, reply) => {
  expect(replyFromRow(row)).toMatchObject({ ok: true, orderId: 'o-1', ...reply });
});
