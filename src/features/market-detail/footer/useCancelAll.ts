/*
 * Picks the orders that can still be cancelled, and cancels them in one request for the whole
 * market. The name built from the market ties the request to its pending state, and the outcome
 * ends in a toast.
 */
import { useTranslation } from 'react-i18next';

import { holdOnce, useIsUnderWay } from '@/api/changesUnderWay';
import { getErrorMessage } from '@/core/errors';
import { useToastOptional } from '@/core/show';
import { OPEN, PARTLY_FILLED } from '@/market/orders';
import type { OrderRow } from '@/market/types';
import { useBatchCancelOrdersMutation } from '@/orders/useMarketOrders';

export const openOrderIdsOf = (orders: readonly OrderRow[]): string[] =>
  orders.filter(({ status }) => status === OPEN || status === PARTLY_FILLED).map(({ orderId }) => orderId);

/** Cancels all orders of the market that still wait, and tells how many the server has cancelled. */
export function useCancelAll(marketNo: string, orderIds: readonly string[]) {
  const { t } = useTranslation();
  const toast = useToastOptional();
  const { mutateAsync } = useBatchCancelOrdersMutation();
  // Must be the same for the request and for isPending; with the market in it, another market's
  // cancelling doesn't count as this one's.
  const cancellation = `cancelAll ${marketNo}`;

  async function cancelAll() {
    if (orderIds.length === 0) return;
    try {
      const reply = await holdOnce(cancellation, () => mutateAsync({ marketNo, orderIds: [...orderIds] }));
      // A second tap during the first gets no reply here, so just one toast appears.
      if (!reply) return;
      const counts = { cancelled: reply.cancelled, total: orderIds.length };
      toast?.show(t('trading.cancelAllResult', counts), 'warning');
    } catch (error) {
      toast?.show(getErrorMessage(error), 'error');
    }
  }

  return { cancelAll, isPending: useIsUnderWay(cancellation) };
}
