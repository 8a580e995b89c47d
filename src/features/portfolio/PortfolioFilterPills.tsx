import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView } from 'react-native';

import type { TextKey } from '@/i18n/types';
import { pressOnSpace } from '@/ui/buttons/pressOnSpace';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { PortfolioOrderFilter } from './usePortfolioOrderPages';

const LABELS = {
  all: 'common.all',
  matched: 'portfolio.matchedOrders',
  unmatched: 'portfolio.unmatchedOrders',
} as const satisfies Record<PortfolioOrderFilter, TextKey>;

const FILTERS = Object.keys(LABELS) as PortfolioOrderFilter[];

interface Props {
  filter: PortfolioOrderFilter;
  setFilter: (filter: PortfolioOrderFilter) => void;
}

export function PortfolioFilterPills({ filter, setFilter }: Props) {
  const { t } = useTranslation();
  return (
    <ScrollView horizontal role="tablist" showsHorizontalScrollIndicator={false} contentContainerStyle={ROW}>
      {FILTERS.map((id) => {
        const selected = id === filter;
        const choose = () => setFilter(id);
        return (
          <Pressable
            key={id}
            role="tab"
            aria-selected={selected}
            hitSlop={PILL_SLOP}
            onPress={choose}
            {...pressOnSpace(choose)}
          >
            <Box
              paddingHorizontal="space4"
              paddingVertical="space2"
              borderRadius="full"
              borderWidth={1}
              borderColor={selected ? 'secondary100' : 'borderDefault'}
              backgroundColor={selected ? 'secondary50' : 'surfaceInput'}
            >
              <Text
                variant="captionStrong"
                color={selected ? 'secondary700' : 'textSecondary'}
                {...LETTER_ROOM}
                numberOfLines={1}
              >
                {t(LABELS[id])}
              </Text>
            </Box>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

const ROW = { gap: 6, paddingTop: 8, paddingBottom: 12, paddingHorizontal: 16 };
const PILL_SLOP = { top: 6, bottom: 6 };
