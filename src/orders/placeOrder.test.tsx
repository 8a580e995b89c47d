/*
 * Sends orders through submitTradeOrder and the real mutation hook to a pretend server whose line
 * can lose, cut, refuse or delay each request. A test sets server.line and server.lists, presses,
 * and moves the fake clock on. It then compares what the user is told with server.books, which
 * holds what was really ordered. The recurring question is whether a press whose answer is missing
 * ends in exactly one order, under one key, and whether the next press for the same thing is told
 * of it.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';

import type { PlaceOrderRequest } from '@/api/trading';
import { type FakeRequest, OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { NETWORK_REQUEST_FAILED_MESSAGE } from '@/core/errors';
import { store } from '@/core/store';
import { persistStorage } from '@/core/store/persistStorage';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { BUY, SELL } from '@/market/orders';
import type { OrderRow } from '@/market/types';

import { anOrder } from '../../sandbox/samples/trading';
import { lookForLostOrders, onLostOrderPlaced } from './lookForOrders';
import { getPendingPlacedOrdersSnapshot } from './pendingOrders';
import { type OrderAnswer, submitTradeOrder } from './placeOrder';
import { newPress, takeTurn } from './sentOrders';
import { usePlaceOrderMutation } from './usePlaceOrderMutation';

/** What the line makes of a request: "lost" is carried out without an answer, "cut" never arrives. */
type Line = 'lost' | 'cut' | 'refused' | 'repeated' | 'fine' | { lateMs: number };

interface Booked extends PlaceOrderRequest {
  key: string;
  /**
   * The list uses this both as the order's createdAt and to hold the order back while listsTrailMs
   * lasts.
   */
  atMs: number;
  /** Bought before it was cancelled; null while it stands. */
  cancelledWith: number | null;
}

/** A server that carries out what reaches it, each key once. The last word on the line holds for all further requests. */
const server = {
  books: [] as Booked[],
  line: [] as Line[],
  lists: true as boolean | 'hang',
  listsTrailMs: 0,
};

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/**
 * Where a fate is handled decides what is booked: cut, refused and repeated return before the
 * books are touched, lost and a late answer come after. So a lost order exists although its sender
 * gets an error.
 */
async function place({ headers, body }: FakeRequest) {
  const fate = server.line.length > 1 ? server.line.shift()! : (server.line[0] ?? 'fine');
  if (fate === 'cut') return OFFLINE;
  if (fate === 'refused') return { status: 409, body: { message: 'POSITION_LIMIT: full' } };
  if (fate === 'repeated') return { status: 409, body: { message: 'Duplicate request' } };
  const key = headers['idempotency-key']!;
  // A key that is already booked keeps its first body. A repeat that asks for 20 shares under the
  // key of an order for 10 is accepted with the same order id, and the books still say 10.
  if (!server.books.some((order) => order.key === key)) {
    server.books.push({
      ...(body as unknown as PlaceOrderRequest),
      key,
      atMs: Date.now(),
      cancelledWith: null,
    });
  }
  if (fate === 'lost') return { status: 500, body: { message: 'Internal server error' } };
  // The order is booked before the wait, so the list can show it long before this answer arrives.
  if (typeof fate === 'object') await wait(fate.lateMs);
  const orderId = `o-${server.books.findIndex((order) => order.key === key)}`;
  return { body: { ok: true, orderId, matchedShares: 0 } };
}

function list() {
  // This request stays open for good, whereas lists set to false fails at once. The caller has to
  // give up by its own clock.
  if (server.lists === 'hang') return new Promise<never>(() => {});
  if (!server.lists) return OFFLINE;
  // The key is taken out of each row, so the list doesn't reveal which press an order came from.
  const rows = server.books.map(({ key: _key, atMs, cancelledWith, ...order }, index) =>
    anOrder({
      ...order,
      orderId: `o-${index}`,
      createdAt: new Date(atMs).toISOString(),
      ...(cancelledWith !== null && { status: 5, matchedShares: cancelledWith }),
    }),
  );
  // Rows and books share their index, since each booked order gives one row. With a trail of
  // 16,000 an order stays out of the list for its first 16 seconds.
  const data = rows.filter((_row, index) => Date.now() - server.books[index]!.atMs >= server.listsTrailMs);
  return { body: { data, total: data.length } };
}

