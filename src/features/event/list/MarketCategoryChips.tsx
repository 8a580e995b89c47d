/*
 * Draws a scrolling row of category chips and reports the id of the one pressed. It keeps no
 * choice of its own: the parent passes value, takes the new id from onChange and passes it back,
 * and only then does the highlight move.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';
import { pressedState } from '@/ui/buttons/pressedState';
import { Reach } from '@/ui/buttons/Reach';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { MarketCategory } from './marketCategories';

interface Props {
  categories: readonly MarketCategory[];
  /** The id of the chosen one. */
  value: string;
  onChange: (id: string) => void;
}

/** Narrows an event's markets to one category. */
export function MarketCategoryChips({ categories, value, onChange }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { spacing } = useTheme();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={{ flexGrow: 0 }}
      contentContainerStyle={{ gap: 8, paddingHorizontal: spacing.pageGutter, paddingVertical: 4 }}
    >
      {categories.map(({ id, label, i18nKey }) => {
        // A value that matches no category leaves all chips unmarked. Pressing the chosen chip
        // calls onChange again with the same id, so the parent must be able to take a repeat.
        const selected = id === value;
        // A category with an i18nKey is shown in the user's language; its label is used only where
        // there is no key.
        return (
          <Pressable
            key={id}
            role="button"
            {...pressedState(selected)}
            hitSlop={4}
            onPress={() => onChange(id)}
          >
            <Reach />
            <Box
              height={rs(32)}
              justifyContent="center"
              paddingHorizontal="space3"
              borderRadius="full"
              backgroundColor={selected ? 'neutral900' : 'surfaceInput'}
            >
              <Text
                variant="captionStrong"
                color={selected ? 'surfacePage' : 'textPrimary'}
                {...LETTER_ROOM}
                numberOfLines={1}
              >
                {i18nKey ? t(i18nKey) : label}
              </Text>
            </Box>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}
