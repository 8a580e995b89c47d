/*
 * Shows how the chance of one market went, under a picker for the timeframe. The fetched rows are
 * narrowed to one outcome, cut to the timeframe and softened into plain numbers for the graph.
 * While there are fewer than two numbers and the fetch still runs, a skeleton of the same height
 * holds the place.
 */
import { useMemo, useState } from 'react';
import { View } from 'react-native';

import { filterPriceHistoryByTimeframe, softenPriceHistoryForChart } from '@/market/chartRange';
import type { ChartTimeframe, PriceHistoryPoint } from '@/market/types';
import { useRs } from '@/theme/theme';

import { SkeletonBlock } from '../feedback/SkeletonBlock';
import { SegmentedControl } from '../inputs/SegmentedControl';
import { CHART_TIMEFRAME_OPTIONS, selectYesOutcomeRows } from './priceHistory';
import { useMarketPriceHistory } from './useMarketPriceHistory';
import { YesPriceGraph } from './YesPriceGraph';

interface Props {
  marketNo: string;
  height: number;
  /** The market's present chance in percent, where it is known. */
  currentYesPct: number | null;
}

/**
 * Shared by all renders, so that rows stays the same list while there is no data; a new [] each
 * time would rerun the memo below.
 */
const NO_ROWS: readonly PriceHistoryPoint[] = [];

/** A market's chance over a timeframe that the user picks; flat while there is nothing but the present chance. */
export function EventHeroChart({ marketNo, height, currentYesPct }: Props) {
  const rs = useRs();
  const [timeframe, setTimeframe] = useState<ChartTimeframe>('1D');
  const { data: rows = NO_ROWS, loading } = useMarketPriceHistory(marketNo);

  const points = useMemo(() => {
    const shown = filterPriceHistoryByTimeframe(selectYesOutcomeRows(rows, currentYesPct), timeframe);
    const values = softenPriceHistoryForChart(shown);
    // A line needs two values: a known chance of 62 becomes [62, 62], which also keeps the
    // skeleton away during loading.
    return values.length < 2 && currentYesPct !== null ? [currentYesPct, currentYesPct] : values;
  }, [rows, currentYesPct, timeframe]);

  return (
    <View style={{ gap: rs(10) }}>
      <SegmentedControl
        options={CHART_TIMEFRAME_OPTIONS}
        value={timeframe}
        onChange={setTimeframe}
        density="compact"
      />
      {points.length < 2 && loading ? (
        <SkeletonBlock height={height} borderRadius="lg" />
      ) : (
        <YesPriceGraph points={points} height={height} />
      )}
    </View>
  );
}
