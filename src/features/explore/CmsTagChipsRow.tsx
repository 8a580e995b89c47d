/*
 * Draws a row of tabs that scrolls sideways and reports a press with the whole tag. It keeps no
 * selection of its own: the caller changes `activeId` and the row draws the mark from it.
 */
import { Pressable, ScrollView } from 'react-native';

import type { CategoryChip } from '@/features/topics/categoryChips';
import { useRs, useTheme } from '@/theme/theme';
import { pressOnSpace } from '@/ui/buttons/pressOnSpace';
import { LETTER_ROOM, Text } from '@/ui/primitives';

/** In design units; the pages below make room for it. */
export const CMS_TAG_CHIPS_ROW_HEIGHT = 40;

interface Props {
  tags: readonly CategoryChip[];
  /**
   * Without it no tab is selected, since no tag's id equals undefined.
   */
  activeId?: string;
  onTagPress?: (tag: CategoryChip) => void;
}

/** Topics that the editors put forward. */
export function CmsTagChipsRow({ tags, activeId, onTagPress }: Props) {
  // The row's height is the sum of what is set below: 6 + 28 + 6 = 40 design units, the exported
  // constant. Change them together, or the pages leave the wrong room.
  const rs = useRs();
  const { borderRadii, colors, spacing } = useTheme();
  // Stands after the hooks, so that they run in the same order whether or not there are tags.
  if (tags.length === 0) return null;
  return (
    <ScrollView
      horizontal
      directionalLockEnabled
      showsHorizontalScrollIndicator={false}
      role="tablist"
      contentContainerStyle={{ gap: rs(6), paddingVertical: rs(6), paddingHorizontal: spacing.pageGutter }}
    >
      {tags.map((tag) => {
        const selected = tag.id === activeId;
        // One handler for both touch and the space key, so the two can't come to differ.
        const press = () => onTagPress?.(tag);
        return (
          <Pressable
            key={tag.id}
            role="tab"
            aria-selected={selected}
            hitSlop={6}
            onPress={press}
            {...pressOnSpace(press)}
            style={{
              height: rs(28),
              justifyContent: 'center',
              paddingHorizontal: spacing.space3,
              borderRadius: borderRadii.md,
              backgroundColor: selected ? colors.secondary50 : undefined,
            }}
          >
            <Text
              variant="label"
              lineHeight={rs(17)}
              fontFamily={selected ? 'PlusJakartaSans_600SemiBold' : 'PlusJakartaSans_500Medium'}
              color={selected ? 'secondary600' : 'textSecondary'}
              {...LETTER_ROOM}
              numberOfLines={1}
            >
              {tag.label}
            </Text>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}
