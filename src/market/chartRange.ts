import { readAmountOrNull } from '@/core/read';

import type { ChartTimeframe, PriceHistoryPoint } from './types';

/** From a market's price history to the line of its chart. Values are YES chances in percent. */

type Points = readonly PriceHistoryPoint[];

const HOUR_MS = 3_600_000;

export const CHART_TIMEFRAME_WINDOW_MS: Record<ChartTimeframe, number> = {
  '1H': HOUR_MS,
  '6H': 6 * HOUR_MS,
  '12H': 12 * HOUR_MS,
  '1D': 24 * HOUR_MS,
  ALL: Infinity,
};

/** Any other timeframe shows everything. */
export function filterPriceHistoryByTimeframe(points: Points, timeframe: string, nowMs = Date.now()): Points {
  const windowMs = CHART_TIMEFRAME_WINDOW_MS[timeframe as ChartTimeframe] ?? Infinity;
  return windowMs === Infinity ? points : points.filter(({ tsUnix }) => tsUnix * 1000 >= nowMs - windowMs);
}

/** Histories hold fractions, percents and rupees; the size of a figure tells which it is. */
export function pointValue({ chance, price }: Pick<PriceHistoryPoint, 'chance' | 'price'>): number | null {
  const share = readAmountOrNull(chance);
  if (share !== null) return Math.round(share <= 1 ? share * 100 : share);
  const value = Number.parseFloat(String(price ?? ''));
  if (!Number.isFinite(value)) return null;
  if (value <= 1) return Math.round(value * 100);
  return Math.round(value <= 10 ? (value / 10) * 100 : value);
}

export interface TimedValue {
  /** Epoch milliseconds. */
  t: number;
  v: number;
}

function timedValues(points: Points): TimedValue[] {
  return points
    .map((point) => ({ t: point.tsUnix * 1000, v: pointValue(point) ?? Number.NaN }))
    .filter(isTimedValue)
    .sort((a, b) => a.t - b.t);
}

const isTimedValue = ({ t, v }: TimedValue) => Number.isFinite(t) && Number.isFinite(v);

/** The line as it is, not smoothed. */
export function mapPriceHistoryToChartPoints(points: Points): number[] {
  const values = timedValues(points).map(({ v }) => v);
  return values.length === 1 ? [...values, ...values] : values;
}

export const SOFTEN_MAX_BINS = 80;
export const CHOPPY_MIN_STEP = 0.4;
export const CHOPPY_FLIP_RATIO = 0.35;
export const CHOPPY_WINDOW_MAX = 13;

/** Whether the line mostly jumps up and down instead of going somewhere. */
function isChoppy(values: readonly number[]): boolean {
  if (values.length < 8) return false;
  const steps = values.slice(1).map((value, at) => value - (values[at] ?? value));
  let counted = 0;
  let flips = 0;
  for (let at = 1; at < steps.length; at += 1) {
    const [before, after] = [steps[at - 1] ?? 0, steps[at] ?? 0];
    if (Math.abs(before) < CHOPPY_MIN_STEP || Math.abs(after) < CHOPPY_MIN_STEP) continue;
    counted += 1;
    if (before * after < 0) flips += 1;
  }
  return counted > 0 && flips / counted >= CHOPPY_FLIP_RATIO;
}

function smoothGrid(values: readonly number[]): number[] {
  if (values.length < 3) return [...values];
  const last = values.length - 1;
  const valueAt = (at: number) => values[Math.min(last, Math.max(0, at))] ?? 0;
  if (!isChoppy(values)) {
    return values.map((value, at) =>
      at === 0 || at === last ? value : (valueAt(at - 1) + 2 * value + valueAt(at + 1)) / 4,
    );
  }
  const odd = values.length % 2 === 1 ? values.length : last;
  const half = Math.floor(Math.min(CHOPPY_WINDOW_MAX, odd) / 2);
  return values.map((_, at) => {
    let sum = 0;
    for (let near = at - half; near <= at + half; near += 1) sum += valueAt(near);
    return sum / (2 * half + 1);
  });
}

/** The mean of each stretch of time; a stretch without points goes on as the one before. */
function evenGrid(points: readonly TimedValue[], startMs: number, spanMs: number): number[] {
  const count = Math.min(SOFTEN_MAX_BINS, points.length);
  const bins = Array.from({ length: count }, () => ({ sum: 0, points: 0 }));
  for (const { t, v } of points) {
    const bin = bins[Math.min(count - 1, Math.floor(((t - startMs) / spanMs) * count))];
    if (!bin) continue;
    bin.sum += v;
    bin.points += 1;
  }
  let mean = 0;
  return bins.map((bin) => {
    if (bin.points > 0) mean = bin.sum / bin.points;
    return mean;
  });
}

/** An even line of at most 80 values. Its tip is the last point itself: that is the price the user trades at. */
export function softenTimedSeries(series: readonly TimedValue[]): number[] {
  const points = series.filter(isTimedValue).sort((a, b) => a.t - b.t);
  const [first] = points;
  const last = points.at(-1);
  if (!first || !last) return [];
  if (points.length === 1) return [last.v, last.v];
  const spanMs = last.t - first.t;
  const grid = spanMs > 0 ? evenGrid(points, first.t, spanMs) : points.map(({ v }) => v);
  return [...smoothGrid(grid).slice(0, -1), last.v];
}

export function softenPriceHistoryForChart(points: Points): number[] {
  return softenTimedSeries(timedValues(points));
}

/** Ends the line at the market's live mark. */
export function pinChartTipToLiveMark(values: readonly number[], mark: number): readonly number[] {
  if (!Number.isFinite(mark)) return values;
  const tip = Math.min(100, Math.max(0, Math.round(mark)));
  const [first = tip] = values;
  if (values.length < 2) return [first, tip];
  return values.at(-1) === tip ? values : [...values.slice(0, -1), tip];
}

export function chartTimeBounds(points: Points): { startMs: number; endMs: number } | null {
  const times = points.map(({ tsUnix }) => tsUnix * 1000).filter(Number.isFinite);
  if (times.length === 0) return null;
  return {
    startMs: times.reduce((a, b) => Math.min(a, b)),
    endMs: times.reduce((a, b) => Math.max(a, b)),
  };
}

export interface ChartRange {
  yMin: number;
  yMax: number;
}

/** The span of the line with some air around it. */
export function chartRange(values: readonly number[]): ChartRange {
  if (values.length === 0) return { yMin: 0, yMax: 100 };
  const low = Math.min(...values);
  const high = Math.max(...values);
  const pad = Math.max(4, Math.round((high - low) * 0.15));
  return { yMin: Math.max(0, low - pad), yMax: Math.min(100, high + pad) };
}

/** Room for the NO line too, which mirrors the YES line at 50. */
export function binaryChartRange(values: readonly number[]): ChartRange {
  return chartRange([...values, ...values.map((value) => 100 - value)]);
}
