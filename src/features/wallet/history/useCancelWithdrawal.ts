import { useState } from 'react';

import { holdOnce, useIsUnderWay } from '@/api/changesUnderWay';
import {
  invalidateAgentWalletRequestQueries,
  invalidatePortfolioActivityQueries,
  invalidatePortfolioDashboardQueries,
  invalidateWalletQueries,
} from '@/api/invalidation';
import { listWalletMovements, type WalletMovement } from '@/api/wallet';
import { getSessionNo } from '@/core/session';

import {
  cancelPayWithdrawal,
  CancelWithdrawalError,
  type WithdrawalCancelOutcome,
} from './cancelPayWithdrawal';

/** What the server answered; without an answer, how the withdrawal stands, if that can be had. */
export type CancelResult = WithdrawalCancelOutcome | 'refused' | WalletMovement['status'] | 'unknown';

async function statusOf(paymentRequestId: string): Promise<WalletMovement['status'] | 'unknown'> {
  for (let offset = 0; ;) {
    const { data, total } = await listWalletMovements({ kind: 'withdraw', offset });
    const withdrawal = data.find((one) => one.paymentRequestId === paymentRequestId);
    offset += data.length;
    if (withdrawal) return withdrawal.status;
    if (data.length === 0 || offset >= total) return 'unknown';
  }
}

async function cancel(paymentRequestId: string): Promise<CancelResult> {
  try {
    return await cancelPayWithdrawal(paymentRequestId);
  } catch (error) {
    if (error instanceof CancelWithdrawalError && error.isRefusal) return 'refused';
    return statusOf(paymentRequestId).catch(() => 'unknown' as const);
  }
}

function refreshMoney() {
  invalidateAgentWalletRequestQueries();
  invalidateWalletQueries();
  invalidatePortfolioDashboardQueries();
  invalidatePortfolioActivityQueries();
}

const CANCELLATION = 'cancelWithdrawal';

/** Takes withdrawals back, one at a time. `reload` fetches the list that shows them. */
export function useCancelWithdrawal(tell: (result: CancelResult) => void, reload: () => Promise<void>) {
  /** Stays empty for one that an earlier screen has sent: no row turns then, but none can be pressed either. */
  const [requestId, setRequestId] = useState('');
  const isPending = useIsUnderWay(CANCELLATION);

  const cancelWithdrawal = async (paymentRequestId: string) => {
    const session = getSessionNo();
    await holdOnce(CANCELLATION, async () => {
      setRequestId(paymentRequestId);
      const result = await cancel(paymentRequestId);
      if (session === getSessionNo()) tell(result); // the next user has not asked for this
      refreshMoney();
      await reload(); // until then the row could be pressed again
    });
  };
  return { cancelWithdrawal, pendingRequestId: isPending ? requestId : null };
}
