import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { motionTiming, useMotionDuration } from '@/theme/motion';
import type { ColorToken } from '@/theme/palette';
import { useTheme } from '@/theme/theme';

import { Box, Text } from '../primitives';

export type MarketTone = 'default' | 'crypto';

interface Props {
  /** The YES chance in whole percent. */
  yes?: number;
  size?: 'sm' | 'md' | 'tall';
  showLabels?: boolean;
  tone?: MarketTone;
}

const HEIGHT = { sm: 5, md: 8, tall: 12 }; // eighths of the theme's bar
const COLORS = {
  default: { yes: ['actionYes500', 'actionYes700'], no: ['actionNo500', 'actionNo700'] },
  crypto: { yes: ['warning500', 'warning700'], no: ['brand500', 'brand700'] },
} as const satisfies Record<MarketTone, Record<'yes' | 'no', [fill: ColorToken, text: ColorToken]>>;

function Label({ text, share, color }: { text: string; share: number; color: ColorToken }) {
  return (
    <Text variant="caption" fontFamily="PlusJakartaSans_600SemiBold" color={color} flexShrink={1}>
      {text}{' '}
      <Text
        variant="caption"
        fontFamily="Inter_600SemiBold"
        color="textSecondary"
        fontVariant={['tabular-nums']}
      >
        {share}%
      </Text>
    </Text>
  );
}

/** The chances of both sides as one bar. */
export function ProbBar({ yes = 55, size = 'md', showLabels = true, tone = 'default' }: Props) {
  const { t } = useTranslation();
  const { colors, layout } = useTheme();
  const duration = useMotionDuration();
  const share = useSharedValue(yes);
  // Moved and not resized, so that a feed full of ticking bars is never laid out again.
  const yesPart = useAnimatedStyle(() => ({ transform: [{ translateX: `${share.get() - 100}%` }] }));
  const noPart = useAnimatedStyle(() => ({ transform: [{ translateX: `${share.get()}%` }] }));
  const shown = useRef(yes);
  useEffect(() => {
    if (shown.current === yes) return;
    shown.current = yes;
    share.set(withTiming(yes, motionTiming(duration)));
  }, [share, yes, duration]);

  const height = Math.round((layout.probBarHeight * HEIGHT[size]) / 8);
  const [yesFill, yesText] = COLORS[tone].yes;
  const [noFill, noText] = COLORS[tone].no;
  return (
    <Box style={{ gap: showLabels ? layout.probBarLabelGap : 0 }}>
      {showLabels && (
        <Box flexDirection="row" justifyContent="space-between" gap="space2">
          <Label text={t('common.yes')} share={yes} color={yesText} />
          <Label text={t('common.no')} share={100 - yes} color={noText} />
        </Box>
      )}
      <Box height={height} overflow="hidden" borderRadius="full" backgroundColor="neutral200">
        <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: colors[yesFill] }, yesPart]} />
        <Animated.View
          style={[
            StyleSheet.absoluteFill,
            { left: yes > 0 && yes < 100 ? 2 : 0, backgroundColor: colors[noFill] },
            noPart,
          ]}
        />
      </Box>
    </Box>
  );
}
