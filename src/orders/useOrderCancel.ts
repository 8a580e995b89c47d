import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { tradingApi } from '@/api/trading';
import { getErrorMessage } from '@/core/errors';
import { isOutcomeUnknown } from '@/core/outcome';
import { useToastOptional } from '@/core/show';
import { store } from '@/core/store';
import { CANCELLED, OPEN, PARTLY_FILLED } from '@/market/orders';
import type { OrderRow } from '@/market/types';

import { afterCancel, useCancelOrderMutation } from './useMarketOrders';

/** How many of the orders are cancelled by now; 0 also when the server can't be asked. */
export async function countCancelled(marketNo: string, orderIds: readonly string[]): Promise<number> {
  const { getPlaceOrderContext } = tradingApi.endpoints;
  const { isSuccess, data } = await store.dispatch(
    getPlaceOrderContext.initiate(marketNo, { forceRefetch: true, subscribe: false }),
  );
  const orders = (isSuccess && data?.openOrders) || [];
  return orders.filter(({ orderId, status }) => orderIds.includes(orderId) && CANCELLED.includes(status))
    .length;
}

/** Cancels the user's orders in one market, each once however often it is pressed, and tells how it went. */
export function useOrderCancel(marketNo: string) {
  const { t } = useTranslation();
  const toast = useToastOptional();
  const { mutateAsync } = useCancelOrderMutation();
  const [underWay, setUnderWay] = useState(0);
  const [cancelled, setCancelled] = useState<readonly string[]>([]);
  /** Those under way and those cancelled: the lists still show them for a moment. */
  const sent = useRef(new Set<string>());

  /** Gives whether the order is cancelled. */
  async function send(orderId: string): Promise<boolean> {
    const order = { orderId, marketNo };
    try {
      await mutateAsync(order);
    } catch (error) {
      // Only the answer may be lost, and the order be gone all the same.
      if (!isOutcomeUnknown(error) || (await countCancelled(marketNo, [orderId])) === 0) {
        toast?.show(getErrorMessage(error), 'error');
        return false;
      }
      afterCancel(null, order);
    }
    toast?.show(t('trading.orderCancelledToast'), 'warning');
    return true;
  }

  async function cancel(orderId: string) {
    if (sent.current.has(orderId)) return;
    sent.current.add(orderId);
    setUnderWay((count) => count + 1);
    if (await send(orderId)) setCancelled((orders) => [...orders, orderId]);
    else sent.current.delete(orderId);
    setUnderWay((count) => count - 1);
  }

  return {
    cancel: (orderId: string) => void cancel(orderId),
    cancelling: underWay > 0,
    mayCancel: ({ orderId, status }: OrderRow) =>
      (status === OPEN || status === PARTLY_FILLED) && !cancelled.includes(orderId),
  };
}
