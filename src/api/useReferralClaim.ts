/** The user's own referral code, and taking somebody else's while the account is new. */
import { useCallback, useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { getPendingReferralCode, trimReferralClaimInput } from '@/auth/referralCodes';
import { sessionServices } from '@/auth/sessionServices';
import { ApiError } from '@/core/errors';
import type { ToastApi } from '@/core/show';
import { useAuthFetchEnabled } from '@/core/store/auth';

import { unwrapRtkError } from './adapters';
import { useClaimReferralMutation, useGetMeReferralsQuery, usePatchReferralCodeMutation } from './referrals';

export function useReferrals() {
  const signedIn = useAuthFetchEnabled();
  // Not `data`: on a mounted screen it outlives the sign-out and would show the last user's friends.
  const { currentData, isUninitialized, isFetching, error, refetch } = useGetMeReferralsQuery(undefined, {
    skip: !signedIn,
  });
  return {
    data: currentData ?? null,
    loading: signedIn && (isUninitialized || isFetching),
    error: unwrapRtkError(error),
    refetch: () => {
      if (signedIn) void refetch(); // a skipped query has nothing to fetch again, and throws
    },
  };
}

interface MutationState {
  isLoading: boolean;
  error?: unknown;
}

/** A mutation over one code whose failures may be shown. */
function useCodeMutation<Answer, State extends MutationState>([run, state]: readonly [
  (code: string) => { unwrap: () => Promise<Answer> },
  State,
]) {
  const mutateAsync = useCallback(
    async (code: string) => {
      try {
        // Its type allows for no answer only because a failure has none, and a failure is thrown here.
        return (await run(code).unwrap()) as NonNullable<Answer>;
      } catch (error) {
        throw unwrapRtkError(error) ?? error;
      }
    },
    [run],
  );
  return { ...state, isPending: state.isLoading, error: unwrapRtkError(state.error), mutateAsync };
}

export const useClaimReferral = () => useCodeMutation(useClaimReferralMutation());

/** Changes the user's own code. */
export const usePatchReferralCode = () => useCodeMutation(usePatchReferralCodeMutation());

/** "closed": this account can take no code any more, and whatever waits for the claim may go on. */
export type ReferralClaimOutcome = 'applied' | 'closed' | 'invalid' | 'failed';

const CLOSED = { 403: 'auth.referralExistingAccount', 409: 'auth.referralAlreadyClaimed' } as const;

/** The field for a friend's code or invite link. `showToast` is that of `useToast()`. */
export function useReferralClaim(showToast: ToastApi['show']) {
  const { t } = useTranslation();
  const { mutateAsync, isPending } = useClaimReferral();
  const [code, setTypedCode] = useState('');
  const [error, setError] = useState<string | null>(null);
  const claiming = useRef(false); // told at once, so that a second tap in the same moment finds it

  useEffect(() => {
    let isMounted = true;
    void getPendingReferralCode()
      .catch(() => null)
      .then((pending) => {
        if (isMounted && pending) setTypedCode((typed) => typed || pending);
      });
    return () => {
      isMounted = false;
    };
  }, []);

  const input = trimReferralClaimInput(code);

  const apply = async (): Promise<ReferralClaimOutcome> => {
    if (!input || claiming.current) return 'failed';
    claiming.current = true;
    setError(null);
    try {
      const { program } = await mutateAsync(input);
      sessionServices.trackEvent('referral_claimed', { program });
      showToast(t(program === 'affiliate' ? 'auth.affiliateCodeApplied' : 'auth.referralApplied'), 'success');
      return 'applied';
    } catch (failure) {
      const status = failure instanceof ApiError ? failure.status : 0;
      if (status === 403 || status === 409) {
        showToast(t(CLOSED[status]), 'info');
        return 'closed';
      }
      if (status === 400) {
        setError(t('auth.referralInvalid'));
        return 'invalid';
      }
      showToast(t('common.somethingWentWrong'), 'error');
      return 'failed';
    } finally {
      claiming.current = false;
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
