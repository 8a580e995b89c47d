/*
 * Checks how affiliate answers are read, and how the celebration and the transfer behave when the
 * server or the session lets them down. The readers are called directly with partial bodies. The
 * endpoint tests store tokens first, because their requests are sent as signed in, then replace
 * fetch and dispatch to a store of their own.
 */
import { setTokens } from '@/auth/tokenStore';
import { userApi } from '@/core/requestCache';
import { changeSession } from '@/core/session';
import { makeStore } from '@/core/store';

import { affiliateApi, coerceAffiliateAccount, coerceAffiliateReferrals } from './affiliate';

// Only the fields named in the last column are compared, so each row names just what its case is
// about.
test.each<[string, object, object]>([
  ['no application', { status: '' }, { status: null, canChangeCode: false, shareBps: null }],
  ['a state not known here', { status: 'archived' }, { status: 'pending' }],
  ['a share as text', { shareBps: '2500' }, { shareBps: 2500 }],
  ['an unreadable share', { shareBps: 'a quarter' }, { shareBps: null }],
  [
    'an old channel',
    { application: { channel: 'radio', communitySize: '' } },
    { application: { channel: '', communitySize: null, name: '' } },
  ],
])('affiliate account with %s', (_case, data, account) => {
  expect(coerceAffiliateAccount({ data })).toMatchObject(account);
});

test('a page that does not say where it is counts as the first', () => {
  // The null row is kept as a blank one, and the total is read from text.
  const page = coerceAffiliateReferrals({ data: [null], total: '3' });
  expect(page).toMatchObject({ rows: [{ userNo: '', commissionMinor: 0 }], limit: 0, offset: 0, total: 3 });
});

test('the celebration closes at once, and comes back when the server did not take note', async () => {
  await setTokens({ accessToken: 'a', refreshToken: 'r', expiresAtMs: Date.now() + 900_000 });
  let seen = 500;
  globalThis.fetch = async (url) =>
    (url as string).endsWith('/seen')
      ? new Response('', { status: seen })
      : Response.json({ data: { pending: true, referralCode: 'ASHA' } });
  const store = makeStore();
  const { getAffiliateCelebration, markAffiliateCelebrationSeen } = affiliateApi.endpoints;
  const shown = () => getAffiliateCelebration.select()(store.getState()).data;
  await store.dispatch(getAffiliateCelebration.initiate());

  for (const [status, pending] of [
    [500, true],
    [200, false],
  ] as const) {
    // The replaced fetch reads this when it is called, so it has to be set before the dispatch.
    seen = status;
    const marked = store.dispatch(markAffiliateCelebrationSeen.initiate());
    // Checked before the mutation is awaited: the change must not wait for the server.
    expect(shown()?.pending).toBe(false);
    await marked;
    await new Promise((resolve) => setTimeout(resolve, 5));
    // A read would still answer pending: true after the 200, so false here is the change kept in
    // the cache.
    expect(shown()).toEqual({ pending, referralCode: 'ASHA' });
  }
  store.dispatch(userApi.util.resetApiState());
});

test("earnings that were to be moved before a sign-out don't move the next user's", async () => {
  await setTokens({ accessToken: 'a', refreshToken: 'r', expiresAtMs: Date.now() + 900_000 });
  const sent: unknown[] = [];
  globalThis.fetch = async (url, init) => {
    // moveEarnings took its session number before this read, so the number no longer matches when
    // the POST is due.
    if (init?.method === 'POST') sent.push(url);
    else changeSession(); // while the history is being read
    return Response.json({ data: { items: [] }, items: [], total: 0 });
  };
  const { transferAffiliateToDeposit } = affiliateApi.endpoints;
  const { error } = await makeStore().dispatch(transferAffiliateToDeposit.initiate(10_000));
  expect(error).toBeDefined();
  expect(sent).toEqual([]);
});
