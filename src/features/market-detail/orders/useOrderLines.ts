import { weakMapMemoize } from '@reduxjs/toolkit';
import { useMemo } from 'react';

import { filterClosedMarketOrders, filterOpenMarketOrders, type OrderFilterId } from '@/orders/orderFilters';
import type { TradingAutomation } from '@/orders/tradingAutomations';

import type { MarketDetailData } from '../marketDetailContexts';
import { describeOrder, listYourOrders, type OrderSetting } from './yourOrders';

/** What a list of the user's orders reads of the market's page. */
export type OwnOrders = Pick<
  MarketDetailData,
  'market' | 'orders' | 'outcomes' | 'lots' | 'yesLabel' | 'noLabel' | 'ordersLoading'
>;

/** Of hundreds of orders few are looked at: each is described when it first shows, and stays as it is when more do. */
const describeOnce = weakMapMemoize(describeOrder);

interface Choice {
  filter: OrderFilterId;
  /** How many lines are wanted. */
  most: number;
  /** The market is over, and the list a statement of it. */
  isSettled: boolean;
  automations?: readonly TradingAutomation[];
}

/** The user's orders in a market with what a list tells of each. A line stays the same until an order changes. */
export function useOrderLines(
  { market: { eventTeams }, orders, outcomes, lots, yesLabel, noLabel }: OwnOrders,
  { filter, most, isSettled, automations }: Choice,
) {
  const setting = useMemo<OrderSetting>(
    () => ({ lots, outcomes, yesLabel, noLabel, eventTeams, isSettled, automations }),
    [lots, outcomes, yesLabel, noLabel, eventTeams, isSettled, automations],
  );
  const { rows, maps } = useMemo(() => listYourOrders(orders, setting), [orders, setting]);
  const filtered = useMemo(
    () => (isSettled ? filterClosedMarketOrders : filterOpenMarketOrders)(rows, filter),
    [rows, filter, isSettled],
  );
  const lines = filtered.slice(0, most).map((row) => describeOnce(row, maps, setting));
  return { rows, count: filtered.length, lines };
}
