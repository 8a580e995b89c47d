/*
 * Checks that a team swap whose request gets no answer is settled by reading the contest. Each
 * case signs in against the fake server, lets the swap request fail as offline, moves the timers
 * forward and looks at how the promise ended.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';

import { OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';

import { useSwapFantasyEntryTeam } from './mutations';

beforeEach(async () => {
  // Both answers are needed around each test: the profile for signing in and the sign-out for
  // afterEach.
  serve({ 'GET /v1/users/me': { body: { id: '7' } }, 'POST /v1/auth/sign-out': {} });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

test.each([
  ['was made', 'b', 'done'],
  ['never arrived', 'a', 'failed'],
])('of a swap without an answer the contest tells that it %s', async (_what, teamNo, told) => {
  // The swap asks for team 'b'. When the contest already shows 'b' the change was made and the
  // call resolves; when it still shows 'a' the call rejects.
  const myEntries = [{ entryNo: '7-1', teamNo, status: 'paid' }];
  serve({
    'POST /v1/auth/sign-out': {},
    'GET /v1/fantasy/contests/7': { body: { contest: { contestNo: '7' }, myEntries } },
    'PATCH /v1/fantasy/contests/7/entries/7-1': OFFLINE,
  });
  const { result } = renderHook(() => useSwapFantasyEntryTeam(), { wrapper: StoreProviders });
  // Stays empty until the promise settles, so a swap that hangs fails the test too.
  let outcome = '';
  const tell = (what: string) => () => void (outcome = what);
  await act(async () => void result.current.swap('7', '7-1', 'b').then(tell('done'), tell('failed')));
  // The swap is started above without being awaited, since it can need this time to pass before it
  // settles.
  await act(async () => jest.advanceTimersByTimeAsync(10_000));
  expect(outcome).toBe(told);
  expect(result.current.isPending).toBe(false);
});
