/*
 * Runs the event hook against a fake server on simulated time, and checks paging, polling,
 * failures and labels by what the hook returns and which requests it made. openEvent installs the
 * routes, renders the hook for event 501 and lets five seconds pass, so a test begins with the
 * first answers in. The store is shared by the tests, so its request cache is emptied after each
 * one.
 */
import { act, renderHook } from '@testing-library/react-native';

import { type FakeRequest, serve } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { pass } from '@/realtime/phone.fixture';

import { aMarketRow, aMarketSummary, anEvent } from '../../../sandbox/samples/markets';
import { useEventDetail } from './useEventDetail';

/**
 * Jest lifts jest.mock above the imports and lets its factory use outer variables only if their
 * names begin with "mock". A test changes isFocused and then rerenders, or the hook would not
 * notice.
 */
const mockScreen = { isFocused: true };
jest.mock('@/navigation/useOptionalIsFocused', () => ({ useOptionalIsFocused: () => mockScreen.isFocused }));

/**
 * The key is taken out altogether, since the hook relies on pages only where the event's markets
 * are undefined; an empty list would count as its own.
 */
const { markets: _none, ...event } = { markets: null, ...anEvent({ eventType: 'politics' }) };
const CMS = 'GET /v1/cms/screens/mobile_home';

/** `total` markets, of which the server has only `there`. */
const pagesOf =
  (total: number, there = total) =>
  ({ query }: FakeRequest) => {
    const from = Number(query.offset);
    // With 25 markets, offset 20 and limit 200 give the last 5 rows; an offset past the end gives
    // none instead of a negative length.
    const length = Math.max(0, Math.min(Number(query.limit), there - from));
    const data = Array.from({ length }, (_, at) =>
      aMarketRow({ marketNo: `m${from + at}`, status: from + at === 3 ? 'closed' : 'open' }),
    );
    return { body: { data, total } };
  };

async function openEvent(routes: Parameters<typeof serve>[0]) {
  const requests = serve({ 'GET /v1/events/501': { body: { data: event } }, ...routes });
  const { result, rerender } = renderHook(() => useEventDetail('501'), { wrapper: StoreProviders });
  await pass(5000);
  return {
    result,
    rerender,
    requests,
    asked: (route: string) => requests.filter((one) => one.route === route),
  };
}

beforeAll(() => initI18n());
beforeEach(() => {
  mockScreen.isFocused = true;
});
afterEach(() => act(() => void store.dispatch(userApi.util.resetApiState())));

test('markets come page by page, all at once on demand, and from the first page again after a refresh', async () => {
  const { result, asked } = await openEvent({ 'GET /v1/markets/active': pagesOf(25) });
  const shown = () => [result.current.data?.markets.length, result.current.hasNextPage];
  expect(shown()).toEqual([9, true]); // one of the ten is closed
  // Two calls in a row bring a single page: 20 rows are held afterwards, 19 of them listed.
  act(() => result.current.loadMore());
  act(() => result.current.loadMore());
  await pass(500);
  expect(shown()).toEqual([19, true]);
  act(() => result.current.loadAll());
  await pass(500);
  expect(shown()).toEqual([24, false]);
  expect(result.current.marketsTotal).toBe(25);

  await act(async () => {
    void result.current.refetch();
    await jest.advanceTimersByTimeAsync(500);
  });
  const pages = asked('GET /v1/markets/active').map(({ query }) => `${query.offset}+${query.limit}`);
  // The remaining five came in one request of up to 200. The refresh starts at offset 0 and keeps
  // the larger limit, so a single page holds the whole list. Comparing sets allows that page to be
  // asked for more than once.
  expect(pages.slice(0, 3)).toEqual(['0+10', '10+10', '20+200']);
  expect(new Set(pages.slice(3))).toEqual(new Set(['0+200']));
  expect(shown()).toEqual([24, false]);
});

