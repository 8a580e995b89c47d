import { useCallback, useMemo } from 'react';

import { TAG, userApi } from '@/core/requestCache';
import { useAppDispatch } from '@/core/store';
import { useAuthFetchEnabled } from '@/core/store/auth';

import { unwrapRtkError } from './adapters';
import { EMPTY_RISK_STATUS, useGetMeRiskStatusQuery } from './riskStatus';

const STALE_SECONDS = 60;

interface Options {
  /** "always": at every mount; false: never because of one; without a word when the status is a minute old. */
  refetchOnMount?: boolean | 'always';
}

/** Restrictions of the signed-in user's account. A status that cannot be had neither warns nor blocks. */
export function useMeRiskStatus({ refetchOnMount }: Options = {}) {
  const dispatch = useAppDispatch();
  const signedIn = useAuthFetchEnabled();
  const { currentData, isFetching, error, refetch } = useGetMeRiskStatusQuery(undefined, {
    skip: !signedIn,
    refetchOnMountOrArgChange:
      refetchOnMount === 'always' ? true : refetchOnMount === false ? false : STALE_SECONDS,
  });
  const status = currentData ?? EMPTY_RISK_STATUS;
  const { active, severity, supportReference, items } = status;
  return {
    status,
    active,
    severity,
    supportReference,
    items,
    affectsTrading: active && items.some((item) => item.affectsTrading),
    hardBlocked: active && severity === 'hard_block',
    loading: isFetching,
    error: useMemo(() => unwrapRtkError(error), [error]),
    refetch: useCallback(() => {
      if (signedIn) void refetch(); // a skipped query has nothing to fetch again, and throws
    }, [signedIn, refetch]),
    /** Has every screen that shows the status fetch it again. */
    invalidate: useCallback(
      () => void dispatch(userApi.util.invalidateTags([{ type: TAG.MeRiskStatus, id: 'LIST' }])),
      [dispatch],
    ),
  };
}
