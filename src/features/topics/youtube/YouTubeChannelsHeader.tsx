/** What stands above the list of channels. */
import SquarePlay from 'lucide-react-native/icons/square-play';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';
import { pressedState } from '@/ui/buttons/pressedState';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { useYoutubeCardPalette } from './useYoutubeCardPalette';
import type { UpdatedAgo } from './youtubeFormats';

/**
 * The unit "now" has no entry, because its text takes no count; the header handles it before it
 * looks here.
 */
const UPDATED = {
  minutes: 'youtube.updatedMinutes',
  hours: 'youtube.updatedHours',
  days: 'youtube.updatedDays',
} as const;

/**
 * Without a time both the text and the dot are left out, and the heading takes the whole row. For
 * a unit of "hours" and a count of 3, the text comes from youtube.updatedHours with 3 filled in.
 */
export function YouTubeChannelsHeader({ count, updated }: { count: number; updated: UpdatedAgo | null }) {
  const { t } = useTranslation();
  const rs = useRs();
  const { live } = useYoutubeCardPalette();
  return (
    <Box flexDirection="row" alignItems="center" gap="space2">
      <Text variant="subhead" role="heading" flex={1} {...LETTER_ROOM} numberOfLines={1}>
        {t('youtube.channelsHeading', { count })}
      </Text>
      {updated && (
        <>
          <Text variant="caption" flexShrink={0}>
            {updated.unit === 'now'
              ? t('youtube.updatedNow')
              : t(UPDATED[updated.unit], { count: updated.count })}
          </Text>
          <Box width={rs(6)} height={rs(6)} borderRadius="full" style={{ backgroundColor: live }} />
        </>
      )}
    </Box>
  );
}

export interface YouTubeCategoryChip {
  /** "all", or a category as the servers name it. */
  key: string;
  /**
   * Already translated; it is both the visible text and the name that a screen reader gets.
   */
  label: string;
}

interface ChipsProps {
  chips: readonly YouTubeCategoryChip[];
  /**
   * Compared with the chips' keys, not their labels. If no key matches, no chip is highlighted, so
   * the parent has to fall back to a key that is in the list.
   */
  selected: string;
  onSelect: (key: string) => void;
}

/**
 * The icon goes by position, not by key: the first chip gets it. Whoever builds the list must
 * therefore keep the chip for all channels in front.
 */
export const YouTubeCategoryChips = memo(function YouTubeCategoryChips({
  chips,
  selected,
  onSelect,
}: ChipsProps) {
  const rs = useRs();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={{ gap: rs(8), paddingHorizontal: rs(16) }}
    >
      {chips.map(({ key, label }, at) => (
        <CategoryChip
          key={key}
          label={label}
          hasIcon={at === 0}
          selected={key === selected}
          onPress={() => onSelect(key)}
        />
      ))}
    </ScrollView>
  );
});

interface ChipProps {
  label: string;
  hasIcon: boolean;
  selected: boolean;
  onPress: () => void;
}

/**
 * The border is there in both states and merely turns transparent when the chip isn't selected.
 * Were it removed instead, a chip would change its size on selection and shift the ones after it.
 */
function CategoryChip({ label, hasIcon, selected, onPress }: ChipProps) {
  const rs = useRs();
  const { colors } = useTheme();
  const palette = useYoutubeCardPalette();
  // One colour for icon and text, so that the two change together.
  const ink = selected ? colors.textPrimary : palette.filterChipText;
  return (
    <Pressable role="button" aria-label={label} {...pressedState(selected)} hitSlop={2} onPress={onPress}>
      <Box
        flexDirection="row"
        alignItems="center"
        borderWidth={1}
        borderRadius="full"
        style={{
          minHeight: rs(40),
          gap: rs(6),
          paddingHorizontal: rs(14),
          borderColor: selected ? palette.filterChipSelectedBorder : 'transparent',
          backgroundColor: selected ? palette.filterChipSelected : palette.filterChip,
        }}
      >
        {hasIcon && <SquarePlay size={rs(16)} strokeWidth={2} color={ink} />}
        <Text variant="labelStrong" style={[LETTER_ROOM.style, { color: ink }]} numberOfLines={1}>
          {label}
        </Text>
      </Box>
    </Pressable>
  );
}
