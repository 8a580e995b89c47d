/*
 * Runs the live football hooks against a fake WebSocket and Jest's fake clock, then reads the
 * outcome from the messages sent, the live store and the hook's result. A test mounts followers,
 * lets the newest socket open, plays the server's messages and moves time or the app state. The
 * channel module keeps its holders and its socket between tests, so a test lets go of all it
 * follows before it ends and the teardown waits for the socket to close.
 */
import { act, renderHook } from '@testing-library/react-native';

import { liveStore } from '@/core/store';
import { resetFootballLive } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { setAppState } from '@/realtime/phone.fixture';

import { aFootballDocument, aFootballState } from '../../../../sandbox/samples/topics';
import { coerceFootballMatch, type FootballMatch } from '../matches/footballMatch';
import {
  MAX_FOOTBALL_LIVE_TOPICS,
  useFootballLiveSubscription,
  useLiveFootballMatch,
} from './footballChannel';

const SECOND = 1000;

/** The realtime server as the phone meets it: sockets that open when they are let, and what was sent on them. */
const sockets: FakeSocket[] = [];
/**
 * Entries read like "subscribe a", in the order they went out over all sockets.
 */
let sent: string[] = [];

/**
 * Stays in state 0, connecting, until a test opens it, and registers itself so that the tests can
 * count sockets and reach the newest.
 */
class FakeSocket {
  readyState = 0;
  onopen?: () => void;
  onclose?: () => void;
  onmessage?: (event: { data: string }) => void;
  constructor() {
    sockets.push(this);
  }
  close() {
    this.readyState = 3;
    this.onclose?.();
  }
  /**
   * Pings are left out, so the lists that tests compare hold only subscriptions and their ends.
   */
  send(text: string) {
    const { op, marketNo } = JSON.parse(text) as { op: string; marketNo?: string };
    if (op !== 'ping') sent.push(`${op} ${marketNo}`);
  }
}

const socket = () => sockets.at(-1)!;
const open = () =>
  act(() => {
    // The state changes before the callback, because the subscriptions are sent from inside it.
    socket().readyState = 1;
    socket().onopen?.();
  });
const tell = (message: object) => act(() => socket().onmessage?.({ data: JSON.stringify(message) }));
/**
 * The given fields come last and override the defaults, so a test can spoil one part of an
 * otherwise good frame for match "a".
 */
const tellFrame = (fields: object) =>
  tell({
    op: 'snapshot',
    channel: 'football',
    data: { v: 1, matchId: 'a', seq: 1, ...aFootballState(), ...fields },
  });
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));
/**
 * Empties the list as well, so the next look shows only what was sent since.
 */
const takeSent = () => sent.splice(0);
const live = () => liveStore.getState().footballLive;

const follow = (matchId: string | null) =>
  renderHook((id: string | null) => useFootballLiveSubscription(id), { initialProps: matchId });

beforeEach(() => {
  process.env.EXPO_PUBLIC_REALTIME_WS_URL = 'ws://localhost';
  process.env.EXPO_PUBLIC_USER_APP_ORIGIN = 'http://localhost';
  globalThis.WebSocket = FakeSocket as never;
  setAppState('active');
});
afterEach(() => {
  // Half a minute lets the lingering socket close; "idle" then proves that no holder was left
  // behind.
  pass(30 * SECOND); // nobody follows anything any more
  expect(live().connection).toBe('idle');
  liveStore.dispatch(resetFootballLive());
  sockets.length = 0;
  sent = [];
});

test('screens share a match, and its socket closes half a minute after the last of them', () => {
  const [list, event] = [follow('a'), follow('a')];
  open();
  expect(takeSent()).toEqual(['subscribe a']);
  // Two holders become one, so the server hears nothing yet.
  list.unmount();
  expect(takeSent()).toEqual([]);
  event.unmount();
  expect(takeSent()).toEqual(['unsubscribe a']);
  pass(29 * SECOND);
  expect(live().connection).toBe('open');
  pass(SECOND);
  expect([live().connection, socket().readyState]).toEqual(['idle', 3]);
});

