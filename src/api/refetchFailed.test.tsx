/*
 * Checks what a Retry asks for, what the app asks for again by itself after a failure, and what a
 * screen shows meanwhile. The tests work on the app's own store, take their answers from a fake
 * server and let time go by with `pass`. A failure has to be in the cache before the list of
 * requests is emptied, so that what the list holds afterwards comes from the retry alone.
 */
import { act, renderHook } from '@testing-library/react-native';

import { type FakeAnswer, serve } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';
import { pass } from '@/realtime/phone.fixture';

import { refetchFailed } from './refetchFailed';
import { sportsApi } from './sports';
import { usePublicRead } from './useSignedInRead';

// The store outlives a test, so an answer or failure cached by one would be found by the next.
// `void` drops the action that dispatch returns, as a Jest hook may return nothing but a promise
// or undefined.
beforeEach(() => void store.dispatch(userApi.util.resetApiState()));

test('what has failed is asked for again; what is there stays, and what no screen shows any more is left', async () => {
  const good: FakeAnswer = { body: { data: [] } };
  let players: FakeAnswer = { status: 400, body: {} };
  const requests = serve({
    'GET /v1/football/teams': good,
    'GET /v1/tennis/players': () => players,
    'GET /v1/youtube/channels': { status: 400, body: {} },
  });
  const { getFootballTeams, getTennisPlayers, getYoutubeChannels } = sportsApi.endpoints;
  const left = store.dispatch(getYoutubeChannels.initiate(undefined));
  void store.dispatch(getFootballTeams.initiate(undefined));
  void store.dispatch(getTennisPlayers.initiate(undefined));
  await pass(2000);
  // Ends the one subscription to the channels. `refetchFailed` wants a count above 0, so their
  // failure is passed over; the teams are passed over because their query is not rejected.
  left.unsubscribe();
  const shown = getTennisPlayers.select(undefined);
  expect(shown(store.getState()).isError).toBe(true);

  requests.length = 0;
  players = good;
  refetchFailed();
  await pass(2000);
  expect(requests.map(({ route }) => route)).toEqual(['GET /v1/tennis/players']);
  expect(shown(store.getState()).isSuccess).toBe(true);
});

test.each([
  ['is asked for again while the servers fail', 500, true],
  ['is left when they refuse it', 403, false],
])('what is shown and could not be read anew %s', async (_case, status, isAskedFor) => {
  let answer: FakeAnswer = { body: { data: [] } };
  const requests = serve({ 'GET /v1/tennis/players': () => answer });
  const usePlayers = () => usePublicRead(sportsApi.endpoints.getTennisPlayers, undefined);
  const { result } = renderHook(usePlayers, { wrapper: StoreProviders });
  await pass(100);
  answer = { status, body: {} };
  act(() => void store.dispatch(userApi.util.invalidateTags(['TennisPlayers'])));
  await pass(5000);
  expect(result.current).toMatchObject({ data: [], error: { status } });

  requests.length = 0;
  await pass(14_000); // fails again, also at the two tries after it
  answer = { body: { data: [] } };
  // A good answer now reaches the screen only if somebody asks. After the 500 that happens within
  // these 30 seconds and the error goes; after the 403 the list stays empty and the error stays.
  await pass(30_000);
  expect(requests.length > 0).toBe(isAskedFor);
  expect(result.current.error === null).toBe(isAskedFor);
});

async function happen() {
  store.dispatch(userApi.util.invalidateTags(['TennisPlayers']));
  await pass(100);
}

test.each<[string, () => Promise<void>]>([
  ['for it has failed', () => pass(16_000)],
  ['for something has happened', happen],
])(
  'what the app asks for by itself, %s, keeps the message; a press on Retry shows as loading',
  async (_why, ask) => {
    let answer: FakeAnswer | Promise<FakeAnswer> = { status: 502, body: {} };
    const requests = serve({ 'GET /v1/tennis/players': () => answer });
    const usePlayers = () => usePublicRead(sportsApi.endpoints.getTennisPlayers, undefined);
    const { result } = renderHook(usePlayers, { wrapper: StoreProviders });
    expect(result.current).toMatchObject({ loading: true, error: null });
    await pass(5000);
    const isFailed = { loading: false, fetching: false, error: { status: 502 } };
    expect(result.current).toMatchObject(isFailed);

    let arrive = (_answer: FakeAnswer) => {};
    // The executor runs at once, so `arrive` is the real resolve before anything is asked. Until
    // it is called, the next request stays open and its loading state can be looked at.
    answer = new Promise((resolve) => (arrive = resolve));
    requests.length = 0;
    await ask();
    expect(requests).toHaveLength(1);
    expect(result.current).toMatchObject(isFailed);
    // The query is pending by now, not rejected, so the loop in `refetchFailed` skips it. It is
    // `endQuiet` that makes the request already under way show as loading.
    act(refetchFailed);
    expect(result.current).toMatchObject({ loading: true });
    arrive({ body: { data: [] } });
    await pass(100);
    expect(result.current).toMatchObject({ loading: false, error: null, data: [] });
  },
);

test('an outage of five minutes is asked about less and less often', async () => {
  const requests = serve({ 'GET /v1/tennis/players': { status: 502, body: {} } });
  renderHook(() => usePublicRead(sportsApi.endpoints.getTennisPlayers, undefined), {
    wrapper: StoreProviders,
  });
  const tries = 3;
  await pass(5000);
  expect(requests).toHaveLength(tries);
  await pass(300_000);
  // The first round of 3 is still in the list, so the bounds are more than 12 and at most 24
  // requests in all. A steady round every 15 seconds would add 20 rounds, or 60 requests.
  expect(requests.length).toBeLessThanOrEqual(8 * tries);
  expect(requests.length).toBeGreaterThan(4 * tries);
});
