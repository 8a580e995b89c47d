/*
 * Checks how holdings in a yes/no market are valued and how cached answers are turned into the
 * context for that. Most valuation tests share one leg in market M1 and build a small context
 * around it, so their figures can be followed by hand. The pricing cases take away one source
 * after another until just the leg's own price is left. The others pin down which order row
 * belongs to a position, which wrappings of an answer are opened and what the signature text looks
 * like.
 */
import { emptyRetailBook } from './retailBook';
import type { LiveMarkSnapshot, MarketDetailPayload, PlaceOrderContext, RetailBook } from './types';
import {
  computeMarketAggregatedValue,
  computeOpenMarketAggregatedValue,
  computePositionMarketValue,
  groupPortfolioLegsByMarket,
  positionSide,
  sumOpenPositionValues,
} from './valuation';
import {
  buildValuationQuerySignature,
  findPlaceOrderPositionRow,
  legsForMarketSummary,
  unwrapMarketDetailQueryData,
  unwrapPlaceOrderContextQueryData,
  unwrapRetailOrderbookQueryData,
  type ValuationContext,
} from './valuationContext';

/**
 * Whatever is not held becomes an empty map, so a lookup for M1 misses there and moves on to
 * `cached`.
 */
function aContext(
  held: { detail?: MarketDetailPayload; retail?: RetailBook; order?: PlaceOrderContext } = {},
  cached?: ValuationContext,
): ValuationContext {
  const byMarket = <Value>(value: Value | undefined) => new Map(value === undefined ? [] : [['M1', value]]);
  return {
    detailByMarket: byMarket(held.detail),
    retailByMarket: byMarket(held.retail),
    placeOrderByMarket: byMarket(held.order),
    cached,
  };
}

/**
 * Five shares bought at 4 and priced at 4.2: 20 invested, 21 worth. No other source in the pricing
 * table says 4.2, so that result shows that the leg's own price was used.
 */
const leg = {
  marketNo: 'M1',
  outcomeId: 7,
  outcomeKey: 'yes',
  netShares: '5',
  avgCost: '4',
  currentPrice: '4.2',
};
/**
 * A null pair stays null, for a source that has nothing; an empty string inside a pair is one
 * missing side.
 */
const liveMark = (lastPrice: [string, string] | null, quote: [string, string] | null): LiveMarkSnapshot => ({
  marketNo: 'M1',
  lastPrice: lastPrice && { yes: lastPrice[0], no: lastPrice[1], tsUnix: 1 },
  quote: quote && { yes: quote[0], no: quote[1] },
  empty: true,
});

// A yes or no key beats the sign, in whatever case it is written. Without a key, zero shares still
// count as yes, but an unreadable count gives no.
test.each([
  [{ outcomeKey: 'NO', netShares: 5 }, 'no'],
  [{ netShares: -5 }, 'no'],
  [{ netShares: 'many' }, 'no'],
  [{ netShares: 0 }, 'yes'],
])('the side of %j is %s', (position, side) => {
  expect(positionSide(position)).toBe(side);
});

// The sources in falling precedence. A detail without prices does not fall through to the leg's
// 4.2: it counts as found and gives the even price of 5.
test.each([
  ['the detail', aContext({ detail: { yesRealtimePrice: '6' } }), null, 6],
  ['the cached detail', aContext({}, aContext({ detail: { yesRealtimePrice: '6' } })), null, 6],
  [
    'the detail brought forward',
    aContext({ detail: { yesRealtimePrice: '6' } }),
    liveMark(['7', '3'], null),
    7,
  ],
  ['a detail without prices is an even market', aContext({ detail: {} }), null, 5],
  ['the last price', aContext(), liveMark(['6.44', '3.56'], ['1', '9']), 6.4],
  ['the quote when the last price lacks a side', aContext(), liveMark(['6.44', ''], ['5.5', '4.5']), 5.5],
  ['the leg itself', aContext(), null, 4.2],
])('a share is valued by %s', (_case, context, snapshot, price) => {
  // Compared with a tolerance because the price is a quotient, the leg's value divided by its
  // shares.
  expect(computePositionMarketValue(leg, snapshot, context).currentPrice).toBeCloseTo(price, 10);
});

test('the order context has the fresher shares, the portfolio the side', () => {
  // Matches the leg by id, text '7' against number 7, although its key names the other side.
  const row = { outcomeId: '7', outcomeKey: 'no', netShares: 7, currentPrice: 3, costBasis: 20 };
  const value = computePositionMarketValue(
    leg,
    null,
    aContext({}, aContext({ order: { positions: [row] } })),
  );
  // 7 shares at 3 make 21, against the row's cost basis of 20. The leg's average cost would have
  // given 28 invested.
  expect(value).toEqual({
    side: 'yes',
    shares: 7,
    invested: 20,
    currentPrice: 3,
    unrealizedPnl: 1,
    marketValue: 21,
  });
});

