/*
 * Checks that the refresh spinner follows the user's pull and not every request. A fake server
 * answers a real query through the store, and the test holds an answer back to look at the hook
 * while the request is under way.
 */
import { act, renderHook } from '@testing-library/react-native';

import { sportsApi } from '@/api/sports';
import { usePublicRead } from '@/api/useSignedInRead';
import { type FakeAnswer, serve } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';

import { useUserRefresh } from './useUserRefresh';

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const askAnew = () => void store.dispatch(userApi.util.invalidateTags(['TennisPlayers']));

test('the spinner turns for a pull, also after a failure, and for nothing that the app asks by itself', async () => {
  // The handler reads this variable at each request, so a new value changes the next answer.
  let answer: FakeAnswer | Promise<FakeAnswer> = { status: 502, body: {} };
  serve({ 'GET /v1/tennis/players': () => answer });
  const usePull = () =>
    useUserRefresh(usePublicRead(sportsApi.endpoints.getTennisPlayers, undefined).fetching, askAnew);
  const { result } = renderHook(usePull, { wrapper: StoreProviders });
  // Lets the first read end in failure, so that the pull starts from there.
  await pass(5000);

  let arrive = (_answer: FakeAnswer) => {};
  answer = new Promise((resolve) => (arrive = resolve));
  act(() => result.current.onRefresh());
  await pass(100);
  expect(result.current.refreshing).toBe(true);
  arrive({ body: { data: [] } });
  await pass(100);
  expect(result.current.refreshing).toBe(false);

  answer = new Promise((resolve) => (arrive = resolve));
  // Asks for the same data without onRefresh: the hook sees it busy, yet no pull stands behind it.
  askAnew();
  await pass(100);
  expect(result.current.refreshing).toBe(false);
  arrive({ body: { data: [] } });
  await pass(100);
});
