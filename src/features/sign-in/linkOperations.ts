import { expectDone, readAuthAnswer } from '@/auth/authTransport';
import { normalizeEmail } from '@/auth/email';
import { refreshSessionMe } from '@/auth/sessionOperations';
import { postSignedIn } from '@/auth/signedInRequest';
import { readNumberOrNull } from '@/core/read';
import type { AppThunk } from '@/core/store';
import { normalizePhoneToE164 } from '@/core/store/phone';

export interface LinkCodeSent {
  expiresInSec?: number;
  resendAfterSec?: number;
}

async function postContact(path: string, contact: { email: string } | { phone: string }, code?: string) {
  const failureLabel = code === undefined ? 'Send OTP failed' : 'Verify OTP failed';
  const fields = { ...contact, ...(code !== undefined && { code }) };
  return postSignedIn(path, fields, failureLabel, { withDevice: 'phone' in contact });
}

const readSent = async (response: Response): Promise<LinkCodeSent> => {
  const { expiresInSec, resendAfterSec } = await readAuthAnswer(response);
  return {
    expiresInSec: readNumberOrNull(expiresInSec) ?? undefined,
    resendAfterSec: readNumberOrNull(resendAfterSec) ?? undefined,
  };
};

export const sendEmailLinkOtp =
  (email: string): AppThunk<Promise<LinkCodeSent>> =>
  async () =>
    readSent(await postContact('/v1/auth/email/link/send', { email: normalizeEmail(email) }));

export const sendPhoneLinkOtp =
  (digits: string): AppThunk<Promise<LinkCodeSent>> =>
  async () =>
    readSent(await postContact('/v1/auth/phone/link/send', { phone: normalizePhoneToE164(digits) }));

/** Done when the profile names the new address. */
export const verifyEmailLinkOtp =
  (email: string, code: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await expectDone(await postContact('/v1/auth/email/link/verify', { email: normalizeEmail(email) }, code));
    await dispatch(refreshSessionMe());
  };

/** Done when the profile names the new number. */
export const verifyPhoneLinkOtp =
  (digits: string, code: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await expectDone(
      await postContact('/v1/auth/phone/link/verify', { phone: normalizePhoneToE164(digits) }, code),
    );
    await dispatch(refreshSessionMe());
  };
