/*
 * Builds the plain objects that answer fantasy requests, from match, contest, team and account
 * objects handed in by the caller. Two fragments, one naming the match and one telling how it
 * stands, are spread into the lobby, contest and match-list answers, so a field changed there
 * changes in all of them. Points, ranks and prizes are read from the contest's standings, joined
 * to entries by entry number. A player's past matches are made up from hashes of the player's id,
 * so no state is kept and repeated requests agree.
 */
import type { Account } from '../accounts';
import type { Contest, Entry } from '../fantasy/contest';
import type { Fantasy } from '../fantasy/fantasy';
import {
  faceOf,
  TEAM_RULES,
  type FantasyMatch,
  type Lineup,
  type PoolPlayer,
  type SavedTeam,
} from '../fantasy/match';
import { hash } from '../random';
import { matchDocument } from '../stories/cricket/document';
import { crest } from '../stories/teams';
import { iso } from './markets';

/**
 * Looked up by match status in matchState, so a new status needs a key here; null tells the app
 * that there is no interval for refreshing.
 */
const REFRESH_SECONDS = { upcoming: 15, live: 10, finished: null, cancelled: null };
const BATTING = ['Right-hand bat', 'Left-hand bat'];
const BOWLING = ['Right-arm fast', 'Right-arm off break', 'Left-arm orthodox', 'Left-arm fast medium'];
const OPPONENTS = [
  'Harbour XI',
  'Valley Stars',
  'Coast Riders',
  'Metro Kings',
  'Plateau Lions',
  'Delta Hawks',
];
const DAY_MS = 86_400_000;

/** Whether teams are still taken, and how it stands. */
export function matchState(match: FantasyMatch) {
  // Teams lock at the scheduled start, so one timestamp serves as schedule, lock time and, once
  // the match is locked, start time.
  const { startsAtMs, isLocked, isLineupOut, status, toss } = match;
  return {
    scheduledAt: iso(startsAtMs),
    matchStatus: status,
    lineupsLocked: isLocked,
    lineupLockAt: iso(startsAtMs),
    startedAt: isLocked ? iso(startsAtMs) : null,
    lineupsOut: isLineupOut,
    refreshSeconds: REFRESH_SECONDS[status],
    tossNote: toss,
  };
}

/**
 * The match number is drawn from the id to stay the same between calls: a hash of 85 leaves 5
 * after division by 40 and gives "Match 6", so numbers run from 1 to 40 and two matches may share
 * one.
 */
const aboutMatch = ({ fixture, tournament, id }: FantasyMatch) => ({
  cricketMatchId: id,
  tournamentName: tournament,
  subtitle: `Match ${(hash(id) % 40) + 1}`,
  formatStr: 'T20',
  formatKey: 't20',
  homeTeamName: fixture.teams[0].name,
  awayTeamName: fixture.teams[1].name,
  homeShortName: fixture.teams[0].short,
  awayShortName: fixture.teams[1].short,
  homeImageUrl: crest(fixture.teams[0]),
  awayImageUrl: crest(fixture.teams[1]),
  externalFixtureId: `entity:${id}`,
});

/**
 * Before the lock this spreads nothing, so the answer lacks the liveScore key altogether instead
 * of carrying a null.
 */
const liveScore = (match: FantasyMatch) =>
  match.isLocked ? { liveScore: { response: matchDocument(match.fixture) } } : {};

export const matchRow = (fantasy: Fantasy, match: FantasyMatch) => ({
  ...aboutMatch(match),
  ...matchState(match),
  ...liveScore(match),
  title: match.fixture.event.title,
  contestCount: fantasy.contestsOf(match).length,
});

/**
 * Counts contests, not entries: three active entries in one contest add 1. Accounts are compared
 * by identity, so the caller must pass the same object that the entries hold.
 */
export const myMatchRow = (fantasy: Fantasy, match: FantasyMatch, account: Account) => ({
  ...matchRow(fantasy, match),
  teamCount: match.savedBy(account).length,
  contestsJoined: fantasy
    .contestsOf(match)
    .filter(({ active }) => active.some((entry) => entry.account === account)).length,
});

