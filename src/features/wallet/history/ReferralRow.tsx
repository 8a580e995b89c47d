import { useTranslation } from 'react-i18next';

import type { ReferralRow as Referral } from '@/api/referrals';
import { formatMinorToRupees } from '@/market/money';
import { Box } from '@/ui/primitives';

import { MoneyRow } from './MoneyRow';
import { REQUEST_STATUS } from './requestStatus';
import { formatRequestTime } from './requestTime';

const STATUS = {
  pending: REQUEST_STATUS.pending,
  credited: REQUEST_STATUS.approved,
  failed: REQUEST_STATUS.failed,
  skipped: null,
} satisfies Record<Referral['status'], unknown>;

/** The bonus for a friend who joined with the user's code. Only one that was credited looks like money received. */
export function ReferralRow({ item }: { item: Referral }) {
  const { t } = useTranslation();
  const { status, createdAt, amountMinor } = item;
  const [text, color] = STATUS[status] ?? [];
  const isReceived = status === 'credited';
  return (
    <Box paddingVertical="space3">
      <MoneyRow
        label={t('activity.referralBonus')}
        time={formatRequestTime(createdAt)}
        amount={`${isReceived ? '+' : ''}₹${formatMinorToRupees(amountMinor)}`}
        amountColor={isReceived ? 'yes500' : 'textSecondary'}
        status={text && t(text)}
        statusColor={color}
      />
    </Box>
  );
}
