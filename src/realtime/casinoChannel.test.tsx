/*
 * Follows one match through the casino hook against a fake server, checking which news is shown
 * and when the shared subscription and socket open and close. The measure is the server's record
 * of subscribe and unsubscribe requests.
 */
import { cleanup, renderHook } from '@testing-library/react-native';

import { resetCasinoLiveForTests, useCasinoLiveSignal } from './casinoChannel';
import type { LiveServer } from './liveServer.fixture';
import { eventually, pass, setAppState, startPhone } from './phone.fixture';

const MATCH = 'zorbat-90001';

let server: LiveServer;
const asked = () => server.received.filter(({ channel }) => channel === 'casino').map(({ op }) => op);

beforeEach(async () => {
  server = await startPhone();
});
afterEach(async () => {
  cleanup();
  resetCasinoLiveForTests();
  await server.stop();
});

const openScreen = () => renderHook(() => useCasinoLiveSignal(MATCH));

test('screens of a match share its news, and the line closes a little after the last of them', async () => {
  const [screen, other] = [openScreen(), openScreen()];
  await eventually(() => expect([screen.result.current.live, asked()]).toEqual([true, ['subscribe']]));

  server.tellTable(MATCH, 7, { over: 3 });
  await eventually(() => expect(other.result.current.signal?.doc).toEqual({ over: 3 }));
  // 6 comes after 7 and is dropped; 8 is newer and replaces it, though it has no document.
  server.tellTable(MATCH, 6, { over: 2 });
  server.tellTable(MATCH, 8, null);
  await eventually(() => expect(screen.result.current.signal).toEqual({ key: MATCH, seq: 8, doc: null }));

  other.unmount();
  // One screen is left, so the count for this key falls from 2 to 1 and nothing is sent.
  await pass(1000);
  expect(asked()).toEqual(['subscribe']);
  setAppState('background');
  await eventually(() => expect(asked()).toEqual(['subscribe', 'unsubscribe']));
  setAppState('active');
  await eventually(() => expect(asked()).toEqual(['subscribe', 'unsubscribe', 'subscribe']));
  screen.unmount();
  // The subscription ends at once but the socket lingers: it is still open at 20 s and closes
  // later.
  await pass(20_000);
  expect(server.open()).toBe(1);
  await eventually(() => expect(server.open()).toBe(0));
  // The signals are kept outside the connection, so the last one shows before a socket is open
  // again.
  expect(openScreen().result.current).toMatchObject({ signal: { seq: 8 }, live: false });
});

test('news goes on after a cut, and a server without the channel is left alone for five minutes', async () => {
  const { result } = openScreen();
  await eventually(() => expect(result.current.live).toBe(true));
  server.hasCasino = false;
  server.dropAll();
  await eventually(() => expect(asked()).toHaveLength(2));
  await pass(60_000);
  expect([result.current.live, server.open(), asked().length]).toEqual([false, 0, 2]);

  server.hasCasino = true;
  // The retry comes 300 s after the refusal, and 60 s of that have passed already.
  await eventually(() => expect(result.current.live).toBe(true), 300_000, 5000);
  // Number 1 counts as new because the reset between tests emptied the signals.
  server.tellTable(MATCH, 1, { over: 4 });
  await eventually(() => expect(result.current.signal?.doc).toEqual({ over: 4 }));
});
