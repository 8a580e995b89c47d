/*
 * Runs the signed-in app against a test realtime server and faked HTTP answers, and checks that
 * the wallet, the bell and the toasts end up right whatever happens to the line. Tests assign the
 * shared variables, such as `balance` and `myRounds`, to change what the server would answer; the
 * answer functions read them at each request. `openApp` waits until the channel is subscribed, and
 * `payIn` moves money and sends the event for it. Events, app state, roll gate and server stops
 * are then played in order, and `show` records the toasts.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, cleanup, renderHook } from '@testing-library/react-native';

import { useGetCopyLeaderStatsQuery } from '@/api/copy';
import { useUnreadBadge } from '@/api/useUnreadBadge';
import { useGetWalletQuery } from '@/api/wallet';
import { aToken, type FakeAnswer, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';

import { useCancelOrderMutation } from '@/orders/useMarketOrders';
import { usePlaceOrderMutation } from '@/orders/usePlaceOrderMutation';

import { resetAppliedSeqCache } from './appliedSeq';
import { type LiveServer, swappingLine } from './liveServer.fixture';
import { eventually, pass, setAppState, startPhone } from './phone.fixture';
import { closeRollGate, openRollGate } from './rollGate';
import { noteBet, tellAtTable } from './toldResults';
import { registerUserEventToastBridge, useUserLiveSubscription } from './userChannel';
import { connectUserChannel } from './userClient';

let server: LiveServer;
/** Rupees that the user has, by the server's own account. */
let balance = '0.00';
/**
 * Counted by the wallet's answer function, so that a test can tell one refetch from two.
 */
let walletReads = 0;
let unreadCount = 0;
let earnedMinor = 0;
let myRounds: object[] = [];
let placed: object = {};
/**
 * Set in `beforeEach`, since a promise runs its executor at once. The cancel request stays
 * unanswered until a test calls this.
 */
let answerCancel: (answer: FakeAnswer) => void;
const show = jest.fn();

beforeEach(async () => {
  // `balance` is not set back here and carries over from test to test, which is why `openApp`
  // compares with its current value and not with a fixed one.
  unreadCount = 0;
  await initI18n();
  await AsyncStorage.clear();
  // Clearing the storage is not enough: the numbers of applied events are also held in memory.
  resetAppliedSeqCache();
  server = await startPhone();
  server.goodToken = aToken('a');
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'POST /v1/trading/orders/o1/cancel': new Promise<FakeAnswer>((resolve) => (answerCancel = resolve)),
    'POST /v1/auth/refresh': { body: tokenAnswer('renewed') },
    'GET /v1/me/notifications': () => ({ body: { data: [], unreadCount } }),
    'GET /v1/copy/leader/stats': () => ({ body: { totalCommissionMinor: earnedMinor } }),
    'POST /v1/trading/orders': () => ({ body: placed }),
    'GET /v1/casino/coin/my-rounds': () => ({ body: { data: myRounds } }),
    'GET /v1/wallet': () => {
      walletReads += 1;
      return { body: { wallets: [{ walletType: 'cash', balance }] } };
    },
  });
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  registerUserEventToastBridge({ show });
  // The mock is shared by all tests, so calls from before this point must not count.
  show.mockClear();
});

// Components are unmounted before the sign-out, so none is left to react to it, and the server
// stops last.
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
  await server.stop();
});

const deposit = { eventType: 'DEPOSIT_CONFIRMED', payload: { amountMinor: 5000 } };

/**
 * Returns only when the wallet shows the server's balance and the last message received is a
 * subscription with the accepted token. Without that wait, an event could be sent before anybody
 * listens.
 */
async function openApp() {
  const useApp = () => ({
    status: useUserLiveSubscription({ enabled: true }),
    balance: useGetWalletQuery().data?.wallets[0]?.balance,
  });
  const app = renderHook(useApp, { wrapper: StoreProviders });
  await eventually(() => {
    expect(app.result.current).toEqual({ status: 'open', balance });
    expect(server.received.at(-1)).toMatchObject({ op: 'subscribe', accessToken: server.goodToken });
  });
  return app;
}

