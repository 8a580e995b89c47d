/*
 * Draws small starred badges on an order, one for each automatic sell that the orderFilters checks
 * find on it. The two checks are independent, so an order may carry both pills, one or none.
 */
import type { OrderRow } from '@/market/types';
import { hasBookProfit, hasStopLoss } from '@/orders/orderFilters';
import { useRs } from '@/theme/theme';
import { Box, Icon, Text } from '@/ui/primitives';

/**
 * The keys also make up the type of the pill's `kind`, so a new entry here is accepted as a kind
 * without further typing.
 */
const LOOKS = {
  bookProfit: { text: 'BP', background: 'brand50', color: 'brand700' },
  stopLoss: { text: 'SL', background: 'actionNo50', color: 'actionNo700' },
} as const;

/** The two abbreviations are the same in every language. */
export function AutomationPill({ kind }: { kind: keyof typeof LOOKS }) {
  const rs = useRs();
  const { text, background, color } = LOOKS[kind];
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space1"
      borderRadius="full"
      backgroundColor={background}
      style={{ paddingHorizontal: rs(7), paddingVertical: rs(3) }}
    >
      <Icon name="star" size={rs(10)} stroke={2} color={color} />
      <Text variant="microStrong" color={color}>
        {text}
      </Text>
    </Box>
  );
}

/** The sells that the server will place by itself for an order's shares. */
export function AutomationPills({ order }: { order: OrderRow }) {
  // Leaving early keeps an empty Box out of the parent's row, where it would still take up a gap.
  if (!hasBookProfit(order) && !hasStopLoss(order)) return null;
  return (
    <Box flexDirection="row" gap="space1" flexShrink={0}>
      {hasBookProfit(order) && <AutomationPill kind="bookProfit" />}
      {hasStopLoss(order) && <AutomationPill kind="stopLoss" />}
    </Box>
  );
}
