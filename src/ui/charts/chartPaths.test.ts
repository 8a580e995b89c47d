/*
 * Checks how coordinates are resampled, blended and turned into SVG path strings. Most cases
 * compare exact results. The last one generates random series and reads the control heights back
 * out of the smooth path, to show that the curve does not overshoot the two points it joins.
 */
import fc from 'fast-check';

import {
  areaPathFromCoords,
  lerpCoords,
  linePathFromCoords,
  resampleCoords,
  smoothLinePathFromCoords,
} from './chartPaths';

/** Heights of both controls of every curve of a path; "S" mirrors the one that the curve before arrived with. */
function controlsOf(path: string) {
  // The lookahead splits before each C or S and leaves the letter with its numbers; the first
  // piece is the starting point.
  const [start = '', ...curves] = path.split(/ (?=[CS] )/);
  let [, endY = 0] = numbersOf(start);
  let reachY = endY;
  return curves.map((curve) => {
    const numbers = numbersOf(curve);
    // With an end at 50 and an arriving control at 40, an S leaves at 60. This must be read before
    // the next line overwrites both heights.
    const leaveY = curve.startsWith('C') ? (numbers[1] ?? 0) : 2 * endY - reachY;
    // Both kinds of curve end with the second control's height, the end's x and the end's y.
    [reachY = 0, , endY = 0] = numbers.slice(-3);
    return [leaveY, reachY];
  });
}

const numbersOf = (path: string) => (path.match(/-?[\d.]+/g) ?? []).map(Number);

test('a line keeps its ends and its course with more or fewer points', () => {
  expect(resampleCoords([0, 10, 0], 5)).toEqual([0, 5, 10, 5, 0]);
  // Two points keep just the ends, so the peak of 10 is gone.
  expect(resampleCoords([0, 5, 10, 5, 0], 2)).toEqual([0, 0]);
  expect(lerpCoords([0, 10], [10, 20], 0.25)).toEqual([2.5, 12.5]);
});

test('the area closes along its base', () => {
  expect(linePathFromCoords([0, 10], [5, 1.23456])).toBe('M 0 5 L 10 1.23');
  expect(areaPathFromCoords('M 0 5 L 10 1', [0, 10], 20)).toBe('M 0 5 L 10 1 L 10 20 L 0 20 Z');
});

test('before the chart is measured there is nothing to draw, and nothing to stumble over', () => {
  for (const path of [smoothLinePathFromCoords([], []), areaPathFromCoords('M 0 0', [], 9)])
    expect(path).toMatch(/^M 0 0$/);
});

test('the curve never shows a chance that the market did not have', () => {
  fc.assert(
    fc.property(
      fc.array(fc.record({ step: fc.constantFrom(0, 8, 8, 40), y: fc.integer({ min: 0, max: 100 }) }), {
        minLength: 3,
        maxLength: 12,
      }),
      (points) => {
        let x = 0;
        // A step of 0 puts two points at the same x, where a slope would divide by zero; hence the
        // check for NaN and Infinity.
        const xs = points.map(({ step }) => (x += step));
        const ys = points.map(({ y }) => y);
        const path = smoothLinePathFromCoords(xs, ys);
        expect(path).not.toMatch(/NaN|Infinity/);
        // Between two points the curve stays within its four controls.
        const curves = controlsOf(path);
        expect(curves).toHaveLength(ys.length - 1);
        curves.forEach((controls, at) => {
          // Between heights 20 and 60 a control may lie from 19.98 to 60.02.
          const low = Math.min(ys[at] ?? 0, ys[at + 1] ?? 0) - 0.02;
          const high = Math.max(ys[at] ?? 0, ys[at + 1] ?? 0) + 0.02;
          for (const y of controls) expect(y >= low && y <= high).toBe(true);
        });
      },
    ),
  );
});
