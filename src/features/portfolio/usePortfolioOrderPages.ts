import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect, useMemo, useState } from 'react';

import { portfolioApi, type PortfolioSummary } from '@/api/portfolio';
import { tradingApi } from '@/api/trading';
import { useListPages } from '@/api/useListPages';
import { useSignedInRead } from '@/api/useSignedInRead';
import { useStableCallback } from '@/core/useStableCallback';
import { expandOrdersForDisplay, withoutListedShares } from '@/market/orders';
import type { OrderRow, ServerAmount } from '@/market/types';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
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

/** A figure that is missing isn't 0. */
const isZero = (amount: ServerAmount | null) => /^[^1-9]*0[^1-9]*$/.test(String(amount));

type Holdings = Pick<PortfolioSummary, 'invested' | 'currentValue'>;

/** Whether any order can still show, by figures of the whole account; without one of them nobody knows. */
export const isAnythingLeft = (holdings?: Holdings | null, waiting?: readonly unknown[] | null): boolean =>
  !(holdings && isZero(holdings.invested) && isZero(holdings.currentValue) && waiting?.length === 0);

const FIRST_WAITING = { matchStatus: 'unmatched', limit: 1 };

/** Spares whoever holds nothing the way through all that is over. Null until the figures are there. */
function useIsAnythingLeft(matchStatus: PortfolioOrderFilter, wanted: boolean): boolean | null {
  const figures = useSignedInRead(portfolioApi.endpoints.getPortfolioBundle, undefined);
  const canWait = matchStatus !== 'matched';
  const waiting = useSignedInRead(
    tradingApi.endpoints.getOrders,
    wanted && canWait ? FIRST_WAITING : skipToken,
  );
  if (figures.loading || waiting.loading) return null;
  if (figures.error || waiting.error) return true; // those of before may be wrong by now
  const { summary, earnings } = figures.data ?? {};
  // Of an account with very many markets the servers may leave some out.
  const isWhole = earnings?.truncated !== true;
  return isAnythingLeft(isWhole ? summary : null, canWait ? waiting.data?.data : []);
}

/** The user's orders of all markets, with those just placed on top; the list grows page by page. */
export function usePortfolioOrderPages(matchStatus: PortfolioOrderFilter) {
  const { offset, growth, startOver } = useListPages(matchStatus);
  const list = useMarketOrders(null, { matchStatus, limit: PORTFOLIO_ORDER_PAGE_SIZE, offset });
  const { serverOrders, pendingOrders, pendingReservationOrders, total, fetching, error } = list;

  const firstPage = identityOf(serverOrders);
  const [grownOn, setGrownOn] = useState(firstPage);
  if (offset > 0 && grownOn !== firstPage) startOver();

  // Later pages are of any length. Until the first is there anew, the cache has those behind it, too.
  const held = offset > 0 ? serverOrders.length : Math.min(serverOrders.length, PORTFOLIO_ORDER_PAGE_SIZE);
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
  const isBare = orders.length === 0 && held > 0 && hasMore && !error;
  const isLeft = useIsAnythingLeft(matchStatus, isBare);
  const looksFurther = isBare && isLeft === true && held > offset;
  // Behind a game, each round would begin the list anew and send it through the past again.
  const inFront = useOptionalIsFocused();
  useEffect(() => {
    if (looksFurther && inFront && !fetching) loadMore();
  }, [looksFurther, inFront, fetching, held, loadMore]);

  return {
    orders,
    loading: orders.length === 0 && (list.loading || (isBare && isLeft !== false)),
    fetching,
    total,
    hasMore,
    loadMore,
    error,
  };
}
