import { readRecord } from '@/core/read';

import { invalidateRiskStatus } from './invalidation';
import { EMPTY_RISK_STATUS, riskStatusApi } from './riskStatus';
import { useSignedInRead } from './useSignedInRead';

const STALE_SECONDS = 60;
/** Nobody tells when a restriction ends. */
const whileActive = ({ data }: { data?: unknown }) =>
  readRecord(data).active === true ? STALE_SECONDS * 1000 : 0;

interface Options {
  /** "always": at every mount; false: never because of one; without a word when the status is a minute old. */
  refetchOnMount?: boolean | 'always';
}

/** Restrictions of the signed-in user's account. A status that cannot be had neither warns nor blocks. */
export function useMeRiskStatus({ refetchOnMount }: Options = {}) {
  const { data, fetching, error, refetch } = useSignedInRead(
    riskStatusApi.endpoints.getMeRiskStatus,
    undefined,
    {
      refetchOnMountOrArgChange:
        refetchOnMount === 'always' ? true : refetchOnMount === false ? false : STALE_SECONDS,
      pollingInterval: whileActive,
    },
  );
  const status = data ?? EMPTY_RISK_STATUS;
  const { active, severity, supportReference, items } = status;
  return {
    status,
    /** Whether the servers have ever said how it is. */
    isKnown: data !== undefined,
    active,
    severity,
    supportReference,
    items,
    affectsTrading: active && items.some((item) => item.affectsTrading),
    hardBlocked: active && severity === 'hard_block',
    loading: fetching,
    error,
    refetch,
    /** Has every screen that shows the status fetch it again. */
    invalidate: invalidateRiskStatus,
  };
}