const shares = () => server.books.map((order) => order.shares);
/** Each test has its own: what is remembered of an order outlives the sign-out. */
let userId = 7;
let asked: FakeRequest[];
let press: (shares?: number, terms?: { side?: 'yes' | 'no'; tradeType?: 1 | 2 }) => Promise<OrderAnswer>;

// Signing in comes before the hook is rendered, and serve before both, because the sign-in already
// asks the server who the user is.
beforeEach(async () => {
  userId += 1;
  await initI18n();
  Object.assign(server, { books: [], line: [], lists: true, listsTrailMs: 0 });
  asked = serve({
    'POST /v1/auth/sign-out': {},
    'GET /v1/users/me': () => ({ body: { id: `${userId}` } }),
    'POST /v1/trading/orders': place,
    'GET /v1/trading/orders': list,
  });
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  const { result } = renderHook(usePlaceOrderMutation, { wrapper: StoreProviders });
  press = (qty = 10, { side = 'yes', tradeType = BUY } = {}) =>
    submitTradeOrder({
      marketId: '101',
      side,
      qty,
      tradeType,
      orderKind: 'limit',
      limitPrice: 6.2,
      outcomes: [
        { id: '101-yes', outcomeKey: 'yes' },
        { id: '101-no', outcomeKey: 'no' },
      ],
      // The hook's result is read at the moment of sending, so a render after the press was made
      // can't leave an outdated mutation in use.
      submitOrder: (order) => result.current.mutateAsync(order),
    });
});
afterEach(async () => {
  await act(async () => store.dispatch(signOut()));
  cleanup();
});

/**
 * Told when a press turns out to have met an earlier order of another size or for another thing;
 * the press itself has then bought nothing.
 */
const EARLIER = 'Your earlier order for 10 shares was placed. Tap again to order more.';

/** In steps: between them the answers come in. */
async function pass(ms: number) {
  // A single long jump inside one act would hold back React's updates until its end. Steps of 100
  // ms let answers and renders take effect before the next timers run.
  for (let left = ms; left > 0; left -= 100) await act(async () => jest.advanceTimersByTimeAsync(100));
}

/** What the user reads of the order, or its outcome, once the button is free again. */
async function ends(answer: Promise<OrderAnswer>, withinMs = 36_000) {
  // Stays undefined when no answer comes in time. The full time passes even if the answer is
  // early, so withinMs is both a limit and the pause before whatever follows.
  let end: string | null | undefined;
  void answer.then((known) => (end = known.outcome === 'placed' ? 'placed' : known.failure?.message));
  await pass(withinMs);
  return end;
}

// With the list down, only repeats can settle it: the first try is booked but lost, the second is
// cut, and the third meets the booked key. The later press needs a key of its own, hence two
// orders of 10.
test('without an answer it is asked for again, and placed once', async () => {
  server.line = ['lost', 'cut', 'fine'];
  server.lists = false;
  expect(await ends(press(), 3000)).toBe('placed');
  await pass(1000); // to read it
  expect(await ends(press(), 500)).toBe('placed');
  expect(shares()).toEqual([10, 10]);
});

// The first request is booked, and each later one gets a 409 that says nothing of the order's id.
// Only the list can supply the rest.
test('a server that goes on refusing a repeated request has the order in its list', async () => {
  server.line = ['lost', 'repeated'];
  expect(await ends(press(), 2000)).toBe('placed');
  expect(shares()).toEqual([10]);
});

// The press for 20 follows one whose fate is unknown, so being accepted doesn't yet tell which of
// the two was booked. The list that could tell hangs, and the button must be free within 8 seconds
// all the same.
test('an accepted order that no list tells of holds the button for seconds only', async () => {
  server.line = ['cut'];
  await ends(press());
  Object.assign(server, { line: [], lists: 'hang' });
  expect(await ends(press(20), 8000)).toBe(NETWORK_REQUEST_FAILED_MESSAGE);
});

