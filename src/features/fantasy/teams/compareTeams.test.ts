/*
 * Checks the grouping, sums and lead of two teams on a small pool where everyone has 45 points, so
 * a sum tells which multipliers went into it.
 */
import type { FantasyPlayer, FantasyTeamRules } from '../data/players';
import { compareLead, compareTeams } from './compareTeams';

const RULES = { captainMultiplier: 2, viceCaptainMultiplier: 1.5 } as FantasyTeamRules;
/**
 * Only 'c' gets another role, which shows that the rows are sorted by role.
 */
const player = (pid: string, role = 'BAT') => [pid, { pid, role, points: 45 } as FantasyPlayer] as const;
const POOL = new Map([player('a'), player('b'), player('c', 'WK'), player('d'), player('e'), player('f')]);

test('each player counts once for each team, and what is missing is left blank', () => {
  // 'gone' is in both lineups but not in the pool: it gets no row and counts as one missing
  // player.
  const mine = { lineup: ['a', 'b', 'c', 'd', 'gone'], captainPid: 'a', viceCaptainPid: 'b' };
  const theirs = { lineup: ['d', 'a', 'e', 'gone'], captainPid: 'd', viceCaptainPid: 'e' };
  const compared = compareTeams(mine, theirs, POOL, RULES);
  // 45 × 2 is 90; 45 × 1.5 is 67.5, counted as 67.
  expect(compared.leaders).toMatchObject({ mine: 90 + 67, theirs: 90 + 67 });
  expect(compared.different.rows.map((row) => [row.mine?.player.pid, row.theirs?.player.pid])).toEqual([
    ['c', 'a'],
    ['d', undefined],
  ]);
  expect(compared.common.rows).toEqual([]);
  // Mine is 157 for the leaders and 45 each for 'c' and 'd'; theirs is 157 and 45 for 'a'.
  expect(compared.totals).toEqual({ mine: 247, theirs: 202 });
  expect(compared.missing).toBe(1);
});

test('a lead below half a hundredth is none', () => {
  expect(compareLead(0.1 + 0.2, 0.3)).toEqual({ side: 'level', by: 0 });
  expect(compareLead(299, 300)).toEqual({ side: 'theirs', by: 1 });
});
