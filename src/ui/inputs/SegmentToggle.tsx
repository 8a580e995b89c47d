/*
 * Lays out segments of equal width and places a coloured block behind the chosen one. The block is
 * positioned absolutely, so its width and offset are computed here: from the measured track, or
 * from `compactWidth` when that is given. The offset goes through `useSlide`, whose style moves
 * the block. The choice itself belongs to the owner, who gets `onChoose` and passes `chosen` back.
 */
import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';

import { pressedState } from '../buttons/pressedState';
import { LETTER_ROOM, Text } from '../primitives';
import { useSlide } from './useSlidingSegmentIndicator';

/**
 * Used by the styles as well as by the arithmetic for the block. Neither is scaled with `rs`, and
 * both uses must agree, or the block drifts off its segment.
 */
const GAP = 4;
const INSET = 4;

interface Props<Option extends { value: string }> {
  caption: string;
  options: readonly Option[];
  chosen: Option['value'];
  onChoose: (value: Option['value']) => void;
  /** For those who hear it. */
  labelOf: (option: Option) => string;
  draw: (option: Option, ink: ColorToken) => ReactNode;
  /** Above the caption, in design pixels. */
  marginTop: number;
  /** The container gives the margins at the sides. */
  embedded: boolean;
  /** Beside the caption, each segment so wide in design pixels. */
  compactWidth?: number;
}

/** A few choices in one track, with a block that slides to the chosen one. */
export function SegmentToggle<Option extends { value: string }>({
  caption,
  options,
  chosen,
  onChoose,
  labelOf,
  draw,
  marginTop,
  embedded,
  compactWidth,
}: Props<Option>) {
  const rs = useRs();
  const { borderRadii, colors, spacing } = useTheme();
  // Stays 0 until the first layout, and for good when compact, where nothing is measured.
  const [trackWidth, setTrackWidth] = useState(0);

  const compact = compactWidth !== undefined;
  // What the segments share: a track of 300 with three options leaves 300 - 8 - 8 = 284, so each
  // is about 94.7 wide. Before the layout this is negative, which the next line turns into 0.
  const room = trackWidth - 2 * INSET - (options.length - 1) * GAP;
  const width = compact ? rs(compactWidth) : Math.max(0, room / options.length);
  const place = options.findIndex(({ value }) => value === chosen);
  // The distance from the first segment, as the block's `left` already covers the inset. With
  // segments of 90, the third lies at 2 * (90 + 4) = 188. While the width is unknown there is no
  // place to give, hence null.
  const highlight = useSlide(width > 0 ? place * (width + GAP) : null, options.length);

  const title = (
    <Text
      variant="micro"
      color="textSecondary"
      textTransform="uppercase"
      letterSpacing={0.4}
      {...LETTER_ROOM}
      numberOfLines={1}
      flexShrink={1}
    >
      {caption}
    </Text>
  );
  // The block comes before the segments so that it is painted behind their content.
  const track = (
    <View
      testID="track"
      onLayout={compact ? undefined : ({ nativeEvent }) => setTrackWidth(nativeEvent.layout.width)}
      style={[
        styles.track,
        { borderRadius: borderRadii.lg, backgroundColor: colors.surfaceInput },
        compact && styles.atEnd,
      ]}
    >
      {width > 0 && (
        <Animated.View
          testID="highlight"
          style={[
            styles.highlight,
            { width, borderRadius: borderRadii.md, backgroundColor: colors.brand600 },
            highlight,
          ]}
        />
      )}
      {options.map((option) => {
        const selected = option.value === chosen;
        return (
          <Pressable
            key={option.value}
            role="button"
            {...pressedState(selected)}
            aria-label={labelOf(option)}
            hitSlop={4}
            onPress={() => onChoose(option.value)}
            style={[styles.segment, compact ? { width, minHeight: rs(36) } : styles.share]}
          >
            {draw(option, selected ? 'textOnBrand' : 'textBody')}
          </Pressable>
        );
      })}
      {/* Laid over the track: a border of the track itself would take width from the segments alone. */}
      <View style={[styles.border, { borderColor: colors.borderDefault, borderRadius: borderRadii.lg }]} />
    </View>
  );

  if (compact) {
    return (
      <View style={[styles.line, { gap: spacing.space3 }]}>
        {title}
        {track}
      </View>
    );
  }
  return (
    <View style={{ marginTop: rs(marginTop) }}>
      <View style={{ paddingHorizontal: embedded ? 0 : rs(24), paddingBottom: rs(6) }}>{title}</View>
      <View style={{ marginHorizontal: embedded ? 0 : spacing.pageGutter }}>{track}</View>
    </View>
  );
}

/**
 * `share` needs its `flex: 1`: it makes the segments equally wide whatever they draw, which the
 * computed width takes for granted.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center' },
  track: { flexDirection: 'row', gap: GAP, padding: INSET },
  atEnd: { marginLeft: 'auto', flexShrink: 0 },
  highlight: { position: 'absolute', top: INSET, bottom: INSET, left: INSET, pointerEvents: 'none' },
  segment: { alignItems: 'center', justifyContent: 'center' },
  share: { flex: 1, minHeight: 44 },
  border: { ...StyleSheet.absoluteFill, borderWidth: 1, pointerEvents: 'none' },
});
