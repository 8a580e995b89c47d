/*
 * Shows a plain grid of an affiliate's counts, sums and shares, with the minimum payout below. It
 * fetches nothing and offers no action: everything comes from the account passed in, which
 * AffiliateScreen does for the suspended and blocked states. Each value is turned into text before
 * drawing, so the grid treats all cells alike.
 */
import { useTranslation } from 'react-i18next';

import type { AffiliateAccount } from '@/api/affiliate';
import { formatMinorToRupees } from '@/market/money';
import { Box, Card, Text } from '@/ui/primitives';

import { formatAffiliateBps, formatAffiliateMinor } from './money';

/** The figures of an affiliate whose account is on hold. */
export function AffiliateEarnings({ mine }: { mine: AffiliateAccount }) {
  const { t } = useTranslation();
  // Each entry is a label and its finished text, and "as const" keeps it typed as a pair. The
  // label is also the React key, so two entries must not translate to the same words.
  const cells = [
    [t('profile.affiliateReferred'), String(mine.referredUsers)],
    [t('profile.affiliateActive'), String(mine.activeReferredUsers)],
    [t('profile.affiliateVolume'), formatAffiliateMinor(mine.tradingVolumeMinor)],
    [t('profile.affiliateEarned'), formatAffiliateMinor(mine.earnedMinor)],
    [t('profile.affiliateDepositAvailable'), formatAffiliateMinor(mine.availableDepositMinor)],
    [t('profile.affiliateWithdrawAvailable'), formatAffiliateMinor(mine.availableWithdrawMinor)],
    [t('profile.affiliateDepositShare'), formatAffiliateBps(mine.depositShareBps)],
    [t('profile.affiliateWithdrawShare'), formatAffiliateBps(mine.withdrawShareBps)],
    [t('profile.affiliateDepositBonus'), formatAffiliateBps(mine.depositBonusBps)],
  ] as const;
  // At 47% width two cells fit in a row and a third wraps; space-between puts the remaining 6%
  // between them.
  return (
    <Card gap="space3">
      <Box flexDirection="row" flexWrap="wrap" justifyContent="space-between" rowGap="space3">
        {cells.map(([label, value]) => (
          <Box key={label} width="47%">
            <Text variant="caption">{label}</Text>
            <Text variant="bodyStrong" fontVariant={['tabular-nums']}>
              {value}
            </Text>
          </Box>
        ))}
      </Box>
      <Text variant="caption">
        {t('profile.affiliateMinPayout', { amount: formatMinorToRupees(mine.minPayoutMinor) })}
      </Text>
    </Card>
  );
}
