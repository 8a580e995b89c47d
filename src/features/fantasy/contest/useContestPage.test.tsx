/*
 * Runs the page's hook against a fake server while the clock is moved by hand, and counts the
 * requests for the players. The match first is live and then finished, which should end the
 * asking.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';

import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';

import { useContestPage } from './useContestPage';

beforeEach(async () => {
  serve({ 'GET /v1/users/me': { body: { id: '7' } }, 'POST /v1/auth/sign-out': {} });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

test('the players are asked for while their match is played, and no more when it is over', async () => {
  let asked = 0;
  const lockAt = new Date(Date.now() - 60_000).toISOString();
  // Both routes read this variable when they answer, so giving it a new value changes what the
  // server says from then on.
  let match = { matchStatus: 'live', lineupsLocked: true, lineupLockAt: lockAt };
  serve({
    'POST /v1/auth/sign-out': {},
    'GET /v1/fantasy/contests/5': () => ({
      body: { contest: { contestNo: '5', cricketMatchId: '1', scheduledAt: lockAt }, match },
    }),
    'GET /v1/fantasy/matches/1/players': () => {
      asked += 1;
      return { body: { ...match, players: [] } };
    },
  });
  /** How often the players are asked for in a minute. */
  const passMinute = async () => {
    const before = asked;
    // Steps of one second, each in its own `act`, let React render and set its timers between
    // them.
    for (let second = 0; second < 60; second += 1) await act(async () => jest.advanceTimersByTimeAsync(1000));
    return asked - before;
  };

  renderHook(() => useContestPage('5', '1'), { wrapper: StoreProviders });
  expect(await passMinute()).toBeGreaterThanOrEqual(4);
  match = { ...match, matchStatus: 'finished' };
  // This minute is for the hook to learn of the end; only the next one must be silent.
  await passMinute();
  expect(await passMinute()).toBe(0);
});
