/*
 * Runs hand-sized order lists through the allocation of sells to buys and checks shares left,
 * costs and merged rows against figures worked out by hand. Lists stand newest first, since the
 * code under test reverses them to let the oldest buy give first; swapping two rows changes the
 * expected numbers. Small builders make the orders, and a converter turns the resulting maps into
 * plain objects that can be compared.
 */
import { aFilledOrder, aLot, anAutomation } from '../../sandbox/samples/trading';
import { readPlaceOrderContextLots } from './acquisitionLots';
import {
  buildOrderDisplayMaps,
  consolidateExecutedSellRows,
  costOfSale,
  type OrderDisplayMaps,
} from './orderAllocation';
import { parseTradingAutomations } from './tradingAutomations';

type Fields = Parameters<typeof aFilledOrder>[0];

/** The server says nothing of what is left, unless a test does. */
const UNTOLD = { availableShares: null, availableSharesAfterRestingSells: null };
/**
 * `fields` is spread last, so a test can override the matched count or the nulls. With those
 * nulls, what can be sold is worked out from the sells in the list.
 */
const matched = (orderId: string, shares: number, fields: Fields = {}) =>
  aFilledOrder({ orderId, shares, matchedShares: shares, ...UNTOLD, ...fields });
const buy = (orderId: string, shares: number, fields?: Fields) => matched(orderId, shares, fields);
const sale = (orderId: string, shares: number, fields?: Fields) =>
  matched(orderId, shares, { tradeType: 2, ...fields });

/**
 * Order ids become plain keys, so `toMatchObject` compares just the maps and ids that a test
 * names.
 */
const seen = (maps: OrderDisplayMaps) =>
  Object.fromEntries(
    Object.entries(maps).map(([name, map]) => [name, Object.fromEntries(map as ReadonlyMap<string, number>)]),
  );

test('a settled market: each sale has its cost, each buy what is left, and no paisa is lost', () => {
  const orders = [
    sale('S', 15),
    buy('B', 10, { matchedAmount: '60.00' }),
    buy('A', 10, { matchedAmount: '50.00' }),
    sale('astray', 4, { targetLotTradeId: 'ord:gone' }),
  ];
  // S takes all of A for 50 and half of B for 30, which makes 80. The stray sale names a buy that
  // isn't listed, so it takes nothing from A or B.
  expect(seen(buildOrderDisplayMaps(orders, null, true))).toMatchObject({
    settledSellInvestedMap: { S: 80 },
    settledBuyInvestedMap: { A: 0, B: 30 },
    displayQtyMap: { A: 0, B: 5 },
  });

  // In paise: 1000 / 3 gives 333, then 667 / 2 rounds up to 334, and the last share takes the
  // remaining 333.
  const thirds = [sale('s1', 1), sale('s2', 1), sale('s3', 1), buy('C', 3, { matchedAmount: '10.00' })];
  expect(seen(buildOrderDisplayMaps(thirds, null, true))).toMatchObject({
    settledSellInvestedMap: { s1: 3.33, s2: 3.34, s3: 3.33 },
    settledBuyInvestedMap: { C: 0 },
  });
});

test('open sells take from what can be sold, filled ones from what is shown', () => {
  const target = { targetLotTradeId: 'ord:A' };
  const orders = [
    sale('open', 3, { ...target, status: 1, matchedShares: 0 }),
    sale('filled', 4, target),
    buy('A', 10, { availableShares: 6 }),
  ];
  // The server's 6 already lack the 4 sold, so the filled sale isn't subtracted again; the open
  // one lowers only what can be sold, 6 - 3.
  expect(seen(buildOrderDisplayMaps(orders, [], false))).toMatchObject({
    remainingPositionMap: { A: 6 },
    availableToSellMap: { A: 3 },
    displayMatchedMap: { A: 6 },
    displayQtyMap: { A: 6 },
  });
});

