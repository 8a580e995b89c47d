/*
 * Shows an order's status as a rounded pill without any counts. The wording is borrowed from
 * OrderStatusLine, but the colours are its own, and a check mark appears for `matched` alone.
 */
import { useTranslation } from 'react-i18next';

import type { OrderStatusKind } from '@/market/orders';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { ORDER_STATUS_TEXT } from './OrderStatusLine';

/**
 * Kept apart from the colours in OrderStatusLine: `partial` is `secondary700` here and
 * `warning700` there, so recolouring one leaves the other as it was. Each kind needs an entry, or
 * the Record type fails to compile.
 */
const LOOKS: Record<OrderStatusKind, { background: ColorToken; color: ColorToken }> = {
  matched: { background: 'yes50', color: 'yes700' },
  partial: { background: 'secondary50', color: 'secondary700' },
  unmatched: { background: 'warning50', color: 'warning700' },
  cancelled: { background: 'neutral100', color: 'textSecondary' },
  partialCancelled: { background: 'warning50', color: 'warning700' },
  sold: { background: 'neutral100', color: 'textSecondary' },
};

export function OrderStatusPill({ kind }: { kind: OrderStatusKind }) {
  const { t } = useTranslation();
  const rs = useRs();
  const { background, color } = LOOKS[kind];
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      alignSelf="flex-start"
      gap="space1"
      borderRadius="full"
      backgroundColor={background}
      style={{ paddingHorizontal: rs(9), paddingVertical: rs(4) }}
    >
      {kind === 'matched' && <Icon name="check" size={rs(12)} stroke={2.5} color={color} />}
      <Text variant="captionStrong" color={color} {...LETTER_ROOM}>
        {t(ORDER_STATUS_TEXT[kind])}
      </Text>
    </Box>
  );
}
