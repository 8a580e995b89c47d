/*
 * Runs a failing read through a fake server and counts its requests while the screen is shown,
 * covered, in the background or offline. The screen is read well once, then the answer turns into
 * an error and the tag is invalidated, so that reading anew fails. Each later step changes one
 * condition and counts again, hence their order matters.
 */
import { router, Stack } from 'expo-router';
import { act, renderRouter } from 'expo-router/testing-library';

import { sportsApi } from '@/api/sports';
import { usePublicRead } from '@/api/useSignedInRead';
import { type FakeAnswer, serve } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { setNetworkStatus } from '@/core/store/network';
import { StoreProviders } from '@/core/store/StoreProviders';
import { provideSight } from '@/core/useAskLater';
import { pass, setAppState } from '@/realtime/phone.fixture';

import { useSight } from './useInFront';

function Players() {
  usePublicRead(sportsApi.endpoints.getTennisPlayers, undefined);
  return null;
}
const TwiceTheSame = () => (
  <StoreProviders>
    <Players />
    <Players />
  </StoreProviders>
);

const network = (isConnected: boolean) =>
  act(() => void store.dispatch(setNetworkStatus({ isConnected, isInternetReachable: isConnected })));

test('what could not be read anew is asked for as long as somebody sees it, and once for all who show it', async () => {
  provideSight(useSight);
  setAppState('active');
  // Looked up at each request, so a new value changes the later answers.
  let answer: FakeAnswer = { body: { data: [] } };
  const requests = serve({ 'GET /v1/tennis/players': () => answer });
  const triesWithin = async (ms: number, change = () => {}) => {
    // Emptied in place, since the fake server goes on filling this same array. It comes before the
    // change, whose own requests count.
    requests.length = 0;
    change();
    await pass(ms);
    return requests.length;
  };
  renderRouter({ _layout: () => <Stack />, index: TwiceTheSame, other: () => null });
  await pass(100);
  answer = { status: 500 };
  act(() => void store.dispatch(userApi.util.invalidateTags(['TennisPlayers'])));
  await pass(5000);
  // At most four rounds start within 60 seconds, and 4 times 3 is 12.
  expect(await triesWithin(60_000)).toBeLessThan(13); // three at a time, every 18 seconds

  act(() => router.push('/other'));
  await pass(5000);
  expect(await triesWithin(60_000)).toBe(0);
  act(() => router.back());
  expect(await triesWithin(20_000)).toBeGreaterThan(0);

  await pass(5000);
  setAppState('background');
  expect(await triesWithin(60_000)).toBe(0);
  setAppState('active');
  network(false);
  expect(await triesWithin(60_000)).toBe(0);
  answer = { body: { data: [] } };
  // One request serves both components, and its success ends the asking.
  expect(await triesWithin(60_000, () => network(true))).toBe(1);
});
