import { chartTimeBounds, pinChartTipToLiveMark, softenPriceHistoryForChart } from '@/market/chartRange';
import type { ChartTimeframe, DisplayMarket, PriceHistoryPoint } from '@/market/types';
import { mergePriceHistoryWithLiveBuffer } from '@/realtime/chartBuffer';

import type { MarketDetailChart } from './marketDetailContexts';

interface ChartInput {
  market: Pick<DisplayMarket, 'id' | 'yes'>;
  /** Null while it isn't known. */
  history: readonly PriceHistoryPoint[] | null;
  /** Prices that came since the history was fetched. */
  live: readonly PriceHistoryPoint[];
  timeframe: ChartTimeframe;
  /** A market that is traded ends its line at the present chance; any other at its last price. */
  isActive: boolean;
}

const NO_CHART = { chartPoints: [], chartStartMs: null, chartEndMs: null };

/** The line of the chart, and the time that it covers. */
export function marketChart({
  market: { id, yes },
  history,
  live,
  timeframe,
  isActive,
}: ChartInput): Omit<MarketDetailChart, 'chartDataPending'> {
  // Of a chance without a past nobody can say that it hasn't moved.
  if (history === null || (history.length === 0 && live.length === 0)) return NO_CHART;
  const points = mergePriceHistoryWithLiveBuffer(history, id, timeframe, live);
  const softened = softenPriceHistoryForChart(points);
  const line = softened.length < 2 ? [yes, yes] : softened;
  const bounds = chartTimeBounds(points);
  return {
    chartPoints: isActive ? pinChartTipToLiveMark(line, yes) : line,
    chartStartMs: bounds?.startMs ?? null,
    chartEndMs: bounds?.endMs ?? null,
  };
}
