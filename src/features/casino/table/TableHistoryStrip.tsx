/*
 * Shows the latest results of a game as a row of small coloured chips, newest first, after a short
 * caption. The strip cuts the list to its limit and gives each chip an equal share of the width,
 * while HistoryChip turns a tone into colours and fits the label. With onPress the row is one
 * button, without it one labelled image. The chips are keyed by round, so a new result adds one
 * chip and leaves the others mounted.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { LayoutAnimationConfig, ReduceMotion, ZoomIn } from 'react-native-reanimated';

import { motionEasing, useMotionDuration } from '@/theme/motion';
import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';
import { Text } from '@/ui/primitives';

import { FitLine } from './FitLine';

/**
 * The height before rs scales it; HistoryChip expects the scaled one.
 */
export const HISTORY_CHIP_SIZE = 34;
/**
 * Items past the eighth aren't drawn, so a ninth result pushes the oldest chip out.
 */
const SHOWN = 8;

/**
 * The names of the tones come from this table, and satisfies checks each colour without widening
 * the keys to string. A tone added here is at once allowed in HistoryTone.
 */
const TONES = {
  gold: { face: 'diceGold', ink: 'diceOnGold' },
  blue: { face: 'diceBlue', ink: 'diceOnDark' },
  grey: { face: 'diceChip', ink: 'diceInk' },
  red: { face: 'diceRouletteRed', ink: 'diceOnDark' },
  black: { face: 'diceRouletteBlack', ink: 'diceOnDark' },
  green: { face: 'diceRouletteGreen', ink: 'diceOnDark' },
  purple: { face: 'diceWheelPurple', ink: 'diceOnDark' },
} satisfies Record<string, { face: ColorToken; ink: ColorToken }>;

export type HistoryTone = keyof typeof TONES;

export interface HistoryItem {
  /** The round's number. */
  key: string;
  label: string;
  tone: HistoryTone;
}

interface Props {
  /** The newest first. */
  items: readonly HistoryItem[];
  /**
   * Decides what the strip is to assistive tools as well: a button with it, an image without.
   */
  onPress?: () => void;
  accessibilityLabel: string;
}

/** How the last rounds ended. */
export function TableHistoryStrip({ items, onPress, accessibilityLabel }: Props) {
  const { t } = useTranslation();
  const { spacing } = useTheme();
  const rs = useRs();
  const height = rs(HISTORY_CHIP_SIZE);
  // Reanimated's own check for reduced motion is switched off here, which leaves the duration from
  // useMotionDuration to decide how long the zoom lasts.
  const popUp = ZoomIn.duration(useMotionDuration()).easing(motionEasing).reduceMotion(ReduceMotion.Never);
  const row = [styles.row, { gap: spacing.space2 }];
  const content = (
    <>
      <Text variant="diceMicro" numberOfLines={1}>
        {t('casino.last')}
      </Text>
      {/* Only a result that comes while the table is open pops up. */}
      <LayoutAnimationConfig skipEntering>
        {items.slice(0, SHOWN).map(({ key, label, tone }) => (
          <Animated.View key={key} entering={popUp} style={[styles.slot, { maxWidth: rs(44) }]}>
            <HistoryChip label={label} tone={tone} height={height} />
          </Animated.View>
        ))}
      </LayoutAnimationConfig>
    </>
  );
  // Read as a single image with one label, so that a screen reader doesn't stop at every chip.
  if (!onPress) {
    return (
      <View accessible role="img" aria-label={accessibilityLabel} style={row}>
        {content}
      </View>
    );
  }
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      hitSlop={6}
      onPress={onPress}
      style={({ pressed }) => [row, pressed && styles.held]}
    >
      {content}
    </Pressable>
  );
}

/**
 * Longer labels get smaller letters: "7" or "12" has 12, "2.5x" with four characters 10.5, and
 * "10.5x" with five 9.5.
 */
const letters = (length: number) => {
  if (length <= 2) return { fontSize: 12, lineHeight: 14 };
  return length <= 4 ? { fontSize: 10.5, lineHeight: 14 } : { fontSize: 9.5, lineHeight: 12 };
};

/**
 * Stands alone too: it needs a tone, a label and a height that is already scaled, and fills the
 * width of its parent.
 */
export function HistoryChip({ label, tone, height }: Omit<HistoryItem, 'key'> & { height: number }) {
  const { colors, borderRadii } = useTheme();
  const { face, ink } = TONES[tone];
  return (
    <View style={[styles.chip, { height, borderRadius: borderRadii.md, backgroundColor: colors[face] }]}>
      <FitLine
        variant="diceSmall"
        color={ink}
        fontVariant={['tabular-nums']}
        textAlign="center"
        {...letters(label.length)}
      >
        {label}
      </FitLine>
    </View>
  );
}

/**
 * A basis of 0 with equal growth makes the slots equally wide whatever their labels; the maxWidth
 * set in the strip keeps a few results from stretching across the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  held: { opacity: 0.8 },
  slot: { flexGrow: 1, flexShrink: 1, flexBasis: 0 },
  chip: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 2 },
});
