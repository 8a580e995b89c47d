/** Lists that the football and tennis pages filter by; nothing is asked for while a page isn't the one in view. */
import { useCallback, useMemo } from 'react';

import { unwrapRtkError } from '@/api/adapters';
import {
  type FeedTeam,
  type FootballTournament,
  useGetFootballTeamsQuery,
  useGetFootballTournamentsQuery,
  useGetTennisPlayersQuery,
} from '@/api/sports';

const TEAMS_REFRESH_MS = 300_000;
const TOURNAMENTS_REFRESH_MS = 60_000;

const NO_TEAMS: FeedTeam[] = [];
const NO_TOURNAMENTS: FootballTournament[] = [];

// `data`, not `currentData`: the chips of a page that was left are still there when it is shown again.

export function useFootballTeams(enabled: boolean): FeedTeam[] {
  const options = { skip: !enabled, pollingInterval: TEAMS_REFRESH_MS };
  return useGetFootballTeamsQuery(undefined, options).data ?? NO_TEAMS;
}

export function useTennisPlayers(enabled: boolean): FeedTeam[] {
  const options = { skip: !enabled, pollingInterval: TEAMS_REFRESH_MS };
  return useGetTennisPlayersQuery(undefined, options).data ?? NO_TEAMS;
}

export function useFootballTournaments(enabled: boolean) {
  const options = { skip: !enabled, pollingInterval: TOURNAMENTS_REFRESH_MS };
  const { data, isLoading, error, refetch } = useGetFootballTournamentsQuery(undefined, options);
  return {
    tournaments: data?.tournaments ?? NO_TOURNAMENTS,
    futuresCount: data?.futuresCount ?? 0,
    liveCount: data?.liveCount ?? 0,
    /** Whether there is an answer, if only a refusal: a page waits for it before it chooses its first chip. */
    settled: data !== undefined || error !== undefined,
    loading: isLoading,
    error: useMemo(() => unwrapRtkError(error), [error]),
    refetch: useCallback(async () => {
      if (enabled) await refetch();
    }, [enabled, refetch]),
  };
}
