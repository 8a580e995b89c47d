import { ANALYTICS, analyticsPath, clearIdentity, identifyUser, trackEvent, trackVisit } from './analytics';

jest.mock('@/core/runningBuild', () => ({ APP_VERSION: '1.2.3' }));

const posted: { type: string; payload: unknown }[] = [];
beforeEach(() => {
  posted.length = 0;
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (_url, init) => {
    posted.push(JSON.parse(init?.body as string) as (typeof posted)[number]);
    throw new Error('offline');
  });
});

const base = { platform: 'android', build: 'release' };
const { hostname } = ANALYTICS;

test('the switch alone decides whether anything leaves the phone', () => {
  // Nothing is posted yet, but path and user are kept: the first event below still carries
  // '/market' and 'USR1'.
  trackVisit('/market/991', '/');
  identifyUser('USR1');
  expect(posted).toEqual([]);

  jest.replaceProperty(ANALYTICS, 'enabled', true);
  // JSON drops the undefined `game`, and the event's own `build` replaces the base one.
  trackEvent('order_placed', { side: 'yes', game: undefined, build: 'beta' });
  trackVisit('/portfolio', '/market/991');
  identifyUser('USR2');
  clearIdentity();
  trackEvent('signed_out');
  // An empty name sends nothing, so six calls leave five posts.
  trackEvent('');
  expect(posted).toEqual([
    {
      type: 'event',
      payload: {
        name: 'order_placed',
        url: '/market',
        data: { ...base, side: 'yes', build: 'beta' },
        hostname,
        id: 'USR1',
      },
    },
    { type: 'event', payload: { url: '/portfolio', referrer: '/market', data: base, hostname, id: 'USR1' } },
    {
      type: 'identify',
      payload: { id: 'USR2', data: { platform: 'android', app_version: '1.2.3' }, hostname },
    },
    { type: 'identify', payload: { hostname, id: '' } },
    { type: 'event', payload: { name: 'signed_out', url: '/portfolio', data: base, hostname } },
  ]);
});

// 'affiliate' is not among the app's own profile pages and so counts as a person, while
// '/profile/' has an empty second part and stays.
test.each([
  ['/profile/u/ravi', '/profile/user'],
  ['/profile/u/ravi/followers', '/profile/user/followers'],
  ['/profile/USR123/views', '/profile/user/views'],
  ['/profile/settings', '/profile/settings'],
  ['/profile/affiliate', '/profile/user'],
  ['/profile/', '/profile/'],
  ['/market/991/resolved?x=1', '/market/resolved'],
  ['/r/FRIEND', '/r'],
  ['/portfolio', '/portfolio'],
  ['?a=1', '/'],
])('%s is filed under %s', (path, filed) => {
  expect(analyticsPath(path)).toBe(filed);
});
