/*
 * Draws a sideways-scrolling row of filter chips, each with its label and, once known, its number
 * of orders. The selection lives with the caller: a press only reports the filter, and the chip
 * changes when the new `selected` comes back.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView } from 'react-native';

import type { TextKey } from '@/i18n/types';
import type { OrderFilterId } from '@/orders/orderFilters';
import { useRs } from '@/theme/theme';
import { pressedState } from '@/ui/buttons/pressedState';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { usePillRadius } from './usePillRadius';

/**
 * The `satisfies` check makes a missing filter or an unknown text key a type error. The order of
 * the keys matters too, as the chips are drawn from it.
 */
const LABELS = {
  all: 'common.all',
  matched: 'common.matched',
  unmatched: 'common.unmatched',
  cancelled: 'common.cancelled',
  bookProfit: 'trading.bookProfit',
  stopLoss: 'trading.stopLoss',
} as const satisfies Record<OrderFilterId, TextKey>;

/** In the order in which they stand. */
export const ORDER_FILTERS = Object.keys(LABELS) as OrderFilterId[];

interface Props {
  /** Null until the orders are known: a 0 would say that there are none. */
  counts: Record<OrderFilterId, number> | null;
  /**
   * Exactly one filter is selected at a time, and "no filter" is the `all` entry rather than null.
   */
  selected: OrderFilterId;
  onSelect: (filter: OrderFilterId) => void;
}

export function OrderFilterChips({ counts, selected, onSelect }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // One call serves the whole row: each chip reports its layout to the same handler and takes the
  // same radius, so they are all rounded alike.
  const { radius, onLayout } = usePillRadius(rs(13));
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={{ gap: 8 }}>
      {ORDER_FILTERS.map((filter) => {
        const isSelected = filter === selected;
        return (
          <Pressable
            key={filter}
            role="button"
            {...pressedState(isSelected)}
            hitSlop={CHIP_SLOP}
            onPress={() => onSelect(filter)}
          >
            <Box
              onLayout={onLayout}
              borderWidth={1}
              borderColor={isSelected ? 'secondary200' : 'transparent'}
              backgroundColor={isSelected ? 'secondary50' : 'neutral100'}
              paddingHorizontal="space3"
              style={{ borderRadius: radius, paddingVertical: rs(6) }}
            >
              <Text
                variant="captionStrong"
                color={isSelected ? 'secondary700' : 'textSecondary'}
                fontVariant={['tabular-nums']}
                {...LETTER_ROOM}
                numberOfLines={1}
              >
                {t(LABELS[filter])}
                {counts && ` · ${counts[filter]}`}
              </Text>
            </Box>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

/**
 * The 4 at the right of one chip and the 4 at the left of the next fill the gap of 8 exactly, so
 * touch areas meet without overlapping. Widen the gap before widening these.
 */
const CHIP_SLOP = { top: 8, bottom: 8, left: 4, right: 4 };
