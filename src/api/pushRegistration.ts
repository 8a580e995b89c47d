/** Ties this phone's push messages to the signed-in account, and frees them again. */
import AsyncStorage from '@react-native-async-storage/async-storage';

import { getDeviceLabel } from '@/auth/deviceFacts';
import { devWarn } from '@/auth/devLog';
import { userApi } from '@/core/userApiClient';

import { deleteFcmToken, getFcmToken, isNativePushAvailable, requestPushPermission } from './pushKit';

/** The token that the server holds for this phone. */
const TOKEN_KEY = '@velun/fcm_token';

export const getStoredFcmToken = () => AsyncStorage.getItem(TOKEN_KEY);
export const setStoredFcmToken = (token: string) => AsyncStorage.setItem(TOKEN_KEY, token);
export const clearStoredFcmToken = () => AsyncStorage.removeItem(TOKEN_KEY);

/** Says that there is a session; the requests find their token themselves. */
type AccessToken = string;

/** A sign-out that is still under way would delete the token that the next user has just registered. */
let leaving: Promise<void> = Promise.resolve();

export async function registerPushForSession(_accessToken: AccessToken): Promise<void> {
  await leaving;
  if (!isNativePushAvailable() || !(await requestPushPermission())) return;
  const token = await getFcmToken();
  if (token === null) return;
  const deviceLabel = getDeviceLabel() ?? undefined;
  await userApi().v1.meControllerRegisterPushToken({ body: { token, platform: 'android', deviceLabel } });
  await setStoredFcmToken(token);
}

/** Neither waits nor fails: the next start or sign-in tries again. */
export async function registerPushForSessionSafe(accessToken: AccessToken): Promise<void> {
  await registerPushForSession(accessToken).catch((error) => devWarn('Push registration failed', error));
}

/** A token that could not be deleted stays noted, and the next start without a user tries again. */
async function forgetToken(): Promise<void> {
  await deleteFcmToken();
  await clearStoredFcmToken();
}

export async function unregisterPushForSession(_accessToken: AccessToken): Promise<void> {
  const token = await getStoredFcmToken();
  // Without the server's word the deleted token still ends the messages.
  if (token) {
    await userApi()
      .v1.meControllerUnregisterPushToken({ parameters: { path: { token } } })
      .catch(() => {});
  }
  await forgetToken();
}

export function unregisterPushForSessionSafe(accessToken: AccessToken | null): Promise<void> {
  leaving = freePhone(accessToken);
  return leaving;
}

async function freePhone(accessToken: AccessToken | null): Promise<void> {
  try {
    if (accessToken) await unregisterPushForSession(accessToken);
    else if (await getStoredFcmToken()) await forgetToken();
  } catch {
    await forgetToken().catch(() => {});
  }
}