/**
 * The balance changes before the event goes out, so that a read caused by the event already finds
 * the new sum.
 */
function payIn(rupees: string) {
  balance = rupees;
  server.notify(deposit);
}

// Each case pays in a different amount. As the balance survives from one test to the next, a
// repeated amount would already be on the screen and the case would prove nothing.
test.each<[string, () => Promise<void> | void]>([
  ['an event', () => payIn('50.00')],
  [
    'an event that another has overtaken',
    () => {
      // The deposit is sent first but arrives behind a later event. Its lower number must not keep
      // the wallet from being read again.
      server.line = swappingLine();
      payIn('60.00');
      server.notify({ eventType: 'AFFILIATE_APPROVED' });
    },
  ],
  [
    'an event whose number another window has just stored',
    async () => {
      // Stores the number that the next event will bear, under the key of user 7. The event then
      // looks already applied, yet this window's wallet must still follow.
      await AsyncStorage.setItem('@velun/user_event_seq/7', String(server.seq + 1));
      payIn('65.00');
    },
  ],
  [
    'events that nobody heard, for the line was down',
    async () => {
      // The event goes out while the server is down and reaches nobody, so only the reconnection
      // can bring the new balance.
      await server.stop();
      payIn('70.00');
      await server.start();
    },
  ],
  [
    'half an hour in the background',
    async () => {
      setAppState('background');
      await pass(31_000);
      expect(server.open()).toBe(0);
      payIn('80.00');
      setAppState('active');
    },
  ],
  [
    'a token that the server no longer takes',
    async () => {
      // The old token is refused after the drop. Waiting for a message with the renewed one makes
      // sure that the payment meets the new subscription.
      server.goodToken = aToken('renewed');
      server.dropAll();
      await eventually(() => expect(server.received.at(-1)?.accessToken).toBe(server.goodToken));
      payIn('90.00');
    },
  ],
])('the wallet is right after %s', async (_case, happen) => {
  const app = await openApp();
  await happen();
  await eventually(() => expect(app.result.current).toEqual({ status: 'open', balance }));
});

// Both the return to the front and the channel's new subscription are reasons to read the wallet,
// and together they may cause one read. In the last row there is no channel, so the return alone
// has to do it.
test.each([
  ['a moment', 5000, true],
  ['half an hour', 31_000, true],
  ['half an hour, when the channel cannot be had', 31_000, false],
])('who comes back after %s has the wallet asked for once', async (_case, awayMs, hasChannel) => {
  const app = await openApp();
  setAppState('background');
  await pass(awayMs);
  if (!hasChannel) await server.stop();
  // Reset only now, so that reads from before the return do not count. The balance changes without
  // an event, so nothing but a read can reveal it.
  walletReads = 0;
  balance = '45.00';
  setAppState('active');
  await eventually(() => expect(app.result.current.balance).toBe(balance));
  // Leaves time for a second read to show up; without it the count could be checked too early.
  await pass(2000);
  expect(walletReads).toBe(1);
});

test('the bell knows of news that went by while the phone slept', async () => {
  const bell = renderHook(useUnreadBadge, { wrapper: StoreProviders });
  await openApp();
  setAppState('background');
  await pass(31_000);
  expect(bell.result.current).toBe(false);
  // No event tells of this, so the bell can learn it only by asking again on the return.
  unreadCount = 1;
  setAppState('active');
  await eventually(() => expect(bell.result.current).toBe(true));
});

test('a leader who comes back finds what copied trades have paid meanwhile', async () => {
  const useEarned = () => useGetCopyLeaderStatsQuery().data?.totalCommissionMinor;
  const page = renderHook(useEarned, { wrapper: StoreProviders });
  await openApp();
  // The old figure has to be in the cache first, or the first load alone would satisfy the last
  // check.
  await eventually(() => expect(page.result.current).toBe(0));
  setAppState('background');
  await pass(31_000);
  earnedMinor = 279;
  setAppState('active');
  await eventually(() => expect(page.result.current).toBe(279));
});

