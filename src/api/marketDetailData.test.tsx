/*
 * Runs the prefetching and seeding of a market's data against the app's own store, while `serve`
 * stands in for the server and lists the requests that reach it. Seeding writes cache entries, and
 * `ask` then reads them through the screen's three queries, so a request in the list means that an
 * entry was not found. The store and the stamps of earlier seedings live in modules that the tests
 * share. That is why each test takes a market number of its own.
 */
import { NEVER, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn } from '@/auth/sessionOperations';
import { store } from '@/core/store';

import { aMarketDetail, aRetailBook } from '../../sandbox/samples/markets';
import {
  prefetchMarketDetailBundle,
  prefetchMarketDetailRest,
  seedMarketDetailBundleCaches,
} from './marketDetailData';
import { coerceMarketDetailBundle, marketsApi } from './markets';

const { getMarketDetail, getMarketTrades, getRetailOrderbook } = marketsApi.endpoints;
/**
 * Has to equal the query of `recentTradesOf`, since arguments are the cache key: with a limit of
 * 20, `ask` would miss the seeded trades and send a request.
 */
const QUERY = { limit: 10, offset: 0 };

/**
 * Goes through the real reader, which marks the trades `ok` because their `data` is a list;
 * seeding skips trades without that mark. `more` is spread last, so it can replace a part.
 */
const bundle = (title: string, more: object = {}) =>
  coerceMarketDetailBundle({
    data: {
      detail: aMarketDetail({ title }),
      retailBook: aRetailBook(),
      trades: { data: [], total: 0, ...QUERY },
      ...more,
    },
  }).data;

/**
 * A plain `initiate` sends a request only where the cache has no entry. The book and the trades
 * are asked for too, though just the detail is returned, so that their requests would show in the
 * list.
 */
const ask = async (marketNo: string) => {
  const answers = [
    store.dispatch(getMarketDetail.initiate(marketNo)),
    store.dispatch(getRetailOrderbook.initiate(marketNo)),
    store.dispatch(getMarketTrades.initiate({ marketNo, query: QUERY })),
  ];
  const [detail] = await Promise.all(answers);
  return detail?.data as { data: { title: string } } | undefined;
};

test('the parts of a bundle answer the market screen, which then asks for nothing', async () => {
  const requests = serve({});
  // The blanks are trimmed before the keys are made, so the entries are found under '101'.
  seedMarketDetailBundleCaches(' 101 ', bundle('Will it rain?'), 1);
  expect((await ask('101'))?.data.title).toBe('Will it rain?');

  // The same answer again must not undo what live updates have changed since; a newer one may.
  seedMarketDetailBundleCaches('101', bundle('old'), 1);
  expect((await ask('101'))?.data.title).toBe('Will it rain?');
  seedMarketDetailBundleCaches('101', bundle('new'), 2);
  expect((await ask('101'))?.data.title).toBe('new');
  // Three calls of `ask` make nine reads, all answered from the cache.
  expect(requests).toEqual([]);
});

test('a slow bundle takes nothing back that was asked for after it', async () => {
  serve({
    'GET /v1/markets/104/detail-bundle': NEVER,
    'GET /v1/markets/104': { body: { data: aMarketDetail({ title: 'suspended' }) } },
  });
  prefetchMarketDetailBundle('104');
  // Lets the detail start ten milliseconds after the bundle. The comparison is strict, so with
  // equal times the detail would not count as younger and would be overwritten.
  await jest.advanceTimersByTimeAsync(10);
  await store.dispatch(getMarketDetail.initiate('104'));
  seedMarketDetailBundleCaches('104', bundle('open'), 1);
  expect((await ask('104'))?.data.title).toBe('suspended');
});

test('a part that the bundle lacks is asked for by itself', async () => {
  const detail = { body: { data: aMarketDetail({ title: 'from the server' }) } };
  const requests = serve({ 'GET /v1/markets/102': detail });
  // Without a stamp nothing is remembered. The book and the trades are seeded, which leaves the
  // detail as the one request.
  seedMarketDetailBundleCaches('102', bundle('', { detail: null }));
  expect((await ask('102'))?.data.title).toBe('from the server');
  expect(requests).toHaveLength(1);
});

test('opening a market twice asks once', async () => {
  const requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/markets/103/detail-bundle': { body: {} },
    'GET /v1/trading/place-order-context/103': { body: {} },
  });
  prefetchMarketDetailRest('103'); // signed out, there are no orders to ask for
  await store.dispatch(completeSignIn(tokenAnswer('a')));
  prefetchMarketDetailRest('103');
  prefetchMarketDetailRest('103');
  // Trims to an empty number and returns before anything is asked.
  prefetchMarketDetailRest('  ');
  await jest.advanceTimersByTimeAsync(0);
  expect(requests.map(({ route }) => route).sort()).toEqual([
    'GET /v1/markets/103/detail-bundle',
    'GET /v1/trading/place-order-context/103',
    'GET /v1/users/me',
  ]);
});
