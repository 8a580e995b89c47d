/*
 * Pins down the arithmetic of the charts: the times of points, the vertical range, the filling of
 * gaps, and the way between indexes and pixels. The geometry cases vary one shared frame of 200 by
 * 100, from which their expected numbers follow.
 */
import { chartGeometry, graphRangeFromValues, toGraphPoints, verticalRange, withoutGaps } from './chartMath';

const at = (ms: number) => new Date(ms);

test('points are timed from a start, or end now', () => {
  expect(toGraphPoints([7, 8], { startMs: 1000, intervalMs: 500 })).toEqual([
    { value: 7, date: at(1000) },
    { value: 8, date: at(1500) },
  ]);
  const [first, last] = toGraphPoints([7, 8]);
  // The clock runs on between the call and this check, hence a tolerance of one second.
  expect(Math.abs(Date.now() - (last?.date.getTime() ?? 0))).toBeLessThan(1000);
  expect((last?.date.getTime() ?? 0) - (first?.date.getTime() ?? 0)).toBe(60_000);
});

// Air is 8 percent of the span on either side: 10 to 20 gives 0.8. A flat series counts as 1 high,
// so it gets 0.08.
test.each([
  ['with air', [10, 20], true, 9.2, 20.8],
  ['flat, with air', [5, 5, 5], true, 4.92, 5.08],
  ['flat', [5, 5, 5], false, 4, 6],
  ['exact', [10, 20], false, 10, 20],
  ['empty', [], true, 0, 1],
])('the range of a series: %s', (_case, values, autoRange, min, max) => {
  const range = verticalRange(values, toGraphPoints(values), autoRange);
  expect(range.min).toBeCloseTo(min);
  expect(range.max).toBeCloseTo(max);
});

test('the end pad is a share of the whole width', () => {
  const values = [1, 2];
  const points = toGraphPoints(values, { startMs: 0, intervalMs: 900 });
  // The points span 900 ms; 900 * 0.1 / 0.9 adds 100, a tenth of the resulting 1000.
  expect(graphRangeFromValues(values, points, 0.08, 0.1).x).toEqual({ min: at(0), max: at(1000) });
});

const frame = {
  width: 200,
  height: 100,
  horizontalPadding: 0,
  verticalPadding: 10,
  count: 3,
  range: { min: 0, max: 10 },
  xEndPadFraction: 0,
};

test('a touch picks the nearest point, outside the line its end', () => {
  const { indexAtX } = chartGeometry(frame);
  // Three points lie 100 apart, so the choice changes at 50.
  expect([-5, 49, 51, 300].map(indexAtX)).toEqual([0, 0, 1, 2]);
  expect(chartGeometry({ ...frame, count: 1 }).indexAtX(50)).toBeNull();
});

test('points lie between the paddings, the last one before the end pad', () => {
  const geometry = chartGeometry({ ...frame, horizontalPadding: 10, xEndPadFraction: 0.5 });
  // Of 200 the paddings leave 180 and the end pad half of that, so the last point lies at 10 + 90.
  expect([0, 2].map(geometry.xForIndex)).toEqual([10, 100]);
  expect([0, 5, 10].map(geometry.yForValue)).toEqual([90, 50, 10]);
  const end = (xEndPadFraction: number) => chartGeometry({ ...frame, xEndPadFraction }).xForIndex(2);
  // The pad is held between 0 and 0.9, so 1.5 still leaves a tenth of the width.
  expect(end(1.5)).toBeCloseTo(20);
  expect(end(-0.2)).toBe(200);
});

test('a gap goes on as the value before it', () => {
  expect(withoutGaps([NaN, 4, NaN, 6, Infinity])).toEqual([4, 4, 4, 6, 6]);
  expect(withoutGaps([NaN, NaN])).toEqual([]);
});
