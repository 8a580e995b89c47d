/*
 * Runs the sign-in by one-time code, for a phone number or an email address. start() sends a code,
 * or keeps the last one while it is still fresh, and opens the sheet; submitCode() verifies what
 * was typed there, closes the sheet and hands the result to onVerified. `sending` guards the first
 * send and `busy` whatever happens in the open sheet. Failed sends are told in sendError, failed
 * codes in sheetError.
 */
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { getMyReferrals } from '@/api/referrals';
import { useAuth } from '@/auth/AuthProvider';
import { isAuthTransportError, otpRetryAfterSec } from '@/auth/authTransport';
import { isValidEmail, normalizeEmail } from '@/auth/email';
import { mayHaveWorked } from '@/auth/lostTries';
import { fetchPinStatus } from '@/auth/pinOperations';
import { getPendingAffiliateCode, getPendingReferralCode } from '@/auth/referralCodes';
import type { SignInResult } from '@/auth/sessionOperations';
import { getErrorMessage } from '@/core/errors';
import { useToast } from '@/core/show';
import { useAppDispatch } from '@/core/store';
import { normalizePhoneToE164 } from '@/core/store/phone';

import { isValidIndianMobile } from './mobileNumber';
import { OTP_RESEND_AFTER_SEC, type OtpStepError, otpVerifyFailureMessage } from './otpStep';
import { useOtpResendCooldown } from './useOtpResendCooldown';

export type SignInChannel = 'phone' | 'email';

/** As many as are told; the server decides when it has had enough. */
const ATTEMPTS = 3;

