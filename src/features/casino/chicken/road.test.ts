/*
 * Pins the positions and run times of a road with ten lanes.
 */
import { chickenRunMs, roadGeometry, runOf, spotX } from './road';

test('the chicken walks from the pavement, lane by lane, to the other side', () => {
  const g = roadGeometry(360, 10);
  expect([0, 1, 11].map((spot) => spotX(spot, g))).toEqual([64.6875, 185.625, 1338.75]);
});

test('a result is told when the run has ended, a hit by a car included', () => {
  // 3 crossed: 4 * 340 + 300 + 700 = 2360. All 10 crossed meets no car: 11 * 340 + 700 = 4440.
  expect([0, 3, 9, 10].map((crossed) => chickenRunMs(crossed, 10))).toEqual([1340, 2360, 4400, 4440]);
  expect(runOf(3, 10)).toEqual({ reached: false, hops: 4, arrivalMs: 1360, impactMs: 1660 });
});
