/*
 * Runs the trading endpoints against a fetch that is replaced for the whole file, and checks the
 * coercions directly. The replaced fetch logs each request and takes its answer from two functions
 * that the tests swap. Log and functions are shared, so a test has to empty the log before it
 * counts requests and set the answer it depends on. Tests that use a store reset its API state at
 * the end.
 */
import { setTokens } from '@/auth/tokenStore';
import { userApi } from '@/core/requestCache';
import { makeStore } from '@/core/store';
import { unwrapPlaceOrderContextQueryData } from '@/market/valuationContext';

import { aFilledOrder, anOrder } from '../../sandbox/samples/trading';

import {
  coerceOrders,
  coercePlaceOrderContext,
  coercePlaceOrderReply,
  isSwitchedOff,
  replyFromRow,
  tradingApi,
  type PlaceOrderRequest,
} from './trading';

const asked: string[] = [];
/**
 * A function rather than a Response, because the body of a Response can be read just once.
 */
let orderAnswer = () => Response.json({ ok: true, orderId: 'o-1' });
let listAnswer = (_offset: number): object => ({ data: [] });

beforeAll(async () => {
  // Tokens that last another 15 minutes, so that the requests go out as those of a signed-in user.
  await setTokens({ accessToken: 'a', refreshToken: 'r', expiresAtMs: Date.now() + 900_000 });
  globalThis.fetch = async (url, init) => {
    const { pathname, search, searchParams } = new URL(url as string);
    // The common prefix is cut off and the query decoded, so a request reads like "GET
    // orders?limit=200".
    asked.push(`${init?.method} ${decodeURIComponent(pathname.replace('/v1/trading/', '') + search)}`);
    // Every request but a POST gets the list answer, the order context included. Without an offset
    // Number(null) gives 0, the first page.
    return init?.method === 'POST'
      ? orderAnswer()
      : Response.json(listAnswer(Number(searchParams.get('offset'))));
  };
});

