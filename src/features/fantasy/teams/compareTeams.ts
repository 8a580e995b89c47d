/** Two teams of one contest side by side: what each player earns for either, and who leads. */
import { FANTASY_ROLES, type FantasyPlayer, type FantasyTeamRules } from '../data/players';
import { displayPoints, type FantasyLineup } from '../data/teamRules';

export interface CompareCell {
  player: FantasyPlayer;
  /** Before captain and vice-captain count more. */
  base: number;
  /**
   * 2 for a captain under a rule of 2, and 1 for a player who leads nothing.
   */
  multiplier: number;
  /**
   * Taken from displayPoints, not worked out as base times multiplier: 45 at 1.5 gives 67 in the
   * test, not 67.5.
   */
  points: number;
}
/**
 * A side is null where that team has nobody for the row or the player is not in the squad; it then
 * adds 0 to the sum.
 */
export interface CompareRow {
  mine: CompareCell | null;
  theirs: CompareCell | null;
}
export interface CompareGroup {
  rows: CompareRow[];
  mine: number;
  theirs: number;
}

export interface FantasyTeamComparison {
  /** The captains, then the vice-captains. */
  leaders: CompareGroup;
  /**
   * Includes a player who is an ordinary pick here and a leader there: he stands in this group for
   * one team and among the leaders for the other.
   */
  different: CompareGroup;
  common: CompareGroup;
  totals: { mine: number; theirs: number };
  /** How many of both teams are no longer in the squad. */
  missing: number;
}

type Pool = ReadonlyMap<string, FantasyPlayer>;

const group = (rows: CompareRow[]): CompareGroup => {
  const sumOf = (side: keyof CompareRow) => rows.reduce((total, row) => total + (row[side]?.points ?? 0), 0);
  return { rows, mine: sumOf('mine'), theirs: sumOf('theirs') };
};

export function compareTeams(
  mine: FantasyLineup,
  theirs: FantasyLineup,
  players: Pool,
  rules: FantasyTeamRules,
): FantasyTeamComparison {
  // Takes undefined so that the shorter team can be read past its end.
  const cellOf = ({ captainPid, viceCaptainPid }: FantasyLineup, pid: string | undefined) => {
    const player = pid === undefined ? undefined : players.get(pid);
    if (!player) return null;
    const { points: base } = player;
    const points = displayPoints(base, player.pid, captainPid, viceCaptainPid, rules);
    if (pid === captainPid) return { player, base, points, multiplier: rules.captainMultiplier };
    return { player, base, points, multiplier: pid === viceCaptainPid ? rules.viceCaptainMultiplier : 1 };
  };
  // Leaders have rows of their own, so they are left out here; otherwise their points would count
  // twice in the totals.
  const othersOf = ({ lineup, captainPid, viceCaptainPid }: FantasyLineup) =>
    lineup.filter((pid) => pid !== captainPid && pid !== viceCaptainPid && players.has(pid));
  // Goes through the roles in their fixed order and keeps the lineup's order within a role.
  const byRole = (pids: string[]) =>
    FANTASY_ROLES.flatMap((role) => pids.filter((pid) => players.get(pid)?.role === role));

  const [myOthers, theirOthers] = [othersOf(mine), othersOf(theirs)];
  // Compares ordinary picks with ordinary picks, so both cells of a common row have multiplier 1.
  const common = myOthers.filter((pid) => theirOthers.includes(pid));
  const isOwn = (pid: string) => !common.includes(pid);
  const [myOwn, theirOwn] = [byRole(myOthers.filter(isOwn)), byRole(theirOthers.filter(isOwn))];

  const leaders = group([
    { mine: cellOf(mine, mine.captainPid), theirs: cellOf(theirs, theirs.captainPid) },
    { mine: cellOf(mine, mine.viceCaptainPid), theirs: cellOf(theirs, theirs.viceCaptainPid) },
  ]);
  // Pairs by position after sorting, so the two players of a row may differ in role. With two
  // picks against one, the second row has null on the other side.
  const different = group(
    Array.from({ length: Math.max(myOwn.length, theirOwn.length) }, (_, i) => ({
      mine: cellOf(mine, myOwn[i]),
      theirs: cellOf(theirs, theirOwn[i]),
    })),
  );
  const shared = group(
    byRole(common).map((pid) => ({ mine: cellOf(mine, pid), theirs: cellOf(theirs, pid) })),
  );
  const totalOf = (side: 'mine' | 'theirs') => leaders[side] + different[side] + shared[side];
  // A set, so that a player missing from the squad but named by both teams is counted once.
  const all = new Set([...mine.lineup, ...theirs.lineup]);
  return {
    leaders,
    different,
    common: shared,
    totals: { mine: totalOf('mine'), theirs: totalOf('theirs') },
    missing: [...all].filter((pid) => !players.has(pid)).length,
  };
}

export interface Lead {
  side: 'mine' | 'theirs' | 'level';
  by: number;
}

export function compareLead(mine: number, theirs: number): Lead {
  // Rounds to hundredths before comparing with zero, since sums of fractions drift: 0.1 + 0.2
  // against 0.3 would otherwise be a lead. A gap of 0.004 is level, one of 0.006 is a lead of
  // 0.01.
  const by = Math.round(Math.abs(mine - theirs) * 100) / 100;
  if (by === 0) return { side: 'level', by };
  return { side: mine > theirs ? 'mine' : 'theirs', by };
}
