import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { motion, motionTiming, useReducedMotion } from '@/theme/motion';

const QUICK = motionTiming(motion.motionFast);

/** Shrinks a pressable while it is held. A quick release turns it back from wherever it is. */
export function usePressScale(scale = 0.97) {
  const still = useReducedMotion();
  const size = useSharedValue(1);
  const animatedStyle = useAnimatedStyle(() => ({ transform: [{ scale: size.get() }] }));
  return {
    animatedStyle,
    onPressIn: () => {
      if (!still) size.set(withTiming(scale, QUICK));
    },
    onPressOut: () => size.set(withTiming(1, QUICK)),
  };
}

/** Fades a pressable at once while it is held. */
export function usePressFade(heldOpacity: number, restOpacity = 1) {
  const held = useSharedValue(false);
  const animatedStyle = useAnimatedStyle(() => ({ opacity: held.get() ? heldOpacity : restOpacity }));
  return {
    animatedStyle,
    onPressIn: () => held.set(true),
    onPressOut: () => held.set(false),
  };
}
