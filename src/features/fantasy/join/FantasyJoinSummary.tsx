/*
 * Shows the price above the join button from a finished quote: one line for a free contest,
 * otherwise the fee of one entry and the total.
 */
import { useTranslation } from 'react-i18next';

import { Box, Text } from '@/ui/primitives';

import { formatFantasyMinor, type Minor } from '../data/contests';
import type { FantasyJoinQuote } from '../data/entries';

interface Props {
  quote: FantasyJoinQuote;
  /**
   * For one entry; the total is taken from the quote and not worked out here.
   */
  feeMinor: Minor;
  /** Of teams. */
  count: number;
}

/** What an entry costs, and what all of them do. */
export function FantasyJoinSummary({ quote, feeMinor, count }: Props) {
  const { t } = useTranslation();
  if (quote.free) return <Line label={t('fantasy.entryFeeLabel')} value={t('fantasy.freeEntry')} bold />;
  // With 3 teams " × 3" follows the fee. With one team, or none ticked yet, the fee stands alone.
  const times = count > 1 ? ` × ${count}` : '';
  return (
    <Box gap="space1">
      <Line label={t('fantasy.entryFeeLabel')} value={formatFantasyMinor(feeMinor) + times} />
      <Line label={t('fantasy.toPay')} value={formatFantasyMinor(quote.totalMinor)} bold />
    </Box>
  );
}

/**
 * The value keeps its width while a long label gives way.
 */
function Line({ label, value, bold = false }: { label: string; value: string; bold?: boolean }) {
  const variant = bold ? 'bodyStrong' : 'caption';
  return (
    <Box flexDirection="row" justifyContent="space-between" gap="space3">
      <Text variant={variant} flexShrink={1}>
        {label}
      </Text>
      <Text variant={variant} fontVariant={['tabular-nums']}>
        {value}
      </Text>
    </Box>
  );
}
