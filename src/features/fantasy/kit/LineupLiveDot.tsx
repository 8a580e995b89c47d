import { useEffect } from 'react';
import Animated, {
  cancelAnimation,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import { useReducedMotion } from '@/theme/motion';
import { useRs, useTheme } from '@/theme/theme';

const FADE = { duration: 1100, reduceMotion: ReduceMotion.Never };

/** Pulses beside "Lineups Out". */
export function LineupLiveDot() {
  const rs = useRs();
  const { colors } = useTheme();
  const still = useReducedMotion();
  const opacity = useSharedValue(1);
  useEffect(() => {
    if (still) {
      opacity.set(1);
      return undefined;
    }
    opacity.set(withRepeat(withTiming(0.3, FADE), -1, true, undefined, ReduceMotion.Never));
    return () => cancelAnimation(opacity);
  }, [still, opacity]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View
      style={[
        {
          width: rs(7),
          height: rs(7),
          borderRadius: rs(4),
          backgroundColor: colors.yes500,
          boxShadow: '0 0 3px rgba(22, 163, 74, 0.8)',
        },
        pulse,
      ]}
    />
  );
}
