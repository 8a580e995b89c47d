/*
 * Checks the way from price points to a drawn chart line. The first group fills the live buffer,
 * which lives outside the tests and is therefore emptied before each of them, and merges it with
 * served history. The rest covers how a point's figure is read, how a timeframe cuts the history,
 * how the line is smoothed and pinned to the live mark, and which bounds the axes get. Smoothing
 * is tested with worked examples and with random series.
 */
import fc from 'fast-check';

import { clearUserMemories } from '@/core/session';

import {
  appendLiveChartPoint,
  clearLiveChartBuffer,
  liveChartPointsForMarket,
  mergePriceHistoryWithLiveBuffer,
} from '@/realtime/chartBuffer';
import {
  binaryChartRange,
  chartRange,
  chartTimeBounds,
  filterPriceHistoryByTimeframe,
  pinChartTipToLiveMark,
  pointValue,
  softenPriceHistoryForChart,
  softenTimedSeries,
} from './chartRange';
import type { PriceHistoryPoint } from './types';

/**
 * The id comes from the second, and the point names M1 even when a test files it under another
 * market.
 */
function aPoint(tsUnix: number, chance = 0.5): PriceHistoryPoint {
  const rest = { timeLabel: null, ctxInt1: null, ctxInt2: null, createdAt: null };
  return { id: String(tsUnix), marketNo: 'M1', tsUnix, chance, ...rest };
}

const seconds = (points: readonly PriceHistoryPoint[]) => points.map(({ tsUnix }) => tsUnix);

describe('live points', () => {
  beforeEach(() => clearLiveChartBuffer());

  test('stand in order, once a second, and the oldest go first', () => {
    // The chances 0, 0.1 and 0.2 tell the three points apart. Second 3 moves ahead of second 5,
    // and the later point for second 5 is dropped, which leaves 0.1 and 0. The padded market
    // number finds the same buffer as "M1".
    [5, 3, 5].forEach((tsUnix, at) => appendLiveChartPoint(' M1 ', aPoint(tsUnix, at / 10)));
    expect(liveChartPointsForMarket('M1').map(({ chance }) => chance)).toEqual([0.1, 0]);
    // With the two points from above this makes 202, so seconds 3 and 5 fall out and 10 becomes
    // the oldest.
    for (let tsUnix = 10; tsUnix < 210; tsUnix += 1) appendLiveChartPoint('M1', aPoint(tsUnix));
    expect(liveChartPointsForMarket('M1')).toHaveLength(200);
    expect(liveChartPointsForMarket('M1')[0]?.tsUnix).toBe(10);
  });

  test('fill the gaps of the server and never replace it', () => {
    const served = [aPoint(4, 0.9), aPoint(2)];
    // With nothing live the very same array comes back, unsorted as it was.
    expect(mergePriceHistoryWithLiveBuffer(served, 'M1', 'ALL')).toBe(served);
    [3, 4, 5].forEach((tsUnix) => appendLiveChartPoint('M1', aPoint(tsUnix, 0.1)));
    const merged = mergePriceHistoryWithLiveBuffer(served, 'M1', 'ALL');
    expect(seconds(merged)).toEqual([2, 3, 4, 5]);
    // Both sides have second 4; the served 0.9 stays and the live 0.1 is ignored.
    expect(merged[2]?.chance).toBe(0.9);
  });

  test('go with their market, and all of them at sign-out', () => {
    // Nothing can be read back under a blank market number, so it is missing from the held ones
    // below.
    ['M1', 'M2', 'M3', ' '].forEach((marketNo) => appendLiveChartPoint(marketNo, aPoint(1)));
    const held = () =>
      ['M1', 'M2', 'M3', ' '].filter((marketNo) => liveChartPointsForMarket(marketNo).length > 0);
    clearLiveChartBuffer('M1');
    expect(held()).toEqual(['M2', 'M3']);
    clearUserMemories();
    expect(held()).toEqual([]);
  });
});

// Chance is tried first, price only when chance is no number. Up to 1 is a fraction, a price up to
// 10 is rupees out of 10, and anything above is percent. 4.35 gives 43 because 4.35 / 10 * 100
// lands just below 43.5 in floating point.
test.each([
  [{ chance: 0.42 }, 42],
  [{ chance: '42' }, 42],
  [{ chance: 0 }, 0],
  [{ price: '4.2' }, 42],
  [{ price: '4.35' }, 43],
  [{ price: '0.5' }, 50],
  [{ price: 55 }, 55],
  [{ chance: 'x', price: 'x' }, null],
])('the chance of %j is %p', (point, value) => {
  expect(pointValue(point)).toBe(value);
});

