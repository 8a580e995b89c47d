/*
 * Checks that table money is written in rupees and paise, and that the winning totals of two dice
 * follow from a question's slug and side.
 */
import { diceOtherTotals, diceSideRange, formatDiceRupees } from './tableMoney';

test('money has paise only where there are some', () => {
  // 50 - 46.8 is not exactly 3.2 in floating point, and 0.999 must round up to a whole rupee.
  expect([50, 46.8, 50 - 46.8, 123456, 0.999].map(formatDiceRupees)).toEqual([
    '₹50',
    '₹46.80',
    '₹3.20',
    '₹1,23,456',
    '₹1',
  ]);
});

test.each([
  ['sum_gt_10', 'yes', { kind: 'range', from: 11, to: 12 }],
  ['sum_gt_11', 'yes', { kind: 'value', value: 12 }],
  ['sum_lt_7', 'no', { kind: 'range', from: 7, to: 12 }],
  ['sum_eq_7', 'no', { kind: 'not', value: 7 }],
  ['coin_toss', 'yes', null],
])('%s wins %s on its totals', (slug, side, range) => {
  expect(diceSideRange(slug, side)).toEqual(range);
});

test('all other totals stand in one or two runs', () => {
  expect([7, 2, 3, 11].map(diceOtherTotals)).toEqual(['2–6, 8–12', '3–12', '2, 4–12', '2–10, 12']);
});
