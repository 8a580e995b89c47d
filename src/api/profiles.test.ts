/*
 * Checks how answers about other users are read: copy leaders, follows with or without an
 * envelope, and profit histories. The readers are called directly; the follow calls go through a
 * replaced fetch and a mocked token.
 */
import { coerceProfile, coercePublicPlHistory, followProfile, unfollowProfile } from './profiles';

// Jest lifts this above the import, so the request code already gets the fake token.
jest.mock('@/auth/tokenStore', () => ({ ensureFreshAccessToken: async () => ({ accessToken: 't' }) }));

test.each([
  [{ optedIn: false, enabled: true, commissionBps: 500 }, null],
  [{ optedIn: true }, { optedIn: true, enabled: false, commissionBps: 0 }],
  [
    { optedIn: 'yes', commissionBps: '250' },
    { optedIn: true, enabled: false, commissionBps: 250 },
  ],
  [undefined, null],
])('a leader told as %j', (copyLeader, expected) => {
  expect(coerceProfile({ copyLeader }).copyLeader).toEqual(expected);
});

// Without a flag in the answer, both calls report that the wish was done.
test.each([
  [{}, true, false],
  [{ data: {} }, true, false],
  [{ data: { following: false } }, false, false],
  [{ following: true }, true, true],
])('answered by %j, a follow means %p and an unfollow %p', async (answer, followed, unfollowed) => {
  globalThis.fetch = async () => Response.json(answer);
  expect(await followProfile('U1')).toEqual({ following: followed });
  expect(await unfollowProfile('U1')).toEqual({ following: unfollowed });
});

test('a history of another period is taken for the one that was asked for', () => {
  expect(coercePublicPlHistory({ period: '2W', points: ['1', null], summary: { pct: '' } }, '1W')).toEqual({
    period: '1W',
    points: [1, 0],
    summary: { amount: 0, pct: 0, period: '1W' },
  });
});
