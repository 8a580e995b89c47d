import { useTranslation } from 'react-i18next';

import { holdChange, isUnderWay, useIsUnderWay } from '@/api/changesUnderWay';
import { getErrorMessage } from '@/core/errors';
import { isOutcomeUnknown } from '@/core/outcome';
import { useToastOptional } from '@/core/show';
import { OPEN, PARTLY_FILLED } from '@/market/orders';
import type { OrderRow } from '@/market/types';
import { useBatchCancelOrdersMutation } from '@/orders/useMarketOrders';
import { countCancelled } from '@/orders/useOrderCancel';

export const openOrderIdsOf = (orders: readonly OrderRow[]): string[] =>
  orders.filter(({ status }) => status === OPEN || status === PARTLY_FILLED).map(({ orderId }) => orderId);

type Outcome = { cancelled: number } | { error: unknown };

async function outcomeOf(
  reply: Promise<{ cancelled: number | null }>,
  marketNo: string,
  orderIds: readonly string[],
): Promise<Outcome> {
  try {
    const { cancelled } = await reply;
    return { cancelled: cancelled ?? 0 };
  } catch (error) {
    // Without an answer they may be cancelled all the same.
    const cancelled = isOutcomeUnknown(error) ? await countCancelled(marketNo, orderIds) : 0;
    return cancelled > 0 ? { cancelled } : { error };
  }
}

/** Cancels all orders of the market that still wait, and tells how many the server has cancelled. */
export function useCancelAll(marketNo: string, orderIds: readonly string[]) {
  const { t } = useTranslation();
  const toast = useToastOptional();
  const { mutateAsync } = useBatchCancelOrdersMutation();
  const cancellation = `cancelAll ${marketNo}`;

  async function cancelAll() {
    if (orderIds.length === 0 || isUnderWay(cancellation)) return;
    const outcome = await holdChange(cancellation, () =>
      outcomeOf(mutateAsync({ marketNo, orderIds: [...orderIds] }), marketNo, orderIds),
    );
    if ('error' in outcome) return toast?.show(getErrorMessage(outcome.error), 'error');
    const counts = { cancelled: outcome.cancelled, total: orderIds.length };
    toast?.show(t('trading.cancelAllResult', counts), 'warning');
  }

  return { cancelAll, isPending: useIsUnderWay(cancellation) };
}
