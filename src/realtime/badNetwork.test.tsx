/*
 * Puts the live catalog and one market on screen against a fake server, disturbs the line, and
 * checks that the shown prices and connection states match the server's again. openScreen waits
 * for a true picture first, so each disturbance starts from a working connection. Time is faked,
 * and the channels' own state is reset after each test because it outlives the rendered hooks.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';

import { StoreProviders } from '@/core/store/StoreProviders';
import { liveStore, store } from '@/core/store';
import { setNetworkStatus } from '@/core/store/network';

import { useCatalogLiveHost } from './catalogChannel';
import { doublingLine, goodLine, type LiveServer, swappingLine } from './liveServer.fixture';
import { resetMarketChannelForTests } from './marketClient';
import { eventually, pass, setAppState, startPhone } from './phone.fixture';
import { resetMarketLiveForTests, useMarketLiveSubscription } from './marketChannel';

const MARKETS = ['1', '2', '3', '4'];

let server: LiveServer;

const live = () => liveStore.getState().realtime;
const shown = () => ({
  cards: Object.fromEntries(MARKETS.map((no) => [no, live().catalogMarks[no]?.yesRealtimePrice])),
  market: live().marketSnapshots['1']?.lastPrice?.yes,
  status: [live().catalogConnection, live().connections['1']],
});
/**
 * The server's side in the same shape as shown(), so one comparison covers prices and connection
 * states.
 */
const truth = () => ({
  cards: Object.fromEntries(server.prices),
  market: server.prices.get('1'),
  status: ['open', 'open'],
});

beforeEach(async () => {
  server = await startPhone();
  MARKETS.forEach((marketNo) => server.trade(marketNo, '5.00'));
});

afterEach(async () => {
  cleanup();
  resetMarketLiveForTests();
  resetMarketChannelForTests();
  await server.stop();
});

/** A feed and a market in front of the user. */
async function openScreen() {
  const useScreen = () => {
    useCatalogLiveHost();
    return useMarketLiveSubscription('1');
  };
  const screen = renderHook(useScreen, { wrapper: StoreProviders });
  await eventually(isTrue);
  return screen;
}

const isTrue = () => expect(shown()).toEqual(truth());

/**
 * The index is appended as text: '6.1' gives 6.10, 6.11, 6.12 and 6.13, so a price put on the
 * wrong market would be noticed.
 */
const tradeAll = (price: string) => MARKETS.forEach((marketNo, at) => server.trade(marketNo, price + at));

test.each<[string, () => Promise<void> | void]>([
  ['a clean line', () => tradeAll('6.1')],
  [
    'frames that come twice',
    () => {
      server.line = doublingLine;
      tradeAll('6.1');
    },
  ],
  [
    'frames that overtake each other',
    () => {
      server.line = swappingLine();
      // Two rounds, so that an older price can arrive after a newer one and must not win.
      tradeAll('6.0');
      tradeAll('6.1');
    },
  ],
  [
    'a lost connection, while the market goes on',
    () => {
      server.dropAll();
      tradeAll('6.1');
    },
  ],
  [
    'a first answer that is late',
    async () => {
      const late: (() => void)[] = [];
      // Frames are held back instead of delivered; they arrive after the newer trades below and
      // must not overwrite them.
      server.line = (arrive) => void late.push(arrive);
      server.dropAll();
      await pass(1000);
      server.line = goodLine;
      tradeAll('6.1');
      late.forEach((arrive) => arrive());
    },
  ],
  [
    'a server that was started anew, and counts from 1',
    async () => {
      await server.stop();
      tradeAll('6.1');
      // The count falls back while prices have moved on, so a client comparing sequence numbers
      // alone would reject the new prices as old.
      server.seq = 0;
      await pass(10_000);
      await server.start();
    },
  ],
  [
    'a feed that was started anew, and counts from 1, behind the open line',
    async () => {
      await pass(10); // a new count is known by its later time
      // The sockets stay open here, so no reconnect announces the new count.
      server.seq = 0;
      tradeAll('6.1');
    },
  ],
  [
    'a connection that is dead without a word',
    async () => {
      // No close reaches the phone, so only the lasting silence can reveal the loss.
      server.freezeAll();
      tradeAll('6.1');
      await pass(50_000);
    },
  ],
])('the screen ends up true after %s', async (_case, trouble) => {
  await openScreen();
  await trouble();
  await eventually(isTrue);
});

test('the phone has its network back: nobody waits for the next attempt', async () => {
  await openScreen();
  const setConnected = (isConnected: boolean) =>
    act(() => void store.dispatch(setNetworkStatus({ isConnected, isInternetReachable: isConnected })));
  server.freezeAll();
  setConnected(false);
  expect(shown().status).toEqual(['connecting', 'connecting']);

  await server.stop();
  tradeAll('6.1');
  await pass(16_000); // the next attempt is 7.5 s away
  await server.start();
  setConnected(true);
  // Five seconds are less than the 7.5 s to the next planned attempt, so waiting for that one
  // would fail.
  await eventually(isTrue, 5000, 10);
});

test('what is not live never says so', async () => {
  await openScreen();
  server.trade('1', '6.00');
  server.trade('1', '6.10'); // still waits for its turn when the line goes
  await pass(50);
  await server.stop();
  const isLost = () => expect(shown().status).toEqual(['connecting', 'connecting']);
  await eventually(isLost);
  // Forty looks 100 ms apart cover four seconds of reconnecting, in which no 'open' may flash up.
  for (let times = 0; times < 40; times += 1) {
    await pass(100);
    isLost();
  }

  // The socket is back, but what is shown of the market is still from before.
  server.line = () => {};
  // The sockets connect but the line drops the frames, so the market gets no fresh snapshot and
  // must not say open.
  await server.start();
  await eventually(() => expect(server.open()).toBe(2));
  expect(shown().status[1]).toBe('connecting');
});

test('nothing stays open for a user who has gone', async () => {
  const screen = await openScreen();
  // The second screen adds neither a socket nor a subscription: there is one of each for the
  // catalog and for the market.
  const other = await openScreen();
  expect(server.open()).toBe(2);
  expect(server.received.filter(({ op }) => op === 'subscribe')).toHaveLength(2);
  other.unmount();
  await pass(31_000);
  expect(server.open()).toBe(2);

  screen.unmount();
  await pass(31_000);
  expect(server.open()).toBe(0);
  expect(server.received).toContainEqual({ op: 'unsubscribe', channel: 'market', marketNo: '1' });
  expect(jest.getTimerCount()).toBe(0);
});

test.each<[string, () => Promise<void> | void]>([
  ['', () => pass(31_000)],
  [
    ', also where timers stand still: the next frame closes them all',
    () => {
      // Moves the clock without running the timers, so the close has to be triggered by the frame
      // below.
      jest.setSystemTime(Date.now() + 31_000);
      server.trade('4', '6.00'); // only the catalog tells of it
    },
  ],
])('in the background the sockets stay for half a minute%s', async (_case, halfMinuteGoesBy) => {
  await openScreen();
  setAppState('background');
  await pass(20_000);
  expect(server.open()).toBe(2);
  setAppState('active');
  // This is 40 s after the app first went to the background, so a pending close that had not been
  // cancelled would have struck by now.
  await pass(20_000);
  expect(server.received.filter(({ op }) => op === 'subscribe')).toHaveLength(2);

  setAppState('background');
  await halfMinuteGoesBy();
  await eventually(() => expect(server.open()).toBe(0), 1000);
  expect(shown().status).toEqual(['idle', 'connecting']);
  tradeAll('6.1');
  setAppState('active');
  await eventually(isTrue);
});
