import { useMemo, useState } from 'react';

import { useDeadlinePassed } from '@/core/useDeadlinePassed';

import { topFantasyPrize } from '../data/contests';
import { fantasyScreenPollMs, isFantasyMatchLocked } from '../data/matchState';
import type { FantasyPlayer } from '../data/players';
import {
  useFantasyHomeMatches,
  useFantasyMatchContests,
  useFantasyMatchPlayers,
  useFantasyMatchTeams,
} from '../data/reads';
import type { FantasyTeam } from '../data/teamRules';
import { useFantasySideOrder } from '../kit/useFantasySideOrder';

const NO_PLAYERS: FantasyPlayer[] = [];
const NO_TEAMS: FantasyTeam[] = [];

/** What the servers tell of the match that a team is made for, and of the team that is changed. */
export function useBuilderMatch(cricketMatchId: string, teamNo: string | null) {
  const [pollMs, setPollMs] = useState(0);
  const { squad, loading, error } = useFantasyMatchPlayers(cricketMatchId, { pollMs });
  const lockHasCome = useDeadlinePassed(squad?.lineupLockAt);
  const locked = lockHasCome || isFantasyMatchLocked(squad);
  const wantedMs = fantasyScreenPollMs(squad && { ...squad, lineupsLocked: locked });
  if (wantedMs !== pollMs) setPollMs(wantedMs);

  const saved = useFantasyMatchTeams(teamNo === null ? null : cricketMatchId);
  const { matches } = useFantasyHomeMatches();
  const { lobby } = useFantasyMatchContests(cricketMatchId, null);
  const sideOrder = useFantasySideOrder(cricketMatchId, squad?.players ?? NO_PLAYERS);
  const match = matches.find((one) => one.cricketMatchId === cricketMatchId);
  const imageOf = (code: string) => {
    if (code === match?.homeShortName) return match.homeImageUrl;
    return code === match?.awayShortName ? match.awayImageUrl : null;
  };
  return {
    squad,
    locked,
    sideOrder,
    sideImages: sideOrder.map(imageOf),
    topPrize: useMemo(() => topFantasyPrize(lobby.contests), [lobby.contests]),
    loading,
    error,
    /** While the list is asked for anew, the team may have been saved since; its old line-up must not come back. */
    teams: saved.loading ? NO_TEAMS : saved.teams,
    teamsLoading: saved.loading,
    teamsError: saved.error,
  };
}
