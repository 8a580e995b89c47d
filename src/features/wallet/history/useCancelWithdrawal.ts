import { useRef, useState } from 'react';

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

/** Takes withdrawals back, one at a time. `reload` fetches the list that shows them. */
export function useCancelWithdrawal(tell: (result: CancelResult) => void, reload: () => Promise<void>) {
  const [pendingRequestId, setPendingRequestId] = useState<string | null>(null);
  const isRunning = useRef(false);

  const cancelWithdrawal = async (paymentRequestId: string) => {
    if (isRunning.current) return;
    isRunning.current = true;
    setPendingRequestId(paymentRequestId);
    const session = getSessionNo();
    const result = await cancel(paymentRequestId);
    if (session === getSessionNo()) tell(result); // the next user has not asked for this
    refreshMoney();
    await reload(); // until then the row could be pressed again
    isRunning.current = false;
    setPendingRequestId(null);
  };
  return { cancelWithdrawal, pendingRequestId };
}
