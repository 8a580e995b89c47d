import * as settings from './settings';

const ADDRESSES = {
  EXPO_PUBLIC_USER_API_BASE_URL: settings.getUserApiBaseUrl,
  EXPO_PUBLIC_PAY_API_BASE_URL: settings.getPayApiBaseUrl,
  EXPO_PUBLIC_REALTIME_WS_URL: settings.getRealtimeWsUrl,
  EXPO_PUBLIC_LIVE_EVENTS_BASE_URL: settings.getEntityLiveBaseUrl,
  EXPO_PUBLIC_BITCOIN_FEED_URL: settings.getBitcoinFeedUrl,
};

const LOCAL_HOSTS = ['localhost', '127.0.0.1', '[::1]'];

/**
 * For the build of a release: throws, with the name of the setting, when a server is missing or the app would talk to it
 * in the clear. Bearer tokens travel on these roads, and prices that people trade by.
 */
export function checkReleaseSettings(): void {
  for (const [name, getAddress] of Object.entries(ADDRESSES)) {
    const address = addressOf(name, getAddress);
    if (!isSafe(address)) throw new Error(`${name} must begin with https:// or wss://, not ${address}`);
  }
}

function addressOf(name: string, getAddress: () => string): string {
  try {
    return getAddress();
  } catch {
    throw new Error(`${name} is not set, but other servers are.`);
  }
}

function isSafe(address: string): boolean {
  if (!URL.canParse(address)) return false;
  const { protocol, hostname } = new URL(address);
  return protocol === 'https:' || protocol === 'wss:' || LOCAL_HOSTS.includes(hostname);
}
