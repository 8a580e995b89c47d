/*
 * Sends cancels and reports them by toast, using two records outside the component: the changes
 * under way, keyed by order, and the ids already cancelled. The first stops a second tap while a
 * request runs, the second stops one after it has succeeded.
 */
import { useTranslation } from 'react-i18next';

import { holdOnce, useUnderWay } from '@/api/changesUnderWay';
import { getErrorMessage } from '@/core/errors';
import { createModuleStore, useModuleStore } from '@/core/moduleStore';
import { onSignOut } from '@/core/session';
import { useToastOptional } from '@/core/show';
import { OPEN, PARTLY_FILLED } from '@/market/orders';
import type { OrderRow } from '@/market/types';

import { useCancelOrderMutation } from './useMarketOrders';

/** The lists still show them for a moment. */
const cancelled = createModuleStore<readonly string[]>([]);
// The store belongs to the module, so without this the ids would outlast the session.
onSignOut(() => cancelled.set([]));

const cancellationOf = (orderId: string) => `cancel ${orderId}`;

/** Cancels the user's orders in one market, each once however often it is pressed, and tells how it went. */
export function useOrderCancel(marketNo: string) {
  const { t } = useTranslation();
  const toast = useToastOptional();
  const { mutateAsync } = useCancelOrderMutation();
  const isUnderWay = useUnderWay();
  const gone = useModuleStore(cancelled);

  async function cancel(orderId: string) {
    if (cancelled.get().includes(orderId)) return;
    try {
      // Falsy when this order's cancel is already held; that call ends without a toast and leaves
      // the telling to the first.
      const isSent = await holdOnce(cancellationOf(orderId), () => mutateAsync({ orderId, marketNo }));
      if (!isSent) return;
      // Read afresh after the await, since another order's cancel may have added its id meanwhile.
      cancelled.set([...cancelled.get(), orderId]);
      toast?.show(t('trading.orderCancelledToast'), 'warning');
    } catch (error) {
      toast?.show(getErrorMessage(error), 'error');
    }
  }

  return {
    cancel: (orderId: string) => void cancel(orderId),
    isCancelling: (orderId: string) => isUnderWay(cancellationOf(orderId)),
    mayCancel: ({ orderId, status }: OrderRow) =>
      (status === OPEN || status === PARTLY_FILLED) && !gone.includes(orderId),
  };
}
