/*
 * Checks the address getters and the release check against different build settings. Before each
 * case `build` replaces the app's variables in `process.env`; they are read at call time, so no
 * module has to be loaded again. The getters are tested for how they tidy and complete a setting,
 * the release check for which setting it names when it refuses a build.
 */
import { checkReleaseSettings } from './releaseSettings';
import {
  getBitcoinFeedUrl,
  getCmsScreenPath,
  getEntityLiveBaseUrl,
  getEntityLiveMatchSseUrl,
  getPayApiBaseUrl,
  getRealtimeWsUrl,
  getUserApiBaseUrl,
} from './settings';

/**
 * Passes the release check as it stands, so a case that spreads it and is refused is refused for
 * what the case itself changed.
 */
const RELEASE = {
  EXPO_PUBLIC_USER_API_BASE_URL: 'https://api.velun.test',
  EXPO_PUBLIC_PAY_API_BASE_URL: 'https://pay.velun.test',
  EXPO_PUBLIC_REALTIME_WS_URL: 'https://live.velun.test',
  EXPO_PUBLIC_USER_APP_ORIGIN: 'https://velun.test',
};
/**
 * Switches sealing on without naming a key; the cases below use it bare, with a full key and with
 * one that is too short.
 */
const SEALED = { ...RELEASE, EXPO_PUBLIC_PAYLOAD_ENC: 'true' };

/**
 * Old names are deleted, not set to `undefined`: Node would store that as the text 'undefined',
 * and `isLocalBuild` would take the server for a named one.
 */
function build(settings: Record<string, string>) {
  const names = Object.keys(process.env).filter((name) => /^EXPO_PUBLIC_|^UPDATES_URL$/.test(name));
  for (const name of names) delete process.env[name];
  Object.assign(process.env, settings);
}
beforeEach(() => build({}));

test.each([
  ['user API, one slash cut', 'USER_API_BASE_URL', ' http://a.test// ', getUserApiBaseUrl, 'http://a.test/'],
  ['payment API without a scheme', 'PAY_API_BASE_URL', 'pay.test/', getPayApiBaseUrl, 'https://pay.test'],
  ['payment API in capitals', 'PAY_API_BASE_URL', 'HTTP://pay.test', getPayApiBaseUrl, 'HTTP://pay.test'],
  ['realtime by https', 'REALTIME_WS_URL', 'HTTPS://r.test', getRealtimeWsUrl, 'wss://r.test/v1/ws'],
  ['realtime bare', 'REALTIME_WS_URL', 'r.test', getRealtimeWsUrl, 'ws://r.test/v1/ws'],
  ['realtime in full', 'REALTIME_WS_URL', 'https://r.test/v1/ws/', getRealtimeWsUrl, 'wss://r.test/v1/ws'],
  ['realtime path, bare', 'REALTIME_WS_URL', 'r.test/v1/ws', getRealtimeWsUrl, 'r.test/v1/ws'],
  ['live events', 'LIVE_EVENTS_BASE_URL', 'https://e.test/ ', getEntityLiveBaseUrl, 'https://e.test'],
])('%s', (_case, name, setting, getAddress, address) => {
  build({ [`EXPO_PUBLIC_${name}`]: setting });
  expect(getAddress()).toBe(address);
});

// The fallback to localhost hangs on the user API, payment API and realtime settings together: as
// soon as one of them is defined, even as blanks, the build no longer counts as local.
test('a build that names no server talks to the local ones; one that forgot a server says so', () => {
  expect(getPayApiBaseUrl()).toBe('http://localhost:8787');
  expect(getEntityLiveBaseUrl()).toBe('http://localhost:8788');
  expect(getBitcoinFeedUrl()).toBe('ws://localhost:8787/ws/api/v2');
  // Blanks are trimmed to nothing, so `required` throws instead of falling back to the local
  // address.
  build({ ...RELEASE, EXPO_PUBLIC_PAY_API_BASE_URL: '  ' });
  expect(getPayApiBaseUrl).toThrow('PAY_API_BASE_URL is not set.');
  // The live scores throw no error when unset; they get a host under `.invalid`, a domain reserved
  // so that it never resolves.
  expect(new URL(getEntityLiveBaseUrl()).hostname).toMatch(/\.invalid$/);
  expect(getBitcoinFeedUrl()).toBe('wss://www.deribit.com/ws/api/v2');
});

// Unencoded, the id 'a/b?c' would become two path segments and a query.
test('the address of a live match keeps the id in its segment and the key in the query', () => {
  build({ EXPO_PUBLIC_LIVE_EVENTS_BASE_URL: 'https://e.test' });
  expect(getEntityLiveMatchSseUrl('a/b?c')).toBe('https://e.test/sse/match/a%2Fb%3Fc');
  // `build` drops the settings of the call before, so the base address has to be named again
  // beside the key.
  build({ EXPO_PUBLIC_LIVE_EVENTS_BASE_URL: 'https://e.test', EXPO_PUBLIC_LIVE_EVENTS_KEY: 'a+/=' });
  expect(getEntityLiveMatchSseUrl('7')).toBe('https://e.test/sse/match/7?api_key=a%2B%2F%3D');
});

// The placeholder comes back as it was written; putting a screen in its place is left to the
// caller.
test('the content screen has its path from the build', () => {
  build({ EXPO_PUBLIC_CMS_SCREEN_PATH: '/v2/screens/{key}' });
  expect(getCmsScreenPath()).toBe('/v2/screens/{key}');
});

