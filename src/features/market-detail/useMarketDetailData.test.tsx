/*
 * Runs the market page's hook against two fakes, a live channel and a user API, which tell of the
 * same two markets. A test opens a page with `open`, changes the truth or spoils answers, then
 * waits with `shows` or lets time go by with `pass`. `asked` empties the shared log of requests,
 * so a test calls it once before the stretch of time that it wants to check. The store outlives a
 * test, which is why the cache and both channels are reset after each.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';

import { type FakeAnswer, NEVER, OFFLINE, serve, type FakeRequest } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';
import { useCatalogLiveHost } from '@/realtime/catalogChannel';
import { type LiveServer } from '@/realtime/liveServer.fixture';
import { resetMarketLiveForTests } from '@/realtime/marketChannel';
import { resetMarketChannelForTests } from '@/realtime/marketClient';
import { eventually, pass, startPhone } from '@/realtime/phone.fixture';

import { aMarketDetail, anOutcome, aRetailBook, aTrade } from '../../../sandbox/samples/markets';
import { provisionalMarket } from './provisionalMarket';
import { useMarketDetailData } from './useMarketDetailData';

let server: LiveServer;
let requests: FakeRequest[];
/** What the user API answers in place of the truth. */
let spoiled: Record<string, FakeAnswer | Promise<FakeAnswer>>;

/**
 * The ids are those of market 1, the only one whose status `becomes` changes.
 */
const YES_WON = [anOutcome({ isWinner: true }), anOutcome({ id: '1-no', outcomeKey: 'no', isWinner: false })];

/** Both servers tell of the same market, each in its own way. */
function answers(marketNo: string) {
  // Read anew for each answer, so a status that is set in the middle of a test shows in the next
  // one.
  const status = () => server.statuses.get(marketNo) ?? 'open';
  const yes = () => server.prices.get(marketNo) ?? '5';
  // The two sides add up to 10 rupees: a yes price of 6.00 gives a no price of 4.00.
  const detail = () =>
    aMarketDetail({
      marketNo,
      status: status(),
      title: `Market ${marketNo}`,
      yesRealtimePrice: yes(),
      noRealtimePrice: (10 - Number(yes())).toFixed(2),
      closesAt: null,
      outcomes: status() === 'settled' ? YES_WON : [anOutcome({ id: `${marketNo}-yes` })],
    });
  // The price of the one level is the present yes price, so a test can tell from the book how old
  // the answer is.
  const retailBook = () => aRetailBook({ yesLevels: [{ price: yes(), qty: 7 }] });
  const trades = () => ({ ok: true, data: [aTrade({ marketNo, matchedPrice: yes() })], total: 1 });
  const parts = {
    '': () => ({ ok: true, data: detail() }),
    '/detail-bundle': () => ({ data: { detail: detail(), retailBook: retailBook(), trades: trades() } }),
    '/orderbook/retail': () => ({ ok: true, data: retailBook() }),
    '/trades': trades,
    '/yes-price-history': () => ({ marketNo, points: [{ t: 1, v: 50 }] }),
  };
  // `spoiled` is looked up when a request comes, not when the routes are made, so a test may
  // change or replace it at any time. The market's own route has an empty path and is spoiled
  // under '/'. A spoiled path counts for both markets.
  return Object.fromEntries(
    Object.entries(parts).map(([path, body]) => [
      `GET /v1/markets/${marketNo}${path}`,
      () => spoiled[path || '/'] ?? { body: body() },
    ]),
  );
}

beforeEach(async () => {
  server = await startPhone();
  server.trade('1', '5.00');
  // A price other than that of market 1, so that a figure left over from the one page is seen on
  // the other.
  server.trade('2', '2.00');
  spoiled = {};
  requests = serve({ ...answers('1'), ...answers('2') });
});
afterEach(async () => {
  // The pages go first, so that none is still mounted to react to the resets below.
  cleanup();
  act(() => void store.dispatch(userApi.util.resetApiState()));
  resetMarketLiveForTests();
  resetMarketChannelForTests();
  await server.stop();
});

