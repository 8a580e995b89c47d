/*
 * Draws the YES and NO chances as one two-coloured bar, with labels if wanted. ProbBar puts the
 * chance into a context and passes only the look to the memoised LabelledBar. A new chance
 * therefore renders just the two percentages and Shares, which read the context themselves. Shares
 * then moves its two coloured layers with an animation on a shared value.
 */
import { createContext, memo, type ReactNode, use, useEffect, useRef } from 'react';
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

/**
 * With a theme height of 8 these give 5, 8 and 12; other heights are rounded to a whole number.
 */
const HEIGHT = { sm: 5, md: 8, tall: 12 }; // eighths of the theme's bar
const COLORS = {
  default: { yes: ['actionYes500', 'actionYes700'], no: ['actionNo500', 'actionNo700'] },
  crypto: { yes: ['warning500', 'warning700'], no: ['brand500', 'brand700'] },
} as const satisfies Record<MarketTone, Record<'yes' | 'no', [fill: ColorToken, text: ColorToken]>>;

/** The chance goes straight to what shows it, so that a tick draws no frames. */
const YesChance = createContext(0);
const YesShare = () => `${use(YesChance)}%`;
/**
 * Worked out from the YES chance, so the two labels always add up to 100: 55 stands beside 45.
 */
const NoShare = () => `${100 - use(YesChance)}%`;

/** The chances of both sides as one bar. */
export const ProbBar = ({ yes = 55, ...look }: Props) => (
  <YesChance value={yes}>
    <LabelledBar {...look} />
  </YesChance>
);

/**
 * The chance is left out of the props on purpose: passed in here, it would defeat the memo and
 * render the whole bar at each tick.
 */
const LabelledBar = memo(function LabelledBar({
  size = 'md',
  showLabels = true,
  tone = 'default',
}: Omit<Props, 'yes'>) {
  const { t } = useTranslation();
  const { colors, layout } = useTheme();
  const height = Math.round((layout.probBarHeight * HEIGHT[size]) / 8);
  const [yesFill, yesText] = COLORS[tone].yes;
  const [noFill, noText] = COLORS[tone].no;
  return (
    <Box style={{ gap: showLabels ? layout.probBarLabelGap : 0 }}>
      {showLabels && (
        <Box flexDirection="row" justifyContent="space-between" gap="space2">
          <Label text={t('common.yes')} color={yesText}>
            <YesShare />
          </Label>
          <Label text={t('common.no')} color={noText}>
            <NoShare />
          </Label>
        </Box>
      )}
      <Box height={height} overflow="hidden" borderRadius="full" backgroundColor="neutral200">
        <Shares yesColor={colors[yesFill]} noColor={colors[noFill]} />
      </Box>
    </Box>
  );
});

interface LabelProps {
  text: string;
  color: ColorToken;
  /** The chance. */
  children: ReactNode;
}

const Label = ({ text, color, children }: LabelProps) => (
  <Text variant="caption" fontFamily="PlusJakartaSans_600SemiBold" color={color} flexShrink={1}>
    {text}{' '}
    <Text
      variant="caption"
      fontFamily="Inter_600SemiBold"
      color="textSecondary"
      fontVariant={['tabular-nums']}
    >
      {children}
    </Text>
  </Text>
);

function Shares({ yesColor, noColor }: { yesColor: string; noColor: string }) {
  const yes = use(YesChance);
  const duration = useMotionDuration();
  // Starts at the current chance, so the bar stands in its place at first and only later changes
  // are animated.
  const share = useSharedValue(yes);
  // Moved and not resized, so that a feed full of ticking bars is never laid out again.
  const yesPart = useAnimatedStyle(() => ({ transform: [{ translateX: `${share.get() - 100}%` }] }));
  // Both layers are as wide as the bar, and percentages refer to that width. At 55 the YES layer
  // is moved left by 45 and covers the first 55, while the NO layer is moved right by 55 and
  // begins where the other ends.
  const noPart = useAnimatedStyle(() => ({ transform: [{ translateX: `${share.get()}%` }] }));
  const shown = useRef(yes);
  useEffect(() => {
    // The effect also runs on mount and when the duration changes. The ref holds the last chance
    // sent to the animation, so those runs start none.
    if (shown.current === yes) return;
    shown.current = yes;
    share.set(withTiming(yes, motionTiming(duration)));
  }, [share, yes, duration]);
  // While both sides have a share, the NO layer starts 2 further right and the ground shows
  // through as a gap. At 0 or 100 the offset goes, and one colour fills the bar.
  return (
    <>
      <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: yesColor }, yesPart]} />
      <Animated.View
        style={[
          StyleSheet.absoluteFill,
          { left: yes > 0 && yes < 100 ? 2 : 0, backgroundColor: noColor },
          noPart,
        ]}
      />
    </>
  );
}
