/*
 * Runs the one-tap bet hook on Jest's fake clock against a faked server, then compares the orders
 * that went out with what the hook says was bought. A signed-in session is set up before each case
 * and signed out after it. The cases tap through arm, move the clock past the waiting time and
 * read isArmed, betFor and the served requests.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, cleanup, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { currentAppAlert, dismissAppAlert, ToastContext } from '@/core/show';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';

import { aFilledOrder } from '../../../../sandbox/samples/trading';
import { useOneTapBet } from './useOneTapBet';

/**
 * Requests are told apart by this route, so the sign-in and sign-out calls do not count as bets.
 */
const ORDERS = 'POST /v1/trading/orders';
/**
 * Ten shares at 5 cost 50 and pay 100, so one share pays 10. The sums expected below rest on that.
 */
const HEADS = {
  marketNo: '7',
  slug: 'coin_toss',
  side: 'yes',
  price: 5,
  shares: 10,
  cost: 50,
  payout: 100,
  outcomes: [
    { id: 1, outcomeKey: 'yes', outcomeLabel: 'Heads' },
    { id: 2, outcomeKey: 'no', outcomeLabel: 'Tails' },
  ],
} as const;
/** Whether its result will be told, wherever the user is by then. */
const isNoted = async () => ((await AsyncStorage.getItem('@velun/untold_bet')) ?? '').includes('coin_toss 5');
const toast = { show: jest.fn(), showWithAction: jest.fn() };
/**
 * The toast context lies inside the store providers, so the hook's toasts land in the mock and can
 * be read back.
 */
const wrapper = ({ children }: { children: ReactNode }) => (
  <StoreProviders>
    <ToastContext value={toast}>{children}</ToastContext>
  </StoreProviders>
);

