import { isOutcomeUnknown } from '@/core/outcome';
import { readText, readTextOrNull } from '@/core/read';
import type { AppThunk } from '@/core/store';
import { selectAuthSession, selectLinkedEmail, setAuthLoading } from '@/core/store/auth';

import { AuthTransportError, expectDone, postAuthJson, readAuthAnswer } from './authTransport';
import { buildRiskAuthFields } from './deviceRisk';
import { sendDigits } from './lostTries';
import {
  clearRememberedPinDevice,
  getRememberedPinDevice,
  maskedAccountLabel,
  pinFailure,
  rememberedPinDevice,
  setRememberedPinDevice,
} from './pinDevice';
import { completeSignIn, hasSignedInByCode, type SignInResult } from './sessionOperations';
import { getSignedIn, postSignedIn } from './signedInRequest';

const PIN = '/v1/auth/pin';

export const fetchPinStatus = (): AppThunk<Promise<{ pinSet: boolean }>> => async () => {
  const { pinSet } = await readAuthAnswer(await getSignedIn(`${PIN}/status`, 'PIN status failed'));
  // Taken for "no PIN", an answer without a word on it would send the user off to set one.
  if (typeof pinSet !== 'boolean') throw new AuthTransportError();
  return { pinSet };
};

/** Keeps the key that the server issued for this device, in place of any other account's. */
const rememberIssuedKey =
  (response: Response): AppThunk<Promise<void>> =>
  async (_dispatch, getState) => {
    const answer = await readAuthAnswer(response);
    const me = selectAuthSession(getState())?.me;
    await setRememberedPinDevice(
      rememberedPinDevice(
        readText(answer.deviceKey),
        Number(answer.deviceKeyExpiresInSec),
        maskedAccountLabel(me?.phone, me?.email),
      ),
    );
  };

/** Gives the account its first PIN. `lostPin` was sent before, without an answer, and so may be the one that is set. */
export const setPin =
  (pin: string, lostPin?: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      await dispatch(rememberIssuedKey(await postSignedIn(`${PIN}/set`, { pin }, 'Set PIN failed')));
    } catch (error) {
      if (pinFailure(error).code !== 'pin_already_set' || lostPin === undefined) throw error;
      if (lostPin !== pin) {
        await dispatch(changePin(lostPin, pin)).catch((failure) => {
          if (isOutcomeUnknown(failure)) throw failure; // else an earlier press may have changed it, unheard as well
        });
      }
      await dispatch(rememberDeviceWithPin(pin)).catch((failure) => {
        throw isOutcomeUnknown(failure) ? failure : error;
      });
    }
  };

export const rememberDeviceWithPin =
  (pin: string): AppThunk<Promise<void>> =>
  async (dispatch) =>
    dispatch(rememberIssuedKey(await postSignedIn(`${PIN}/device/remember`, { pin }, 'PIN check failed')));

export const changePin =
  (currentPin: string, newPin: string): AppThunk<Promise<void>> =>
  async () => {
    const fields = { currentPin, newPin };
    await sendDigits('PIN change', currentPin, async () =>
      expectDone(await postSignedIn(`${PIN}/change`, fields, 'Change PIN failed', { withDevice: false })),
    );
  };

export interface PinResetSent {
  /** The address that the code went to, masked: whoever holds a signed-out phone may ask for it. */
  destination: string;
}

async function readResetSent(response: Response): Promise<PinResetSent> {
  const { destination, email } = await readAuthAnswer(response);
  return { destination: maskedAccountLabel(null, readTextOrNull(destination) ?? readTextOrNull(email)) };
}

export const sendPinResetSignedIn = (): AppThunk<Promise<PinResetSent>> => async () =>
  readResetSent(await postSignedIn(`${PIN}/forgot/send`, {}, 'Send code failed'));

/**
 * Whether this reset failed only for want of an address that the user may add now. A code has to have signed them in:
 * on a phone that was merely left signed in, anyone could add their own. An address that is there already stays.
 */
export const mayAddEmailToReset =
  (failure: unknown): AppThunk<boolean> =>
  (_dispatch, getState) =>
    pinFailure(failure).code === 'pin_reset_no_email' &&
    hasSignedInByCode() &&
    selectLinkedEmail(getState()) === null;

export const resetPinSignedIn =
  (code: string, newPin: string): AppThunk<Promise<void>> =>
  async (dispatch) =>
    sendDigits('PIN reset', code, async () =>
      dispatch(
        rememberIssuedKey(await postSignedIn(`${PIN}/forgot/verify`, { code, newPin }, 'Reset PIN failed')),
      ),
    );

/** A request of a signed-out user, whom the device key vouches for. */
async function postWithDeviceKey(path: string, fields: object, failureLabel: string): Promise<Response> {
  const [device, risk] = await Promise.all([getRememberedPinDevice(), buildRiskAuthFields('verify')]);
  if (!device) throw new Error('This device is not remembered.');
  const body = { deviceKey: device.deviceKey, ...fields, ...risk.body };
  try {
    return await postAuthJson(PIN + path, body, risk.headers, failureLabel);
  } catch (error) {
    if (pinFailure(error).code === 'pin_device_not_remembered') await clearRememberedPinDevice();
    throw error;
  }
}

const signInWith =
  (request: () => Promise<Response>): AppThunk<Promise<SignInResult>> =>
  async (dispatch) => {
    dispatch(setAuthLoading(true));
    try {
      return await dispatch(completeSignIn(await readAuthAnswer(await request())));
    } finally {
      dispatch(setAuthLoading(false));
    }
  };

export const signInWithPin = (pin: string) =>
  signInWith(() => postWithDeviceKey('/login', { pin }, 'PIN sign-in failed'));

export const sendPinReset = (): AppThunk<Promise<PinResetSent>> => async () =>
  readResetSent(await postWithDeviceKey('/reset/send', {}, 'Send code failed'));

export const resetPinAndSignIn =
  (code: string, newPin: string): AppThunk<Promise<SignInResult>> =>
  async (dispatch) =>
    sendDigits('PIN reset', code, () =>
      dispatch(signInWith(() => postWithDeviceKey('/reset/verify', { code, newPin }, 'Reset PIN failed'))),
    );

/** Forgets the device here in any case; the server is told if it can be. */
export const forgetPinDevice = (): AppThunk<Promise<void>> => async () => {
  const device = await getRememberedPinDevice().catch(() => null);
  await clearRememberedPinDevice();
  if (!device) return;
  try {
    const risk = await buildRiskAuthFields('verify');
    const body = { deviceKey: device.deviceKey, ...risk.body };
    await postAuthJson(`${PIN}/device/forget`, body, risk.headers, 'Forget device failed');
  } catch {
    // The key ends by itself.
  }
};
