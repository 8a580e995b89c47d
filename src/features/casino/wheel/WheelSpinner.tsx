/*
 * Draws the wheel and moves it through two shared values: `turn`, the angle in degrees, and
 * `glow`, the strength of the light on the winning slice. `useWheelTurn` sets both when the round
 * changes state, and the animated styles read them, so a spin needs no React render for each
 * frame. The face turns, while the light and the pointer keep their place at the top. That works
 * because the landing always brings the winning slice up to them. `turn` keeps growing over the
 * rounds, so its readers must cope with angles far above 360.
 */
import { memo, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle, Defs, G, Path, RadialGradient, Stop, Text as SvgText } from 'react-native-svg';

import { useReducedMotion } from '@/theme/motion';
import { useTheme } from '@/theme/theme';
import { Text } from '@/ui/primitives';

import { pointAt, wedge } from '../shapes/circle';
import { OWN_LAYER } from '../shapes/ownLayer';
import { landingAngle } from './landingAngle';
import type { WheelColor } from './wheelRound';

const reduceMotion = ReduceMotion.Never; // `useReducedMotion` decides
const { quad } = Easing;

const SPIN_UP_MS = 1040;
/**
 * One full turn at steady speed, about 0.55 degrees per millisecond.
 */
const TURN_MS = 650;
/** Far more than any round spins for. In one move, since each new one would hold the wheel for a frame. */
const MANY_TURNS = 1000;
const BRAKE_MS = 2500;
const SWING_BACK_MS = 300;
/**
 * The screen times its reveal by this sum, so a new phase of the landing has to be added here too.
 */
export const WHEEL_LAND_MS = BRAKE_MS + SWING_BACK_MS;
/**
 * Degrees past the goal before the wheel swings back. With 20 slices, half a slice is 9 degrees,
 * so 5 stays short of the next peg; from 36 slices on it would reach one.
 */
const OVERSHOOT = 5;
/**
 * The least way to go when braking, so that the wheel never stops abruptly, even if the slice is
 * already near the top.
 */
const LEAST_TRAVEL = 4 * 360;
/**
 * The pointer's largest tilt in degrees, at the moment a peg passes.
 */
const KICK = 14;
/**
 * The share of a slice over which the pointer falls back upright.
 */
const KICKED = 0.3;

/** The same in both themes. */
const LOOKS: Record<WheelColor, { face: string; rim: string; ink: string }> = {
  blue: { face: '#3E8EF0', rim: '#9CC6FA', ink: '#FFFFFF' },
  green: { face: '#43B061', rim: '#A2DBB0', ink: '#FFFFFF' },
  purple: { face: '#9B4FD8', rim: '#CFA6EF', ink: '#FFFFFF' },
  gold: { face: '#F7C531', rim: '#FBE29A', ink: '#5A3D00' },
};
const DARK = '#111216';

interface Props {
  /** The diameter. */
  size: number;
  segments: readonly WheelColor[];
  labels: Record<WheelColor, string>;
  spinning: boolean;
  /** The slice on which it lands. */
  landedSegment: number | null;
  hubLabel: string;
}

const over = (value: number, duration: number, easing = Easing.linear) =>
  withTiming(value, { duration, easing, reduceMotion });

