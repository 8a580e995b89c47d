/*
 * Shows an order's status on one line: a coloured dot, the status word and the matched count out
 * of the total. The word and the dot take their colour from the same table, while the counts keep
 * the caption's own.
 */
import { useTranslation } from 'react-i18next';

import type { TextKey } from '@/i18n/types';
import { formatGrouped } from '@/market/money';
import type { OrderStatusKind } from '@/market/orders';
import type { ColorToken } from '@/theme/palette';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

/**
 * Shared with OrderStatusPill, so a changed text key alters both places.
 */
export const ORDER_STATUS_TEXT = {
  matched: 'common.matched',
  sold: 'trading.sold',
  partial: 'common.partial',
  unmatched: 'common.unmatched',
  cancelled: 'common.cancelled',
  partialCancelled: 'common.partialCancelled',
} as const satisfies Record<OrderStatusKind, TextKey>;

/**
 * The Record type demands a colour for each status, so a new kind fails to compile until it has
 * one here.
 */
const COLORS: Record<OrderStatusKind, ColorToken> = {
  matched: 'yes700',
  sold: 'textSecondary',
  partial: 'warning700',
  unmatched: 'warning700',
  cancelled: 'textSecondary',
  partialCancelled: 'warning700',
};

interface Props {
  kind: OrderStatusKind;
  /**
   * Both counts are written whatever the kind, so an untouched order of ten reads "0 / 10".
   */
  matched: number;
  total: number;
}

/** How an order stands: "Partial · 6 / 10". */
export function OrderStatusLine({ kind, matched, total }: Props) {
  const { t } = useTranslation();
  return (
    <Box flexDirection="row" alignItems="center" gap="space1">
      <Box width={6} height={6} borderRadius="full" backgroundColor={COLORS[kind]} flexShrink={0} />
      <Text variant="caption" fontVariant={['tabular-nums']} flexShrink={1} {...LETTER_ROOM}>
        <Text variant="captionStrong" color={COLORS[kind]}>
          {t(ORDER_STATUS_TEXT[kind])}
        </Text>
        {` · ${formatGrouped(matched)} / ${formatGrouped(total)}`}
      </Text>
    </Box>
  );
}
