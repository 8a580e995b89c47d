/** The addresses of the fantasy area, apart from the others since few people open it. The rules of `links.ts` hold here, too. */
import { appPath, type AppPath } from './links';

const encode = (id: string) => encodeURIComponent(id.trim());

export const FANTASY_CONTESTS_HREF = appPath('/fantasy/contests');
export const FANTASY_LEADERBOARD_HREF = appPath('/fantasy/leaderboard');
export const FANTASY_ACCOUNT_HREF = appPath('/fantasy/account');
export const FANTASY_HISTORY_HREF = appPath('/fantasy/history');
export const FANTASY_LIVE_HREF = appPath('/fantasy/live');
export const FANTASY_MY_MATCHES_HREF = appPath('/fantasy/my-matches');
export const FANTASY_NOTIFICATIONS_HREF = appPath('/fantasy/notifications');
export const FANTASY_POINTS_HREF = appPath('/fantasy/points');
export const FANTASY_TRANSACTIONS_HREF = appPath('/fantasy/transactions');

type Param = string | null | undefined;

/** With those parameters that have a value. */
function withQuery(address: string, params: Record<string, Param>): AppPath {
  const pairs = Object.entries(params).flatMap(([name, value]) =>
    value ? [`${name}=${encode(value)}`] : [],
  );
  return appPath(pairs.length > 0 ? `${address}?${pairs.join('&')}` : address);
}

const matchPath = (cricketMatchId: string) => `/fantasy/match/${encode(cricketMatchId)}`;
const contestPath = (contestNo: string) => `/fantasy/contest/${encode(contestNo)}`;

export const fantasyMatchHref = (cricketMatchId: string) => appPath(matchPath(cricketMatchId));

/** Builds a new team, or changes a saved one; a contest named here is joined with it. */
export const fantasyTeamHref = (cricketMatchId: string, teamNo?: Param, joinContest?: Param) =>
  withQuery(`${matchPath(cricketMatchId)}/team`, { teamNo, joinContest });

export const fantasyPreviewHref = (cricketMatchId: string, teamNo: string) =>
  withQuery(`${matchPath(cricketMatchId)}/preview`, { teamNo });

export const fantasyPlayerHref = (cricketMatchId: string, pid: string) =>
  withQuery(`${matchPath(cricketMatchId)}/player`, { pid });

export const fantasyContestHref = (contestNo: string, cricketMatchId?: Param) =>
  withQuery(contestPath(contestNo), { cricketMatchId });

/** The user's best team beside that of another entry. */
export const fantasyCompareHref = (contestNo: string, entryNo: string, cricketMatchId?: Param) =>
  withQuery(`${contestPath(contestNo)}/compare`, { entryNo, cricketMatchId });

export const fantasyEntryTeamHref = (contestNo: string, entryNo: string, cricketMatchId?: Param) =>
  withQuery(`${contestPath(contestNo)}/team`, { entryNo, cricketMatchId });
