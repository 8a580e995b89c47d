/*
 * Checks that a failed load of the teams is not taken for having none. The join button must then
 * open the join sheet, which can show the failure, and not lead to the making of a first team.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';

import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';

import type { FantasyContest } from '../data/contests';
import { useFantasyJoinEntry } from './useFantasyJoinEntry';

/**
 * The name has to begin with "mock": jest lifts the mock below above the imports and lets it use
 * only such outside variables.
 */
const mockPush = jest.fn();
jest.mock('@/navigation/useNavigationGuard', () => ({ useNavigationGuard: () => ({ push: mockPush }) }));

/**
 * Holds just the fields this case needs; the cast hides the rest from TypeScript.
 */
const CONTEST = { contestNo: '5', status: 'upcoming', spotsLeft: 9 } as FantasyContest;

afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

test('who has teams that could not be loaded is not sent to make the first one', async () => {
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'GET /v1/fantasy/matches/1/teams': { status: 500 },
  });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  const { result } = renderHook(() => useFantasyJoinEntry('1', false), { wrapper: StoreProviders });
  // Leaves time for the request to end in its error, since teams that are still loading aren't
  // ready either.
  await act(async () => jest.advanceTimersByTimeAsync(10_000));
  expect(result.current.teamsReady).toBe(false);
  act(() => result.current.start(CONTEST, () => {}));
  expect(mockPush).not.toHaveBeenCalled();
  expect(store.getState().ui.fantasyJoinRequest).toMatchObject({ contestNo: '5', cricketMatchId: '1' });
});
