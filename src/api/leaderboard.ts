/*
 * Asks the server for a ranking of users over a period and gives the untyped answer a fixed shape
 * before a screen gets it. The hook's query goes whole to the generated client, and the body that
 * comes back is read field by field by `coerceLeaderboard`. Listed rows and the user's own
 * standing share one reader for what they have in common and differ in what may be null.
 */
import {
  readAmount,
  readAmountOrNull,
  readRecord,
  readText,
  readTextOrNull,
  type UnknownRecord,
} from '@/core/read';
import { TAG, userApi } from '@/core/requestCache';
import { userApi as client } from '@/core/userApiClient';
import type { ServerAmount } from '@/market/types';

import { qraftInvokeArgs, qraftReadFn } from './adapters';
import { readServerAmount } from './marketRecords';
import { readEveryRow } from './paging';

export type LeaderboardPeriod = 'today' | 'week' | 'month' | 'all';
export type LeaderboardSort = 'accuracy' | 'volume' | 'pnl';

interface Standing {
  username: string | null;
  avatarUrl: string | null;
  accuracyPct: ServerAmount | null;
  /** Rupees. */
  volume: ServerAmount | null;
  /** Rupees, also as text with commas. */
  pnl: ServerAmount | null;
}

export interface LeaderboardRow extends Standing {
  rank: number;
  userNo: string;
}

export interface LeaderboardResponse {
  entries: LeaderboardRow[];
  /** The signed-in user's own standing; without a rank as long as there is none in this period. */
  you: Standing & { rank: number | null; topPercent: number | null; userNo: string | null };
  activeTraders: number;
  /**
   * What a bin holds is left open: only the list itself is checked, and anything but an array
   * becomes an empty one.
   */
  distribution: { bins: unknown[]; yourBinIndex: number | null };
}

/**
 * Spread into both the rows and `you`, so a field added here reaches both. Rank and user number
 * stay out, since a row must have them and `you` may not.
 */
const coerceStanding = (row: UnknownRecord): Standing => ({
  username: readTextOrNull(row.username),
  avatarUrl: readTextOrNull(row.avatarUrl),
  accuracyPct: readServerAmount(row.accuracyPct),
  volume: readServerAmount(row.volume),
  pnl: readServerAmount(row.pnl),
});

export function coerceLeaderboard(body: unknown): LeaderboardResponse {
  const answer = readRecord(body);
  const { entries, activeTraders } = answer;
  const you = readRecord(answer.you);
  const { bins, yourBinIndex } = readRecord(answer.distribution);
  return {
    entries: readEveryRow(entries, (row) => ({
      ...coerceStanding(row),
      rank: readAmount(row.rank),
      userNo: readText(row.userNo),
    })),
    you: {
      ...coerceStanding(you),
      rank: readAmountOrNull(you.rank),
      topPercent: readAmountOrNull(you.topPercent),
      userNo: readTextOrNull(you.userNo),
    },
    activeTraders: readAmount(activeTraders),
    distribution: { bins: Array.isArray(bins) ? bins : [], yourBinIndex: readAmountOrNull(yourBinIndex) },
  };
}

export interface LeaderboardQuery {
  period: LeaderboardPeriod;
  limit?: number;
  includeHouse?: boolean;
  sort?: LeaderboardSort;
}

export const leaderboardApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getLeaderboard: build.query({
      // Each different query has its own cache entry, so 'today' and 'week' are kept apart. All of
      // them carry the same tag and go stale together.
      queryFn: (query: LeaderboardQuery) =>
        qraftReadFn(
          () => client().v1.leaderboardControllerSnapshot(qraftInvokeArgs({ query })),
          coerceLeaderboard,
        ),
      providesTags: [{ type: TAG.Leaderboard, id: 'LIST' }],
    }),
  }),
});

export const { useGetLeaderboardQuery } = leaderboardApi;
