/** What every screen that asks for a one-time code has in common. */
import { ApiError, coerceErrorMessageText, getErrorMessage } from '@/core/errors';

export const OTP_LENGTH = 6;
/** Until a code may be sent again, where the server names no time. */
export const OTP_RESEND_AFTER_SEC = 30;

export type OtpStepError =
  | { kind: 'offline' }
  | { kind: 'message'; message: string; error?: unknown }
  | { kind: 'wrongCode'; attemptsLeft?: number };

/** Null when the code was simply wrong. */
export function otpVerifyFailureMessage(error: unknown): string | null {
  if (!(error instanceof ApiError)) return getErrorMessage(error);
  const text = coerceErrorMessageText(parseOrKeep(error.body)).trim();
  if (error.status === 401 && text === 'Invalid code') return null;
  // Not of the error itself: its own message names the request, which tells the user nothing.
  return getErrorMessage(new Error(text));
}

function parseOrKeep(body: unknown): unknown {
  if (typeof body !== 'string') return body;
  try {
    return JSON.parse(body) as unknown;
  } catch {
    return body;
  }
}

/** "01:30" */
export function formatResendWait(seconds: number): string {
  const twoDigits = (value: number) => String(value).padStart(2, '0');
  return `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`;
}
