import { ApiError } from '@/core/errors';
import { readNumberOrNull, type UnknownRecord } from '@/core/read';
import { userApi } from '@/core/requestCache';
import {
  clearUserMemories,
  getSessionNo,
  reportSessionRejected,
  setInMemoryAccessToken,
  type AuthTokens,
} from '@/core/session';
import { liveStore, type AppThunk } from '@/core/store';
import {
  clearAuth,
  selectAuthLoading,
  selectAuthSession,
  selectOtpChallenge,
  setAuthHydrating,
  setAuthLoading,
  setOfferReferralClaim,
  setOtpChallenge,
  setPinSetupPending,
  setSession,
  setSessionTokens,
  type AuthSession,
  type Me,
  type OtpChallenge,
} from '@/core/store/auth';
import { clearCasinoBets } from '@/core/store/casinoBets';
import { withDeadline } from '@/core/store/deadline';
import { resetFootballLive, resetMatchLive, resetRealtime } from '@/core/store/live';
import { resetPortfolioWarm } from '@/core/store/ui';

import { getAuthClient } from './authClient';
import { AuthTransportError, otpRetryAfterSec, postAuthJson, readAuthAnswer } from './authTransport';
import { buildRiskAuthFields } from './deviceRisk';
import { normalizeEmail } from './email';
import { createOfflineMe } from './offlineMe';
import {
  clearPendingAffiliateCode,
  clearPendingReferralCode,
  shouldOfferReferralClaim,
  trimAffiliateInput,
  trimReferralInput,
} from './referralCodes';
import { sessionServices } from './sessionServices';
import {
  AuthRefreshError,
  endSession,
  ensureFreshAccessToken,
  getCachedMe,
  getTokens,
  isMe,
  isRejection,
  setCachedMe,
  setTokens,
  tokensFromResponse,
} from './tokenStore';

/** A start does not wait longer for the server; the app then opens with what the phone knows. */
const START_DEADLINE_MS = 8000;
/** Nobody who logs out waits for a server that does not answer. */
const SIGN_OUT_DEADLINE_MS = 5000;

export interface SignInResult {
  tokens: AuthTokens;
  me: Me;
  /** A truth value only for an account that this sign-in made. */
  referralApplied?: boolean;
  affiliateApplied?: boolean;
}

async function loadMe(): Promise<Me> {
  const me = await getAuthClient().users.me();
  if (!isMe(me)) throw new AuthTransportError();
  return me;
}

/** Restores the session of the last run. */
export const hydrateAuth = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  dispatch(setAuthHydrating(true));
  try {
    const stored = await getTokens();
    setInMemoryAccessToken(stored?.accessToken ?? null);
    if (!stored) {
      dispatch(setSession(null));
      return;
    }

    const cachedMe = await getCachedMe();
    const mine = getSessionNo();
    const confirmed = confirmSession(stored, cachedMe);
    const apply = ({ session, isConfirmed }: RestoredSession) => {
      dispatch(setSession(session));
      if (session && isConfirmed) sessionServices.registerPush(session.tokens.accessToken);
    };
    try {
      apply(await withDeadline(confirmed, START_DEADLINE_MS));
    } catch {
      apply(offlineSession(stored, cachedMe));
      void confirmed.then((late) => {
        // A session that turned out to have ended is signed out by whoever heard it rejected.
        if (late.isConfirmed && mine === getSessionNo() && selectAuthSession(getState())) apply(late);
      });
    }
  } catch {
    setInMemoryAccessToken(null);
    dispatch(setSession(null));
  } finally {
    dispatch(setAuthHydrating(false));
  }
};

interface RestoredSession {
  /** Null when the server has ended it. */
  session: AuthSession | null;
  isConfirmed: boolean;
}

const offlineSession = (tokens: AuthTokens, cachedMe: Me | null): RestoredSession => ({
  session: { tokens, me: cachedMe ?? createOfflineMe(tokens) },
  isConfirmed: false,
});

