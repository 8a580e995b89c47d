/*
 * Runs the orders hook against a fake server and checks how orders just placed on the phone are
 * merged with the server's list. Those orders live outside the hook and are shared by every list
 * on screen, so the tests add them directly and then refetch to see when they are let go. Each
 * test starts signed in and ends signed out.
 */
import { act, cleanup, renderHook, waitFor } from '@testing-library/react-native';

import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import type { OrderRow } from '@/market/types';

import { anOrder as sampleOrder } from '../../sandbox/samples/trading';
import { addPendingPlacedOrder } from './pendingOrders';
import { type MarketOrdersOptions, useMarketOrders } from './useMarketOrders';

const anOrder = (orderId: string, fields: Partial<OrderRow> = {}) =>
  sampleOrder({ orderId, marketNo: 'M1', shares: 5, ...fields });
const ids = (rows: OrderRow[]) => rows.map(({ orderId }) => orderId);

/**
 * The fake server reads this anew at each request, so a test changes the next answer by assigning
 * to it.
 */
let listed: OrderRow[] = [];

beforeEach(async () => {
  listed = [anOrder('listed')];
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'GET /v1/trading/orders': () => ({ body: { data: listed, total: 41 } }),
  });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

async function openList(marketNo: string | null, options?: MarketOrdersOptions) {
  const list = renderHook(() => useMarketOrders(marketNo, options), { wrapper: StoreProviders });
  // The total of 41 comes only from the server, so seeing it proves that the first answer has
  // arrived.
  expect(list.result.current).toMatchObject({ orders: [], loading: true, total: undefined });
  await waitFor(() => expect(list.result.current).toMatchObject({ loading: false, total: 41 }));
  return list.result;
}

// The fake server ignores the filters, so 'listed' is in every row; the filters show only in which
// placed orders join it. 'filled' has all 5 of its shares matched and so stays out of the resting
// orders.
test.each<[string, string | null, MarketOrdersOptions, string[]]>([
  ['all orders', null, {}, ['filled', 'other', 'new', 'listed']],
  ['one market', 'M1', {}, ['filled', 'new', 'listed']],
  ['resting orders', null, { matchStatus: 'unmatched' }, ['other', 'new', 'listed']],
  ['filled orders', null, { matchStatus: 'matched' }, ['filled', 'listed']],
  ['only what the server has', null, { includePending: false }, ['listed']],
])('an order just placed stands in front of its own lists: %s', async (_case, marketNo, options, shown) => {
  const list = await openList(marketNo, options);
  act(() => {
    for (const row of [
      anOrder('listed'),
      anOrder('new'),
      anOrder('other', { marketNo: 'M2' }),
      anOrder('filled', { status: 3, matchedShares: 5 }),
    ]) {
      addPendingPlacedOrder(row);
      // The clock moves on between rows so that no two are added at the same moment; the latest is
      // expected first.
      jest.advanceTimersByTime(1);
    }
  });
  expect(ids(list.current.orders)).toEqual(shown);
  // This list ignores market, status and includePending, so all four rows count in each case.
  expect(list.current.pendingReservationOrders).toHaveLength(4);
});

test('an order that the server does not list goes, even when its answer is the one before', async () => {
  const list = await openList(null);
  act(() => addPendingPlacedOrder(anOrder('refused')));
  act(() => {
    jest.advanceTimersByTime(5000);
  });
  // Time alone doesn't remove the order; it takes a newer answer.
  expect(ids(list.current.orders)).toEqual(['refused', 'listed']);
  // The answer equals the last one, so only its time changes, and that must be enough to drop the
  // order.
  act(() => void list.current.refetch());
  await waitFor(() => expect(ids(list.current.orders)).toEqual(['listed']));
});

test('an order does not leave one list because another has it already', async () => {
  const list = await openList('M1');
  const other = await openList(null);
  act(() => addPendingPlacedOrder(anOrder('new')));
  const answer = { body: { data: [anOrder('new'), ...listed], total: 42 } };
  let answerLate = () => {};
  const late = new Promise<typeof answer>((resolve) => (answerLate = () => resolve(answer)));
  // The requests take these in order: the list of M1 gets the late answer, the list of all orders
  // the quick one.
  const answers = [late, answer];
  serve({ 'POST /v1/auth/sign-out': {}, 'GET /v1/trading/orders': () => answers.shift() ?? answer });
  act(() => {
    void list.current.refetch();
    void other.current.refetch();
  });
  await waitFor(() => expect(other.current.total).toBe(42));
  // The M1 list is still loading, so the order must stay pending for it, while the other list must
  // not show it twice.
  expect([list, other].map(({ current }) => ids(current.orders))).toEqual([
    ['new', 'listed'],
    ['new', 'listed'],
  ]);
  answerLate();
  await waitFor(() => expect(list.current.pendingReservationOrders).toEqual([]));
  expect(ids(list.current.orders)).toEqual(['new', 'listed']);
});

test("the server's next list takes the order over", async () => {
  const list = await openList(null);
  act(() => addPendingPlacedOrder(anOrder('new')));
  listed = [anOrder('new', { status: 3 }), ...listed];
  act(() => void list.current.refetch());
  await waitFor(() => expect(list.current.pendingReservationOrders).toEqual([]));
  // Status 3 was set on the server's row, which now stands in place of the pending one.
  expect(list.current.orders).toMatchObject([{ orderId: 'new', status: 3 }, { orderId: 'listed' }]);
});
