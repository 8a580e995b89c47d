/*
 * Checks how the phone's notes of a bet and the server's list of the same bets become one figure
 * for stakes, winnings and the notes themselves. Most tests share one noted bet on round 101 and
 * build server rows that match it, lag behind it or go beyond it. The last table checks which game
 * a bet key belongs to.
 */
import type { CasinoMyBet, CasinoMyRound } from '@/api/casino';
import { diceWinnerForSlug } from '@/market/betCodes';

import { questionOutcome } from './ownOutcome';
import { gameOfSlug, roundInvested, settledRound, slugOfBetKey, withLaterFills } from './roundResults';

/**
 * A winning share pays 10 rupees, so 5 shares give the payout of 50.
 */
const ledger = { '101:sum_gt_7:yes': { side: 'yes', shares: 5, cost: 21.5, payout: 50 } } as const;
const bet: CasinoMyBet = {
  slug: 'sum_gt_7',
  side: 'yes',
  shares: 5,
  status: 'filled',
  fillPrice: '4.30',
  cost: '21.50',
  payout: null,
};
/**
 * An empty object adds the default bet unchanged; no argument at all gives a row without bets.
 */
const row = (...bets: Partial<CasinoMyBet>[]): CasinoMyRound => ({
  roundNo: '101',
  dieA: null,
  dieB: null,
  sum: null,
  settledAt: null,
  bets: bets.map((more) => ({ ...bet, ...more })),
});

test('the phone and the server speak of the same bets, so that none counts twice', () => {
  const costs = (server: CasinoMyRound | null) => roundInvested('101', ledger, server).costs;
  // 12 + 9.50 equals the noted 21.50; adding list and note together would give 43.
  expect(costs(row({ cost: '12.00' }, { cost: '9.50' }))).toEqual({ 'sum_gt_7:yes': 21.5 });
  expect(costs(row({ cost: '12.00' }))).toEqual({ 'sum_gt_7:yes': 21.5 });
  // 20 + 10 = 30 exceeds the noted 21.50, and the NO bet is known from the server's list alone.
  expect(costs(row({ cost: '20' }, { cost: '10' }, { side: 'no', cost: '4' }))).toEqual({
    'sum_gt_7:yes': 30,
    'sum_gt_7:no': 4,
  });
  expect(roundInvested('102', ledger, null).total).toBe(0);
});

describe('what a round brought', () => {
  const settle = (sum: number, server: CasinoMyRound | null, bets = ledger) =>
    settledRound({ roundNo: '101' }, (slug) => diceWinnerForSlug(slug, sum), server, bets);

  // A sum of 8 makes YES win, 6 makes it lose. In the partly told case the listed 8.60 is below
  // the noted 21.50, so the note replaces it; '0.00' doesn't count as paid while the status is not
  // settled, and 5 × 10 = 50 stays pending.
  test.each([
    ['a win that the server has not told yet', 8, null, { won: 50, staked: 21.5, pending: true }],
    [
      'a win of which the server has told only a part, unpaid',
      8,
      row({ shares: 2, cost: '8.60', payout: '0.00' }),
      { won: 50, staked: 21.5, pending: true },
    ],
    [
      'a paid win, less its fees',
      8,
      row({ status: 'settled', payout: '48.00' }),
      { won: 48, staked: 21.5, pending: false },
    ],
    [
      'two paid bets on one question',
      8,
      row({ status: 'settled', payout: '48.00' }, { status: 'settled', cost: '8.60', payout: '19.20' }),
      { won: 67.2, staked: 30.1, pending: false },
    ],
    ['a loss', 6, null, { won: 0, staked: 21.5, pending: false }],
  ])('%s', (_what, sum, server, result) => {
    expect(settle(sum, server)).toEqual({ roundNo: '101', ...result });
  });

  test('each question tells what its own bets brought', () => {
    const bets = {
      yes: ledger['101:sum_gt_7:yes'],
      no: { side: 'no', shares: 2, cost: 11, payout: 20 },
    } as const;
    const outcome = (wins: 'yes' | 'no') =>
      questionOutcome(
        (_round, _slug, side) => bets[side],
        { roundNo: '101' },
        'sum_gt_7',
        () => wins,
      );
    // Both sides count as staked, 21.50 + 11 = 32.50, whichever wins.
    expect([outcome('yes'), outcome('no')]).toEqual([
      { staked: 32.5, won: 50 },
      { staked: 32.5, won: 20 },
    ]);
  });

  test('nothing without a bet', () => {
    expect(settledRound({ roundNo: '102' }, () => 'yes', null, ledger)).toBeNull();
  });
});

test('what is filled after the first answer joins the bet', () => {
  const filled = withLaterFills(ledger, row({}, { shares: 4, cost: '17.20' }));
  // The list holds 5 + 4 = 9 shares for 21.50 + 17.20, and replaces the note instead of being
  // added to it.
  expect(filled['101:sum_gt_7:yes']).toEqual({ side: 'yes', shares: 9, cost: 38.7, payout: 90 });
  // With nothing new the very same object comes back, not a copy.
  expect(withLaterFills(ledger, row())).toBe(ledger);
});

test.each([
  ['dice', 'sum_eq_7'],
  ['coin_toss', 'coin_toss'],
  ['coin_toss', 'coin'],
  ['coin_toss', 'coin_heads'],
  ['flush', 'flush_pair'],
  ['roulette', 'roulette_red'],
  ['crash', 'crash_gt_1_5x'],
  ['wheel', 'wheel_gold'],
  ['chicken', 'chicken_cross_3'],
  ['plinko', 'plinko_bucket_4'],
  ['zorbat', 'zb_wicket'],
  ['', 'coins'],
  ['', 'sum_ge_7'],
])('"%s" has the question %s', (game, slug) =>
  expect(gameOfSlug(slugOfBetKey(`101:${slug}:yes`))).toBe(game),
);
