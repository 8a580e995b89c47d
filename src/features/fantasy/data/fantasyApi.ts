/** All that the fantasy area asks of the server. It joins the request cache when the area is first opened. */
import type { BaseQueryApi } from '@reduxjs/toolkit/query';

import { qraftReadFn, type QueryResult, unwrapQraftPayload } from '@/api/adapters';
import { makeSure } from '@/api/makeSure';
import { FAILURE, path, requestDone } from '@/api/request';
import { TAG, tagId, type QueryTag, userApi } from '@/core/requestCache';
import { store } from '@/core/store';

import { asFantasyBanners } from './banners';
import { asFantasyMatchContests } from './contests';
import { asFantasyContestTypes } from './contestTypes';
import {
  asFantasyContestDetail,
  asFantasyEntries,
  asFantasyEntryTeam,
  asFantasyTeams,
  type FantasyEntry,
} from './entries';
import {
  asFantasyInvestmentLeaderboards,
  asFantasyInvestmentLeaderboardView,
} from './investmentLeaderboards';
import { asFantasyHomeMatches, asFantasyMyMatches } from './matches';
import { asFantasyPlayerDetail, asFantasyPlayersPayload } from './players';
import { asFantasyPointsRules } from './pointsRules';
import { asFantasyStats } from './stats';
import type { FantasyLineup, FantasyTeam, FantasyTeamBody } from './teamRules';

/**
 * Goes with every request, spread last in `send` so that no caller's options can replace it.
 */
const failure = FAILURE.wholeBody;
/**
 * An answer of undefined becomes null here, so readers and callers have one empty value to deal
 * with.
 */
const send = async (address: string, options: Parameters<typeof requestDone>[2]) =>
  (await requestDone('gated', address, { ...options, failure })) ?? null;

/**
 * The answer keeps its envelope. Whoever calls this directly has to unwrap it, as `readTeams` and
 * `readEntries` do.
 */
export const fantasyGet = (address: string, signal?: AbortSignal) => send(address, { signal });
/** What writes are answered is taken out of its envelope here: `makeSure` puts one of its own around it. */
export const fantasyPost = async (address: string, body: object, signal?: AbortSignal) =>
  unwrapQraftPayload(await send(address, { method: 'POST', body, signal }));
export const fantasyPatch = async (address: string, body: object, signal?: AbortSignal) =>
  unwrapQraftPayload(await send(address, { method: 'PATCH', body, signal }));

/**
 * The part of the query api that reading needs: its signal lets a request be dropped when the
 * query is aborted.
 */
interface Cancellable {
  signal: AbortSignal;
}

/** A query's answer, read as it came. */
const read = <Data>(address: () => string, { signal }: Cancellable, reader: (answer: unknown) => Data) =>
  qraftReadFn(async () => reader(await fantasyGet(address(), signal))) as Promise<QueryResult<Data>>;

/** The same, out of its envelope. */
const readRaw = <Data>(address: () => string, { signal }: Cancellable, reader: (answer: unknown) => Data) =>
  qraftReadFn(() => fantasyGet(address(), signal), reader);

/**
 * As the query's argument this is also its cache key, so each combination of match, size and type
 * is cached apart.
 */
export interface MatchContestsArg {
  cricketMatchId: string;
  size?: string;
  type?: string;
}
interface SaveTeamArg {
  cricketMatchId: string;
  body: FantasyTeamBody;
}

/**
 * `before` is never sent. It only helps to recognise the new entry when the contest is read back.
 */
interface JoinArg {
  contestNo: string;
  teamNo: string;
  /** The entries that the user has already: none of them is the new one. */
  before?: readonly string[];
}

/** What a join or a swap tells of the entry. */
type EntryAnswer = Partial<FantasyEntry> | null;

/**
 * One shared id for whole lists, so that a write can refetch a list without knowing what is in it.
 */
const list = (type: QueryTag['type']): QueryTag => ({ type, id: 'LIST' });

function contestsPath({ cricketMatchId, size, type }: MatchContestsArg): string {
  // A filter that is missing or empty is left out altogether. With size "2" and no type the
  // address ends in "?size=2"; with neither there is no question mark.
  const filters = Object.entries({ size, type }).flatMap(([name, value]) =>
    value ? [`${name}=${encodeURIComponent(value)}`] : [],
  );
  const query = filters.length > 0 ? `?${filters.join('&')}` : '';
  // The query is already encoded, so it is added after the `path` template and not put through it.
  return path`/v1/fantasy/matches/${cricketMatchId}/contests` + query;
}

