/*
 * Fills the request cache by hand and checks that valuation and the book reader follow it, while a
 * mocked `fetch` proves that nothing was asked for.
 */
import { marketsApi } from '@/api/markets';
import { store } from '@/core/store';
import { emptyRetailBook } from '@/market/retailBook';
import { computePositionMarketValue } from '@/market/valuation';

import { EMPTY_VALUATION_CONTEXT, getCachedRetailBook } from './cachedReaders';

test('a holding is valued with what the cache has of its market, without a request', async () => {
  jest.useFakeTimers(); // the cache forgets after minutes
  globalThis.fetch = jest.fn();
  const leg = { marketNo: 'M1', outcomeKey: 'yes', netShares: 10, avgCost: 4, currentPrice: '4' };
  const value = () => computePositionMarketValue(leg, null, EMPTY_VALUATION_CONTEXT).currentPrice;
  // With nothing cached the leg's own price is what remains.
  expect(value()).toBe(4);

  const { upsertQueryData } = marketsApi.util;
  const detail = { ok: true, data: { marketNo: 'M1', yesRealtimePrice: '6', noRealtimePrice: '4' } };
  await store.dispatch(upsertQueryData('getMarketDetail', 'M1', detail as never));
  // The leg holds yes, so the cached yes price of 6 replaces its 4.
  expect(value()).toBe(6);

  expect(getCachedRetailBook('M1')).toBeUndefined();
  await store.dispatch(
    upsertQueryData('getRetailOrderbook', 'M1', { ok: true, data: emptyRetailBook() } as never),
  );
  // The number is trimmed before the lookup, so the spaces still reach the entry of M1.
  expect(getCachedRetailBook(' M1 ')).toEqual(emptyRetailBook());
  expect(fetch).not.toHaveBeenCalled();
});
