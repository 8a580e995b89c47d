import { useCallback } from 'react';

import { invalidateTradingListOrdersQueries } from '@/api/invalidation';
import { marketsApi } from '@/api/markets';
import { type PlaceOrderReply, type PlaceOrderRequest, tradingApi } from '@/api/trading';
import { useServerChange } from '@/api/useServerChange';
import { getSessionNo } from '@/core/session';
import { store } from '@/core/store';
import { OPEN, PARTLY_FILLED } from '@/market/orders';
import type { OrderRow } from '@/market/types';
import { unwrapMarketDetailQueryData } from '@/market/valuationContext';

import { trackLocalOrderCancelled, trackLocalOrderPlaced } from './ownOrders';
import { addPendingPlacedOrder } from './pendingOrders';
import type { OrderToPlace } from './placeOrder';

/** The server's order list trails a placement by about a second. */
const ORDERS_REFETCH_MS = 1500;
/** One for the whole app: the form that placed the order is gone by then. */
let ordersRefetch: ReturnType<typeof setTimeout> | undefined;

function refetchOrdersSoon() {
  clearTimeout(ordersRefetch);
  ordersRefetch = setTimeout(invalidateTradingListOrdersQueries, ORDERS_REFETCH_MS);
}

/** The new order as the order lists will show it, as far as the phone knows its market. */
export function buildOptimisticOrderRow(
  orderId: string,
  { marketNo, outcomeId, tradeType, orderType, limitPrice, shares, closeOrderId }: PlaceOrderRequest,
  matchedShares: number,
): OrderRow {
  const detail = unwrapMarketDetailQueryData(
    marketsApi.endpoints.getMarketDetail.select(marketNo)(store.getState()).data,
  );
  const outcome = detail?.outcomes?.find(({ id }) => String(id) === outcomeId);
  return {
    orderId,
    marketNo,
    marketTitle: detail?.title ?? null,
    imageUrl: detail?.imageUrl ?? null,
    eventType: detail?.eventType ?? null,
    eventMetadata: detail?.eventMetadata ?? null,
    outcomeId,
    outcomeKey: outcome?.outcomeKey ?? null,
    outcomeLabel: outcome?.outcomeLabel ?? null,
    tradeType,
    orderType,
    limitPrice: limitPrice ?? null,
    shares,
    matchedShares,
    remainingShares: shares - matchedShares,
    lockedAmount: null,
    status: matchedShares > 0 ? PARTLY_FILLED : OPEN,
    ...(closeOrderId && { targetLotTradeId: `ord:${closeOrderId}` }),
    expiryType: null,
    expiresAt: null,
    createdAt: null,
    updatedAt: null,
  };
}

function afterReply({ orderId, matchedShares, stpCancelled }: PlaceOrderReply, body: PlaceOrderRequest) {
  refetchOrdersSoon();
  if (!orderId) return;
  const matched = Math.min(body.shares, Math.max(0, matchedShares ?? 0));
  // Stopped by the user's own order it is told as a failure, so that the news must tell what it had bought by then.
  (stpCancelled ? trackLocalOrderCancelled : trackLocalOrderPlaced)(orderId);
  if (matched < body.shares && !stpCancelled) {
    addPendingPlacedOrder(buildOptimisticOrderRow(orderId, body, matched));
  }
}

/** Sends an order, and has the lists of this phone show it at once. */
export function usePlaceOrderMutation() {
  const { mutateAsync: place, mutate: _mutate, ...state } = useServerChange(tradingApi.endpoints.placeOrder);

  const mutateAsync = useCallback(
    async ({ body, idempotencyKey, send }: OrderToPlace): Promise<PlaceOrderReply> => {
      const mine = getSessionNo();
      const reply = await place({ body, header: { 'Idempotency-Key': idempotencyKey }, send });
      if (mine === getSessionNo()) afterReply(reply, body);
      return reply;
    },
    [place],
  );
  return { ...state, mutateAsync };
}
