/*
 * Claims a code whose answer gets lost, then claims again once the server says that the account
 * already has one. The 409 is the same in both cases; only whether the second code equals the lost
 * one decides between success and "already on this account".
 */
import { act, renderHook } from '@testing-library/react-native';

import { type FakeAnswer, OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';

import { useReferralClaim } from './useReferralClaim';

const APPLIED = ['Referral applied', 'success'];
const TAKEN = ['A referral is already on this account', 'info'];

beforeAll(() => initI18n());

test.each([
  ['the same code after a lost answer counts', 'FRIEND', APPLIED],
  ['another one does not', 'SOMEBODY', TAKEN],
])('when the account has a code already, %s', async (_case, second, told) => {
  let referrals: FakeAnswer = OFFLINE;
  let claim: FakeAnswer = OFFLINE;
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/me/referrals': () => referrals,
    'POST /v1/me/referrals/claim': () => claim,
  });
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  const show = jest.fn();
  const { result } = renderHook(() => useReferralClaim(show), { wrapper: StoreProviders });
  const apply = async (code: string) => {
    // Needs an `act` of its own: `apply` uses the code of the render it belongs to, so the new
    // text must be rendered first.
    await act(async () => result.current.setCode(code));
    await act(async () => {
      void result.current.apply();
      await jest.advanceTimersByTimeAsync(10_000);
    });
  };

  await apply('FRIEND');
  referrals = { body: { data: { referredByApplied: true } } };
  await act(() => jest.advanceTimersByTimeAsync(60_000)); // by then the app has found it out, but told nobody
  claim = { status: 409, body: { message: 'Already claimed' } };
  await apply(second);
  // Checks the last call only, because the failed first attempt has shown a toast as well.
  expect(show).toHaveBeenLastCalledWith(...told);
});