/**
 * A saved team can be in any number of contests, and the answer doesn't say which. The contest tag
 * therefore has no id, which refetches every contest detail in use.
 */
const savedTeamTags = (cricketMatchId: string): QueryTag[] => [
  { type: TAG.FantasyMatchTeams, id: tagId(cricketMatchId) },
  { type: TAG.FantasyMatchPlayers, id: tagId(cricketMatchId) },
  list(TAG.FantasyMyMatches),
  { type: TAG.FantasyContest },
];

/** A new entry fills contests, moves leaderboards, and costs money. */
export const joinFantasyInvalidateTags = (contestNo: string): QueryTag[] => [
  { type: TAG.FantasyContest, id: tagId(contestNo) },
  list(TAG.FantasyMyEntries),
  list(TAG.FantasyMyMatches),
  { type: TAG.FantasyMatchContests },
  { type: TAG.FantasyStats, id: 'ME' },
  { type: TAG.FantasyLeaderboards },
  list(TAG.Wallet),
  list(TAG.PortfolioBundle),
  list(TAG.PortfolioActivity),
];
/**
 * Shorter than the list for joining: a swap changes which team an entry holds, not how many
 * entries there are, so the lobby, the wallet and the portfolio stay as they are.
 */
export const swapFantasyInvalidateTags = (contestNo: string): QueryTag[] => [
  { type: TAG.FantasyContest, id: tagId(contestNo) },
  list(TAG.FantasyMyEntries),
];

const teamsPath = (id: string) => path`/v1/fantasy/matches/${id}/teams`;
/**
 * Asks the server each time and bypasses the request cache, since a cached list could not show
 * whether a save has just arrived.
 */
const readTeams = async (id: string) => asFantasyTeams(unwrapQraftPayload(await fantasyGet(teamsPath(id))));

/**
 * The order of players doesn't matter, but captain and vice-captain must match exactly. The
 * lengths are compared because `every` looks one way only: without that, a lineup of a, b, c would
 * pass for a body of a, b. It relies on the body naming no player twice.
 */
export const hasLineup = (
  { lineup, captainPid, viceCaptainPid }: FantasyLineup,
  body: FantasyTeamBody,
): boolean =>
  captainPid === body.captainPid &&
  viceCaptainPid === body.viceCaptainPid &&
  lineup.length === body.pids.length &&
  body.pids.every((pid) => lineup.includes(pid));

/** Sent twice it would be two teams. The user may have one like it already, and want another. */
function createTeam(request: SaveTeamArg, api: BaseQueryApi): Promise<QueryResult<FantasyTeam>> {
  const { cricketMatchId, body } = request;
  // Taken before anything is sent, so the new team can't be among the known ones. `select` only
  // reads what the teams query has cached for this match; it fetches nothing, and `before` is
  // undefined if the query hasn't run.
  const { data: before } = fantasyApi.endpoints.getFantasyMatchTeams.select(cricketMatchId)(store.getState());
  // Tells old from new only when the teams were cached; with no list to compare, every team counts
  // as new.
  const isNew = ({ teamNo }: FantasyTeam) => !before?.some((known) => known.teamNo === teamNo);
  return makeSure(api, request, {
    isCostly: true,
    // The cast checks nothing: the answer is passed on as it came, without the reader that fills
    // in a missing lineup.
    send: async () => (await fantasyPost(teamsPath(cricketMatchId), body)) as FantasyTeam,
    // A like lineup isn't enough, because the user may have owned one before. If T1 was known and
    // T1 and T2 now both match, T2 is found. Null means that no such team is there.
    find: async () =>
      (await readTeams(cricketMatchId)).findLast((team) => isNew(team) && hasLineup(team, body)) ?? null,
  });
}

/**
 * The reader throws when the answer has no contest. That matters here: an empty list would be
 * taken as proof that the entry was never made.
 */
const readEntries = async (contestNo: string) =>
  asFantasyContestDetail(unwrapQraftPayload(await fantasyGet(path`/v1/fantasy/contests/${contestNo}`)))
    .myEntries;

/**
 * Importing this module adds the endpoints to the shared `userApi`, so they use its cache and
 * tags, and a write here can refetch the wallet and portfolio lists too.
 */
