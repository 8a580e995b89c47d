import { useMemo } from 'react';

import { useAuthFetchEnabled } from '@/core/store/auth';
import {
  isMarketSettled,
  isMarketSuspended,
  isMarketTradingInactive,
  isMarketVoided,
} from '@/market/marketStatus';
import { formatInrAmountOrDash } from '@/market/money';
import type { DisplayMarket, OrderRow, OutcomeRow } from '@/market/types';
import { readPlaceOrderContextPositions } from '@/market/valuationContext';
import { readPlaceOrderContextLots } from '@/orders/acquisitionLots';
import { useMarketOrders } from '@/orders/useMarketOrders';
import { usePlaceOrderContext } from '@/orders/usePlaceOrderContext';

import { hasTraded, summarizeHolding } from './holding';
import { useClosedMarketPositions } from './marketDataReads';
import { useRechecks } from './useRecheckAfterClose';

const NO_ORDERS: readonly OrderRow[] = [];

/** An order that was just placed stands in front until the server lists it. */
function withPending(listed: readonly OrderRow[], pending: readonly OrderRow[]): readonly OrderRow[] {
  const ids = new Set(listed.map(({ orderId }) => orderId));
  const missing = pending.filter(({ orderId }) => !ids.has(orderId));
  return missing.length > 0 ? [...missing, ...listed] : listed;
}

/** What the signed-in user has in the market: shares and orders, and once it has ended what has become of them. */
export function useMarketHolding(
  market: DisplayMarket,
  marketOutcomes: readonly OutcomeRow[] | undefined,
  enabled: boolean,
) {
  const asks = useAuthFetchEnabled() && enabled;
  const isSettled = isMarketSettled(market);
  const isSuspended = isMarketSuspended(market);
  const asksContext = asks && (!isSettled || isSuspended);
  const asksList = asks && isMarketTradingInactive(market) && !isSuspended;
  const asksClosed = asks && (isSettled || isMarketVoided(market));

  const context = usePlaceOrderContext(market.id, asksContext);
  const { ctx, refetch: refetchContext } = context;
  const list = useMarketOrders(market.id, { enabled: asksList });
  const closed = useClosedMarketPositions(market.id, asksClosed);
  const isListed = list.total !== undefined;
  const isKnown = (isListed || ctx !== null) && (!isSettled || closed.isKnown);
  // A failed answer must not read as "no shares, no orders".
  useRechecks(asksContext && ctx === null, refetchContext);
  useRechecks(asksList && !isListed, list.refetch);
  const failure = asks ? (context.error ?? list.error ?? closed.error) : null;
  // The closed positions trail a settlement by a moment.
  const lacksClosed = isSettled && closed.isKnown && closed.positions.length === 0 && hasTraded(list.orders);
  useRechecks(asksClosed && lacksClosed, closed.refetch);

  const held = readPlaceOrderContextPositions(ctx);
  const positions = isSettled && closed.positions.length > 0 ? closed.positions : held;
  const lots = useMemo(() => readPlaceOrderContextLots(ctx), [ctx]);
  const ownOutcomes = ctx?.data?.outcomes ?? [];
  const outcomes = ownOutcomes.length > 0 ? ownOutcomes : (marketOutcomes ?? null);
  const { yesPrice, noPrice } = market;
  const summary = useMemo(
    () => summarizeHolding(positions, isSettled ? null : lots, outcomes, { yesPrice, noPrice }),
    [positions, isSettled, lots, outcomes, yesPrice, noPrice],
  );

  const openOrders = ctx?.openOrders ?? NO_ORDERS;
  const orders = useMemo(
    () => (isListed ? list.orders : withPending(openOrders, list.pendingOrders)),
    [isListed, list.orders, openOrders, list.pendingOrders],
  );
  return {
    positions,
    positionSummary: summary,
    positionQty: summary.qty,
    investedLabel: formatInrAmountOrDash(summary.invested),
    currentValueLabel: formatInrAmountOrDash(summary.currentValue),
    hasPosition: isSettled ? positions.length > 0 : summary.qty > 0,
    outcomes,
    lots,
    orders,
    ordersLoading: asks && !isKnown,
    ordersError: isKnown ? null : failure,
    /**
     * As the server would take an order now; it may know of a suspension first. While it is asked again, which a market
     * that reopens does, its last word may be the suspension before.
     */
    tradingStatus: context.fetching || context.error ? undefined : ctx?.data?.status,
    refetchHolding: () => {
      void refetchContext();
      void list.refetch();
      void closed.refetch();
    },
  };
}
