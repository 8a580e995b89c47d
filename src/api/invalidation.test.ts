/*
 * Checks when cached data is made stale, by reading the tags out of the actions that reach the
 * store. The module keeps its timer, its pause and the time of its last flush between tests, so
 * the faked clock decides how each test starts.
 */
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';

import {
  invalidateCasinoMyRounds,
  invalidatePortfolioAllQueries,
  invalidateWalletQueries,
  withCoalescedInvalidations,
} from './invalidation';

/**
 * One entry per action, with the types of its tags; other actions, such as the refresh of closed
 * positions, are passed over.
 */
const invalidated = () =>
  jest
    .mocked(store.dispatch)
    .mock.calls.map(([action]) => action as unknown)
    .filter(userApi.util.invalidateTags.match)
    .map(({ payload }) => payload.map((tag) => (typeof tag === 'object' ? tag?.type : tag)));

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(store, 'dispatch').mockClear();
});
afterEach(() => jest.useRealTimers());

test('a burst of events makes each kind of data stale once, a quarter of a second after the first', () => {
  const event = () =>
    withCoalescedInvalidations(() => {
      invalidateWalletQueries();
      invalidateCasinoMyRounds();
    });
  event();
  jest.advanceTimersByTime(200);
  event();
  expect(invalidated()).toEqual([]);
  jest.advanceTimersByTime(50);
  expect(invalidated()).toEqual([['Wallet', 'CasinoMyRounds']]);
});

test('the first of many fills show at once, later ones together', () => {
  // Moves well past the last flush, so the pause starts again at its shortest.
  jest.advanceTimersByTime(60_000);
  const fillsFor = (seconds: number) => {
    for (let passed = 0; passed < seconds; passed += 2) {
      withCoalescedInvalidations(invalidateWalletQueries);
      jest.advanceTimersByTime(2000);
    }
  };
  fillsFor(6);
  expect(invalidated()).toHaveLength(3);
  fillsFor(60);
  jest.mocked(store.dispatch).mockClear();
  fillsFor(60);
  // The pause has doubled to 4 seconds by now: 60 seconds of fills give 60 / 4 = 15 flushes.
  expect(invalidated()).toHaveLength(15);
  jest.advanceTimersByTime(10_000);
  jest.mocked(store.dispatch).mockClear();
  withCoalescedInvalidations(invalidateWalletQueries);
  jest.advanceTimersByTime(250);
  expect(invalidated()).toHaveLength(1);
});

test("outside an event the data is stale at once, also after an event's handler has failed", () => {
  const fail = () =>
    withCoalescedInvalidations(() => {
      invalidateWalletQueries();
      throw new Error('x');
    });
  expect(fail).toThrow('x');
  const before = store.getState().ui.closedPositionsRefreshNonce;
  invalidatePortfolioAllQueries();
  // One action for each of the five portfolio lists; the failed handler's wallet tag follows as
  // the sixth once its timer runs.
  expect(invalidated()).toHaveLength(5);
  expect(store.getState().ui.closedPositionsRefreshNonce).toBe(before + 1);
  jest.runAllTimers();
  expect(invalidated()).toHaveLength(6);
});
