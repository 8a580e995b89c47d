/** What every screen that asks for a one-time code has in common. */
import { isWrongCode, refusalText } from '@/auth/authTransport';
import { ApiError, getErrorMessage } from '@/core/errors';

export const OTP_LENGTH = 6;
/** Until a code may be sent again, where the server names no time. */
export const OTP_RESEND_AFTER_SEC = 30;

export type OtpStepError =
  | { kind: 'offline' }
  | { kind: 'message'; message: string; error?: unknown }
  /** One that may be used up was sent before, without an answer. */
  | { kind: 'wrongCode'; attemptsLeft?: number; isMaybeUsed?: boolean };

/** Null when the code was simply wrong. */
export function otpVerifyFailureMessage(error: unknown): string | null {
  if (isWrongCode(error)) return null;
  return getErrorMessage(error instanceof ApiError ? new Error(refusalText(error)) : error);
}

/** "01:30" */
export function formatResendWait(seconds: number): string {
  const twoDigits = (value: number) => String(value).padStart(2, '0');
  return `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`;
}
