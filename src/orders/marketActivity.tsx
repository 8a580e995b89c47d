import { createContext, type ReactNode, use, useMemo } from 'react';

import {
  exactOrderInvested,
  expandOrdersForDisplay,
  FILLED,
  isResting,
  outcomeSide,
  SELL,
  withoutListedShares,
} from '@/market/orders';
import { isSameName } from '@/market/outcomes';
import { type MarketMarks, summarizeMarketPositions } from '@/market/positionSummary';
import type { DisplayMarket, OrderRow, TradeSide } from '@/market/types';
import { useMarketOrders } from './useMarketOrders';

/** Shares that one order has bought, as far as they are still held and not listed for sale. */
export interface MarketActivityLot {
  /** The order's id; the lot is sold by it. */
  key: string;
  marketNo: string;
  outcomeId: string;
  side: TradeSide | null;
  outcomeLabel: string | null;
  shares: number;
  /** Rupees. */
  invested: number;
}

export interface MarketActivity {
  positions: MarketActivityLot[];
  openOrders: OrderRow[];
}

/** By market number. */
export type MarketActivityMap = ReadonlyMap<string, MarketActivity>;

/** What the user has in each market: the lots among `rows`, and the orders that rest. */
export function groupMarketActivity(
  rows: readonly OrderRow[],
  orders: readonly OrderRow[],
): MarketActivityMap {
  const markets = new Map<string, MarketActivity>();
  const activityOf = (marketNo: string) => {
    const activity = markets.get(marketNo) ?? { positions: [], openOrders: [] };
    markets.set(marketNo, activity);
    return activity;
  };
  for (const row of rows) {
    if (row.status !== FILLED || row.tradeType === SELL || row.shares <= 0) continue;
    activityOf(row.marketNo).positions.push({
      key: row.orderId,
      marketNo: row.marketNo,
      outcomeId: String(row.outcomeId ?? ''),
      side: outcomeSide(row),
      outcomeLabel: row.outcomeLabel ?? null,
      shares: row.shares,
      invested: exactOrderInvested(row),
    });
  }
  for (const order of orders.filter(isResting)) activityOf(order.marketNo).openOrders.push(order);
  return markets;
}

interface Activities {
  markets: MarketActivityMap;
  /** The server has listed the orders that it is made of. */
  isListed: boolean;
}

/** Out of the newest orders of all markets, or out of all orders of one. */
export function useMarketActivityByMarket(marketNo: string | null = null): Activities {
  // One answer holds all orders of a market; of all markets each list has its newest.
  const isOfAll = marketNo === null;
  const filled = useMarketOrders(marketNo, { matchStatus: isOfAll ? 'matched' : undefined });
  const resting = useMarketOrders(marketNo, { matchStatus: isOfAll ? 'unmatched' : undefined });
  const { orders: matched, pendingReservationOrders: pending } = filled;
  const { orders: unmatched, serverOrders: listed } = resting;
  const markets = useMemo(() => {
    const isCounted = matched.some((order) => typeof order.availableSharesAfterRestingSells === 'number');
    const ids = new Set(listed.map(({ orderId }) => orderId));
    // A buy tells what the listed sales have left of it, but for sales that the server is yet to list.
    const sales = isCounted ? pending.filter(({ orderId }) => !ids.has(orderId)) : unmatched;
    const lots = withoutListedShares(expandOrdersForDisplay(matched, 'matched'), sales);
    return groupMarketActivity(lots, unmatched);
  }, [matched, unmatched, listed, pending]);
  const isListed = filled.total !== undefined && resting.total !== undefined;
  return useMemo(() => ({ markets, isListed }), [markets, isListed]);
}

const ActivityContext = createContext<Activities>({ markets: new Map(), isListed: false });

/** Fetches the user's orders once for all the market cards below it. */
export function MarketActivityProvider({ children }: { children: ReactNode }) {
  return <ActivityContext value={useMarketActivityByMarket()}>{children}</ActivityContext>;
}

/** With `lacksShares` the newest orders know of no shares in the market. There may be some all the same, bought before. */
export function useMarketActivity(marketNo: string) {
  const { markets, isListed } = use(ActivityContext);
  const activity = markets.get(marketNo);
  const isOnSale = activity?.openOrders.some(({ tradeType }) => tradeType === SELL);
  return { activity, lacksShares: isListed && (activity?.positions.length ?? 0) === 0 && !isOnSale };
}

export interface LotValue {
  invested: number;
  /** Null when nobody has a price for the outcome. */
  current: number | null;
  trend: 'up' | 'down' | null;
}

const HALF_A_PAISA = 0.005;

export function valueLot(lot: MarketActivityLot, marks: MarketMarks): LotValue {
  const position = { outcomeKey: lot.side, netShares: lot.shares, costBasis: lot.invested };
  const { invested, currentValue, unrealizedPnL } = summarizeMarketPositions([position], null, marks);
  if (lot.side === null) return { invested, current: null, trend: null };
  const isFlat = Math.abs(unrealizedPnL) < HALF_A_PAISA;
  return { invested, current: currentValue, trend: isFlat ? null : unrealizedPnL > 0 ? 'up' : 'down' };
}

/** The side of a resting order: by its key, else by which of the market's outcomes it names. */
export function restingOrderSide(
  { outcomeKey, outcomeLabel }: OrderRow,
  { noOutcomeLabel }: Pick<DisplayMarket, 'noOutcomeLabel'>,
): TradeSide {
  const key = outcomeKey?.toLowerCase();
  if (key === 'yes' || key === 'no') return key;
  return outcomeLabel && noOutcomeLabel && isSameName(outcomeLabel, noOutcomeLabel) ? 'no' : 'yes';
}
