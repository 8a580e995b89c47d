/** The user's wallet, holdings and earnings out of one request, for every screen that shows them. */
import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect } from 'react';

import { type AppDispatch, useAppDispatch } from '@/core/store';
import { parseRupeeString } from '@/market/money';

import { portfolioApi, type PortfolioDashboard } from './portfolio';
import { useSignedInRead } from './useSignedInRead';

/** Seconds after which whoever opens a screen gets fresh figures. */
export const PORTFOLIO_BUNDLE_STALE_S = 15;

interface Options {
  /** Without it a screen shows what is held, and asks only when there is nothing. */
  refetchOnMount?: boolean;
  enabled?: boolean;
}

/** Earnings and summary also have requests of their own; seeded, their readers need none. */
export function seedPortfolioDashboardCaches(dispatch: AppDispatch, bundle: PortfolioDashboard): void {
  const { userId, earnings, summary } = bundle;
  const { upsertQueryEntries } = portfolioApi.util;
  // A part that the answer lacks is left to the query that reads it.
  if (earnings) {
    const value = { ok: true, userId, ...earnings };
    dispatch(upsertQueryEntries([{ endpointName: 'getPortfolioEarnings', arg: undefined, value }]));
  }
  if (summary) {
    const value = { ok: true, userId, ...summary };
    dispatch(upsertQueryEntries([{ endpointName: 'getPortfolioSummary', arg: undefined, value }]));
  }
}

function usePortfolioDashboardQuery({ refetchOnMount = true, enabled = true }: Options = {}) {
  const dispatch = useAppDispatch();
  const read = useSignedInRead(portfolioApi.endpoints.getPortfolioBundle, enabled ? undefined : skipToken, {
    refetchOnMountOrArgChange: refetchOnMount ? PORTFOLIO_BUNDLE_STALE_S : false,
  });
  const { data } = read;
  useEffect(() => {
    if (data) seedPortfolioDashboardCaches(dispatch, data);
  }, [dispatch, data]);
  return read;
}

/** Keeps the figures held and fresh for whoever shows them next. */
export function useWarmPortfolioDashboard({ enabled = true }: Pick<Options, 'enabled'> = {}): void {
  usePortfolioDashboardQuery({ enabled });
}

export function usePortfolioDashboard(options?: Options) {
  const read = usePortfolioDashboardQuery(options);
  const { data: dashboard = null, idle, fetching, error, refetch, fulfilledTimeStamp = 0 } = read;
  const { wallet = null, summary = null, earnings = null } = dashboard ?? {};
  return {
    dashboard,
    wallet: wallet ?? (earnings && { buyingPower: null, onHold: null, ...earnings.wallet }),
    summary,
    earnings,
    realTimeInvested: parseRupeeString(summary?.invested),
    realTimeCurrentValue: parseRupeeString(summary?.currentValue),
    realTimeUnrealizedPnl: parseRupeeString(summary?.unrealizedPnl),
    loading: idle || fetching,
    error,
    refetch,
    /** When the figures came; 0 before the first. */
    answeredAtMs: fulfilledTimeStamp,
    /** For screens that come back into view. */
    refetchIfStale: () => {
      if (Date.now() - fulfilledTimeStamp > PORTFOLIO_BUNDLE_STALE_S * 1000) void refetch();
    },
  };
}
