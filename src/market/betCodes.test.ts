/*
 * Tests the money side of a bet and the reading of bet codes. `sizeStake` is checked with fixed
 * cases and then with random amounts, the settling functions with one table of codes and results.
 * In that table null stands for "cannot be settled", which differs from a lost bet, "no". Roulette
 * is checked pocket by pocket over the whole wheel.
 */
import fc from 'fast-check';

import { coerceCasinoStake } from '@/core/casinoStake';

import {
  chickenWinnerForSlug,
  coinTossWinnerForSlug,
  crashTargetMultiplier,
  crashWinnerForSlug,
  diceWinnerForSlug,
  flushWinnerForSlug,
  plinkoWinnerForSlug,
  roulettePocketColor,
  rouletteWinnerForSlug,
  sizeStake,
  wheelWinnerForSlug,
  zbWinnerForSlug,
} from './betCodes';
import { rupeesToMinor } from './money';

test('a saved stake is one of the chips', () => {
  // Only 100 survives here; 75, 0, the string "100" and a missing value all become 50.
  expect([100, 75, 0, '100', undefined].map(coerceCasinoStake)).toEqual([100, 50, 50, 50, 50]);
});

// In the first case 5000 paise at 430 each pay for 11.6 shares, so 11 are bought for 47.3 and pay
// 110, ten rupees a share. The cap of 5 cuts that to 21.5 and 50. In floating-point rupees 0.3 /
// 0.1 comes out just below 3 and would lose a share.
test.each([
  ['as many whole shares as it pays for', 50, 4.3, undefined, { shares: 11, cost: 47.3, payout: 110 }],
  ['no more than the house has', 50, 4.3, 5, { shares: 5, cost: 21.5, payout: 50 }],
  ['a cap of 0 is none', 50, 4.3, 0, { shares: 11, cost: 47.3, payout: 110 }],
  ['exactly used up, where rupees would fall short', 0.3, 0.1, null, { shares: 3, cost: 0.3, payout: 30 }],
  ['less than one share', 3, 4.3, undefined, null],
  ['a price under half a paisa', 50, 0.004, undefined, null],
  ['no price', 50, undefined, undefined, null],
  ['no stake', Number.NaN, 4.3, undefined, null],
])('a stake buys %s', (_case, stake, price, cap, sized) => {
  expect(sizeStake(stake, price, cap)).toEqual(sized);
});

test('a stake is never exceeded, and never buys a share too few', () => {
  // Whole paise turned into rupees: stakes run up to 2000 and prices up to 9.99.
  const minor = (max: number) => fc.integer({ min: 1, max }).map((paise) => paise / 100);
  fc.assert(
    fc.property(minor(200_000), minor(999), (stake, price) => {
      // Null means nothing was bought, so the whole stake counts as left over and must be less
      // than one price.
      const sized = sizeStake(stake, price) ?? { shares: 0, cost: 0 };
      // What is left must be at least 0 and less than one more share costs; together the two
      // bounds allow just one number of shares.
      const left = rupeesToMinor(stake) - rupeesToMinor(sized.cost);
      expect(left).toBeGreaterThanOrEqual(0);
      expect(left).toBeLessThan(rupeesToMinor(price));
    }),
  );
});

/**
 * Chosen to sit close to the limits: 8 runs beat 7.5, 2 singles miss 2.5, 3 dots just reach
 * `dotsMin`, and one four plus one six make two boundaries. It must stand above the table below,
 * whose results are computed while that table is built.
 */
const over = {
  runs: 8,
  fours: 1,
  sixes: 1,
  wickets: 0,
  singles: 2,
  twos: 0,
  dots: 3,
  extras: 0,
  runsLine: 7.5,
  singlesLine: 2.5,
  dotsMin: 3,
};

