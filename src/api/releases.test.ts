/*
 * Pins down how the answers about releases and announcements are turned into values that a screen
 * can use. Raw bodies go straight into the two coerce functions, without a server or a store, and
 * the clock is passed in where a countdown depends on it. A bad field mostly costs just itself,
 * while a bad id or a lack of content costs the whole placement.
 */
import { coerceActiveAppRelease, coerceLoginPlacements } from './releases';

/**
 * An id and a title are the least that keeps a placement alive. `fields` comes last, so a case can
 * also spoil these two.
 */
const banner = (fields: object) => ({ id: 1, title: 'T', ...fields });
const read = (fields: object) =>
  coerceLoginPlacements({ data: { popup: banner(fields) } }, Date.parse('2026-05-01T10:00:05Z')).popup;

// An object names just the fields that matter to the case; null means that the whole placement is
// dropped. The over-long path has 201 characters with its slash, one above the limit. `/\x.in` is
// turned away like `//x.in`, because browsers read the backslash as a slash and would go to
// another host.
test.each<[string, object, object | null]>([
  ['a button without an address', { ctaLabel: 'Go' }, { ctaLabel: null, ctaUrl: null }],
  ['a button to an open page', { ctaLabel: 'Go', ctaUrl: 'http://x.in' }, { ctaLabel: null, ctaUrl: null }],
  ['a button to a screen', { ctaLabel: 'Go', ctaUrl: '/market/1' }, { ctaLabel: 'Go', ctaUrl: '/market/1' }],
  ['a tap that leaves the app unseen', { clickUrl: '//x.in' }, { clickUrl: null }],
  ['the same, the other way round', { clickUrl: '/\\x.in' }, { clickUrl: null }],
  ['a picture in the clear', { imageUrl: 'http://x.in/a.png' }, { imageUrl: 'http://x.in/a.png' }],
  [
    'a label without its countdown',
    { countdownLabel: 'Ends', countdownEndsAt: 'soon' },
    { countdownLabel: null },
  ],
  ['a path in capitals', { displayPath: '/Topic/Cricket' }, { displayPath: '/topic/cricket' }],
  ['a path with an empty step', { displayPath: '/a//b' }, { displayPath: null }],
  ['a path that is too long', { displayPath: `/${'a'.repeat(200)}` }, { displayPath: null }],
  ['another frequency', { showFrequency: 'ONCE' }, { showFrequency: 'every_session' }],
  ['an id that is none', { id: '12' }, null],
  ['nothing to show', { title: ' ' }, null],
])('a placement with %s', (_case, fields, expected) => {
  expect(read(fields)).toEqual(expected && expect.objectContaining(expected));
});

test('a countdown ends by the clock of the device, also when that runs ahead', () => {
  const popup = banner({ countdownEndsAt: '2026-05-01T10:10:00Z' });
  const data = { serverTime: '2026-05-01T10:00:00Z', popup };
  const endsAt = (body: object) =>
    coerceLoginPlacements({ data: body }, Date.parse('2026-05-01T10:00:05Z')).popup?.countdownEndsAtMs;
  // The device is at 10:00:05 when the server says 10:00:00, so 5 seconds are added to the end.
  // Without a server time the skew counts as 0 and the end stays as sent.
  expect(endsAt(data)).toBe(Date.parse('2026-05-01T10:10:05Z'));
  expect(endsAt({ popup })).toBe(Date.parse('2026-05-01T10:10:00Z'));
});

test('a bad banner drops alone, and a list wins over the single banner of older servers', () => {
  const homeBanner = banner({});
  const ids = (data: object) => coerceLoginPlacements({ data }).homeBanners.map(({ id }) => id);
  // The second row is a list instead of a record, and the third has an id but nothing to show.
  expect(ids({ homeBanners: [banner({ id: 2 }), [banner({})], { id: 3 }, banner({ id: 4 })] })).toEqual([
    2, 4,
  ]);
  expect(ids({ homeBanner })).toEqual([1]);
  // An empty list is still a list: it says that there are no banners, and the single one is not
  // looked at.
  expect(ids({ homeBanner, homeBanners: [] })).toEqual([]);
});

test('a release has a version and an address that leads to the server', () => {
  const read = (latest: object | undefined, latestDownloadUrl?: string) =>
    coerceActiveAppRelease({ data: { latest, latestDownloadUrl } });
  // The blank address counts as missing, so the one beside `latest` is used. It starts with a
  // slash and gets the server's base address in front.
  expect(read({ versionName: ' 1.2.0 ', downloadUrl: ' ' }, '/v1/apk')).toEqual({
    versionName: '1.2.0',
    downloadUrl: 'http://localhost:8787/v1/apk',
    releaseNotes: null,
  });
  expect(read(undefined, '/v1/apk')).toBeNull();
});

// Plain http passes for this very device only. In the fourth address `localhost` is a user name,
// and the host is what follows the @.
test.each([
  ['https://get.velun.test/app.apk', true],
  ['http://localhost:8787/app.apk', true],
  ['http://get.velun.test/app.apk', false],
  ['http://localhost@evil.test/app.apk', false],
  ['intent://localhost/#Intent;end', false],
])('a release at %s is offered: %s', (downloadUrl, isOffered) => {
  const release = coerceActiveAppRelease({ data: { latest: { versionName: '1.2.0', downloadUrl } } });
  expect(release?.downloadUrl).toBe(isOffered ? downloadUrl : undefined);
});
