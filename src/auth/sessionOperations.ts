import { ApiError, RequestTimeoutError } from '@/core/errors';
import { readNumberOrNull, type UnknownRecord } from '@/core/read';
import { userApi } from '@/core/requestCache';
import {
  clearUserMemories,
  getSessionNo,
  onSignOut,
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

import { createAuthClient, getAuthClient } from './authClient';
import { AuthTransportError, otpRetryAfterSec, postAuthJson, readAuthAnswer } from './authTransport';
import { buildRiskAuthFields } from './deviceRisk';
import { normalizeEmail } from './email';
import { sendDigits } from './lostTries';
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
  endAtServer,
  endSession,
  ensureFreshAccessToken,
  getCachedMe,
  getTokens,
  hasLeft,
  isMe,
  isRejection,
  noteLeaving,
  setCachedMe,
  setTokens,
  tokensFromResponse,
  withAccessToken,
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

async function loadMe(client = getAuthClient()): Promise<Me> {
  const me = await client.users.me();
  if (!isMe(me)) throw new AuthTransportError();
  return me;
}

/** Behind a code that works once: a line that breaks for a moment must not cost the user the next one. */
async function insist<Answer>(
  ask: () => Promise<Answer>,
  [pauseMs, ...later]: number[] = [1000, 2000],
): Promise<Answer> {
  try {
    return await ask();
  } catch (error) {
    if (pauseMs === undefined || isRejection(error) || error instanceof RequestTimeoutError) throw error;
  }
  await new Promise((resolve) => setTimeout(resolve, pauseMs));
  return insist(ask, later);
}

/** Restores the session of the last run. */
export const hydrateAuth = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  dispatch(setAuthHydrating(true));
  try {
    const stored = await getTokens();
    if (!stored) {
      setInMemoryAccessToken(null);
      dispatch(setSession(null));
      freePhone(); // the last sign-out may have had no line for it
      return;
    }
    if (await hasLeft()) {
      await endSession();
      endAtServer(stored);
      dispatch(setSession(null));
      freePhone();
      return;
    }
    setInMemoryAccessToken(stored.accessToken);

    const cachedMe = await getCachedMe();
    const mine = getSessionNo();
    const confirmed = confirmSession(stored, cachedMe);
    const apply = ({ session, isConfirmed }: RestoredSession) => {
      dispatch(setSession(session));
      if (!session) freePhone();
      else if (isConfirmed) sessionServices.registerPush(session.tokens.accessToken);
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

/** Else the last user's messages would go on showing. */
const freePhone = () => void sessionServices.unregisterPush(null).catch(() => {});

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
  try {
    const session = await withAccessToken(async (tokens) => ({ tokens, me: await loadMe() }), isRejection);
    await setCachedMe(session.me).catch(() => {});
    return { session, isConfirmed: true };
  } catch (error) {
    if (error instanceof AuthRefreshError) return ENDED;
    if (!isRejection(error)) return offlineSession((await getTokens()) ?? stored, cachedMe);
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
      const result = await sendDigits(`sign-in ${email ?? phoneE164}`, code, async () => {
        const response = await postAuthJson(path, body, risk.headers, 'Verify OTP failed').catch((error) => {
          if (error instanceof ApiError && (error.status === 400 || error.status === 401)) {
            sessionServices.trackEvent('otp_invalid');
          }
          throw error;
        });
        return dispatch(completeSignIn(await readAuthAnswer(response)));
      });
      isProvenByCode = true;
      return result;
    } finally {
      dispatch(setAuthLoading(false));
    }
  };

const readFlagOrNothing = (value: unknown) => (typeof value === 'boolean' ? value : undefined);

let isProvenByCode = false;
onSignOut(() => {
  isProvenByCode = false;
});

/** Whether the account's owner has shown, in this run of the app, that codes reach them. */
export const hasSignedInByCode = () => isProvenByCode;

/** The last step of every sign-in: by code, by PIN and by PIN reset. Without a profile nobody is signed in. */
export const completeSignIn =
  (answer: UnknownRecord): AppThunk<Promise<SignInResult>> =>
  async (dispatch) => {
    const tokens = tokensFromResponse(answer);
    const referralApplied = readFlagOrNothing(answer.referralApplied);
    const affiliateApplied = readFlagOrNothing(answer.affiliateApplied);
    const isNewAccount = referralApplied !== undefined;

    const me = await insist(() => loadMe(createAuthClient(tokens)));
    await setTokens(tokens);
    setInMemoryAccessToken(tokens.accessToken);
    await setCachedMe(me).catch(() => {});

    // A code that cannot be deleted is offered once more at worst; that is no reason to refuse the sign-in.
    await clearPendingAffiliateCode().catch(() => {});
    const offerClaim = shouldOfferReferralClaim({ referralApplied, affiliateApplied });
    dispatch(setOfferReferralClaim(offerClaim));
    if (!offerClaim) await clearPendingReferralCode().catch(() => {});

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
  const me = await insist(() => withAccessToken(() => loadMe(), isRejection));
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
    await noteLeaving();
    const accessToken = (await getTokens())?.accessToken ?? session?.tokens.accessToken ?? null;
    // First, while the token still works: a phone that stays registered shows the next user this one's messages.
    await withDeadline(sessionServices.unregisterPush(accessToken), SIGN_OUT_DEADLINE_MS).catch(() => {});
    const newest = await getTokens(); // that request may have renewed them
    await endSession();
    if (newest) endAtServer(newest);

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