// The last column is the setting that the error must name, without the `EXPO_PUBLIC_` prefix, or
// null where the build passes. The block that ends in `map` changes one setting of `RELEASE` per
// row and expects that same setting to be named. A localhost address is refused for payments
// beside `RELEASE`, but passes where all four servers are on this machine.
test.each([
  ['the local servers', {}, null],
  ['secure addresses', RELEASE, null],
  ['a server that was forgotten', { ...RELEASE, EXPO_PUBLIC_PAY_API_BASE_URL: '' }, 'PAY_API_BASE_URL'],
  [
    'a cleartext API',
    { ...RELEASE, EXPO_PUBLIC_USER_API_BASE_URL: 'http://api.velun.test' },
    'USER_API_BASE_URL',
  ],
  [
    'an address without a scheme',
    { ...RELEASE, EXPO_PUBLIC_REALTIME_WS_URL: 'live.velun.test' },
    'REALTIME_WS_URL',
  ],
  [
    'a host that begins like ours',
    { ...RELEASE, EXPO_PUBLIC_LIVE_EVENTS_BASE_URL: 'http://localhost.evil.test' },
    'LIVE_EVENTS_BASE_URL',
  ],
  [
    'a web app in the clear',
    { ...RELEASE, EXPO_PUBLIC_USER_APP_ORIGIN: 'http://play.velun.test' },
    'USER_APP_ORIGIN',
  ],
  [
    'shared links in the clear',
    {
      ...RELEASE,
      EXPO_PUBLIC_USER_APP_ORIGIN: '',
      EXPO_PUBLIC_STAGING_APP_ORIGIN: 'http://staging.velun.test',
    },
    'STAGING_APP_ORIGIN',
  ],
  [
    'a price feed in the clear',
    { ...RELEASE, EXPO_PUBLIC_BITCOIN_FEED_URL: 'ws://feed.test' },
    'BITCOIN_FEED_URL',
  ],
  [
    'a price feed that is no socket',
    { ...RELEASE, EXPO_PUBLIC_BITCOIN_FEED_URL: 'https://feed.test' },
    'BITCOIN_FEED_URL',
  ],
  ['no address for shared links', { ...RELEASE, EXPO_PUBLIC_USER_APP_ORIGIN: '' }, 'USER_APP_ORIGIN'],
  [
    'shared links of the staging app',
    {
      ...RELEASE,
      EXPO_PUBLIC_USER_APP_ORIGIN: '',
      EXPO_PUBLIC_STAGING_APP_ORIGIN: 'https://next.velun.test',
    },
    null,
  ],
  ['a switch that is neither on nor off', { EXPO_PUBLIC_FANTASY: '1' }, 'FANTASY'],
  ['sealed bodies', { ...SEALED, EXPO_PUBLIC_PAYLOAD_ENC_KEY: 'A'.repeat(42) + '8' }, null],
  ['sealed bodies without a key', SEALED, 'PAYLOAD_ENC_KEY'],
  ['sealed bodies with half a key', { ...SEALED, EXPO_PUBLIC_PAYLOAD_ENC_KEY: 'AAAA' }, 'PAYLOAD_ENC_KEY'],
  ['updates in the clear', { ...RELEASE, UPDATES_URL: 'http://updates.velun.test' }, 'UPDATES_URL'],
  ...[
    ['USER_API_BASE_URL', 'https://api.velun.test/v1/'],
    ['PAY_API_BASE_URL', 'https://pay.velun.test/v1'],
    ['PAY_API_BASE_URL', 'http://localhost:8787'],
    ['REALTIME_WS_URL', 'wss://live.velun.test/v1'],
    ['REALTIME_WS_URL', 'wss://live.velun.test/ws/'],
    ['USER_APP_ORIGIN', 'https://velun.test/app'],
    ['CMS_SCREEN_PATH', 'v1/cms/screens/{key}'],
  ].map(([name = '', setting = '']): [string, Record<string, string>, string] => [
    `${name} as ${setting}`,
    { ...RELEASE, [`EXPO_PUBLIC_${name}`]: setting },
    name,
  ]),
  [
    'paths that mean nothing, or what the app means',
    {
      ...RELEASE,
      EXPO_PUBLIC_USER_API_BASE_URL: 'https://velun.test/api/',
      EXPO_PUBLIC_REALTIME_WS_URL: 'wss://live.velun.test/v1/ws/',
      EXPO_PUBLIC_USER_APP_ORIGIN: 'https://velun.test/',
    },
    null,
  ],
  [
    'other servers on this machine',
    {
      EXPO_PUBLIC_USER_API_BASE_URL: 'http://localhost:3000',
      EXPO_PUBLIC_PAY_API_BASE_URL: 'http://localhost:3001',
      EXPO_PUBLIC_REALTIME_WS_URL: 'ws://127.0.0.1:3002',
      EXPO_PUBLIC_USER_APP_ORIGIN: 'http://localhost:3003',
    },
    null,
  ],
])('release check: %s', (_case, settings, refused) => {
  build(settings);
  // The blank after the name matters, since `toThrow` with a string accepts any message that
  // contains it: 'PAYLOAD_ENC' alone would also match an error about 'PAYLOAD_ENC_KEY'.
  if (refused) expect(checkReleaseSettings).toThrow(`${refused} `);
  else expect(checkReleaseSettings).not.toThrow();
});
