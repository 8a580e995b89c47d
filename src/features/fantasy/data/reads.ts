/** How the area's screens read server data. Only the visible screen polls, and after a failure the last answer stays. */
import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo } from 'react';

import { usePublicRead, useSignedInRead } from '@/api/useSignedInRead';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { useDeadlinePassed } from '@/core/useDeadlinePassed';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useRefreshOnReturn } from '@/navigation/useRefreshOnReturn';

import type { FantasyBanner } from './banners';
import type { FantasyContestLobby } from './contests';
import type { FantasyContestType } from './contestTypes';
import type { FantasyMyEntry } from './entries';
import { fantasyApi } from './fantasyApi';
import type { FantasyInvestmentLeaderboard } from './investmentLeaderboards';
import type { FantasyHomeMatch, FantasyMyMatch } from './matches';
import type { FantasyMatchState } from './matchState';
import type { FantasyTeam } from './teamRules';

const api = fantasyApi.endpoints;

/**
 * Null, undefined and an empty text all mean that there is nothing to ask for yet; the hooks then
 * pass `skipToken` and send no request.
 */
type Id = string | null | undefined;
interface Polled {
  /** 0 for never. */
  pollMs?: number;
}

// Shared, so that a screen that derives something from an absent answer derives it once.
const NO_MATCHES: FantasyHomeMatch[] = [];
const NO_MY_MATCHES: FantasyMyMatch[] = [];
const NO_BANNERS: FantasyBanner[] = [];
const NO_TYPES: FantasyContestType[] = [];
const NO_TEAMS: FantasyTeam[] = [];
const NO_ENTRIES: FantasyMyEntry[] = [];
const NO_LEADERBOARDS: FantasyInvestmentLeaderboard[] = [];
const NO_LOBBY: FantasyContestLobby = { contests: [] };

/**
 * Asks again when a screen mounts or its argument changes, even if the cache has an answer.
 */
const FRESH = { refetchOnMountOrArgChange: true };

/**
 * An interval of 0 turns polling off, so a screen that loses focus stops asking and one that
 * regains it resumes. It calls a hook itself and must therefore run on every render.
 */
const useFreshAndPolled = ({ pollMs = 0 }: Polled = {}) => ({
  ...FRESH,
  pollingInterval: useOptionalIsFocused() ? pollMs : 0,
});

/**
 * The answer, and from the second of its lock on a locked one. Components remember what they have worked out of an
 * answer, so time alone would change nothing on an open screen.
 */
function useLockedOnTime<State extends FantasyMatchState>(state: State | undefined): State | undefined {
  const isLockTime = useDeadlinePassed(state?.lineupLockAt);
  // Copies only when time has passed the lock and the answer still says unlocked; otherwise the
  // very same object goes back, and what depends on it isn't worked out again. The memo also keeps
  // the locked copy the same between renders. The cached answer itself is never changed.
  return useMemo(
    () => (state && isLockTime && !state.lineupsLocked ? { ...state, lineupsLocked: true } : state),
    [state, isLockTime],
  );
}

/**
 * `loading` here is `fetching`, so it can be true while matches from an earlier answer are on
 * show.
 */
export function useFantasyHomeMatches(options?: Polled) {
  const read = useSignedInRead(api.getFantasyHomeMatches, undefined, useFreshAndPolled(options));
  const { data, fetching, error, refetch } = read;
  return { matches: data ?? NO_MATCHES, loading: fetching, error, refetch };
}

export function useFantasyMyMatches(options?: Polled) {
  const read = useSignedInRead(api.getFantasyMyMatches, undefined, useFreshAndPolled(options));
  const { data, fetching, error, refetch } = read;
  // Besides polling, this asks again when the user comes back to the screen, so the list is
  // renewed even with `pollMs` at 0.
  useRefreshOnReturn(() => void refetch(), useOptionalIsFocused());
  return { matches: data ?? NO_MY_MATCHES, loading: fetching, error, refetch };
}

/**
 * Without `FRESH`, as in the contest types below: this hook doesn't itself demand a new request at
 * each mount.
 */
export function useFantasyBanners() {
  const { data, refetch } = useSignedInRead(api.getFantasyBanners, undefined);
  return { banners: data ?? NO_BANNERS, refetch };
}

export function useFantasyContestTypes() {
  const { data, loading } = useSignedInRead(api.getFantasyContestTypes, undefined);
  return { types: data ?? NO_TYPES, loading };
}

/** While another filter's answer is awaited, the contests before it stay. */
export function useFantasyMatchContests(cricketMatchId: Id, size: Id, type: Id = null, options?: Polled) {
  const signedIn = useAuthFetchEnabled();
  // Filters that aren't set are left out instead of being sent as null, so null, undefined and an
  // empty text make the same argument and share one cache entry.
  const arg = cricketMatchId ? { cricketMatchId, ...(size && { size }), ...(type && { type }) } : skipToken;
  const read = useSignedInRead(api.getFantasyMatchContests, arg, useFreshAndPolled(options));
  const { lastData, fetching, error, refetch } = read;
  // `lastData` bridges a change of filter, so it is dropped explicitly once nobody is signed in;
  // otherwise the previous session's contests could stay on screen.
  const data = useLockedOnTime(signedIn ? lastData : undefined);
  return {
    lobby: data ?? NO_LOBBY,
    loading: fetching,
    initialLoading: fetching && !data,
    error,
    refetch,
  };
}

