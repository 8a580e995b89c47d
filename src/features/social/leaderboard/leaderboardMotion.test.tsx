/*
 * Follows the keyframes object that useLeaderboardFadeSlide hands out over four renders, since
 * another object is what starts the motion again.
 */
import { renderHook } from '@testing-library/react-native';

import { useLeaderboardFadeSlide } from './leaderboardMotion';

test('a card comes in again with another choice or place, and not when it is drawn again', () => {
  const { result, rerender } = renderHook(
    ({ key, delay }: { key: string; delay: number }) => useLeaderboardFadeSlide(key, delay).animationName,
    { initialProps: { key: 'month-pnl', delay: 300 } },
  );
  const motions = [result.current];
  for (const [key, delay] of [
    ['month-pnl', 300],
    ['today-pnl', 300],
    ['today-pnl', 345],
  ] as const) {
    rerender({ key, delay });
    motions.push(result.current);
  }
  // The hook swaps between two objects, here 0, 0, 1, 0, so the last is the first again; compare
  // each only with the one before it.
  const [first, redrawn, otherPeriod, otherPlace] = motions;
  expect(redrawn).toBe(first);
  expect(otherPeriod).not.toBe(redrawn);
  expect(otherPlace).not.toBe(otherPeriod);
});
