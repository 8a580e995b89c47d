import { useSyncExternalStore } from 'react';

import { onSignOut } from '@/core/session';
import { createSignal } from '@/core/signal';
import { filterPriceHistoryByTimeframe } from '@/market/chartRange';
import type { PriceHistoryPoint } from '@/market/types';

/** Prices that arrive while a market is on screen, until the server's history has them too. */

export const LIVE_CHART_BUFFER_MAX = 200;

const NO_POINTS: readonly PriceHistoryPoint[] = [];
const buffers = new Map<string, readonly PriceHistoryPoint[]>();
const changed = createSignal();

const byTime = (a: PriceHistoryPoint, b: PriceHistoryPoint) => a.tsUnix - b.tsUnix;

export function liveChartPointsForMarket(marketNo: string): readonly PriceHistoryPoint[] {
  return buffers.get(marketNo.trim()) ?? NO_POINTS;
}

export function useLiveChartPoints(marketNo: string): readonly PriceHistoryPoint[] {
  const points = () => liveChartPointsForMarket(marketNo);
  return useSyncExternalStore(changed.subscribe, points, points);
}

/** The first point of a second stays. */
export function appendLiveChartPoint(marketNo: string, point: PriceHistoryPoint): void {
  const key = marketNo.trim();
  const held = liveChartPointsForMarket(key);
  if (!key || held.some(({ tsUnix }) => tsUnix === point.tsUnix)) return;
  buffers.set(key, [...held, point].sort(byTime).slice(-LIVE_CHART_BUFFER_MAX));
  changed.emit();
}

/** Without a market, all of them. */
export function clearLiveChartBuffer(marketNo?: string): void {
  const key = marketNo?.trim();
  if (key) buffers.delete(key);
  else buffers.clear();
  changed.emit();
}

onSignOut(() => clearLiveChartBuffer());

/** The server's points with the live ones between and behind them; where both have a time, the server's holds. */
export function mergePriceHistoryWithLiveBuffer(
  points: readonly PriceHistoryPoint[],
  marketNo: string,
  timeframe: string,
  live = liveChartPointsForMarket(marketNo),
): readonly PriceHistoryPoint[] {
  if (live.length === 0) return filterPriceHistoryByTimeframe(points, timeframe);
  const known = new Set(points.map(({ tsUnix }) => tsUnix));
  const merged = [...points, ...live.filter(({ tsUnix }) => !known.has(tsUnix))].sort(byTime);
  return filterPriceHistoryByTimeframe(merged, timeframe);
}
