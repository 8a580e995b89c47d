/*
 * Turns a tennis score into a table ready for drawing: one column for each set, and two lines of
 * cells, player1's first. The columns are worked out before the lines, because counting the sets
 * won depends on which of them is a match tiebreak. Both lines walk the same sets in the same
 * order, so a cell and its column share an index.
 */
import type { TennisMatch, TennisSetScore } from '@/features/sports/matches/tennisMatch';

export interface TennisScoreboardColumn {
  set: number;
  /** A race to ten points that stands in for a pair's last set. */
  matchTiebreak: boolean;
  inPlay: boolean;
}

export interface TennisScoreboardCell {
  games: number;
  /** Only the loser's. */
  tiebreakPoints: number | null;
  ahead: boolean;
}

export interface TennisScoreboardLine {
  side: 'player1' | 'player2';
  cells: TennisScoreboardCell[];
  setsWon: number;
  winner: boolean;
}

function isComplete({ player1, player2 }: TennisSetScore, isMatchTiebreak: boolean): boolean {
  const high = Math.max(player1, player2);
  const lead = Math.abs(player1 - player2);
  // A set at 6-5 is still open, while 6-4, 7-5 and 7-6 are over. A match tiebreak at 10-9 goes on
  // until the lead is two, as at 11-9.
  return isMatchTiebreak ? high >= 10 && lead >= 2 : high >= 6 && (lead >= 2 || high === 7);
}

/** The score set by set; null before there is one. */
export function tennisScoreboard({
  score,
  format,
  bestOf,
}: Pick<TennisMatch, 'score' | 'format' | 'bestOf'>) {
  if (!score || score.sets.length === 0) return null;
  const { sets, tiebreaks, completion, winner } = score;
  const columns = sets.map(({ set }, at): TennisScoreboardColumn => ({
    set,
    matchTiebreak: format !== 'singles' && set === bestOf,
    inPlay: completion === 'live' && at === sets.length - 1,
  }));
  const lineOf = (side: TennisScoreboardLine['side']): TennisScoreboardLine => {
    const other = side === 'player1' ? 'player2' : 'player1';
    return {
      side,
      cells: sets.map((games) => ({
        games: games[side],
        tiebreakPoints:
          games[side] < games[other]
            ? (tiebreaks.find(({ set }) => set === games.set)?.[side] ?? null)
            : null,
        ahead: games[side] > games[other],
      })),
      setsWon: sets.filter(
        (games, at) => games[side] > games[other] && isComplete(games, columns[at]?.matchTiebreak === true),
      ).length,
      winner: winner === side,
    };
  };
  return { columns, rows: [lineOf('player1'), lineOf('player2')] as const };
}
