/*
 * Shows what belongs to a withdrawal below its amount: the fee and what is left after it, the
 * crypto address, and the limits. The parts keep no state and send nothing; figures and callbacks
 * come in as props, and what has no figure is left out.
 */
import { useTranslation } from 'react-i18next';

import type { PaymentsConfig } from '@/api/useWallet';
import { formatGrouped } from '@/market/money';
import { TextField } from '@/ui/inputs/TextField';
import { Box, Text } from '@/ui/primitives';

import { withdrawalFee } from '../pay/payAmount';
import { FigureRow } from './FigureRow';

interface FeeProps {
  /** In rupees. */
  amount: number;
  /**
   * In percent, so 2 stands for 2%.
   */
  percent: number;
  /**
   * Picks the note under the figures; the split does not depend on it.
   */
  isCrypto: boolean;
}

/** What the payment API keeps of a withdrawal; nothing where it keeps none. */
export function WithdrawalFee({ amount, percent, isCrypto }: FeeProps) {
  const { t } = useTranslation();
  const split = withdrawalFee(amount, percent);
  if (!split) return null;
  const fee = formatGrouped(split.fee);
  const net = formatGrouped(split.net);
  return (
    <Box gap="space2" padding="space3" borderRadius="md" backgroundColor="surfaceInput">
      <FigureRow label={t('wallet.withdrawalFeeLabel', { percent })} value={`−₹${fee}`} />
      <FigureRow label={t('wallet.withdrawalYouReceive')} value={`₹${net}`} isStrong />
      <Text variant="caption">
        {t(isCrypto ? 'wallet.cryptoWithdrawFeeNote' : 'wallet.withdrawalFeeNote', { fee, net })}
      </Text>
    </Box>
  );
}

interface AddressProps {
  value: string;
  onChange: (text: string) => void;
}

/** Where a withdrawal in crypto goes. */
export function CryptoAddressField({ value, onChange }: AddressProps) {
  const { t } = useTranslation();
  // Letter case matters in such an address, so the keyboard's capitals, corrections and
  // suggestions are turned off: one changed letter would make it a different address.
  return (
    <Box gap="space2">
      <TextField
        inSheet
        label={t('wallet.cryptoAddress')}
        placeholder="T…"
        value={value}
        onChangeText={onChange}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="off"
        spellCheck={false}
      />
      <Text variant="caption">{t('wallet.cryptoWithdrawHint')}</Text>
    </Box>
  );
}

/** The least that can be withdrawn, and the day's limits as far as the server tells them. */
export function WithdrawalLimits({ config, minimum }: { config: PaymentsConfig; minimum: string }) {
  const { t } = useTranslation();
  // Null means that there is no such figure and drops its part. Zero is a figure, so 0 withdrawals
  // left is still told.
  const { withdrawalDailyLimitInr: limit, withdrawalDailyCount: count } = config;
  const { withdrawalAmountLeftInr: amountLeft, withdrawalCountLeft: countLeft } = config;
  // Each inner list becomes one line. With no daily limit but a daily count, only the count
  // remains, without a separator; with neither, the line is an empty text, which is filtered out
  // before drawing.
  const lines = [
    [t('wallet.withdrawalMinimum', { minimum })],
    [
      limit !== null && t('wallet.withdrawalDailyLimit', { limit: formatGrouped(limit) }),
      count !== null && t('wallet.withdrawalDailyCount', { count }),
    ],
    [
      amountLeft !== null && t('wallet.withdrawalLeftAmount', { amount: formatGrouped(amountLeft) }),
      countLeft !== null && t('wallet.withdrawalLeftCount', { count: countLeft }),
    ],
  ].map((parts) => parts.filter(Boolean).join(' · '));
  return (
    <Box gap="space1">
      {lines.filter(Boolean).map((line) => (
        <Text key={line} variant="caption">
          {line}
        </Text>
      ))}
    </Box>
  );
}
