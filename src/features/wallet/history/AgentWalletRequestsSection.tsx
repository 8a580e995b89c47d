/*
 * Lists the pay-in or pay-out requests of one kind, narrowed by a status filter, and lets a
 * withdrawal be cancelled from its row. The filter and kind go to useWalletMovements, whose rows
 * and paging state feed HistoryList. Cancelling runs through useCancelWithdrawal, which gets a
 * function that shows the result as a toast and the list's reload.
 */
import { useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';

import type { WalletMovement } from '@/api/wallet';
import { useToast } from '@/core/show';
import type { AlertKind } from '@/core/toastQueue';
import { useStableCallback } from '@/core/useStableCallback';
import { useTellFewer } from '@/ui/doubleTap';
import { FilterPills } from '@/ui/inputs/FilterPills';
import type { TextKey } from '@/i18n/types';

import { HistoryList } from './HistoryList';
import { RequestRow } from './RequestRow';
import { REQUEST_STATUS } from './requestStatus';
import { type CancelResult, useCancelWithdrawal } from './useCancelWithdrawal';
import { useWalletMovements } from './useWalletMovements';

const OF_RECHARGES = {
  all: 'portfolio.filterAll',
  approved: 'wallet.statusApproved',
  pending: 'wallet.statusPending',
  rejected: 'wallet.statusRejected',
} as const satisfies Record<string, TextKey>;
/**
 * Only withdrawals can be filtered by cancelled; the rest is shared.
 */
const OF_WITHDRAWALS = { ...OF_RECHARGES, cancelled: 'wallet.statusCancelled' } as const;

/**
 * A further movement kind will not compile until it has an entry here.
 */
const KINDS = {
  recharge: { filters: OF_RECHARGES, empty: 'portfolio.noRechargeMovements' },
  withdraw: { filters: OF_WITHDRAWALS, empty: 'portfolio.noWithdrawalMovements' },
} as const satisfies Record<WalletMovement['kind'], object>;

interface Props {
  kind: WalletMovement['kind'];
  /** Asks again for all that the screen shows. */
  onRefresh: () => void;
}

const keyOf = ({ movementId }: WalletMovement) => movementId;

/** What the user asked to pay in or out, and what became of it. */
export function AgentWalletRequestsSection({ kind, onRefresh }: Props) {
  const { t } = useTranslation();
  // Typed by the wider set of filters, which contains those of recharges.
  const [filter, setFilter] = useState<keyof typeof OF_WITHDRAWALS>('all');
  const list = useWalletMovements(kind, filter);
  useTellFewer(list.movements.length);
  const { cancelWithdrawal, pendingRequestId } = useCancelWithdrawal(useTellCancelResult(), list.reload);
  const onCancel = useStableCallback((paymentRequestId: string) => void cancelWithdrawal(paymentRequestId));
  // HistoryList draws rows through this function, so it has to change when another request is
  // being cancelled, and stay the same otherwise to spare the rows a new draw.
  const renderRow = useCallback(
    (item: WalletMovement) => (
      <RequestRow
        item={item}
        onCancel={item.kind === 'withdraw' ? onCancel : undefined}
        cancellingRequestId={pendingRequestId}
      />
    ),
    [onCancel, pendingRequestId],
  );
  const { filters, empty } = KINDS[kind];
  return (
    <HistoryList
      header={<FilterPills wraps labels={filters} filter={filter} setFilter={setFilter} />}
      rows={list.movements}
      keyOf={keyOf}
      renderRow={renderRow}
      emptyText={t(empty)}
      isFetching={list.fetching}
      error={list.error}
      hasNextPage={list.hasNextPage}
      loadMore={list.fetchNextPage}
      onRefresh={onRefresh}
    />
  );
}

/**
 * A release_pending result still shows as a success, operator_attention only as a warning.
 */
const ANSWERS = {
  cancelled: ['wallet.withdrawalCancelled', 'success'],
  release_pending: ['wallet.withdrawalCancelledBalancePending', 'success'],
  operator_attention: ['wallet.withdrawalCancelUnderReview', 'warning'],
  refused: ['wallet.cancelWithdrawalFailed', 'error'],
  unknown: ['common.networkRequestFailed', 'error'],
} as const satisfies Partial<Record<CancelResult, readonly [TextKey, AlertKind]>>;

function useTellCancelResult() {
  const { t } = useTranslation();
  const { show } = useToast();
  // Results in ANSWERS have their own text. Any other is looked up in REQUEST_STATUS, so a new
  // CancelResult needs an entry in one of the two; the casts keep the compiler from asking for it.
  return (result: CancelResult) => {
    if (result in ANSWERS) {
      const [text, kind] = ANSWERS[result as keyof typeof ANSWERS];
      show(t(text), kind);
      return;
    }
    // Without an answer, the toast says what the row does.
    const [status] = REQUEST_STATUS[result as keyof typeof REQUEST_STATUS];
    show(`${t('wallet.kindWithdraw')} · ${t(status)}`, 'warning');
  };
}
