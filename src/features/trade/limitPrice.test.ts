/*
 * Checks the limit price as a number that has to fit the ladder, and as something turned by a
 * finger circling around its press point. Each move feeds the scrub that the last one returned.
 */
import { RETAIL_TICK } from '@/market/money';

import {
  radialAccel,
  shortestAngleDelta,
  snapLimitPrice,
  startRadialScrub,
  turnRadialScrub,
} from './limitPrice';

// In floating point 5.1 + 0.1 falls just short of 5.2, so cutting off instead of rounding would
// lose a step.
test.each([
  ['5.1 ten paise up', 5.1 + 0.1, 5.2],
  ['between two steps', 6.456, 6.46],
  ['below the ladder', 0, 0.01],
  ['above the ladder', 12, 9.99],
])('an order carries the nearest price it may: %s', (_case, price, snapped) => {
  expect(snapLimitPrice(price, RETAIL_TICK)).toBe(snapped);
});

/** Circles at a distance, in small moves, by so many full turns. */
function circle(startPrice: number, turns: number[], distance = 40) {
  let scrub = startRadialScrub(startPrice);
  let at = 0;
  const prices = [];
  for (const turn of turns) {
    const to = at + turn * 2 * Math.PI;
    // Moves of at most 0.1 radian, since a jump of more than half a circle would read as a turn
    // the other way.
    const moves = Math.ceil(Math.abs(to - at) / 0.1);
    for (let move = 0; move <= moves; move += 1) {
      const angle = at + ((to - at) * move) / moves;
      scrub = turnRadialScrub(scrub, distance * Math.cos(angle), distance * Math.sin(angle), RETAIL_TICK);
    }
    at = to;
    prices.push(scrub.price);
  }
  return prices;
}

test('clockwise raises the price and the other way lowers it again', () => {
  expect(circle(5, [1, -2])).toEqual([5.22, 4.78]);
});

test('farther out the same turn goes farther', () => {
  expect(circle(5, [1], 300)).toEqual([7.02]);
});

test('at an end of the ladder the way back moves the price at once', () => {
  // Three turns would add 0.66 and overshoot. The excess is dropped, so a quarter turn back, about
  // 0.055, shows at once.
  const [top, back] = circle(9.9, [3, -0.25]);
  expect(top).toBe(9.99);
  expect(back).toBe(9.93);
});

test('near the press point nothing turns, and leaving it does not jump', () => {
  expect(circle(5, [2], 20)).toEqual([5]);
  let scrub = startRadialScrub(5);
  // The finger crosses the press point; that half circle must not count as a turn.
  for (const [x, y] of [
    [40, 0],
    [0, 0],
    [-40, 0],
  ] as const)
    scrub = turnRadialScrub(scrub, x, y, RETAIL_TICK);
  expect(scrub.price).toBe(5);
});

test('angles and acceleration at their seams', () => {
  expect(shortestAngleDelta(3.1, -3.1)).toBeCloseTo(-0.083, 3);
  expect([radialAccel(50), radialAccel(-110), radialAccel(9999), radialAccel(NaN)]).toEqual([1, 1.75, 9, 1]);
});
