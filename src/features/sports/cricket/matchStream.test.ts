/*
 * Follows a simulated match over real HTTP, from the sandbox's score server to the parsed
 * snapshots. The callbacks collect snapshots in `heard` and connection events in `happened`, and
 * `until` waits for either to grow. One server and one match serve all the tests, so balls bowled
 * in one are still there in the next, and expectations are read from the match's own scorecard.
 */
import { JSDOM } from 'jsdom';

import { type Servers, startServers } from '../../../../sandbox/servers';
import type { CricketMatch } from '../../../../sandbox/stories/cricket/match';
import type { MatchLiveSnapshot } from '@/market/liveTypes';

import { connectMatchStreamerChannel } from './matchStream';

let servers: Servers;
let match: CricketMatch;
let close: () => void = () => {};

const heard: MatchLiveSnapshot[] = [];
const happened: string[] = [];

beforeAll(async () => {
  // Port 0 lets the system pick a free port, so the address is known only after the start.
  servers = await startServers({ port: 0, clock: 'still' });
  const address = `http://localhost:${servers.scoresPort}`;
  process.env.EXPO_PUBLIC_LIVE_EVENTS_BASE_URL = address;
  // The page has the server's own address, so jsdom treats the requests as same-origin.
  globalThis.XMLHttpRequest = new JSDOM('', { url: address }).window.XMLHttpRequest;
  match = servers.world.cricket.inPlay[0]!;
});
afterAll(() => servers.stop());

beforeEach(() => {
  // Emptied in place, because the callbacks push into these very arrays.
  heard.length = 0;
  happened.length = 0;
});
// The last test has already closed its stream by then, so closing twice must do no harm.
afterEach(() => close());

function follow(fixtureId = match.event.externalFixtureId!) {
  close = connectMatchStreamerChannel(fixtureId, {
    onSnapshot: (snapshot) => heard.push(snapshot),
    onConnected: () => happened.push('connected'),
    onDisconnected: () => happened.push('disconnected'),
    onError: (message) => happened.push(message),
  });
}
async function until(test: () => boolean) {
  const endsAtMs = performance.now() + 8000;
  // Looks every 5 ms for at most 8 seconds; the expectation below then fails if the condition
  // never came true.
  while (!test() && performance.now() < endsAtMs) await new Promise((resolve) => setTimeout(resolve, 5));
  expect(test()).toBe(true);
}
const lastBall = ({ commentaries }: MatchLiveSnapshot) => commentaries.at(-1)!.eventId;
const truth = () => match.scorecard.deliveries.at(-1)!.eventId;

test('the state comes once, then every ball as it is bowled', async () => {
  follow();
  await until(() => heard.length === 1);
  expect(lastBall(heard[0]!)).toBe(truth());
  const askedAtMs = performance.now();
  match.bowl('six');
  await until(() => heard.length === 2);
  expect(performance.now() - askedAtMs).toBeLessThan(300);
  expect(heard[1]!.commentaries.at(-1)).toMatchObject({ eventId: truth(), score: '6', six: true });
  expect(happened).toEqual(['connected']);
});

test('a stream that was cut catches up with all that was missed, in one go', async () => {
  follow();
  await until(() => heard.length === 1);
  for (const cut of match.streams) cut();
  // Waits until the cut is noticed, so that the three balls fall into the gap and can arrive only
  // with the new stream's first state.
  await until(() => happened.length === 2);
  for (const wish of ['four', 'wicket', 'six'] as const) match.bowl(wish);
  await until(() => heard.length === 2);
  expect(happened).toEqual(['connected', 'disconnected', 'connected']);
  const { runs, wickets } = match.scorecard.current;
  expect(heard[1]!.liveScore).toMatchObject({ runs, wickets });
  // 36 is the length of the commentary tail that the parser keeps.
  const missed = match.scorecard.deliveries.slice(-36).map(({ eventId }) => eventId);
  expect(heard[1]!.commentaries.map(({ eventId }) => eventId)).toEqual(missed);
});

test('a refusal is told of and tried again, and the end is the end', async () => {
  follow('entity:1');
  // The second identical message is the proof of another try.
  await until(() => happened.length === 2);
  expect(happened).toEqual(['entity-live HTTP 404', 'entity-live HTTP 404']);
  close();
  follow();
  await until(() => heard.length === 1);
  close();
  // The server has to see the stream gone before the ball is bowled. That `connected` stays the
  // last event shows that closing it oneself is not reported as a disconnection.
  await until(() => match.streams.size === 0);
  match.bowl('six');
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect([heard.length, happened.at(-1)]).toEqual([1, 'connected']);
});
