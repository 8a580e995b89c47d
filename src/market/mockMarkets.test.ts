/*
 * Checks that the guarded getters hand out no samples by default, and that the sample prices and
 * book figures agree with each other.
 */
import { isMockMarket, MOCK_MARKET_IDS } from '@/core/mockMarketIds';

import {
  getMockMarketById,
  getMockMarketResolution,
  getMockRetailBookResolved,
  MOCK_MARKETS,
  MOCK_RETAIL_BOOK_RESOLVED,
} from './mockMarkets';

test('no sample market stands in for a real one', () => {
  expect(MOCK_MARKETS.filter(isMockMarket)).toEqual([]);
  expect(MOCK_MARKETS.map(({ id }) => id)).toEqual(MOCK_MARKET_IDS);
  expect(getMockMarketById('mi-pbks')).toBeUndefined();
  expect(getMockRetailBookResolved()).toBeUndefined();
  expect(getMockMarketResolution('mi-pbks', true)).toBeUndefined();
});

test('the samples are markets as they could be', () => {
  expect(MOCK_MARKETS.map(({ yesPrice, noPrice }) => yesPrice + noPrice)).toEqual([10, 10, 10, 10, 10]);
  // The top Yes bid of 6 leaves 10 − 6 = 4.00 for No, with that bid's 20,111 shares.
  expect(MOCK_RETAIL_BOOK_RESOLVED.bestExecutable.buyNo).toEqual({ price: '4.00', qty: 20_111 });
});
