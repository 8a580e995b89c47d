/*
 * Runs `sendUntilKnown` against scripted answers and checks whether the order ends as placed,
 * refused or unknown, how sure that is, and how long it took. `send` builds a key with its
 * presses, plays the script and moves a simulated clock on by a minute. That needs Jest's fake
 * timers, which must drive `Date` and `performance.now` too. The network state lives in the shared
 * store, so a test that goes offline has to come back online.
 */
import { coercePlaceOrderReply, type PlaceOrderAnswer } from '@/api/trading';
import { ApiError } from '@/core/errors';
import { store } from '@/core/store';
import { networkActions } from '@/core/store/network';

import { sendUntilKnown } from './sendUntilKnown';
import { newPress, type OpenKey } from './sentOrders';

const YES: PlaceOrderAnswer = { data: coercePlaceOrderReply({ orderId: 'o-1' }) };
/**
 * Contradicts itself on purpose: the order number has to outweigh `ok: false`.
 */
const ODD_YES: PlaceOrderAnswer = { data: coercePlaceOrderReply({ ok: false, orderId: 'o-1' }) };
const NO: PlaceOrderAnswer = { data: coercePlaceOrderReply({ ok: false, message: 'POSITION_LIMIT: full' }) };
/**
 * The status stands both in the outer record and in the `ApiError`, as code may read either.
 */
const failure = (status: number, message = `HTTP ${status}`): PlaceOrderAnswer => ({
  error: { status, data: new ApiError(message, status) },
});
/**
 * Leaves open whether the order stands, so a later no can't be sure.
 */
const LOST = failure(0);
/**
 * The wording matters as well as the status: other 409s are taken as a plain no.
 */
const WORKED_ON = failure(409, 'A request with this key is in progress');
const NO_TOKEN = failure(401);
/**
 * Alone it ends as a sure no; after a lost try the end is unknown, since that earlier try may have
 * placed the order.
 */
const BUSY = failure(429);

type Try = [takesMs: number, answer: PlaceOrderAnswer];

const body = {
  marketNo: '101',
  outcomeId: '101-yes',
  tradeType: 1,
  orderType: 'limit',
  shares: 10,
  expiresAt: null,
};
/**
 * `atMs` comes after the spread to replace the press's own time, which makes the press `ageMs` old
 * on the simulated clock.
 */
const aPress = (ageMs: number) => ({
  ...newPress(body as Parameters<typeof newPress>[0]),
  atMs: Date.now() - ageMs,
});

/** What it comes to, after how many seconds and tries. The last of `script` holds for all further tries. */
async function send(script: Try[] | (() => Try), ...agesMs: number[]) {
  // Without ages there is one press, made just now. Several ages put several presses under one
  // key, in the order given.
  const key: OpenKey = { idempotencyKey: 'k-1', presses: (agesMs.length > 0 ? agesMs : [0]).map(aPress) };
  const sentAtMs = performance.now();
  let tries = 0;
  // Counts tries when they start, so those still waiting for an answer are included.
  const once = () => {
    // `tries` is read before it is raised: a script of two entries is read at 0, 1, 1 and so on. A
    // function is asked as each try starts, not when its answer arrives.
    const [takesMs, answer] =
      typeof script === 'function' ? script() : script[Math.min(tries, script.length - 1)]!;
    tries += 1;
    return new Promise<PlaceOrderAnswer>((resolve) => setTimeout(resolve, takesMs, answer));
  };
  // Infinity stays if nothing settles within the minute. It fails every upper bound on the
  // seconds, which `isPlaced` couldn't do, as null is also a proper result.
  const end = { seconds: Infinity, isPlaced: null as boolean | null, isSure: false };
  // Not awaited, because it can only settle once the clock is moved below.
  void sendUntilKnown(once, key).then(({ isPlaced, isSure }) =>
    Object.assign(end, { isPlaced, isSure, seconds: (performance.now() - sentAtMs) / 1000 }),
  );
  // The async variant lets promise callbacks run between timers, so that tries started by earlier
  // answers get their turn too.
  await jest.advanceTimersByTimeAsync(60_000);
  return { ...end, tries };
}

/**
 * Far beyond the simulated minute, yet below 2^31 − 1, the longest delay that `setTimeout` takes.
 */
const NEVER = 1e9;

