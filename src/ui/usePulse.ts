import { useEffect } from 'react';
import {
  cancelAnimation,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import { useReducedMotion } from '@/theme/motion';

interface Pulse {
  from?: number;
  to: number;
  /** One way. */
  durationMs: number;
  atRest?: number;
  /** Only where somebody looks. */
  active?: boolean;
}

/** The style of what fades and comes back without end; it rests for those who want little motion. */
export function usePulse({ from = 1, to, durationMs, atRest = from, active = true }: Pulse) {
  const still = useReducedMotion() || !active;
  const opacity = useSharedValue(still ? atRest : from);
  useEffect(() => {
    if (still) return undefined;
    const half = withTiming(to, { duration: durationMs, reduceMotion: ReduceMotion.Never });
    opacity.set(withRepeat(half, -1, true, undefined, ReduceMotion.Never));
    return () => {
      cancelAnimation(opacity);
      opacity.set(atRest);
    };
  }, [still, to, durationMs, atRest, opacity]);
  return useAnimatedStyle(() => ({ opacity: opacity.get() }));
}
