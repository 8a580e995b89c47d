import { useMemo, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Svg, { Circle } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';

import { createModuleStore, type ModuleStore, useModuleStore } from '@/core/moduleStore';
import { useMotionDuration } from '@/theme/motion';
import type { ColorToken } from '@/theme/palette';
import { useTheme } from '@/theme/theme';

import {
  type ChartGeometry,
  chartGeometry,
  type GraphPoint,
  toGraphPoints,
  type ValueRange,
  verticalRange,
  withoutGaps,
} from './chartMath';
import { MorphingLine } from './MorphingLine';

const PULL = 4; // sideways, before the finger picks points
const SCROLL = 8; // up or down, before it scrolls the page and picks none; a thumb draws no straight line

interface Props {
  /** Oldest first. */
  values: readonly number[];
  color?: ColorToken;
  height?: number;
  /** Morphs from one series to the next. */
  animated?: boolean;
  /** Lets a finger that is drawn sideways pick points. */
  enablePanGesture?: boolean;
  /** A dot at the end of the line. */
  enableIndicator?: boolean;
  showGradient?: boolean;
  lineThickness?: number;
  curved?: boolean;
  range?: { y?: ValueRange };
  /** Air above and below the values. */
  autoRange?: boolean;
  /** Share of the width that stays free behind the last point. */
  xEndPadFraction?: number;
  horizontalPadding?: number;
  verticalPadding?: number;
  /** Epoch milliseconds of the first value; without it the last one is of now. */
  startMs?: number;
  intervalMs?: number;
  onPointSelected?: (point: GraphPoint) => void;
  onGestureStart?: () => void;
  onGestureEnd?: () => void;
}

/** One series of numbers as a line over the full width. */
export function VelunLineChart({
  values: given,
  color = 'yes500',
  height = 100,
  animated = false,
  enablePanGesture = false,
  enableIndicator = false,
  showGradient = true,
  lineThickness = 2,
  curved = false,
  range,
  autoRange = false,
  xEndPadFraction = 0,
  horizontalPadding = enableIndicator ? 12 : enablePanGesture ? 4 : 0,
  verticalPadding = enableIndicator ? 8 : enablePanGesture ? 4 : 2,
  startMs,
  intervalMs,
  onPointSelected,
  onGestureStart,
  onGestureEnd,
}: Props) {
  const morphMs = useMotionDuration();
  const [width, setWidth] = useState(0);
  const [picked] = useState(() => createModuleStore<number | null>(null));

  const values = useSteadyList(useMemo(() => withoutGaps(given), [given]));
  const points = useMemo(() => toGraphPoints(values, { startMs, intervalMs }), [values, startMs, intervalMs]);
  const { min, max } = range?.y ?? verticalRange(values, points, autoRange);
  const geometry = useMemo(
    () =>
      chartGeometry({
        width,
        height,
        horizontalPadding,
        verticalPadding,
        count: values.length,
        range: { min, max },
        xEndPadFraction,
      }),
    [width, height, horizontalPadding, verticalPadding, values.length, min, max, xEndPadFraction],
  );
  const xs = useMemo(() => values.map((_, at) => geometry.xForIndex(at)), [values, geometry]);
  const ys = useMemo(() => values.map(geometry.yForValue), [values, geometry]);

  const startGesture = () => onGestureStart?.();
  const selectAtX = (x: number) => {
    const index = geometry.indexAtX(x);
    if (index === null) return;
    picked.set(index);
    const point = points[index];
    if (point) onPointSelected?.(point);
  };
  const clearSelection = () => {
    picked.set(null);
    onGestureEnd?.();
  };
  const pan = Gesture.Pan()
    .withTestId('scrub')
    .enabled(enablePanGesture)
    .activeOffsetX([-PULL, PULL])
    .failOffsetY([-SCROLL, SCROLL])
    .onStart(({ x }) => {
      scheduleOnRN(startGesture);
      scheduleOnRN(selectAtX, x);
    })
    .onUpdate(({ x }) => scheduleOnRN(selectAtX, x))
    .onFinalize(() => scheduleOnRN(clearSelection));

  if (values.length === 0) return null;
  const size = { width: '100%', height } as const;
  if (values.length === 1) return <View style={size} />;

  const chart = (
    <View style={size} onLayout={({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width)}>
      {width > 0 && (
        <Svg width={width} height={height}>
          <MorphingLine
            xs={xs}
            ys={ys}
            baseY={height - verticalPadding}
            morphMs={animated ? morphMs : 0}
            curved={curved}
            color={color}
            thickness={lineThickness}
            filled={showGradient}
            dotted={enableIndicator}
          />
          {enablePanGesture && (
            <PickedPoint picked={picked} values={values} geometry={geometry} color={color} />
          )}
        </Svg>
      )}
    </View>
  );
  if (!enablePanGesture) return chart;
  return (
    <GestureDetector gesture={pan} touchAction="pan-y">
      <View style={size} collapsable={false}>
        {chart}
        <View style={StyleSheet.absoluteFill} />
      </View>
    </GestureDetector>
  );
}

interface PickedPointProps {
  picked: ModuleStore<number | null>;
  values: readonly number[];
  geometry: ChartGeometry;
  color: ColorToken;
}

/** Marks the point under the finger. It alone is drawn anew while the finger moves. */
function PickedPoint({ picked, values, geometry, color }: PickedPointProps) {
  const ink = useTheme().colors[color];
  const index = useModuleStore(picked);
  const value = index === null ? undefined : values[index];
  if (index === null || value === undefined) return null; // the series may have got shorter meanwhile
  const place = { cx: geometry.xForIndex(index), cy: geometry.yForValue(value) };
  return (
    <>
      <Circle {...place} r={14} fill={ink} fillOpacity={0.12} />
      <Circle {...place} r={5} fill={ink} />
    </>
  );
}

/** The list as it was while its values are: prices tick without moving, and each new list would start a morph. */
function useSteadyList(next: readonly number[]) {
  const [held, setHeld] = useState(next);
  if (next === held || (next.length === held.length && next.every((value, at) => value === held[at])))
    return held;
  setHeld(next);
  return next;
}
