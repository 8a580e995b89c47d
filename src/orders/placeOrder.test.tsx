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

import { anOrder } from '../../sandbox/samples/trading';
import { lookForLostOrders, onLostOrderPlaced } from './lookForOrders';
import { getPendingPlacedOrdersSnapshot } from './pendingOrders';
import { type OrderAnswer, submitTradeOrder } from './placeOrder';
import { usePlaceOrderMutation } from './usePlaceOrderMutation';

/** What the line makes of an order: "lost" is carried out without an answer, "cut" never arrives. */
type Line = 'lost' | 'cut' | 'refused' | { lateMs: number };

interface Booked extends PlaceOrderRequest {
  key: string;
  atMs: number;
}

/** A server that carries out what reaches it, each key once. */
const server = { books: [] as Booked[], line: [] as Line[], lists: true, listsTrailMs: 0 };

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

async function place({ headers, body }: FakeRequest) {
  const fate = server.line.shift();
  if (fate === 'cut') return OFFLINE;
  if (fate === 'refused') return { status: 409, body: { message: 'POSITION_LIMIT: full' } };
  const key = headers['idempotency-key']!;
  if (!server.books.some((order) => order.key === key)) {
    server.books.push({ ...(body as unknown as PlaceOrderRequest), key, atMs: Date.now() });
  }
  if (fate === 'lost') return { status: 500, body: { message: 'Internal server error' } };
  if (fate) await wait(fate.lateMs);
  const orderId = `o-${server.books.findIndex((order) => order.key === key)}`;
  return { body: { ok: true, orderId, matchedShares: 0 } };
}

function list() {
  if (!server.lists) return OFFLINE;
  const rows = server.books.map(({ key: _key, atMs, ...order }, index) =>
    anOrder({ ...order, orderId: `o-${index}`, createdAt: new Date(atMs).toISOString() }),
  );
  const data = rows.filter((_row, index) => Date.now() - server.books[index]!.atMs >= server.listsTrailMs);
  return { body: { data, total: data.length } };
}

const shares = () => server.books.map((order) => order.shares);
/** Each test has its own: what is remembered of an order outlives the sign-out. */
let userId = 7;
let asked: FakeRequest[];
let press: (
  shares?: number,
  terms?: { side?: 'yes' | 'no'; tradeType?: 1 | 2; price?: number },
) => Promise<OrderAnswer>;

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
  press = (qty = 10, { side = 'yes', tradeType = BUY, price = 6.2 } = {}) =>
    submitTradeOrder({
      marketId: '101',
      side,
      qty,
      tradeType,
      orderKind: 'limit',
      limitPrice: price,
      outcomes: [
        { id: '101-yes', outcomeKey: 'yes' },
        { id: '101-no', outcomeKey: 'no' },
      ],
      submitOrder: (order) => result.current.mutateAsync(order),
    });
});
afterEach(async () => {
  await act(async () => store.dispatch(signOut()));
  cleanup();
});

/** In steps: between them the answers come in. */
async function pass(ms: number) {
  for (let left = ms; left > 0; left -= 100) await act(async () => jest.advanceTimersByTimeAsync(100));
}

/** What the user reads of the order, or its outcome, once the button is free again. */
async function ends(answer: Promise<OrderAnswer>, withinMs = 11_000) {
  let end: string | null | undefined;
  void answer.then((known) => (end = known.outcome === 'placed' ? 'placed' : known.failure?.message));
  await pass(withinMs);
  return end;
}

const EARLIER = 'Your earlier order for 10 shares was placed. Tap again to order more.';

test('without an answer the list tells, also when it trails', async () => {
  server.line = ['lost'];
  server.listsTrailMs = 3500;
  expect(await ends(press(), 5000)).toBe('placed');
  expect(await ends(press(), 1000)).toBe('placed');
  expect(shares()).toEqual([10, 10]);
});

test('an order doesn’t wait for a storage that hangs', async () => {
  const write = jest.spyOn(persistStorage, 'setItem').mockImplementation(() => new Promise(() => {}));
  expect(await ends(press(), 500)).toBe('placed');
  expect(write).toHaveBeenCalled();
  write.mockRestore();
});

test('an order that never arrived goes out at the next press, and under its key: it may be late', async () => {
  server.line = ['cut'];
  expect(await ends(press(), 5000)).toBe(NETWORK_REQUEST_FAILED_MESSAGE);
  expect(await ends(press(), 1000)).toBe('placed');
  expect(shares()).toEqual([10]);
});

test('an order that may stand holds back what would be bought beside it', async () => {
  server.line = ['lost'];
  server.lists = false;
  expect(await ends(press())).toBe(NETWORK_REQUEST_FAILED_MESSAGE);
  expect(await ends(press(20))).toBe(NETWORK_REQUEST_FAILED_MESSAGE);
  expect(await ends(press(5, { side: 'no' }))).toBe(NETWORK_REQUEST_FAILED_MESSAGE);
  expect(await ends(press(3, { tradeType: SELL }), 500)).toBe('placed'); // which a purchase can't harm
  expect(shares()).toEqual([10, 3]);

  server.lists = true;
  expect(await ends(press(20), 500)).toBe(EARLIER);
  expect(await ends(press(20), 500)).toBe('placed');
  expect(shares()).toEqual([10, 3, 20]);
});

