import { isSafeAddress } from './safeAddress';
import * as settings from './settings';

const ADDRESSES = {
  EXPO_PUBLIC_USER_API_BASE_URL: settings.getUserApiBaseUrl,
  EXPO_PUBLIC_PAY_API_BASE_URL: settings.getPayApiBaseUrl,
  EXPO_PUBLIC_LIVE_EVENTS_BASE_URL: settings.getEntityLiveBaseUrl,
  EXPO_PUBLIC_FLAG_IMAGES_BASE_URL: settings.getFlagImagesBaseUrl,
  EXPO_PUBLIC_USER_APP_ORIGIN: () => settings.getUserAppOrigin() || null,
  EXPO_PUBLIC_STAGING_APP_ORIGIN: settings.getShareOrigin,
  UPDATES_URL: () => process.env.UPDATES_URL || null,
};

const SOCKETS = {
  EXPO_PUBLIC_REALTIME_WS_URL: settings.getRealtimeWsUrl,
  EXPO_PUBLIC_BITCOIN_FEED_URL: settings.getBitcoinFeedUrl,
};

const SWITCHES = ['EXPO_PUBLIC_PAYLOAD_ENC', 'EXPO_PUBLIC_FANTASY'];

/** 32 bytes in base64url. */
const ENC_KEY = /^[\w-]{43}=?$/;

/**
 * For the build of a release: throws, with the name of the setting, when the app couldn't work with it, or would talk to
 * a server in the clear. Bearer tokens travel on these roads, prices that people trade by, and the app's own newer
 * scripts.
 */
export function checkReleaseSettings(): void {
  for (const [name, getAddress] of Object.entries(ADDRESSES)) check(name, getAddress, 'http');
  for (const [name, getAddress] of Object.entries(SOCKETS)) check(name, getAddress, 'ws');
  for (const name of SWITCHES) {
    const value = process.env[name];
    // "1" or "TRUE" would leave off what somebody meant to switch on.
    if (value && value !== 'true' && value !== 'false') {
      throw new Error(`${name} must be true or false, not ${value}`);
    }
  }
  if (
    settings.isPayloadEncEnabled() &&
    !ENC_KEY.test(process.env.EXPO_PUBLIC_PAYLOAD_ENC_KEY?.trim() ?? '')
  ) {
    throw new Error(
      "EXPO_PUBLIC_PAYLOAD_ENC_KEY must be the server's public key, 32 bytes in base64url, since EXPO_PUBLIC_PAYLOAD_ENC is true",
    );
  }
  if (settings.getShareOrigin() === settings.NO_ORIGIN) {
    throw new Error(
      'EXPO_PUBLIC_USER_APP_ORIGIN or EXPO_PUBLIC_STAGING_APP_ORIGIN must be set, or shared links lead nowhere',
    );
  }
}

/** An address that is null is not needed. */
function check(name: string, getAddress: () => string | null, kind: 'http' | 'ws'): void {
  const address = addressOf(name, getAddress);
  if (address === null || isSafeAddress(address, kind)) return;
  throw new Error(`${name} must begin with ${kind}s://, not ${address}`);
}

function addressOf(name: string, getAddress: () => string | null): string | null {
  try {
    return getAddress();
  } catch {
    throw new Error(`${name} is not set, but other servers are.`);
  }
}
