import { useCallback, useMemo } from 'react';

import { leaderboardApi, type LeaderboardPeriod, type LeaderboardSort } from '@/api/leaderboard';
import { useSignedInRead } from '@/api/useSignedInRead';
import { useRefetchOnReturn } from '@/features/feed/useRefetchOnReturn';

import { mapLeaderboardResponse } from './leaderboardModel';

const STALE_S = 60;

interface Options {
  includeHouse?: boolean;
  limit?: number;
  sort?: LeaderboardSort;
}

/** One page of the ranking. Another period or sort has rows of its own and never shows those of the last one. */
export function useLeaderboard(
  period: LeaderboardPeriod,
  { includeHouse = true, limit = 20, sort = 'accuracy' }: Options = {},
) {
  const query = { period, limit, includeHouse, sort };
  const read = useSignedInRead(leaderboardApi.endpoints.getLeaderboard, query, {
    refetchOnMountOrArgChange: STALE_S,
  });
  useRefetchOnReturn(read, STALE_S * 1000);
  const { data, fetching, error, refetch } = read;
  return {
    snapshot: useMemo(() => (data ? mapLeaderboardResponse(data) : null), [data]),
    raw: data ?? null,
    loading: fetching,
    error,
    refetch: useCallback(() => void refetch(), [refetch]),
  };
}
