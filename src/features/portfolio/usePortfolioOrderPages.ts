import { useEffect, useMemo, useState } from 'react';

import { useListPages } from '@/api/useListPages';
import { useStableCallback } from '@/core/useStableCallback';
import { expandOrdersForDisplay, withoutListedShares } from '@/market/orders';
import type { OrderRow } from '@/market/types';
import { useMarketOrders } from '@/orders/useMarketOrders';

export type PortfolioOrderFilter = 'all' | 'matched' | 'unmatched';

export const PORTFOLIO_ORDER_PAGE_SIZE = 20;

/** Other orders, or other states of them, begin the list anew; a return that has moved doesn't. */
const identityOf = (orders: readonly OrderRow[]) =>
  orders
    .slice(0, PORTFOLIO_ORDER_PAGE_SIZE)
    .map(({ orderId, status }) => `${orderId} ${status}`)
    .join();

function uniqueOrders(orders: readonly OrderRow[]): OrderRow[] {
  const byId = new Map<string, OrderRow>();
  for (const order of orders) if (!byId.has(order.orderId)) byId.set(order.orderId, order);
  return [...byId.values()];
}

/** The user's orders of all markets, with those just placed on top; the list grows page by page. */
export function usePortfolioOrderPages(matchStatus: PortfolioOrderFilter) {
  const { offset, growth, startOver } = useListPages(matchStatus);
  const list = useMarketOrders(null, { matchStatus, limit: PORTFOLIO_ORDER_PAGE_SIZE, offset });
  const { serverOrders, pendingOrders, pendingReservationOrders, total, fetching, error } = list;

  const firstPage = identityOf(serverOrders);
  const [grownOn, setGrownOn] = useState(firstPage);
  if (offset > 0 && grownOn !== firstPage) startOver();

  const held = Math.min(serverOrders.length, offset + PORTFOLIO_ORDER_PAGE_SIZE);
  const orders = useMemo(() => {
    const listed = uniqueOrders(serverOrders.slice(0, held));
    const ids = new Set(listed.map(({ orderId }) => orderId));
    const isUnlisted = ({ orderId }: OrderRow) => !ids.has(orderId);
    const rows = expandOrdersForDisplay([...pendingOrders.filter(isUnlisted), ...listed], matchStatus);
    return withoutListedShares(rows, pendingReservationOrders.filter(isUnlisted));
  }, [serverOrders, held, pendingOrders, pendingReservationOrders, matchStatus]);

  const { hasNextPage: hasMore, fetchNextPage } = growth({ ...list, total: total ?? 0, held });
  const loadMore = useStableCallback(() => {
    setGrownOn(firstPage);
    fetchNextPage();
  });

  // A whole page may hold only what has been sold since, and none of it shows.
  const looksFurther = orders.length === 0 && hasMore && held > offset && !error;
  useEffect(() => {
    if (looksFurther && !fetching) loadMore();
  }, [looksFurther, fetching, held, loadMore]);

  return {
    orders,
    loading: orders.length === 0 && (list.loading || looksFurther || (fetching && hasMore)),
    fetching,
    total,
    hasMore,
    loadMore,
    error,
  };
}
