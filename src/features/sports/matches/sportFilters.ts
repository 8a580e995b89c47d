/** Lists that the football and tennis pages filter by; nothing is asked for while a page isn't the one in view. */
import { skipToken } from '@reduxjs/toolkit/query';

import {
  type FeedTeam,
  type FootballTournament,
  sportsApi,
  useGetFootballTeamsQuery,
  useGetTennisPlayersQuery,
} from '@/api/sports';
import { usePublicRead } from '@/api/useSignedInRead';
import { useRefetchOnReturn } from '@/features/feed/useRefetchOnReturn';

const TEAMS_REFRESH_MS = 300_000;
const COUNTS_REFRESH_MS = 60_000;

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

/**
 * What a page's chips go by. Asked for whenever the matches may be, also on each return: a "Live" chip must not outlast the
 * last match in play.
 */
export function useChipCounts<Counts>(
  endpoint: Parameters<typeof usePublicRead<void, Counts>>[0],
  enabled: boolean,
) {
  const read = usePublicRead(endpoint, enabled ? undefined : skipToken, {
    pollingInterval: COUNTS_REFRESH_MS,
    refetchOnMountOrArgChange: true,
  });
  const { lastData: data, loading, fetching, error, refetch } = read;
  useRefetchOnReturn({ refetch }, 0);
  /** Whether there is an answer, if only a refusal: a page waits for it before it chooses its first chip. */
  const settled = data !== undefined || error !== null;
  return { data, settled, loading, fetching, error, refetch };
}

export function useFootballTournaments(enabled: boolean) {
  const { data, ...read } = useChipCounts(sportsApi.endpoints.getFootballTournaments, enabled);
  return {
    tournaments: data?.tournaments ?? NO_TOURNAMENTS,
    futuresCount: data?.futuresCount ?? 0,
    liveCount: data?.liveCount ?? 0,
    ...read,
  };
}