/** Turns the wheel: without end while the round is decided, then on to its slice, from whatever angle it has. */
function useWheelTurn({ segments, spinning, landedSegment }: Props) {
  const still = useReducedMotion();
  const slices = segments.length;
  const turn = useSharedValue(0);
  const glow = useSharedValue(0);

  // Depends on the number of slices and not on the array, so a new array of equal length does not
  // restart a spin.
  useEffect(() => {
    cancelAnimation(turn);
    cancelAnimation(glow);
    glow.set(0);
    // Read after the cancel and before any new target, so the next movement starts from the angle
    // at which the wheel stands.
    const from = turn.get();
    if (landedSegment === null) {
      // Without a spin to show, the wheel just stays at its present angle.
      if (still || !spinning) return undefined;
      // The first turn is the spin-up, hence the 1 + MANY_TURNS: the steady part covers exactly
      // 1000 turns in 650 seconds.
      const rounds = over(from + 360 * (1 + MANY_TURNS), MANY_TURNS * TURN_MS);
      turn.set(withSequence(over(from + 360, SPIN_UP_MS, Easing.in(quad)), rounds));
      return () => cancelAnimation(turn);
    }
    const angle = landingAngle(landedSegment, slices);
    // With reduced motion the wheel jumps to its slice and the light comes on at once, without
    // pulses.
    if (still) {
      turn.set(angle);
      glow.set(1);
      return undefined;
    }
    // Rounds up to a whole turn first, so that only `angle` decides which slice is on top. From
    // 800 with slice 3 of 20: 1080 + 1440 + 306 = 2826, and 2826 % 360 is 306 again.
    const end = Math.ceil(from / 360) * 360 + LEAST_TRAVEL + angle;
    turn.set(
      withSequence(
        over(end + OVERSHOOT, BRAKE_MS, Easing.bezierFn(0.12, 0.7, 0.25, 1)),
        over(end, SWING_BACK_MS, Easing.inOut(quad)),
      ),
    );
    // Ends at 0.35 and not at 0, so the slice stays faintly lit after the last pulse, until the
    // next run of the effect clears it.
    const pulse = withSequence(over(1, 380), over(0.35, 380));
    glow.set(withDelay(WHEEL_LAND_MS, withRepeat(pulse, 4), reduceMotion));
    return undefined;
  }, [landedSegment, spinning, still, slices, turn, glow]);

  return { turn, glow };
}

