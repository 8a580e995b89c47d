/*
 * Checks that gaps and odd values in a referral summary become plain defaults, and that a changed
 * code stays visible when the summary can't be fetched again. The second part goes through the
 * app's store and a fake server.
 */
import { type FakeAnswer, serve } from '@/auth/fakeServer.fixture';
import { store } from '@/core/store';

import { coerceReferrals, referralsApi } from './referrals';

// Signed-in requests find a token here without a stored session.
jest.mock('@/auth/tokenStore', () => ({ ensureFreshAccessToken: async () => ({ accessToken: 't' }) }));

test.each<[string, object, object]>([
  ['nothing', {}, { code: null, canChangeCode: true, programEnabled: false, earnedMinor: 0, referrals: [] }],
  ['a code that is fixed', { canChangeCode: false }, { canChangeCode: false }],
  [
    'an unknown state',
    { referrals: [{ status: 'late', amountMinor: '150' }] },
    { referrals: [{ status: 'pending', amountMinor: 150 }] },
  ],
  ['an empty row', { referrals: [null] }, { referrals: [{ userNo: '', username: null, status: 'pending' }] }],
])('referrals with %s', (_case, data, summary) => {
  expect(coerceReferrals({ data })).toMatchObject(summary);
});

test.each([
  ['its link', { code: 'new', referralLink: '/r/new' }, '/r/new'],
  ['no word of it', {}, null],
])(
  'a new code, answered with %s, shows although the summary cannot be read anew',
  async (_case, answer, link) => {
    jest.useFakeTimers();
    let summary: FakeAnswer = { body: { data: { code: 'old', referralLink: '/r/old', referredCount: 2 } } };
    serve({
      'GET /v1/me/referrals': () => summary,
      'PATCH /v1/me/referrals': { body: { data: answer } },
    });
    const { getMeReferrals, patchReferralCode } = referralsApi.endpoints;
    const shown = store.dispatch(getMeReferrals.initiate(undefined, { forceRefetch: true }));
    await jest.advanceTimersByTimeAsync(100);
    // The route reads this variable at each request, so from here on the new code can only come
    // from the change itself.
    summary = { status: 500 };
    void store.dispatch(patchReferralCode.initiate('new'));
    await jest.advanceTimersByTimeAsync(5000);
    const { data } = getMeReferrals.select()(store.getState());
    // With an empty answer the code falls back to the one sent, and the link becomes null, as
    // `/r/old` belongs to the old code. The count of 2 shows that the rest of the summary is kept.
    expect(data).toMatchObject({ code: 'new', referralLink: link, canChangeCode: false, referredCount: 2 });
    shown.unsubscribe();
    jest.useRealTimers();
  },
);
