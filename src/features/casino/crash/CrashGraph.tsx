/*
 * Plays a crash flight and draws it. useFlight decides from the status, the round and the outcome
 * whether one runs, and animates the curve's seconds, from which the multiplier is derived. The
 * curve, its head, the counter and the scale follow that one shared multiplier. When the animation
 * runs out, the round is marked as crashed, the parent is told through onFlightCrash, and useBurst
 * sets off the ring and the jolt of the counter. Shapes move through animated props, whereas texts
 * pass through React state.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  type SharedValue,
  useAnimatedProps,
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle, Defs, Line, LinearGradient, Stop } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';

import { useStableCallback } from '@/core/useStableCallback';
import { useReducedMotion } from '@/theme/motion';
import { useRs, useTheme } from '@/theme/theme';
import { AnimatedCircle, AnimatedPath } from '@/ui/charts/animatedShapes';
import { feel } from '@/ui/feel';
import { Box, Text } from '@/ui/primitives';

import type { RoundStatus } from '../rounds/roundClock';
import { axisTop, BOTTOM, curveTo, headOf, LEFT, multiplierAt, type Plot, planFlight, TOP } from './flight';

interface Props {
  status: RoundStatus;
  roundNo: string | null;
  clockLabel: string;
  progress: number | null;
  /** Where this flight ends. */
  outcomeMultiplier: number | null;
  intervalMode: boolean;
  maxFlightDurationMs: number;
  onFlightCrash: (roundNo: string, multiplier: number) => void;
}

/** One flight after the other: a round that has crashed stays so until another one flies. */
function useFlight({ status, roundNo, outcomeMultiplier, maxFlightDurationMs, onFlightCrash }: Props) {
  const [crashedRound, setCrashedRound] = useState<string | null>(null);
  // An outcome counts only while the round is rolling or closed. In any other status the target is
  // null, which ends the flight and clears the crash mark below.
  const target = status === 'rolling' || status === 'closed' ? outcomeMultiplier : null;
  // Holds the number of the round in the air and turns null once that round is marked as crashed,
  // so a new render doesn't start the same flight again.
  const flying = target !== null && crashedRound !== roundNo ? roundNo : null;
  // Setting state during render is fine here because the condition is false as soon as the mark is
  // cleared; without the second check it would loop.
  if (target === null && crashedRound !== null) setCrashedRound(null);

  // The effect below depends on this function, so it has to keep its identity: a new one would
  // send a running flight back to the start.
  const crash = useStableCallback((round: string, multiplier: number) => {
    setCrashedRound(round);
    feel.heavyHit();
    onFlightCrash(round, multiplier);
  });
  // These are seconds of the curve, not of the clock; a flight that has to be squeezed runs
  // through them faster.
  const seconds = useSharedValue(0);
  useEffect(() => {
    if (flying === null || target === null) return undefined;
    const { durationMs, speed } = planFlight(target, maxFlightDurationMs);
    // With ReduceMotion.Never the flight takes its full time even when the device asks for less
    // motion. Otherwise the animation would jump to its end and the crash would come at once.
    const linear = { duration: durationMs, easing: Easing.linear, reduceMotion: ReduceMotion.Never };
    seconds.set(0);
    // The end value is the curve's time for the target. With a target of 20 and at most 6500 ms,
    // the curve needs about 25.54 s, so the speed is about 3.93 and the value runs from 0 to 25.54
    // in 6.5 s.
    seconds.set(
      withTiming((durationMs / 1000) * speed, linear, (isDone) => {
        'worklet';
        // A cancelled animation calls back with isDone false, so a flight that was replaced or
        // unmounted reports no crash. The callback runs on the UI thread and has to hand over to
        // the React Native one to set state.
        if (isDone) scheduleOnRN(crash, flying, target);
      }),
    );
    return () => cancelAnimation(seconds);
  }, [flying, target, maxFlightDurationMs, seconds, crash]);

  const hasCrashed = target !== null && crashedRound === roundNo;
  const multiplier = useDerivedValue(() => {
    if (target === null) return 1;
    // After the crash the exact target is shown, not the last computed value; before it, the cap
    // keeps rounding in the curve from passing the target.
    return hasCrashed ? target : Math.min(target, multiplierAt(seconds.get()));
  });
  return { multiplier, hasCrashed, isFlying: flying !== null };
}

/** From 0 to 1 as a flight ends; 1 otherwise. */
function useBurst(hasCrashed: boolean) {
  const still = useReducedMotion();
  const burst = useSharedValue(1);
  useEffect(() => {
    if (!hasCrashed || still) return undefined;
    const timing = { duration: 600, easing: Easing.out(Easing.cubic), reduceMotion: ReduceMotion.Never };
    burst.set(0);
    burst.set(withTiming(1, timing));
    // Going back to 1 hides the ring and returns the counter to its normal size, even when the
    // burst is cut short.
    return () => {
      cancelAnimation(burst);
      burst.set(1);
    };
  }, [hasCrashed, still, burst]);
  return burst;
}

