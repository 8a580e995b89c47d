/*
 * Dispatches UI actions to a new store in each test and checks the trade request or the tag
 * filters that result.
 */
import { MOCK_MARKETS } from '@/market/mockMarkets';

import { makeStore } from '.';
import { uiActions } from './ui';

const [market] = MOCK_MARKETS;
// Stops early with a clear message, and narrows the type for the tests below.
if (!market) throw new Error('No sample market');

test('a plain trade request carries no trace of a sale', () => {
  const store = makeStore();
  store.dispatch(uiActions.requestTrade(market, 'no'));
  // `toEqual` ignores undefined properties but not null ones, so a `closeOrderId` of null would
  // fail here.
  expect(store.getState().ui.tradeRequest).toEqual({
    marketNo: market.id,
    title: market.title,
    side: 'no',
    isMock: false,
    retailBookSeed: null,
    initialLimitPrice: null,
    initialQty: null,
    intent: 'buy',
    nonce: expect.any(Number),
  });
});

test('selling one lot starts with all of its shares', () => {
  const store = makeStore();
  const lot = { closeOrderId: 'o1', availableShares: 12 };
  store.dispatch(uiActions.requestSellIndividual(market, 'yes', lot));
  expect(store.getState().ui.tradeRequest).toMatchObject({
    initialQty: 12,
    intent: 'sell',
    sellMode: 'sell-individual',
    closeOrderId: 'o1',
    closeLotId: null,
  });
});

test('tag filters toggle, and several go at once', () => {
  const store = makeStore();
  const slugs = () => store.getState().ui.exploreFilters.tagSlugs.join();
  // The second 'a' removes the first, and the third puts it back at the end.
  for (const slug of ['a', 'b', 'c', 'a', 'a']) store.dispatch(uiActions.toggleExploreTagFilter(slug));
  expect(slugs()).toBe('b,c,a');
  // 'x' was never chosen and is simply passed over.
  store.dispatch(uiActions.removeExploreTagFilters(['a', 'b', 'x']));
  expect(slugs()).toBe('c');
});
