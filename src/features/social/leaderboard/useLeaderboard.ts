import { useCallback, useMemo } from 'react';

import { leaderboardApi, type LeaderboardPeriod, type LeaderboardSort } from '@/api/leaderboard';
import { useSignedInRead } from '@/api/useSignedInRead';

import { mapLeaderboardResponse } from './leaderboardModel';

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
  const { data, fetching, error, refetch } = useSignedInRead(leaderboardApi.endpoints.getLeaderboard, query);
  return {
    snapshot: useMemo(() => (data ? mapLeaderboardResponse(data) : null), [data]),
    raw: data ?? null,
    loading: fetching,
    error,
    refetch: useCallback(() => void refetch(), [refetch]),
  };
}
