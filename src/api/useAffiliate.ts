/** The user's part in the affiliate programme. */
import { skipToken } from '@reduxjs/toolkit/query';

import { store } from '@/core/store';

import { affiliateApi } from './affiliate';
import { invalidateAffiliateQueries } from './invalidation';
import { useServerChange } from './useServerChange';
import { useSignedInRead } from './useSignedInRead';

const { endpoints } = affiliateApi;

/** The total, and the lists and days that add up to it, whenever they come on the screen. */
const FRESH = { refetchOnMountOrArgChange: true };

/** Reads the account, and with it all lists and days on the screen. Ends when that is done, well or not. */
export async function readAffiliateAgain(): Promise<void> {
  invalidateAffiliateQueries();
  await store.dispatch(endpoints.getAffiliate.initiate(undefined, { forceRefetch: true, subscribe: false }));
}

export function useAffiliate() {
  const { data, loading, fetching, error } = useSignedInRead(endpoints.getAffiliate, undefined, FRESH);
  return {
    data: data ?? null,
    loading,
    refreshing: fetching && data !== undefined,
    error,
    /** With the account all lists and days that are on the screen. */
    refetch: invalidateAffiliateQueries,
  };
}

interface Page {
  limit: number;
  offset: number;
}

export const useAffiliateReferrals = (page: Page | null) =>
  useSignedInRead(endpoints.getAffiliateReferrals, page ?? skipToken, FRESH);

export const useAffiliateEarningDays = (page: Page | null) =>
  useSignedInRead(endpoints.getAffiliateEarningDays, page ?? skipToken, FRESH);

/** A day's earnings by market. `date` is "2025-03-07". */
export const useAffiliateEarningDay = (date: string | null) =>
  useSignedInRead(endpoints.getAffiliateEarningDay, date ?? skipToken, FRESH);

export const useSubmitAffiliateApplication = () => useServerChange(endpoints.submitAffiliateApplication);
export const useChangeAffiliateCode = () => useServerChange(endpoints.changeAffiliateCode);
export const useTransferAffiliateToDeposit = () => useServerChange(endpoints.transferAffiliateToDeposit);
export const useStartAffiliateWithdrawal = () => useServerChange(endpoints.startAffiliateWithdrawal);

export function useAffiliateCelebration() {
  const { data } = useSignedInRead(endpoints.getAffiliateCelebration, undefined);
  const { mutate } = useServerChange(endpoints.markAffiliateCelebrationSeen);
  return { pending: data?.pending === true, markSeen: () => mutate(undefined) };
}
