import { useMemo } from 'react';

import type { FantasyPlayer } from '../data/players';
import { useFantasyHomeMatches } from '../data/reads';
import { fantasySideOrder } from '../data/teamRules';

/** The short names of a match's sides, the home side first wherever that is known. Their places give them colours. */
export function useFantasySideOrder(
  cricketMatchId: string | null | undefined,
  players: readonly FantasyPlayer[],
): string[] {
  const { matches } = useFantasyHomeMatches();
  return useMemo(() => {
    const sorted = fantasySideOrder(players);
    const match = matches.find((one) => one.cricketMatchId === cricketMatchId);
    if (!match) return sorted;
    const known = [match.homeShortName, match.awayShortName].filter((code) => sorted.includes(code));
    return known.length === sorted.length ? known : sorted;
  }, [cricketMatchId, players, matches]);
}
