/*
 * Drives the hook with jest's fake clock, moving timers and system time apart to imitate a clock
 * set back and a sleeping phone. Fake timers must already be on, as nothing here switches them on.
 */
import { act, renderHook } from '@testing-library/react-native';

import { useListTime } from './useListTime';

const at = (ms: number) => new Date(ms).toISOString();

test('each lock and each start counts from its second on, and none twice when the clock is set back', () => {
  const start = Date.now();
  const matches = [
    { scheduledAt: at(start + 20_000), lineupLockAt: at(start + 10_000) },
    { scheduledAt: 'soon', lineupLockAt: null },
  ];
  const { result } = renderHook(() => useListTime(matches));
  const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));
  pass(9_000);
  expect(result.current).toBe(start);
  pass(1_000);
  expect(result.current).toBe(start + 10_000);
  // From 5 seconds before the start, 10 and 15 more seconds bring the clock to 20 seconds after
  // it, when the match begins.
  act(() => jest.setSystemTime(start - 5_000));
  pass(10_000); // the timer of before
  pass(15_000);
  expect(result.current).toBe(start + 20_000);
});

test('whatever locked and began while the phone slept is one step', () => {
  const start = Date.now();
  const matches = Array.from({ length: 60 }, (_, i) => ({ scheduledAt: at(start + (i + 1) * 60_000) }));
  let draws = 0;
  const { result } = renderHook(() => {
    draws += 1;
    return useListTime(matches);
  });
  // Waking at 50.5 minutes and running one more reaches 51.5, so the 51st start is the latest.
  act(() => jest.setSystemTime(start + 50.5 * 60_000)); // without running a timer
  draws = 0;
  act(() => jest.advanceTimersByTime(60_000));
  expect(result.current).toBe(start + 51 * 60_000);
  expect(draws).toBeLessThan(10);
});
