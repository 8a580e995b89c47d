/*
 * Checks the way of an order book from a raw frame to the prices users see: reading the snapshot,
 * projecting its Yes and No levels into a retail book, and deriving best prices, mids and marks
 * from it. Most frames are built with the two small helpers below, where the first list holds bids
 * and the second asks. In the buy half that means Yes levels first and No levels second. Levels
 * keep their own prices, while marks and lookups use the half-rupee ladder.
 */
import fc from 'fast-check';

import { parseOpinionBookSnapshot } from './bookSnapshot';
import {
  applyMarkPolicy,
  complementLimitPrice,
  fromUnifiedSnapshot,
  opinionBookFromNative,
  projectRetailFromContract,
  projectRetailFromSnapshot,
  resolveMarkForControl,
  retailQtyAtPrice,
  roundTick,
  unifiedBookMid,
} from './opinionBook';

const level = (price: string, totalQuantity: number) => ({ price, totalQuantity });
const side = (bids: [string, number][], asks: [string, number][] = []) => ({
  bids: bids.map(([price, qty]) => level(price, qty)),
  asks: asks.map(([price, qty]) => level(price, qty)),
});

test('prices snap to the half-rupee ladder and stay on it', () => {
  expect([5.26, 5.24, 0.1, 9.9].map(roundTick)).toEqual([5.5, 5, 0.5, 9.5]);
  // The complement is taken first and snapped afterwards: 10 − 6.30 = 3.70 gives 3.50, and 10 −
  // 6.25 = 3.75 is a half step that goes up to 4.00. Text without a number ends in the middle at
  // 5.00, but an empty text at 9.50.
  const complements = ['6.00', '6.30', '6.25', '0.2', '10.3', 'none', ''].map(complementLimitPrice);
  expect(complements).toEqual(['4.00', '3.50', '4.00', '9.50', '0.50', '5.00', '9.50']);
});

describe('reading the book of a frame', () => {
  test('keeps what can be read of each level', () => {
    // Only the first two levels survive. A null totalQuantity lets the next spelling count, but a
    // 0 is an answer: that level is dropped although its qty says 10. Empty prices and negative or
    // unreadable quantities drop out too.
    const bids = [
      { price: 5.5, qty: '10' },
      { price: '5.00', totalQuantity: null, total_quantity: 20 },
      { price: '4.50', totalQuantity: 0, qty: 10 },
      { price: '', qty: 5 },
      { price: '4.00', qty: -1 },
      { price: '3.50', qty: 'many' },
      null,
    ];
    const book = parseOpinionBookSnapshot({ buy: { bids, asks: 'none' }, seq: 'abc', ts: '0' }, 'M1');
    // An unreadable seq becomes 0 and asks that are no list become empty, without losing the rest
    // of the book.
    expect(book).toMatchObject({ marketNo: 'M1', seq: 0, matchEngineSeq: null });
    expect(book?.buy).toEqual(
      side([
        ['5.5', 10],
        ['5.00', 20],
      ]),
    );
    // A ts of 0 is replaced by the current time; the tolerance leaves room for a slow run.
    expect(Math.abs((book?.ts ?? 0) - Date.now())).toBeLessThan(5000);
  });

  // The market number in the second argument does not repair an empty marketNo, and neither does
  // market_no. A levels list rules the frame out even when a buy side is present.
  test.each([
    ['nothing', null],
    ['no side', { marketNo: 'M1' }],
    ['the flat form', { marketNo: 'M1', buy: {}, levels: [] }],
    ['an empty market number', { marketNo: '', market_no: 'M1', buy: {} }],
  ])('%s is no book', (_case, book) => {
    expect(parseOpinionBookSnapshot(book, 'M1')).toBeNull();
  });

  test('takes an indicative pair only as two texts', () => {
    const pairOf = (indicative: unknown) =>
      parseOpinionBookSnapshot({ marketNo: 'M1', unified: {}, ts: 0, indicative })?.indicative;
    expect(pairOf({ yes: '6.20', no: '3.80' })).toEqual({ yes: '6.20', no: '3.80' });
    expect(pairOf({ yes: 6.2, no: '3.80' })).toBeUndefined();
  });
});

