/*
 * Turns a delay and duration on the splash clock into an animated style for opacity, rise and
 * scale. The time of the first render fixes the starting progress, and an effect then runs the
 * rest.
 */
import { useEffect, useState } from 'react';
import {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';

import { motionTiming, useReducedMotion } from '@/theme/motion';

import { entranceStartProgress, splashElapsedMs } from './splashClock';

interface Entrance {
  delay: number;
  duration: number;
  /** Points from which it rises. */
  translateY?: number;
  scaleFrom?: number;
}

/** Brings an element in at its time. One that is drawn late joins where it would stand by then. */
export function useSplashEntrance({ delay, duration, translateY = 0, scaleFrom = 1 }: Entrance) {
  const still = useReducedMotion();
  // Read once, so later renders keep the same start.
  const [elapsed] = useState(splashElapsedMs);
  const start = entranceStartProgress(elapsed, delay, duration);
  const progress = useSharedValue(start);

  useEffect(() => {
    if (still || start === 1) {
      progress.set(1);
      return;
    }
    // Drawn at 800 ms with delay 500 and duration 600, it starts at 0.5 and has 300 ms left.
    const arrival = withTiming(1, motionTiming(duration * (1 - start)));
    progress.set(withDelay(Math.max(0, delay - elapsed), arrival, ReduceMotion.Never));
  }, [still, start, progress, delay, duration, elapsed]);

  return useAnimatedStyle(() => {
    const at = progress.get();
    return {
      opacity: at,
      transform: [{ translateY: (1 - at) * translateY }, { scale: scaleFrom + (1 - scaleFrom) * at }],
    };
  });
}