test('values show in whole rupees, halves up', () => {
  const worth = (shares: number) =>
    computeMarketAggregatedValue('M1', [{ ...leg, netShares: shares, currentPrice: 0.5 }], null, aContext());
  // 2469 shares at 0.5 are 1234.5, which rounds up to 1235.
  expect([worth(2469).marketValue, worth(2468).marketValue]).toEqual([1235, 1234]);
  // The loss comes from the unrounded value: 1.5 - 12 = -10.5, and that is -87.5% of 12.
  expect(worth(3)).toMatchObject({
    shares: 3,
    invested: 12,
    unrealizedPnl: -10.5,
    returnPct: -87.5,
    side: 'yes',
  });
  expect(sumOpenPositionValues([leg, leg], [null, null], aContext())).toEqual({
    invested: 40,
    currentValue: 42,
  });
});

test('legs are grouped by market in order of appearance', () => {
  // Numbers are trimmed before grouping; the blank and the missing one join no group.
  const legs = ['B', ' A ', 'B', ' ', undefined].map((marketNo) => ({ marketNo }));
  const groups = [...groupPortfolioLegsByMarket(legs)].map(([marketNo, group]) => [marketNo, group.length]);
  expect(groups).toEqual([
    ['B', 2],
    ['A', 1],
  ]);
});

test('a market is valued by the legs of its order context, never by cached ones', () => {
  const order = { positions: [{ outcomeKey: 'yes', netShares: 9 }] };
  const others = [leg, { ...leg, marketNo: 'M2' }];
  expect(legsForMarketSummary(' M1 ', others, aContext({ order }))).toBe(order.positions);
  // The order rows sit in `cached` here, so the portfolio's own leg for M1 is used and the one for
  // M2 filtered out.
  expect(legsForMarketSummary('M1', others, aContext({}, aContext({ order })))).toEqual([leg]);
  expect(computeOpenMarketAggregatedValue('M1', others, null, aContext({ order })).shares).toBe(9);
});

describe('the row of the order context that belongs to a position', () => {
  // This row and the next share the key 'yes', so just the id or the sign can tell them apart.
  const long = { outcomeId: 1, outcomeKey: 'yes', netShares: 5 };
  const short = { outcomeId: 2, outcomeKey: 'yes', netShares: -5 };
  const other = { outcomeId: 3, outcomeKey: 'no', netShares: 5 };

  test.each([
    ['by id', { outcomeId: '2', netShares: 5 }, [long, short], short],
    ['by key and sign', { outcomeKey: 'YES', netShares: '-1' }, [long, short], short],
    ['by the only row of its sign', { netShares: -1 }, [long, short, other], short],
    ['by the only row', { netShares: -1 }, [long], long],
    [
      'not by the only row when that is the other side',
      { outcomeKey: 'yes', netShares: 5 },
      [other],
      undefined,
    ],
    ['not by a guess', { netShares: 1 }, [long, short, other], undefined],
    ['not by a count that is none', { outcomeKey: 'yes', netShares: 'x' }, [long, short], undefined],
  ])('%s', (_case, position, positions, row) => {
    // The empty outer list makes the lookup read the rows under `data`.
    expect(findPlaceOrderPositionRow(position, { data: { positions }, positions: [] })).toBe(row);
  });
});

test('cached answers are found in every wrapping', () => {
  const detail = { marketNo: 'M1' };
  for (const cached of [detail, { ok: true, data: detail }, { data: { data: detail } }]) {
    expect(unwrapMarketDetailQueryData(cached)).toBe(detail);
  }
  // Has a `data` field of its own, yet must be recognized as the book before anything looks inside
  // that field.
  const book = { ...emptyRetailBook(), ok: true, data: {} };
  expect(unwrapRetailOrderbookQueryData(book)).toBe(book);
  expect(unwrapRetailOrderbookQueryData({ ok: true, data: book })).toBe(book);
  const order = { ok: true, data: {}, positions: [] };
  expect(unwrapPlaceOrderContextQueryData(order)).toBe(order);
  expect(unwrapPlaceOrderContextQueryData({ data: order })).toBe(order);
  const readers = [
    unwrapMarketDetailQueryData,
    unwrapRetailOrderbookQueryData,
    unwrapPlaceOrderContextQueryData,
  ];
  expect(readers.map((unwrap) => unwrap(undefined) ?? unwrap({ data: [] }))).toEqual([null, null, null]);
});

test('the signature tells every valued figure', () => {
  const order = { ok: true, data: {}, positions: [{ outcomeId: 7, currentPrice: '6' }] };
  const details = [{ data: { marketNo: 'A', yesRealtimePrice: '6' } }];
  // Three sections: detail prices, indicative yes price, order rows. 'A=7:6:' is outcome id, price
  // and an absent key; a market without an answer keeps its place as 'B='.
  expect(buildValuationQuerySignature(['A', 'B'], details, [], [{ data: order }])).toBe(
    'A=6:|B=;;A=|B=;;A=7:6:|B=',
  );
});
