/** The user's wallet, holdings and earnings out of one request, for every screen that shows them. */
import { useEffect } from 'react';

import { type AppDispatch, useAppDispatch } from '@/core/store';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { parseRupeeString } from '@/market/money';

import { unwrapRtkError } from './adapters';
import { portfolioApi, type PortfolioDashboard, useGetPortfolioBundleQuery } from './portfolio';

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
  const signedIn = useAuthFetchEnabled();
  const query = useGetPortfolioBundleQuery(undefined, {
    skip: !signedIn || !enabled,
    refetchOnMountOrArgChange: refetchOnMount ? PORTFOLIO_BUNDLE_STALE_S : false,
  });
  // Not `data`: it outlives the sign-out and would show the last user's money.
  const dashboard = query.currentData ?? null;
  useEffect(() => {
    if (dashboard) seedPortfolioDashboardCaches(dispatch, dashboard);
  }, [dispatch, dashboard]);
  return { query, dashboard };
}

/** Keeps the figures held and fresh for whoever shows them next. */
export function useWarmPortfolioDashboard({ enabled = true }: Pick<Options, 'enabled'> = {}): void {
  usePortfolioDashboardQuery({ enabled });
}

export function usePortfolioDashboard(options?: Options) {
  const { query, dashboard } = usePortfolioDashboardQuery(options);
  const { isUninitialized, isFetching, error, fulfilledTimeStamp = 0 } = query;
  const { wallet = null, summary = null, earnings = null } = dashboard ?? {};
  const refetch = () => {
    if (!isUninitialized) void query.refetch(); // a skipped query has nothing to fetch again, and throws
  };
  return {
    dashboard,
    wallet: wallet ?? (earnings && { buyingPower: null, onHold: null, ...earnings.wallet }),
    summary,
    earnings,
    realTimeInvested: parseRupeeString(summary?.invested),
    realTimeCurrentValue: parseRupeeString(summary?.currentValue),
    realTimeUnrealizedPnl: parseRupeeString(summary?.unrealizedPnl),
    loading: isUninitialized || isFetching,
    error: unwrapRtkError(error),
    refetch,
    /** For screens that come back into view. */
    refetchIfStale: () => {
      if (Date.now() - fulfilledTimeStamp > PORTFOLIO_BUNDLE_STALE_S * 1000) refetch();
    },
  };
}
