import { skipToken } from '@reduxjs/toolkit/query';

import { couponsApi, type DepositCoupon } from '@/api/coupons';
import { useSignedInRead } from '@/api/useSignedInRead';

const NO_COUPONS: DepositCoupon[] = [];

/** The offers for deposits, asked for again whenever a screen opens: others may have used them up. */
export function useDepositCoupons(isWanted: boolean) {
  const { data, fetching, error, refetch } = useSignedInRead(
    couponsApi.endpoints.listDepositCoupons,
    isWanted ? undefined : skipToken,
    { refetchOnMountOrArgChange: true },
  );
  return { coupons: data ?? NO_COUPONS, loading: fetching, error, refetch };
}