test.each([
  ['dice', diceWinnerForSlug('sum_eq_7', 7), 'yes'],
  ['dice', diceWinnerForSlug(' sum_gt_7 ', 7), 'no'],
  ['dice', diceWinnerForSlug('sum_lt_7', 6), 'yes'],
  ['dice, three digits', diceWinnerForSlug('sum_gt_123', 12), null],
  ['dice, not rolled yet', diceWinnerForSlug('sum_gt_7', undefined), null],
  ['coin', coinTossWinnerForSlug('coin_toss', 'heads'), 'yes'],
  ['coin on its edge', coinTossWinnerForSlug('coin_toss', 'edge'), null],
  ['coin side', coinTossWinnerForSlug('coin_heads', 'tails'), 'no'],
  ['coin, not tossed yet', coinTossWinnerForSlug('coin_tails', null), null],
  ['chicken', chickenWinnerForSlug('chicken_cross_3', 3), 'yes'],
  ['chicken that stayed', chickenWinnerForSlug('chicken_cross_10', 0), 'no'],
  ['chicken past the last lane', chickenWinnerForSlug('chicken_cross_11', 10), null],
  ['crash at once', crashWinnerForSlug('crash_gt_2x', 1), 'house'],
  ['crash just before', crashWinnerForSlug('crash_gt_2x', 1.99), 'no'],
  ['crash at the target', crashWinnerForSlug('crash_gt_1_5x', 1.5), 'yes'],
  ['crash, no code of it', crashWinnerForSlug('crash_gt_1.5x', 1), null],
  ['flush', flushWinnerForSlug('flush_pair', 'pair'), 'yes'],
  ['flush', flushWinnerForSlug('flush_flush', 'straight_flush'), 'no'],
  ['plinko, first bucket', plinkoWinnerForSlug('plinko_bucket_0', 0), 'yes'],
  ['plinko', plinkoWinnerForSlug('plinko_bucket_12', 1), 'no'],
  ['wheel', wheelWinnerForSlug('wheel_gold', 'gold'), 'yes'],
  ['wheel', wheelWinnerForSlug('wheel_gold', 'blue'), 'no'],
  ['wheel, no code of it', wheelWinnerForSlug('gold', 'gold'), null],
  ['over, above its line', zbWinnerForSlug('zb_runs_over', over), 'yes'],
  ['over, at least the dots', zbWinnerForSlug('zb_dots', over), 'yes'],
  ['over, below its line', zbWinnerForSlug('zb_singles', over), 'no'],
  ['over, two boundaries', zbWinnerForSlug('zb_two_boundaries', over), 'yes'],
  ['over, even runs', zbWinnerForSlug('zb_odd_runs', over), 'no'],
  ['over, a word of the language', zbWinnerForSlug('constructor', over), null],
])('%s settles to %p', (_case, result, side) => {
  expect(result).toBe(side);
});

test('every roulette bet wins on its own pockets and loses on 0', () => {
  // The pockets, 0 to 36, on which a bet wins.
  const wins = (bet: string) =>
    Array.from({ length: 37 }, (_, pocket) => pocket).filter(
      (pocket) => rouletteWinnerForSlug(`roulette_${bet}`, pocket) === 'yes',
    );
  const pairs = [
    ['red', 'black'],
    ['even', 'odd'],
    ['low', 'high'],
    ['1st_dozen', '2nd_dozen', '3rd_dozen'],
  ];
  // Joined and sorted, the bets of a group must give 1 to 36 once each, so they neither overlap
  // nor leave a gap, and none wins on 0.
  for (const bets of pairs) {
    const pockets = bets.flatMap(wins).sort((a, b) => a - b);
    expect(pockets).toEqual(Array.from({ length: 36 }, (_, at) => at + 1));
  }
  expect(wins('red').every((pocket) => roulettePocketColor(pocket) === 'red')).toBe(true);
  expect(rouletteWinnerForSlug('roulette_red', 0)).toBe('no');
  // Pocket 37 is not on the wheel and `zero` is not a bet of the table: both give null, not a
  // loss.
  expect(rouletteWinnerForSlug('roulette_red', 37)).toBeNull();
  expect(rouletteWinnerForSlug('roulette_zero', 0)).toBeNull();
});

test('a target reads its decimals behind the underscore', () => {
  expect(['crash_gt_2x', ' crash_gt_1_5x ', 'crash_gt_x', null].map(crashTargetMultiplier)).toEqual([
    2,
    1.5,
    null,
    null,
  ]);
});