export const fantasyApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getFantasyHomeMatches: build.query({
      // The `void` argument lets the query be started without one.
      queryFn: (_none: void, api) => read(() => '/v1/fantasy/matches', api, asFantasyHomeMatches),
      providesTags: [list(TAG.FantasyMatches)],
    }),
    getFantasyMyMatches: build.query({
      queryFn: (_none: void, api) => read(() => '/v1/fantasy/me/matches', api, asFantasyMyMatches),
      providesTags: [list(TAG.FantasyMyMatches)],
    }),
    getFantasyBanners: build.query({
      queryFn: (_none: void, api) => read(() => '/v1/fantasy/banners', api, asFantasyBanners),
      providesTags: [list(TAG.FantasyBanners)],
    }),
    getFantasyContestTypes: build.query({
      queryFn: (_none: void, api) => read(() => '/v1/fantasy/contest-types', api, asFantasyContestTypes),
      providesTags: [list(TAG.FantasyContestTypes)],
    }),
    getFantasyMatchContests: build.query({
      queryFn: (arg: MatchContestsArg, api) => read(() => contestsPath(arg), api, asFantasyMatchContests),
      // The filters are part of the id: match 17 with size "2" and no type is built as "17:2:all".
      // Joining names this tag without an id and so reaches every filtered lobby at once.
      providesTags: (_lobby, _error, { cricketMatchId, size, type }) => [
        { type: TAG.FantasyMatchContests, id: tagId(`${cricketMatchId}:${size ?? 'all'}:${type ?? 'all'}`) },
      ],
    }),
    getFantasyMatchTeams: build.query({
      // `createTeam` looks this query up by the same plain match id. If the argument changes
      // shape, that lookup must change with it, or it finds nothing.
      queryFn: (id: string, api) => readRaw(() => path`/v1/fantasy/matches/${id}/teams`, api, asFantasyTeams),
      providesTags: (_teams, _error, id) => [{ type: TAG.FantasyMatchTeams, id: tagId(id) }],
    }),
    getFantasyMatchPlayers: build.query({
      queryFn: (id: string, api) =>
        read(() => path`/v1/fantasy/matches/${id}/players`, api, asFantasyPlayersPayload),
      providesTags: (_squad, _error, id) => [{ type: TAG.FantasyMatchPlayers, id: tagId(id) }],
    }),
    getFantasyPlayer: build.query({
      // It provides no tags, so none of the writes below refetches a player that is already
      // cached.
      queryFn: ({ cricketMatchId, pid }: { cricketMatchId: string; pid: string }, api) =>
        read(() => path`/v1/fantasy/matches/${cricketMatchId}/players/${pid}`, api, asFantasyPlayerDetail),
    }),
    getFantasyContest: build.query({
      queryFn: (contestNo: string, api) =>
        readRaw(() => path`/v1/fantasy/contests/${contestNo}`, api, asFantasyContestDetail),
      // The detail holds the user's own entries as well as the leaderboard, which is why both
      // joining and swapping invalidate it by contest number.
      providesTags: (_detail, _error, id) => [{ type: TAG.FantasyContest, id: tagId(id) }],
    }),
    getFantasyEntryTeam: build.query({
      queryFn: ({ contestNo, entryNo }: { contestNo: string; entryNo: string }, api) =>
        readRaw(() => path`/v1/fantasy/contests/${contestNo}/entries/${entryNo}`, api, asFantasyEntryTeam),
    }),
    getFantasyMyEntries: build.query({
      queryFn: (_none: void, api) => readRaw(() => '/v1/fantasy/me/entries', api, asFantasyEntries),
      providesTags: [list(TAG.FantasyMyEntries)],
    }),
    getFantasyStats: build.query({
      queryFn: (_none: void, api) => read(() => '/v1/fantasy/me/stats', api, asFantasyStats),
      providesTags: [{ type: TAG.FantasyStats, id: 'ME' }],
    }),
    getFantasyPointsRules: build.query({
      // Rules are kept for 3600 seconds, an hour, after the last component stops using them,
      // instead of the library's usual minute.
      queryFn: (_none: void, api) => read(() => '/v1/fantasy/points-rules', api, asFantasyPointsRules),
      providesTags: [{ type: TAG.FantasyPointsRules, id: 'ALL' }],
      keepUnusedDataFor: 3600,
    }),
    getFantasyLeaderboards: build.query({
      queryFn: (_none: void, api) =>
        read(() => '/v1/fantasy/leaderboards', api, asFantasyInvestmentLeaderboards),
      providesTags: [list(TAG.FantasyLeaderboards)],
    }),
    getFantasyLeaderboard: build.query({
      // The offset is fixed at 0, so a larger `limit` reads the top again, only further down. Each
      // limit is cached separately.
      queryFn: ({ id, limit }: { id: string; limit: number }, api) =>
        read(
          () => path`/v1/fantasy/leaderboards/${id}` + `?limit=${limit}&offset=0`,
          api,
          asFantasyInvestmentLeaderboardView,
        ),
      // The limit isn't in the tag: all cached lengths of one leaderboard are refetched together.
      providesTags: (_view, _error, { id }) => [{ type: TAG.FantasyLeaderboards, id: tagId(id) }],
    }),
    createFantasyTeam: build.mutation<FantasyTeam, SaveTeamArg>({
      queryFn: createTeam,
      // The error is ignored on purpose of the tags: they are the same when the save fails, since
      // a write whose answer was lost may still have been stored.
      invalidatesTags: (_team, _error, { cricketMatchId }) => savedTeamTags(cricketMatchId),
    }),
    updateFantasyTeam: build.mutation<FantasyTeam, SaveTeamArg & { teamNo: string }>({
      queryFn: (request, api) => {
        const { cricketMatchId, teamNo, body } = request;
        return makeSure(api, request, {
          send: async () =>
            (await fantasyPatch(teamsPath(cricketMatchId) + path`/${teamNo}`, body)) as FantasyTeam,
          // The number alone proves nothing, as the team existed before the save. Only the number
          // together with the new lineup shows that the change arrived.
          find: async () =>
            (await readTeams(cricketMatchId)).find(
              (team) => team.teamNo === teamNo && hasLineup(team, body),
            ) ?? null,
        });
      },
      invalidatesTags: (_team, _error, { cricketMatchId }) => savedTeamTags(cricketMatchId),
    }),
    joinFantasyContest: build.mutation<EntryAnswer, JoinArg>({
      // Without `before`, any entry of this team in the contest counts as the new one, so callers
      // should pass the entry numbers they know.
      queryFn: ({ contestNo, teamNo, before = [] }, api) =>
        makeSure<EntryAnswer>(
          api,
          { contestNo, teamNo },
          {
            isCostly: true,
            send: async () =>
              (await fantasyPost(path`/v1/fantasy/contests/${contestNo}/entries`, { teamNo })) as EntryAnswer,
            // Entries come newest last, hence `findLast`. With `before` holding E1, and E1 and E2
            // both on the chosen team, E2 is found. An entry without a number is compared as an
            // empty text.
            find: async () =>
              (await readEntries(contestNo)).findLast(
                (entry) => entry.teamNo === teamNo && !before.includes(entry.entryNo ?? ''),
              ) ?? null,
          },
        ),
      invalidatesTags: (_entry, _error, { contestNo }) => joinFantasyInvalidateTags(contestNo),
    }),
    swapFantasyEntryTeam: build.mutation<EntryAnswer, { contestNo: string; entryNo: string; teamNo: string }>(
      {
        queryFn: (request, api) => {
          const { contestNo, entryNo, teamNo } = request;
          return makeSure<EntryAnswer>(api, request, {
            send: async () =>
              (await fantasyPatch(path`/v1/fantasy/contests/${contestNo}/entries/${entryNo}`, {
                teamNo,
              })) as EntryAnswer,
            // The entry is there before the swap too, so it has to hold the wanted team as well
            // before the swap counts as done.
            find: async () =>
              (await readEntries(contestNo)).find(
                (entry) => entry.entryNo === entryNo && entry.teamNo === teamNo,
              ) ?? null,
          });
        },
        invalidatesTags: (_entry, _error, { contestNo }) => swapFantasyInvalidateTags(contestNo),
      },
    ),
  }),
});

/**
 * Hooks are exported for the four writes; the queries are reached through `fantasyApi` itself.
 */
export const {
  useCreateFantasyTeamMutation,
  useUpdateFantasyTeamMutation,
  useJoinFantasyContestMutation,
  useSwapFantasyEntryTeamMutation,
} = fantasyApi;
