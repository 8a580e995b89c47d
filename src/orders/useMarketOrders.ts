import { useCallback, useEffect, useMemo, useSyncExternalStore } from 'react';

import { unwrapRtkError } from '@/api/adapters';
import { useCancelOrderRtkMutation, useGetOrdersQuery } from '@/api/trading';
import { sessionServices } from '@/auth/sessionServices';
import { type RootState, useAppSelector } from '@/core/store';
import { useAuthFetchEnabled } from '@/core/store/auth';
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
  limit?: number;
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

const isAnyListUnderWay = ({ userApi }: RootState) =>
  Object.values(userApi.queries).some(
    (query) => query?.status === 'pending' && query.endpointName === 'getOrders',
  );

/** The user's orders in one market, or in all for null. */
export function useMarketOrders(
  marketNo: string | null,
  { enabled = true, limit = 200, offset = 0, matchStatus, includePending = true }: MarketOrdersOptions = {},
) {
  const active = useAuthFetchEnabled() && enabled;
  const query = { marketNo: marketNo ?? undefined, limit, offset, matchStatus };
  // Not `data`: while another list loads it still holds the one before.
  const { currentData, fulfilledTimeStamp, isUninitialized, isFetching, refetch } = useGetOrdersQuery(query, {
    skip: !active,
    refetchOnMountOrArgChange: STALE_SECONDS,
  });
  const serverOrders = currentData?.data ?? NONE;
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
    if (!currentData || !includePending || waits) return;
    reconcilePendingPlacedOrders(
      currentData.data.map(({ orderId }) => orderId),
      { covers, listedAt: fulfilledTimeStamp },
    );
    // The time as well: an answer like the one before is the same object.
  }, [currentData, fulfilledTimeStamp, includePending, covers, waits]);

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
    loading: active && (isUninitialized || (isFetching && !currentData)),
    fetching: active && isFetching,
    refetch: () => {
      if (active) void refetch(); // a skipped query has nothing to fetch again, and throws
    },
    total: currentData?.total,
  };
}

interface CancelRequest {
  orderId: string;
  marketNo: string;
}

/** Cancels one order and lets everything here know that shows it. */
export function useCancelOrderMutation() {
  const [cancel, state] = useCancelOrderRtkMutation();

  const mutateAsync = useCallback(
    async (request: CancelRequest) => {
      const reply = await cancel(request)
        .unwrap()
        .catch((error: unknown) => {
          throw unwrapRtkError(error) ?? error;
        });
      sessionServices.trackEvent('order_cancelled');
      trackLocalOrderCancelled(request.orderId);
      removePendingPlacedOrder(request.orderId);
      notifyMarketOrderPlaced(request.marketNo);
      return reply;
    },
    [cancel],
  );

  const mutate = useCallback(
    (
      request: CancelRequest,
      {
        onSuccess,
        onError,
      }: { onSuccess?: (reply: unknown) => void; onError?: (error: unknown) => void } = {},
    ) => {
      mutateAsync(request)
        .then(onSuccess)
        .catch(onError ?? (() => {}));
    },
    [mutateAsync],
  );

  return { ...state, isPending: state.isLoading, error: unwrapRtkError(state.error), mutateAsync, mutate };
}
