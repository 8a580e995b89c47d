import { type FakeAnswer, serve } from '@/auth/fakeServer.fixture';
import { store } from '@/core/store';
import { pass } from '@/realtime/phone.fixture';

import { refetchFailed } from './refetchFailed';
import { sportsApi } from './sports';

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
