/*
 * Checks which offer a browser gets and the exact intent addresses behind it, with user agents and
 * hosts as plain table rows.
 */
import { openAppIntentUrl, openInChromeIntentUrl, readAppPromoMode } from './appPromo';

/**
 * The bracket stays open on purpose of the cases: each closes it at once or adds "; wv" first.
 */
const ANDROID = 'Mozilla/5.0 (Linux; Android 14; Pixel 8';

test.each([
  ['a browser on a phone', `${ANDROID}) Chrome/126.0`, 'install'],
  ["another app's browser", `${ANDROID}; wv) Chrome/126.0`, 'chrome'],
  ['a chat app', `${ANDROID}) Chrome/126.0 Line/14.1`, 'chrome'],
  ['a word that only ends the same', `${ANDROID}) Chrome/126.0 Online/2`, 'install'],
  ['a desktop', 'Mozilla/5.0 (X11; Linux x86_64) Chrome/126.0', null],
  ['no browser', undefined, null],
])('%s', (_case, userAgent, mode) => {
  // Configurable, or the next case could not define the navigator again.
  Object.defineProperty(globalThis, 'navigator', { configurable: true, value: { userAgent } });
  expect(readAppPromoMode()).toBe(mode);
});

test.each([
  ['velun.com', 'com.velun.app'],
  ['app.velun.com', 'com.velun.app'],
  ['notvelun.com', 'com.velun'],
])('%s belongs to the app %s', (host, name) => {
  expect(openAppIntentUrl('https://a.in/get?v=1&x', host)).toBe(
    `intent://#Intent;scheme=velun;package=${name};S.browser_fallback_url=https%3A%2F%2Fa.in%2Fget%3Fv%3D1%26x;end`,
  );
});

// The query stays but "#top" is lost, as the part after "#" is where the intent's own fields
// stand.
test('the same page opens in the other browser', () => {
  expect(openInChromeIntentUrl('https://app.velun.com/market/7?ref=a#top')).toBe(
    'intent://app.velun.com/market/7?ref=a#Intent;scheme=https;package=com.android.chrome;end',
  );
});