/**
 * The rest of the saved team goes through lineupRow, which picks three fields by name, so other
 * fields of a team don't reach the answer.
 */
export const teamRow = ({ teamNo, label, ...lineup }: SavedTeam) => ({ teamNo, label, ...lineupRow(lineup) });
const lineupRow = ({ pids, captainPid, viceCaptainPid }: Lineup) => ({
  lineup: pids,
  captainPid,
  viceCaptainPid,
});

export function contestRow(contest: Contest) {
  const { contestNo, title, plan, status, displayStatus, spotsLeft, max, current, match } = contest;
  const { type, size, fee, capacity, maxEntries, flexible } = plan;
  return {
    contestNo,
    title,
    type,
    size,
    status,
    displayStatus,
    entryFeeMinor: fee,
    capacity,
    spotsLeft,
    maxEntriesPerUser: maxEntries,
    flexible,
    max,
    current,
    lineupLockAt: iso(match.startsAtMs),
  };
}

export const lobbyAnswer = (match: FantasyMatch, contests: Contest[]) => ({
  ...aboutMatch(match),
  ...matchState(match),
  ...liveScore(match),
  contests: contests.map(contestRow),
});

/** Matches of the past, the same ones whenever somebody asks. */
function pastOf({ playerId, credit, team }: PoolPlayer, match: FantasyMatch) {
  const { teams } = match.fixture;
  // A player whose team matches neither short name is put with the first team, so that a title can
  // still be built.
  const side = teams.find(({ short }) => short === team) ?? teams[0];
  // Gives 3 to 6 matches; a hash of 10 leaves 2 after division by 4 and so yields 5. The list is
  // never empty, which playerRow relies on when it divides by its length.
  return Array.from({ length: 3 + (hash(playerId) % 4) }, (_, i) => {
    const luck = hash(`${playerId} ${i}`);
    const away = OPPONENTS[luck % OPPONENTS.length]!;
    // Dates step back four days a match from this match's start: 4, 8, 12 and so on, newest first.
    // The short name keeps only the capitals, so "Harbour XI" becomes "HXI". Points fall in 0 to
    // 109, and the third match has no selection share, so readers must accept null there.
    return {
      cricketMatchId: `p${playerId}${i}`,
      matchTitle: `${side.name} vs ${away}`,
      homeShortName: side.short,
      awayShortName: away.replace(/[^A-Z]/g, ''),
      scheduledAt: iso(match.startsAtMs - (i + 1) * 4 * DAY_MS),
      points: (luck >>> 4) % 110,
      credit,
      selectedByPct: i === 2 ? null : (luck >>> 3) % 80,
    };
  });
}

function playerRow(player: PoolPlayer, match: FantasyMatch) {
  const past = pastOf(player, match);
  // The average is rounded to one decimal by scaling before and after: points of 40, 51 and 61 sum
  // to 152, 1520 / 3 rounds to 507, and the answer is 50.7.
  const sum = past.reduce((total, { points }) => total + points, 0);
  return {
    pid: player.playerId,
    fullName: player.name,
    teamShortName: player.team,
    role: player.role,
    imageUrl: faceOf(player),
    credit: player.credit,
    ...match.popularityOf(player.playerId),
    avgPoints: Math.round((sum * 10) / past.length) / 10,
    points: match.points.get(player.playerId) ?? 0,
    announcedXi: match.isPlaying(player.playerId),
    playedLastMatch: hash(`last ${player.playerId}`) % 4 !== 0,
  };
}

export function squadAnswer(match: FantasyMatch) {
  const { tournamentName, subtitle, formatStr, formatKey } = aboutMatch(match);
  return {
    ...matchState(match),
    rules: TEAM_RULES,
    tournamentName,
    subtitle,
    formatStr,
    formatKey,
    players: match.players.map((player) => playerRow(player, match)),
  };
}