// Each row holds a name, the script, the expected result and the range of seconds. In "a yes after
// silence" the second try starts at about 5 s without waiting for the first; in "the first one's
// late yes" the first is still heard at 9 s.
test.each<[string, Try[], { isPlaced: boolean | null; isSure?: boolean; tries?: number }, [number, number]]>([
  ['a yes', [[300, YES]], { isPlaced: true, tries: 1 }, [0.3, 0.3]],
  ['a no', [[300, NO]], { isPlaced: false, isSure: true, tries: 1 }, [0.3, 0.3]],
  ['a no with an order’s number', [[300, ODD_YES]], { isPlaced: true, tries: 1 }, [0.3, 0.3]],
  [
    'a yes after a failure',
    [
      [100, LOST],
      [100, YES],
    ],
    { isPlaced: true, tries: 2 },
    [0.4, 1],
  ],
  [
    'a yes after silence',
    [
      [NEVER, LOST],
      [100, YES],
    ],
    { isPlaced: true, tries: 2 },
    [5, 5.2],
  ],
  [
    'the first one’s late yes',
    [
      [9000, YES],
      [100, WORKED_ON],
    ],
    { isPlaced: true },
    [9, 9],
  ],
  [
    'a yes after the network’s copy was worked on',
    [
      [100, WORKED_ON],
      [100, WORKED_ON],
      [100, YES],
    ],
    { isPlaced: true },
    [1, 5],
  ],
  ['an order that is worked on for long', [[100, WORKED_ON]], { isPlaced: null }, [15, 16]],
  [
    'a no after a failure',
    [
      [100, LOST],
      [100, NO],
    ],
    { isPlaced: false, isSure: false, tries: 2 },
    [0.4, 1],
  ],
  [
    'a no after silence',
    [
      [NEVER, LOST],
      [100, NO],
    ],
    { isPlaced: false, isSure: false, tries: 2 },
    [5, 5.2],
  ],
  [
    'no token for a while',
    [
      [100, NO_TOKEN],
      [100, NO_TOKEN],
      [100, YES],
    ],
    { isPlaced: true, tries: 3 },
    [1, 3],
  ],
  ['no token at all', [[100, NO_TOKEN]], { isPlaced: null }, [15, 16]],
  [
    'a server that is busy for a while',
    [
      [100, BUSY],
      [100, YES],
    ],
    { isPlaced: true, tries: 2 },
    [0.4, 1],
  ],
  ['a server that is busy', [[100, BUSY]], { isPlaced: false, isSure: true }, [5, 6]],
  [
    'a busy server after a failure',
    [
      [100, LOST],
      [100, BUSY],
    ],
    { isPlaced: null },
    [5, 7],
  ],
  ['no answer', [[100, LOST]], { isPlaced: null }, [15, 16]],
  ['silence', [[NEVER, LOST]], { isPlaced: null, tries: 3 }, [30, 30]],
])('it asks until it knows: %s', async (_case, script, expected, [from, to]) => {
  const end = await send(script);
  // Compares only the fields that a row names, so a row without `tries` or `isSure` leaves them
  // open.
  expect(end).toMatchObject(expected);
  expect(end.seconds).toBeGreaterThanOrEqual(from);
  expect(end.seconds).toBeLessThanOrEqual(to);
});

// Similar words must be told apart: an "outstanding request" is asked about again, "too many
// outstanding orders" is a no.
test.each([
  ['The order is being processed', true],
  ['Duplicate request', true],
  ['A request is outstanding for this Idempotency-Key', true],
  ['There is an outstanding request', true],
  ['Your earlier request is still being processed', true],
  ['This request has already been processed', true],
  ['Order already exists', true],
  ['This market is suspended. Try again in a moment.', false],
  ['You have already placed the most orders that are allowed', false],
  ['You have too many outstanding orders', false],
  ['Orders are closed while the settlement is in progress', false],
  ['This idempotency key was used with different parameters', false],
])('a 409 that says "%s" is asked about again: %s', async (message, isAskedAgain) => {
  // The second answer is a yes, so being asked again shows both as a placed order and as two
  // tries.
  const end = await send([
    [100, failure(409, message)],
    [100, YES],
  ]);
  expect(end).toMatchObject({ isPlaced: isAskedAgain, tries: isAskedAgain ? 2 : 1 });
});

test('a no may have been meant for an earlier press', async () => {
  // The same no is sure with a single press. With two under the key it ends just as fast, after
  // 0.1 s, but unsure.
  expect(await send([[100, NO]], 60_000, 0)).toMatchObject({ isPlaced: false, isSure: false, seconds: 0.1 });
});

test('a press whose turn comes late isn’t sent', async () => {
  // The end is unknown, not refused, although `once` never ran.
  expect(await send([[100, YES]], 16_000)).toMatchObject({ isPlaced: null, tries: 0 });
});

const setOnline = (isOnline: boolean) =>
  store.dispatch(networkActions.setNetworkStatus({ isConnected: isOnline, isInternetReachable: isOnline }));

test('who presses while offline soon reads so', async () => {
  setOnline(false);
  const end = await send([[100, LOST]]);
  // Comes before the checks, so that a failing one doesn't leave later tests offline.
  setOnline(true);
  expect(end).toMatchObject({ isPlaced: null, tries: 1 });
  expect(end.seconds).toBeLessThan(1);
});

test.each([
  ['for a moment costs no order', 4000, true, 5],
  ['for long ends it', 20_000, null, 6],
])('a line that goes away %s', async (_case, awayMs, isPlaced, withinSeconds) => {
  // Both timers are set before `send` moves the clock, so the line drops at 50 ms, during the
  // tries. Even the return after 20 s falls within the simulated minute, which leaves the store
  // online.
  setTimeout(setOnline, 50, false);
  setTimeout(setOnline, awayMs, true);
  const backAtMs = Date.now() + awayMs;
  // A try that starts before the line is back is lost after 20 ms. For a 4 s gap a later try gets
  // the yes before 5 s; for 20 s it gives up before 6 s.
  const end = await send(() => [20, Date.now() < backAtMs ? LOST : YES]);
  expect(end.isPlaced).toBe(isPlaced);
  expect(end.seconds).toBeLessThan(withinSeconds);
});

test('a clock that is set back doesn’t hold the button', async () => {
  // Moves `Date` back ten minutes but not the timers or `performance.now`. A wait measured by
  // `Date` alone would outlast the minute and leave `seconds` at Infinity.
  setTimeout(() => jest.setSystemTime(Date.now() - 600_000), 1000);
  expect((await send([[100, LOST]])).seconds).toBeLessThan(16);
});
