/** Other users as everyone sees them, and whom the user follows. */
import type { BaseQueryApi } from '@reduxjs/toolkit/query';

import {
  readAmount,
  readAmountOrNull,
  readOneOf,
  readRecord,
  readText,
  readTextOrNull,
  type UnknownRecord,
} from '@/core/read';
import { TAG, tagId, userApi } from '@/core/requestCache';
import type { PortfolioPosition } from '@/market/types';

import { qraftReadFn } from './adapters';
import { followInvalidateTags } from './invalidation';
import { makeSure } from './makeSure';
import { answerEveryPage, pagedList, readEveryRow } from './paging';
import { createPendingChanges, sendInTurn, type StartedMutation } from './pendingChanges';
import { coercePortfolioPositions, type PortfolioPositionsPage } from './portfolio';
import { path, requestJson, type RequestOptions } from './request';

/** Longest text about oneself, in UTF-16 units. */
export const BIO_MAX_LEN = 160;
/**
 * Used when the caller gives no limit, and also the page limit reported when the answer names
 * none.
 */
export const SOCIAL_PAGE_LIMIT = 50;

export interface PublicProfile {
  userNo: string;
  username: string | null;
  /** A web address or the name of a built-in picture. */
  avatarUrl: string | null;
  bio: string | null;
  joinedAt: string | null;
  activeTrader: boolean;
  followerCount: number;
  followingCount: number;
  viewsCount: number;
  /** Whether the signed-in user follows this one. */
  isFollowing: boolean;
  isSelf: boolean;
  /** Only of those who let others copy their trades. */
  copyLeader: { optedIn: true; enabled: boolean; commissionBps: number } | null;
}

/**
 * Flags are taken by truthiness, so a text such as 'yes' counts as true. The leader part is kept
 * only if optedIn is truthy: `{ optedIn: 'yes', commissionBps: '250' }` becomes an enabled false,
 * 250 point leader, while optedIn false gives null whatever else is set. A caller can therefore
 * test copyLeader alone.
 */
export function coerceProfile(value: unknown): PublicProfile {
  const profile = readRecord(value);
  const leader = readRecord(profile.copyLeader);
  return {
    userNo: readText(profile.userNo),
    username: readTextOrNull(profile.username),
    avatarUrl: readTextOrNull(profile.avatarUrl),
    bio: readTextOrNull(profile.bio),
    joinedAt: readTextOrNull(profile.joinedAt),
    activeTrader: Boolean(profile.activeTrader),
    followerCount: readAmount(profile.followerCount),
    followingCount: readAmount(profile.followingCount),
    viewsCount: readAmount(profile.viewsCount),
    isFollowing: Boolean(profile.isFollowing),
    isSelf: Boolean(profile.isSelf),
    copyLeader: leader.optedIn
      ? { optedIn: true, enabled: Boolean(leader.enabled), commissionBps: readAmount(leader.commissionBps) }
      : null,
  };
}

export type ProfileSocialKind = 'followers' | 'following' | 'views';

export interface ProfileSocialRow {
  userNo: string;
  username: string | null;
  avatarUrl: string | null;
  bio: string | null;
  isFollowing: boolean;
}

interface Page<Item> {
  items: Item[];
  limit: number;
  offset: number;
  total: number;
}

export type ProfileSocialPage = Page<ProfileSocialRow>;

/**
 * Shared by the social lists and the trades; the rows arrive under `data` and leave as `items`. A
 * limit that is missing, zero or negative is replaced by the one asked for, so with 50 asked and
 * none told the page says 50.
 */
function coercePage<Item>(
  body: unknown,
  askedLimit: number,
  readItem: (row: UnknownRecord) => Item,
): Page<Item> {
  const { data, limit, offset, total } = readRecord(body);
  return {
    items: readEveryRow(data, readItem),
    limit: readAmount(limit) > 0 ? readAmount(limit) : askedLimit,
    offset: readAmount(offset),
    total: readAmount(total),
  };
}

export function coerceSocialRow(value: unknown): ProfileSocialRow {
  const row = readRecord(value);
  return {
    userNo: readText(row.userNo),
    username: readTextOrNull(row.username),
    avatarUrl: readTextOrNull(row.avatarUrl),
    bio: readTextOrNull(row.bio),
    isFollowing: Boolean(row.isFollowing),
  };
}

export const coerceSocialPage = (body: unknown, askedLimit: number): ProfileSocialPage =>
  coercePage(body, askedLimit, coerceSocialRow);

