/** The small chart without axes: thinned, smoothed and laid out as SVG path data. */

import { rangeOf, spanOf, type ValueRange } from './chartMath';

export interface SparklineCoord {
  x: number;
  y: number;
}

/** At most `maxPoints` of the values, evenly picked; the first and the last always stay. */
export function downsampleSparklinePoints(values: readonly number[], maxPoints: number): readonly number[] {
  if (maxPoints < 2 || values.length <= maxPoints) return values;
  const last = values.length - 1;
  return Array.from({ length: maxPoints }, (_, at) => values[Math.round((at / (maxPoints - 1)) * last)] ?? 0);
}

export function smoothSeries(values: readonly number[], maxPoints = 56): readonly number[] {
  const thinned = downsampleSparklinePoints(values, maxPoints);
  return thinned.map((value, at) => {
    const before = thinned[at - 1];
    const after = thinned[at + 1];
    return before === undefined || after === undefined ? value : (before + 2 * value + after) / 4;
  });
}

/** The highest value lies at the top of the inset box, the lowest and a flat line at its bottom. */
export function sparklineCoords(
  values: readonly number[],
  width: number,
  height: number,
  inset = 2,
): SparklineCoord[] {
  const series = values.length === 1 ? [...values, ...values] : values;
  const range = rangeOf(series);
  const step = Math.max(width - 2 * inset, 1) / (series.length - 1);
  const room = Math.max(height - 2 * inset, 1);
  return series.map((value, at) => ({
    x: inset + at * step,
    y: height - inset - ((value - range.min) / spanOf(range)) * room,
  }));
}

export const straightPathFromCoords = (points: readonly SparklineCoord[]): string =>
  points.map(({ x, y }, at) => `${at === 0 ? 'M' : 'L'} ${x} ${y}`).join(' ');

/** A curve through all points that stays between the bounds, which are those of the points when not given. */
export function smoothPathFromCoords(
  points: readonly SparklineCoord[],
  tension = 0.22,
  bounds?: ValueRange,
): string {
  if (points.length < 2) return '';
  if (points.length === 2) return straightPathFromCoords(points);
  const { min, max } = bounds ?? rangeOf(points.map(({ y }) => y));
  const within = (y: number) => Math.min(max, Math.max(min, y));
  const curves = points.slice(1).map((end, at) => {
    const start = points[at] ?? end;
    const before = points[at - 1] ?? start;
    const after = points[at + 2] ?? end;
    const leave = `${start.x + (end.x - before.x) * tension} ${within(start.y + (end.y - before.y) * tension)}`;
    const reach = `${end.x - (after.x - start.x) * tension} ${within(end.y - (after.y - start.y) * tension)}`;
    return `C ${leave}, ${reach}, ${end.x} ${end.y}`;
  });
  return [straightPathFromCoords(points.slice(0, 1)), ...curves].join(' ');
}