/** Sends a code to a number or an address, sends it again, and signs in with it. */
export function useAccountVerification(onVerified: (result: SignInResult) => void) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const { show } = useToast();
  const { sendOtp, sendEmailOtp, verifyOtp } = useAuth();
  const { remaining: resendRemaining, canResend, start: startCooldown } = useOtpResendCooldown(0);

  const [channel, setChannel] = useState<SignInChannel>('phone');
  const [digits, setDigits] = useState('');
  const [email, setEmail] = useState('');
  const [sheetOpen, setSheetOpen] = useState(false);
  const [code, setCode] = useState('');
  const [sending, setSending] = useState(false);
  const [busy, setBusy] = useState(false);
  const [sendError, setSendError] = useState<string | null>(null);
  const [sheetError, setSheetError] = useState<OtpStepError | null>(null);
  // Both refs are read in handlers only, so changing them needs no render; the count reaches the
  // screen inside sheetError.
  const attemptsLeft = useRef(ATTEMPTS);
  // The destination whose code may still be used; null before the first one and after a sign-in.
  const lastSentTo = useRef<string | null>(null);

  const phoneE164 = normalizePhoneToE164(digits);
  const emailNormalized = normalizeEmail(email);
  const destination = channel === 'phone' ? phoneE164 : emailNormalized;
  const valid = channel === 'phone' ? isValidIndianMobile(digits) : isValidEmail(email);

  // The channel, the number and the address are all changed through here, which also takes away an
  // error that belonged to the old input.
  const edit = (change: () => void) => {
    // The code on its way goes to the destination as it was, and the sheet is about to name it.
    if (sending) return;
    change();
    setSendError(null);
  };

  // True means that the user has a code to type, not that a new one went out. If the server
  // refuses with a wait of 20 seconds, say, the countdown starts at 20 and the result is true; any
  // other failure sets sendError and gives false.
  const send = async (): Promise<boolean> => {
    try {
      const { resendAfterSec } = await (channel === 'phone' ? sendOtp(phoneE164) : sendEmailOtp(email));
      startCooldown(resendAfterSec ?? OTP_RESEND_AFTER_SEC);
    } catch (error) {
      const retryAfterSec = otpRetryAfterSec(error);
      if (retryAfterSec === null) {
        const isOffline = isAuthTransportError(error);
        setSendError(isOffline ? t('auth.checkInternetConnection') : getErrorMessage(error));
        return false;
      }
      startCooldown(retryAfterSec); // the code sent before still holds
    }
    lastSentTo.current = destination;
    return true;
  };

  const start = async () => {
    if (sending || busy || !valid) return;
    // Who closes the sheet and continues with the same destination during the countdown gets it
    // back without a new code. The count of attempts isn't reset then: with one of 3 used, 2 are
    // still left.
    const isStillGood = destination === lastSentTo.current && !canResend;
    setSendError(null);
    setSheetError(null);
    setCode('');
    if (!isStillGood) {
      setSending(true);
      const sent = await send();
      setSending(false);
      if (!sent) return;
      attemptsLeft.current = ATTEMPTS;
    }
    setSheetOpen(true);
  };

  // The sheet stays open whatever becomes of the sending, and `busy` keeps submitCode out until it
  // is over.
  const resend = async () => {
    if (!sheetOpen || busy || !canResend) return;
    setBusy(true);
    setSheetError(null);
    setCode('');
    await send();
    setBusy(false);
  };

  // lastSentTo and the attempts stay as they are, since the code sent is still good and start()
  // may open the sheet for it again.
  const closeSheet = () => {
    setSheetOpen(false);
    setCode('');
    setSheetError(null);
  };

  // The order of the cases matters. An applied referral is told first; without a referral code
  // nothing more is said. Then comes an affiliate's code that was applied in its place. A plain
  // false ends it in silence, and only where the server left referralApplied open do the PIN
  // status and the referrals have to answer.
  const tellAboutCodes = async (
    { referralApplied, affiliateApplied }: SignInResult,
    hadReferral: boolean,
  ) => {
    if (referralApplied) return show(t('auth.referralApplied'), 'success');
    if (!hadReferral) return;
    if (affiliateApplied) return show(t('auth.affiliateCodeApplied'), 'success');
    if (referralApplied === false) return;
    const { pinSet } = await dispatch(fetchPinStatus());
    if (pinSet) return show(t('auth.referralExistingAccount'), 'warning');
    // Without a PIN it is new after all: an earlier try, whose answer was lost, has made it, perhaps with the code.
    const { referredByApplied } = await getMyReferrals();
    if (referredByApplied) show(t('auth.referralApplied'), 'success');
  };

  // Only a wrong code costs an attempt, 3 to 2 to 1 to 0 and not below, and empties the field.
  // After a lost connection or another refusal the digits stay, so the same code can be sent
  // again.
  const readVerifyError = (error: unknown): OtpStepError => {
    if (isAuthTransportError(error)) return { kind: 'offline' };
    const message = otpVerifyFailureMessage(error);
    if (message !== null) return { kind: 'message', message };
    attemptsLeft.current = Math.max(0, attemptsLeft.current - 1);
    setCode('');
    return { kind: 'wrongCode', attemptsLeft: attemptsLeft.current, isMaybeUsed: mayHaveWorked(error) };
  };

  // The digits come as an argument because the `code` state may still lack the last one when they
  // are submitted from the change that brought it.
  const submitCode = async (typed: string) => {
    if (!sheetOpen || busy) return;
    setBusy(true);
    setSheetError(null);
    try {
      // Storage that fails loses the codes; the user still signs in.
      const [referralCode, affiliateCode] = await Promise.all([
        getPendingReferralCode().catch(() => null),
        getPendingAffiliateCode().catch(() => null),
      ]);
      const result = await verifyOtp(typed, referralCode, affiliateCode);
      // Not awaited: the notice may need two more requests, and the sign-in shouldn't wait for
      // them.
      void tellAboutCodes(result, referralCode !== null).catch(() => {}); // nobody knows, and nothing is said
      // This code is used up, so the next start() must send a new one even if the countdown is
      // still running.
      lastSentTo.current = null;
      setSheetOpen(false);
      onVerified(result);
    } catch (error) {
      setSheetError(readVerifyError(error));
    } finally {
      setBusy(false);
    }
  };

  return {
    channel,
    digits,
    email,
    phoneE164,
    emailNormalized,
    valid,
    sheetOpen,
    code,
    busy,
    sending,
    sheetError,
    sendError,
    resendRemaining,
    canResend,
    changeChannel: (next: SignInChannel) => edit(() => setChannel(next)),
    changeDigits: (next: string) => edit(() => setDigits(next)),
    changeEmail: (next: string) => edit(() => setEmail(next)),
    start,
    resend,
    closeSheet,
    // A pasted "123 456" becomes "123456".
    changeCode: (text: string) => {
      setCode(text.replace(/\s/g, ''));
      setSheetError(null);
    },
    submitCode,
  };
}
