/*
 * Checks when chaseRoll and chaseOpen send their requests, on fake timers that start at 100,000
 * ms. The recorded times are counted from that start. Sleep is imitated by moving the clock
 * without running timers and then calling the wake listeners by hand.
 */
import { noteServersTime } from '@/core/serversTime';

import { chaseOpen, chaseRoll } from './chase';

/**
 * Jest lifts the mock above the imports and lets its factory use outside names that begin with
 * "mock".
 */
const mockListeners = new Set<(active: boolean) => void>();
jest.mock('@/realtime/appActive', () => ({
  subscribeToAppActive: (listener: (active: boolean) => void) => {
    mockListeners.add(listener);
    return () => mockListeners.delete(listener);
  },
}));

beforeEach(() => jest.useFakeTimers({ now: 100_000 }));
afterEach(() => jest.useRealTimers());

test('a result is asked for eight times at most, from a moment after the close on', () => {
  const asked: number[] = [];
  chaseRoll(100_000, () => asked.push(Date.now() - 100_000));
  jest.advanceTimersByTime(60_000);
  // 1500 ms of grace, then seven pauses of 1200: the last is at 9900, and the rest of the minute
  // adds none.
  expect(asked).toEqual([1500, 2700, 3900, 5100, 6300, 7500, 8700, 9900]);
});

test('a search that is called off asks no more, also by its own answer', () => {
  let asked = 0;
  const cancel = chaseOpen(90_000, () => {
    asked += 1;
    // The next try is scheduled before the request goes out, so cancelling from within it still
    // catches that try.
    if (asked === 3) cancel();
  });
  jest.advanceTimersByTime(60_000);
  expect(asked).toBe(3);
});

// Betting closes at 30,000 from the start, so the first request is due at 31,500: overdue after
// the long sleep, still ahead after the short one.
test.each([
  ['through a close', 300_000, [300_000], [300_000, 301_200]],
  ['before it', 20_000, [], [31_500, 32_700]],
])('a phone that sleeps %s asks as soon as there is something', (_case, sleptMs, atOnce, expected) => {
  const asked: number[] = [];
  const cancel = chaseRoll(130_000, () => asked.push(Date.now() - 100_000));
  jest.setSystemTime(100_000 + sleptMs); // without running a timer
  mockListeners.forEach((listener) => listener(true));
  expect(asked).toEqual(atOnce); // with the others that ask on waking, or there would be two requests
  jest.advanceTimersByTime(expected[1]! - sleptMs);
  expect(asked).toEqual(expected);
  cancel();
  expect(mockListeners.size).toBe(0);
});

test('answers that tell different times are not asked for without a pause', () => {
  const asked: number[] = [];
  const cancel = chaseRoll(90_000, () => {
    asked.push(Date.now() - 100_000);
    // Each answer shifts the known clock offset and restarts the chase 1200 ms later, which puts
    // the requests at about 0, 1300 and 2600.
    const aheadMs = asked.length % 2 === 0 ? 0 : 3000;
    setTimeout(() => noteServersTime(Date.now() - aheadMs, Date.now()), 100);
  });
  jest.advanceTimersByTime(3000);
  cancel();
  expect(asked).toHaveLength(3);
});