// All repeats are lost too, and the list shows the order only after 16 seconds, well inside the 36
// that the test allows.
test('where no answer comes through the list tells, also when it trails', async () => {
  server.line = ['lost'];
  server.listsTrailMs = 16_000;
  expect(await ends(press())).toBe('placed');
  expect(shares()).toEqual([10]);
});

test('an order doesn’t wait for a storage that hangs', async () => {
  const write = jest.spyOn(persistStorage, 'setItem').mockImplementation(() => new Promise(() => {}));
  expect(await ends(press(), 500)).toBe('placed');
  // Without this check the test would also pass if storage were not touched at all.
  expect(write).toHaveBeenCalled();
  write.mockRestore();
});

// Both cases meet the key of the lost order for 10. A press for 10 gets what it wanted and is told
// so; one for 20 hears of the earlier order. Neither books anything new until it is pressed once
// more.
test.each([
  ['the same', 10, 'placed'],
  ['more', 20, EARLIER],
])('after one that nobody knows of, %s is ordered under its key', async (_case, qty, told) => {
  server.line = ['lost'];
  server.lists = false;
  expect(await ends(press())).toBe(NETWORK_REQUEST_FAILED_MESSAGE);
  server.line = [];
  // It doesn't hold up those for other things.
  expect(await ends(press(5, { side: 'no' }), 500)).toBe('placed');
  expect(await ends(press(4, { tradeType: SELL }), 500)).toBe('placed');
  server.lists = true;
  expect(await ends(press(qty), 500)).toBe(told);
  expect(shares()).toEqual([10, 5, 4]);
  // The server's answer to the press for 20 belongs to the order for 10, so no row of 20 may show
  // up among the pending orders.
  expect(getPendingPlacedOrdersSnapshot().map((row) => row.shares)).not.toContain(20);
  // A press that follows the message too quickly counts as made before it was read; after this
  // second it is a new order.
  await pass(1000);
  expect(await ends(press(qty), 500)).toBe('placed');
  expect(shares()).toEqual([10, 5, 4, qty]);
});

test.each([
  ['and is told at once', 0, 500],
  ['and is told once a list that fails at first, and then trails, has it', 4000, 5000],
])('one that never arrived goes out as the next press wants it, %s', async (_case, trailMs, withinMs) => {
  server.line = ['cut'];
  expect(await ends(press())).toBe(NETWORK_REQUEST_FAILED_MESSAGE);
  Object.assign(server, { line: [], listsTrailMs: trailMs, lists: trailMs === 0 });
  // Matters for the second case only, where the list fails for its first second and then trails by
  // 4; in the first it is up from the start.
  setTimeout(() => (server.lists = true), 1000);
  expect(await ends(press(20), withinMs)).toBe('placed');
  expect(shares()).toEqual([20]);
  // Requests without the header, such as those for the list, drop out here. One distinct key means
  // that the press for 20 took over the key of the press that was cut.
  const keys = asked.flatMap(({ headers }) => headers['idempotency-key'] ?? []);
  expect(new Set(keys).size).toBe(1);
});

// The refusal of the press for 20 comes under the earlier key and may concern the earlier order,
// so a second try under a fresh key decides, and it goes through. In the second half that try is
// refused as well, and only then is the user told no.
test('a no that may be meant for an earlier press is heard again under a new key', async () => {
  server.line = ['cut'];
  await ends(press());
  server.line = ['refused', 'fine'];
  expect(await ends(press(20), 2500)).toBe('placed');
  server.line = ['cut'];
  await pass(1000);
  await ends(press());
  server.line = ['refused'];
  expect(await ends(press(), 2500)).toMatch(/exceed your position limit/);
  expect(shares()).toEqual([20]);
});

