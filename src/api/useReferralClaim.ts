/** The user's own referral code, and taking somebody else's while the account is new. */
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { getPendingReferralCode, isShownCode, trimReferralClaimInput } from '@/auth/referralCodes';
import { sessionServices } from '@/auth/sessionServices';
import { ApiError, isNetworkError } from '@/core/errors';
import { isOutcomeUnknown } from '@/core/outcome';
import type { ToastApi } from '@/core/show';

import { referralsApi } from './referrals';
import { useServerChange } from './useServerChange';
import { useSignedInRead } from './useSignedInRead';

export function useReferrals() {
  const { data, fetching, error, refetch } = useSignedInRead(
    referralsApi.endpoints.getMeReferrals,
    undefined,
  );
  return { data: data ?? null, loading: fetching, error, refetch };
}

export const useClaimReferral = () => useServerChange(referralsApi.endpoints.claimReferral);

/** Changes the user's own code. */
export const usePatchReferralCode = () => useServerChange(referralsApi.endpoints.patchReferralCode);

/** "closed": this account can take no code any more, and whatever waits for the claim may go on. */
export type ReferralClaimOutcome = 'applied' | 'closed' | 'invalid' | 'failed';

const CLOSED = { 403: 'auth.referralExistingAccount', 409: 'auth.referralAlreadyClaimed' } as const;

/** The field for a friend's code or invite link. `showToast` is that of `useToast()`. */
export function useReferralClaim(showToast: ToastApi['show']) {
  const { t } = useTranslation();
  const { mutateOnce, isPending } = useClaimReferral();
  const [code, setTypedCode] = useState('');
  const [error, setError] = useState<string | null>(null);
  const lostCode = useRef<string | null>(null);

  useEffect(() => {
    let isMounted = true;
    void getPendingReferralCode()
      .catch(() => null)
      .then((pending) => {
        if (isMounted && pending && isShownCode(pending)) setTypedCode((typed) => typed || pending);
      });
    return () => {
      isMounted = false;
    };
  }, []);

  const input = trimReferralClaimInput(code);

  const apply = async (): Promise<ReferralClaimOutcome> => {
    const claiming = input ? mutateOnce(input) : null;
    if (!claiming) return 'failed';
    setError(null);
    try {
      const { program } = await claiming;
      sessionServices.trackEvent('referral_claimed', { program });
      showToast(t(program === 'affiliate' ? 'auth.affiliateCodeApplied' : 'auth.referralApplied'), 'success');
      return 'applied';
    } catch (failure) {
      const status = failure instanceof ApiError ? failure.status : 0;
      if (isOutcomeUnknown(failure)) lostCode.current = input;
      // The account has a code by now: this one, of which nobody had heard.
      if (status === 409 && lostCode.current === input) {
        showToast(t('auth.referralApplied'), 'success');
        return 'applied';
      }
      if (status === 403 || status === 409) {
        showToast(t(CLOSED[status]), 'info');
        return 'closed';
      }
      if (status === 400) {
        setError(t('auth.referralInvalid'));
        return 'invalid';
      }
      showToast(isNetworkError(failure) ? failure : t('common.somethingWentWrong'), 'error');
      return 'failed';
    }
  };

  return {
    code,
    setCode: (text: string) => {
      setTypedCode(text);
      setError(null);
    },
    error,
    isPending,
    hasCode: input !== '',
    apply,
  };
}