test('the match that is one too many is followed as soon as there is room', () => {
  const ids = Array.from({ length: MAX_FOOTBALL_LIVE_TOPICS + 1 }, (_, at) => `m${at}`);
  // With a limit of 30 this holds m0 to m30, and m30 has to wait.
  const [first, ...others] = ids.map(follow);
  open();
  expect(takeSent()).toHaveLength(MAX_FOOTBALL_LIVE_TOPICS);
  first!.unmount();
  // The order counts: m0 is given up before m30 is asked for, so the server never has more than
  // 30.
  expect(takeSent()).toEqual(['unsubscribe m0', `subscribe ${ids.at(-1)}`]);
  others.forEach(({ unmount }) => unmount());
});

test('an app in the background follows nothing, and takes up the same socket when it is soon back', () => {
  const { unmount } = follow('a');
  open();
  setAppState('background');
  pass(10 * SECOND);
  setAppState('active');
  // Ten seconds is within the half minute, so the match is subscribed again on the socket that is
  // still open.
  expect(takeSent()).toEqual(['subscribe a', 'unsubscribe a', 'subscribe a']);
  setAppState('background');
  pass(31 * SECOND);
  expect(socket().readyState).toBe(3);
  pass(3600 * SECOND);
  expect(sockets).toHaveLength(1);
  setAppState('active');
  expect(sockets).toHaveLength(2);

  open();
  setAppState('background');
  jest.setSystemTime(Date.now() + 600 * SECOND); // asleep: no timer runs
  setAppState('active');
  // By the clock the half minute is long over although its timer never ran, so the old socket must
  // be closed and replaced, not taken up again.
  expect(sockets).toHaveLength(3);
  expect(sockets[1]!.readyState).toBe(3);
  unmount();
});

test('a stream that is turned off is asked for again after five minutes; a single bad match is not the stream', () => {
  const { unmount } = follow('a');
  open();
  // No frame has come yet, so this code counts as a refusal of the whole stream.
  tell({ op: 'error', code: 'invalid_subscribe' });
  expect(live().connection).toBe('unavailable');
  pass(299 * SECOND);
  expect(sockets).toHaveLength(1);
  pass(SECOND);
  expect(live().connection).toBe('connecting');
  open();
  // One subscription for each socket: the followed match is remembered through the wait and sent
  // again on opening.
  expect(takeSent()).toEqual(['subscribe a', 'subscribe a']);
  // After this first good frame the same error code concerns one match only, and the connection
  // stays open.
  tellFrame({});
  tell({ op: 'error', code: 'invalid_subscribe' });
  expect(live().connection).toBe('open');
  tell({ op: 'error', code: 'football_stream_disabled' });
  expect(live().connection).toBe('unavailable');
  unmount();
});

test('a match shows the newest score, whoever brings it', () => {
  const at = (second: number) => new Date(Date.now() + second * SECOND).toISOString();
  const polled = (homeScore: number, second: number) =>
    coerceFootballMatch(
      aFootballDocument({ matchId: 'a', live: aFootballState({ homeScore, updatedAt: at(second) }) }),
    );
  const { result, rerender, unmount } = renderHook(
    (match: FootballMatch | null) => useLiveFootballMatch(match, true),
    {
      initialProps: polled(0, 0),
      wrapper: StoreProviders,
    },
  );
  open();
  const score = () => result.current?.live?.homeScore;
  tellFrame({ homeScore: 1, updatedAt: at(10) });
  expect(score()).toBe(1);
  // Each of these carries 9 goals, so one that slipped through would show. They fail by version,
  // sequence number, a match nobody follows, an unreadable time, and a time before the frame at 10
  // seconds.
  for (const nonsense of [
    { v: 2 },
    { seq: 0 },
    { matchId: 'b' },
    { updatedAt: 'soon' },
    { updatedAt: at(5) },
  ]) {
    tellFrame({ homeScore: 9, updatedAt: at(20), ...nonsense });
  }
  expect(score()).toBe(1);
  // Polled at 5 seconds, older than the frame at 10, so the frame's score stays; the poll at 30
  // then wins.
  rerender(polled(0, 5));
  expect(score()).toBe(1);
  rerender(polled(2, 30));
  expect(score()).toBe(2);
  unmount();
});
