/*
 * Runs the home lists hook against a fake server and counts how often the match list is asked for
 * while fake time moves on. The test swaps what the server says between two stretches of time, so
 * the counts show which rhythm the hook has taken from the last answer and from the lock.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';

import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';

import { useFantasyHomeLists } from './useFantasyHomeLists';

beforeEach(async () => {
  serve({ 'GET /v1/users/me': { body: { id: '7' } }, 'POST /v1/auth/sign-out': {} });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

test('a match that asked for nothing is looked after from its lock on, and then as often as it wants', async () => {
  let asked = 0;
  const lockAt = new Date(Date.now() + 10_000).toISOString();
  // Spread last into each answer, so giving it a new value changes what the next request gets.
  let state: object = { matchStatus: 'upcoming' };
  serve({
    'POST /v1/auth/sign-out': {},
    'GET /v1/fantasy/matches': () => {
      asked += 1;
      const match = { cricketMatchId: '1', scheduledAt: lockAt, lineupLockAt: lockAt, ...state };
      return { body: { matches: [match] } };
    },
    'GET /v1/fantasy/me/matches': { body: { matches: [] } },
  });
  /** How often the list is asked for meanwhile. */
  const pass = async (seconds: number) => {
    // Steps of one second let React render and set its new timers before time moves on; one big
    // jump could pass over them.
    const before = asked;
    for (let second = 0; second < seconds; second += 1)
      await act(async () => jest.advanceTimersByTimeAsync(1000));
    return asked - before;
  };

  const { result } = renderHook(() => useFantasyHomeLists(), { wrapper: StoreProviders });
  expect(await pass(9)).toBe(1);
  // The lock falls at second 10 and the next question about a minute later, so seconds 9 to 59
  // bring none.
  expect(await pass(50)).toBe(0);
  state = { matchStatus: 'live', refreshSeconds: 20 };
  expect(await pass(15)).toBe(1);
  expect(result.current.home.matches[0]?.matchStatus).toBe('live');
  // The live answer came near second 70 and wants 20 seconds: 90, 110 and 130 fall before 134.
  expect(await pass(60)).toBe(3);
});