const ENDED: RestoredSession = { session: null, isConfirmed: false };

async function confirmSession(stored: AuthTokens, cachedMe: Me | null): Promise<RestoredSession> {
  let tokens = stored;
  let hasWorkingToken = true;
  try {
    tokens = await ensureFreshAccessToken();
  } catch (error) {
    if (error instanceof AuthRefreshError) return ENDED;
    hasWorkingToken = false;
  }

  try {
    const me = await loadMe();
    await setCachedMe(me).catch(() => {});
    return { session: { tokens, me }, isConfirmed: true };
  } catch (error) {
    // Of a token that ran out while no new one could be had, a refusal says nothing about the session.
    if (!isRejection(error) || !hasWorkingToken) return offlineSession(tokens, cachedMe);
    await endSession();
    reportSessionRejected();
    return ENDED;
  }
}

export const sendOtp = (phoneE164: string) =>
  sendCode('/v1/auth/phone/send', { phone: phoneE164 }, { phoneE164 });

export const sendEmailOtp = (typed: string) => {
  const email = normalizeEmail(typed);
  return sendCode('/v1/auth/email/send', { email }, { email });
};

const sendCode =
  (path: string, destination: object, challenged: OtpChallenge): AppThunk<Promise<OtpChallenge>> =>
  async (dispatch) => {
    dispatch(setAuthLoading(true));
    try {
      const risk = await buildRiskAuthFields('send');
      const body = { ...destination, ...risk.body };
      const answer = await readAuthAnswer(await postAuthJson(path, body, risk.headers, 'Send OTP failed'));
      const challenge = {
        ...challenged,
        expiresInSec: readNumberOrNull(answer.expiresInSec) ?? undefined,
        resendAfterSec: readNumberOrNull(answer.resendAfterSec) ?? undefined,
      };
      dispatch(setOtpChallenge(challenge));
      sessionServices.trackEvent('otp_requested');
      return challenge;
    } catch (error) {
      // A code asked for too soon: the one sent before still holds, and the countdown goes on.
      const resendAfterSec = otpRetryAfterSec(error);
      if (resendAfterSec !== null) dispatch(setOtpChallenge({ ...challenged, resendAfterSec }));
      throw error;
    } finally {
      dispatch(setAuthLoading(false));
    }
  };

export const verifyOtp =
  (
    code: string,
    referralCode?: string | null,
    affiliateCode?: string | null,
  ): AppThunk<Promise<SignInResult>> =>
  async (dispatch, getState) => {
    const challenge = selectOtpChallenge(getState());
    if (!challenge) throw new Error('No OTP challenge found. Please request a new code.');

    dispatch(setAuthLoading(true));
    try {
      const risk = await buildRiskAuthFields('verify');
      const { email, phoneE164 } = challenge;
      const referral = trimReferralInput(referralCode ?? '');
      const affiliate = trimAffiliateInput(affiliateCode ?? '');
      const body = {
        ...(email ? { email } : { phone: phoneE164 }),
        code,
        ...risk.body,
        ...(referral && { referralCode: referral }),
        ...(affiliate && { affiliateCode: affiliate }),
      };
      const path = email ? '/v1/auth/email/verify' : '/v1/auth/phone/verify';
      const response = await postAuthJson(path, body, risk.headers, 'Verify OTP failed').catch((error) => {
        if (error instanceof ApiError && (error.status === 400 || error.status === 401)) {
          sessionServices.trackEvent('otp_invalid');
        }
        throw error;
      });
      return await dispatch(completeSignIn(await readAuthAnswer(response)));
    } finally {
      dispatch(setAuthLoading(false));
    }
  };

const readFlagOrNothing = (value: unknown) => (typeof value === 'boolean' ? value : undefined);

