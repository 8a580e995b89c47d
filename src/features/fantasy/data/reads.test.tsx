/*
 * Runs the reading hooks against a fake server, with the real store and a timer that the tests
 * move by hand. The first test follows three polled hooks past the moment a match locks, and the
 * second repairs an answer that lacked its contest. The store is shared between the tests, so each
 * signs in anew and is signed out afterwards.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';

import { refetchFailed } from '@/api/refetchFailed';
import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';

import { useFantasyContest, useFantasyMatchContests, useFantasyMatchPlayers } from './reads';

const POLL = { pollMs: 15_000 };

beforeEach(() => store.dispatch(setAuthHydrating(false)));
// Unmounts first, so that no hook from the finished test reacts to the sign-out.
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

test('polls that bring nothing new change nothing, and a match locks between them on time', async () => {
  // The lock falls at 40 seconds, between the polls at 30 and 45, so no answer can be what locks
  // the match.
  const match = {
    matchStatus: 'upcoming',
    lineupsLocked: false,
    lineupLockAt: new Date(Date.now() + 40_000).toISOString(),
  };
  const requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    // One limit is missing.
    'GET /v1/fantasy/matches/m/players': { body: { ...match, rules: { squadSize: 11 }, players: [] } },
    'GET /v1/fantasy/matches/m/contests': { body: { ...match, contests: [{ contestNo: '7' }] } },
    'GET /v1/fantasy/contests/7': { body: { contest: { contestNo: '7' }, match, myEntries: [] } },
  });
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  const { result } = renderHook(
    () => ({
      squad: useFantasyMatchPlayers('m', POLL).squad,
      lobby: useFantasyMatchContests('m', null, null, POLL).lobby,
      detail: useFantasyContest('7', POLL).detail,
    }),
    { wrapper: StoreProviders },
  );
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  await pass(1000);
  const first = result.current;
  await pass(35_000);
  // The first read and the polls at 15 and 30 seconds.
  expect(requests.filter(({ route }) => route === 'GET /v1/fantasy/contests/7')).toHaveLength(3);
  // Identity matters, not just equal content. The squad's missing limits are NaN, which doesn't
  // equal itself, so a plain comparison would see a change at each poll.
  expect(result.current.squad).toBe(first.squad);
  expect(result.current.lobby).toBe(first.lobby);
  expect(result.current.detail).toBe(first.detail);
  expect(first.squad?.lineupsLocked).toBe(false);

  // Now at 40.5 seconds, still before the next poll. The server keeps saying unlocked, so the
  // change comes from the clock alone.
  await pass(4500);
  const { squad, lobby, detail } = result.current;
  expect([squad, lobby, detail?.match].map((state) => state?.lineupsLocked)).toEqual([true, true, true]);
});

test('a Retry asks again for a contest that was missing in its answer', async () => {
  // The route below reads this variable at each request, so assigning it later changes the next
  // answer.
  let body = {};
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'GET /v1/fantasy/contests/7': () => ({ body }),
  });
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  const { result } = renderHook(() => useFantasyContest('7'), { wrapper: StoreProviders });
  await act(() => jest.advanceTimersByTimeAsync(4000));
  // An answer without a contest must end the loading and leave no detail, not hang.
  expect(result.current).toMatchObject({ detail: null, loading: false });
  body = { contest: { contestNo: '7' } };
  await act(async () => {
    refetchFailed();
    await jest.advanceTimersByTimeAsync(10);
  });
  expect(result.current.detail?.contest.contestNo).toBe('7');
});