describe('the book users trade against', () => {
  // The columns are the Yes level, the No level, the best price and quantity for buying each side,
  // and the spread, which is Yes plus No minus 10 and null unless both exist. A Yes bid of 6.00
  // offers No at 4.00, cheaper than the resting 4.50, with the bid's 100 shares. At 6.30 the
  // complement snaps to 3.50, and 6.30 + 3.50 = 9.80 does not cover the face value of 10, so the
  // resting 4.50 stays.
  test.each([
    ['nothing', [], [], ['5.00', 0], ['5.00', 0], null],
    ['only NO', [], ['4.50', 30], ['5.50', 0], ['4.50', 30], null],
    ['only YES', ['6.00', 100], [], ['6.00', 100], ['4.00', 100], null],
    ['minting is cheaper', ['6.00', 100], ['4.50', 30], ['6.00', 100], ['4.00', 100], 0.5],
    ['minting would not cover', ['6.30', 100], ['4.50', 30], ['6.30', 100], ['4.50', 30], 0.8],
    ['the resting NO is cheaper', ['6.00', 100], ['3.50', 30], ['6.00', 100], ['3.50', 30], -0.5],
  ])('best prices: %s', (_case, yes, no, buyYes, buyNo, spreadInr) => {
    // Turns an empty pair into no level at all, instead of a level with undefined price and
    // quantity.
    const top = (levels: unknown[]) => (levels.length > 0 ? [levels as [string, number]] : []);
    const book = projectRetailFromContract({ buy: side(top(yes), top(no)) });
    const { buyYes: bestYes, buyNo: bestNo } = book.bestExecutable;
    expect([bestYes.price, bestYes.qty]).toEqual(buyYes);
    expect([bestNo.price, bestNo.qty]).toEqual(buyNo);
    // toBe needs the exact number, so float noise must be gone: 6.3 + 4.5 − 10 is not exactly 0.8
    // in binary.
    expect(book.spreadInr).toBe(spreadInr);
  });

  // The random levels are neither sorted nor free of duplicate prices, so any sorting, merging or
  // snapping in the projection would fail here.
  test('holds every share of the depth book, in its order', () => {
    const levels = fc.array(
      fc.tuple(
        fc.integer({ min: 1, max: 999 }).map((paise) => (paise / 100).toFixed(2)),
        fc.integer({ min: 1, max: 1e6 }),
      ),
    );
    fc.assert(
      fc.property(levels, levels, (yes, no) => {
        const raw = { marketNo: 'M1', ts: 1, buy: side(yes, no) };
        const parsed = parseOpinionBookSnapshot(raw);
        const book = parsed && projectRetailFromSnapshot(parsed);
        expect(book?.yesLevels.map(({ price, qty }) => [price, qty])).toEqual(yes);
        expect(book?.noLevels.map(({ price, qty }) => [price, qty])).toEqual(no);
      }),
    );
  });

  test('finds shares by half rupees', () => {
    const book = projectRetailFromContract({
      buy: side([
        ['5.50', 7],
        ['5.55', 9],
      ]),
    });
    // 5.55 snaps to 5.50 and finds the 7 shares there; the 9 at 5.55 are not added.
    expect([retailQtyAtPrice(book, 'yes', 5.55), retailQtyAtPrice(book, 'no', 5.5)]).toEqual([7, 0]);
    expect(book.tick).toEqual({ min: 0.5, max: 9.5, step: 0.5 });
  });

  test('a hundred levels take well under a millisecond', () => {
    const levels = Array.from({ length: 25 }, (_, at): [string, number] => [
      (at / 4 + 0.5).toFixed(2),
      at + 1,
    ]);
    // Four lists of 25 levels make the hundred.
    const raw = { marketNo: 'M1', ts: 1, buy: side(levels, levels), sell: side(levels, levels) };
    const run = () => {
      const startMs = performance.now();
      const parsed = parseOpinionBookSnapshot(raw);
      if (parsed) projectRetailFromSnapshot(parsed);
      return performance.now() - startMs;
    };
    const timesMs = Array.from({ length: 300 }, run).sort((a, b) => a - b);
    // The middle of 300 sorted runs, so that slow first runs and single pauses don't decide.
    expect(timesMs[150]).toBeLessThan(0.5);
  });
});

test('the last trade is the mark, the book stands in for it', () => {
  const dbMark = { yes: '6.20', no: '3.80' };
  const bookIndicative = { yes: '5.00', no: '5.00' };
  const blank = { yes: ' ', no: '' };
  // toBe checks that the very object passed in comes back, not a copy.
  expect(applyMarkPolicy({ dbMark, bookIndicative })).toBe(dbMark);
  expect(applyMarkPolicy({ dbMark, bookIndicative, mode: 'book' })).toBe(bookIndicative);
  expect(applyMarkPolicy({ dbMark: blank, bookIndicative })).toBe(bookIndicative);
  // With no book to stand in, the blank mark is returned rather than null.
  expect(applyMarkPolicy({ dbMark: blank, bookIndicative: null })).toBe(blank);
});

test('the mid of a book', () => {
  // With both sides the middle, 5.55, snaps to 5.50. With one side alone its price stays as it is,
  // and only fromUnifiedSnapshot snaps it.
  expect(unifiedBookMid(side([['5.00', 1]], [['6.10', 1]]))).toBe(5.5);
  expect(unifiedBookMid(side([['5.55', 1]]))).toBe(5.55);
  expect(fromUnifiedSnapshot(side([['5.55', 1]]))).toEqual({ yes: '5.50', no: '4.50' });
  expect(fromUnifiedSnapshot(side([]))).toBeNull();
  const steer = (targetYesPrice: number) => resolveMarkForControl({ dbMid: 4, bookMid: 6, targetYesPrice });
  // Only a target above both mids yields the higher one. A target of 6 equals the book's mid and
  // still gives 4, so nearness does not decide.
  expect([7, 3, 5, 6].map(steer)).toEqual([6, 4, 4, 4]);
});

test('a book of the matching engine counts in paise', () => {
  const native = { bids: [{ priceTicks: 550, qty: 3 }], asks: [] };
  const book = opinionBookFromNative({
    marketNo: 'M1',
    seq: 4,
    ts: 9,
    contract: { buy: native, sell: native, unified: native },
  });
  // 550 paise become "5.50", and 3 × 5.50 gives the amount of 16.50.
  expect(book.buy.bids).toEqual([{ price: '5.50', totalQuantity: 3, totalAmount: '16.50' }]);
  expect(book.matchEngineSeq).toBeNull();
});
