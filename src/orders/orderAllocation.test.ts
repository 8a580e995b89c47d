import { aFilledOrder, aLot } from '../../sandbox/samples/trading';
import { readPlaceOrderContextLots } from './acquisitionLots';
import { buildOrderDisplayMaps, consolidateExecutedSellRows, type OrderDisplayMaps } from './orderAllocation';

type Fields = Parameters<typeof aFilledOrder>[0];

/** The server says nothing of what is left, unless a test does. */
const UNTOLD = { availableShares: null, availableSharesAfterRestingSells: null };
const matched = (orderId: string, shares: number, fields: Fields = {}) =>
  aFilledOrder({ orderId, shares, matchedShares: shares, ...UNTOLD, ...fields });
const buy = (orderId: string, shares: number, fields?: Fields) => matched(orderId, shares, fields);
const sale = (orderId: string, shares: number, fields?: Fields) =>
  matched(orderId, shares, { tradeType: 2, ...fields });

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
  expect(seen(buildOrderDisplayMaps(orders, null, true))).toMatchObject({
    settledSellInvestedMap: { S: 80 },
    settledBuyInvestedMap: { A: 0, B: 30 },
    displayQtyMap: { A: 0, B: 5 },
  });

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
  expect(seen(buildOrderDisplayMaps(orders, [], false))).toMatchObject({
    remainingPositionMap: { A: 6 },
    availableToSellMap: { A: 3 },
    displayMatchedMap: { A: 6 },
    displayQtyMap: { A: 6 },
  });
});

test('a sale that names no buy takes from the oldest, unless the server tells what is left', () => {
  const orders = [sale('S', 7), buy('newer', 5), buy('older', 5)];
  const shown = (lots?: unknown[]) =>
    seen(buildOrderDisplayMaps(orders, readPlaceOrderContextLots({ lots }), false)).displayQtyMap;
  expect(shown()).toEqual({ older: 0, newer: 3 });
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
