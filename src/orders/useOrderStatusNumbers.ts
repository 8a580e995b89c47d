import { useEffect, useMemo, useState } from 'react';

import type { OrderRow } from '@/market/types';

import {
  computeOrderStatusNumbers,
  isOrderStatusMoneyReady,
  type OrderStatusNumbers,
} from './orderStatusNumbers';
import { usePlaceOrderContext } from './usePlaceOrderContext';

export const ORDER_STATUS_POLL_MS = 600;
export const ORDER_STATUS_POLL_WINDOW_MS = 12_000;

const NO_NUMBERS: OrderStatusNumbers = {
  invested: null,
  onHold: 0,
  matched: null,
  unmatched: null,
  orderPrice: null,
  matchedPrice: null,
  refund: 0,
};

/** Asks again and again until the order is listed and its money booked. True once it has given up. */
function useReadinessPoll(orderId: string | undefined, isReady: boolean, refetch: () => Promise<void>) {
  const [givenUpFor, setGivenUpFor] = useState<string>();
  useEffect(() => {
    if (!orderId || isReady) return undefined;
    void refetch();
    const poll = setInterval(() => void refetch(), ORDER_STATUS_POLL_MS);
    const end = setTimeout(() => {
      clearInterval(poll);
      setGivenUpFor(orderId);
    }, ORDER_STATUS_POLL_WINDOW_MS);
    return () => {
      clearInterval(poll);
      clearTimeout(end);
    };
  }, [orderId, isReady, refetch]);
  return givenUpFor === orderId;
}

/** One of the user's orders with its money, followed until that is complete. */
export function useOrderStatusNumbers(orderId?: string, marketNo?: string) {
  const { ctx, error, refetch } = usePlaceOrderContext(marketNo);
  const wanted = marketNo ? orderId : undefined;
  const row: OrderRow | null = ctx?.openOrders?.find((order) => order.orderId === wanted) ?? null;
  const hasGivenUp = useReadinessPoll(wanted, isOrderStatusMoneyReady(row), refetch);
  const numbers = useMemo(() => (row ? computeOrderStatusNumbers(row) : NO_NUMBERS), [row]);
  // An answer or a failure: until there is one, the order may still come.
  const hasOutcome = ctx !== null || error !== null;
  return { ...numbers, row, loading: Boolean(wanted) && !row && !(hasGivenUp && hasOutcome) };
}
