/*
 * Serves fantasy contests: matches and players to choose from, teams to save, contests to join,
 * and results to look at. All state lives in the one `fantasy` object of the world, and the
 * handlers find a match, contest or board there, let it do the work, and shape the result with the
 * answer functions of the wire module. Nearly all routes want a signed-in user. Rules about who
 * may see another's team are kept here, in `mustShowTeams`.
 */
import type { Account } from '../accounts';
import { cut, pageOf, type Area } from '../area';
import type { Contest } from '../fantasy/contest';
import { fantasyOf } from '../fantasy/fantasy';
import type { Lineup } from '../fantasy/match';
import { CONTEST_TYPES } from '../fantasy/plans';
import { POINTS_RULES } from '../fantasy/points';
import { notFound, Refusal } from '../refusal';
import {
  contestAnswer,
  entryTeamAnswer,
  exportAnswer,
  lobbyAnswer,
  matchRow,
  myEntryRow,
  myMatchRow,
  playerAnswer,
  squadAnswer,
  teamRow,
} from '../wire/fantasy';

type OfMatch = { Params: { id: string } };
type OfTeam = { Params: { id: string; teamNo: string }; Body: Lineup };
/**
 * The team is optional for joining, whereas a swap, typed below, has to name one.
 */
type OfContest = { Params: { no: string }; Body: { teamNo?: string } };
type OfEntry = { Params: { no: string; entryNo: string }; Body: { teamNo: string } };

const BANNERS = [
  {
    id: 'points',
    title: 'How points are scored',
    mediaType: 'image',
    mediaUrl: '/pictures/promo/points.svg',
    linkUrl: '/fantasy/points',
  },
  {
    id: 'eleven',
    title: 'Pick your eleven',
    mediaType: 'image',
    mediaUrl: '/pictures/promo/eleven.svg',
    linkUrl: null,
  },
  {
    id: 'film',
    title: 'Fantasy in a minute',
    mediaType: 'video',
    mediaUrl: '/pictures/promo/t20.svg',
    posterUrl: '/pictures/promo/film.svg',
    linkUrl: null,
  },
];

/**
 * Checks shape only: it says nothing of how many players there are, or whether the captain is one
 * of them.
 */
const LINEUP = {
  type: 'object',
  required: ['pids', 'captainPid', 'viceCaptainPid'],
  properties: {
    pids: { type: 'array', items: { type: 'string' } },
    captainPid: { type: 'string' },
    viceCaptainPid: { type: 'string' },
  },
};

/** Other people's teams can be seen once the match has begun, by those who have paid to be in. */
function mustShowTeams(contest: Contest, account: Account) {
  // Checked before membership, so until the match is locked even those who are in get this answer.
  if (!contest.match.isLocked) throw new Refusal(403, 'Teams are revealed when the match starts');
  // An entry in any other status than "paid" does not open the teams.
  const isIn = contest.entries.some((entry) => entry.account === account && entry.status === 'paid');
  if (!isIn) throw new Refusal(403, 'Join this contest to compare teams');
}

