/*
 * Keeps who is signed in, which code was sent, and the flags around signing in. Changes go through
 * the slice's actions, selectors read the `auth` part of the state, and the hooks wrap the
 * selectors for components. The state starts out hydrating and without a session, so a null
 * session means signed out only once hydrating has ended. The reducers touch this state alone: the
 * access token held in `../session` has to be set separately.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import type { AuthTokens } from '../session';
import { useAppSelector } from './hooks';
import { phoneE164ToDigits } from './phone';

/** The account as the auth service describes it; the app keeps the whole record and reads the first six fields. */
export interface Me {
  id: string;
  phone: string | null;
  phoneE164?: string;
  email: string | null;
  /**
   * May be missing, and only an explicit true counts as verified.
   */
  emailVerified?: boolean;
  emailLinkRequired?: boolean;
  applicationId: string;
  applicationClientId: string;
  status: string;
  activeSessionCount: number;
  sessionsPreview: unknown[];
  roles: unknown[];
}

export interface AuthSession {
  tokens: AuthTokens;
  me: Me;
}

/** A code that was sent. It went to a phone or to an e-mail address, and is checked where it was sent. */
export interface OtpChallenge {
  phoneE164?: string;
  email?: string;
  expiresInSec?: number;
  resendAfterSec?: number;
}

export interface AuthState {
  session: AuthSession | null;
  otpChallenge: OtpChallenge | null;
  isLoading: boolean;
  /** Until the session of the last run is restored; the splash screen waits for it. */
  isHydrating: boolean;
  offerReferralClaim: boolean;
  pinSetupPending: boolean;
}

/**
 * The selectors ask for the `auth` part alone, so they work on any state that has one.
 */
interface WithAuth {
  auth: AuthState;
}

/**
 * `isHydrating` begins as true and must be switched off even when no session is found; until then
 * `selectIsAuthReady` stays false and queries that wait for it are skipped.
 */
const initialState: AuthState = {
  session: null,
  otpChallenge: null,
  isLoading: false,
  isHydrating: true,
  offerReferralClaim: false,
  pinSetupPending: false,
};

const slice = createSlice({
  name: 'auth',
  initialState,
  reducers: {
    setAuthLoading: (state, { payload }: PayloadAction<boolean>) => {
      state.isLoading = payload;
    },
    setAuthHydrating: (state, { payload }: PayloadAction<boolean>) => {
      state.isHydrating = payload;
    },
    // Leaves the challenge and the flags as they are. A phone challenge that is still there after
    // signing in keeps deciding what `selectAuthPhone` returns, so it has to be cleared by an
    // action of its own.
    setSession: (state, { payload }: PayloadAction<AuthSession | null>) => {
      state.session = payload;
    },
    setSessionTokens: (state, { payload }: PayloadAction<AuthTokens>) => {
      // Tokens from a refresh that ends after sign-out are dropped, as there is no account to put
      // them with. While there is a session they replace its tokens unconditionally, so the caller
      // must know that they belong to it.
      if (state.session) state.session.tokens = payload;
    },
    setOtpChallenge: (state, { payload }: PayloadAction<OtpChallenge | null>) => {
      state.otpChallenge = payload;
    },
    setOfferReferralClaim: (state, { payload }: PayloadAction<boolean>) => {
      state.offerReferralClaim = payload;
    },
    setPinSetupPending: (state, { payload }: PayloadAction<boolean>) => {
      state.pinSetupPending = payload;
    },
    // Returns a new state instead of changing the draft. The two flags carried over describe work
    // under way, not the user: with `isHydrating` back at its initial true, the app would count as
    // not ready after every sign-out.
    clearAuth: (state) => ({
      ...initialState,
      isLoading: state.isLoading,
      isHydrating: state.isHydrating,
    }),
  },
});

export const authReducer = slice.reducer;
export const authActions = slice.actions;
export const {
  setAuthLoading,
  setAuthHydrating,
  setSession,
  setSessionTokens,
  setOtpChallenge,
  setOfferReferralClaim,
  setPinSetupPending,
  clearAuth,
} = slice.actions;

