/** The user's part in the affiliate programme. */
import { skipToken } from '@reduxjs/toolkit/query';

import { getSessionNo } from '@/core/session';
import { store } from '@/core/store';

import { affiliateApi } from './affiliate';
import { invalidateAffiliateQueries } from './invalidation';
import { useServerChange } from './useServerChange';
import { useSignedInRead } from './useSignedInRead';

const { endpoints } = affiliateApi;

const AGAIN_MS = 3000;

/**
 * Reads the account, and with it all lists and days on the screen. Waits until an answer is there, however long that
 * takes: without it nobody knows what became of money that was sent, and it could be sent twice.
 */
export async function readAffiliateAgain(): Promise<void> {
  const session = getSessionNo();
  invalidateAffiliateQueries();
  while (session === getSessionNo()) {
    const options = { forceRefetch: true, subscribe: false };
    const { isSuccess } = await store.dispatch(endpoints.getAffiliate.initiate(undefined, options));
    if (isSuccess) return;
    await new Promise((resolve) => setTimeout(resolve, AGAIN_MS));
  }
}

export function useAffiliate() {
  const { data, loading, fetching, error } = useSignedInRead(endpoints.getAffiliate, undefined, {
    refetchOnMountOrArgChange: true,
  });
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
  useSignedInRead(endpoints.getAffiliateReferrals, page ?? skipToken);

export const useAffiliateEarningDays = (page: Page | null) =>
  useSignedInRead(endpoints.getAffiliateEarningDays, page ?? skipToken);

/** A day's earnings by market. `date` is "2025-03-07". */
export const useAffiliateEarningDay = (date: string | null) =>
  useSignedInRead(endpoints.getAffiliateEarningDay, date ?? skipToken);

export const useSubmitAffiliateApplication = () => useServerChange(endpoints.submitAffiliateApplication);
export const useChangeAffiliateCode = () => useServerChange(endpoints.changeAffiliateCode);
export const useTransferAffiliateToDeposit = () => useServerChange(endpoints.transferAffiliateToDeposit);
export const useStartAffiliateWithdrawal = () => useServerChange(endpoints.startAffiliateWithdrawal);

export function useAffiliateCelebration() {
  const { data } = useSignedInRead(endpoints.getAffiliateCelebration, undefined);
  const { mutate } = useServerChange(endpoints.markAffiliateCelebrationSeen);
  return { pending: data?.pending === true, markSeen: () => mutate(undefined) };
}
