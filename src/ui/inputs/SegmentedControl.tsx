/*
 * Renders equal segments as tabs, with an indicator behind them that is either a filled pill or a
 * short bar at the lower edge. The container's layout goes to `useSlidingSegmentIndicator`, which
 * returns the width of a segment and the style that moves the indicator; until that width is above
 * 0, no indicator is drawn. The choice is the owner's: a press calls `onChange`, and the marks
 * change once the new `value` comes back.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { useIsDarkAppearance, useRs, useTheme } from '@/theme/theme';

import { pressOnSpace } from '../buttons/pressOnSpace';
import { LETTER_ROOM, Text } from '../primitives';
import { useSlidingSegmentIndicator } from './useSlidingSegmentIndicator';

export interface SegmentOption<V extends string = string> {
  value: V;
  label: string;
}

interface Props<V extends string> {
  options: readonly SegmentOption<V>[];
  value: V;
  onChange: (value: V) => void;
  density?: 'default' | 'compact';
  /** Fills the indicator with the brand's colour. */
  accent?: boolean;
  variant?: 'pill' | 'underline';
}

/**
 * Design pixels, scaled by `rs` where they are used. `corner` is `pillCorner` plus `inset` (16 + 3
 * = 19, 10 + 2 = 12), which keeps the curves of pill and container parallel; change them together.
 */
const SIZES = {
  default: { height: 36, inset: 3, gap: 2, corner: 19, pillCorner: 16, vertical: 9, horizontal: 6 },
  compact: { height: 28, inset: 2, gap: 1, corner: 12, pillCorner: 10, vertical: 5, horizontal: 4 },
};
/**
 * Replaces the text variant's own size when compact.
 */
const SMALL_LABEL = { fontSize: 11, lineHeight: 14 };

/** A row of equal segments, one of them chosen, with an indicator that slides to it. */
export function SegmentedControl<V extends string>({
  options,
  value,
  onChange,
  density = 'default',
  accent = false,
  variant = 'pill',
}: Props<V>) {
  const { colors } = useTheme();
  const rs = useRs();
  const dark = useIsDarkAppearance();
  const sizes = SIZES[density];
  const underline = variant === 'underline';
  // The underline variant has no padding, so its bar sits right at the container's edge.
  const inset = underline ? 0 : rs(sizes.inset);
  const gap = rs(underline ? 2 : sizes.gap);
  // `inset` and `gap` must be the very values that the container's style gets below, or the
  // indicator and the segments would part. A `value` that isn't among the options gives -1, raised
  // to 0: the indicator then rests at the first segment, though no label is marked as chosen.
  const { slotWidth, pillStyle, onContainerLayout } = useSlidingSegmentIndicator({
    activeIndex: Math.max(
      0,
      options.findIndex((option) => option.value === value),
    ),
    segmentCount: options.length,
    padding: inset,
    gap,
  });

  // Centred in the first slot: with a slot of 100 and a bar of 20 it starts at 40. `pillStyle`,
  // later in the style list, takes it to the chosen one.
  const bar = {
    bottom: 0,
    left: (slotWidth - rs(20)) / 2,
    width: rs(20),
    height: rs(3),
    borderRadius: rs(2),
    backgroundColor: colors.textPrimary,
  };
  const pill = {
    top: inset,
    bottom: inset, // and not a height: with the system's larger letters the segments grow
    left: inset,
    width: slotWidth,
    borderRadius: rs(sizes.pillCorner),
    backgroundColor: accent ? colors.brand600 : dark ? colors.neutral200 : colors.surfaceCard,
    shadowColor: colors.shadowBase,
    shadowOffset: { width: 0, height: 1 },
    shadowOpacity: 0.08,
    shadowRadius: 2,
    elevation: 1,
  };
  // `accent` is asked first because its pill is filled with brand600, on which the default ink of
  // the same colour would vanish.
  const chosenInk = accent ? 'textOnBrand' : underline ? 'textPrimary' : 'brand600';

  return (
    <View
      testID="segments"
      role="tablist"
      onLayout={onContainerLayout}
      style={{
        width: '100%',
        flexDirection: 'row',
        padding: inset,
        gap,
        borderRadius: underline ? 0 : rs(sizes.corner),
        backgroundColor: underline ? 'transparent' : colors.neutral100,
      }}
    >
      {/* Android lifts by its shadow what stands in one place, so the indicator has a place of its own behind the segments. */}
      <View collapsable={false} style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}>
        {slotWidth > 0 && (
          <Animated.View
            testID="indicator"
            style={[{ position: 'absolute' }, underline ? bar : pill, pillStyle]}
          />
        )}
      </View>
      {options.map((option) => {
        // Compared by value and not by index, so the values have to be unique; they serve as keys
        // too.
        const chosen = option.value === value;
        const choose = () => onChange(option.value);
        return (
          <Pressable
            key={option.value}
            role="tab"
            aria-selected={chosen}
            aria-label={option.label}
            hitSlop={4}
            onPress={choose}
            {...pressOnSpace(choose)}
            style={{
              flex: 1,
              alignItems: 'center',
              justifyContent: 'center',
              minHeight: rs(sizes.height),
              paddingVertical: rs(sizes.vertical),
              paddingHorizontal: rs(sizes.horizontal),
              borderRadius: rs(sizes.pillCorner),
            }}
          >
            <Text
              variant={chosen ? 'captionBold' : 'captionStrong'}
              color={chosen ? chosenInk : 'textSecondary'}
              {...(density === 'compact' && {
                fontSize: rs(SMALL_LABEL.fontSize),
                lineHeight: rs(SMALL_LABEL.lineHeight),
              })}
              {...LETTER_ROOM}
              numberOfLines={1}
              maxFontSizeMultiplier={1.15} // segments are as wide as the screen lets them be
            >
              {option.label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}
