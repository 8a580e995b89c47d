import { type ComponentProps, useRef, useState } from 'react';
import { StyleSheet, type TextStyle, View } from 'react-native';

import { formatShortTime } from '@/core/localTime';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';

import { Text } from '../primitives';
import { dataFracToPlotFrac, type GraphPoint, rangeOf, withoutGaps } from './chartMath';
import { type ChartScrubHandle, ChartScrubOverlay } from './ChartScrubOverlay';
import { VelunLineChart } from './VelunLineChart';

export interface GraphProps {
  /** Oldest first. */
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

interface Props extends GraphProps {
  curved?: boolean;
  /** Pixels that stay free on either side of the line. */
  sidePadding?: number;
  /** Share of the width that stays free behind it. */
  endPad?: number;
  /** What a value is called: the highest, the lowest, that of a flat line, or the one under the finger. */
  format: (value: number, place: 'high' | 'low' | 'flat' | 'scrub') => string;
  /** Pixels for the names of the highest and the lowest value. */
  labelWidth: number;
  /** Their colour; without one they stay in the background. */
  labelColor?: (value: number, first: number) => ColorToken;
}

/** A series over time, with its highest and its lowest value and the one that a finger points at. */
export function LabelledGraph({
  points,
  height = 150,
  color = 'yes500',
  enableScrub = false,
  startMs,
  endMs,
  onScrub,
  onScrubEnd,
  curved = false,
  sidePadding = 0,
  endPad = 0,
  format,
  labelWidth,
  labelColor,
}: Props) {
  const rs = useRs();
  const [width, setWidth] = useState(0);
  const overlay = useRef<ChartScrubHandle>(null);

  const values = withoutGaps(points);
  const [first] = values;
  // With a key of its own: a view tells its size when it comes, and this one isn't asked for it.
  if (first === undefined || values.length < 2) return <View key="empty" style={{ height }} />;

  const last = values.length - 1;
  const spanMs = startMs !== undefined && endMs !== undefined && endMs > startMs ? endMs - startMs : null;
  const xAt = (frac: number) => sidePadding + dataFracToPlotFrac(frac, endPad) * (width - 2 * sidePadding);

  const scrubTo = (point: GraphPoint) => {
    onScrub?.(point);
    if (width <= 0) return;
    const timed = spanMs !== null && startMs !== undefined;
    const frac = timed ? Math.min(1, Math.max(0, (point.date.getTime() - startMs) / spanMs)) : 0.5;
    overlay.current?.setScrub({
      x: xAt(frac),
      timeLabel: timed ? formatShortTime(point.date) : undefined,
      valueLabel: format(point.value, 'scrub'),
    });
  };
  const endScrub = () => {
    onScrubEnd?.();
    overlay.current?.setScrub(null);
  };

  const { min, max } = rangeOf(values);
  const labelAt = (value: number) => {
    const index = values.indexOf(value);
    const x = xAt(index / last);
    // The dot at the end of the line needs its room.
    if (index === last) return Math.max(rs(2), x - rs(16) - labelWidth);
    return Math.max(rs(2), Math.min(x - labelWidth / 2, width - labelWidth));
  };
  const figure: ComponentProps<typeof Text> = {
    variant: 'micro',
    fontFamily: labelColor ? 'Inter_700Bold' : 'Inter_500Medium',
    fontVariant: ['tabular-nums'],
    textTransform: 'none',
    numberOfLines: 1,
  };
  const extreme = (value: number, edge: TextStyle): ComponentProps<typeof Text> => ({
    ...figure,
    color: labelColor?.(value, first) ?? 'textPlaceholder',
    style: [styles.extreme, { width: labelWidth, left: labelAt(value) }, edge],
  });

  return (
    <View style={{ height }} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <VelunLineChart
        values={values}
        color={color}
        height={height}
        animated
        curved={curved}
        autoRange
        enableIndicator
        xEndPadFraction={endPad}
        horizontalPadding={sidePadding}
        verticalPadding={rs(8)}
        {...(spanMs !== null && { startMs, intervalMs: spanMs / last })}
        enablePanGesture={enableScrub}
        {...(enableScrub && { onPointSelected: scrubTo, onGestureEnd: endScrub })}
      />
      {width > 0 && max > min && (
        <View style={styles.cover}>
          <Text {...extreme(max, { top: 0 })}>{format(max, 'high')}</Text>
          <Text {...extreme(min, { bottom: 0 })}>{format(min, 'low')}</Text>
        </View>
      )}
      {width > 0 && max === min && (
        <View style={[styles.cover, styles.centred]}>
          <Text {...figure} color="textPlaceholder" marginBottom="space5">
            {format(max, 'flat')}
          </Text>
        </View>
      )}
      {enableScrub && <ChartScrubOverlay ref={overlay} width={width} />}
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  centred: { alignItems: 'center', justifyContent: 'center' },
  extreme: { position: 'absolute', textAlign: 'center' },
});
