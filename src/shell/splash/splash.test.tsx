/*
 * Checks how long the splash holds and where its canvas lands in a window. The hold test needs
 * fake timers that also move performance.now, since the clock reads it.
 */
import { act, renderHook } from '@testing-library/react-native';

import { splashElapsedMs } from './splashClock';
import { useSplashHold } from './useSplashHold';
import { layOutSplash } from './useSplashLayout';

const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

test('the splash stays for its least time, and as long as the session takes', () => {
  splashElapsedMs(); // the first element is drawn
  const quick = renderHook(useSplashHold, { initialProps: true });
  pass(300);
  quick.rerender(false);
  // 300 + 1499 is 1799 ms, one short of the least time.
  pass(1499);
  expect(quick.result.current).toBe(true);
  pass(1);
  expect(quick.result.current).toBe(false);

  // The clock runs once: whoever waits later waits for the session alone.
  const slow = renderHook(useSplashHold, { initialProps: true });
  pass(5000);
  expect(slow.result.current).toBe(true);
  slow.rerender(false);
  // No time remains, but the release still goes through a timer of 0 ms.
  pass(0);
  expect(slow.result.current).toBe(false);
  slow.rerender(true);
  expect(slow.result.current).toBe(true);
  slow.rerender(false);
  expect(slow.result.current).toBe(false);
});

// For the wide window, 746 / 1492 gives scale 0.5; the canvas is then 416 wide, and (1492 - 416) /
// 2 leaves 538 at the left.
test.each([
  ['as large as the canvas', { width: 832, height: 1792, top: 0, bottom: 0 }, 1, 0, -150],
  ['a phone, as wide as it is', { width: 393, height: 852, top: 47, bottom: 34 }, 393 / 832, 0, -61.6],
  ['a wide window, as high as it is', { width: 1492, height: 746, top: 0, bottom: 0 }, 0.5, 538, -150],
])('the scene in a window: %s', (_case, window, scale, offsetX, offsetY) => {
  const layout = layOutSplash(window);
  expect(layout.scale).toBeCloseTo(scale, 4);
  expect(layout.offsetX).toBeCloseTo(offsetX, 1);
  expect(layout.offsetY).toBeCloseTo(offsetY, 1);
});
