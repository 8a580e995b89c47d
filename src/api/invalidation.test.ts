import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';

import {
  invalidateCasinoMyRounds,
  invalidatePortfolioAllQueries,
  invalidateWalletQueries,
  withCoalescedInvalidations,
} from './invalidation';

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

test("outside an event the data is stale at once, also after an event's handler has failed", () => {
  const fail = () =>
    withCoalescedInvalidations(() => {
      invalidateWalletQueries();
      throw new Error('x');
    });
  expect(fail).toThrow('x');
  const before = store.getState().ui.closedPositionsRefreshNonce;
  invalidatePortfolioAllQueries();
  expect(invalidated()).toHaveLength(5);
  expect(store.getState().ui.closedPositionsRefreshNonce).toBe(before + 1);
  jest.runAllTimers();
  expect(invalidated()).toHaveLength(6);
});