/** The night sky in which the multiplier climbs until it crashes. */
export function CrashGraph(props: Props) {
  const { status, roundNo, clockLabel, progress, outcomeMultiplier, intervalMode } = props;
  const { t } = useTranslation();
  const { colors, shadows, borderRadii } = useTheme();
  const rs = useRs();
  // The size is a first guess until onLayout reports the real one.
  const [plot, setPlot] = useState<Plot>({ width: 340, height: rs(260) });
  const { multiplier, hasCrashed, isFlying } = useFlight(props);
  const burst = useBurst(hasCrashed);
  // The counter jumps to 1.25 times its size as the burst starts at 0, and settles at 1.
  const hit = useAnimatedStyle(() => ({ transform: [{ scale: 1 + 0.25 * (1 - burst.get()) }] }));
  // A crash is asked for first, here and in the line of text, so it wins over the other states.
  const tone = hasCrashed ? 'diceRouletteRed' : isFlying ? 'diceYes' : 'diceHeroGlow';

  const line = () => {
    if (hasCrashed) {
      return t('casino.crashCrashed', { multiplier: (outcomeMultiplier ?? 1).toFixed(2) });
    }
    if (isFlying) return t('casino.crashFlying');
    if (status === 'rolling') return 'Preparing launch…';
    return `${t('casino.crashLaunchIn')} ${clockLabel || '00:00'}`;
  };
  return (
    <View style={styles.room}>
      <View
        onLayout={({ nativeEvent: { layout } }) => {
          const { width, height } = layout;
          // Layout events with the same size are ignored, which spares needless draws, and so are
          // sizes of zero, which would leave no room to plot in.
          const isSame = width === plot.width && height === plot.height;
          if (width > 0 && height > 0 && !isSame) setPlot({ width, height });
        }}
        style={[
          styles.sky,
          shadows.elev2,
          { height: rs(260), borderRadius: borderRadii.xl, backgroundColor: colors.diceHeroDeep },
        ]}
      >
        <Sky plot={plot} multiplier={multiplier} burst={burst} color={colors[tone]} />
        <Scale plot={plot} multiplier={multiplier} />
        <View style={styles.middle}>
          {(isFlying || hasCrashed) && (
            <Animated.View style={hit}>
              <Counter multiplier={multiplier} tone={tone} />
            </Animated.View>
          )}
          <Text
            variant={isFlying || hasCrashed ? 'diceLabel' : 'diceTitle'}
            color={isFlying || hasCrashed ? tone : 'diceGold'}
            fontVariant={['tabular-nums']}
            aria-live={hasCrashed ? 'polite' : 'off'}
          >
            {line()}
          </Text>
        </View>
        {(status === 'open' || intervalMode) && progress !== null && (
          <Box
            position="absolute"
            left={24}
            right={24}
            bottom={8}
            height={4}
            borderRadius="full"
            overflow="hidden"
            backgroundColor="diceHeroTrack"
          >
            <Box
              height="100%"
              backgroundColor="diceGold"
              style={{ width: `${Math.min(1, Math.max(0, progress)) * 100}%` }}
            />
          </Box>
        )}
      </View>
      {roundNo !== null && (
        <Box
          position="absolute"
          left={16}
          top={0}
          paddingHorizontal="space2"
          paddingVertical="space1"
          borderRadius="full"
          backgroundColor="diceHeroTrack"
          style={shadows.elev2} // Android draws what is raised over all that isn't
        >
          <Text variant="diceMicro" color="diceOnDark">
            {t('casino.roundNumber', { roundNo })}
          </Text>
        </Box>
      )}
    </View>
  );
}

/**
 * Each star is its x and y as shares of the plot, its radius and its opacity. The x is also the
 * React key, so no two stars may share one.
 */
const STARS = [
  [0.15, 0.22, 1.5, 0.3],
  [0.38, 0.14, 1, 0.4],
  [0.65, 0.28, 1.5, 0.25],
  [0.82, 0.18, 2, 0.5],
  [0.92, 0.45, 1, 0.3],
] as const;

interface SkyProps {
  plot: Plot;
  multiplier: SharedValue<number> | Readonly<SharedValue<number>>;
  color: string;
}

