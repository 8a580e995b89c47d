/*
 * Runs queries for markets and events in a small store that holds just the request cache and the
 * network state, with `fetch` replaced by a function that notes the address and makes up rows.
 * `openStore` gives a test an empty cache and clears the shared list `asked`, so it has to come
 * before the requests that the test counts. The last test calls a reader directly and needs
 * neither.
 */
import { combineReducers, configureStore } from '@reduxjs/toolkit';

import { userApi } from '@/core/requestCache';
import { networkReducer } from '@/core/store/network';

import { eventsApi } from './events';
import { YOUTUBE_CHANNEL_EVENTS_TAG } from './invalidation';
import { coerceMarketDetailAnswer, marketsApi } from './markets';

const asked: string[] = [];
/**
 * Invalidation starts its requests without handing back a promise, so the test waits a few real
 * milliseconds for them.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 5));

function openStore() {
  asked.length = 0;
  return configureStore({
    reducer: combineReducers({ userApi: userApi.reducer, network: networkReducer }),
    // This middleware is what refetches subscribed entries when their tags are invalidated.
    middleware: (getDefaultMiddleware) => getDefaultMiddleware().concat(userApi.middleware),
  });
}

beforeAll(() => {
  globalThis.fetch = async (url) => {
    const { pathname, search, searchParams } = new URL(url as string);
    asked.push(pathname.replace('/v1/', '') + search);
    // Gives as many rows as `limit` asks for, or one without it, numbered from 0 whatever the
    // offset: a limit of 4 gives 0 to 3.
    const data = Array.from({ length: Number(searchParams.get('limit') ?? 1) }, (_, at) => ({ eventNo: at }));
    return Response.json({ data, total: 50 });
  };
});

test('past prices are read again by whoever comes more than a minute later', async () => {
  const store = openStore();
  const { getMarketPriceHistory } = marketsApi.endpoints;
  const open = () => store.dispatch(getMarketPriceHistory.initiate({ marketNo: '1', query: { limit: 2 } }));
  await open();
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 55_000);
  await open();
  expect(asked).toEqual(['markets/1/price-history?limit=2']);
  // `Date.now()` is already the mocked clock here, so the ten seconds come on top of the 55: the
  // entry is now about 65 seconds old.
  now.mockReturnValue(Date.now() + 10_000);
  await open();
  expect(asked).toHaveLength(2);
  now.mockRestore();
});

test('a longer list of events takes the place of the shorter one', async () => {
  const store = openStore();
  const { listEventsInfinite } = eventsApi.endpoints;
  await store.dispatch(listEventsInfinite.initiate({ tag: 'a', limit: 2, offset: 0 }));
  await store.dispatch(listEventsInfinite.initiate({ tag: 'a', limit: 4, offset: 0 }));
  // Found without `limit` and `offset`, as both requests fill one entry. Had the second answer
  // been appended to the first, there would be six rows.
  const held = listEventsInfinite.select({ tag: 'a' })(store.getState()).data;
  expect(held?.data.map(({ eventNo }) => eventNo)).toEqual(['0', '1', '2', '3']);
});

test('an order refreshes the events of a channel and leaves the other lists', async () => {
  const store = openStore();
  const { listEventsInfinite } = eventsApi.endpoints;
  await store.dispatch(listEventsInfinite.initiate({ youtubeChannel: 'c', limit: 1 }));
  await store.dispatch(listEventsInfinite.initiate({ tag: 'a', limit: 1 }));
  // Forgets the two first reads, so that only what the invalidation causes is counted.
  asked.length = 0;
  store.dispatch(userApi.util.invalidateTags([YOUTUBE_CHANNEL_EVENTS_TAG]));
  await settled();
  expect(asked).toEqual(['events?youtubeChannel=c&limit=1']);
});

test('a market detail without outcomes has an empty list of them, and the older names of its prices count', () => {
  const { data } = coerceMarketDetailAnswer({ data: { market_no: 7, buy_yes_price: '6.50' } });
  expect(data).toMatchObject({ marketNo: '7', buyYesPrice: '6.50', outcomes: [], isBookmarked: false });
  // The server's own `ok: true` does not count; without a detail the answer is not ok.
  expect(coerceMarketDetailAnswer({ ok: true, data: null })).toMatchObject({ ok: false, data: null });
});
