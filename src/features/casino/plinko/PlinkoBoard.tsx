/*
 * Draws the peg board and moves a ball through it. The round decides path and bucket beforehand;
 * usePlinkoDrop turns them into shared values for the ball, the sweep of light and the charge of
 * the chute, and the parts read these in animated styles and props, so a frame needs no React
 * render. Pegs and ball both scale columns by width / rows and take heights from rowY, which keeps
 * them aligned.
 */
import { memo, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedProps, useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';

import { useMotionDuration, useReducedMotion } from '@/theme/motion';
import { useRs, useTheme } from '@/theme/theme';
import { AnimatedPath } from '@/ui/charts/animatedShapes';

import { arrivalMs, type BoardLayout, boardLayout, rowY } from './board';
import { Glow } from '../shapes/Glow';
import { PlinkoBuckets } from './PlinkoBuckets';
import type { Bounce } from './plinkoRound';
import { type Drop, PEG_LIGHT_MS, usePlinkoDrop } from './usePlinkoDrop';

const PEG = '#E6E9F5';
const BALL = '#A855F7';

interface Props {
  path: readonly Bounce[] | null;
  /**
   * Counted from 0; the spoken label adds 1 to match the numbers on the cups.
   */
  bucket: number | null;
  rolling: boolean;
  /** The ball lies in its bucket. */
  landed: boolean;
  rowCount: number;
  /** Another one starts the board anew. */
  revealKey: string;
}

/** The peg board: the ball falls along the path that the round has drawn for it. */
export const PlinkoBoard = memo(function PlinkoBoard({ landed, rowCount, ...shown }: Props) {
  const { path, bucket, rolling } = shown;
  const { t } = useTranslation();
  const { colors, borderRadii } = useTheme();
  const rs = useRs();
  const layout = useMemo(() => boardLayout(rowCount, rs), [rowCount, rs]);
  // Stays 0 until the first layout; pegs and ball wait for it, since their positions depend on it.
  const [width, setWidth] = useState(0);
  const unit = useMotionDuration();
  const drop = usePlinkoDrop({ ...shown, layout, unit, still: useReducedMotion() });
  const label =
    bucket === null
      ? t('casino.plinkoBallNotDropped')
      : t('casino.plinkoBallInBucket', { bucket: String(bucket + 1) });

  // The bucket may be known while the ball still falls, so the label and the gold cup hold it back
  // until it has landed.
  return (
    <View
      role="img"
      aria-label={landed || bucket === null ? label : t('casino.plinkoBallNotDropped')}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[
        styles.board,
        { height: layout.height, borderRadius: borderRadii.xl, backgroundColor: colors.diceHeroTrack },
      ]}
    >
      {width > 0 && <Pegs {...{ layout, width, path, unit, drop }} />}
      <PlinkoBuckets hit={landed && !rolling ? bucket : null} height={layout.bucketHeight} />
      {width > 0 && <Ball {...{ layout, width, drop }} />}
      <Chute layout={layout} drop={drop} />
    </View>
  );
});

interface PartProps {
  layout: BoardLayout;
  width: number;
  drop: Drop;
}

/**
 * A circle as two half arcs, so that many pegs can be joined into one path: dot(10, 5, 2) starts
 * at 8.0 5.0, goes 4 to the right and 4 back.
 */
const dot = (x: number, y: number, r: number) =>
  `M${(x - r).toFixed(1)} ${y.toFixed(1)}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0`;

