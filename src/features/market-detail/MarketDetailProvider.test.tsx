/*
 * Drives the market page's provider against a fake server, a fake clock and hand-fed live
 * snapshots, and reads what it publishes. A small section per context copies its record into
 * `page` and notes the redraw in `drawn`, so a test can check both the values and which sections
 * were drawn. Server answers sit in variables that the handlers read at request time, so a test
 * changes an answer first and then lets time pass or sends a snapshot. The stores are shared by
 * all tests, which is why the teardown empties them.
 */
import { act, cleanup, render, screen as phone } from '@testing-library/react-native';
import { router } from 'expo-router';
import { useEffect } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { invalidatePlaceOrderContext } from '@/api/invalidation';
import { type FakeAnswer, type FakeRequest, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { userApi } from '@/core/requestCache';
import { currentAppAlert, dismissAppAlert } from '@/core/show';
import { liveStore, store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { resetRealtime, setMarketSnapshot } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { uiActions } from '@/core/store/ui';
import { initI18n } from '@/i18n';
import { addPendingPlacedOrder } from '@/orders/pendingOrders';
import { parseMarketLiveSnapshot } from '@/realtime/marketClient';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

import { aMarketDetail, aMarketSummary, anEvent, aRetailBook } from '../../../sandbox/samples/markets';
import { aMarketSnapshot } from '../../../sandbox/samples/live';
import { aClosedPosition, aFilledOrder, aLot, anOrder, aPosition } from '../../../sandbox/samples/trading';
import * as contexts from './marketDetailContexts';
import { MarketDetailProvider } from './MarketDetailProvider';
import { SettledOrders } from './orders/SettledOrders';
import { provisionalMarket } from './provisionalMarket';

/**
 * The keys name the records for the whole file: the `Name` and `Page` types, the sections and the
 * entries of `drawn` derive from them.
 */
const READERS = {
  shell: contexts.useMarketDetailShell,
  actions: contexts.useMarketDetailActions,
  chart: contexts.useMarketDetailChartContext,
  data: contexts.useMarketDetailDataContext,
  book: contexts.useMarketDetailBookContext,
  trades: contexts.useMarketDetailTradesContext,
};
type Name = keyof typeof READERS;
type Page = { [Each in Name]: ReturnType<(typeof READERS)[Each]> };

/**
 * Holds the records of the latest commit. It is the same object throughout, so read its fields
 * after the act that should have changed them.
 */
const page = {} as Page;
let drawn: Name[] = [];
/** Reads one record, as a section of the page does. */
function Section({ name }: { name: Name }) {
  const record = READERS[name]();
  // Without a dependency list the effect runs after every commit of the section. A section that
  // draws twice therefore stands in `drawn` twice.
  useEffect(() => {
    Object.assign(page, { [name]: record });
    drawn.push(name);
  });
  return null;
}
/**
 * Created once, outside any component. React skips an element that is identical to the last one,
 * so a section redraws when its context changes and not merely because the provider did.
 */
const sections = (Object.keys(READERS) as Name[]).map((name) => <Section key={name} name={name} />);

/**
 * Jest lifts the mock below above the imports and lets its factory refer to outer variables only
 * if their names begin with "mock". The value is read at each call, so a test can cover the page
 * midway.
 */
const mockScreen = { isFocused: true };
jest.mock('@/navigation/useOptionalIsFocused', () => ({ useOptionalIsFocused: () => mockScreen.isFocused }));

const settle = (ms = 300) => act(async () => jest.advanceTimersByTimeAsync(ms));
/**
 * Goes on rising from test to test, so a snapshot always has a higher number than the ones heard
 * before it.
 */
let seq = 0;
/**
 * Sends a sample snapshot through the real parser and into the live store. Fields that are not
 * given fall back to the sample, so a test has to repeat a changed book if the book is to stay
 * changed.
 */
const hear = async (fields: object) => {
  const snapshot = parseMarketLiveSnapshot(aMarketSnapshot({ seq: (seq += 1), ...fields }))!;
  act(() => void liveStore.dispatch(setMarketSnapshot({ marketNo: snapshot.marketNo, snapshot })));
  await settle();
};

/**
 * Shared by both markets, 101 and 102, which makes them siblings in one event.
 */
const group = { groupKey: 'winner', eventNo: '501' };
let detail: object;
let context: FakeAnswer;
let orders: FakeAnswer;
let closed: FakeAnswer;
let requests: FakeRequest[];

beforeEach(async () => {
  await initI18n();
  mockScreen.isFocused = true;
  detail = {};
  context = {
    body: {
      ok: true,
      data: { status: 'open' },
      positions: [aPosition()],
      lots: [aLot()],
      openOrders: [anOrder()],
    },
  };
  orders = { body: { data: [anOrder()], total: 1 } };
  closed = { body: { positions: [aClosedPosition()] } };
  // Returns a handler, not an answer: `detail` is spread in at request time, so a test can settle
  // the market after it was opened.
  const market = (marketNo: string) => () => ({
    body: { data: aMarketDetail({ marketNo, ...group, ...detail }) },
  });
  const others = [aMarketSummary(group), aMarketSummary({ ...group, marketNo: '102', title: 'Draw?' })];
  requests = serve({
    'POST /v1/auth/sign-out': {},
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/markets/101': market('101'),
    'GET /v1/markets/102': market('102'),
    'GET /v1/markets/101/detail-bundle': { status: 404 },
    'GET /v1/markets/101/yes-price-history': { body: { marketNo: '101', points: [{ t: 1, v: 50 }] } },
    'GET /v1/markets/102/detail-bundle': { status: 404 },
    'GET /v1/markets/101/orderbook/retail': { body: { data: aRetailBook() } },
    'GET /v1/events/501': { body: { data: { ...anEvent(), markets: others } } },
    'GET /v1/trading/place-order-context/101': () => context,
    'GET /v1/trading/place-order-context/102': { status: 404 },
    'GET /v1/trading/orders': () => orders,
    'GET /v1/portfolio/positions': () => closed,
  });
  // Hydration is declared over before the sign-in, so the provider's signed-in reads don't wait
  // for a stored session.
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});
afterEach(async () => {
  cleanup();
  // Dismissing one alert may bring up the next, so this goes on until none is left. A leftover
  // would be taken for the next test's refusal.
  for (let alert = currentAppAlert(); alert; alert = currentAppAlert()) dismissAppAlert(alert.id);
  store.dispatch(uiActions.clearTradeRequest());
  liveStore.dispatch(resetRealtime());
  await act(async () => store.dispatch(signOut()));
  store.dispatch(userApi.util.resetApiState());
});

const Screen = () => (
  <StoreProviders>
    <SafeAreaInsetsContext value={{ top: 24, bottom: 16, left: 0, right: 0 }}>
      <MarketDetailProvider initialMarket={provisionalMarket('101').market} useLiveData>
        {sections}
      </MarketDetailProvider>
    </SafeAreaInsetsContext>
  </StoreProviders>
);
/**
 * Lets the first answers arrive, sends one snapshot and waits again. `drawn` is emptied last, so
 * it holds just the redraws that the test itself causes.
 */
async function open() {
  const screen = render(<Screen />);
  await settle(1000);
  await hear({});
  await settle(3000);
  drawn = [];
  return screen;
}

test('a new book redraws the book, a new trade the tape, a new price nothing but what shows prices', async () => {
  await open();
  const retail = {
    ...aMarketSnapshot().retail,
    yesLevels: [{ price: '6.10', qty: 5, source: 'order' as const }],
  };
  // The tape is the sample's own here, so the book is the one thing that differs from the snapshot
  // heard in `open`.
  await hear({ retail });
  expect(drawn).toEqual(['book']);
  drawn = [];
  const trades = [{ ...aMarketSnapshot().trades[0], tradeId: 't-2' }];
  await hear({ retail, trades });
  expect(drawn).toEqual(['trades']);
  drawn = [];
  // Book and tape are repeated unchanged. A yes price of 7.00 shows as 70 on the market, and the
  // position's current value becomes 70 while the 62 invested stays.
  await hear({ retail, trades, lastPrice: { yes: '7.00', no: '3.00', tsUnix: 2e9 } });
  // A price may draw a section more than once and in either order, so the names are made unique
  // and sorted.
  expect([...new Set(drawn)].sort()).toEqual(['chart', 'data']);
  expect(page.data).toMatchObject({
    market: { yes: 70 },
    positionSummary: { invested: 62, currentValue: 70 },
  });
});

test('on a suspended market the user still sees the orders that wait, and the book and the buttons rest', async () => {
  await open();
  await hear({ status: 'suspended' });
  expect(page.data).toMatchObject({ isSuspended: true, isTradingInactive: true, ordersLoading: false });
  expect(page.data.orders.map(({ orderId }) => orderId)).toEqual(['o-1']);
  // The provider puts an empty book in place of the real one while trading is inactive, whatever
  // levels the snapshot had.
  expect(page.book.retailBook.yesLevels).toEqual([]);
  act(() => page.actions.openTrade('yes'));
  expect(currentAppAlert()?.title).toBe('Market suspended');
  expect(store.getState().ui.tradeRequest).toBeNull();
});

test('nobody orders on a market that only the order desk knows to be settled', async () => {
  context = { body: { ok: true, data: { status: 'settled' } } };
  await open();
  // `isSettled` comes from the market itself, which still says open. The refusal below must
  // therefore come from the status that the place-order context gave.
  expect(page.data.isSettled).toBe(false);
  act(() => page.actions.openTrade('yes', 6.25, 10));
  expect(currentAppAlert()?.title).toBe('Market settled');
});

test('a market that reopens can be bought at once, also while the order desk can’t be asked', async () => {
  await open();
  context = { body: { ok: true, data: { status: 'suspended' } } };
  await hear({ status: 'suspended' });
  // From here on the order desk's last word is "suspended" and asking again fails. That old word
  // must not outlive the market's own news that it is open.
  context = { status: 500 };
  await hear({ status: 'open' });
  // Tried at once, and again after a minute of failed requests.
  for (const laterMs of [0, 60_000]) {
    await settle(laterMs);
    act(() => page.actions.openTrade('yes'));
    expect(store.getState().ui.tradeRequest).toMatchObject({ marketNo: '101' });
    act(() => void store.dispatch(uiActions.clearTradeRequest()));
  }
});

test('a pause that only the order desk has noticed keeps nobody out once it is over', async () => {
  context = { body: { ok: true, data: { status: 'suspended' } } };
  await open();
  context = { body: { ok: true, data: { status: 'open' } } };
  // The first press is refused on the old status, but it also makes the provider ask again. That
  // is why the second press, after `settle`, opens the sheet.
  act(() => page.actions.openTrade('yes'));
  expect(currentAppAlert()?.title).toBe('Market suspended');
  await settle();
  act(() => page.actions.openTrade('yes'));
  expect(store.getState().ui.tradeRequest).toMatchObject({ marketNo: '101' });
});

test('what the user holds is asked for until the line is back, also when something of it is shown', async () => {
  await open();
  const sold = { ok: true, data: { status: 'open' }, positions: [], lots: [] };
  context = { status: 500 };
  act(() => invalidatePlaceOrderContext('101'));
  await settle(10_000); // every try has failed
  // A failed request leaves the old holding in place; it doesn't empty it. The empty answer that
  // comes later does.
  expect(page.data.hasPosition).toBe(true);
  context = { body: sold };
  await settle(20_000);
  expect(page.data.hasPosition).toBe(false);
});

test('a buy takes the price, the shares and the present book to the sheet, and the page behind it recedes', async () => {
  await open();
  act(() => page.actions.openTrade('no', 3.85, 100));
  // The book goes along as a seed, so the sheet has levels to show from the start.
  expect(store.getState().ui.tradeRequest).toMatchObject({
    marketNo: '101',
    side: 'no',
    initialLimitPrice: 3.85,
    initialQty: 100,
    retailBookSeed: { yesLevels: [{ price: '6.15' }] },
  });
  expect(page.shell.isTradeSheetOpen).toBe(true);
});

test('an order that was just placed stands there before the server lists it, and then once', async () => {
  await open();
  const placed = anOrder({ orderId: 'o-2' });
  act(() => addPendingPlacedOrder(placed));
  const shown = () => page.data.orders.map(({ orderId }) => orderId);
  expect(shown()).toEqual(['o-2', 'o-1']);
  // The server now lists o-2 as well. The pending copy and the listed one must merge by id, or the
  // list would read o-2, o-2, o-1.
  context = { body: { ok: true, data: { status: 'open' }, openOrders: [placed, anOrder()] } };
  act(() => page.actions.refetch());
  await settle();
  expect(shown()).toEqual(['o-2', 'o-1']);
});

test('a sibling takes the whole page with it; the tab that is open does nothing', async () => {
  await open();
  expect(page.data.marketOptions.map(({ id }) => id)).toEqual(['101', '102']);
  const [first, second] = page.data.marketOptions;
  act(() => page.actions.selectMarket(first!));
  // Choosing the market that is already selected returns before any state is set, so nothing is
  // drawn.
  expect(drawn).toEqual([]);
  const setParams = jest.spyOn(router, 'setParams').mockImplementation(() => {});
  act(() => page.actions.selectMarket(second!));
  expect(setParams).toHaveBeenCalledWith({ chosen: '102' });
  // There is no `settle` in between: this is the first draw after the tap. The title comes from
  // the chosen option, and nothing of market 101 may show under it.
  expect(page.data).toMatchObject({ market: { id: '102', title: 'Draw?' }, orders: [], hasPosition: false });
  expect(page.data.marketOptions.map(({ id }) => id)).toEqual(['101', '102']);
  expect(page.book.retailBook.yesLevels).toEqual([]);
  expect(page.trades.trades).toEqual([]);
});

// The last column is what `ordersLoading` should be while the position is absent: still true after
// a failed list, false after a list that came back empty.
test.each([
  ['fails', { status: 400 }, true],
  ['trails the settlement', { body: { positions: [] } }, false],
])('what was held in a settled market comes by itself: the list %s', async (_case, answer, ordersLoading) => {
  detail = { status: 'settled' };
  orders = { body: { data: [anOrder({ status: 3, matchedShares: '10' })], total: 1 } };
  closed = answer;
  render(<Screen />);
  // Ten steps of 300 ms and not one of 3 seconds, so that React draws in between and effects can
  // start the requests that follow.
  for (let draws = 0; draws < 10; draws += 1) await settle();
  expect(page.data).toMatchObject({ isSettled: true, ordersLoading, hasPosition: false });
  // Nothing is pressed and no snapshot is sent. The page has to ask again by itself within the 4
  // seconds.
  closed = { body: { positions: [aClosedPosition()] } };
  await settle(4000);
  expect(page.data).toMatchObject({ ordersLoading: false, hasPosition: true });
  expect(page.data.orders).toHaveLength(1);
});

test('whoever watches a market to its end reads what the lost shares have cost, without other news', async () => {
  const endWith = (fields: object) => {
    orders = { body: { data: [aFilledOrder({ realizedPnl: '-2.00', ...fields })], total: 1 } };
  };
  await open();
  endWith({});
  await hear({ status: 'closed' });
  expect(page.data.orders[0]).toMatchObject({ realizedPnl: '-2.00' });
  endWith({ settlementPnl: '-48.00' });
  detail = { status: 'settled' };
  await hear({ status: 'settled' });
  for (let draws = 0; draws < 10; draws += 1) await settle(500);
  // A second tree with the record passed as a prop. It is a picture of `page.data` at this moment
  // and doesn't follow later changes.
  render(
    <StoreProviders>
      <VelunThemeProvider>
        <SettledOrders data={page.data} />
      </VelunThemeProvider>
    </StoreProviders>,
  );
  expect(await phone.findByText(/48\.00/)).toBeOnTheScreen();
});

test('orders that can’t be had say so, and come once they can, however late', async () => {
  context = { status: 500 };
  await open();
  // After two minutes of failures the error has to show, but asking must go on: the good answer
  // below is picked up without a press.
  await settle(120_000);
  expect(page.data.ordersError).toBeTruthy();
  context = { body: { ok: true, data: { status: 'open' }, openOrders: [anOrder()] } };
  await settle(20_000);
  expect(page.data).toMatchObject({ ordersError: null, ordersLoading: false });
  expect(page.data.orders).toHaveLength(1);
});

test('a covered page stays as it was seen, and asks for nothing', async () => {
  const screen = await open();
  mockScreen.isFocused = false;
  // The mocked focus is a plain variable that tells nobody of its change, so the tree is drawn
  // again by hand.
  screen.rerender(<Screen />);
  await settle();
  // Empties the array in place, because the fake server goes on writing to this same one.
  requests.length = 0;
  await settle(20_000);
  expect(page.data).toMatchObject({ market: { title: aMarketDetail().title }, hasPosition: true });
  expect(page.data.orders).toHaveLength(1);
  expect(requests).toEqual([]);
  // Being covered freezes the records, except when the user changes: signing out has to clear
  // orders and holding at once, even beneath another screen.
  await act(async () => store.dispatch(signOut()));
  expect(page.data).toMatchObject({ orders: [], hasPosition: false, showOrders: false });
});