test('whoever comes back late finds all loaded markets as they are now', async () => {
  const { result, rerender, asked } = await openEvent({ 'GET /v1/markets/active': pagesOf(25) });
  act(() => result.current.loadMore());
  await pass(500);
  const before = asked('GET /v1/markets/active').length;
  mockScreen.isFocused = false;
  rerender({});
  // A minute away is longer than the thirty seconds for which the hook takes an answer as fresh.
  await pass(60_000);
  mockScreen.isFocused = true;
  rerender({});
  await pass(1000);
  expect(asked('GET /v1/markets/active').length).toBeGreaterThan(before);
  expect(result.current.data?.markets.length).toBe(19);
});

test('a list that ends before its total is over all the same', async () => {
  // The server promises 25 markets but has only 10. If hasNextPage stayed true, a screen that
  // loads everything by itself would keep on asking.
  const { result } = await openEvent({ 'GET /v1/markets/active': pagesOf(25, 10) });
  act(() => result.current.loadAll());
  await pass(500);
  expect(result.current).toMatchObject({ hasNextPage: false, error: null });
});

test('a further page that fails leaves the markets before it, and can be asked for again', async () => {
  // The route reads this at each request, so the server can fail and recover within one test.
  let isDown = false;
  const pages = pagesOf(25);
  const { result } = await openEvent({
    'GET /v1/markets/active': (request) =>
      isDown ? { status: 400, body: { message: 'No' } } : pages(request),
  });
  isDown = true;
  act(() => result.current.loadMore());
  await pass(500);
  expect(result.current).toMatchObject({ error: null, pageFailed: true, hasNextPage: true });
  isDown = false;
  act(() => result.current.loadMore());
  await pass(500);
  expect(result.current).toMatchObject({ error: null, pageFailed: false });
  expect(result.current.data?.markets.length).toBe(19);
});

test('an event with markets of its own needs no pages, and fails with none of them', async () => {
  // An empty list is still the event's own, so the total is 0 and the broken page route does not
  // surface as an error.
  const own = { ...event, markets: [] as unknown[] };
  const { result } = await openEvent({
    'GET /v1/events/501': { body: { data: own } },
    'GET /v1/markets/active': { status: 400, body: { message: 'Broken' } },
  });
  expect(result.current).toMatchObject({ error: null, hasNextPage: false, marketsTotal: 0 });
  expect(result.current.data?.markets).toEqual([]);
});

test('without markets of its own, an event fails with its pages', async () => {
  const { result } = await openEvent({
    'GET /v1/markets/active': { status: 400, body: { message: 'Broken' } },
  });
  expect(result.current.error?.message).toBe('Broken');
});

// A label is trimmed before it replaces the server's, and one made of blanks replaces nothing.
test.each([
  [' Edited ', 'Edited'],
  ['  ', 'Own'],
])('the editors’ label "%s" beside the server’s own', async (edited, shown) => {
  const items = [{ primaryMarket: { marketNo: '101', yesOutcomeLabel: edited } }];
  const own = { ...event, markets: [aMarketSummary({ yesOutcomeLabel: 'Own' })] };
  const { result } = await openEvent({
    'GET /v1/events/501': { body: { data: own } },
    [CMS]: { body: { sections: [{ type: 'market_rail', items }] } },
  });
  expect(result.current.data?.markets[0]?.yesOutcomeLabel).toBe(shown);
});

test('a live match is asked for again while its screen is in front, and stays when an answer fails', async () => {
  let isDown = false;
  const cricket = { ...event, eventType: 'cricket', status: 'live', markets: [], startsAt: null };
  const { result, asked } = await openEvent({
    'GET /v1/events/501': () =>
      isDown ? { status: 400, body: { message: 'No' } } : { body: { data: cricket } },
  });
  const count = () => asked('GET /v1/events/501').length;
  // With the five seconds from openEvent this makes 65, which hold the first request and two
  // repeats. The 30 seconds further down leave room for another one, which then fails.
  await pass(60_000);
  expect(count()).toBe(3);
  isDown = true;
  await pass(30_000);
  expect(result.current).toMatchObject({ error: null, data: { eventNo: '501' } });
});
