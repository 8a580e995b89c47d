/*
 * Runs the share and price arithmetic on small hand-made portfolios and books, with no server or
 * screen. Ids and amounts come partly as text and partly as numbers, so the cases also cover how
 * the rows are read.
 */
import { parseTradingAutomations } from '@/orders/tradingAutomations';

import { anAutomation } from '../../../sandbox/samples/trading';
import { dominantSellSide, marketableBuyLimitPrice, sellableShares } from './marketablePrices';

test('what can still be sold is neither offered nor guarded', () => {
  const offer = { orderId: 'o', marketNo: '101', outcomeId: 7, tradeType: 2, shares: 12 };
  const held = {
    outcomeId: '7',
    positions: [
      { outcomeId: 7, netShares: '30.7' },
      { outcomeId: 8, netShares: 9 },
    ],
    openOrders: [
      { ...offer, status: 2, remainingShares: 12 },
      { ...offer, status: 4, remainingShares: 5 },
      { ...offer, status: 1, tradeType: 1, remainingShares: 5 },
    ],
  };
  const automations = parseTradingAutomations([anAutomation({ outcomeId: '7' })]);
  // 30.7 held less the 12 on offer leaves 18.7, floored to 18. The row with status 4 and the one
  // with tradeType 1 take nothing off, and the automation brings the result down to 8.
  expect([sellableShares(held), sellableShares({ ...held, automations })]).toEqual([18, 8]);
  expect(sellableShares({ ...held, outcomeId: null })).toBe(0);
});

test.each([
  ['the given side', 'no', 5, 5, false, 'no'],
  ['the other when only that can be sold', 'no', 5, 0, true, 'yes'],
  ['the one that somebody buys', null, 5, 5, false, 'no'],
  ['YES when nothing tells them apart', null, 0, 0, false, 'yes'],
] as const)('all of one side is sold: %s', (_case, side, yesSellable, noSellable, yesHasBid, sold) => {
  expect(dominantSellSide({ side, yesSellable, noSellable, yesHasBid, noHasBid: true })).toBe(sold);
});

test('a market order reads the levels in any order, and goes by the last known price without them', () => {
  const priceFor = (asks: object[], qty: number, fallbackPrice = 4.37) =>
    marketableBuyLimitPrice({ display: { yes: { asks } } as never, side: 'yes', qty, fallbackPrice });
  // Sorted, 10 shares stop at 4.10 and 15 need 4.20; 25 exceed the 20 on offer and stay at 4.20.
  // Were the empty price read as 0, it would sort first and lead to the fallback.
  const asks = [
    { price: '4.20', qty: 10 },
    { price: '', qty: 50 },
    { price: '4.00', qty: 0 },
    { price: '4.10', qty: 10 },
  ];
  expect([10, 15, 25].map((qty) => priceFor(asks, qty))).toEqual([4.1, 4.2, 4.2]);
  expect([priceFor([], 1), priceFor([], 1, 12)]).toEqual([4.37, 9.99]);
});
