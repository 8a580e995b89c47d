import { useTranslation } from 'react-i18next';

import type { WalletMovement } from '@/api/wallet';
import { formatMinorToRupees } from '@/market/money';
import { useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { Box } from '@/ui/primitives';

import { MoneyRow } from './MoneyRow';
import { REQUEST_STATUS } from './requestStatus';
import { formatRequestTime } from './requestTime';

interface Props {
  item: WalletMovement;
  /** Only withdrawals can be taken back. */
  onCancel?: (paymentRequestId: string) => void;
  /** The one that is being taken back. */
  cancellingRequestId?: string | null;
}

/** A request to pay in or out. */
export function RequestRow({ item, onCancel, cancellingRequestId = null }: Props) {
  const { t } = useTranslation();
  const { spacing } = useTheme();
  const { kind, status, reviewState, paymentRequestId, amountMinor, feeMinor, createdAt } = item;
  const isWithdrawal = kind === 'withdraw';
  const [statusText, color] = REQUEST_STATUS[status];
  const canCancel = isWithdrawal && status === 'pending' && reviewState === 'awaiting_review';
  return (
    <Box paddingVertical="space3">
      <MoneyRow
        label={t(isWithdrawal ? 'wallet.kindWithdraw' : 'wallet.kindRecharge')}
        time={formatRequestTime(createdAt)}
        amount={`₹${formatMinorToRupees(amountMinor)}`}
        note={
          isWithdrawal && feeMinor > 0
            ? t('wallet.historyFee', { amount: `₹${formatMinorToRupees(feeMinor)}` })
            : undefined
        }
        status={t(statusText)}
        statusColor={color}
      />
      {onCancel && canCancel && paymentRequestId && (
        <Button
          title={t('wallet.cancelWithdrawal')}
          variant="ghost"
          size="sm"
          loading={cancellingRequestId === paymentRequestId}
          disabled={cancellingRequestId !== null}
          onPress={() => onCancel(paymentRequestId)}
          style={{ alignSelf: 'flex-end', marginRight: -spacing.space3 }} // its word ends where the amounts do
        />
      )}
    </Box>
  );
}
