/*
 * Leads through two steps, a value and then the code sent to it, with the sending and verifying
 * left to the caller. sendCode moves on to the code step, verifyCode hands its result to onDone,
 * and editValue goes back. One `busy` flag covers both requests, so they can't overlap, and each
 * clears the last error before it starts.
 */
import { useState } from 'react';

import { isAuthTransportError, otpRetryAfterSec } from '@/auth/authTransport';
import { ApiError, getErrorMessage } from '@/core/errors';

import { OTP_LENGTH, OTP_RESEND_AFTER_SEC, type OtpStepError, otpVerifyFailureMessage } from './otpStep';
import { useOtpResendCooldown } from './useOtpResendCooldown';

const DELIVERY_DOWN = 503;

/**
 * `send` and `verify` report failure by rejecting; the hook turns that into `error`. What `verify`
 * resolves to goes to onDone untouched.
 */
interface Options<Verified> {
  isValid: (value: string) => boolean;
  send: (value: string) => Promise<{ resendAfterSec?: number }>;
  verify: (value: string, code: string) => Promise<Verified>;
  onDone: (verified: Verified) => void;
}

/** Proves an address or a number: it is typed, then the code that was sent there. */
export function useCodeStepFlow<Verified>({ isValid, send, verify, onDone }: Options<Verified>) {
  const [step, setStep] = useState<'value' | 'code'>('value');
  const [value, setValue] = useState('');
  const [code, setCode] = useState('');
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<OtpStepError | null>(null);
  const [deliveryDown, setDeliveryDown] = useState(false);
  const { remaining: resendRemaining, canResend, start: startCooldown } = useOtpResendCooldown(0);

  const valueValid = isValid(value);
  const codeFilled = code.length === OTP_LENGTH;

  // Serves for the first code and for another one. A new code empties the field; when the server
  // only names a wait, what was typed stays.
  const sendCode = async () => {
    if (!valueValid || busy) return;
    setBusy(true);
    setError(null);
    try {
      const { resendAfterSec } = await send(value);
      setDeliveryDown(false);
      startCooldown(resendAfterSec ?? OTP_RESEND_AFTER_SEC);
      setCode('');
      setStep('code');
    } catch (failure) {
      const retryAfterSec = otpRetryAfterSec(failure);
      if (retryAfterSec !== null) {
        startCooldown(retryAfterSec);
        setStep('code'); // the code sent before still holds
      } else if (isAuthTransportError(failure)) {
        setError({ kind: 'offline' });
      } else {
        // Any other refusal takes the mark back, while a lost connection leaves it, as it says
        // nothing about the delivery.
        setDeliveryDown(failure instanceof ApiError && failure.status === DELIVERY_DOWN);
        // The first function gives null for what reads as a wrong code. No code was typed in this
        // step, so the general message takes over.
        const message = otpVerifyFailureMessage(failure) ?? getErrorMessage(failure);
        setError({ kind: 'message', message, error: failure });
      }
    } finally {
      setBusy(false);
    }
  };

  const verifyCode = async () => {
    if (!codeFilled || busy) return;
    setBusy(true);
    setError(null);
    try {
      // onDone runs inside the try: if it throws, that is shown like a failed verification.
      onDone(await verify(value, code));
    } catch (failure) {
      // Null means a wrong code. It is told without a number of attempts, since none are counted
      // here, and the digits stay until the user changes them.
      const message = otpVerifyFailureMessage(failure);
      if (isAuthTransportError(failure)) setError({ kind: 'offline' });
      else if (message === null) setError({ kind: 'wrongCode' });
      else setError({ kind: 'message', message, error: failure });
    } finally {
      setBusy(false);
    }
  };

  return {
    step,
    value,
    code,
    busy,
    error,
    deliveryDown,
    valueValid,
    codeFilled,
    resendRemaining,
    canResend,
    changeValue: (text: string) => {
      if (busy) return; // the code on its way goes to the value as it was
      setValue(text);
      setError(null);
    },
    changeCode: (text: string) => {
      setCode(text.replace(/\s/g, ''));
      setError(null);
    },
    sendCode,
    verifyCode,
    // The value is kept, so a slip can be mended without typing it all again. The countdown runs
    // on.
    editValue: () => {
      setStep('value');
      setCode('');
      setError(null);
    },
  };
}