test('while no list can be read the same order is sent again and placed once', async () => {
  server.line = ['lost', 'lost'];
  server.lists = false;
  expect(await ends(press())).toBe(NETWORK_REQUEST_FAILED_MESSAGE);
  expect(await ends(press())).toBe(NETWORK_REQUEST_FAILED_MESSAGE);
  expect(await ends(press(), 5500)).toBe('placed');
  expect(shares()).toEqual([10]);
});

test('a no to the repeat is told once the first one is known not to stand', async () => {
  server.line = ['cut', 'refused', 'refused', 'refused', 'lost', 'refused'];
  await ends(press());
  expect(await ends(press(), 1000)).toMatch(/exceed your position limit/);
  server.lists = false;
  await ends(press());
  expect(await ends(press())).toBe(NETWORK_REQUEST_FAILED_MESSAGE);
});

test('a no for the moment leaves the key as it is: the order before it may still arrive', async () => {
  server.line = ['cut', 'refused'];
  await ends(press());
  expect(await ends(press(), 1000)).toBe('placed');
  const sent = asked.filter(({ route }) => route === 'POST /v1/trading/orders');
  const keys = sent.map(({ headers }) => headers['idempotency-key']);
  expect([keys.length, new Set(keys).size]).toEqual([3, 1]);
});

describe('an order whose answer is late', () => {
  beforeEach(() => {
    server.line = [{ lateMs: 25_000 }];
  });

  test('is told by the one who pressed again, and by nobody later', async () => {
    const first = press();
    await pass(3000);
    expect(await ends(press(), 500)).toBe(EARLIER);
    expect(await ends(first, 30_000)).toBeUndefined();
    expect(getPendingPlacedOrdersSnapshot()).toEqual([]);
    expect(shares()).toEqual([10]);
  });

  test('is told without its terms when no list says whose it is', async () => {
    server.lists = false;
    const first = press();
    await pass(3000);
    expect(await ends(press(20), 6000)).toBe(NETWORK_REQUEST_FAILED_MESSAGE);
    expect(await ends(first, 30_000)).toBe(NETWORK_REQUEST_FAILED_MESSAGE);
    const tell = jest.fn(() => true);
    const stop = onLostOrderPlaced(tell);
    await pass(90_000);
    stop();
    expect(tell.mock.calls).toEqual([[{ orderId: 'o-0', marketNo: '101', row: null }]]);
    expect(shares()).toEqual([10]);
  });

  test('holds up neither the other side nor another market', async () => {
    void press();
    expect(await ends(press(5, { side: 'no' }), 500)).toBe('placed');
    await pass(30_000);
  });
});

test('an order that is found later is told, and whoever presses at that moment reads it first', async () => {
  const found: number[] = [];
  const stop = onLostOrderPlaced(({ row }) => found.push(row!.shares) > 0);
  server.line = ['lost'];
  server.lists = false;
  await ends(press());
  server.lists = true;
  while (found.length === 0) await pass(100);
  stop();
  expect(await ends(press(20), 500)).toBe(EARLIER);
  await pass(2000);
  expect(await ends(press(20), 500)).toBe('placed');
  expect([found, shares()]).toEqual([[10], [10, 20]]);
});

test('a list that stays away is asked for ever less, but soon after each piece of news', async () => {
  server.line = ['lost'];
  server.lists = false;
  await ends(press());
  const before = asked.length;
  await act(async () => jest.advanceTimersByTimeAsync(3_600_000));
  expect(asked.length - before).toBeLessThan(100);
  server.lists = true;
  const tell = jest.fn(() => true);
  const stop = onLostOrderPlaced(tell);
  void lookForLostOrders();
  await pass(3000);
  expect(tell).toHaveBeenCalledTimes(1);
  stop();
});

test.each<[string, Line, number]>([
  ['told as unknown', 'lost', 11_000],
  ['under way', { lateMs: 3000 }, 1000],
])(
  'an order that was %s at the sign-out is known at the next sign-in',
  async (_case, fate, signedOutAfterMs) => {
    server.line = [fate];
    server.lists = false;
    void press();
    await pass(signedOutAfterMs);
    await act(async () => store.dispatch(signOut()));
    await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('b')))));
    await pass(5000);
    server.lists = true;
    expect(await ends(press(20), 1500)).toBe(EARLIER);
    expect(shares()).toEqual([10]);
  },
);

test('what one user has pressed is not sent for the next', async () => {
  server.line = ['lost'];
  server.lists = false;
  await ends(press());
  const second = press();
  await pass(1000);
  await act(async () => store.dispatch(signOut()));
  userId += 1;
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('b')))));
  server.lists = true;
  expect(await ends(second)).toBeUndefined();
  expect(shares()).toEqual([10]);
  expect(await ends(press(20), 500)).toBe('placed');
});