function open(marketNo = '1', enabled = true) {
  const { market } = provisionalMarket(marketNo);
  return renderHook(
    ({ no, on }: { no: string; on: boolean }) => {
      useCatalogLiveHost(on);
      const data = useMarketDetailData(no, no === marketNo ? market : provisionalMarket(no).market, {
        enabled: on,
        timeframe: 'ALL',
      });
      const { displayMarket, retailBook, trades, chartPoints } = data;
      // Status and price are joined, as in 'open 5.00', so that a test waits for both at once.
      // `tip` is the end of the chart's line, from 0 to 100.
      return {
        ...data,
        shown: `${displayMarket.apiStatus} ${displayMarket.yesPrice.toFixed(2)}`,
        book: retailBook.yesLevels[0]?.price,
        traded: trades[0]?.matchedPrice,
        tip: chartPoints.at(-1),
      };
    },
    { wrapper: StoreProviders, initialProps: { no: marketNo, on: enabled } },
  );
}
type Page = ReturnType<typeof open>['result'];

const shows = (page: Page, shown: string) => eventually(() => expect(page.current.shown).toBe(shown));
/**
 * Takes the requests since the last call out of the log. 'GET /v1/markets/1/trades' becomes
 * '/trades', and the market's own route an empty string.
 */
const asked = () => requests.splice(0).map(({ route }) => route.replace(/^GET \/v1\/markets\/1/, ''));
const becomes = (status: string, price: string) => {
  server.statuses.set('1', status);
  server.trade('1', price);
};

test('a page opens with one request and the history, and asks for nothing more while the channel tells all', async () => {
  const { result } = open();
  expect(result.current).toMatchObject({ loading: true, error: null, depthLoaded: false });
  await shows(result, 'open 5.00');
  expect(result.current).toMatchObject({ loading: false, depthLoaded: true, book: '5.00', traded: '5.00' });
  server.trade('1', '6.00');
  await shows(result, 'open 6.00');
  // The fetched history only holds 50. The end of the line is pinned to the present chance, and
  // 6.00 of 10 rupees is 60.
  expect(result.current).toMatchObject({ tip: 60 });
  // Polling every three seconds would show in the log by then.
  await pass(10_000);
  expect(asked().sort()).toEqual(['/detail-bundle', '/yes-price-history']);
});

test('a book by which nothing can be bought is asked for once more when the channel only lists orders', async () => {
  const retailBook = aRetailBook({ bestExecutable: null });
  const trades = { ok: true, data: [], total: 0 };
  // The book's own route gives the same useless book, so the lack remains after the second
  // request. That exactly one is counted shows that the page doesn't go on asking.
  spoiled = {
    '/detail-bundle': { body: { data: { detail: aMarketDetail({ marketNo: '1' }), retailBook, trades } } },
    '/orderbook/retail': { body: { ok: true, data: retailBook } },
  };
  const { result } = open();
  await eventually(() => expect(result.current.isLive).toBe(true));
  await pass(10_000);
  expect(asked().filter((path) => path === '/orderbook/retail')).toHaveLength(1);
});

test('while the channel is down the market is asked for, whatever becomes of it; once back, it is heard again', async () => {
  const { result } = open();
  await shows(result, 'open 5.00');
  await eventually(() => expect(result.current.isLive).toBe(true));
  await server.stop();
  asked();
  // Each step changes the status or the price, so `shows` can't pass on what the step before left.
  for (const [status, price] of [
    ['open', '5.50'],
    ['suspended', '5.50'],
    ['open', '7.00'],
    ['closed', '7.00'],
  ] as const) {
    becomes(status, price);
    await shows(result, `${status} ${price}`);
    expect(result.current.isLive).toBe(false);
    // The book is only asked for while the market is active, so its price is only awaited in the
    // open steps.
    if (status === 'open') await eventually(() => expect(result.current.book).toBe(price));
  }
  // A book that nobody can trade against isn't asked for.
  asked();
  // Time for at least one poll. The set leaves out how many there were: only the route matters.
  await pass(6000);
  expect(new Set(asked())).toEqual(new Set(['']));

  becomes('open', '8.00');
  await server.start();
  await shows(result, 'open 8.00');
  await eventually(() => expect(result.current).toMatchObject({ isLive: true, book: '8.00', tip: 80 }));
  await pass(3000);
  asked();
  await pass(10_000);
  expect(asked()).toEqual([]);
});