const Pegs = memo(function Pegs({
  layout,
  width,
  path,
  unit,
  drop,
}: PartProps & { path: readonly Bounce[] | null; unit: number }) {
  const { colors } = useTheme();
  const { rows, peg, height } = layout;
  // One column is width / rows wide, and halves are allowed, since every other row is shifted by
  // half a column.
  const pegAt = (column: number, row: number) => dot((column / rows) * width, rowY(layout, row), peg / 2);

  // Row r holds r + 1 pegs centred on the middle: with 8 rows, row 0 has its peg at column 4 and
  // row 2 at 3, 4 and 5.
  const rowPaths = Array.from({ length: rows }, (_, row) =>
    Array.from({ length: row + 1 }, (_peg, i) => pegAt(rows / 2 - row / 2 + i, row)).join(''),
  );
  // The bounces to the right so far tell which peg of a row is met. The shape is taken before its
  // own bounce is counted: for R, L, R on 8 rows the ball meets columns 4, 4.5 and 4.
  let toTheRight = 0;
  const met = (path ?? []).map((bounce, row) => {
    const shape = pegAt(rows / 2 - row / 2 + toTheRight, row);
    if (bounce === 'R') toTheRight += 1;
    return { shape, fromMs: arrivalMs(row, unit) };
  });

  // One shape for all that shines, however many pegs that is.
  const lit = useAnimatedProps(() => {
    const [sweep, fallen] = [drop.sweep.get(), drop.fallen.get()];
    let d = '';
    for (let row = 0; row < rowPaths.length; row += 1) {
      // Slightly more than half a row, so the light doesn't go out between two rows: at 2.5 both
      // row 2 and row 3 shine.
      if (Math.abs(sweep - row) <= 0.55) d += rowPaths[row]!;
    }
    for (const { shape, fromMs } of met) {
      if (fallen >= fromMs && fallen < fromMs + PEG_LIGHT_MS) d += shape;
    }
    return { d: d === '' ? 'M0 0' : d };
  });
  return (
    <Svg width={width} height={height} style={styles.over}>
      <Path d={rowPaths.join('')} fill={PEG} />
      {/* The dark blue alone would look as if the peg had gone out. */}
      <AnimatedPath animatedProps={lit} fill={colors.brand600} stroke={PEG} strokeWidth={0.5 * peg} />
    </Svg>
  );
});

/**
 * Half the ball's size is taken off both ways, because the place is that of its centre and the
 * view is positioned by its corner.
 */
function Ball({ layout, width, drop }: PartProps) {
  const { ball, rows, chuteRow } = layout;
  const place = useAnimatedStyle(() => {
    const { column, row } = drop.ball.get();
    return {
      transform: [
        { translateX: (column / rows) * width - ball / 2 },
        { translateY: rowY(layout, row) - ball / 2 },
      ],
    };
  });
  const shine = useAnimatedStyle(() => {
    // Goes from 0 in the chute to 1 at the first row of pegs: with chuteRow at -2, row -1 gives
    // 0.5. The lower limit of 0.01 prevents a division by zero.
    const emerged = Math.min(1, Math.max(0, (drop.ball.get().row - chuteRow) / Math.max(0.01, -chuteRow)));
    return { opacity: 0.85 * emerged, transform: [{ scale: emerged }] };
  });
  return (
    <Animated.View style={[styles.over, { width: ball, height: ball }, place]}>
      <Animated.View style={[{ position: 'absolute', left: -0.6 * ball, top: -0.6 * ball }, shine]}>
        <Glow size={2.2 * ball} color={BALL} />
      </Animated.View>
      <View style={{ width: ball, height: ball, borderRadius: ball / 2, backgroundColor: BALL }}>
        <View
          style={{
            marginLeft: 0.22 * ball,
            marginTop: 0.16 * ball,
            width: 0.32 * ball,
            height: 0.32 * ball,
            borderRadius: ball,
            backgroundColor: 'rgba(255,255,255,0.75)',
          }}
        />
      </View>
    </Animated.View>
  );
}

/**
 * Rendered after the ball and so above it, which lets the ball come out from underneath. A full
 * charge enlarges the chute by 6% and brings its glow from a third to full size.
 */
function Chute({ layout, drop }: Omit<PartProps, 'width'>) {
  const { colors } = useTheme();
  const rs = useRs();
  const { chute, chuteTop } = layout;
  const pulse = useAnimatedStyle(() => ({ transform: [{ scale: 1 + 0.06 * drop.charge.get() }] }));
  const shine = useAnimatedStyle(() => ({
    opacity: 0.9 * drop.charge.get(),
    transform: [{ scale: (1 + 2 * drop.charge.get()) / 3 }],
  }));
  return (
    <Animated.View style={[styles.over, { left: '50%', top: chuteTop, marginLeft: -chute / 2 }, pulse]}>
      <Animated.View style={[{ position: 'absolute', left: -chute / 2, top: -chute / 2 }, shine]}>
        <Glow size={2 * chute} color={BALL} />
      </Animated.View>
      <View
        style={{
          width: chute,
          height: chute,
          borderRadius: chute / 2,
          borderWidth: rs(2),
          borderColor: colors.diceHeroTrack,
          backgroundColor: colors.diceHeroDeep,
        }}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  board: { overflow: 'hidden', pointerEvents: 'none' },
  over: { position: 'absolute', left: 0, top: 0 },
});
