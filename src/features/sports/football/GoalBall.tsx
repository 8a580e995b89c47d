/** How a goal shows on a card: a ball drops in beside the score, and the score beats once. */
import { memo, type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { useReducedMotion } from '@/theme/motion';
import { useRs } from '@/theme/theme';

import { FootballGlyph } from './FootballGlyph';
import { GOAL_MOMENT_MS } from './useGoalMoment';

const FADE_IN_MS = 120;
const FADE_OUT_MS = 500;
const DROP = 34;
const TURN_MS = 900;
/** The app asks for the setting itself: the animation kit would skip the fades, too. */
const ALWAYS = { reduceMotion: ReduceMotion.Never };
/** By itself the kit takes heavier springs and waits for their last tremor: they would swing on for 20 s. */
const SPRING = { ...ALWAYS, mass: 1, energyThreshold: 5e-4 };

interface Props {
  /** Scaled here. */
  size: number;
  /** Where it lands. */
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Plays once; each goal needs one of its own. */
export const GoalBall = memo(function GoalBall({ size, style, testID }: Props) {
  const height = useRs()(DROP);
  const still = useReducedMotion();
  const [from] = useState(still ? { y: 0, scale: 1, turn: 540 } : { y: -height, scale: 0.2, turn: 0 });
  const opacity = useSharedValue(0);
  const y = useSharedValue(from.y);
  const scale = useSharedValue(from.scale);
  const turn = useSharedValue(from.turn);

  useEffect(() => {
    const holdMs = GOAL_MOMENT_MS - FADE_IN_MS - FADE_OUT_MS;
    opacity.set(
      withSequence(
        ReduceMotion.Never,
        withTiming(1, { duration: FADE_IN_MS, ...ALWAYS }),
        withDelay(holdMs, withTiming(0, { duration: FADE_OUT_MS, ...ALWAYS }), ReduceMotion.Never),
      ),
    );
    if (from.scale === 1) return;
    y.set(withSpring(0, { damping: 5, stiffness: 140, ...SPRING }));
    scale.set(withSpring(1, { damping: 7, stiffness: 170, ...SPRING }));
    turn.set(withTiming(540, { duration: TURN_MS, easing: Easing.out(Easing.cubic), ...ALWAYS }));
  }, [from, opacity, y, scale, turn]);

  const motion = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: y.get() }, { scale: scale.get() }, { rotate: `${turn.get()}deg` }],
  }));
  return (
    <View aria-hidden testID={testID} style={[{ pointerEvents: 'none' }, style]}>
      <Animated.View style={motion}>
        <FootballGlyph kind="goal" solid size={size} />
      </Animated.View>
    </View>
  );
});

const REST_MS = 350;

/** Swells its content with every new `playId`. */
export function PulseOnGoal({ playId, children }: { playId: number | null; children: ReactNode }) {
  const still = useReducedMotion();
  const scale = useSharedValue(1);
  useEffect(() => {
    if (playId === null || still) return;
    scale.set(
      withSequence(
        ReduceMotion.Never,
        withSpring(1.45, { damping: 6, stiffness: 240, ...SPRING }),
        withDelay(REST_MS, withSpring(1, { damping: 10, stiffness: 160, ...SPRING }), ReduceMotion.Never),
      ),
    );
  }, [playId, still, scale]);
  const beat = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  return <Animated.View style={beat}>{children}</Animated.View>;
}
