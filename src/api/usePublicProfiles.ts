import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo } from 'react';

import { useStableCallback } from '@/core/useStableCallback';

import { trackAppEvent } from './analytics';
import {
  type PlPeriod,
  profilesApi,
  type ProfileSocialKind,
  type ProfileSocialRow,
  type ProfileTrade,
  SOCIAL_PAGE_LIMIT,
} from './profiles';
import { useListPages } from './useListPages';
import { useServerChange } from './useServerChange';
import { type ReadOptions, useSignedInRead } from './useSignedInRead';

const api = profilesApi.endpoints;

const KEPT = { refetchOnMountOrArgChange: 600 };

/** A second look asks nothing. But each look keeps the answer for longer, and who comes often would see it for good. */
export const useProfileRead: typeof useSignedInRead = (endpoint, arg, options = KEPT) =>
  useSignedInRead(endpoint, arg, options);

const NO_TRADES: ProfileTrade[] = [];
const NO_ROWS: ProfileSocialRow[] = [];

interface Subject {
  userNo?: string;
  /** Counts when both are given. */
  username?: string;
}

/** What a user shows of themselves. `loading` also tells of a refresh while the profile is there. */
export function usePublicProfile({ userNo, username }: Subject, options?: ReadOptions) {
  const subject = username ? { username } : userNo ? { userNo } : skipToken;
  const read = useProfileRead(api.getPublicProfile, subject, options);
  const { data, fetching, error, refetch, fulfilledTimeStamp } = read;
  return { profile: data ?? null, loading: fetching, error, refetch, fulfilledTimeStamp };
}

export function useProfileStats(userNo: string) {
  const { data, loading, error, refetch } = useProfileRead(api.getProfileStats, userNo || skipToken);
  return { stats: data ?? null, loading, error, refetch };
}

/**
 * The profit over a period. The period before it stays until the new one is there, so a screen whose user changes has
 * to begin anew (`key`).
 */
export function useProfilePlHistory(userNo: string, period: PlPeriod) {
  const read = useProfileRead(api.getProfilePlHistory, userNo ? { userNo, period } : skipToken);
  const { lastData, idle, fetching, error, refetch } = read;
  const data = idle ? null : (lastData ?? null);
  return { data, loading: fetching && !data, error, refetch };
}

/** The latest trades, one page of them. */
export function useProfileTrades(userNo: string) {
  const { data, loading, error, refetch } = useProfileRead(api.getProfileTrades, userNo || skipToken);
  return { trades: data?.items ?? NO_TRADES, total: data?.total ?? 0, loading, error, refetch };
}

/** The first of each: people move between two pages while they are read. */
function eachOnce(rows: ProfileSocialRow[]): ProfileSocialRow[] {
  const byUser = new Map<string, ProfileSocialRow>();
  for (const row of rows) if (!byUser.has(row.userNo)) byUser.set(row.userNo, row);
  return byUser.size === rows.length ? rows : [...byUser.values()];
}

/** Who follows a user, whom they follow or who has looked at them, page by page. */
export function useProfileSocialList(userNo: string, kind: ProfileSocialKind) {
  const { offset, growth, startOver } = useListPages();
  const query = userNo ? { userNo, kind, limit: SOCIAL_PAGE_LIMIT, offset } : skipToken;
  const read = useProfileRead(api.getProfileSocialInfinite, query);
  const { data, fetching, error } = read;
  const rows = data?.items ?? NO_ROWS;
  const items = useMemo(() => eachOnce(rows), [rows]);
  const total = data?.total ?? 0;
  const { hasNextPage, fetchNextPage } = growth({ ...read, total, held: rows.length });

  return {
    items,
    total,
    loading: fetching && offset === 0 && rows.length === 0,
    fetching,
    isFetchingNextPage: fetching && offset > 0,
    hasNextPage,
    fetchNextPage: useStableCallback(fetchNextPage),
    error,
    refetch: useStableCallback(() => (offset === 0 ? void read.refetch() : startOver())),
  };
}

const toldFollowed = () => trackAppEvent('profile_followed');
const toldUnfollowed = () => trackAppEvent('profile_unfollowed');

/** Follows and unfollows. Profiles and lists show it at once, and take it back when the server refuses. */
export function useFollowProfile(userNo: string) {
  const follow = useServerChange(api.followProfile, toldFollowed, userNo);
  const unfollow = useServerChange(api.unfollowProfile, toldUnfollowed, userNo);
  return {
    isPending: follow.isPending || unfollow.isPending,
    error: follow.error ?? unfollow.error,
    /** Answers whether the user is followed now. */
    mutateAsync: (isFollowed: boolean) => (isFollowed ? follow : unfollow).mutateAsync(userNo),
  };
}