/**
 * Refreshes that follow a mutation start on their own and are not part of its promise, so the log
 * is read a little later.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 5));
const { getOrders, getPlaceOrderContext, getSellProfitForOrders, placeOrder, cancelOrder } =
  tradingApi.endpoints;

const body: PlaceOrderRequest = {
  marketNo: '101',
  outcomeId: '1',
  tradeType: 1,
  orderType: 'limit',
  limitPrice: '5.00',
  shares: 10,
  expiresAt: null,
};

test('an order refreshes what it touches, refused or not, and the closed positions only when accepted', async () => {
  // The three queries stay subscribed after this, and a subscribed query is asked anew when its
  // tag is invalidated.
  const store = makeStore();
  await store.dispatch(getPlaceOrderContext.initiate('101'));
  await store.dispatch(getPlaceOrderContext.initiate('102'));
  await store.dispatch(getOrders.initiate({ limit: 200 }));
  const place = async () => {
    asked.length = 0;
    await store.dispatch(placeOrder.initiate({ body, header: { 'Idempotency-Key': 'k-1' } }));
    await settled();
    return store.getState().ui.closedPositionsRefreshNonce;
  };
  // The money that it takes is missing on every market.
  const afterwards = ['POST orders', 'GET place-order-context/101', 'GET place-order-context/102'];

  orderAnswer = () => Response.json({ message: 'Closed' }, { status: 409 });
  expect(await place()).toBe(0);
  expect(asked).toEqual(afterwards);
  // A refusal may also come with status 200. It then counts as a successful request, and ok: false
  // alone keeps the counter at 0.
  orderAnswer = () => Response.json({ ok: false, message: 'Closed' });
  expect(await place()).toBe(0);
  orderAnswer = () => Response.json({ ok: true, orderId: 'o-1' });
  expect(await place()).toBe(1);
  expect(asked).toEqual(afterwards);

  asked.length = 0;
  await store.dispatch(cancelOrder.initiate({ orderId: 'o-1', marketNo: '101' }));
  await settled();
  // Sorted, as the order in which the refreshes go out is of no concern here.
  expect(asked.toSorted()).toEqual([
    'GET orders?limit=200',
    'GET place-order-context/101',
    'GET place-order-context/102',
    'POST orders/o-1/cancel',
  ]);
  store.dispatch(userApi.util.resetApiState());
});

// The first two answers leave open whether the order stands, so they fail with status 0 like a
// lost connection. A reason alone is a clear refusal and arrives as data.
test.each<[string, () => Response, object]>([
  ['nothing', () => new Response(null, { status: 204 }), { error: { status: 0 } }],
  ['an empty record', () => Response.json({}), { error: { status: 0 } }],
  ['a reason alone', () => Response.json({ message: 'Closed' }), { data: { ok: false, message: 'Closed' } }],
])('an order answered with %s was not placed as far as we know', async (_case, answer, outcome) => {
  const store = makeStore();
  orderAnswer = answer;
  const order = placeOrder.initiate({ body, header: { 'Idempotency-Key': 'k-1' } });
  expect(await store.dispatch(order)).toMatchObject(outcome);
  store.dispatch(userApi.util.resetApiState());
});

// "unsent" raises the total above what the list holds. "placed" are orders that come in after the
// first answer and push the others down.
test.each<[string, { count: number; unsent?: number; placed?: string[] }, offsets: number[]]>([
  ['one page', { count: 200 }, [0]],
  ['several', { count: 450 }, [0, 200, 400]],
  ['fewer than their total says', { count: 150, unsent: 30 }, [0, 150]],
  ['more than at the first answer', { count: 450, placed: ['new'] }, [0, 200, 399, 450]],
])(
  "a market's orders come whole, each once: %s",
  async (_case, { count, unsent = 0, placed = [] }, offsets) => {
    const store = makeStore();
    const orders = Array.from({ length: count }, (_, at) => `o-${at}`);
    listAnswer = (offset) => {
      // The new order lands on top, before the offsets still to be asked for, so it is not part of
      // the result.
      const listed = offset === 0 ? orders : [...placed, ...orders];
      const data = listed.slice(offset, offset + 200).map((orderId) => ({ orderId }));
      return { data, total: listed.length + unsent };
    };
    asked.length = 0;
    const { data } = await store.dispatch(getOrders.initiate({ marketNo: '101', limit: 200, offset: 0 }));
    expect(data?.data.map(({ orderId }) => orderId)).toEqual(orders);
    expect(asked).toEqual(offsets.map((offset) => `GET orders?marketNo=101&limit=200&offset=${offset}`));
    store.dispatch(userApi.util.resetApiState());
    // Put back, as the tests that follow share this function.
    listAnswer = () => ({ data: [] });
  },
);

test('the profit of a sale is asked for by all of its orders', async () => {
  const store = makeStore();
  asked.length = 0;
  await store.dispatch(getSellProfitForOrders.initiate(['o-1', 'o-2']));
  // A single row is enough, since the profit stands beside the rows in the answer.
  expect(asked).toEqual(['GET trades?orderIds=o-1,o-2&limit=1&offset=0']);
  store.dispatch(userApi.util.resetApiState());
});

// Without an ok the order number decides: with one the order counts as placed, without one it
// doesn't.
test.each<[string, object, object]>([
  ['a fill', { ok: true, orderId: 7, matchedShares: '5' }, { ok: true, orderId: '7', matchedShares: 5 }],
  ['an order that does not say ok', { orderId: 'o-1' }, { ok: true, matchedShares: null }],
  ['nothing at all', {}, { ok: false, orderId: null }],
])('answer to an order: %s', (_case, answer, reply) => {
  expect(coercePlaceOrderReply(answer)).toMatchObject(reply);
});

test('an order context is read from either wrapping, and one that is not ok counts as none', () => {
  // The key is spelled outcome_key here to show that this spelling is read as outcomeKey too.
  const context = { ok: true, data: { status: 'open' }, positions: [{ outcome_key: 'yes', netShares: 3 }] };
  for (const answer of [context, { data: context }]) {
    const read = unwrapPlaceOrderContextQueryData(coercePlaceOrderContext(answer));
    expect(read).toMatchObject({
      data: { status: 'open' },
      positions: [{ outcomeKey: 'yes', netShares: 3 }],
    });
  }
  const refused = coercePlaceOrderContext({ ...context, ok: false });
  expect(unwrapPlaceOrderContextQueryData(refused)).toBeNull();
});

// True is switched off, false is too late for it, and null is not known yet, so it is worth
// looking again.
test.each([
  ['gone from the list', [], true],
  ['cancelled', ['cancelled'], true],
  ['still waiting for its price', ['armed'], null],
  ['about to sell', ['triggering'], false],
  ['has sold', ['triggered'], false],
])('whether an automation is switched off: %s', (_case, statuses, isOff) => {
  const rows = statuses.map((status) => ({ automationNo: '7', status }));
  // The armed automation 8 must not affect the answer for 7.
  expect(isSwitchedOff([...rows, { automationNo: '8', status: 'armed' }], '7')).toBe(isOff);
});

test('an order says what it does not know by null, not by 0', () => {
  // The empty second row has no order number and is dropped, so one order is left.
  const { data } = coerceOrders({ data: [{ orderId: 'o-1', shares: '5', availableShares: null }, {}] });
  expect(data).toMatchObject([{ shares: 5, availableShares: null, matchedAmount: null }]);
});

// Ten shares at 6.20 make the cost of 62.00. An order that still waits has neither a price nor a
// cost.
test.each([
  ['filled', aFilledOrder(), { matchedShares: 10, fillPrice: '6.20', cost: '62.00', stpCancelled: false }],
  ['waiting', anOrder(), { matchedShares: 0, fillPrice: null, cost: null, stpCancelled: false }],
  [
    "stopped by the user's own",
    anOrder({ status: 5, cancelReason: 'stp_cancelled' }),
    { matchedShares: 0, fillPrice: null, cost: null, stpCancelled: true },
  ],
  ['cancelled', anOrder({ status: 4 }), { ok: false, orderId: null }],
])('its row says what the answer would have said: %s', (_case, row, reply) => {
  // The fields of the case are spread last, so the cancelled one replaces ok: true and the order
  // number.
  expect(replyFromRow(row)).toMatchObject({ ok: true, orderId: 'o-1', ...reply });
});
