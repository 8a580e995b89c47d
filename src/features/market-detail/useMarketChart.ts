import { useEffect, useMemo } from 'react';

import { chartTimeBounds, pinChartTipToLiveMark, softenPriceHistoryForChart } from '@/market/chartRange';
import { marketLiveLastPriceToHistoryRow } from '@/market/liveAdapters';
import type { ChartTimeframe, LiveLastPrice } from '@/market/types';
import {
  appendLiveChartPoint,
  clearLiveChartBuffer,
  mergePriceHistoryWithLiveBuffer,
  useLiveChartPoints,
} from '@/realtime/chartBuffer';

import { useMarketYesPriceHistory } from './marketDataReads';
import type { MarketDetailChart } from './marketDetailContexts';

interface Shown {
  /** The present chance, from 0 to 100. */
  yes: number;
  timeframe: ChartTimeframe;
  enabled: boolean;
  /** A market that is traded ends its line at the present chance; any other at its last price. */
  isActive: boolean;
  /** From the market's own channel, while that tells all. */
  lastPrice?: LiveLastPrice | null;
}

const NO_CHART = { chartPoints: [], chartStartMs: null, chartEndMs: null };

/** The line of the chart, and the time that it covers: the history, and the prices that came since it was fetched. */
export function useMarketChart(
  marketNo: string,
  { yes, timeframe, enabled, isActive, lastPrice }: Shown,
): MarketDetailChart {
  const { data: history, loading, error } = useMarketYesPriceHistory(marketNo, enabled);
  const live = useLiveChartPoints(marketNo);
  useEffect(() => {
    const point = isActive && lastPrice ? marketLiveLastPriceToHistoryRow({ marketNo, lastPrice }) : null;
    if (point) appendLiveChartPoint(marketNo, point);
  }, [marketNo, isActive, lastPrice]);
  useEffect(() => () => clearLiveChartBuffer(marketNo), [marketNo]);

  const chart = useMemo(() => {
    // Of a chance whose past isn't known nobody can say that it hasn't moved. One that was never traded hasn't.
    if (history === null) return NO_CHART;
    const points = mergePriceHistoryWithLiveBuffer(history, marketNo, timeframe, live);
    const softened = softenPriceHistoryForChart(points);
    const line = softened.length < 2 ? [yes, yes] : softened;
    const bounds = chartTimeBounds(points);
    return {
      chartPoints: isActive ? pinChartTipToLiveMark(line, yes) : line,
      chartStartMs: bounds?.startMs ?? null,
      chartEndMs: bounds?.endMs ?? null,
    };
  }, [marketNo, yes, history, live, timeframe, isActive]);
  return { ...chart, chartDataPending: enabled && loading && !error };
}
