import { readText, readTextOrNull } from '@/core/read';
import type { AppThunk } from '@/core/store';
import { selectAuthSession, setAuthLoading } from '@/core/store/auth';

import { AuthTransportError, postAuthJson, readAuthAnswer, requestAuth } from './authTransport';
import { buildRiskAuthFields, type RiskAuthFields } from './deviceRisk';
import {
  clearRememberedPinDevice,
  getRememberedPinDevice,
  maskedAccountLabel,
  pinFailure,
  rememberedPinDevice,
  setRememberedPinDevice,
} from './pinDevice';
import { completeSignIn, type SignInResult } from './sessionOperations';
import { ensureFreshAccessToken } from './tokenStore';

const PIN = '/v1/auth/pin';

/** The headers of a request for the signed-in account, with the risk fields for its body. */
async function signedInRequest(): Promise<RiskAuthFields> {
  const risk = await buildRiskAuthFields('verify');
  const { accessToken } = await ensureFreshAccessToken();
  return { ...risk, headers: { ...risk.headers, Authorization: `Bearer ${accessToken}` } };
}

async function postSignedIn(path: string, fields: object, failureLabel: string): Promise<Response> {
  const { body, headers } = await signedInRequest();
  return postAuthJson(PIN + path, { ...fields, ...body }, headers, failureLabel);
}

export const fetchPinStatus = (): AppThunk<Promise<{ pinSet: boolean }>> => async () => {
  const { headers } = await signedInRequest();
  const response = await requestAuth(`${PIN}/status`, { method: 'GET', headers }, 'PIN status failed');
  const { pinSet } = await readAuthAnswer(response);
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

export const setPin =
  (pin: string): AppThunk<Promise<void>> =>
  async (dispatch) =>
    dispatch(rememberIssuedKey(await postSignedIn('/set', { pin }, 'Set PIN failed')));

export const rememberDeviceWithPin =
  (pin: string): AppThunk<Promise<void>> =>
  async (dispatch) =>
    dispatch(rememberIssuedKey(await postSignedIn('/device/remember', { pin }, 'PIN check failed')));

export const changePin =
  (currentPin: string, newPin: string): AppThunk<Promise<void>> =>
  async () => {
    const { headers } = await signedInRequest();
    await postAuthJson(`${PIN}/change`, { currentPin, newPin }, headers, 'Change PIN failed');
  };

/** Where a reset code went; servers name it in one field or the other. */
export interface PinResetSent {
  destination?: string;
  email?: string;
}

async function readResetSent(response: Response): Promise<PinResetSent> {
  const { destination, email } = await readAuthAnswer(response);
  return {
    destination: readTextOrNull(destination) ?? undefined,
    email: readTextOrNull(email) ?? undefined,
  };
}

export const sendPinResetSignedIn = (): AppThunk<Promise<PinResetSent>> => async () =>
  readResetSent(await postSignedIn('/forgot/send', {}, 'Send code failed'));

export const resetPinSignedIn =
  (code: string, newPin: string): AppThunk<Promise<void>> =>
  async (dispatch) =>
    dispatch(rememberIssuedKey(await postSignedIn('/forgot/verify', { code, newPin }, 'Reset PIN failed')));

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

export const resetPinAndSignIn = (code: string, newPin: string) =>
  signInWith(() => postWithDeviceKey('/reset/verify', { code, newPin }, 'Reset PIN failed'));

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