/**
 * pastOf runs here a second time after playerRow, but both runs hash the same strings, so the
 * history shown matches the average. For a "WK" player the spread of false adds no bowlingStyle
 * key.
 */
export const playerAnswer = (player: PoolPlayer, match: FantasyMatch) => ({
  ...playerRow(player, match),
  battingStyle: BATTING[hash(player.playerId) % 2],
  ...(player.role !== 'WK' && { bowlingStyle: BOWLING[hash(player.name) % 4] }),
  history: pastOf(player, match),
});

function entryRow(contest: Contest, { entryNo, team, status }: Entry) {
  // An entry that isn't in the standings still gets a row, with 0 points and a null rank.
  const standing = contest.standings().find((row) => row.entryNo === entryNo);
  return {
    entryNo,
    teamNo: team.teamNo,
    teamLabel: team.label,
    status,
    points: standing?.points ?? 0,
    rank: standing?.rank ?? null,
    ...lineupRow(team),
  };
}

/**
 * Own entries carry their stored status here, whereas myEntryRow translates it. The leaderboard
 * keeps the order of the standings and copies named fields only, so a row's lineup stays out of
 * it.
 */
export function contestAnswer(contest: Contest, account: Account) {
  const { match, entries } = contest;
  return {
    contest: { ...aboutMatch(match), scheduledAt: iso(match.startsAtMs), ...contestRow(contest) },
    match: matchState(match),
    myEntries: entries.filter((entry) => entry.account === account).map((entry) => entryRow(contest, entry)),
    leaderboard: contest.standings().map((row) => ({
      entryNo: row.entryNo,
      displayName: row.displayName,
      avatarUrl: row.avatarUrl,
      teamLabel: row.teamLabel,
      points: row.points,
      rank: row.rank,
      prizeMinor: row.prize,
    })),
  };
}

/** In the user's own list an entry goes on with its match. */
function listedStatus({ match }: Contest, { status }: Entry) {
  // Only a paid entry changes: it reads "live" from the lock on and "settled" once the match is
  // over. Other statuses pass through as they are.
  if (status !== 'paid' || !match.isLocked) return status;
  return match.isOver ? 'settled' : 'live';
}

/**
 * The status must follow the spread of entryRow, which brings the stored one; in the other order
 * the translated status would be lost. Without a standing the prize is 0.
 */
export function myEntryRow(contest: Contest, entry: Entry) {
  const { subtitle, formatStr, cricketMatchId, homeShortName, awayShortName } = aboutMatch(contest.match);
  return {
    ...entryRow(contest, entry),
    status: listedStatus(contest, entry),
    contestNo: contest.contestNo,
    cricketMatchId,
    contestTitle: contest.title,
    matchTitle: `${homeShortName} vs ${awayShortName}`,
    subtitle,
    formatStr,
    size: contest.plan.size,
    entryFeeMinor: contest.plan.fee,
    prizeMinor: contest.standings().find(({ entryNo }) => entryNo === entry.entryNo)?.prize ?? 0,
  };
}

export const entryTeamAnswer = (row: ReturnType<Contest['standings']>[number]) => ({
  teamLabel: row.teamLabel,
  displayName: row.displayName,
  ...lineupRow(row.lineup),
});

/**
 * Players are listed once with role and name, and the teams refer to them by pid, so every lineup
 * can stay a list of ids.
 */
export function exportAnswer(contest: Contest) {
  const { homeShortName, awayShortName } = aboutMatch(contest.match);
  return {
    contestNo: contest.contestNo,
    homeShortName,
    awayShortName,
    players: contest.match.players.map(({ playerId, role, name }) => ({
      pid: playerId,
      role,
      fullName: name,
    })),
    teams: contest.standings().map((row) => ({
      rank: row.rank,
      displayName: row.displayName,
      teamLabel: row.teamLabel,
      points: row.points,
      ...lineupRow(row.lineup),
    })),
  };
}
