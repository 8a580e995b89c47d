import Radio from 'lucide-react-native/icons/radio';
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
import { useTheme } from '@/theme/theme';

const HALF_PULSE = { duration: 800, reduceMotion: ReduceMotion.Never };

/** On the chip of the matches in play. */
export function BlinkingLiveIcon() {
  const { colors } = useTheme();
  const still = useReducedMotion();
  const opacity = useSharedValue(1);
  useEffect(() => {
    if (still) return undefined;
    opacity.set(withRepeat(withTiming(0.25, HALF_PULSE), -1, true, undefined, ReduceMotion.Never));
    return () => {
      cancelAnimation(opacity);
      opacity.set(1);
    };
  }, [still, opacity]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View testID="football-live-icon" style={pulse}>
      <Radio size={18} strokeWidth={2.25} color={colors.no500} />
    </Animated.View>
  );
}
