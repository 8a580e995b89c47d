/*
 * Checks how long the hook goes on asking for one order's numbers: until its money is booked,
 * until the twelve-second window ends, or until the screen unmounts. Tests change the shared
 * answer between steps, move fake time forward and count the requests for the order context.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';

import { tradingApi } from '@/api/trading';
import { type FakeAnswer, OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { TAG } from '@/core/requestCache';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import type { OrderRow } from '@/market/types';

import { aFilledOrder } from '../../sandbox/samples/trading';
import { useOrderStatusNumbers } from './useOrderStatusNumbers';

const CONTEXT = 'GET /v1/trading/place-order-context/101';
const context = (openOrders: OrderRow[]): FakeAnswer => ({ body: { ok: true, data: {}, openOrders } });
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

let answer: FakeAnswer;
let requests: ReturnType<typeof serve>;
const asked = () => requests.filter(({ route }) => route === CONTEXT).length;

beforeEach(async () => {
  requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    // A function, so each request gets the answer set at that moment; a plain value would be fixed
    // at setup.
    [CONTEXT]: () => answer,
  });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

const follow = () => renderHook(() => useOrderStatusNumbers('o-1', '101'), { wrapper: StoreProviders });

test('an order is asked for until its money is booked, and estimated until then', async () => {
  answer = context([aFilledOrder({ matchedAmount: null, exactAvgMatchPrice: '5.125' })]);
  const { result } = follow();
  await pass(2000);
  // Without a booked amount the sum is estimated from the exact price: 51.25 is ten times 5.125.
  expect(result.current).toMatchObject({ invested: 51.25, matchedPrice: 5.125, loading: false });
  // One request at the start and polls at 600, 1200 and 1800 ms make four.
  expect(asked()).toBeGreaterThan(3);

  answer = context([aFilledOrder({ matchedAmount: '51.30' })]);
  // Longer than one poll interval of 600 ms, so the booked amount is fetched.
  await pass(700);
  expect(result.current.invested).toBe(51.3);
  const before = asked();
  await pass(5000);
  expect(asked()).toBe(before);
});

test('an order that the server doesn’t list is given up after twelve seconds, and may still come', async () => {
  answer = context([]);
  const { result } = follow();
  // 11 s lies inside the window; the 1.5 s below carry it past 12 s.
  await pass(11_000);
  expect(result.current.loading).toBe(true);
  await pass(1500);
  expect(result.current).toMatchObject({ loading: false, row: null });
  const before = asked();
  await pass(5000);
  expect(asked()).toBe(before);

  answer = context([aFilledOrder()]);
  // Polling has ended by now, so the new row has to come through the cache tag. Once found it is
  // returned, though the poll has given up.
  await act(async () => store.dispatch(tradingApi.util.invalidateTags([{ type: TAG.PlaceOrderContext }])));
  await pass(100);
  expect(result.current).toMatchObject({ loading: false, row: { orderId: 'o-1' } });
});

test('nobody is asked any more once the screen has gone', async () => {
  answer = OFFLINE;
  const { unmount } = follow();
  await pass(1000);
  unmount();
  await pass(5000);
  const before = asked();
  await pass(20_000);
  expect(asked()).toBe(before);
});
