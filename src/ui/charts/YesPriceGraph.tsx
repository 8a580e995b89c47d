import { type ComponentProps, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { formatShortTime } from '@/core/localTime';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';

import { Text } from '../primitives';
import { CHART_X_END_PAD, dataFracToPlotFrac, type GraphPoint, withoutGaps } from './chartMath';
import { type ChartScrubHandle, ChartScrubOverlay } from './ChartScrubOverlay';
import { VelunLineChart } from './VelunLineChart';

interface Props {
  /** YES chances in percent, oldest first. */
  points: readonly number[];
  height?: number;
  color?: ColorToken;
  enableScrub?: boolean;
  /** Epoch milliseconds of the first and the last point. */
  startMs?: number;
  endMs?: number;
  onScrub?: (point: GraphPoint) => void;
  onScrubEnd?: () => void;
}

const LABEL_WIDTH = 46;

const ValueLabel = (props: ComponentProps<typeof Text>) => (
  <Text
    variant="micro"
    fontFamily="Inter_500Medium"
    color="textPlaceholder"
    fontVariant={['tabular-nums']}
    {...props}
  />
);

const percent = (value: number) => `${Math.round(value)}%`;

/** A market's YES chance over time, with its highest and lowest figure. */
export function YesPriceGraph({
  points,
  height = 150,
  color = 'yes500',
  enableScrub = false,
  startMs,
  endMs,
  onScrub,
  onScrubEnd,
}: Props) {
  const rs = useRs();
  const [width, setWidth] = useState(0);
  const overlay = useRef<ChartScrubHandle>(null);

  const values = withoutGaps(points);
  if (values.length < 2) return <View style={{ height }} />;

  const last = values.length - 1;
  const spanMs = startMs !== undefined && endMs !== undefined && endMs > startMs ? endMs - startMs : null;
  const xAt = (frac: number) => dataFracToPlotFrac(frac) * width;

  const scrubTo = (point: GraphPoint) => {
    onScrub?.(point);
    if (width <= 0) return;
    const timed = spanMs !== null && startMs !== undefined;
    const frac = timed ? Math.min(1, Math.max(0, (point.date.getTime() - startMs) / spanMs)) : 0.5;
    overlay.current?.setScrub({
      x: xAt(frac),
      timeLabel: timed ? formatShortTime(point.date) : undefined,
      valueLabel: percent(point.value),
    });
  };
  const endScrub = () => {
    onScrubEnd?.();
    overlay.current?.setScrub(null);
  };

  const high = Math.max(...values);
  const low = Math.min(...values);
  const labelAt = (value: number) => {
    const index = values.indexOf(value);
    const x = xAt(index / last);
    // The dot at the end of the line needs its room.
    if (index === last) return Math.max(rs(2), x - rs(16) - LABEL_WIDTH);
    return Math.max(rs(2), Math.min(x - LABEL_WIDTH / 2, width - LABEL_WIDTH));
  };

  return (
    <View style={{ height }} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <VelunLineChart
        values={values}
        color={color}
        height={height}
        animated
        curved
        autoRange
        enableIndicator
        xEndPadFraction={CHART_X_END_PAD}
        horizontalPadding={0}
        verticalPadding={rs(8)}
        {...(spanMs !== null && { startMs, intervalMs: spanMs / last })}
        enablePanGesture={enableScrub}
        {...(enableScrub && { onPointSelected: scrubTo, onGestureEnd: endScrub })}
      />
      {width > 0 && high > low && (
        <View style={styles.cover}>
          <ValueLabel style={[styles.extreme, { top: 0, left: labelAt(high) }]}>{percent(high)}</ValueLabel>
          <ValueLabel style={[styles.extreme, { bottom: 0, left: labelAt(low) }]}>{percent(low)}</ValueLabel>
        </View>
      )}
      {width > 0 && high === low && (
        <View style={[styles.cover, styles.centred]}>
          <ValueLabel marginBottom="space5">{percent(high)}</ValueLabel>
        </View>
      )}
      {enableScrub && <ChartScrubOverlay ref={overlay} width={width} />}
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  centred: { alignItems: 'center', justifyContent: 'center' },
  extreme: { position: 'absolute', width: LABEL_WIDTH, textAlign: 'center' },
});