/** The curve and its head move without a new draw of the screen. */
function Sky({ plot, multiplier, burst, color }: SkyProps & { burst: SharedValue<number> }) {
  const { width, height } = plot;
  const ground = height - BOTTOM;
  const curve = useAnimatedProps(() => ({ d: curveTo(multiplier.get(), plot) }));
  const area = useAnimatedProps(() => {
    const { x } = headOf(multiplier.get(), plot);
    // The area is the curve, then a line from the head straight down to the ground; Z closes it
    // along the ground to the start.
    return { d: `${curveTo(multiplier.get(), plot)}L${x} ${ground}Z` };
  });
  const head = useAnimatedProps(() => {
    const { x, y } = headOf(multiplier.get(), plot);
    return { cx: x, cy: y };
  });
  const ring = useAnimatedProps(() => {
    const { x, y } = headOf(multiplier.get(), plot);
    // At the start of a burst the radius is 10 and the opacity 0.8; at the end they are 50 and 0.
    // A resting burst of 1 therefore leaves the ring invisible.
    return { cx: x, cy: y, r: 10 + 40 * burst.get(), opacity: 0.8 * (1 - burst.get()) };
  });
  return (
    <Svg width={width} height={height} style={StyleSheet.absoluteFill}>
      <Defs>
        <LinearGradient id="crash-area" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={color} stopOpacity={0.35} />
          <Stop offset="1" stopColor={color} stopOpacity={0} />
        </LinearGradient>
      </Defs>
      {STARS.map(([x, y, r, opacity]) => (
        <Circle key={x} cx={x * width} cy={y * height} r={r} fill="white" opacity={opacity} />
      ))}
      {[ground, (ground + TOP) / 2, TOP].map((y, i) => (
        <Line
          key={i}
          x1={LEFT}
          x2={width - 26}
          y1={y}
          y2={y}
          stroke="white"
          strokeWidth={1}
          strokeDasharray={[4, 4]}
          opacity={i === 0 ? 0.12 : 0.08}
        />
      ))}
      <AnimatedPath animatedProps={area} fill="url(#crash-area)" />
      <AnimatedPath
        animatedProps={curve}
        fill="none"
        stroke={color}
        strokeWidth={3.5}
        strokeLinecap="round"
      />
      <AnimatedCircle animatedProps={head} r={10} fill={color} opacity={0.3} />
      <AnimatedCircle animatedProps={head} r={5} fill={color} />
      <AnimatedCircle animatedProps={ring} fill="none" stroke={color} strokeWidth={3} />
    </Svg>
  );
}

/** A text that follows the flight; it is drawn anew only when it changes. */
function useFlightText(multiplier: SkyProps['multiplier'], write: (value: number) => string) {
  // The writer runs here for the first text and on the UI thread in the reaction, so each function
  // passed in must be a worklet.
  const [text, setText] = useState(() => write(multiplier.get()));
  useAnimatedReaction(
    () => write(multiplier.get()),
    (next, last) => {
      // Comparing texts instead of numbers saves renders: 1.231 and 1.234 both read 1.23x, so the
      // step between them sets no state.
      if (next !== last) scheduleOnRN(setText, next);
    },
  );
  return text;
}

function counterText(value: number): string {
  'worklet';
  return `${value.toFixed(2)}x`;
}

function Counter({
  multiplier,
  tone,
}: Pick<SkyProps, 'multiplier'> & { tone: 'diceRouletteRed' | 'diceYes' | 'diceHeroGlow' }) {
  const text = useFlightText(multiplier, counterText);
  return (
    <Text variant="diceClock" color={tone} fontSize={44} lineHeight={50} fontVariant={['tabular-nums']}>
      {text}
    </Text>
  );
}

function scaleText(value: number): string {
  'worklet';
  // The middle label is halfway between 1 and the top. At a multiplier of 2 the top is 5, giving
  // "5.0x 3.0x 1.0x"; at 20 it is 25, giving "25.0x 13.0x 1.0x".
  const top = axisTop(value);
  return `${top.toFixed(1)}x ${(1 + (top - 1) / 2).toFixed(1)}x 1.0x`;
}

function Scale({ plot, multiplier }: Pick<SkyProps, 'plot' | 'multiplier'>) {
  // Splitting at the spaces relies on scaleText writing three labels without inner spaces, from
  // top to ground. The heights below follow the same order and match the dashed lines of the sky.
  const labels = useFlightText(multiplier, scaleText).split(' ');
  const ground = plot.height - BOTTOM;
  return [TOP, (ground + TOP) / 2, ground].map((y, i) => (
    <Text
      key={i}
      variant="diceMicro"
      numberOfLines={1}
      maxFontSizeMultiplier={1}
      style={[styles.mark, { top: y - 7 }]}
    >
      {labels[i]}
    </Text>
  ));
}

const styles = StyleSheet.create({
  room: { paddingTop: 10 },
  sky: { overflow: 'hidden' },
  middle: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 4 },
  mark: {
    position: 'absolute',
    left: 0,
    width: 30,
    textAlign: 'right',
    color: 'rgba(255,255,255,0.4)',
    fontSize: 10,
    letterSpacing: 0,
    textTransform: 'none',
  },
});
