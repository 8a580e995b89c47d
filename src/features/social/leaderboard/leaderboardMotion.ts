/** How the parts of a ranking come in. Each motion begins anew when its key, its delay or its size changes. */
import { useLayoutEffect, useState } from 'react';
import type { ViewStyle } from 'react-native';
import {
  css,
  type CSSStyle,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { motion, motionCssEasing, motionTiming, useReducedMotion } from '@/theme/motion';

export const LEADERBOARD_LIST_BASE_DELAY_MS = 300;
export const LEADERBOARD_LIST_ROW_STAGGER_MS = 45;
/** One for each place on the podium, from left to right. */
export const LEADERBOARD_PODIUM_STAGGER_MS = [100, 0, 160] as const;
export const LEADERBOARD_PODIUM_CONTENT_DELAY_MS = 140;
export const LEADERBOARD_HISTOGRAM_STAGGER_MS = 24;

const RISE = 10;
const SPRING = { damping: 16, stiffness: 150, mass: 0.8, reduceMotion: ReduceMotion.Never };

export const leaderboardTiming = motionTiming;

const spring = () => withSpring(1, SPRING);
const fadeIn = () => withTiming(1, leaderboardTiming(motion.motionFast));

/** Goes from 0 to 1 after the delay. */
function useArrival(arrive: () => number, key: string, delay: number, size = 0): SharedValue<number> {
  const still = useReducedMotion();
  const progress = useSharedValue(still ? 1 : 0);
  // Before the new content is painted, which would flash up otherwise.
  useLayoutEffect(() => {
    progress.set(still ? 1 : 0);
    if (!still) progress.set(withDelay(delay, arrive(), ReduceMotion.Never));
  }, [progress, still, arrive, key, delay, size]);
  return progress;
}

const riseFrom = (translateY: number) =>
  css.keyframes({
    from: { opacity: 0, transform: [{ translateY }] },
    to: { opacity: 1, transform: [{ translateY: 0 }] },
  });
/** What moves already begins anew only with other keyframes; nobody sees the difference of these. */
const RISES = [riseFrom(RISE), riseFrom(RISE + 0.01)] as const;

/**
 * Keyframes, which the system plays by itself: twenty cards moved by code would take time from every frame of a cheap phone,
 * just while it is busy drawing them.
 */
export function useLeaderboardFadeSlide(key: string, delay: number): CSSStyle<ViewStyle> {
  const still = useReducedMotion();
  const start = `${key} ${delay}`;
  const [run, setRun] = useState({ start, rise: 0 });
  if (run.start !== start) setRun({ start, rise: 1 - run.rise });
  if (still) return {};
  return {
    animationName: RISES[run.rise]!,
    animationDuration: motion.motionDefault,
    animationDelay: delay,
    animationTimingFunction: motionCssEasing as never, // its type is that of browsers
    animationFillMode: 'backwards', // unseen until its turn
  };
}

export function useLeaderboardPopIn(key: string, delay: number) {
  const grown = useArrival(spring, key, delay);
  const shown = useArrival(fadeIn, key, delay);
  return useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{ scale: 0.6 + 0.4 * grown.get() }],
  }));
}

/** A bar that stands on its lower edge while it grows. */
export function useLeaderboardBarGrow(key: string, height: number, delay: number) {
  const grown = useArrival(spring, key, delay, height);
  return useAnimatedStyle(() => ({
    transform: [{ translateY: height / 2 }, { scaleY: grown.get() }, { translateY: -height / 2 }],
  }));
}

export function useLeaderboardHistogramBar(key: string, height: number, delay: number) {
  const grown = useArrival(spring, key, delay, height);
  return useAnimatedStyle(() => ({ height: 3 + (height - 3) * grown.get() }));
}