export interface ProfileTrade {
  tradeId: string;
  marketTitle: string | null;
  eventTitle: string | null;
  side: string;
  outcome: string | null;
  /** Rupees a share. */
  matchedPrice: string;
  matchedShares: string;
  imageUrl: string | null;
  eventType: string | null;
  casinoGame: string | null;
  createdAt: string;
}

export type ProfileTradePage = Page<ProfileTrade>;

/**
 * Price and shares stay texts, as the server sent them. An empty or missing one becomes '0', so
 * that code which turns them into numbers finds a figure.
 */
export function coerceTrade(value: unknown): ProfileTrade {
  const row = readRecord(value);
  return {
    tradeId: readText(row.tradeId),
    marketTitle: readTextOrNull(row.marketTitle),
    eventTitle: readTextOrNull(row.eventTitle),
    side: readText(row.side),
    outcome: readTextOrNull(row.outcome),
    matchedPrice: readText(row.matchedPrice) || '0',
    matchedShares: readText(row.matchedShares) || '0',
    imageUrl: readTextOrNull(row.imageUrl),
    eventType: readTextOrNull(row.eventType),
    casinoGame: readTextOrNull(row.casinoGame),
    createdAt: readText(row.createdAt),
  };
}

export interface PublicProfileStats {
  /** Rupees. */
  volume: string;
  predictionsCount: number;
  /**
   * Null when there is no figure, which is not the same as an accuracy of 0.
   */
  accuracyPct: number | null;
}

/**
 * The figures sit in the envelope's `data`. The outer and the inner value are both read as
 * records, so an answer without either gives zeros and not an exception.
 */
export function coerceProfileStats(body: unknown): PublicProfileStats {
  const stats = readRecord(readRecord(body).data);
  return {
    volume: readText(stats.volume) || '0',
    predictionsCount: readAmount(stats.predictionsCount),
    accuracyPct: readAmountOrNull(stats.accuracyPct),
  };
}

/**
 * The one list of periods: the type, the guard and the reader of histories follow from it, so a
 * new period is added here.
 */
export const PL_PERIODS = ['1D', '1W', '1M', 'ALL'] as const;
export type PlPeriod = (typeof PL_PERIODS)[number];

/**
 * The cast is needed because `includes` on the typed tuple would accept only its own members, not
 * an unknown value.
 */
export const isPlPeriod = (value: unknown): value is PlPeriod =>
  (PL_PERIODS as readonly unknown[]).includes(value);

export interface PublicPlHistory {
  period: PlPeriod | undefined;
  /** Rupees won or lost so far, from the oldest on. */
  points: number[];
  summary: { amount: number; pct: number | null; period: string };
}

/** Unlike most answers this one has no envelope. */
export function coercePublicPlHistory(body: unknown, askedPeriod?: PlPeriod): PublicPlHistory {
  // The asked period steps in when the answer's own is not in PL_PERIODS: asked for 1W and
  // answered 2W, the result says 1W. The summary's period is plain text and falls back only when
  // empty.
  const { period, points, summary } = readRecord(body);
  const { amount, pct, period: summaryPeriod } = readRecord(summary);
  return {
    period: readOneOf(period, PL_PERIODS, askedPeriod),
    points: Array.isArray(points) ? points.map(readAmount) : [],
    summary: {
      amount: readAmount(amount),
      pct: pct === undefined || pct === null ? null : readAmount(pct),
      period: readText(summaryPeriod) || (askedPeriod ?? ''),
    },
  };
}

/**
 * The cursor is left out of the type, as these positions are read in one request.
 */
export type ProfileClosedPositions = Pick<PortfolioPositionsPage, 'summary'> & {
  positions: PortfolioPosition[];
};

export interface FollowResult {
  following: boolean;
}

const ask = (address: string, options?: RequestOptions) => requestJson('signedIn', address, options);

/**
 * Only the envelope's `data` is read; a profile sent bare would come out without its values.
 */
export async function getPublicProfile(userNo: string): Promise<PublicProfile> {
  return coerceProfile(readRecord(await ask(path`/v1/profiles/${userNo}`)).data);
}

export async function getPublicProfileByUsername(username: string): Promise<PublicProfile> {
  return coerceProfile(readRecord(await ask(path`/v1/profiles/by-username/${username}`)).data);
}

/** Servers answer with the flag itself or in an envelope; left out, it means that the wish was done. */
function readFollowing(body: unknown): unknown {
  // `data` wins when it is there, and a bare answer stands in for it otherwise. The value is
  // returned unread, because the two callers treat a missing flag differently.
  const answer = readRecord(body);
  return readRecord(answer.data ?? answer).following;
}

