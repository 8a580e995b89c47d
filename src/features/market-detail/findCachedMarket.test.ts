/*
 * Puts answers that hold market 7 into the query cache by hand, and checks what `findCachedMarket`
 * makes of them. Each test begins with an emptied API state and a clock that stands at 1000, so
 * the age of an answer is what the test says it is. The bare import of the bookmarks module binds
 * no name: it is there for what loading it does.
 */
import '@/api/bookmarks';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';

import { aMarketDetail, aMarketRow, aMarketSummary, anEvent } from '../../../sandbox/samples/markets';
import { findCachedMarket } from './findCachedMarket';
import { provisionalMarket } from './provisionalMarket';

/**
 * Stores an answer as if it had been fetched just now, with no request. The cast switches off the
 * check that a value fits its endpoint, so a misspelt name is not caught by the compiler.
 */
const hold = (endpointName: string, value: object, arg: unknown = {}) =>
  store.dispatch(userApi.util.upsertQueryEntries([{ endpointName, arg, value }] as never));
/**
 * Clears the slots of a sample event, so that a test can place the market in exactly one of them.
 */
const none = { primaryMarket: null, featuredMarket: null, gaugeMarket: null, previewMarkets: [] };
const [row, summary] = [aMarketRow({ marketNo: '7' }), aMarketSummary({ marketNo: '7' })];

beforeEach(() => {
  jest.useFakeTimers({ now: 1000 }); // the cache forgets after minutes
  store.dispatch(userApi.util.resetApiState());
});

test.each<[string, string, object]>([
  ['the active markets', 'listActiveMarketsInfinite', { data: [aMarketRow(), row] }],
  ['the saved markets', 'listBookmarks', { data: [row] }],
  ['an event of the home feed', 'listEventsInfinite', { data: [anEvent({ ...none, gaugeMarket: summary })] }],
  [
    'an event of the home feed that refers to a list',
    'listEventsInfinite',
    { data: [anEvent(), { ...anEvent(none), referencedMarkets: [summary] }] },
  ],
  ['an event’s own page', 'getEventDetail', { data: { ...anEvent(none), markets: [summary] } }],
])('a market met only in %s is known', (_place, endpointName, answer) => {
  hold(endpointName, answer);
  expect(findCachedMarket(' 7 ')).toMatchObject({ id: '7', title: summary.title, eventNo: '501' });
});

test('its own answer knows the most, then what was fetched last', () => {
  hold('listActiveMarkets', { data: [aMarketRow({ marketNo: '7', title: 'old' })] });
  // The event arrives at 2000 and the list at 1000, so the list's title 'old' must lose.
  jest.setSystemTime(2000);
  hold('listEvents', { data: [anEvent({ ...none, primaryMarket: aMarketSummary({ marketNo: '7' }) })] });
  expect(findCachedMarket('7')?.title).toBe(summary.title);
  const detail = aMarketDetail({ marketNo: '7', title: 'whole' });
  // The argument matters here: a detail is looked up by it, while lists are searched whatever they
  // were asked with.
  hold('getMarketDetailBundle', { data: { detail } }, '7');
  expect(findCachedMarket('7')?.title).toBe('whole');
});

test('a number alone, as in the set of saved markets, says nothing of the market', () => {
  hold('listBookmarks', { data: [{ marketNo: '7', title: '' }] });
  expect(findCachedMarket('7')).toBeNull();
  // Blanks are trimmed to nothing, which ends the search before the cache is read.
  expect(findCachedMarket('  ')).toBeNull();
  expect(provisionalMarket('7')).toMatchObject({
    useLiveData: true,
    market: { id: '7', title: '7', yes: 50 },
  });
});
