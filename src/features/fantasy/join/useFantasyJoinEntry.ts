import { useCallback } from 'react';

import { useUiActions } from '@/core/store/ui';
import { fantasyTeamHref } from '@/navigation/fantasyLinks';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';

import { canJoinFantasyContest, type FantasyContest } from '../data/contests';
import { fantasyJoinTarget } from '../data/entries';
import { useFantasyMatchTeams } from '../data/reads';

/** A contest that doesn't say how it stands is one to come. */
export const isJoinable = (contest: FantasyContest, locked: boolean, now?: number) =>
  canJoinFantasyContest({ ...contest, status: contest.status ?? 'upcoming' }, { locked, now });

/** What every join button of a match does: it opens the join sheet, leads to the first team, or to the contest. */
export function useFantasyJoinEntry(cricketMatchId: string | null | undefined, locked: boolean) {
  const { push } = useNavigationGuard();
  const { requestFantasyJoin } = useUiActions();
  const { teams, loading, error, refetch } = useFantasyMatchTeams(cricketMatchId);
  const teamCount = teams.length;
  const teamsReady = teamCount > 0 || !(loading || error);

  const canJoin = useCallback((contest: FantasyContest) => isJoinable(contest, locked), [locked]);
  const createTeam = useCallback(
    (contestNo: string) => {
      if (cricketMatchId) push(fantasyTeamHref(cricketMatchId, null, contestNo));
    },
    [cricketMatchId, push],
  );
  const start = useCallback(
    (contest: FantasyContest, openDetail: () => void) => {
      const { contestNo } = contest;
      const known = teamsReady ? teamCount : 1; // as long as nobody knows, the user has some
      const target = cricketMatchId
        ? fantasyJoinTarget({ joinable: canJoin(contest), teamCount: known })
        : 'detail';
      if (target === 'detail') openDetail();
      else if (target === 'create-team') createTeam(contestNo);
      else if (cricketMatchId) requestFantasyJoin({ contestNo, cricketMatchId });
    },
    [cricketMatchId, teamsReady, teamCount, canJoin, createTeam, requestFantasyJoin],
  );
  return { start, canJoin, createTeam, teamCount, teamsReady, refetchTeams: refetch };
}
