/** Where the points of a chart lie, in time and on the screen. */

export interface GraphPoint {
  value: number;
  date: Date;
}

export interface ValueRange {
  min: number;
  max: number;
}

const MINUTE_MS = 60_000;

/** Room behind the last point of a market's chance, as a share of the width; its dot has to fit. */
export const CHART_X_END_PAD = 0.08;

/** From a place along the series, 0 to 1, to a share of the chart's width. */
export const dataFracToPlotFrac = (frac: number, endPad: number = CHART_X_END_PAD): number =>
  frac * (1 - endPad);

/** A value that is no number goes on as the one before it; a series without any number is empty. */
export function withoutGaps(values: readonly number[]): readonly number[] {
  if (values.every(Number.isFinite)) return values;
  let held = values.find(Number.isFinite);
  if (held === undefined) return [];
  return values.map((value) => (held = Number.isFinite(value) ? value : held) as number);
}

/** Gives every value its time; without a start the last one falls on now. */
export function toGraphPoints(
  values: readonly number[],
  { startMs, intervalMs = MINUTE_MS }: { startMs?: number; intervalMs?: number } = {},
): GraphPoint[] {
  const firstMs = startMs ?? Date.now() - (values.length - 1) * intervalMs;
  return values.map((value, at) => ({ value, date: new Date(firstMs + at * intervalMs) }));
}

export const rangeOf = (values: readonly number[]): ValueRange => ({
  min: Math.min(...values),
  max: Math.max(...values),
});

/** To divide by: a flat range counts as 1 high. */
export const spanOf = ({ min, max }: ValueRange): number => (max === min ? 1 : max - min);

/** The span of a series with some air above and below, and behind its end. Both lists hold something. */
export function graphRangeFromValues(
  values: readonly number[],
  points: readonly GraphPoint[],
  yPadFraction = 0.08,
  xEndPadFraction = 0,
): { x: { min: Date; max: Date }; y: ValueRange } {
  const { min, max } = rangeOf(values);
  const pad = spanOf({ min, max }) * yPadFraction;
  const firstMs = points[0]?.date.getTime() ?? 0;
  const lastMs = points.at(-1)?.date.getTime() ?? 0;
  const spanMs = Math.max(lastMs - firstMs, 1);
  const padded = xEndPadFraction > 0 && xEndPadFraction < 1;
  const endPadMs = padded ? (spanMs * xEndPadFraction) / (1 - xEndPadFraction) : 0;
  return {
    x: { min: new Date(firstMs), max: new Date(lastMs + endPadMs) },
    y: { min: min - pad, max: max + pad },
  };
}

/** What a chart shows from bottom to top when nobody prescribes it. */
export function verticalRange(
  values: readonly number[],
  points: readonly GraphPoint[],
  autoRange: boolean,
): ValueRange {
  if (autoRange && points.length > 1) return graphRangeFromValues(values, points).y;
  if (values.length === 0) return { min: 0, max: 1 };
  const { min, max } = rangeOf(values);
  return min === max ? { min: min - 1, max: max + 1 } : { min, max };
}

interface ChartFrame {
  width: number;
  height: number;
  horizontalPadding: number;
  verticalPadding: number;
  count: number;
  range: ValueRange;
  xEndPadFraction: number;
}

export type ChartGeometry = ReturnType<typeof chartGeometry>;

export function chartGeometry({
  width,
  height,
  horizontalPadding,
  verticalPadding,
  count,
  range,
  xEndPadFraction,
}: ChartFrame) {
  const endPad = Math.min(0.9, Math.max(0, xEndPadFraction));
  const plotW = Math.max(1, (width - 2 * horizontalPadding) * (1 - endPad));
  const plotH = Math.max(1, height - 2 * verticalPadding);
  const dx = count > 1 ? plotW / (count - 1) : 0;
  const span = spanOf(range);
  return {
    xForIndex: (index: number) => horizontalPadding + index * dx,
    yForValue: (value: number) => verticalPadding + (1 - (value - range.min) / span) * plotH,
    /** The point nearest to a touch, or null when there is nothing to choose between. */
    indexAtX: (x: number) =>
      dx > 0 ? Math.min(count - 1, Math.max(0, Math.round((x - horizontalPadding) / dx))) : null,
  };
}
