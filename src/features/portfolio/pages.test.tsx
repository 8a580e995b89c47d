/*
 * Runs the hooks behind the order list and the closed positions against a fake server and a fake
 * clock. The server's data are plain variables: a test changes them, lets a page be asked for or a
 * refresh begin, advances the clock and compares what is shown. The start of each page served is
 * noted as well, so the tests also hold the hooks to the number of requests. Before each test the
 * data are reset and a user signs in; afterwards the hooks are unmounted and the user signs out.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';

import {
  invalidatePortfolioDashboardQueries,
  invalidatePortfolioPositionsQueries,
  invalidateTradingListOrdersQueries,
} from '@/api/invalidation';
import { type FakeRequest, OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import type { OrderRow } from '@/market/types';
import { addPendingPlacedOrder } from '@/orders/pendingOrders';

import { aClosedPosition, aFilledOrder, anOrder } from '../../../sandbox/samples/trading';
import { isAnythingLeft, type PortfolioOrderFilter, usePortfolioOrderPages } from './usePortfolioOrderPages';
import { usePortfolioPositions } from './usePortfolioPositions';

/**
 * 20 ms of fake time let an answer arrive, and act has the hook drawn with it before the test
 * reads on.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(20));
/** Also asks for what the answers lead to. */
const settleAll = async () => {
  // A hook can ask for the next page only once it has been drawn with the last one, hence several
  // short steps and not one long one.
  for (let step = 0; step < 10; step += 1) await settle();
};
/**
 * numbers(3, 5) gives '5', '6' and '7'.
 */
const numbers = (count: number, from = 0) => Array.from({ length: count }, (_, at) => String(from + at));

/**
 * The server's whole list, in its order. Tests replace it, cut it or write into it between
 * requests.
 */
let orders: OrderRow[];
let closed: string[];
/** In rupees, what is held now. */
let invested: string | null;
/** The servers have left some markets out of it. */
let truncated: boolean;
/** Rows that the server counts and never sends. */
let unsent: number;
/**
 * Affects orders and closed positions. The portfolio's figures fail separately, by setting
 * invested to null.
 */
let isOffline: boolean;
/** Happens at the server once it has answered a question for orders. */
let afterAnswer: (() => void) | null;
/**
 * Where each page served began: an offset for orders, a cursor for closed positions. Tests empty
 * it to count from a certain moment.
 */
let asked: string[];

/**
 * A missing start means the beginning. From '40' with a limit of 20, a list of 45 gives its last
 * five rows.
 */
function page<Row>({ query }: FakeRequest, rows: Row[], start: string | undefined) {
  asked.push(start ?? '0');
  const from = Number(start ?? 0);
  return { from, rows: rows.slice(from, from + Number(query.limit)) };
}