export const selectAuthSession = ({ auth }: WithAuth) => auth.session;
export const selectOtpChallenge = ({ auth }: WithAuth) => auth.otpChallenge;
export const selectOfferReferralClaim = ({ auth }: WithAuth) => auth.offerReferralClaim;
export const selectPinSetupPending = ({ auth }: WithAuth) => auth.pinSetupPending;
export const selectAuthLoading = ({ auth }: WithAuth) => auth.isLoading;
export const selectAuthHydrating = ({ auth }: WithAuth) => auth.isHydrating;
/**
 * Tells only that a session is held, not that its access token is still good; `expiresAtMs` is not
 * looked at.
 */
export const selectIsAuthenticated = ({ auth }: WithAuth) => auth.session !== null;
export const selectIsAuthReady = ({ auth }: WithAuth) => !auth.isHydrating;
export const selectAccessToken = ({ auth }: WithAuth) => auth.session?.tokens.accessToken ?? null;
export const selectOtpChallengeEmail = ({ auth }: WithAuth) => auth.otpChallenge?.email ?? null;
export const selectEmailLinkRequired = ({ auth }: WithAuth) => auth.session?.me.emailLinkRequired === true;

/** The ten digits of the number being signed in with, else of the account's. */
export function selectAuthPhone({ auth }: WithAuth): string | null {
  // A challenge sent by e-mail has no phone number and falls through to the account. `|| null`
  // turns an empty result into null, so callers have one case for "no number".
  if (auth.otpChallenge?.phoneE164) return phoneE164ToDigits(auth.otpChallenge.phoneE164) || null;
  const me = auth.session?.me;
  if (me?.phoneE164) return phoneE164ToDigits(me.phoneE164) || null;
  // Everything but digits goes, then the last ten stay: '+91 90000 00000' becomes '919000000000'
  // and then '9000000000'. A shorter number is returned whole, with fewer than ten digits.
  return me?.phone?.replace(/\D/g, '').slice(-10) || null;
}

export function selectLinkedEmail({ auth }: WithAuth): string | null {
  // An address that is known but not verified counts as not linked and gives null.
  const me = auth.session?.me;
  return me?.emailVerified === true && me.email ? me.email : null;
}

/** The contact to link before money can be taken out. */
export function selectWithdrawalMissingContact({ auth }: WithAuth): 'email' | 'phone' | null {
  const me = auth.session?.me;
  // Null also stands for "nobody is signed in", so it does not by itself mean that a withdrawal
  // can go ahead.
  if (!me) return null;
  // Asked first, so an account that lacks both contacts is sent to link the e-mail address before
  // the phone.
  if (me.emailLinkRequired === true) return 'email';
  return me.phone ? null : 'phone';
}

export const useAuthSession = () => useAppSelector(selectAuthSession);
export const useOtpChallenge = () => useAppSelector(selectOtpChallenge);
export const useOfferReferralClaim = () => useAppSelector(selectOfferReferralClaim);
export const usePinSetupPending = () => useAppSelector(selectPinSetupPending);
export const useAuthLoading = () => useAppSelector(selectAuthLoading);
export const useAuthHydrating = () => useAppSelector(selectAuthHydrating);
export const useIsAuthenticated = () => useAppSelector(selectIsAuthenticated);
export const useIsAuthReady = () => useAppSelector(selectIsAuthReady);
/** Whether requests of a signed-in user make sense now; every query that needs one is skipped while it is false. */
export const useAuthFetchEnabled = () =>
  useAppSelector((state) => selectIsAuthReady(state) && selectIsAuthenticated(state));
export const useAccessToken = () => useAppSelector(selectAccessToken);
export const useAuthPhone = () => useAppSelector(selectAuthPhone);
export const useOtpChallengeEmail = () => useAppSelector(selectOtpChallengeEmail);
export const useEmailLinkRequired = () => useAppSelector(selectEmailLinkRequired);
export const useLinkedEmail = () => useAppSelector(selectLinkedEmail);
export const useWithdrawalMissingContact = () => useAppSelector(selectWithdrawalMissingContact);
