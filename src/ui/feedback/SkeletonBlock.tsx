/*
 * Draws grey blocks that pulse where content will come, one by one or put together as a card and a
 * list row. Both of these are built from the single block, so a change to its colour or pulse
 * reaches them as well.
 */
import type { DimensionValue, StyleProp, ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';

import { type Theme, useTheme } from '@/theme/theme';

import { Box } from '../primitives';
import { usePulse } from '../usePulse';

interface Props {
  width?: DimensionValue;
  height: DimensionValue;
  /**
   * A name from the theme's radii and not a number; the block looks the size up when it renders.
   */
  borderRadius?: keyof Theme['borderRadii'];
  style?: StyleProp<ViewStyle>;
  animated?: boolean;
}

/** Keeps the place of something that is still loading. */
export function SkeletonBlock({
  width = '100%',
  height,
  borderRadius = 'md',
  style,
  animated = true,
}: Props) {
  const { colors, borderRadii } = useTheme();
  // Stands last in the style list below, so what the pulse sets wins over the caller's style.
  const pulse = usePulse({ from: 0.45, to: 1, durationMs: 700, atRest: 0.55, active: animated });
  return (
    <Animated.View
      aria-busy // the web page's first picture gives way to it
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

/**
 * The square keeps its 40 points and the column takes the rest, so 70% and 45% are shares of that
 * rest and not of the row.
 */
export const SkeletonListRow = () => (
  <Box flexDirection="row" alignItems="center" gap="space3" paddingVertical="space3">
    <SkeletonBlock width={40} height={40} />
    <Box flex={1} gap="space2">
      <SkeletonBlock width="70%" height={14} />
      <SkeletonBlock width="45%" height={12} />
    </Box>
  </Box>
);