test('a no to a repeat is told soon, and so is the order when the first try arrives all the same', async () => {
  const tell = jest.fn(() => true);
  const stop = onLostOrderPlaced(tell);
  server.line = ['cut', 'refused', 'fine'];
  expect(await ends(press(), 2000)).toMatch(/exceed your position limit/);
  // Hands the very first request to the server after all. By now the line is down to "fine", so
  // the order is booked under its old key and the list begins to show it.
  await place(asked.find(({ route }) => route === 'POST /v1/trading/orders')!);
  await pass(12_000);
  stop();
  expect(tell).toHaveBeenCalledTimes(1);
});

// Here the list works and doesn't have the order, so 50 minutes may cost fewer than eight
// requests.
test('one that never arrived isn’t looked for long', async () => {
  server.line = ['cut'];
  await ends(press());
  const before = asked.length;
  await act(async () => jest.advanceTimersByTimeAsync(3_000_000));
  expect(asked.length - before).toBeLessThan(8);
});

// The first order is booked at once, but its answer would take 25 seconds. It is told 5.5 seconds
// after its press at the latest, so the list must have settled it.
test('two presses for the same thing take turns, and the second buys nothing', async () => {
  server.line = [{ lateMs: 25_000 }, 'fine'];
  const first = press();
  await pass(3000);
  const second = press(20);
  expect(await ends(first, 2500)).toBe('placed');
  // No time is added: the second press must have its answer as soon as the first one is settled.
  expect(await ends(second, 0)).toBe(EARLIER);
  expect(shares()).toEqual([10]);
});

test('an error that nobody foresaw doesn’t hold up the next order for the same', async () => {
  // The same market, outcome and trade type as those of press, so a turn that wasn't given back
  // after the error would block the order below.
  const thing = { marketNo: '101', outcomeId: '101-yes', tradeType: BUY } as const;
  const body = { ...thing, orderType: 'limit', shares: 10, expiresAt: null };
  const fail = () => Promise.reject(new Error('unforeseen'));
  await expect(takeTurn(newPress(body), false, fail)).rejects.toThrow('unforeseen');
  expect(await ends(press(), 500)).toBe('placed');
});

test('who taps on after a slow no is told it again, and buys nothing', async () => {
  server.line = ['cut', 'refused'];
  let told = false;
  void press().then(() => (told = true));
  // Short steps keep the next tap within about 100 ms of the refusal, too soon to have read it.
  // The line is fine again by then, so an order that went out would show in the books.
  while (!told) await pass(100);
  server.line = [];
  expect(await ends(press(), 100)).toMatch(/exceed your position limit/);
  expect(shares()).toEqual([]);
  expect(await ends(press(5), 500)).toBe('placed'); // whoever has changed the number has read it
});

// A cancelled order counts by what it bought: with 4 shares it was placed, with none the user
// hears of the cancellation.
test.each([
  ['bought nothing', 0, 'Order cancelled'],
  ['bought some', 4, 'placed'],
])('an order without an answer that is cancelled and has %s', async (_case, bought, told) => {
  server.line = ['lost'];
  const order = press();
  await pass(1000);
  server.books[0]!.cancelledWith = bought;
  expect(await ends(order)).toBe(told);

  server.lists = false;
  await pass(1000);
  await ends(press());
  server.books[1]!.cancelledWith = bought;
  server.line = [];
  // The key is accepted, but the server's answer doesn't mention the cancellation, and the list
  // that would show it is down.
  expect(await ends(press(), 6000)).toBe(NETWORK_REQUEST_FAILED_MESSAGE); // nobody can tell
  server.lists = true;
  expect(await ends(press(), 500)).toBe('placed');
  // With 4 shares bought, the last press is answered by the second order. With none, that order is
  // over and a third one goes out.
  expect(server.books).toHaveLength(bought > 0 ? 2 : 3);
});

