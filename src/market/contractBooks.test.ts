/*
 * Checks what can be bought on each side of a market and how sells from other sources join the
 * book. The columns are built from resting levels and displayed asks, with a buyer of one side
 * read as an offer of the other at 10 minus the price. Further tests turn the user's open orders
 * and a live contract book into sells by side, and then merge such sells into a book's asks
 * without repeating a price.
 */
import { aRetailBook } from '../../sandbox/samples/markets';
import { anOrder } from '../../sandbox/samples/trading';
import {
  dualColumnBookRows,
  dualColumnQtyAtPrice,
  emptyContractOrderBook,
  nativeSellsFromContractBook,
  nativeSellsFromOpenOrders,
  withNativeSellAsks,
} from './contractBooks';
import { emptyBookDisplay, emptyRetailBook } from './retailBook';
import type { BookDisplayRow, RetailBook } from './types';

const level = (price: string, qty: number, source?: string) => ({ price, qty, source });
const ask = (price: string, qty: number, more: Partial<BookDisplayRow> = {}) => ({ price, qty, ...more });

interface Book extends Partial<Pick<RetailBook, 'yesLevels' | 'noLevels'>> {
  yesAsks?: BookDisplayRow[];
  noAsks?: BookDisplayRow[];
}

/**
 * The display stays undefined unless asks are given, so cases with levels alone also cover a book
 * without one.
 */
function aBook({ yesAsks, noAsks, ...levels }: Book): RetailBook {
  const { yes, no, ...display } = emptyBookDisplay();
  const sides = { yes: { ...yes, asks: yesAsks ?? [] }, no: { ...no, asks: noAsks ?? [] } };
  return {
    ...emptyRetailBook(),
    ...levels,
    display: yesAsks || noAsks ? { ...display, ...sides } : undefined,
  };
}

const yesColumn = (book: Book) => dualColumnBookRows(aBook(book), 'yes').map((row) => [row.price, row.qty]);

// A NO buyer at 3.40 gives YES at 10 - 3.40 = 6.60, and "3.40" and "3.4" add up under one key.
// Levels and asks at one price are not added, since they may be the same shares: 100 and 30 give
// 100. The last case needs sorting by number, for as text "10.00" would come before "9.50".
test.each<[string, Book, [price: string, qty: number][]]>([
  ['a buyer of NO leaves YES for the rest of 10', { noLevels: [level('3.40', 100)] }, [['6.60', 100]]],
  ['one price written twice', { noLevels: [level('3.40', 60), level('3.4', 40)] }, [['6.60', 100]]],
  ['a level that stands for orders of the other side', { noLevels: [level('3.4', 9, 'Complement')] }, []],
  [
    'a NO price at which NO is also for sale',
    { noLevels: [level('3.40', 100)], noAsks: [ask('3.40', 5)] },
    [],
  ],
  [
    'sellers and buyers who may be the same shares',
    { noLevels: [level('3.40', 100)], yesAsks: [ask('6.60', 30)] },
    [['6.60', 100]],
  ],
  [
    'sellers of whom the levels know more',
    { yesLevels: [level('7.00', 50)], yesAsks: [ask('7.00', 30)] },
    [['7.00', 50]],
  ],
  [
    'rows that are nobody’s order to sell',
    { yesAsks: [ask('6', 9, { route: 'mint' }), ask('6', 9, { kind: 'bid' }), ask('6', 0)] },
    [],
  ],
  [
    'the cheapest first, by number',
    { noLevels: [level('0', 1), level('0.5', 2)] },
    [
      ['9.50', 2],
      ['10.00', 1],
    ],
  ],
])('what YES can be bought for: %s', (_case, book, rows) => {
  expect(yesColumn(book)).toEqual(rows);
});

test('the shares at a price', () => {
  const book = aRetailBook(); // a NO buyer at 3.75, a YES buyer at 6.15
  // The NO buyer at 3.75 offers YES at 6.25, and 6.254 is less than half a paisa away. The 6.2
  // below is too far from it and finds nothing.
  expect(dualColumnQtyAtPrice(book, 'yes', 6.254)).toBe(100);
  expect(dualColumnQtyAtPrice(book, 'no', 3.85)).toBe(100);
  expect(dualColumnQtyAtPrice(book, 'yes', 6.2)).toBe(0);
});

const aSell = (fields: object = {}) => anOrder({ tradeType: 2, limitPrice: '6.50', ...fields });
/**
 * These have no keys, so position decides: 7 is YES and 8 is NO.
 */
const OUTCOMES = [{ id: 7 }, { id: 8 }];

// The sums rest on the sample order's 10 shares: 10 + 4 = 14 at one price, and 10 - 3 matched = 7
// where the rest isn't told. The id "8" is text and still finds the outcome numbered 8.
test.each([
  ['two at one price', [aSell(), aSell({ limitPrice: '6.5', remainingShares: 4 })], { yes: [['6.50', 14]] }],
  ['a buy, and a sell that is done', [anOrder(), aSell({ status: 3 })], {}],
  ['a market order, which has no price', [aSell({ limitPrice: null }), aSell({ limitPrice: '0' })], {}],
  ['a rest that isn’t told', [aSell({ remainingShares: null, matchedShares: '3' })], { yes: [['6.50', 7]] }],
  ['the second of two outcomes', [aSell({ outcomeKey: null, outcomeId: '8' })], { no: [['6.50', 10]] }],
  ['an outcome that nobody knows', [aSell({ outcomeKey: null, outcomeId: null })], {}],
])('the user’s own offers: %s', (_case, orders, sells) => {
  const { yes, no } = nativeSellsFromOpenOrders(orders, OUTCOMES);
  const rows = (side: typeof yes) => side.map(({ price, qty }) => [price, qty]);
  // Sides that a case leaves out are expected to be empty.
  expect({ yes: rows(yes), no: rows(no) }).toEqual({ yes: [], no: [], ...sells });
});

test('the sells of a live book: who sells YES stands in the asks, who sells NO in the bids', () => {
  const book = emptyContractOrderBook();
  book.sell = {
    asks: [{ price: 6.4, qty: 3 }],
    bids: [
      { price: 3.5, qty: 2 },
      { price: NaN, qty: 1 },
    ],
  };
  // NO sells keep their own price of 3.50 and are not turned into 6.50; the level without a real
  // price is dropped.
  const sells = nativeSellsFromContractBook(book);
  expect(sells).toEqual({ yes: [{ price: '6.40', qty: 3 }], no: [{ price: '3.50', qty: 2 }] });
});

test('sells join the asks of a book where nobody else sells at their price', () => {
  const book = aBook({ yesAsks: [ask('6.4', 5), ask('6.6', 9, { route: 'mint' })] });
  const sell = (price: string) => ({ price, qty: 2 });
  // The order to sell at 6.4 blocks 6.40, but the mint offer at 6.6 doesn't block 6.60. Once
  // added, the first 6.60 blocks the second, so its quantity stays 2.
  const merged = withNativeSellAsks(book, { yes: [sell('6.40'), sell('6.60'), sell('6.60')] });
  expect(merged.display?.yes.asks.map(({ price, qty }) => [price, qty])).toEqual([
    ['6.4', 5],
    ['6.6', 9],
    ['6.60', 2],
  ]);
  // With nothing to add the same object must come back, not an equal copy.
  expect(withNativeSellAsks(book, { yes: [], no: [] })).toBe(book);
  expect(withNativeSellAsks(emptyRetailBook(), { no: [sell('3.50')] }).display?.no.asks).toHaveLength(1);
});
