/*
 * Draws a row, scrolling sideways, of filter chips followed by a button that names the current
 * order. It keeps no state: the parent passes filter and sort in, hears of taps through the two
 * callbacks, and the row changes when new props come back.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView } from 'react-native';

import type { TextKey } from '@/i18n/types';
import { CATEGORY_LIST_FILTERS, type CategoryListFilter, type CategoryListSort } from '@/market/categoryList';
import { useRs, useTheme } from '@/theme/theme';
import { pressedState } from '@/ui/buttons/pressedState';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

/**
 * Checked against the filter type, so a filter added there without a label here fails to compile;
 * the constant keys also keep the translation keys exact.
 */
const FILTER_LABELS = {
  all: 'explore.filterAll',
  closing_soon: 'explore.filterClosingSoon',
  high_volume: 'explore.filterHighVolume',
} as const satisfies Record<CategoryListFilter, TextKey>;

const SORT_LABELS = {
  trending: 'explore.sortTrending',
  volume: 'explore.sortVolume',
  newest: 'explore.sortNewest',
  closing: 'explore.sortClosing',
} as const satisfies Record<CategoryListSort, TextKey>;

interface Props {
  filter: CategoryListFilter;
  sort: CategoryListSort;
  /**
   * Called on every tap of a chip, also of the one already selected.
   */
  onFilterChange: (filter: CategoryListFilter) => void;
  /**
   * Carries no order: the tap just asks for a choice, and the parent passes the chosen one back as
   * sort.
   */
  onSortPress: () => void;
}

/** Which markets a topic's list shows, and in which order. */
export function CategoryMarketListControls({ filter, sort, onFilterChange, onSortPress }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { spacing } = useTheme();
  const sortLabel = t(SORT_LABELS[sort]);
  // Shared by the filters and the sort button, so that they stay equal in height and shape.
  // Colours are left out because they depend on the selection.
  const chip = {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 'space1',
    paddingHorizontal: 'space3',
    height: rs(32),
    borderWidth: 1,
    borderRadius: 'full',
  } as const;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={{ gap: spacing.space2, paddingHorizontal: spacing.pageGutter }}
    >
      {CATEGORY_LIST_FILTERS.map((id) => {
        // Background, border, text colour and the pressed state for screen readers all hang on
        // this one comparison, so they can't disagree.
        const selected = id === filter;
        return (
          <Pressable
            key={id}
            role="button"
            {...pressedState(selected)}
            hitSlop={6}
            onPress={() => onFilterChange(id)}
          >
            <Box
              {...chip}
              backgroundColor={selected ? 'secondary50' : 'surfaceCard'}
              borderColor={selected ? 'secondary200' : 'borderDefault'}
            >
              <Text
                variant="captionStrong"
                color={selected ? 'secondary600' : 'textSecondary'}
                {...LETTER_ROOM}
                numberOfLines={1}
              >
                {t(FILTER_LABELS[id])}
              </Text>
            </Box>
          </Pressable>
        );
      })}
      <Pressable
        role="button"
        aria-label={t('explore.sortA11y', { sort: sortLabel })}
        hitSlop={6}
        onPress={onSortPress}
      >
        <Box {...chip} backgroundColor="surfaceCard" borderColor="borderDefault">
          <Icon name="sliders" size={rs(14)} color="textSecondary" />
          <Text variant="captionStrong" color="textPrimary" {...LETTER_ROOM} numberOfLines={1}>
            {sortLabel}
          </Text>
          <Icon name="chevDown" size={rs(14)} color="textSecondary" />
        </Box>
      </Pressable>
    </ScrollView>
  );
}