test('a timeframe counts back from now', () => {
  const points = [aPoint(0), aPoint(3600), aPoint(7200)];
  // Now is second 7200, so the hour starts at 3600, and a point exactly on that edge stays.
  expect(seconds(filterPriceHistoryByTimeframe(points, '1H', 7_200_000))).toEqual([3600, 7200]);
  expect(filterPriceHistoryByTimeframe(points, '1W', 7_200_000)).toBe(points);
});

describe('the smoothed line', () => {
  const everySecond = (values: number[]) => values.map((v, at) => ({ t: at * 1000, v }));

  test('a steady climb keeps its shape', () => {
    const climb = [0, 1, 2, 3, 4, 5, 6, 7, 8, 20];
    // Each point gets a bin of its own. Only the bend moves: (7 + 2 * 8 + 20) / 4 = 10.75, while
    // the neighbours of an even slope average to themselves.
    expect(softenTimedSeries(everySecond(climb))).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 10.75, 20]);
  });

  test('a line that only jumps becomes its mean, up to its tip', () => {
    const line = softenTimedSeries(everySecond(Array.from({ length: 10 }, (_, at) => 40 + (at % 2))));
    // Nine wide: five values of one sort and four of the other.
    expect(line.slice(4, 6)).toEqual([40 + 4 / 9, 40 + 5 / 9].map((value) => expect.closeTo(value, 10)));
    expect(line.at(-1)).toBe(41);
  });

  test('a stretch without trades goes on as before', () => {
    // Five bins of 20 ms: the first three points share bin 0, the last two share bin 4, and the
    // empty ones carry 10 on. The fourth value is then (10 + 2 * 10 + 30) / 4 = 15.
    const points = [0, 1, 2, 90, 100].map((t) => ({ t, v: t < 50 ? 10 : 30 }));
    expect(softenTimedSeries(points)).toEqual([10, 10, 10, 15, 30]);
  });

  test('few points and points of one moment', () => {
    expect(softenPriceHistoryForChart([])).toEqual([]);
    expect(softenPriceHistoryForChart([aPoint(1, 0.3)])).toEqual([30, 30]);
    // Without any span of time there are no bins, so the values go on to the smoothing in their
    // given order.
    expect(softenTimedSeries([0, 4, 8].map((v) => ({ t: 1, v })))).toEqual([0, 4, 8]);
  });

  test('has at most 80 values, stays within the points and ends at the last one', () => {
    const points = fc.array(fc.record({ t: fc.integer(), v: fc.integer({ min: 0, max: 100 }) }), {
      minLength: 2,
      maxLength: 300,
    });
    fc.assert(
      fc.property(points, (series) => {
        const line = softenTimedSeries(series);
        const values = series.map(({ v }) => v);
        const lastT = Math.max(...series.map(({ t }) => t));
        // Where several points share the latest time, the last of them in the input is the tip,
        // which holds only while the sort is stable.
        expect(line.at(-1)).toBe(series.findLast(({ t }) => t === lastT)?.v);
        // Means may miss the bounds by a rounding error, hence the small tolerance.
        expect(Math.min(...line)).toBeGreaterThanOrEqual(Math.min(...values) - 1e-9);
        expect(Math.max(...line)).toBeLessThanOrEqual(Math.max(...values) + 1e-9);
        const sameMoment = series.every(({ t }) => t === lastT);
        expect(line.length).toBeLessThanOrEqual(sameMoment ? series.length : 80);
      }),
    );
  });
});

// An empty line becomes flat at the mark, a single value gets the mark added, and a longer line
// has its last value replaced. The mark is rounded and held within 0 to 100; NaN changes nothing.
test.each([
  [[], 55.4, [55, 55]],
  [[40], 55.5, [40, 56]],
  [[40, 50], 120, [40, 100]],
  [[40, 50], Number.NaN, [40, 50]],
])('the line %j pinned to %p', (line, mark, pinned) => {
  expect(pinChartTipToLiveMark(line, mark)).toEqual(pinned);
});

test('axes', () => {
  const line = [40, 55];
  expect(pinChartTipToLiveMark(line, 55.2)).toBe(line);
  // The padding is at least 4. For 60 and 62 the mirrored values 40 and 38 widen the span to 38 to
  // 62, and 15 percent of 24 rounds to 4, giving 34 to 66.
  expect([
    chartRange([50]),
    binaryChartRange([60, 62]),
    binaryChartRange([10, 95]),
    binaryChartRange([]),
  ]).toEqual([
    { yMin: 46, yMax: 54 },
    { yMin: 34, yMax: 66 },
    { yMin: 0, yMax: 100 },
    { yMin: 0, yMax: 100 },
  ]);
  expect(chartTimeBounds([aPoint(7), aPoint(Number.NaN), aPoint(3)])).toEqual({ startMs: 3000, endMs: 7000 });
  expect(chartTimeBounds([])).toBeNull();
});
