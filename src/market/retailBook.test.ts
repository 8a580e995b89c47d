/*
 * Checks which order book wins when a held one meets a live snapshot, and how quotes, levels and
 * profits are worked out. The three shared books differ in depth: empty has none, shown has levels
 * but nothing to buy at once, and tradable has both. Where toBe is used, the very same object has
 * to come back, not just an equal copy.
 */
import { parseOpinionBookSnapshot } from './bookSnapshot';
import { RETAIL_TICK } from './money';
import {
  bookDisplayHasDepth,
  emptyBookDisplay,
  emptyRetailBook,
  indicativePriceForSide,
  mergeRetailBooks,
  mergeRetailIndicativeQuote,
  nativeRestingLevels,
  profitInr,
  resolveDetailRetailBook,
} from './retailBook';
import type { MarketLiveSnapshot, RetailBook } from './types';

const levels = [{ price: '6.00', qty: 10 }];
const empty = emptyRetailBook();
/** Has levels, but nothing can be bought at once. */
const shown: RetailBook = { ...empty, yesLevels: levels };
const tradable: RetailBook = {
  ...shown,
  bestExecutable: { ...empty.bestExecutable, buyYes: { price: '6.00', qty: 10 } },
};
const policy = { maxIndicativeSpread: 2 };

/**
 * The bids become the depth book. The given fields are spread last and override the defaults,
 * which is how a test adds a retail book or marks the snapshot as empty.
 */
function aSnapshot(fields: Partial<MarketLiveSnapshot>, bids: unknown[] = []): MarketLiveSnapshot {
  const book = parseOpinionBookSnapshot({ marketNo: 'M1', ts: 1, buy: { bids } });
  if (!book) throw new Error('no book');
  const rest = { quote: null, trades: [], lastPrice: null, empty: false };
  return { v: 1, marketNo: 'M1', seq: 1, ts: 1, book, ...rest, ...fields };
}

describe('a snapshot with its own retail book', () => {
  const resolve = (cached: RetailBook | null, retail: RetailBook) =>
    resolveDetailRetailBook(cached, aSnapshot({ retail }));

  // The held book survives only when both have depth and it alone can be bought from; an empty
  // retail book therefore still replaces a tradable one.
  test.each([
    ['wins with more to trade', shown, tradable, tradable],
    ['wins among equals', { ...tradable, spreadInr: 1 }, tradable, tradable],
    ['wins without any depth', tradable, empty, empty],
    ['wins over nothing', null, shown, shown],
    ['loses when only the held one can be traded against', tradable, shown, tradable],
  ])('%s', (_case, cached, retail, winner) => {
    expect(resolve(cached, retail)).toEqual(winner);
  });

  test('takes the spread policy along, and its quote for a mark', () => {
    // YES is rounded to 6.46 first, and NO is what that leaves of 10.
    const quote = { yes: '6.456', no: '' };
    const book = resolveDetailRetailBook(
      { ...shown, spreadPolicy: policy },
      aSnapshot({ retail: tradable, quote }),
    );
    expect(book).toMatchObject({ spreadPolicy: policy, indicative: { yes: '6.46', no: '3.54' } });
  });
});

describe('a snapshot with a depth book alone', () => {
  const depth = [{ price: '5.50', totalQuantity: 7 }];
  const quote = { yes: '6', no: '4' };
  const held = { ...shown, spreadPolicy: policy };

  test('wins with depth, loses without, and gives its quote when nobody has any', () => {
    // Live levels outrank the quote, so it is not laid over the book and indicative stays null.
    const withDepth = resolveDetailRetailBook(held, aSnapshot({ quote }, depth));
    expect(withDepth).toMatchObject({
      yesLevels: [{ price: '5.50', qty: 7 }],
      spreadPolicy: policy,
      indicative: null,
    });
    expect(resolveDetailRetailBook(held, aSnapshot({ quote }))).toBe(held);
    expect(resolveDetailRetailBook(null, aSnapshot({ quote })).indicative).toEqual({
      yes: '6.00',
      no: '4.00',
    });
  });

  test('takes the marks of the detail', () => {
    // The key matches in capitals too, and the mark reaches the book as text.
    const outcomes = [{ outcomeKey: 'YES', realtimePrice: 6.2 }];
    const book = resolveDetailRetailBook(null, aSnapshot({}, depth), { outcomes });
    expect(book.indicative?.yes).toBe('6.2');
  });
});

test('an empty snapshot leaves the held book, yet lends its display', () => {
  const retailDisplay = emptyBookDisplay();
  // One quantity above 0 gives the display depth; without it the display would not be attached to
  // the held book.
  retailDisplay.no.summary.bestBuy.qty = 3;
  const snapshot = aSnapshot({ empty: true, retail: tradable, retailDisplay });
  expect(resolveDetailRetailBook(shown, snapshot)).toEqual({ ...shown, display: retailDisplay });
  expect(resolveDetailRetailBook(null, null)).toEqual(empty);
  expect(bookDisplayHasDepth(emptyBookDisplay())).toBe(false);
});

test('merging prefers the book one can trade against and always steps as orders do', () => {
  const ofLibrary = { ...shown, tick: { min: 0.5, max: 9.5, step: 0.5 } };
  expect(mergeRetailBooks(tradable, shown)).toBe(tradable);
  expect(mergeRetailBooks(shown, tradable)).toBe(tradable);
  // Neither can be bought from, so the second wins although only the first has levels.
  expect(mergeRetailBooks(shown, empty)).toBe(empty);
  // A book with another tick comes back as a copy that has the order tick.
  expect(mergeRetailBooks(ofLibrary, null)).toEqual({ ...shown, tick: RETAIL_TICK });
  expect(mergeRetailBooks(null, undefined)).toEqual(empty);
});

// A YES of 12 is capped at 9.99, which leaves 0.01 for NO. Without a readable YES the book stays
// unmarked, even though NO says 4.
test.each([
  ['12', '', { yes: '9.99', no: '0.01' }],
  ['6', 'none', { yes: '6.00', no: '4.00' }],
  [' ', '4', null],
  ['none', '4', null],
])('the quote %p / %p marks the book with %p', (yes, no, indicative) => {
  expect(mergeRetailIndicativeQuote(empty, { yes, no }).indicative).toEqual(indicative);
});

test('levels made from the other side do not rest here', () => {
  const resting = { price: '6.00', qty: 1, source: 'book' };
  // The first is dropped for its source, whatever the letter case, the second for having no
  // quantity.
  const others = [
    { price: '5.00', qty: 2, source: 'Complement' },
    { price: '5.50', qty: 0 },
  ];
  expect(nativeRestingLevels([resting, ...others])).toEqual([resting]);
  expect(nativeRestingLevels(undefined)).toEqual([]);
});

test('the price to show for a side', () => {
  const marked = { ...empty, indicative: { yes: '6.204', no: '' } };
  // One book for each step of the fallback: the price to buy at, the mark rounded to 6.2, then the
  // caller's 5.1.
  const prices = [tradable, marked, empty].map((book) => indicativePriceForSide(book, 'yes', 5.1));
  expect(prices).toEqual([6, 6.2, 5.1]);
  // Three shares return 30 and cost 12.90.
  expect(profitInr(3, 4.3)).toBe(17.1);
});
