/*
 * Pins down how long flights last, where they end and that their head stays inside the plot.
 */
import { flightDurationFor, headOf, multiplierAt, planFlight } from './flight';

// At 1 the shortest time applies; 20 would take about 25.5 s on the curve and is cut to the
// longest.
test.each([
  [1, 300],
  [1.5, 3109],
  [2, 4851],
  [3, 7366],
  [20, 18_000],
])('a flight to %sx takes %i ms by itself', (multiplier, ms) => {
  expect(flightDurationFor(multiplier)).toBe(ms);
});

test.each([1.02, 1.5, 2, 3, 10, 250])('a flight ends exactly at %sx, and in time', (multiplier) => {
  const { durationMs, speed } = planFlight(multiplier, 6500);
  expect(durationMs).toBeLessThanOrEqual(6500);
  expect(multiplierAt((durationMs / 1000) * speed)).toBeCloseTo(multiplier, 5);
});

test('the rocket stays in the picture', () => {
  const plot = { width: 340, height: 260 };
  for (const multiplier of [1, 2, 4, 100]) {
    const { x, y } = headOf(multiplier, plot);
    // The limits are the margins: 340 less 36 on the right, and 28 at the top.
    expect(x).toBeLessThanOrEqual(304);
    expect(y).toBeGreaterThanOrEqual(28);
  }
});