test('a maintenance that ends while the app is away leaves no account without its channel', async () => {
  const host = renderHook(useUserLiveSubscription, {
    wrapper: StoreProviders,
    initialProps: { enabled: true },
  });
  await eventually(() => expect(host.result.current).toBe('open'));
  // The order matters: the channel is switched off in front and on again in the background, so the
  // return has to open it.
  host.rerender({ enabled: false });
  setAppState('background');
  host.rerender({ enabled: true });
  setAppState('active');
  await eventually(() => expect(host.result.current).toBe('open'));
});

// The wallet is already cached when the money moves, and no channel hears the event. The check
// sits in `openApp`, which waits until the balance is 55.00.
test('money that moved before the channel was there is found at its first subscription', async () => {
  const wallet = renderHook(() => useGetWalletQuery().data?.wallets[0]?.balance, { wrapper: StoreProviders });
  await eventually(() => expect(wallet.result.current).toBe(balance));
  payIn('55.00');
  await openApp();
});

test('each event is told once, also across a restart of the app', async () => {
  const numbers = (seqs: number[]) => seqs.forEach((seq) => server.notify({ ...deposit, seq }));
  const app = await openApp();
  // Three different numbers give two toasts: the second 1005 is a repeat, and 1004 comes after a
  // higher number was told.
  numbers([1005, 1005, 1004, 1006]);
  await eventually(() => expect(show).toHaveBeenCalledTimes(2));

  app.unmount();
  // Forgets the numbers in memory but leaves the storage, as a restart does. Of the next four
  // events only 1007 is new, which makes three toasts in all.
  resetAppliedSeqCache();
  await openApp();
  numbers([1005, 1004, 1006, 1007]);
  await pass(1000);
  expect(show).toHaveBeenCalledTimes(3);
  expect(show).toHaveBeenLastCalledWith('Deposit confirmed — ₹50.00', 'success');
});

test('old news change the wallet and say nothing', async () => {
  const app = await openApp();
  balance = '10.00';
  server.notify({ ...deposit, ts: Date.now() - 60_000 });
  // Waiting for the wallet first proves that the event was handled before the missing toast is
  // checked.
  await eventually(() => expect(app.result.current.balance).toBe('10.00'));
  expect(show).not.toHaveBeenCalled();
});

// While the cancel request is open, neither event is told, as it is not settled yet which order
// the user cancelled. The answer then clears o1, and o2 gets its toast.
test("the user's own cancel is no news, although the channel tells of it before the request is answered", async () => {
  await openApp();
  const { result } = renderHook(useCancelOrderMutation, { wrapper: StoreProviders });
  act(() => result.current.mutate({ orderId: 'o1', marketNo: 'M1' }));
  await pass(100);
  server.notify({ eventType: 'ORDER_CANCELLED', payload: { orderId: 'o1' } });
  server.notify({ eventType: 'ORDER_CANCELLED', payload: { orderId: 'o2' } });
  await pass(1000);
  expect(show).not.toHaveBeenCalled();
  answerCancel({ body: {} });
  await eventually(() => expect(result.current.isSuccess).toBe(true));
  await pass(100);
  expect(show).toHaveBeenCalledTimes(1); // for the other order
});

test.each([
  ['by a market that closes', {}, [['Order cancelled', 'warning']]],
  ['by the user’s own order, which the answer has told', { stpCancelled: true }, []],
])('an order placed a moment ago is cancelled %s', async (_by, answer, toasts) => {
  await openApp();
  // Has to be set before the order is sent, because the answer function reads it at the request.
  // With `stpCancelled` the answer has already told of the cancellation, so the event stays
  // silent.
  placed = { ok: true, orderId: 'o5', matchedShares: 0, ...answer };
  const { result } = renderHook(usePlaceOrderMutation, { wrapper: StoreProviders });
  const of = { marketNo: 'M1', outcomeId: '1', tradeType: 1, orderType: 'limit' } as const;
  const order = { marketNo: 'M1', idempotencyKey: 'k', body: { ...of, shares: 5, expiresAt: null } };
  await act(async () => void (await result.current.mutateAsync(order)));
  await pass(2000);
  server.notify({ eventType: 'ORDER_CANCELLED', payload: { orderId: 'o5', marketNo: 'M1' } });
  await pass(1000);
  expect(show.mock.calls).toEqual(toasts);
});

