/** Who is picked, and who leads: how each tap changes it. */
import type { FantasyPlayer, FantasyTeamRules } from '../data/players';
import { canAddPick, type FantasyPick, toPick } from '../data/teamRules';

export interface TeamSelection {
  /** Player ids in the order in which they were picked. */
  lineup: string[];
  captainId: string | null;
  viceCaptainId: string | null;
}

type Pool = ReadonlyMap<string, FantasyPlayer>;

export const NOBODY: TeamSelection = { lineup: [], captainId: null, viceCaptainId: null };

/** Those who are still in the match's squad: nobody else plays, counts or costs. */
export const picksOf = (lineup: readonly string[], pool: Pool): FantasyPick[] =>
  lineup.flatMap((pid) => {
    const player = pool.get(pid);
    return player ? [toPick(player)] : [];
  });

/** Whom the rules don't allow is not added. */
export function togglePlayer(
  held: TeamSelection,
  pid: string,
  pool: Pool,
  rules: FantasyTeamRules | null,
): TeamSelection {
  const { lineup, captainId, viceCaptainId } = held;
  if (lineup.includes(pid)) {
    return {
      lineup: lineup.filter((other) => other !== pid),
      captainId: captainId === pid ? null : captainId,
      viceCaptainId: viceCaptainId === pid ? null : viceCaptainId,
    };
  }
  const player = pool.get(pid);
  if (!player || !rules || !canAddPick(picksOf(lineup, pool), toPick(player), rules)) return held;
  return { ...held, lineup: [...lineup, pid] };
}

export const nameCaptain = (held: TeamSelection, pid: string): TeamSelection => ({
  ...held,
  captainId: pid,
  viceCaptainId: held.viceCaptainId === pid ? null : held.viceCaptainId,
});

export const nameViceCaptain = (held: TeamSelection, pid: string): TeamSelection => ({
  ...held,
  captainId: held.captainId === pid ? null : held.captainId,
  viceCaptainId: pid,
});
