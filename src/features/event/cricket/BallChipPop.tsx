/*
 * Runs a scale through a shared value, so the pop needs no render of its own.
 */
import { type ReactNode, useEffect } from 'react';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { motion, motionTiming, useMotionDuration } from '@/theme/motion';

/** Grows for a moment whenever it becomes active. */
export function BallChipPop({ active, children }: { active: boolean; children: ReactNode }) {
  const growMs = useMotionDuration();
  const shrinkMs = useMotionDuration(motion.motionSlow);
  const scale = useSharedValue(1);
  useEffect(() => {
    if (!active) return;
    // Goes from 1 to 1.4 and back to 1 by itself, so losing `active` halfway needs no reset: the
    // running sequence still ends at 1.
    scale.set(withSequence(withTiming(1.4, motionTiming(growMs)), withTiming(1, motionTiming(shrinkMs))));
  }, [active, scale, growMs, shrinkMs]);
  const pop = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  return <Animated.View style={pop}>{children}</Animated.View>;
}