test('an answer that was asked for before the last live word doesn’t take it back', async () => {
  const { result } = open();
  await shows(result, 'open 5.00');
  await eventually(() => expect(result.current.isLive).toBe(true));
  // The promise below runs its function at once, so `answer` is already the real resolver when the
  // next lines use it.
  let answer = (_old: FakeAnswer) => {};
  spoiled['/'] = new Promise((resolve) => (answer = resolve));
  const old = { body: { ok: true, data: aMarketDetail({ marketNo: '1', yesRealtimePrice: '5.00' }) } };
  act(() => result.current.refetch());
  // The request has to leave while the price is still 5.00, before the trade makes its answer old.
  await pass(100);
  server.trade('1', '6.50');
  await shows(result, 'open 6.50');
  // With the channel gone, nothing live can put the figure right: the late answer has to lose by
  // its age.
  await server.stop();
  delete spoiled['/'];
  answer(old);
  await pass(1000);
  expect(result.current.shown).toBe('open 6.50');
});

test('over a line that is dead without anybody knowing, what was fetched later counts once that is noticed', async () => {
  const { result } = open();
  await shows(result, 'open 5.00');
  await eventually(() => expect(result.current.isLive).toBe(true));
  server.freezeAll();
  becomes('suspended', '6.00');
  act(() => result.current.refetch());
  // The refetched answer arrives while the page still takes the silent line for a live one.
  await pass(1000);
  // From here the market's own route answers nothing, so 'suspended 6.00' can only come from what
  // was fetched before the stop.
  spoiled = { '/': NEVER };
  await server.stop();
  await shows(result, 'suspended 6.00');
});

test('a market that ends is closed until the server has told how', async () => {
  const { result } = open();
  await shows(result, 'open 5.00');
  await eventually(() => expect(result.current.isLive).toBe(true));
  // The end is then known from the channel alone, which doesn't make the page say 'settled'.
  spoiled['/'] = { status: 400 };
  becomes('settled', '4.00');
  await shows(result, 'closed 4.00');
  await pass(5000);
  expect(result.current.shown).toBe('closed 4.00');
  server.prices.set('1', '10.00');
  delete spoiled['/'];
  await shows(result, 'settled 10.00');
  expect(result.current.detail?.outcomes).toMatchObject([{ isWinner: true }, { isWinner: false }]);
  // Lets requests that are under way finish before the log is emptied. After that a settled market
  // is asked for no more, and its channel is left.
  await pass(3000);
  asked();
  await pass(10_000);
  expect(asked()).toEqual([]);
  await eventually(() => expect(server.received.at(-1)?.op).toBe('unsubscribe'));
});

test('a market that is closed and opens again is open at once', async () => {
  const { result } = open();
  await shows(result, 'open 5.00');
  await eventually(() => expect(result.current.isLive).toBe(true));
  becomes('closed', '5.50');
  await shows(result, 'closed 5.50');
  await pass(10_000);
  becomes('open', '6.00');
  await shows(result, 'open 6.00');
});

test.each<[string, FakeAnswer | Promise<FakeAnswer>]>([
  ['never comes', NEVER],
  ['fails', { status: 500 }],
  ['holds nothing', { body: '<html>' }],
])('the page loads also when the one request for all of it %s', async (_case, answer) => {
  // Only the bundle is spoiled. The separate routes still tell the truth, and the page has to fall
  // back on them.
  spoiled['/detail-bundle'] = answer;
  const { result } = open();
  await shows(result, 'open 5.00');
  expect(result.current).toMatchObject({ error: null, loading: false });
  await eventually(() => expect(result.current.traded).toBe('5.00'));
});