/** The last step of every sign-in: by code, by PIN and by PIN reset. */
export const completeSignIn =
  (answer: UnknownRecord): AppThunk<Promise<SignInResult>> =>
  async (dispatch) => {
    const tokens = tokensFromResponse(answer);
    const referralApplied = readFlagOrNothing(answer.referralApplied);
    const affiliateApplied = readFlagOrNothing(answer.affiliateApplied);
    const isNewAccount = referralApplied !== undefined;

    await setTokens(tokens);
    setInMemoryAccessToken(tokens.accessToken);

    // A code that cannot be deleted is offered once more at worst; that is no reason to refuse the sign-in.
    await clearPendingAffiliateCode().catch(() => {});
    const offerClaim = shouldOfferReferralClaim({ referralApplied, affiliateApplied });
    dispatch(setOfferReferralClaim(offerClaim));
    if (!offerClaim) await clearPendingReferralCode().catch(() => {});

    const me = await loadMe();
    await setCachedMe(me).catch(() => {});
    if (isNewAccount) dispatch(setPinSetupPending(true));
    dispatch(setSession({ tokens, me }));

    sessionServices.registerPush(tokens.accessToken);
    sessionServices.trackEvent('otp_verified', { referral: referralApplied === true ? 'yes' : 'no' });
    if (isNewAccount) sessionServices.trackRegistration();
    return { tokens, me, referralApplied, affiliateApplied };
  };

/** Loads the profile anew, for instance after a contact was linked. */
export const refreshSessionMe = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const mine = getSessionNo();
  const me = await loadMe();
  if (mine !== getSessionNo() || !selectAuthSession(getState())) return;
  await setCachedMe(me).catch(() => {});
  const session = selectAuthSession(getState());
  if (session && mine === getSessionNo()) dispatch(setSession({ ...session, me }));
};

/** Ends the session here and at the server; whoever calls it then leads to the sign-in screen. */
export const signOut = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const session = selectAuthSession(getState());
  if (session) sessionServices.trackEvent('signed_out');
  dispatch(setAuthLoading(true));
  try {
    const stored = await getTokens();
    const accessToken = stored?.accessToken ?? session?.tokens.accessToken ?? null;
    // First, while the token still works: a phone that stays registered shows the next user this one's messages.
    await withDeadline(sessionServices.unregisterPush(accessToken), SIGN_OUT_DEADLINE_MS).catch(() => {});
    await withDeadline(endAtServer(stored), SIGN_OUT_DEADLINE_MS).catch(() => {});
    await endSession();

    // From here on without a pause: a screen that draws in between would load again without a user.
    clearUserMemories();
    liveStore.dispatch(resetRealtime());
    liveStore.dispatch(resetMatchLive());
    liveStore.dispatch(resetFootballLive());
    dispatch(userApi.util.resetApiState());
    dispatch(clearCasinoBets());
    dispatch(resetPortfolioWarm());
    dispatch(clearAuth());
  } finally {
    dispatch(setAuthLoading(false));
  }
};

const endAtServer = async (stored: AuthTokens | null) =>
  getAuthClient().auth.signOut(stored ? { refreshToken: stored.refreshToken } : {});

/** Renews the tokens when the app comes back to the foreground. Failures are for the requests that need a token. */
export const refreshSessionOnForeground = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (!selectAuthSession(getState())) return;
  const mine = getSessionNo();
  const tokens = await ensureFreshAccessToken().catch(() => null);
  const held = selectAuthSession(getState())?.tokens;
  if (!tokens || !held || mine !== getSessionNo()) return;
  const isSame = held.accessToken === tokens.accessToken && held.expiresAtMs === tokens.expiresAtMs;
  if (!isSame) dispatch(setSessionTokens(tokens));
};

/** A rejection heard while a sign-in or sign-out runs is that one's affair. */
export const signOutRejectedSession = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const state = getState();
  if (selectAuthSession(state) && !selectAuthLoading(state)) await dispatch(signOut());
};