export function WheelSpinner(props: Props) {
  const { size, segments, labels, hubLabel } = props;
  const { turn, glow } = useWheelTurn(props);
  const step = 360 / segments.length;
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${turn.get()}deg` }] }));
  const shining = useAnimatedStyle(() => ({ opacity: 0.45 * glow.get() }));
  const radius = 0.985 * (size / 2);
  return (
    <View accessible role="img" aria-label="Wheel" style={{ width: size, height: size }}>
      <Animated.View style={[OWN_LAYER, turned]}>
        <WheelFace size={size} segments={segments} labels={labels} />
      </Animated.View>
      <Animated.View style={[StyleSheet.absoluteFill, shining]}>
        <Svg width={size} height={size}>
          <Path d={wedge(size / 2, radius, -90 - step / 2, -90 + step / 2)} fill="#FFFFFF" />
        </Svg>
      </Animated.View>
      <Hub size={size} label={hubLabel} turn={turn} step={step} />
    </View>
  );
}

/**
 * The costly drawing. `memo` spares it when the parent renders again, as long as `segments` and
 * `labels` keep their identity.
 */
const WheelFace = memo(function WheelFace({
  size,
  segments,
  labels,
}: Pick<Props, 'size' | 'segments' | 'labels'>) {
  const { textVariants } = useTheme();
  const centre = size / 2;
  const outer = 0.985 * centre;
  const face = 0.925 * outer;
  const step = 360 / segments.length;
  // Angles start at the right, so -90 is the top, where the middle of slice 0 lies.
  const middleOf = (slice: number) => -90 + slice * step;
  return (
    <Svg width={size} height={size}>
      <Defs>
        <RadialGradient id="wheel-sheen">
          <Stop offset="0.55" stopColor="#FFFFFF" stopOpacity={0} />
          <Stop offset="1" stopColor="#000000" stopOpacity={0.12} />
        </RadialGradient>
      </Defs>
      {segments.map((color, slice) => {
        // The rim wedge is drawn first and the smaller face covers its inside, which leaves a ring
        // of the rim colour.
        const [from, to] = [middleOf(slice) - step / 2, middleOf(slice) + step / 2];
        return (
          <G key={slice}>
            <Path d={wedge(centre, outer, from, to)} fill={LOOKS[color].rim} />
            <Path d={wedge(centre, face, from, to)} fill={LOOKS[color].face} />
          </G>
        );
      })}
      <Circle cx={centre} cy={centre} r={face} fill="url(#wheel-sheen)" />
      {segments.map((color, slice) => {
        const { x, y } = pointAt(centre, 0.66 * face, middleOf(slice));
        // 4.2% of the diameter, but no less than 9: a wheel of 300 gets 12.6.
        const fontSize = Math.max(9, 0.042 * size);
        return (
          <SvgText
            key={slice}
            x={x}
            y={y + fontSize * 0.35}
            fill={LOOKS[color].ink}
            fontSize={fontSize}
            fontFamily={textVariants.label.fontFamily}
            textAnchor="middle"
            transform={`rotate(${middleOf(slice)} ${x} ${y})`}
          >
            {labels[color].toUpperCase()}
          </SvgText>
        );
      })}
      {segments.map((_, slice) => {
        // One peg at the starting edge of each slice, so each border has exactly one.
        const { x, y } = pointAt(centre, (outer + face) / 2, middleOf(slice) - step / 2);
        return <Circle key={slice} cx={x} cy={y} r={0.009 * size} fill="#FFFFFF" opacity={0.9} />;
      })}
    </Svg>
  );
});

interface HubProps {
  size: number;
  label: string;
  turn: SharedValue<number>;
  /** Degrees of a slice. */
  step: number;
}

/** The middle, with the pointer that the pegs flick as they pass. */
function Hub({ size, label, turn, step }: HubProps) {
  const hub = 0.17 * size;
  const kicked = useAnimatedStyle(() => {
    // The share of a slice turned since the last peg passed. With 20 slices, a turn of 0 gives 9 /
    // 18 = 0.5, and a turn of 9 gives 0, a peg right at the pointer. The second `%` keeps the
    // result positive for negative angles.
    const past = ((((turn.get() + step / 2) % step) + step) % step) / step;
    // Full tilt at 0, half of it (-7) at 0.15, and upright from 0.3 on.
    const angle = past < KICKED ? -KICK * (1 - past / KICKED) : 0;
    return { transform: [{ rotate: `${angle}deg` }] };
  });
  const pointerWidth = 0.62 * hub;
  // The pointer reaches below the upper edge of the hub, which is drawn over it, so the base on
  // which it pivots stays hidden.
  const pointerTop = size / 2 - hub / 2 - 0.396 * hub;
  return (
    <>
      <Animated.View
        style={[
          styles.pointer,
          { left: size / 2 - pointerWidth / 2, top: pointerTop, width: pointerWidth, height: 0.75 * hub },
          kicked,
        ]}
      >
        <Svg width="100%" height="100%" viewBox="0 0 40 46">
          <Path
            d="M20 2C26 14 38 22 38 34L2 34C2 22 14 14 20 2Z"
            fill={DARK}
            stroke="#FFFFFF"
            strokeWidth={3}
            strokeLinejoin="round"
          />
        </Svg>
      </Animated.View>
      <View
        style={[
          styles.hub,
          {
            left: size / 2 - hub / 2,
            top: size / 2 - hub / 2,
            width: hub,
            height: hub,
            borderRadius: hub / 2,
            borderWidth: 0.06 * hub,
          },
        ]}
      >
        <Text
          variant="label"
          color="diceOnDark"
          numberOfLines={1}
          style={{
            fontSize: 0.26 * hub * Math.min(1, 4 / Math.max(1, label.length)),
            lineHeight: 0.34 * hub,
            maxWidth: 0.8 * hub,
          }}
        >
          {label}
        </Text>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  pointer: { position: 'absolute', transformOrigin: 'bottom' },
  hub: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DARK,
    borderColor: '#FFFFFF',
  },
});
