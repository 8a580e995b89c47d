/*
 * Takes the list of just-placed orders through its life: placed, filled by events, taken over by a
 * server list, expired or cleared with the user. Orders and their fills live in module-wide maps,
 * so each test begins by clearing them. Ages are measured with Date.now, and the fake timers move
 * that clock together with the expiry timer.
 */
import { clearUserMemories } from '@/core/session';
import type { OrderRow } from '@/market/types';

import { anOrder } from '../../sandbox/samples/trading';
import { buildOrderDisplayMaps } from './orderAllocation';
import {
  addPendingPlacedOrder,
  getPendingPlacedOrdersSnapshot,
  reconcilePendingPlacedOrders,
  subscribePendingPlacedOrders,
  updatePendingPlacedOrder,
} from './pendingOrders';

const add = (orderId: string, fields: Partial<OrderRow> = {}) =>
  addPendingPlacedOrder(anOrder({ orderId, marketNo: 'M1', shares: 5, remainingShares: 5, ...fields }));
const ids = () => getPendingPlacedOrdersSnapshot().map(({ orderId }) => orderId);

beforeEach(() => {
  jest.useFakeTimers();
  // Nearly every test uses the id "a". Fills left from an earlier test would be added to its new
  // ones.
  clearUserMemories();
});
afterEach(() => jest.useRealTimers());

// The events add up to 2, 4 and 7 of 5 shares. Their status 3 is held at 2 until the sum reaches
// the order's size, and the surplus leaves 0 remaining, not -2.
test('fills add up until the order is full', () => {
  add('a');
  const seen = [2, 2, 3].map((matchedShares) => {
    updatePendingPlacedOrder('a', { status: 3, matchedShares });
    const [row] = getPendingPlacedOrdersSnapshot();
    return [row?.status, row?.remainingShares];
  });
  expect(seen).toEqual([
    [2, 3],
    [2, 1],
    [3, 0],
  ]);
});

test('what was just bought isn’t taken for sold while the server’s lots lack it', () => {
  add('a');
  updatePendingPlacedOrder('a', { status: 3, matchedShares: 5 });
  const { displayQtyMap, remainingPositionMap } = buildOrderDisplayMaps(
    getPendingPlacedOrdersSnapshot(),
    [],
    false,
  );
  expect([displayQtyMap.get('a'), remainingPositionMap.get('a')]).toEqual([5, 5]);
});

// Answer and first fill both tell of the same 3 shares, so the larger count is taken: 3 of 6, not
// 6. Only the second fill of the last case brings the sum to 6 and the amount to 24.
test.each([
  ['after', ['answer', 'fill'], { matchedShares: 3, matchedAmount: 12, status: 2 }],
  ['before', ['fill', 'answer'], { matchedShares: 3, matchedAmount: 12, status: 2 }],
  ['on both sides of', ['fill', 'answer', 'fill'], { matchedShares: 6, matchedAmount: 24, status: 3 }],
])('the first fill counts once when its event comes %s the answer', (_case, steps, row) => {
  for (const step of steps) {
    if (step === 'answer') add('a', { shares: 6, matchedShares: 3, status: 2 });
    else updatePendingPlacedOrder('a', { status: 3, matchedShares: 3, matchedAmount: 12 });
  }
  expect(getPendingPlacedOrdersSnapshot()).toMatchObject([row]);
});

// Order "b" isn't held here: its update changes no row and its reconciling removes none, so
// nothing is published. toBe compares identity, which an equal copy would fail.
test('the list stays the same object until an order changes', () => {
  add('a');
  const listener = jest.fn();
  const unsubscribe = subscribePendingPlacedOrders(listener);
  const before = getPendingPlacedOrdersSnapshot();
  updatePendingPlacedOrder('b', { status: 3 });
  reconcilePendingPlacedOrders(['b'], { covers: () => true });
  expect(getPendingPlacedOrdersSnapshot()).toBe(before);
  expect(listener).not.toHaveBeenCalled();
  unsubscribe();
});

// "a" is 4001 ms old, "b" and "c" are new. A list from a second ago saw "a" at 3001 ms, within the
// grace of 4000, so its absence proves nothing; a list from now drops it. Without covers only the
// listed ids go.
test("a server's list takes over its own orders at once, and after 4 seconds those that it should have", () => {
  add('a');
  jest.advanceTimersByTime(4001);
  add('b');
  add('c');
  reconcilePendingPlacedOrders(['b']);
  expect(ids()).toEqual(['c', 'a']);
  reconcilePendingPlacedOrders([], { covers: () => true, listedAt: Date.now() - 1000 });
  expect(ids()).toEqual(['c', 'a']);
  reconcilePendingPlacedOrders([], { covers: () => true });
  expect(ids()).toEqual(['c']);
});

// "a" reaches 30,001 ms, one past the limit, while "b" is at 10,001. Once the list is empty no
// timer may be left running.
test('an order of which nothing more is heard goes by itself, and all of them with the user', () => {
  add('a');
  jest.advanceTimersByTime(20_000);
  add('b');
  jest.advanceTimersByTime(10_001);
  expect(ids()).toEqual(['b']);
  clearUserMemories();
  expect(ids()).toEqual([]);
  expect(jest.getTimerCount()).toBe(0);
});
