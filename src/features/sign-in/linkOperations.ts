/*
 * Links an email address or a phone number to the signed-in account in two calls: one sends a code
 * to the contact, the other proves it with that code. Both go through postContact. A verification
 * counts as done by what the profile in the store says after a refresh, which also settles the
 * cases where the answer alone can't be relied on.
 */
import { expectDone, isWrongCode, readAuthAnswer } from '@/auth/authTransport';
import { normalizeEmail } from '@/auth/email';
import { refreshSessionMe } from '@/auth/sessionOperations';
import { postSignedIn } from '@/auth/signedInRequest';
import { isOutcomeUnknown } from '@/core/outcome';
import { readNumberOrNull } from '@/core/read';
import type { AppThunk } from '@/core/store';
import { selectAuthSession, selectLinkedEmail } from '@/core/store/auth';
import { normalizePhoneToE164 } from '@/core/store/phone';

/**
 * A field is missing where the server gave no number for it; the caller then needs a default of
 * its own.
 */
export interface LinkCodeSent {
  expiresInSec?: number;
  resendAfterSec?: number;
}

/**
 * Holds the normalized form, which isLinked compares with the profile as it stands.
 */
type Contact = { email: string } | { phone: string };

/**
 * Without a code this asks for one, with a code it verifies; the label of a failure follows from
 * that. Only requests about a phone carry the device.
 */
async function postContact(path: string, contact: Contact, code?: string) {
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

/**
 * Looks only at the store, so the profile has to be refreshed first.
 */
const isLinked =
  (contact: Contact): AppThunk<boolean> =>
  (_dispatch, getState) => {
    if ('email' in contact) return normalizeEmail(selectLinkedEmail(getState()) ?? '') === contact.email;
    return normalizePhoneToE164(selectAuthSession(getState())?.me.phone ?? '') === contact.phone;
  };

/**
 * Done when the profile names the new contact. It also tells what became of a code whose answer was lost; sent again,
 * that code counts as wrong.
 */
const verifyLink =
  (path: string, contact: Contact, code: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      await expectDone(await postContact(path, contact, code));
      await dispatch(refreshSessionMe());
    } catch (error) {
      // Any other refusal is final and goes straight to the caller.
      if (!isOutcomeUnknown(error) && !isWrongCode(error)) throw error;
      await dispatch(refreshSessionMe()); // where it can't be read, nobody knows, and the code isn't called wrong
      // If a first try worked but its answer was lost, the second is refused as wrong; the profile
      // then names the contact, and the call ends well. Otherwise the caller gets the first error,
      // not a new one.
      if (!dispatch(isLinked(contact))) throw error;
    }
  };

export const verifyEmailLinkOtp = (email: string, code: string) =>
  verifyLink('/v1/auth/email/link/verify', { email: normalizeEmail(email) }, code);

export const verifyPhoneLinkOtp = (digits: string, code: string) =>
  verifyLink('/v1/auth/phone/link/verify', { phone: normalizePhoneToE164(digits) }, code);