/** Contests about cricket matches, in which teams of their players compete. */
export const area: Area = (app, { world, sessions }) => {
  // Fetched once, when the routes are set up, and shared by all handlers below.
  const fantasy = fantasyOf(world);

  app.get('/v1/fantasy/points-rules', () => POINTS_RULES);
  app.get('/v1/fantasy/contest-types', (request) => {
    // Called for its check alone; the account is not needed. The same goes for the other handlers
    // that drop the result.
    sessions.require(request);
    return CONTEST_TYPES;
  });
  app.get('/v1/fantasy/banners', (request) => {
    sessions.require(request);
    return BANNERS;
  });
  app.get('/v1/fantasy/matches', (request) => {
    sessions.require(request);
    const { listed } = fantasy;
    // The first match in the listed order that still takes teams. When all are locked this is
    // undefined, equals no match, and nothing is pinned.
    const next = listed.find(({ isLocked }) => !isLocked);
    return listed.map((match) => ({
      ...matchRow(fantasy, match),
      ...(match === next && { isPinned: true, pinPriority: 1 }),
    }));
  });
  app.get<OfMatch & { Querystring: { size?: string; type?: string } }>(
    '/v1/fantasy/matches/:id/contests',
    (request) => {
      sessions.require(request);
      const { size, type } = request.query;
      const match = fantasy.match(request.params.id);
      // A filter that is absent or empty lets everything through, and with both given a contest
      // has to fit both. Plans without a type fit only when no type is asked for.
      const isWanted = ({ plan }: Contest) =>
        (!size || plan.size === size) && (!type || plan.type?.key === type);
      return lobbyAnswer(match, fantasy.contestsOf(match).filter(isWanted));
    },
  );
  app.get<OfMatch>('/v1/fantasy/matches/:id/players', (request) => {
    sessions.require(request);
    return squadAnswer(fantasy.match(request.params.id));
  });
  app.get<{ Params: { id: string; pid: string } }>('/v1/fantasy/matches/:id/players/:pid', (request) => {
    sessions.require(request);
    const match = fantasy.match(request.params.id);
    // Searched within this match, so a player of another match is not found.
    const player = match.players.find(({ playerId }) => playerId === request.params.pid);
    if (!player) throw notFound('Player');
    return playerAnswer(player, match);
  });

  app.get<OfMatch>('/v1/fantasy/matches/:id/teams', (request) =>
    fantasy.match(request.params.id).savedBy(sessions.require(request)).map(teamRow),
  );
  // Saving a new team and changing one go through the same `save`. The change below differs only
  // in passing the number of the team.
  app.post<OfTeam>('/v1/fantasy/matches/:id/teams', { schema: { body: LINEUP } }, (request) =>
    teamRow(fantasy.match(request.params.id).save(sessions.require(request), request.body)),
  );
  app.patch<OfTeam>('/v1/fantasy/matches/:id/teams/:teamNo', { schema: { body: LINEUP } }, (request) => {
    const { id, teamNo } = request.params;
    return teamRow(fantasy.match(id).save(sessions.require(request), request.body, teamNo));
  });

  // A contest comes in an envelope, and so does what became of a join or a swap.
  app.get<OfContest>('/v1/fantasy/contests/:no', (request) => ({
    data: contestAnswer(fantasy.contest(request.params.no), sessions.require(request)),
  }));
  app.get<OfContest>('/v1/fantasy/contests/:no/teams', (request) => {
    const contest = fantasy.contest(request.params.no);
    // Has to come before the export, which holds the teams of everybody in the contest.
    mustShowTeams(contest, sessions.require(request));
    return exportAnswer(contest);
  });
  app.post<OfContest>('/v1/fantasy/contests/:no/entries', (request) => {
    const contest = fantasy.contest(request.params.no);
    // The body may be missing altogether, hence the `?.`. `join` then gets undefined for the team.
    const { entryNo, status } = contest.join(sessions.require(request), request.body?.teamNo);
    return { data: { entryNo, status } };
  });
  app.get<OfEntry>('/v1/fantasy/contests/:no/entries/:entryNo', (request) => {
    const contest = fantasy.contest(request.params.no);
    const account = sessions.require(request);
    // Looked up in the standings and not in the entries, because the answer is built from a row. A
    // row may come without an entry, which the check below allows for.
    const row = contest.standings().find(({ entryNo }) => entryNo === request.params.entryNo);
    // One's own team is no secret.
    if (row?.entry?.account !== account) mustShowTeams(contest, account);
    // Comes after the check on purpose of order: a missing row has no owner, so somebody who may
    // not see teams gets the 403 first, and only those who may learn that the entry does not
    // exist.
    if (!row) throw new Refusal(404, 'Entry not found');
    return entryTeamAnswer(row);
  });
  app.patch<OfEntry>('/v1/fantasy/contests/:no/entries/:entryNo', (request) => {
    // Renamed to `wanted` because the entry that `swap` returns brings an `entryNo` of its own.
    const { no, entryNo: wanted } = request.params;
    const contest = fantasy.contest(no);
    const { entryNo, status, team } = contest.swap(sessions.require(request), wanted, request.body.teamNo);
    return { data: { entryNo, status, teamNo: team.teamNo } };
  });

  app.get('/v1/fantasy/me/matches', (request) => {
    const account = sessions.require(request);
    // Goes through `matches` and not `listed`, so the user's teams are looked for in every match
    // known, whether it is on offer or not.
    const mine = [...fantasy.matches.values()].filter((match) => match.savedBy(account).length > 0);
    return mine.map((match) => myMatchRow(fantasy, match, account));
  });
  app.get('/v1/fantasy/me/entries', (request) =>
    fantasy.entriesOf(sessions.require(request)).map(({ contest, entry }) => myEntryRow(contest, entry)),
  );
  app.get('/v1/fantasy/me/stats', (request) => {
    // Only paid entries count as played, and `won` is taken from these, so it can never exceed
    // them.
    const played = fantasy
      .entriesOf(sessions.require(request))
      .filter(({ entry }) => entry.status === 'paid');
    const won = played.filter(({ entry }) => entry.prize > 0);
    // Sets count each contest, match and tournament once, however many entries there are, while
    // winnings add up by entry. Three entries in one contest with prizes of 500, 0 and 200 give 1
    // contest, 1 win and 700.
    return {
      contests: new Set(played.map(({ contest }) => contest)).size,
      matches: new Set(played.map(({ contest }) => contest.match)).size,
      series: new Set(played.map(({ contest }) => contest.match.tournament)).size,
      wins: new Set(won.map(({ contest }) => contest)).size,
      totalWinningsMinor: won.reduce((total, { entry }) => total + entry.prize, 0),
    };
  });

  app.get('/v1/fantasy/leaderboards', (request) => {
    sessions.require(request);
    return fantasy.boards.map((board) => board.about());
  });
  app.get<OfMatch>('/v1/fantasy/leaderboards/:id', (request) => {
    const account = sessions.require(request);
    const board = fantasy.boards.find(({ id }) => id === request.params.id);
    if (!board) throw notFound('Leaderboard');
    // Sets the account apart from the rest of the row: it is needed to find the caller, but must
    // not go out with the answer.
    const rows = board.rows().map(({ account: owner, ...row }) => ({ owner, row }));
    // `me` is searched among all rows and not in the page, so users see their own place even when
    // it lies further down. It is null for those who are not on the board.
    return {
      leaderboard: board.about(),
      rows: cut(rows, pageOf(request.query, 50)).map(({ row }) => row),
      total: rows.length,
      me: rows.find(({ owner }) => owner === account)?.row ?? null,
    };
  });
};
