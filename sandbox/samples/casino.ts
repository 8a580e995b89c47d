import { coerceCasinoMyRounds } from '@/api/casino';

import { GAMES } from '../casino/games';
import { sampleOf } from './sampleOf';

const ROUND = {
  roundNo: '102',
  opensAt: '2028-01-07T14:40:00.000Z',
  closesAt: '2028-01-07T14:40:55.000Z',
  seedHash: '5f1c',
};

/** The round that takes bets: number 102, open from 14:40:00 to 14:40:55. */
export const aRound = (fields: Partial<typeof ROUND> = {}) => ({ ...ROUND, ...fields });

/** The one before it, with what came out: `aRoundResult({ coinResult: 'heads' })`. */
export const aRoundResult = <Outcome extends object>(
  outcome: Outcome,
  fields: Partial<typeof ROUND> = {},
) => ({
  ...ROUND,
  roundNo: '101',
  opensAt: '2028-01-07T14:39:00.000Z',
  closesAt: '2028-01-07T14:39:55.000Z',
  serverSeed: '9ab3',
  ...outcome,
  ...fields,
});

/** The document of one of the eight tables, with the questions that the servers ask there. */
export function aTableDocument(game: string, outcome: object, fields: object = {}) {
  const table = GAMES.find((one) => one.game === game)!;
  const lastRound = aRoundResult({ ...table.roundDetails?.(101), ...outcome });
  return {
    game,
    displayName: table.displayName,
    roundSeconds: table.bettingSec + table.intervalSec,
    bettingSeconds: table.bettingSec,
    intervalSeconds: table.intervalSec,
    questions: table.questions(102).map(({ slug, title, chance, details }) => {
      return { slug, title, fairYes: Number((chance * 10).toFixed(2)), ...details };
    }),
    ...table.details,
    currentRound: { ...aRound(), ...table.roundDetails?.(102) },
    lastRound,
    recent: [lastRound],
    ...fields,
  };
}

const BET = {
  slug: 'sum_gt_7',
  side: 'yes',
  shares: 11,
  status: 'filled',
  fillPrice: '4.42',
  cost: '48.62',
  payout: null,
};
export const aTableBet = sampleOf(BET, (row) => aMyRound({ bets: [row] }).bets[0]);

const MY_ROUND = {
  roundNo: '102',
  dieA: null,
  dieB: null,
  sum: null,
  settledAt: null,
  bets: [BET],
};
/** A round that the user has bet on and that is not over yet. */
export const aMyRound = sampleOf(MY_ROUND, (row) => coerceCasinoMyRounds({ data: [row] }).data[0]);

const OVER = {
  roundNo: '90001107',
  opensAt: '2028-01-07T14:40:00.000Z',
  closesAt: '2028-01-07T14:40:36.000Z',
  over: 7,
  matchId: '90001',
  inning: 1,
  runsLine: 7.5,
  singlesLine: 2.5,
  dotsMin: 3,
  balls: [] as { label: string; runs: number }[],
  settled: false,
};
/** The seventh over of a match, which takes bets while the sixth is bowled. */
export const anOver = (fields: Partial<typeof OVER> = {}) => ({ ...OVER, ...fields });
