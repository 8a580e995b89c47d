/*
 * Checks how a listed order is matched to the presses that may have placed it. The sample order is
 * made 300 ms after the default press and has its terms, so each case changes only what it is
 * about. The first table and the sales search by terms and time; the table of owners gives the
 * number and asks which press it belongs to.
 */
import type { OrderRow } from '@/market/types';

import { anOrder } from '../../sandbox/samples/trading';
import { findOrder } from './findOrder';
import type { Press } from './sentOrders';

const pressedAtMs = Date.parse(anOrder().createdAt!) - 300;
/**
 * Counted from the press, not from the order: 0.5 is 30 s early and within the minute allowed for
 * clocks, 1.1 is 66 s early and outside it.
 */
const minutesBefore = (minutes: number) => new Date(pressedAtMs - minutes * 60_000).toISOString();

const aList = (orders: OrderRow[]) => ({ orders, clockAheadMs: 0 });
const aPress = (fields: Partial<Press> = {}, afterMs = 0): Press => ({
  atMs: pressedAtMs + afterMs,
  marketNo: '101',
  outcomeId: '101-yes',
  tradeType: 1,
  closeOrderId: '',
  shares: 10,
  limitPrice: 6.2,
  extras: '',
  ...fields,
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
  // Parts are joined before terms are compared. 4 + 6 shares make the 10 that were pressed; 10 + 6
  // make 16, so the part that fits by itself doesn't count.
  const found = findOrder(aList(rows.map(anOrder)), [aPress()], ['o-known']);
  expect(found?.row.orderId ?? null).toBe(orderId);
});

test('an order by a server whose clock is behind', () => {
  const orders = [anOrder({ createdAt: minutesBefore(5) })];
  // Five minutes are added to the time in the list, which brings it to the very moment of the
  // press.
  expect(findOrder({ orders, clockAheadMs: 5 * 60_000 }, [aPress()], [])?.row.orderId).toBe('o-1');
});

const SOLD = { tradeType: 2 };

test.each<[string, Press[], Parameters<typeof anOrder>[0], number | null]>([
  ['the one with its shares', [aPress(), aPress({ shares: 20 })], { shares: 20 }, 1],
  ['the one with its price', [aPress(), aPress({ limitPrice: 6.3 })], {}, 0],
  [
    'of two that differ in what no list tells, the one before it',
    [aPress(), aPress({ extras: 'legs' }, 9000)],
    {},
    0,
  ],
  ['of two that differ in nothing the last', [aPress(), aPress({}, 9000)], {}, 1],
  ['nobody’s', [aPress(), aPress({ shares: 20 })], { shares: 30 }, null],
])('whose an order is by its number: %s', (_case, presses, fields, owner) => {
  // The number alone finds the row, so an order of 30 shares is found too, only with no press.
  // Presses that differ in `extras` are told apart by time: the order comes at 300 ms, before the
  // second press at 9000. Where only the time differs the last one is taken, even if it is later
  // than the order.
  const found = findOrder(aList([anOrder(fields)]), presses, [], 'o-1');
  expect(found?.press).toBe(owner === null ? null : presses[owner]);
});

test.each([
  ['of its own buy', { closeOrderId: 'o-9' }, 'ord:o-9', true],
  ['of another buy', { closeOrderId: 'o-8' }, 'ord:o-9', false],
  ['of a lot with a number of its own', { closeOrderId: 'o-9' }, 'lot-7', true],
  ['of one buy, where none was named', {}, 'ord:o-9', false],
  ['of none, where one was named', { closeOrderId: 'o-9' }, null, false],
])('a sale %s', (_case, fields, targetLotTradeId, isIt) => {
  const rows = [anOrder({ ...SOLD, targetLotTradeId })];
  // No number is given, so the lot must fit: a named buy has to be the same one, while a lot such
  // as lot-7 fits any sale that names a buy.
  const found = findOrder(aList(rows), [aPress({ ...SOLD, ...fields })], []);
  expect(found !== null).toBe(isIt);
});