describe('an order that is found later', () => {
  const tell = jest.fn((_order: OrderRow) => true);
  let stop: () => void;
  // Each test here starts with an order for 10 that is booked as o-0 while its user has been told
  // of a network failure. The mock is shared, so its calls are cleared first.
  beforeEach(async () => {
    tell.mockClear();
    stop = onLostOrderPlaced(tell);
    server.line = ['lost'];
    server.lists = false;
    await ends(press());
    server.line = [];
  });
  afterEach(() => stop());

  test('is told once, and who presses at that moment has not read it', async () => {
    server.lists = true;
    while (tell.mock.calls.length === 0) await pass(100);
    // Both presses fall within half a second of the telling, and even the one for the other
    // outcome is stopped. After another half second a press counts as meant.
    expect(await ends(press(20), 300)).toBe(EARLIER);
    expect(await ends(press(5, { side: 'no' }), 200)).toBe(EARLIER);
    await pass(500);
    expect(await ends(press(20), 500)).toBe('placed');
    await pass(60_000);
    expect(tell.mock.calls).toEqual([[expect.objectContaining({ orderId: 'o-0', marketNo: '101' })]]);
    expect(shares()).toEqual([10, 20]);
  });

  // Fewer than 100 requests in 50 minutes is under two a minute. A call to lookForLostOrders
  // doesn't wait for the next planned look: three seconds have to do.
  test('is looked for ever less, but soon after each piece of news', async () => {
    const before = asked.length;
    await act(async () => jest.advanceTimersByTimeAsync(3_000_000));
    expect(asked.length - before).toBeLessThan(100);
    server.lists = true;
    void lookForLostOrders();
    await pass(3000);
    expect(tell).toHaveBeenCalledTimes(1);
  });

  test('is no news after an hour', async () => {
    await act(async () => jest.advanceTimersByTimeAsync(3_600_000));
    server.lists = true;
    void lookForLostOrders();
    await pass(3000);
    expect(tell).not.toHaveBeenCalled();
    // The old order no longer stands in the way either: a press for 20 is placed and not answered
    // with the earlier one.
    expect(await ends(press(20), 500)).toBe('placed');
  });
});

/**
 * The same user comes back unless the test has raised userId, which the server's answer reads only
 * when it is asked.
 */
async function signInAgain() {
  await act(async () => store.dispatch(signOut()));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('b')))));
}

// At 36 seconds the user has already been told of the failure; at 1 second the press is still
// being repeated. In both, the next sign-in must know the order, or the press for 20 would buy a
// second time.
test.each<[string, number]>([
  ['told as unknown', 36_000],
  ['under way', 1000],
])('an order that was %s at the sign-out is known at the next sign-in', async (_case, signedOutAfterMs) => {
  server.line = ['lost'];
  server.lists = false;
  void press();
  await pass(signedOutAfterMs);
  await signInAgain();
  Object.assign(server, { line: [], lists: true });
  expect(await ends(press(20), 500)).toBe(EARLIER);
  expect(shares()).toEqual([10]);
});

test('what one user has pressed is not sent for the next', async () => {
  server.line = ['cut'];
  const presses = [press(), press()];
  await pass(1000);
  userId += 1;
  await signInAgain();
  server.line = [];
  // Undefined means that neither press reports anything to the new user. Each wait also lasts 36
  // seconds, time enough for a stray repeat to reach the books.
  for (const answer of presses) expect(await ends(answer)).toBeUndefined();
  expect(shares()).toEqual([]);
  expect(await ends(press(20), 500)).toBe('placed');
});

test.each([
  [
    'is damaged',
    { keys: [null, { idempotencyKey: 'k' }, { idempotencyKey: 'k', presses: [{}, 7] }], known: 3 },
  ],
  ['another version has written', { keys: { a: 1 }, orders: [{ presses: null }] }],
])('a record that %s doesn’t keep anybody from ordering', async (_case, record) => {
  // The records are written after the sign-in and under the user's own id, so it is their shape
  // alone that the next press has to cope with.
  await signInAgain();
  const stored = JSON.stringify({ ...record, userId: `${userId}` });
  await persistStorage.setItem(`@velun/open_orders_${userId}`, stored);
  await persistStorage.setItem(`@velun/sent_orders_${userId}`, stored);
  expect(await ends(press(), 500)).toBe('placed');
  // The order is settled, so nothing may remain of the record, the odd entries included.
  expect(await persistStorage.getItem(`@velun/sent_orders_${userId}`)).toBeNull();
});
