import { skipToken } from '@reduxjs/toolkit/query';
import { useCallback, useEffect, useMemo, useSyncExternalStore } from 'react';

import { tradingApi } from '@/api/trading';
import { useServerChange } from '@/api/useServerChange';
import { useSignedInRead } from '@/api/useSignedInRead';
import { sessionServices } from '@/auth/sessionServices';
import { type RootState, useAppSelector } from '@/core/store';
import { resolveOrderStatusKind } from '@/market/orders';
import type { OrderRow } from '@/market/types';

import { notifyMarketOrderPlaced, trackLocalOrderCancelled } from './ownOrders';
import {
  getPendingPlacedOrdersSnapshot,
  reconcilePendingPlacedOrders,
  removePendingPlacedOrder,
  subscribePendingPlacedOrders,
} from './pendingOrders';

export interface MarketOrdersOptions {
  enabled?: boolean;
  /** How many orders an answer holds. Of one market all of them come, in as many answers as it takes. */
  limit?: number;
  /** For a list that grows: how many orders it holds when it asks for the next `limit`. */
  offset?: number;
  /** "matched", "unmatched" or anything else for all. */
  matchStatus?: string;
  /** Whether orders just placed here show before the server lists them. */
  includePending?: boolean;
}

const NONE: OrderRow[] = [];
const STALE_SECONDS = 30;

/** What the server lists under each `matchStatus`. */
const KINDS = new Map([
  ['unmatched', ['unmatched', 'partial']],
  ['matched', ['matched', 'partialCancelled']],
]);

const LISTS = ['getOrders', 'getOrdersInfinite'];
const isAnyListUnderWay = ({ userApi }: RootState) =>
  Object.values(userApi.queries).some(
    (query) => query?.status === 'pending' && LISTS.includes(query.endpointName ?? ''),
  );

/** The user's orders in one market, or in all for null. */
export function useMarketOrders(
  marketNo: string | null,
  { enabled = true, limit = 200, offset, matchStatus, includePending = true }: MarketOrdersOptions = {},
) {
  const query = { marketNo: marketNo ?? undefined, limit, offset: offset ?? 0, matchStatus };
  const { getOrders, getOrdersInfinite } = tradingApi.endpoints;
  const {
    data: page,
    fulfilledTimeStamp,
    loading,
    fetching,
    error,
    refetch,
  } = useSignedInRead(offset === undefined ? getOrders : getOrdersInfinite, enabled ? query : skipToken, {
    refetchOnMountOrArgChange: STALE_SECONDS,
  });
  const serverOrders = page?.data ?? NONE;
  const pending = useSyncExternalStore(
    subscribePendingPlacedOrders,
    getPendingPlacedOrdersSnapshot,
    getPendingPlacedOrdersSnapshot,
  );

  /** Whether the server's list would hold the order. */
  const covers = useCallback(
    (row: OrderRow) => {
      const kinds = KINDS.get(matchStatus ?? '');
      return (
        (marketNo === null || row.marketNo === marketNo) &&
        (!kinds || kinds.includes(resolveOrderStatusKind(row)))
      );
    },
    [marketNo, matchStatus],
  );

  // The first list to have an order must not take it from those that are still to hear of it.
  const waits = useAppSelector(isAnyListUnderWay);
  useEffect(() => {
    if (!page || !includePending || waits) return;
    reconcilePendingPlacedOrders(
      page.data.map(({ orderId }) => orderId),
      { covers, listedAt: fulfilledTimeStamp },
    );
    // The time as well: an answer like the one before is the same object.
  }, [page, fulfilledTimeStamp, includePending, covers, waits]);

  const pendingOrders = useMemo(() => pending.filter(covers), [pending, covers]);
  const orders = useMemo(() => {
    const listed = new Set(serverOrders.map(({ orderId }) => orderId));
    const missing = includePending ? pendingOrders.filter(({ orderId }) => !listed.has(orderId)) : NONE;
    return missing.length > 0 ? [...missing, ...serverOrders] : serverOrders;
  }, [serverOrders, pendingOrders, includePending]);

  return {
    orders,
    serverOrders,
    pendingOrders,
    /** Every order that is still under way, for counting the shares it has listed. */
    pendingReservationOrders: pending,
    loading,
    fetching,
    error,
    refetch,
    total: page?.total,
    fulfilledTimeStamp,
  };
}

/** Lets everything on this phone know that an order is cancelled. */
export function afterCancel(_reply: unknown, { orderId, marketNo }: { orderId: string; marketNo: string }) {
  sessionServices.trackEvent('order_cancelled');
  trackLocalOrderCancelled(orderId);
  removePendingPlacedOrder(orderId);
  notifyMarketOrderPlaced(marketNo);
}

/** Cancels one order and lets everything here know that shows it. */
export const useCancelOrderMutation = () => useServerChange(tradingApi.endpoints.cancelOrder, afterCancel);

function afterBatchCancel(_reply: unknown, { orderIds, marketNo }: { orderIds: string[]; marketNo: string }) {
  for (const orderId of orderIds) {
    trackLocalOrderCancelled(orderId);
    removePendingPlacedOrder(orderId);
  }
  notifyMarketOrderPlaced(marketNo);
}

/** Cancels several orders of one market in one request. */
export const useBatchCancelOrdersMutation = () =>
  useServerChange(tradingApi.endpoints.batchCancelOrders, afterBatchCancel);
