import { useEffect } from 'react';
import type { DimensionValue, StyleProp, ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import { useReducedMotion } from '@/theme/motion';
import { type Theme, useTheme } from '@/theme/theme';

import { Box } from '../primitives';

interface Props {
  width?: DimensionValue;
  height: DimensionValue;
  borderRadius?: keyof Theme['borderRadii'];
  style?: StyleProp<ViewStyle>;
  animated?: boolean;
}

const DIM = 0.45;
const AT_REST = 0.55;
const HALF_PULSE = { duration: 700, reduceMotion: ReduceMotion.Never };

/** Keeps the place of something that is still loading. */
export function SkeletonBlock({
  width = '100%',
  height,
  borderRadius = 'md',
  style,
  animated = true,
}: Props) {
  const { colors, borderRadii } = useTheme();
  const pulses = !useReducedMotion() && animated;
  const opacity = useSharedValue(pulses ? DIM : AT_REST);

  useEffect(() => {
    if (!pulses) {
      cancelAnimation(opacity);
      opacity.set(AT_REST);
      return undefined;
    }
    opacity.set(withRepeat(withTiming(1, HALF_PULSE), -1, true, undefined, ReduceMotion.Never));
    return () => cancelAnimation(opacity);
  }, [pulses, opacity]);

  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View
      style={[
        { width, height, borderRadius: borderRadii[borderRadius], backgroundColor: colors.surfaceDivider },
        style,
        pulse,
      ]}
    />
  );
}

export const SkeletonCard = () => (
  <Box
    padding="cardPadding"
    gap="space3"
    borderRadius="lg"
    borderWidth={1}
    borderColor="borderDefault"
    backgroundColor="surfaceCard"
  >
    <SkeletonBlock width="60%" height={16} />
    <SkeletonBlock width="90%" height={12} />
    <SkeletonBlock width="40%" height={12} />
  </Box>
);

export const SkeletonListRow = () => (
  <Box flexDirection="row" alignItems="center" gap="space3" paddingVertical="space3">
    <SkeletonBlock width={40} height={40} />
    <Box flex={1} gap="space2">
      <SkeletonBlock width="70%" height={14} />
      <SkeletonBlock width="45%" height={12} />
    </Box>
  </Box>
);
