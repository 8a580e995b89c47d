/*
 * Draws a row of equally wide tabs and a pill that slides to the selected one. The selection
 * belongs to the caller: a press only reports the tab's id through onChange, and the pill moves
 * once `active` comes back changed. The container's layout goes to the indicator hook, whose slot
 * width and animated style size and place the pill.
 */
import { Pressable, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

import { useIsDarkAppearance, useRs, useTheme } from '@/theme/theme';
import { pressOnSpace } from '@/ui/buttons/pressOnSpace';
import { useSlidingSegmentIndicator } from '@/ui/inputs/useSlidingSegmentIndicator';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

interface InnerTab<Id extends string> {
  id: Id;
  label: string;
  /**
   * Shown after the label, 0 included, as in "Open · 0"; only undefined leaves it out. The
   * accessible name is the label alone.
   */
  count?: number;
}

interface Props<Id extends string> {
  tabs: readonly InnerTab<Id>[];
  active: Id;
  onChange: (id: Id) => void;
}

/**
 * Goes both to the indicator hook and to the container's style. Were the two to differ, the pill
 * would drift further from its tab with each step to the right.
 */
const GAP = 6;

export function PortfolioInnerTabs<Id extends string>({ tabs, active, onChange }: Props<Id>) {
  const rs = useRs();
  const { spacing } = useTheme();
  // findIndex gives -1 if no tab has the active id; the pill then rests at index 0, though no tab
  // is marked as selected.
  const activeIndex = Math.max(
    0,
    tabs.findIndex(({ id }) => id === active),
  );
  const padding = spacing.space1;
  const { slotWidth, pillStyle, onContainerLayout } = useSlidingSegmentIndicator({
    activeIndex,
    segmentCount: tabs.length,
    padding,
    gap: GAP,
  });
  return (
    <Box
      role="tablist"
      flexDirection="row"
      marginHorizontal="pageGutter"
      borderRadius="lg"
      backgroundColor="neutral100"
      onLayout={onContainerLayout}
      style={{ padding, gap: GAP }}
    >
      {slotWidth > 0 && (
        <Animated.View style={[styles.pill, { top: padding, bottom: padding, left: padding }, pillStyle]}>
          <Pill width={slotWidth} />
        </Animated.View>
      )}
      {tabs.map(({ id, label, count }) => {
        const selected = id === active;
        // One handler for both the press and the space key, so that they can't come to differ.
        const choose = () => onChange(id);
        return (
          <Pressable
            key={id}
            role="tab"
            aria-selected={selected}
            aria-label={label}
            onPress={choose}
            {...pressOnSpace(choose)}
            style={[styles.slot, { minHeight: rs(32), paddingVertical: rs(6) }]}
          >
            <Text
              variant={selected ? 'metaStrong' : 'meta'}
              color={selected ? 'textPrimary' : 'textSecondary'}
              {...LETTER_ROOM}
              numberOfLines={1}
            >
              {count === undefined ? label : `${label} · ${count}`}
            </Text>
          </Pressable>
        );
      })}
    </Box>
  );
}

function Pill({ width }: { width: number }) {
  const { colors } = useTheme();
  return (
    <Box
      flex={1}
      width={width}
      borderRadius="lg"
      backgroundColor={useIsDarkAppearance() ? 'neutral200' : 'surfaceCard'}
      style={[styles.raised, { shadowColor: colors.shadowBase }]}
    />
  );
}

/**
 * The pill takes no touches, so it can't keep a press from the tab that it lies on.
 */
const styles = StyleSheet.create({
  pill: { position: 'absolute', pointerEvents: 'none' },
  raised: { shadowOffset: { width: 0, height: 1 }, shadowOpacity: 0.08, shadowRadius: 2, elevation: 1 },
  slot: { flex: 1, alignItems: 'center', justifyContent: 'center', elevation: 2 }, // above the raised pill
});