/**
 * Only an explicit false counts as not following, so an empty answer gives true.
 */
export async function followProfile(userNo: string): Promise<FollowResult> {
  const body = await ask(path`/v1/profiles/${userNo}/follow`, { method: 'POST' });
  return { following: readFollowing(body) !== false };
}

/**
 * The reverse of followProfile: a missing flag is falsy, so an empty answer gives false, which is
 * what was wished for here.
 */
export async function unfollowProfile(userNo: string): Promise<FollowResult> {
  const body = await ask(path`/v1/profiles/${userNo}/follow`, { method: 'DELETE' });
  return { following: Boolean(readFollowing(body)) };
}

interface PageOptions {
  limit?: number;
  offset?: number;
}

/**
 * The kind is itself the last segment of the address, so its three values must stay as the server
 * spells them.
 */
export async function getProfileSocial(
  userNo: string,
  kind: ProfileSocialKind,
  { limit = SOCIAL_PAGE_LIMIT, offset = 0 }: PageOptions = {},
): Promise<ProfileSocialPage> {
  const body = await ask(path`/v1/profiles/${userNo}/${kind}`, { query: { limit, offset } });
  return coerceSocialPage(body, limit);
}

export async function getProfileStats(userNo: string): Promise<PublicProfileStats> {
  return coerceProfileStats(await ask(path`/v1/profiles/${userNo}/stats`));
}

export async function getProfilePlHistory(userNo: string, period?: PlPeriod): Promise<PublicPlHistory> {
  const body = await ask(path`/v1/profiles/${userNo}/pl-history`, { query: { period } });
  return coercePublicPlHistory(body, period);
}

/**
 * Shares the reader with the user's own portfolio, then drops the cursor that it also returns.
 */
export async function getProfileClosedPositions(userNo: string): Promise<ProfileClosedPositions> {
  const { positions, summary } = coercePortfolioPositions(await ask(path`/v1/profiles/${userNo}/closed`));
  return { positions, summary };
}

export async function getProfileTrades(
  userNo: string,
  { limit = SOCIAL_PAGE_LIMIT, offset = 0 }: PageOptions = {},
): Promise<ProfileTradePage> {
  const body = await ask(path`/v1/profiles/${userNo}/trades`, { query: { limit, offset } });
  return coercePage(body, limit, coerceTrade);
}

export interface SocialQuery extends PageOptions {
  userNo: string;
  kind: ProfileSocialKind;
}

/**
 * The names must equal the endpoint names below. Cached entries are found by comparing them, so
 * after a rename on one side the changes would silently show nowhere.
 */
const profileChanges = createPendingChanges<ProfileQuery, PublicProfile>('getPublicProfile');
const socialChanges = createPendingChanges<SocialQuery, ProfileSocialPage>('getProfileSocialInfinite');

interface ProfileQuery {
  userNo?: string;
  username?: string;
}

/** The profile, wherever it was asked for, with the button and the count as they will be. */
const followed = (userNo: string, isFollowing: boolean) => (profile: PublicProfile) =>
  profile.userNo !== userNo || profile.isFollowing === isFollowing
    ? profile
    : {
        ...profile,
        isFollowing,
        followerCount: Math.max(0, profile.followerCount + (isFollowing ? 1 : -1)),
      };

/**
 * Changes the flag of matching rows and nothing else: no row is added or removed, even in a list
 * of those followed. Applied twice it gives the same list, as pending changes require.
 */
const followedInList = (userNo: string, isFollowing: boolean) => (page: ProfileSocialPage) => ({
  ...page,
  items: page.items.map((row) => (row.userNo === userNo ? { ...row, isFollowing } : row)),
});

/**
 * Shows the wish in the profiles and in the lists, as two separate runs over one mutation. Neither
 * is awaited, since run itself catches a refusal. The count bears repeating: 10 followers become
 * 11 with isFollowing true, and a second pass finds the flag already set and leaves 11.
 */
function showFollowing(mutation: StartedMutation<FollowResult>, userNo: string, isFollowing: boolean) {
  // In the end it is as the answer says.
  void profileChanges.run(mutation, followed(userNo, isFollowing), ({ following }) =>
    followed(userNo, following),
  );
  void socialChanges.run(mutation, followedInList(userNo, isFollowing), ({ following }) =>
    followedInList(userNo, following),
  );
}

/**
 * Builds both mutations, which differ only in `on`. The change is shown from onQueryStarted, while
 * queryFn waits for its turn and sends.
 */
