import { useEffect, useRef } from 'react';

import {
  invalidateAccountQueries,
  invalidateMarketBook,
  invalidateMarketHistory,
  invalidateMarketTrades,
  invalidatePlaceOrderContext,
} from '@/api/invalidation';
import { isTerminalMarketStatus, isTradingInactiveMarketStatus } from '@/market/marketStatus';
import type { LiveTrade } from '@/market/types';
import { subscribeMarketOrderPlaced } from '@/orders/ownOrders';

import { refetchAfterTrades } from './useMarketRefresh';

/** Trades come in bursts; whoever waits this long asks once for all of them. */
const QUIET_MS = 2000;
/** After this long without any, as when the phone has slept, the next trades are asked for at once. */
const LONG_QUIET_MS = 30_000;

interface Market {
  marketNo: string;
  isActive: boolean;
  /** Of the market as it is shown. */
  status: string | undefined;
  /** None while the channel is silent. */
  liveTrades: readonly LiveTrade[];
  /** Nothing can be bought by the fetched book, and the live one only lists orders. */
  lacksOffers: boolean;
}

/** Has what the live channel doesn't bring fetched anew when something has happened on the market. */
export function useMarketNews({ marketNo, isActive, status, liveTrades, lacksOffers }: Market): void {
  const lastStatus = useRef<{ marketNo: string; status: string }>(undefined);
  useEffect(() => {
    if (!status) return;
    const before = lastStatus.current;
    lastStatus.current = { marketNo, status };
    if (before?.marketNo !== marketNo || before.status === status) return;
    if (isTerminalMarketStatus(status)) invalidateAccountQueries(); // of a loss there may be no other news
    else invalidatePlaceOrderContext(marketNo); // it decides about orders
    if (!isTradingInactiveMarketStatus(status)) invalidateMarketBook(marketNo);
    else invalidateMarketHistory(marketNo); // the chart ends with the last trade, which may be a moment old
  }, [marketNo, status]);

  useEffect(() => {
    if (lacksOffers) invalidateMarketBook(marketNo);
  }, [marketNo, lacksOffers]);

  useEffect(() => {
    if (!isActive) return undefined;
    return subscribeMarketOrderPlaced((placedOn) => {
      if (placedOn === marketNo) invalidateMarketTrades(marketNo);
    });
  }, [marketNo, isActive]);

  /** The market whose first trades have come; those were there before. */
  const heardOf = useRef<{ marketNo: string; atMs: number }>(undefined);
  useEffect(() => {
    if (!isActive) heardOf.current = undefined;
    if (!isActive || liveTrades.length === 0) return undefined;
    const before = heardOf.current;
    heardOf.current = { marketNo, atMs: Date.now() };
    if (before?.marketNo !== marketNo) return undefined;
    const waitMs = Date.now() - before.atMs > LONG_QUIET_MS ? 0 : QUIET_MS;
    const timer = setTimeout(() => void refetchAfterTrades(marketNo), waitMs);
    return () => clearTimeout(timer);
  }, [marketNo, isActive, liveTrades]);
}
