/*
 * Draws one movement of money as a card row: what it was, when it happened and its id on the left,
 * the signed amount on the right. A withdrawal still in progress shows that state instead of its
 * title.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { FantasyCardRow } from '../kit/FantasyCardRow';
import { type FantasyTransaction, formatFantasyTxnAmount, formatFantasyTxnDate } from './fantasyTransactions';

/**
 * Keyed by the tone that formatFantasyTxnAmount returns, so a new tone there needs a colour here.
 */
const INK = { credit: 'yes700', debit: 'no700', zero: 'warning700' } as const;

interface Props {
  txn: FantasyTransaction;
  isFirst: boolean;
  isLast: boolean;
}

/**
 * Memoised, so a row whose transaction object and position flags are unchanged isn't drawn again
 * when the list around it is.
 */
export const FantasyTransactionRow = memo(function FantasyTransactionRow({ txn, isFirst, isLast }: Props) {
  const { t } = useTranslation();
  const { text, tone } = formatFantasyTxnAmount(txn.amount);
  return (
    <FantasyCardRow isFirst={isFirst} isLast={isLast}>
      <Box flexDirection="row" alignItems="flex-start" gap="space3" padding="space4">
        <Box flex={1} minWidth={0} gap="space1">
          <Text variant="labelStrong" {...LETTER_ROOM} numberOfLines={2}>
            {txn.pendingWithdrawal ? t('fantasy.withdrawalInProgress') : (txn.title ?? txn.label)}
          </Text>
          <Text variant="caption" {...LETTER_ROOM} numberOfLines={1}>
            {formatFantasyTxnDate(txn.createdAt)}
          </Text>
          <Text variant="caption" color="textPlaceholder">
            {t('fantasy.transactionId', { id: txn.ledgerId ?? txn.id })}
          </Text>
        </Box>
        <Text variant="bodyStrong" color={INK[tone]} fontVariant={['tabular-nums']} flexShrink={0}>
          {text}
        </Text>
      </Box>
    </FantasyCardRow>
  );
});
