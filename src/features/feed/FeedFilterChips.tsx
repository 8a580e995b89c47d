/*
 * Draws groups of filter chips in one row that scrolls sideways, with an optional control laid
 * over its right end. The parent owns the selection and gets the id of a tapped chip back. On the
 * first layout the row, its content and the selected chip report their sizes separately, and once
 * all three are known the row may scroll once to bring that chip into view.
 */
import { Fragment, memo, type ReactElement, useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { pressedState } from '@/ui/buttons/pressedState';
import { Picture } from '@/ui/Picture';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

export const FEED_FILTER_CHIP_HEIGHT = 40;

export interface FeedFilterChipItem {
  /** Null clears the selection. */
  id: string | null;
  /**
   * Also what a screen reader says for the chip, so the icon needs no name of its own.
   */
  label: string;
  icon?: ReactElement;
  /** A small glyph, not a picture. */
  glyph?: boolean;
  /**
   * Its red colours appear only while the chip is selected; unselected it looks like the others.
   */
  live?: boolean;
}

export interface FeedFilterChipGroup {
  key: string;
  /**
   * An empty group is dropped before the dividers are placed, so it leaves neither a line at the
   * start nor two in a row.
   */
  chips: readonly FeedFilterChipItem[];
}

interface Props {
  groups: readonly FeedFilterChipGroup[];
  selectedId: string | null;
  onSelect: (id: string | null) => void;
  /** Stays at the row's right end, over the chips. */
  trailing?: ReactElement;
}

const EDGE = 16;
/**
 * Wider than the plain edge, so that the last chip can be scrolled out from under the trailing
 * control.
 */
const TRAILING_EDGE = 64;
/**
 * Used twice and to be kept equal: as padding under the chips and as the bottom of the layer over
 * them, which so covers the chips' height alone.
 */
const BELOW = 12;
const GAP = 8;

/** The filters of a page in one row. Which group a chip is in shows by the lines between them. */
export const FeedFilterChips = memo(function FeedFilterChips({
  groups,
  selectedId,
  onSelect,
  trailing,
}: Props) {
  const right = trailing ? TRAILING_EDGE : EDGE;
  const selection = useSelectionInView(right);
  return (
    <View>
      <ScrollView
        ref={selection.scroller}
        horizontal
        showsHorizontalScrollIndicator={false}
        onLayout={({ nativeEvent }) => selection.measured({ visible: nativeEvent.layout.width })}
        onContentSizeChange={(content) => selection.measured({ content })}
        contentContainerStyle={{ gap: GAP, paddingLeft: EDGE, paddingRight: right, paddingBottom: BELOW }}
      >
        {groups
          .filter(({ chips }) => chips.length > 0)
          .map(({ key, chips }, at) => (
            <Fragment key={key}>
              {at > 0 && <GroupDivider />}
              {chips.map((chip) => (
                <View
                  key={chip.id ?? '__all__'}
                  onLayout={({ nativeEvent: { layout } }) => {
                    // The fragments add no view, so x is counted from the start of the scrolled
                    // content, with the left edge included: the first chip is at 16. Wrapping a
                    // group in a view would break the scroll sum.
                    if (chip.id === selectedId) selection.measured({ chip: layout });
                  }}
                >
                  <FilterChip
                    chip={chip}
                    selected={chip.id === selectedId}
                    onPress={() => onSelect(chip.id)}
                  />
                </View>
              ))}
            </Fragment>
          ))}
      </ScrollView>
      {trailing && (
        <View style={styles.over}>
          <View style={styles.trailing}>{trailing}</View>
          <Box width={EDGE} backgroundColor="surfacePage" />
        </View>
      )}
    </View>
  );
});

// Browsers take "box-none" from style sheets alone; written in place, the row would swallow the taps on the chips.
const styles = StyleSheet.create({
  over: {
    position: 'absolute',
    top: 0,
    bottom: BELOW,
    left: EDGE,
    right: 0,
    flexDirection: 'row',
    pointerEvents: 'box-none',
  },
  trailing: { flex: 1, pointerEvents: 'box-none' },
});

/**
 * Zero or null stands for what hasn't been measured yet.
 */
interface Measured {
  visible: number;
  content: number;
  chip: { x: number; width: number } | null;
}

/** Scrolls to the chip that is selected at first, once all is measured, and never again. */
function useSelectionInView(rightEdge: number) {
  const scroller = useRef<ScrollView>(null);
  // Kept in refs because nothing drawn depends on it; state would render the row again for each
  // size that comes in.
  const sizes = useRef<Measured>({ visible: 0, content: 0, chip: null });
  const done = useRef(false);
  return {
    scroller,
    // The sizes may come in any order. Each call adds its part, and the work waits until none is
    // missing.
    measured: (size: Partial<Measured>) => {
      if (done.current) return;
      sizes.current = { ...sizes.current, ...size };
      const { visible, content, chip } = sizes.current;
      if (!chip || visible === 0 || content === 0) return;
      // Set even if no scroll turns out to be needed, so a chip the user picks later doesn't make
      // the row jump.
      done.current = true;
      if (chip.x + chip.width <= visible - rightEdge) return;
      // Puts the chip one edge from the left, but not past the end of the content. With 360
      // visible of 900 and a right edge of 64, a chip at 200 of width 90 ends at 290, within 296,
      // and stays; one at 400 scrolls to 384; one at 700 would want 684 and gets 540.
      const x = Math.min(Math.max(0, content - visible), chip.x - EDGE);
      scroller.current?.scrollTo({ x, animated: false });
    },
  };
}

const GroupDivider = () => (
  <Box testID="feed-filter-divider" width={1} marginVertical="space2" backgroundColor="surfaceDivider" />
);

const LOOKS = {
  live: { backgroundColor: 'no50', borderColor: 'no500' },
  selected: { backgroundColor: 'brand50', borderColor: 'brand600' },
  plain: { backgroundColor: 'surfaceCard', borderColor: 'borderDefault' },
} as const;

function FilterChip({
  chip: { label, icon, glyph = false, live = false },
  selected,
  onPress,
}: {
  chip: FeedFilterChipItem;
  selected: boolean;
  onPress: () => void;
}) {
  // Padding before the content: 14 if the label stands alone, 10 before a glyph or on a live chip
  // with an icon, 8 before a picture.
  const left = !icon ? 14 : glyph || live ? 10 : 8;
  return (
    <Pressable role="button" aria-label={label} {...pressedState(selected)} hitSlop={2} onPress={onPress}>
      <Box
        flexDirection="row"
        alignItems="center"
        gap="space2"
        minHeight={FEED_FILTER_CHIP_HEIGHT}
        borderWidth={1}
        borderRadius="full"
        {...LOOKS[selected ? (live ? 'live' : 'selected') : 'plain']}
        style={{ paddingLeft: left, paddingRight: 14, paddingVertical: 6 }}
      >
        {icon}
        <Text variant="labelStrong" color="textPrimary" {...LETTER_ROOM} numberOfLines={1}>
          {label}
        </Text>
      </Box>
    </Pressable>
  );
}

export const FeedFilterChipTrophy = () => <Icon name="trophy" size={16} stroke={2} color="textSecondary" />;

interface LogoProps {
  imageUrl?: string | null;
  testID?: string;
  fallbackTestID?: string;
}

/**
 * Picture and fallback share this size, so the chip keeps its width when the picture fails. With 6
 * of padding above and below it needs 34, less than the chip's least height of 40.
 */
const LOGO = { width: 22, height: 22 };

/** A trophy where there is no picture. */
export const FeedFilterChipLogo = ({
  imageUrl,
  testID = 'feed-filter-logo',
  fallbackTestID = 'feed-filter-logo-fallback',
}: LogoProps) => (
  <Picture
    testID={testID}
    uri={imageUrl}
    fit="contain"
    style={LOGO}
    fallback={
      <Box testID={fallbackTestID} {...LOGO} alignItems="center" justifyContent="center">
        <FeedFilterChipTrophy />
      </Box>
    }
  />
);
