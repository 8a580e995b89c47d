/*
 * Pins down how a user's rows in one market are summed: the amounts, the price each share is
 * valued at, the side held and the rounding. Most cases use one small row with figures worked out
 * by hand, often yesLeg with its 10 shares bought at 5. The last test sends arbitrary rows through
 * the same sum and checks only how the figures relate.
 */
import fc from 'fast-check';

import { type MarketMarks, summarizeMarketPositions } from './positionSummary';
import { emptyRetailBook } from './retailBook';
import type { PortfolioPosition, RetailBook } from './types';

const nothing = {
  qty: 0,
  invested: 0,
  currentValue: 0,
  unrealizedPnL: 0,
  realizedPnL: 0,
  totalPnL: 0,
  returnPct: 0,
  side: null,
};

const book: RetailBook = { ...emptyRetailBook(), indicative: { yes: '6.20', no: '' } };
const yesLeg = { outcomeKey: 'YES', netShares: '10', avgCost: '5' };

test('no rows, no figures', () => {
  expect(summarizeMarketPositions([])).toEqual(nothing);
});

test('a holding of NO shares', () => {
  // The sign of the shares is dropped: 5 × 4 = 20 paid and 5 × 3.5 = 17.5 now, a loss of 2.5,
  // which is 12.5% of 20.
  const leg = { outcomeKey: 'no', netShares: -5, avgCost: 4 };
  expect(summarizeMarketPositions([leg], null, { yesPrice: 6.5, noPrice: 3.5 })).toEqual({
    ...nothing,
    qty: 5,
    invested: 20,
    currentValue: 17.5,
    unrealizedPnL: -2.5,
    totalPnL: -2.5,
    returnPct: -12.5,
    side: 'no',
  });
});

// Ten shares are held in each case, so the last column is ten times the mark that was picked; 10 −
// 2.25 = 7.75 gives 77.5.
test.each<[string, PortfolioPosition, RetailBook | null, MarketMarks | null, number]>([
  ['the mark of the market', { ...yesLeg, currentPrice: 4 }, book, { yesPrice: 6.5 }, 65],
  ['what NO leaves of 10 rupees', yesLeg, book, { noPrice: 2.25 }, 77.5],
  [
    'its own price when the market has 0',
    { ...yesLeg, currentPrice: 4 },
    book,
    { yesPrice: 0, noPrice: 10 },
    40,
  ],
  ['its own price when the market has none', { ...yesLeg, currentPrice: 4 }, book, { yesPrice: -1 }, 40],
  ['the mark of the book', yesLeg, book, null, 62],
  ['what YES leaves in the book', { ...yesLeg, outcomeKey: 'no' }, book, null, 38],
  ['nothing when a book holds nothing', yesLeg, emptyRetailBook(), null, 0],
  [
    'only its own price for a draw',
    { ...yesLeg, outcomeKey: 'draw', currentPrice: '3' },
    book,
    { yesPrice: 6 },
    30,
  ],
])('a share is worth %s', (_case, leg, inBook, marks, value) => {
  expect(summarizeMarketPositions([leg], inBook, marks).currentValue).toBe(value);
});

test('a closed row brings its returns and is measured by its own cost', () => {
  // Nothing is held, so the cost stays out of invested and serves only as the base of the return:
  // 3 / 12 is 25%.
  const closed = { netShares: 0, costBasis: 12, realizedPnl: 3, outcomesHeld: 4 };
  expect(summarizeMarketPositions([closed])).toMatchObject({
    qty: 4,
    invested: 0,
    totalPnL: 3,
    returnPct: 25,
  });
});

test('a paid amount of 0 falls back to shares and average', () => {
  // totalInvested is present, so the 99 is not consulted; the cost becomes 10 × 5.
  const leg = { ...yesLeg, totalInvested: '0', costBasis: 99 };
  expect(summarizeMarketPositions([leg]).invested).toBe(50);
});

test('the side held', () => {
  const noLeg = { ...yesLeg, outcomeKey: 'no' };
  // A row's own side settles the answer at once, which is why the third case is yes despite the NO
  // shares after it.
  const sides = [
    [yesLeg],
    [yesLeg, noLeg],
    [{ side: 'yes' as const }, noLeg],
    [{ outcomeKey: 'yes', netShares: 0 }],
  ];
  expect(sides.map((rows) => summarizeMarketPositions(rows).side)).toEqual(['yes', 'mixed', 'yes', null]);
});

test('the figures a user sees add up to the paisa', () => {
  const figure = fc.oneof(
    fc.integer({ min: -1e6, max: 1e6 }).map((n) => n / 1000),
    fc.constant(null),
    fc.string(),
  );
  const leg = fc.record({
    outcomeKey: fc.constantFrom('yes', 'no', 'draw'),
    netShares: figure,
    avgCost: figure,
    costBasis: figure,
    currentPrice: figure,
    realizedPnl: figure,
  });
  // Compared as whole paise, because decimal rupees can differ in their last binary digits.
  const paise = (rupees: number) => Math.round(rupees * 100);
  fc.assert(
    fc.property(fc.array(leg), (legs) => {
      const sum = summarizeMarketPositions(legs, book);
      expect(paise(sum.unrealizedPnL)).toBe(paise(sum.currentValue) - paise(sum.invested));
      expect(paise(sum.totalPnL)).toBe(paise(sum.unrealizedPnL) + paise(sum.realizedPnL));
    }),
  );
});