test('a market that can’t be had says so, and comes by itself once it can', async () => {
  await server.stop();
  spoiled = { '/detail-bundle': OFFLINE, '/': OFFLINE, '/yes-price-history': { status: 500 } };
  const { result } = open();
  // A failure isn't told at once: after two seconds the page still loads, after four it shows the
  // error.
  await pass(2000);
  expect(result.current).toMatchObject({ loading: true, error: null });
  await pass(2000);
  expect(result.current.error).toBeTruthy();
  expect(result.current).toMatchObject({ loading: false, chartPoints: [], chartDataPending: false });
  // An answer that arrives but holds no market must not clear the error.
  spoiled = { '/': { body: '<html>' } };
  await pass(6000);
  expect(result.current.error).toBeTruthy();
  spoiled = {};
  await shows(result, 'open 5.00');
  expect(result.current.error).toBeNull();
  await eventually(() => expect(result.current.tip).toBe(50));
});

test('a chance whose past can’t be had is not said to stand still', async () => {
  spoiled['/yes-price-history'] = { status: 500 };
  const { result } = open();
  await shows(result, 'open 5.00');
  await eventually(() => expect(result.current.isLive).toBe(true));
  await pass(2000);
  // An unknown history gives no points at all, where a flat line would claim that the chance never
  // moved.
  expect(result.current.chartPoints).toEqual([]);
  spoiled = {};
  await eventually(() => expect(result.current.tip).toBe(50));
});

test('the chance of a market that was never traded stands still', async () => {
  await server.stop();
  spoiled['/yes-price-history'] = { body: { marketNo: '1', points: [] } };
  const { result } = open();
  await shows(result, 'open 5.00');
  // An empty history is a known one, so the line is drawn flat from the present chance: 5.00
  // rupees gives 50 twice.
  expect(result.current.chartPoints).toEqual([50, 50]);
});

test('another market brings nothing of the one before', async () => {
  const { result, rerender } = open();
  await shows(result, 'open 5.00');
  await eventually(() => expect(result.current).toMatchObject({ isLive: true, book: '5.00' }));
  rerender({ no: '2', on: true });
  // Checked right after the render, without waiting: not even the first frame may hold figures of
  // market 1.
  expect(result.current).toMatchObject({ book: undefined, traded: undefined, tip: undefined });
  await shows(result, 'open 2.00');
  await eventually(() => expect(result.current).toMatchObject({ isLive: true, book: '2.00', tip: 20 }));
});

test('a covered page asks for nothing, and is true again at once when it comes back', async () => {
  const { result, rerender } = open();
  await shows(result, 'open 5.00');
  rerender({ no: '1', on: false });
  await pass(1000);
  asked();
  becomes('suspended', '6.00');
  await pass(60_000);
  expect(asked()).toEqual([]);
  rerender({ no: '1', on: true });
  expect(result.current.loading).toBe(false);
  await shows(result, 'suspended 6.00');
});

test('pulled twice, the page asks once, and the spinner ends also when an answer doesn’t come', async () => {
  const { result } = open();
  await shows(result, 'open 5.00');
  // Lets the requests of the opening end, so that only those of the pull are counted.
  await pass(1000);
  asked();
  spoiled['/trades'] = NEVER;
  act(() => result.current.refetch());
  act(() => result.current.refetch());
  await pass(10);
  // Two pulls give each route once, and the parts are asked for singly, not by the bundle.
  expect(asked().sort()).toEqual(['', '/orderbook/retail', '/trades', '/yes-price-history']);
  // The trades never come, so only a time limit can end the spinner. It has to fall between about
  // 4 and 5.5 seconds after the pull.
  await pass(4000);
  expect(result.current.refreshing).toBe(true);
  await pass(1500);
  expect(result.current.refreshing).toBe(false);
});