beforeAll(() => initI18n());
beforeEach(async () => {
  serve({ 'GET /v1/users/me': { body: { id: '7' } }, 'POST /v1/auth/sign-out': {} });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

// Each row gives the time left, the moments of the taps, the orders expected and, in the last one,
// the shares matched. A bet goes out after 1200 ms and its key stays busy for 800 ms more. So a
// tap at 300 calls it off, one at 1400 is dropped and one at 2500 is a new bet. With 3000 ms left
// there is no wait: the first tap sends, and the one at 300 is dropped.
test.each([
  ['called off in time', 30_000, [0, 300], 0],
  ['called off a moment too late', 30_000, [0, 1400], 1],
  ['tapped twice in the last seconds, with the first one taken already', 3000, [0, 300], 1],
  ['followed by another one that is meant', 30_000, [0, 2500], 2],
  ['matched by nobody yet', 30_000, [0], 1, 0],
])('a bet that is %s', async (_case, leftMs, tapsAtMs, sent, matchedShares = 4) => {
  const requests = serve({
    [ORDERS]: { body: { ok: true, orderId: 'o-1', matchedShares, cost: '19.60' } },
    'POST /v1/auth/sign-out': {},
  });
  const closesAt = new Date(Date.now() + leftMs).toISOString();
  const { result } = renderHook(() => useOneTapBet({ roundNo: '5', closesAt }), { wrapper });
  let atMs = 0;
  // The 6000 at the end is no tap. It only gives the last bet time to go out: one tapped at 2500
  // leaves at 3700.
  for (const tapAtMs of [...tapsAtMs, 6000]) {
    await act(() => jest.advanceTimersByTimeAsync(tapAtMs - atMs));
    atMs = tapAtMs;
    if (tapAtMs < 6000) act(() => result.current.arm(HEADS));
  }
  const orders = requests.filter(({ route }) => route === ORDERS);
  expect(orders).toHaveLength(sent);
  // The number 5 goes out as the text "5.00", and the side "yes" as the id of its outcome.
  const order = {
    marketNo: '7',
    outcomeId: '1',
    tradeType: 1,
    orderType: 'limit',
    limitPrice: '5.00',
    shares: 10,
  };
  for (const { body } of orders) expect(body).toMatchObject(order);
  // What counts is what was matched, not the 10 shares asked for. Four shares cost the 19.60 that
  // the server told, not 4 × 5 = 20, and pay 40. Two bets on one key add up to 8 shares for 39.20.
  const bought = { side: 'yes', shares: 4 * sent, cost: 19.6 * sent, payout: 40 * sent };
  expect(result.current.betFor('5', HEADS.slug, 'yes')).toEqual(sent * matchedShares > 0 ? bought : null);
  // The note is made for every order placed, also for one with no match, where betFor still gives
  // null.
  expect(await isNoted()).toBe(sent > 0);
});

// The two ways take different paths. A new round clears the timer in the effect's cleanup. Setting
// the system time runs no timers, so the timer still fires, finds the closing time passed and only
// disarms.
test.each([
  ['whose round ends', (next: () => void) => next()],
  ['that the phone sleeps through', () => jest.setSystemTime(Date.now() + 20_000)],
])('a waiting bet %s is not sent', async (_case, happen) => {
  const requests = serve({
    [ORDERS]: { body: { ok: true, orderId: 'o-1', matchedShares: 10 } },
    'POST /v1/auth/sign-out': {},
  });
  // Ten seconds are more than the 4000 ms cutoff, so the tap waits instead of going out at once.
  const closesAt = new Date(Date.now() + 10_000).toISOString();
  const { result, rerender } = renderHook(
    ({ roundNo }: { roundNo: string }) => useOneTapBet({ roundNo, closesAt }),
    { wrapper, initialProps: { roundNo: '5' } },
  );
  act(() => result.current.arm(HEADS));
  expect(result.current.isArmed(HEADS.slug, HEADS.side)).toBe(true);
  act(() => happen(() => rerender({ roundNo: '6' })));
  await act(() => jest.advanceTimersByTimeAsync(3000));
  expect(requests.filter(({ route }) => route === ORDERS)).toEqual([]);
  expect(result.current.isArmed(HEADS.slug, HEADS.side)).toBe(false);
});

// The first message is shown as it came, in a toast. The second is taken as a risk rejection and
// becomes an alert with wording of its own.
test.each([
  ['Betting is closed', 'Betting is closed'],
  ['RISK_ORDER_REJECTED: exposure', 'Order not placed: safety check'],
])('a bet that the servers refuse with "%s" is told', async (message, told) => {
  serve({ [ORDERS]: { status: 409, body: { message } }, 'POST /v1/auth/sign-out': {} });
  const closesAt = new Date(Date.now() + 30_000).toISOString();
  const { result } = renderHook(() => useOneTapBet({ roundNo: '5', closesAt }), { wrapper });
  act(() => result.current.arm(HEADS));
  await act(() => jest.advanceTimersByTimeAsync(3000));
  // A risk rejection shows no toast, so the alert is asked first and the last toast only when
  // there is none.
  expect(currentAppAlert()?.title ?? toast.show.mock.lastCall?.[0]).toBe(told);
  expect(result.current.betFor('5', HEADS.slug, 'yes')).toBeNull();
});

test('a guest who taps a key is led to the sign-in', async () => {
  await act(async () => store.dispatch(signOut()));
  const closesAt = new Date(Date.now() + 30_000).toISOString();
  const { result } = renderHook(() => useOneTapBet({ roundNo: '5', closesAt }), { wrapper });
  act(() => result.current.arm(HEADS));
  const alert = currentAppAlert();
  expect(alert?.title).toBe('Sign in to trade');
  // The hook turns a guest away before it sets a timer, so no bet is left waiting behind the
  // alert.
  expect(result.current.isArmed(HEADS.slug, HEADS.side)).toBe(false);
  dismissAppAlert(alert!.id);
});

// The first bet gets no answer, and the lookup in the order list fails as well. Once the server is
// back, the next tap brings that row to light. It must be entered with its own 10 shares for 50,
// not with the 20 for 100 just tapped.
test('a bet whose answer was lost is entered with its own stake, whatever is tapped next', async () => {
  const filled = { marketNo: '7', outcomeId: '1', limitPrice: '5.00', matchedAmount: '50.00' };
  const row = aFilledOrder({ ...filled, createdAt: new Date().toISOString() });
  // The routes below are functions that read this at every request, so changing it later brings
  // the server back without serving anew.
  let isDown = true;
  serve({
    [ORDERS]: () => (isDown ? OFFLINE : { body: { ok: true, orderId: row.orderId, matchedShares: 10 } }),
    'GET /v1/trading/orders': () => (isDown ? OFFLINE : { body: { data: [row], total: 1 } }),
    'POST /v1/auth/sign-out': {},
  });
  const closesAt = new Date(Date.now() + 60_000).toISOString();
  const { result } = renderHook(() => useOneTapBet({ roundNo: '5', closesAt }), { wrapper });
  act(() => result.current.arm(HEADS));
  await act(() => jest.advanceTimersByTimeAsync(24_000));
  // A bet without an answer may stand at the server all the same, so it is noted although nothing
  // is entered as bought.
  expect(await isNoted()).toBe(true);
  expect(result.current.betFor('5', HEADS.slug, 'yes')).toBeNull();
  isDown = false;
  act(() => result.current.arm({ ...HEADS, shares: 20, cost: 100, payout: 200 }));
  await act(() => jest.advanceTimersByTimeAsync(3000));
  expect(result.current.betFor('5', HEADS.slug, 'yes')).toEqual({
    side: 'yes',
    shares: 10,
    cost: 50,
    payout: 100,
  });
});
