/**
 * Where the servers are. The values are fixed when the app is built: the bundler replaces each
 * `process.env.EXPO_PUBLIC_…` below by its value, so the names must stand there in full.
 */
const readUserApi = () => process.env.EXPO_PUBLIC_USER_API_BASE_URL;
const readPayApi = () => process.env.EXPO_PUBLIC_PAY_API_BASE_URL;
const readRealtime = () => process.env.EXPO_PUBLIC_REALTIME_WS_URL;

/** The servers of `sandbox/`. */
const LOCAL_HOST = 'localhost:8787';
const LOCAL_SCORES_HOST = 'localhost:8788';

/** A build that names none of its servers is one for development; one that forgot a server must not look for it here. */
export function isLocalBuild(): boolean {
  return [readUserApi(), readPayApi(), readRealtime()].every((setting) => setting === undefined);
}

function required(name: string, setting: string | undefined, localValue: string): string {
  const value = isLocalBuild() ? localValue : (setting?.trim() ?? '');
  if (value === '') throw new Error(`${name} is not set.`);
  return cutSlash(value);
}

const cutSlash = (url: string) => url.replace(/\/$/, '');

/** Every address passes here, for a host that only a developer's machine knows under another name. */
export function resolveDevHostInUrl(url: string): string {
  return url;
}

/** Base URL of the user API, without a trailing slash. */
export function getUserApiBaseUrl(): string {
  return resolveDevHostInUrl(required('USER_API_BASE_URL', readUserApi(), `http://${LOCAL_HOST}`));
}

/** Base URL of the payment API, without a trailing slash. */
export function getPayApiBaseUrl(): string {
  const base = required('PAY_API_BASE_URL', readPayApi(), `http://${LOCAL_HOST}`);
  return resolveDevHostInUrl(/^https?:\/\//i.test(base) ? base : `https://${base}`);
}

/** Full address of the realtime WebSocket service. */
export function getRealtimeWsUrl(): string {
  const base = required('REALTIME_WS_URL', readRealtime(), `ws://${LOCAL_HOST}`);
  const url = base.replace(/^http:\/\//i, 'ws://').replace(/^https:\/\//i, 'wss://');
  if (base.endsWith('/v1/ws')) return url;
  return resolveDevHostInUrl(`${/^wss?:\/\//i.test(url) ? url : `ws://${url}`}/v1/ws`);
}

/** Base URL of the live-match event streams. Without a setting it leads nowhere, rather than to someone else's scores. */
export function getEntityLiveBaseUrl(): string {
  const setting = process.env.EXPO_PUBLIC_LIVE_EVENTS_BASE_URL?.trim();
  return cutSlash(
    setting || (isLocalBuild() ? `http://${LOCAL_SCORES_HOST}` : 'https://live-events.invalid'),
  );
}

/** The event stream of one live match. */
export function getEntityLiveMatchSseUrl(matchId: string): string {
  const url = `${getEntityLiveBaseUrl()}/sse/match/${encodeURIComponent(matchId)}`;
  const key = process.env.EXPO_PUBLIC_LIVE_EVENTS_KEY?.trim();
  return key ? `${url}?api_key=${encodeURIComponent(key)}` : url;
}

/** The public feed of the exchange that bitcoin markets are measured by: an address in full. */
export function getBitcoinFeedUrl(): string {
  const setting = process.env.EXPO_PUBLIC_BITCOIN_FEED_URL?.trim();
  return setting || (isLocalBuild() ? `ws://${LOCAL_HOST}/ws/api/v2` : 'wss://www.deribit.com/ws/api/v2');
}

/** Pictures of flags, by width and country code. */
export function getFlagImagesBaseUrl(): string {
  const setting = process.env.EXPO_PUBLIC_FLAG_IMAGES_BASE_URL?.trim();
  return cutSlash(setting || (isLocalBuild() ? `http://${LOCAL_HOST}` : 'https://flagcdn.com'));
}

/** Origin of the user web app, for share links, the payment return and the sockets' Origin header; empty when unset. */
export function getUserAppOrigin(): string {
  const origin = process.env.EXPO_PUBLIC_USER_APP_ORIGIN?.trim() ?? '';
  return origin === '' && isLocalBuild() ? `http://${LOCAL_HOST}` : origin.replace(/\/+$/, '');
}

/** What stands in links where a build names no web app. */
export const NO_ORIGIN = 'https://app.invalid';

/** Origin of the links that users send to others: that of the web app, in a build without one that of the staging app. */
export function getShareOrigin(): string {
  const staging = process.env.EXPO_PUBLIC_STAGING_APP_ORIGIN?.trim().replace(/\/+$/, '');
  return getUserAppOrigin() || staging || NO_ORIGIN;
}

/** Path of a published content screen on the user API; `{key}` stands for the screen. */
export function getCmsScreenPath(): string {
  return process.env.EXPO_PUBLIC_CMS_SCREEN_PATH?.trim() || '/v1/cms/screens/{key}';
}

/** Whether request bodies are sealed on top of TLS. A switch of its own, so that a forgotten key fails instead of sending in the clear. */
export function isPayloadEncEnabled(): boolean {
  return process.env.EXPO_PUBLIC_PAYLOAD_ENC === 'true';
}

/** The server's public key for sealed bodies, in base64url. */
export function getPayloadEncKey(): string {
  const key = process.env.EXPO_PUBLIC_PAYLOAD_ENC_KEY?.trim();
  if (!key) throw new Error('PAYLOAD_ENC_KEY is not set.');
  return key;
}