const writeFollowing = (on: boolean) => ({
  // Follow and unfollow share one turn per user number, so a quick follow and unfollow of the same
  // user reach the server in that order. Writes about different users do not wait for each other.
  queryFn: (userNo: string, api: BaseQueryApi) =>
    sendInTurn(`follow ${userNo}`, api.signal, () =>
      makeSure(api, userNo, {
        send: () => (on ? followProfile(userNo) : unfollowProfile(userNo)),
        // Looks up whether the wish already holds on the server. Null says that it does not, so a
        // profile in the other state never counts as success.
        find: async () => ((await getPublicProfile(userNo)).isFollowing === on ? { following: on } : null),
      }),
    ),
  onQueryStarted: (userNo: string, mutation: StartedMutation<FollowResult>) =>
    showFollowing(mutation, userNo, on),
  invalidatesTags: followInvalidateTags(),
});

/**
 * The user and the kind go into the address, and what is left, limit and offset, becomes the page
 * options. A grown list is built on heldFromServer, and the pending follows are applied afterwards
 * by the read below.
 */
const socialList = pagedList(
  'items',
  ({ userNo, kind, ...page }: SocialQuery) => qraftReadFn(() => getProfileSocial(userNo, kind, page)),
  ['offset'],
  socialChanges.heldFromServer,
  ({ userNo }) => userNo,
);

export const profilesApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getPublicProfile: build.query({
      // A username, if given, decides which address is asked. The same profile can therefore be
      // cached twice, by number and by name; a follow shows in both, because `followed` compares
      // the number in the profile and not the argument.
      queryFn: (query: ProfileQuery, api) =>
        profileChanges.read(api, query, () =>
          qraftReadFn(() =>
            query.username
              ? getPublicProfileByUsername(query.username)
              : getPublicProfile(query.userNo ?? ''),
          ),
        ),
      providesTags: (_profile, _error, { userNo, username }) => [
        { type: TAG.PublicProfile, id: tagId(userNo || username || '') },
      ],
    }),
    followProfile: build.mutation<FollowResult, string>(writeFollowing(true)),
    unfollowProfile: build.mutation<FollowResult, string>(writeFollowing(false)),
    getProfileSocialInfinite: build.query({
      ...socialList,
      // Must stand after the spread to replace the list's own queryFn, which it calls inside. The
      // inner one fetches and joins the pages, the outer one lays the unconfirmed follows over the
      // result.
      queryFn: (query: SocialQuery, api) =>
        socialChanges.read(api, query, () => socialList.queryFn(query, api)),
      providesTags: [{ type: TAG.ProfileSocial, id: 'LIST' }],
    }),
    getProfileStats: build.query({
      queryFn: (userNo: string) => qraftReadFn(() => getProfileStats(userNo)),
      providesTags: (_stats, _error, userNo) => [{ type: TAG.ProfileStats, id: tagId(userNo) }],
    }),
    getProfilePlHistory: build.query({
      queryFn: ({ userNo, period }: { userNo: string; period?: PlPeriod }) =>
        qraftReadFn(() => getProfilePlHistory(userNo, period)),
      // Each period has a tag of its own, so one can be invalidated alone; without a period the
      // text ends in `:undefined`.
      providesTags: (_history, _error, { userNo, period }) => [
        { type: TAG.ProfilePlHistory, id: tagId(`${userNo}:${period}`) },
      ],
    }),
    getProfileClosedPositions: build.query({
      queryFn: (userNo: string) => qraftReadFn(() => getProfileClosedPositions(userNo)),
      // The suffix sets this tag's id apart from one made of the bare user number.
      providesTags: (_closed, _error, userNo) => [
        { type: TAG.ProfilePositions, id: tagId(`${userNo}:closed`) },
      ],
    }),
    getProfileTrades: build.query({
      // Called without page options, so this reads the first 50 trades.
      queryFn: (userNo: string) => qraftReadFn(() => getProfileTrades(userNo)),
      providesTags: (_trades, _error, userNo) => [{ type: TAG.ProfileTrades, id: tagId(userNo) }],
    }),
  }),
});

// Needs the endpoint object, so it must follow injectEndpoints.
answerEveryPage(profilesApi.endpoints.getProfileSocialInfinite);

export const {
  useGetPublicProfileQuery,
  useFollowProfileMutation,
  useUnfollowProfileMutation,
  useGetProfileSocialInfiniteQuery,
  useGetProfileStatsQuery,
  useGetProfilePlHistoryQuery,
  useGetProfileClosedPositionsQuery,
  useGetProfileTradesQuery,
} = profilesApi;
