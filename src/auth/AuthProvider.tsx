/*
 * Ties the session operations to the life of the React tree: they run at start, when the app
 * returns to the foreground and when the server rejects the session. The provider holds no session
 * itself; that lives in the store, from which `useAuth` gathers it and adds the actions. The
 * context carries a mere flag, by which `useAuth` notices that it is used outside the provider.
 * The store's provider must therefore stand above this one.
 */
import { createContext, useContext, useEffect, useMemo, useRef, type ReactNode } from 'react';
import { AppState } from 'react-native';

import { onSessionRejected } from '@/core/session';
import { useAppDispatch } from '@/core/store';
import {
  useAccessToken,
  useAuthHydrating,
  useAuthLoading,
  useAuthPhone,
  useAuthSession,
  useIsAuthenticated,
  useIsAuthReady,
  useOtpChallenge,
} from '@/core/store/auth';

import { getAuthClient } from './authClient';
import { devWarn } from './devLog';
import { leaveToSignIn } from './leaveToSignIn';
import { followOtherTabs } from './otherTabs';
import {
  hydrateAuth,
  refreshSessionOnForeground,
  sendEmailOtp,
  sendOtp,
  signOut,
  signOutRejectedSession,
  verifyOtp,
} from './sessionOperations';
import { takeBegunSession } from './sessionStart';
import { AUTH_ME_STORAGE_KEY } from './tokenStore';

const InsideProvider = createContext(false);

/** Restores the session at start, keeps it fresh, and signs out when the server ends it. */
export function AuthProvider({ children }: { children: ReactNode }) {
  const dispatch = useAppDispatch();
  const isAuthenticated = useIsAuthenticated();
  // Every request that waits for a token reports the rejection; one sign-out answers them all.
  const rejected = useRef(false);

  useEffect(() => {
    // Caught because a throw here would end the effect before the session is restored and the
    // foreground listener is set.
    try {
      getAuthClient();
    } catch (error) {
      devWarn(error); // a build without the server's address
    }
    if (!takeBegunSession()) void dispatch(hydrateAuth());
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active') void dispatch(refreshSessionOnForeground());
    });
    return () => subscription.remove();
  }, [dispatch]);

  useEffect(() => followOtherTabs(AUTH_ME_STORAGE_KEY), []);

  useEffect(() => {
    if (!isAuthenticated) return;
    // The ref outlives a sign-out, so each signed-in period has to clear it; otherwise the next
    // rejected session would be ignored.
    rejected.current = false;
    // Returned as the effect's cleanup, so the listening ends with the signed-in period.
    return onSessionRejected(() => {
      if (rejected.current) return;
      // Set before the dispatch, so reports that come while the sign-out is still running are
      // dropped too.
      rejected.current = true;
      // Given for success and failure alike, so a sign-out that fails still leads to the sign-in.
      void dispatch(signOutRejectedSession()).then(leaveToSignIn, leaveToSignIn);
    });
  }, [dispatch, isAuthenticated]);

  return <InsideProvider value={true}>{children}</InsideProvider>;
}

/** The session, and what starts and ends one. */
export function useAuth() {
  if (!useContext(InsideProvider)) throw new Error('useAuth must be used within AuthProvider.');

  const dispatch = useAppDispatch();
  // Keeps the same functions from render to render, so they don't renew the memoized result below.
  const actions = useMemo(
    () => ({
      sendOtp: (phoneE164: string) => dispatch(sendOtp(phoneE164)),
      sendEmailOtp: (email: string) => dispatch(sendEmailOtp(email)),
      verifyOtp: (code: string, referralCode?: string | null, affiliateCode?: string | null) =>
        dispatch(verifyOtp(code, referralCode, affiliateCode)),
      signOut: () => dispatch(signOut()),
    }),
    [dispatch],
  );

  const session = useAuthSession();
  const otpChallenge = useOtpChallenge();
  const isLoading = useAuthLoading();
  const isHydrating = useAuthHydrating();
  const isReady = useIsAuthReady();
  const isAuthenticated = useIsAuthenticated();
  const phone = useAuthPhone();
  const accessToken = useAccessToken();
  // Callers get the same object until one of its parts changes. A field added here must also join
  // the dependency list, or it would go stale.
  return useMemo(
    () => ({
      session,
      otpChallenge,
      isLoading,
      isHydrating,
      isReady,
      isAuthenticated,
      phone,
      accessToken,
      ...actions,
    }),
    [session, otpChallenge, isLoading, isHydrating, isReady, isAuthenticated, phone, accessToken, actions],
  );
}
