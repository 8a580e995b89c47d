/*
 * Checks `bestReturn` against a table of bets: each case maps `slug:side` to a payout, null for an
 * unknown one, and gives the largest sum that a single end of the round can bring. Some bets can
 * win together and others exclude each other, so neither adding up all payouts nor taking just the
 * largest would pass.
 */
import type { TradeSide } from '@/market/types';

import { bestReturn } from './bestReturn';

/**
 * A bet against each of the nine buckets: wherever the ball falls, one loses and eight win, so 80
 * comes back and not 90.
 */
const BUCKETS = Array.from({ length: 9 }, (_, bucket) => [`plinko_bucket_${bucket}:no`, 10]);
/**
 * Bets against all five win together only if a round can end with none of these hands, hence 5 ×
 * 10 = 50.
 */
const HANDS = ['pair', 'flush', 'straight', 'three_of_a_kind', 'straight_flush'];

// On a total of 12, 'sum_gt_11' and 'sum_gt_7' win together: 300 + 20 = 320, which beats the 310
// for a total below 7.
test.each<[string, Record<string, number | null>, number]>([
  ['dice: above, below and exactly', { 'sum_gt_7:yes': 110, 'sum_lt_7:yes': 110, 'sum_eq_7:yes': 270 }, 270],
  ['dice: two that both win on 12', { 'sum_gt_11:yes': 300, 'sum_gt_7:yes': 20, 'sum_lt_7:yes': 310 }, 320],
  ['dice: two that both win on 2', { 'sum_eq_2:yes': 300, 'sum_gt_7:no': 20, 'sum_gt_7:yes': 310 }, 320],
  ['chicken: so far, but no further', { 'chicken_cross_3:yes': 40, 'chicken_cross_4:no': 30 }, 70],
  ['chicken: no lane, or all of them', { 'chicken_cross_1:no': 50, 'chicken_cross_10:yes': 90 }, 90],
  ['plinko: the first and the last bucket', { 'plinko_bucket_0:yes': 50, 'plinko_bucket_8:yes': 90 }, 90],
  ['plinko: the ball must fall somewhere', Object.fromEntries(BUCKETS), 80],
  [
    'roulette: red and black',
    { 'roulette_red:yes': 50, 'roulette_black:yes': 20, 'roulette_odd:yes': 20 },
    70,
  ],
  ['roulette: neither, on 0', { 'roulette_red:no': 20, 'roulette_black:no': 20, 'roulette_odd:yes': 10 }, 40],
  ['wheel: two colours', { 'wheel_gold:yes': 90, 'wheel_blue:yes': 20, 'wheel_green:no': 10 }, 100],
  ['cards: two hands', { 'flush_pair:yes': 50, 'flush_straight_flush:yes': 90 }, 90],
  ['cards: no hand at all', Object.fromEntries(HANDS.map((hand) => [`flush_${hand}:no`, 10])), 50],
  [
    'a question that only the server knows comes on top, with its better side',
    {
      'roulette_even_odd:yes': 20,
      'roulette_even_odd:no': 30,
      'roulette_red:yes': 50,
      'roulette_black:yes': 5,
    },
    80,
  ],
  [
    'a hand that only the server knows',
    { 'flush_pair:yes': 50, 'flush_flush:yes': 20, 'flush_new:yes': 40 },
    90,
  ],
  ['a bet whose shares nobody told', { 'sum_between:yes': null, 'sum_gt_7:yes': 20, 'sum_lt_7:yes': 10 }, 20],
  ['coin toss: both sides', { 'coin_toss:yes': 90, 'coin_toss:no': 10 }, 90],
  ['an over: all questions', { 'zb_six:yes': 40, 'zb_wicket:yes': 60, 'zb_wicket:no': 10 }, 100],
])('%s', (_case, payouts, back) => {
  const bets = Object.entries(payouts).map(([key, payout]) => {
    const [slug = '', side] = key.split(':');
    return { slug, side: side as TradeSide, payout };
  });
  expect(bestReturn(bets)).toBe(back);
});
