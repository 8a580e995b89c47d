import { isLocalAddress, isSafeAddress } from './safeAddress';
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

/** The servers that a release names itself, and how these addresses end when somebody gives too much of them. */
const SERVERS: Record<string, RegExp> = {
  EXPO_PUBLIC_USER_API_BASE_URL: /\/v1$/,
  EXPO_PUBLIC_PAY_API_BASE_URL: /\/v1$/,
  EXPO_PUBLIC_REALTIME_WS_URL: /\/(v1|ws)$/,
};

const ORIGINS = ['EXPO_PUBLIC_USER_APP_ORIGIN', 'EXPO_PUBLIC_STAGING_APP_ORIGIN'];

const SWITCHES = ['EXPO_PUBLIC_PAYLOAD_ENC', 'EXPO_PUBLIC_FANTASY'];

/** 32 bytes in base64url. */
const ENC_KEY = /^[\w-]{43}=?$/;

/**
 * For the build of a release: throws, with the name of the setting, when the app couldn't work with it, or would talk to
 * a server in the clear. Bearer tokens travel on these roads, prices that people trade by, and the app's own newer
 * scripts.
 */
export function checkReleaseSettings(): void {
  const addresses = [
    ...Object.entries(ADDRESSES).flatMap(([name, getAddress]) => check(name, getAddress, 'http')),
    ...Object.entries(SOCKETS).flatMap(([name, getAddress]) => check(name, getAddress, 'ws')),
  ];
  const here = addresses.filter(({ address }) => isLocalAddress(address));
  if (here[0] && !Object.keys(SERVERS).every((server) => here.some(({ name }) => name === server))) {
    throw new Error(`${here[0].name} leads to the user's own device, and other servers don't`);
  }
  for (const [name, tooMuch] of Object.entries(SERVERS)) {
    const setting = readSetting(name);
    if (tooMuch.test(setting) && !setting.endsWith('/v1/ws')) {
      throw new Error(`${name} must end before ${tooMuch.exec(setting)?.[0]}, which the app adds itself`);
    }
  }
  for (const name of ORIGINS) {
    if (/[^:/]\//.test(readSetting(name))) throw new Error(`${name} must be an address without a path`);
  }
  if (!settings.getCmsScreenPath().startsWith('/')) {
    throw new Error(`EXPO_PUBLIC_CMS_SCREEN_PATH must begin with /, not ${settings.getCmsScreenPath()}`);
  }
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

/** Without the slashes at its end, which mean nothing. */
const readSetting = (name: string) => process.env[name]?.trim().replace(/\/+$/, '') ?? '';

/** An address that is null is not needed. */
function check(name: string, getAddress: () => string | null, kind: 'http' | 'ws') {
  const address = addressOf(name, getAddress);
  if (address === null) return [];
  if (!isSafeAddress(address, kind)) {
    throw new Error(`${name} must begin with ${kind}s://, not ${address}`);
  }
  return [{ name, address }];
}

function addressOf(name: string, getAddress: () => string | null): string | null {
  try {
    return getAddress();
  } catch {
    throw new Error(`${name} is not set, but other servers are.`);
  }
}
