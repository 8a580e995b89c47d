/*
 * Checks each step from raw values to path text, with numbers small enough to follow by hand.
 */
import {
  downsampleSparklinePoints,
  smoothPathFromCoords,
  smoothSeries,
  sparklineCoords,
  straightPathFromCoords,
} from './sparklinePath';

test('thinning keeps the ends and picks evenly between them', () => {
  // Four picks over the last index 9 lie 3 apart. `toBe` asks for the very same list, not a copy.
  const ten = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9];
  expect(downsampleSparklinePoints(ten, 4)).toEqual([0, 3, 6, 9]);
  for (const maxPoints of [0, 1, 20]) expect(downsampleSparklinePoints(ten, maxPoints)).toBe(ten);
});

test('smoothing works on the values as they came', () => {
  // The middle is (4 + 0 + 4) / 4 = 2; with its neighbour already smoothed it would be 1.5.
  expect(smoothSeries([0, 4, 0, 4, 0])).toEqual([0, 2, 2, 2, 0]);
});

test('the highest value lies at the top, a flat line at the bottom', () => {
  expect(straightPathFromCoords(sparklineCoords([1, 3], 100, 36, 3))).toBe('M 3 33 L 97 3');
  // A single value is doubled to make a line.
  expect(straightPathFromCoords(sparklineCoords([5], 100, 36, 3))).toBe('M 3 33 L 97 33');
});

test('the curve stays between its bounds', () => {
  const zigzag = [0, 10, 0, 10].map((y, at) => ({ x: at * 10, y }));
  expect(smoothPathFromCoords(zigzag, 0.5, { min: 0, max: 10 })).toBe(
    'M 0 0 C 5 5, 0 10, 10 10 C 20 10, 10 0, 20 0 C 30 0, 25 5, 30 10',
  );
  expect(smoothPathFromCoords(zigzag.slice(0, 2))).toBe('M 0 0 L 10 10');
  expect(smoothPathFromCoords(zigzag.slice(0, 1))).toBe('');
});