test('what an automation guards can’t be sold by hand', () => {
  const orders = [buy('newer', 10), buy('older', 10)];
  const toSell = (...guards: Partial<ReturnType<typeof anAutomation>>[]) => {
    const automations = parseTradingAutomations(guards.map((guard) => anAutomation(guard)));
    return seen(buildOrderDisplayMaps(orders, null, false, automations)).availableToSellMap;
  };
  const ofNewer = { shares: 10, parentBuyOrderId: 'newer' };
  expect(toSell(ofNewer)).toEqual({ older: 10, newer: 0 });
  expect(toSell({ ...ofNewer, status: 'cancelled' })).toEqual({ older: 10, newer: 10 });
  const [profit, loss] = [4, 12].map((shares) => ({ shares, parentBuyOrderId: null }));
  // Without a parent buy, guards take from the oldest. The two legs hold 12 shares together, not
  // 16: ten of `older`, then two of `newer`.
  expect(toSell(profit!, { ...loss, kind: 'stop_loss' })).toEqual({ older: 0, newer: 8 });
});

test('a sale that waits tells the cost of the shares that it offers, and of no others', () => {
  const waits = (orderId: string, shares: number, fields?: Fields) =>
    sale(orderId, shares, { status: 1, matchedShares: 0, remainingShares: shares, ...fields });
  const orders = [
    waits('of newer', 2, { targetLotTradeId: 'ord:newer' }),
    waits('second', 8),
    waits('first', 5),
    buy('newer', 10),
    buy('older', 10),
  ];
  const lots = readPlaceOrderContextLots({
    lots: [
      aLot({ originOrderId: 'newer', availableShares: 10, displayEntryPrice: 6 }),
      aLot({ originOrderId: 'older', availableShares: 10, displayEntryPrice: 4 }),
    ],
  });
  const costs = orders.slice(0, 3).map((order) => costOfSale(order, orders, lots));
  // Offers are served oldest first: `first` takes 5 at 4, `second` the other 5 at 4 and 3 at 6,
  // and the last 2 at 6 from the buy it names.
  expect(costs).toEqual([2 * 6, 5 * 4 + 3 * 6, 5 * 4]);
  expect(costOfSale(orders[1]!, orders, null)).toBeNull();
});

test('a sale that names no buy takes from the oldest, unless the server tells what is left', () => {
  const orders = [sale('S', 7), buy('newer', 5), buy('older', 5)];
  const shown = (lots?: unknown[]) =>
    seen(buildOrderDisplayMaps(orders, readPlaceOrderContextLots({ lots }), false)).displayQtyMap;
  expect(shown()).toEqual({ older: 0, newer: 3 });
  // The server's lot outweighs the oldest-first rule: 2 shares went from `older`, and `newer`,
  // which has no lot, has lost all 5.
  expect(shown([aLot({ originOrderId: 'older', availableShares: 3 })])).toEqual({ older: 3, newer: 0 });
});

test('finished sales of one buy are one row, at the average of the known prices', () => {
  const target = { targetLotTradeId: 'ord:A' };
  const priced = (avgMatchPrice: string | null, realizedGrossPnl: string | null) => ({
    ...target,
    avgMatchPrice,
    exactAvgMatchPrice: avgMatchPrice,
    realizedGrossPnl,
  });
  // One share is matched, but a status below filled keeps this row out of the merge.
  const waiting = sale('waits', 5, { ...target, status: 2, matchedShares: 1 });
  const unnamed = sale('unnamed', 5);
  const rows = consolidateExecutedSellRows(
    [
      waiting,
      sale('s1', 4, priced('6.00', '2.00')),
      unnamed,
      sale('s2', 2, { ...priced('7.00', '3.00'), status: 4, shares: 9 }),
      sale('s3', 4, priced(null, null)),
    ],
    null,
  );
  // Shares add up what was matched, 4 + 2 + 4, not the 9 that s2 ordered. The average leaves out
  // s3, which has no price: (4 × 6 + 2 × 7) / 6. The merged row stands where s1 stood.
  expect(rows).toEqual([
    waiting,
    expect.objectContaining({
      consolidatedOrderIds: ['s1', 's2', 's3'],
      status: 3,
      shares: 10,
      matchedShares: 10,
      availableShares: 0,
      avgMatchPrice: String(38 / 6),
      realizedGrossPnl: '5',
    }),
    unnamed,
  ]);
});