test('a settlement waits until the game on screen has shown its result', async () => {
  await openApp();
  openRollGate();
  server.notify({ eventType: 'SETTLEMENT_CREDIT', payload: { amountMinor: 100 }, marketTitle: 'Wheel' });
  await pass(2000);
  closeRollGate();
  // The toast does not follow the closing of the gate at once: it is still missing after 500 ms
  // and expected 200 ms later.
  await pass(500);
  expect(show).not.toHaveBeenCalled();
  await pass(200);
  expect(show).toHaveBeenCalledWith('Wheel settled — ₹1.00 credited', 'success');
});

/** The user bet on a round of a game, which has ended and paid this. */
function bet(roundNo: string, payout: string) {
  const row = { slug: 'coin_toss', side: 'yes', shares: 5, status: 'settled', cost: '20.00', payout };
  noteBet('coin', roundNo);
  // Replaces the whole list, so the server knows only the latest round of these tests.
  myRounds = [{ roundNo, settledAt: new Date().toISOString(), bets: [row] }];
}

test('a bet at a table is told when the roll has ended, unless the table tells it', async () => {
  await openApp();
  const settle = () => server.notify({ eventType: 'CASINO_BET_SETTLED', payload: { amountMinor: 500 } });
  bet('6', '5.00');
  openRollGate();
  settle();
  await pass(2000);
  // The table tells the round while the gate still holds the payment back. When the gate closes,
  // no untold round is left and the toast stays away.
  tellAtTable('coin', '6');
  closeRollGate();
  await pass(2000);
  expect(show).not.toHaveBeenCalled();

  bet('7', '5.00');
  openRollGate();
  settle();
  await pass(2000);
  expect(show).not.toHaveBeenCalled();
  closeRollGate();
  // 500 paise came back for a stake of 2000, so the toast counts it as a loss although money was
  // paid.
  await eventually(() => expect(show.mock.calls).toEqual([['You got back ₹5', 'error']]));
});

test('a bet whose round ended while the line was down, or nobody looked, is told afterwards', async () => {
  await openApp();
  await server.stop();
  bet('8', '50.00');
  await pass(9000);
  await server.start();
  await eventually(() => expect(show.mock.calls).toEqual([['You won ₹50.00', 'success']]));

  setAppState('background');
  bet('9', '0.00');
  // The payment is reported while the app is in the background, where no toast may be used up. The
  // result, 0 for a stake of 2000, has to wait for the return.
  server.notify({ eventType: 'CASINO_BET_SETTLED', payload: { amountMinor: 0 } });
  await pass(5000);
  expect(show).toHaveBeenCalledTimes(1);
  setAppState('active');
  await eventually(() => expect(show).toHaveBeenLastCalledWith('Better luck next time', 'error'));
  // Gives a repeated toast time to appear, since the result must be told exactly once.
  await pass(5000);
  expect(show).toHaveBeenCalledTimes(2);
});

test('in a release the token never travels in the clear', async () => {
  process.env.EXPO_PUBLIC_REALTIME_WS_URL = 'ws://live.example';
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  // Throwing keeps the test off the network and still counts the attempt; opening the channel has
  // to survive it.
  const connect = jest.spyOn(globalThis, 'WebSocket').mockImplementation(() => {
    throw new Error('No network in this test');
  });
  const open = () => connectUserChannel(() => 'token', { onNotify: () => {} })();
  open();
  expect(warn).toHaveBeenCalledWith(expect.stringContaining('wss://'));
  expect(connect).toHaveBeenCalledTimes(1);

  // Replaced through Jest, so that `restoreAllMocks` puts the environment back. In production the
  // unencrypted address must not even be tried, so the count stays at one.
  jest.replaceProperty(process, 'env', { ...process.env, NODE_ENV: 'production' });
  open();
  expect(connect).toHaveBeenCalledTimes(1);
  jest.restoreAllMocks();
});