export function useFantasyMatchTeams(cricketMatchId: Id) {
  const read = useSignedInRead(api.getFantasyMatchTeams, cricketMatchId || skipToken);
  const { data, fetching, error, refetch } = read;
  return { teams: data ?? NO_TEAMS, loading: fetching, error, refetch };
}

/**
 * The squad is null until an answer has come, not an empty squad, because there are no limits to
 * show yet. `initialLoading` is the read's own `loading`, while `loading` stands for `fetching`.
 */
export function useFantasyMatchPlayers(cricketMatchId: Id, options?: Polled) {
  const polled = useFreshAndPolled(options);
  const read = useSignedInRead(api.getFantasyMatchPlayers, cricketMatchId || skipToken, polled);
  const { data, loading, fetching, error, refetch } = read;
  return { squad: useLockedOnTime(data) ?? null, loading: fetching, initialLoading: loading, error, refetch };
}

export function useFantasyPlayer(cricketMatchId: Id, pid: Id) {
  // Both ids are needed; with one missing, no request goes out and the player stays null.
  const arg = cricketMatchId && pid ? { cricketMatchId, pid } : skipToken;
  const { data = null, fetching, error } = useSignedInRead(api.getFantasyPlayer, arg);
  return { player: data, loading: fetching, error };
}

export function useFantasyContest(contestNo: Id, options?: Polled) {
  const read = useSignedInRead(api.getFantasyContest, contestNo || skipToken, useFreshAndPolled(options));
  const { data, fetching, error, refetch, fulfilledTimeStamp } = read;
  // The lock sits in the nested match here, so only that part goes through the clock.
  const match = useLockedOnTime(data?.match);
  // `match` differs from `data.match` only once the clock has locked it. Until then the answer
  // itself is returned, which keeps `detail` the same object across polls that bring nothing new.
  const detail = useMemo(
    () => (data && match !== data.match ? { ...data, match } : data) ?? null,
    [data, match],
  );
  return { detail, loading: fetching, error, refetch, fulfilledTimeStamp };
}

export function useFantasyEntryTeam(contestNo: Id, entryNo: Id, { enabled = true } = {}) {
  // `enabled` lets a screen hold the request back although both ids are known, since hooks can't
  // be called conditionally.
  const arg = contestNo && entryNo && enabled ? { contestNo, entryNo } : skipToken;
  const { data = null, fetching, error, refetch } = useSignedInRead(api.getFantasyEntryTeam, arg, FRESH);
  return { team: data, loading: fetching, error, refetch };
}

export function useFantasyMyEntries({ pollMs = 0 }: Polled = {}) {
  // Polls only in focus like the others, but leaves `FRESH` out, so it can't use
  // `useFreshAndPolled`.
  const pollingInterval = useOptionalIsFocused() ? pollMs : 0;
  const read = useSignedInRead(api.getFantasyMyEntries, undefined, { pollingInterval });
  const { data, fetching, error, refetch } = read;
  return { entries: data ?? NO_ENTRIES, loading: fetching, error, refetch };
}

/**
 * Unlike the hooks above, this passes `loading` and `fetching` on under their own names.
 */
export function useFantasyStats() {
  const read = useSignedInRead(api.getFantasyStats, undefined, FRESH);
  const { data = null, loading, fetching, error, refetch } = read;
  return { stats: data, loading, fetching, error, refetch };
}

/** Everybody may read them. */
export function useFantasyPointsRules() {
  const { data = null, loading, error } = usePublicRead(api.getFantasyPointsRules, undefined);
  return { rules: data, loading, error };
}

export function useFantasyLeaderboards() {
  const read = useSignedInRead(api.getFantasyLeaderboards, undefined, FRESH);
  const { data, loading, fetching, error, refetch } = read;
  return { leaderboards: data ?? NO_LEADERBOARDS, loading, fetching, error, refetch };
}

/** A longer page takes the place of the shorter one when it has come; another board never shows this one's people. */
export function useFantasyLeaderboard(id: Id, limit: number) {
  const signedIn = useAuthFetchEnabled();
  const read = useSignedInRead(api.getFantasyLeaderboard, id ? { id, limit } : skipToken, FRESH);
  const { lastData, fetching, error, refetch } = read;
  // `lastData` may still belong to the board shown before, so its id is compared with the one
  // asked for. Going from 20 to 50 people keeps the id, so the 20 stay until the 50 arrive.
  const view = signedIn && lastData?.leaderboard.id === id ? lastData : null;
  // `loading` is true only with nothing to show; while a longer page is on its way, only
  // `fetching` is.
  return { view, loading: fetching && !view, fetching, error, refetch };
}
