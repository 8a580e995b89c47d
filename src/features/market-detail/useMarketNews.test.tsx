/*
 * Drives two hooks by a fake clock: the one that fetches anew after trades, and the one that asks
 * again after a market's close. The first two tests look at the requests that reach the fake
 * server, the third counts calls of a mock. The waits follow the hooks' constants: 2 seconds of
 * quiet, 30 seconds for a long quiet, and a recheck every 3 seconds, 20 at most.
 */
import { act, renderHook } from '@testing-library/react-native';

import { serve } from '@/auth/fakeServer.fixture';
import type { LiveTrade } from '@/market/types';

import { CLOSE_RECHECK_MAX_ATTEMPTS, useRecheckAfterClose } from './useRecheckAfterClose';
import { useMarketNews } from './useMarketNews';

/**
 * The async act lets promises and state updates that the timers set off settle before the next
 * expectation.
 */
const pass = (ms: number) => act(async () => jest.advanceTimersByTimeAsync(ms));
/**
 * The ids alone are enough: the hook looks at whether the list is empty and whether it is a new
 * array, which each call here makes.
 */
const trades = (...ids: string[]) => ids.map((tradeId) => ({ tradeId }) as LiveTrade);

test('a burst of trades has what it changed fetched once, the trades from before not at all', async () => {
  const requests = serve({});
  const market = { marketNo: '1', isActive: true, status: 'open', lacksOffers: false };
  const props = { ...market, liveTrades: trades('a', 'b') };
  const { rerender } = renderHook(useMarketNews, { initialProps: props });
  await pass(3000);
  expect(requests).toEqual([]);
  rerender({ ...props, liveTrades: trades('c', 'a') });
  await pass(1500);
  // This second burst comes 1.5 seconds after the first and starts the 2 seconds over. After 1900
  // ms nothing has been asked yet; 200 ms more cross the mark, and one round of three requests
  // goes out for both bursts.
  rerender({ ...props, liveTrades: trades('d', 'c') });
  await pass(1900);
  expect(requests).toEqual([]);
  await pass(200);
  expect(requests.map(({ route }) => route)).toEqual([
    'GET /v1/markets/1',
    'GET /v1/markets/1/trades',
    'GET /v1/markets/1/yes-price-history',
  ]);
  // The first trades heard of another market are only remembered, so no request for it may follow.
  rerender({ ...props, marketNo: '2', liveTrades: trades('e') });
  await pass(3000);
  expect(requests.filter(({ route }) => route.includes('/2'))).toEqual([]);
});

test('the trades that went by while the phone slept are asked for at once', async () => {
  const requests = serve({});
  const props = {
    marketNo: '3',
    isActive: true,
    status: 'open',
    lacksOffers: false,
    liveTrades: trades('a'),
  };
  const { rerender } = renderHook(useMarketNews, { initialProps: props });
  // Moves the date by ten minutes without running timers, as a sleeping phone would. That is more
  // than 30 seconds, so the wait drops from 2000 ms to 0 and the 10 ms below suffice.
  jest.setSystemTime(Date.now() + 600_000);
  rerender({ ...props, liveTrades: trades('c', 'b') });
  await pass(10);
  expect(requests.map(({ route }) => route)).toContain('GET /v1/markets/3/yes-price-history');
});

test('a market past its close is asked for until it tells how it ended, for a minute at most', async () => {
  const recheck = jest.fn();
  const closesAtIso = new Date(Date.now() + 5000).toISOString();
  const props = { closesAtIso, resolved: false, enabled: true, recheck };
  const first = renderHook(useRecheckAfterClose, { initialProps: props });
  await pass(4900);
  expect(recheck).not.toHaveBeenCalled();
  await pass(100);
  expect(recheck).toHaveBeenCalledTimes(1);
  // Calls fall at the close, 3 seconds later and 6 seconds later: three in all.
  await pass(6000);
  expect(recheck).toHaveBeenCalledTimes(3);
  first.rerender({ ...props, resolved: true });
  await pass(60_000);
  expect(recheck).toHaveBeenCalledTimes(3);

  recheck.mockClear();
  // The close has passed by now, so the calls start at once. The twentieth falls after 19
  // intervals, at 57 seconds, and the rest of the two minutes adds none.
  renderHook(useRecheckAfterClose, { initialProps: props });
  await pass(120_000);
  expect(recheck).toHaveBeenCalledTimes(CLOSE_RECHECK_MAX_ATTEMPTS);
  // A time that can't be read never counts as passed: the mock isn't cleared, and its count stays
  // at 20.
  renderHook(useRecheckAfterClose, { initialProps: { ...props, closesAtIso: 'soon' } });
  await pass(10_000);
  expect(recheck).toHaveBeenCalledTimes(CLOSE_RECHECK_MAX_ATTEMPTS);
});