beforeEach(async () => {
  // With 20 orders or 10 closed positions to a page, 45 make pages of 20, 20 and 5, and 25 make
  // 10, 10 and 5.
  orders = numbers(45).map((orderId) => anOrder({ orderId }));
  closed = numbers(25);
  invested = '60.00';
  truncated = false;
  unsent = 0;
  isOffline = false;
  afterAnswer = null;
  asked = [];
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'GET /v1/portfolio': () =>
      invested === null
        ? OFFLINE
        : { body: { summary: { invested, currentValue: invested }, earnings: { truncated } } },
    'GET /v1/trading/orders': (request) => {
      // Returns before the page is noted, so lost requests and their repeats don't appear in
      // asked.
      if (isOffline) return OFFLINE;
      // A request for a single row is answered with the first waiting order and the count of them.
      // It isn't noted either, so asked holds pages of the list only.
      if (request.query.limit === '1') {
        const waiting = orders.filter(({ status }) => status === 1);
        return { body: { data: waiting.slice(0, 1), total: waiting.length } };
      }
      const { rows } = page(request, orders, request.query.offset);
      // Rows and total are fixed before afterAnswer runs, so its change is first seen by the next
      // request. It runs once and is then cleared.
      const answer = { body: { data: rows, total: orders.length + unsent } };
      afterAnswer?.();
      afterAnswer = null;
      return answer;
    },
    'GET /v1/portfolio/positions': (request) => {
      if (isOffline) return OFFLINE;
      const { from, rows } = page(request, closed, request.query.cursor);
      // For 25 rows the cursors are '10', '20' and then null, which ends the list.
      const nextCursor = from + rows.length < closed.length ? String(from + rows.length) : null;
      return { body: { positions: rows.map((marketNo) => aClosedPosition({ marketNo })), nextCursor } };
    },
  });
  // The store is shared by the tests, so each one signs in here and out again below.
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});
afterEach(async () => {
  // Unmounts the hooks first, so that none of them reacts to the sign-out.
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

/** Also waits for the attempts that follow a lost request by themselves. */
const settleFailed = () => act(() => jest.advanceTimersByTimeAsync(10_000));

// Zero counts as nothing in whatever notation it comes. A missing value, missing figures or
// missing orders prove nothing, so something may be left.
test.each<[string, boolean, ...Parameters<typeof isAnythingLeft>]>([
  ['nothing at all', false, { invested: '0.00', currentValue: 0 }, []],
  ['nothing, told with a sign', false, { invested: '₹ 0', currentValue: '₹0.00' }, []],
  ['shares', true, { invested: '1,000.00', currentValue: '0.00' }, []],
  ['shares that cost nothing', true, { invested: '0.00', currentValue: '0.05' }, []],
  ['an order that waits', true, { invested: '0', currentValue: '0' }, [anOrder()]],
  ['a value that is missing', true, { invested: '0', currentValue: null }, []],
  ['figures that are missing', true, null, []],
  ['orders that are missing', true, { invested: '0', currentValue: '0' }, null],
])('%s: whether anything is left is %s', (_case, isLeft, holdings, waiting) => {
  expect(isAnythingLeft(holdings, waiting)).toBe(isLeft);
});

describe('orders', () => {
  async function openOrders() {
    const { result, rerender } = renderHook(
      ({ filter }: { filter: PortfolioOrderFilter }) => usePortfolioOrderPages(filter),
      { wrapper: StoreProviders, initialProps: { filter: 'all' } },
    );
    await settle();
    // Reads result.current at each call, so it gives the rows of the latest drawing.
    const shown = () => result.current.orders.map(({ orderId }) => orderId);
    const more = async () => {
      act(() => result.current.loadMore());
      await settle();
    };
    return { result, rerender, shown, more };
  }
  const refetch = async () => {
    act(() => invalidateTradingListOrdersQueries());
    await settle();
  };

  test('all pages come, one request each, however often the button is tapped', async () => {
    const { result, shown, more } = await openOrders();
    expect(shown()).toEqual(numbers(20));
    // Both taps fall into one act, before the hook is drawn again, so the second still sees the
    // state of the first.
    act(() => {
      result.current.loadMore();
      result.current.loadMore();
    });
    await settle();
    await more();
    expect(shown()).toEqual(numbers(45));
    expect(result.current.hasMore).toBe(false);
    expect(asked).toEqual(['0', '20', '40']);
  });

  test('a page that has failed is asked for again, and none is skipped', async () => {
    const { result, shown, more } = await openOrders();
    isOffline = true;
    await more();
    // Once the repeats are used up, fetching must be false while hasMore stays true, or the user
    // could not try again.
    await settleFailed();
    expect(shown()).toEqual(numbers(20));
    expect(result.current).toMatchObject({ hasMore: true, fetching: false });
    isOffline = false;
    await more();
    expect(shown()).toEqual(numbers(40));
    await more();
    expect(shown()).toEqual(numbers(45));
  });

  test('a list that has moved between two pages shows nothing twice and misses nothing', async () => {
    const { shown, more } = await openOrders();
    // Everything below moves up by one: offset 20 now begins with '21', and '20' would be lost if
    // the next page were just joined on.
    orders = orders.filter(({ orderId }) => orderId !== '3');
    await more();
    expect(shown()).toEqual(
      numbers(41)
        .filter((orderId) => orderId !== '3')
        .slice(0, shown().length),
    );
  });

  test('a fill further down shows, the list keeps its length, and one request brings all of it', async () => {
    const { shown, result, more } = await openOrders();
    await more();
    await more();
    orders[0] = { ...orders[0]!, unrealizedPnl: '4.00' }; // only a return has moved on the first page
    orders[30] = aFilledOrder({ orderId: '30' });
    asked = [];
    await refetch();
    // The change sits in row 30, beyond a first page of 20, so this one request must have covered
    // the longer list.
    expect(asked).toEqual(['0']);
    expect(shown()).toEqual(numbers(45));
    expect(result.current.orders[30]).toMatchObject({ status: 3 });
    orders.splice(25, 1);
    await refetch();
    expect(shown()).toEqual(numbers(45).filter((orderId) => orderId !== '25'));
  });

  test('pages of shares sold since are passed over, up to the first order that shows', async () => {
    // Resting sells hold the shares of these orders, so the orders don't show.
    orders = numbers(45).map((orderId) => aFilledOrder({ orderId, availableSharesAfterRestingSells: 0 }));
    orders[44] = aFilledOrder({ orderId: 'held' });
    const { result, shown } = await openOrders();
    // No button is tapped here: the hook goes on by itself until it has a row to show.
    await settleAll();
    expect(shown()).toEqual(['held']);
    expect(asked).toEqual(['0', '20', '40']);
    expect(result.current).toMatchObject({ loading: false, hasMore: false });
  });

  // Filled orders with no shares left, with or without resting sells. The second argument sets the
  // first id, so several stretches in one list don't share ids.
  const aPast = (count: number, from?: number) =>
    numbers(count, from).map((orderId) =>
      aFilledOrder({ orderId, availableShares: 0, availableSharesAfterRestingSells: 0 }),
    );

  test('whoever holds nothing is told so without a way through the past, but not by figures that failed', async () => {
    orders = aPast(1000);
    invested = '0.00';
    const { result, shown } = await openOrders();
    // An empty first page alone is no proof that nothing is held, so loading goes on.
    expect(result.current).toMatchObject({ orders: [], loading: true });
    await settleAll();
    expect(result.current).toMatchObject({ orders: [], loading: false });
    // Nothing invested and no order waiting settle it: the other 980 rows are left unread.
    expect(asked).toEqual(['0']);

    // Bought on another phone, and pushed down by a long evening.
    orders = [...aPast(30, 1000), aFilledOrder({ orderId: 'held' }), ...orders];
    // The figures now fail, so the earlier zero may not be relied on, and the list itself is read
    // down to row 30.
    invested = null;
    act(() => invalidatePortfolioDashboardQueries());
    await refetch();
    await settleFailed();
    await settleAll();
    expect(shown()).toEqual(['held']);
  });

  test('figures without some markets say nothing about what is held', async () => {
    orders = [...aPast(30), aFilledOrder({ orderId: 'held' })];
    invested = '0.00';
    // Zero invested would end the search after the first page; the mark that markets are left out
    // takes that proof away.
    truncated = true;
    const { shown } = await openOrders();
    await settleAll();
    expect(shown()).toEqual(['held']);
  });

  test('a position below a long past is found soon, and a refresh asks for no more than can change', async () => {
    orders = [...aPast(1000), aFilledOrder({ orderId: 'held' })];
    const { result, shown } = await openOrders();
    await settleAll();
    expect(shown()).toEqual(['held']);
    // After the first 20 rows the steps are 200 long: 20, 220, 420, 620 and 820, the last of which
    // reaches row 1000.
    expect(asked).toEqual(['0', '20', '220', '420', '620', '820']);

    asked = [];
    orders[1000] = aFilledOrder({ orderId: 'held', unrealizedPnl: '4.00' });
    await refetch();
    // The first page, and the place where the held order was found. The thousand rows before it
    // aren't read again.
    expect(asked).toEqual(['0', '1000']);
    expect(result.current.orders).toMatchObject([{ orderId: 'held', unrealizedPnl: '4.00' }]);
  });

  test('shares far down come back when their sell is cancelled, and an order that is listed late shows', async () => {
    const sell = anOrder({ orderId: 'sell', tradeType: 2 });
    const listed = aFilledOrder({ orderId: 'held', availableSharesAfterRestingSells: 0 });
    // By index: 'waiting' at 0, past orders from 1 to 300, 'held' at 301, more past orders up to
    // 601 and the sell at 602.
    orders = [anOrder({ orderId: 'waiting' }), ...aPast(300), listed, ...aPast(300, 300), sell];
    const { shown, more } = await openOrders();
    for (let page = 0; page < 5; page += 1) await more();
    expect(shown()).toEqual(['waiting', 'sell']);

    // Two rows change together: the cancelled sell leaves the list, and the shares it had taken
    // make 'held' show again.
    orders[301] = aFilledOrder({ orderId: 'held' });
    orders[602] = { ...sell, status: 4 };
    await refetch();
    expect(shown()).toEqual(['waiting', 'held']);

    // A fill that the server's lots don't have yet reads as sold.
    orders[602] = aFilledOrder({ orderId: 'filled', availableShares: 0 });
    await refetch();
    expect(shown()).toEqual(['waiting', 'held']);
    orders[602] = aFilledOrder({ orderId: 'filled' });
    // The row must be read again after a while, although it looked like a past one at the last
    // refresh.
    await act(() => jest.advanceTimersByTimeAsync(30_000));
    await refetch();
    expect(shown()).toEqual(['waiting', 'held', 'filled']);

    orders.splice(100, 0, anOrder({ orderId: 'late' }));
    asked = [];
    await refetch();
    expect(shown()).toEqual(['waiting', 'late', 'held', 'filled']);
    // The new order moves what is below it by one, so remembered places no longer fit. After the
    // usual first page the list is read anew from 0, in steps of 200 for its 604 rows.
    expect(asked).toEqual(['0', '0', '200', '400', '600']);
  });

  test('shares that an order far down has just bought show as soon as the servers have them', async () => {
    orders = [...aPast(300), anOrder({ orderId: 'bought' }), ...aPast(300, 300)];
    const { shown, more } = await openOrders();
    await settleAll();
    await more();
    expect(shown()).toEqual(['bought']);

    // The fresh time marks the fill as recent; its shares are still missing from the answer.
    const filled = aFilledOrder({ orderId: 'bought', updatedAt: new Date().toISOString() });
    orders[300] = { ...filled, availableShares: 0, availableSharesAfterRestingSells: 0 };
    setTimeout(() => (orders[300] = filled), 2000); // so long their lots trail a fill
    await refetch();
    expect(shown()).toEqual([]);
    await act(() => jest.advanceTimersByTimeAsync(2000));
    asked = [];
    await refetch();
    expect(shown()).toEqual(['bought']);
    // Row 300 is asked for again by its place, although it showed no shares a moment ago.
    expect(asked).toEqual(['0', '300']);
  });

  test.each<[string, () => void]>([
    ['an order above them goes', () => orders.splice(100, 1)],
    [
      'one goes and another comes',
      () => {
        // One row goes and one comes, so the total stays at 332 and can't give the move away.
        orders.splice(100, 1);
        orders.push(...aPast(1, 400));
      },
    ],
  ])('shares stay when %s while the list is read', async (_case, move) => {
    const held = aFilledOrder({ orderId: 'held' });
    // 'held' stands at 301. Once row 100 has gone it is at 300, one before the place remembered
    // for it.
    orders = [anOrder({ orderId: 'waiting' }), ...aPast(300), held, ...aPast(30, 300)];
    const { shown, more } = await openOrders();
    for (let page = 0; page < 3; page += 1) await more();
    expect(shown()).toEqual(['waiting', 'held']);
    // The list moves right after the refresh has got its first answer, and so between two requests
    // of the same reading.
    afterAnswer = move;
    await refetch();
    expect(shown()).toEqual(['waiting', 'held']);
  });

  test('an answer without another row ends the list, whatever its total, until one is there', async () => {
    // The total says 75 where 45 rows exist, so counting alone would offer more forever.
    unsent = 30;
    const { result, shown, more } = await openOrders();
    await more();
    await more();
    expect(result.current.hasMore).toBe(true);
    // A lost request is no empty answer: the end of the list may not be concluded from it.
    isOffline = true;
    await more();
    await settleFailed();
    expect(result.current.hasMore).toBe(true);
    isOffline = false;
    await more();
    expect(shown()).toEqual(numbers(45));
    expect(result.current).toMatchObject({ hasMore: false, fetching: false });
    // A row beyond the supposed end makes the total count again: 46 rows shown of 76 told.
    orders.push(anOrder({ orderId: '45' }));
    await refetch();
    expect(shown()).toEqual(numbers(46));
    expect(result.current.hasMore).toBe(true);
  });

  test('nobody waits for orders that are counted and never sent', async () => {
    // An empty first page with a total of 30 must still end the loading.
    orders = [];
    unsent = 30;
    const { result } = await openOrders();
    await settleAll();
    expect(result.current).toMatchObject({ orders: [], loading: false });
  });

  test('a new order or another filter brings the list back to its first page', async () => {
    const { rerender, shown, more } = await openOrders();
    await more();
    orders.unshift(anOrder({ orderId: 'new' }));
    await refetch();
    await settle();
    // The page keeps its 20 rows: the new order and the first 19 of the old ones.
    expect(shown()).toEqual(['new', ...numbers(19)]);
    await more();
    expect(shown()).toEqual(['new', ...numbers(39)]);
    rerender({ filter: 'unmatched' });
    await settle();
    rerender({ filter: 'all' });
    // Without waiting in between: the first page is at hand at once, and the second one, loaded
    // before, is gone.
    expect(shown()).toEqual(['new', ...numbers(19)]);
  });

  test('an order just placed stands on top until the server lists it, and a sell takes its shares at once', async () => {
    orders = [aFilledOrder({ orderId: 'held' })];
    const { result, shown } = await openOrders();
    act(() =>
      addPendingPlacedOrder(anOrder({ orderId: 'sell', tradeType: 2, shares: 4, remainingShares: 4 })),
    );
    expect(shown()).toEqual(['sell', 'held']);
    // The sell of 4 leaves 6 shares, and the amount goes down with them: 6 at 6.2 rupees are 37.2.
    expect(result.current.orders[1]).toMatchObject({ shares: 6, matchedAmount: '37.2' });
    // The server now lists the same id, so the pending copy gives way and the sell takes the
    // server's place, below 'held'.
    orders = [aFilledOrder({ orderId: 'held' }), anOrder({ orderId: 'sell', tradeType: 2, shares: 4 })];
    await refetch();
    expect(shown()).toEqual(['held', 'sell']);
  });
});

describe('closed positions', () => {
  async function openClosed() {
    const { result } = renderHook(() => usePortfolioPositions(), { wrapper: StoreProviders });
    await settle();
    const shown = () => result.current.closedHoldings.map(({ marketNo }) => marketNo);
    const more = async () => {
      act(() => result.current.loadMoreClosed());
      await settle();
    };
    return { result, shown, more };
  }

  test('pages join without drawing the rows before anew; a failed one is asked for again', async () => {
    const { result, shown, more } = await openClosed();
    const [first] = result.current.closedHoldings;
    isOffline = true;
    await more();
    await settleFailed();
    expect(shown()).toEqual(numbers(10));
    isOffline = false;
    await more();
    await more();
    expect(shown()).toEqual(numbers(25));
    // toBe asks for the same object, not an equal one: a row that gets its old holding back has no
    // reason to be drawn anew.
    expect(result.current.closedHoldings[0]).toBe(first);
    expect(result.current.hasMoreClosed).toBe(false);
  });

  test('a refresh shows what has closed since, from the first page and from any other', async () => {
    const { shown, more } = await openClosed();
    // In the first round one page is loaded when the refresh comes, in the second two. Both times
    // the list returns to its first 10 rows, with the new one on top.
    for (const fresh of ['100', '101']) {
      closed.unshift(fresh);
      act(() => invalidatePortfolioPositionsQueries());
      await settle();
      expect(shown()).toEqual(closed.slice(0, 10));
      await more();
      expect(shown()).toEqual(closed.slice(0, 20));
    }
  });
});
