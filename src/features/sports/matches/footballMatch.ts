/*
 * Turns the untyped football part of an event into a typed match. Each nested part has its own
 * reader, and coerceFootballMatch joins them. A match stands or falls with its id and two teams,
 * while a defect in any other part costs that part or row alone. The readers for the live state
 * also serve the live channel, so a frame and a fetched match have the same form.
 */
import { isRecord, readList, readNumberOrNull, readRecord } from '@/core/read';
import type { FootballLiveState, FootballLiveStatus } from '@/market/liveTypes';
import type { EventMarketSummary, EventRow } from '@/market/types';

import { coerceLineups, type FootballMatchLineups } from './footballLineups';
import { coerceTimeline, type FootballMatchTimeline } from './footballTimeline';
import {
  firstOfEach,
  readColor,
  readExactOneOf,
  readExactText,
  readMarketSummary,
  readTrimmedText,
} from './matchFields';

/**
 * Both the list of accepted keys and the source of the key type: a statistic under another key is
 * dropped by coerceStats.
 */
export const FOOTBALL_STAT_KEYS = [
  'possession',
  'shots',
  'shots_on_target',
  'corners',
  'fouls',
  'yellow_cards',
  'red_cards',
  'assists',
] as const;

/**
 * A status outside this list is read as "unknown", as happens to "postponed".
 */
const LIVE_STATUSES: FootballLiveStatus[] = ['scheduled', 'live', 'finished', 'cancelled', 'unknown'];
/**
 * The order counts, because coerceMatchResult returns its rows in it.
 */
const OUTCOMES = ['HOME', 'DRAW', 'AWAY'] as const;
const SIDES = ['home', 'away'] as const;

export type FootballSide = (typeof SIDES)[number];
export type FootballOutcome = (typeof OUTCOMES)[number];

export interface FootballTeam {
  teamId: string;
  name: string;
  imageUrl: string | null;
  shortName: string | null;
  color: string | null;
}

export interface FootballLeague {
  tournamentId: string;
  name: string;
  country: string | null;
  imageUrl: string | null;
}

export interface FootballResultMarket {
  outcome: FootballOutcome;
  market: EventMarketSummary;
}

/** What one of the event's markets asks about the match. */
export interface FootballMarketIndexEntry {
  marketNo: string;
  /** "match_result", "double_chance", "total_goals_ou"… */
  family: string;
  /** Its answer within the family: "HOME", "DRAW", "AWAY", "HOME_OR_DRAW"… */
  outcome: string;
  /**
   * Null where no number was sent.
   */
  line: number | null;
  /**
   * Null also where the value sent is neither "home" nor "away".
   */
  team: FootballSide | null;
}

export interface FootballStat {
  key: (typeof FOOTBALL_STAT_KEYS)[number];
  home: number;
  away: number;
}

export interface FootballMatch {
  matchId: string;
  /**
   * Text as it was sent, not checked to be a time. Even "soon" gets this far, and formatKickoff
   * then answers null.
   */
  kickoffAt: string | null;
  home: FootballTeam;
  away: FootballTeam;
  league: FootballLeague | null;
  /**
   * Null means that no live state was sent, which differs from one whose status is "unknown".
   */
  live: FootballLiveState | null;
  /**
   * At most one row for each outcome, and possibly fewer than three.
   */
  matchResult: FootballResultMarket[];
  marketIndex: FootballMarketIndexEntry[];
  stats: FootballStat[];
  timeline: FootballMatchTimeline | null;
  lineups: FootballMatchLineups | null;
}

/**
 * Id and name are required, and without them the whole match is given up. Picture, short name and
 * colour may be null.
 */
function coerceTeam(value: unknown): FootballTeam | null {
  const team = readRecord(value);
  const teamId = readExactText(team.teamId);
  const name = readTrimmedText(team.name);
  if (!teamId || !name) return null;
  return {
    teamId,
    name,
    imageUrl: readExactText(team.imageUrl),
    shortName: readExactText(team.shortName),
    color: readColor(team.color),
  };
}

/**
 * Unlike a team, an unreadable league leaves the match standing with league null.
 */
function coerceLeague(value: unknown): FootballLeague | null {
  const league = readRecord(value);
  const tournamentId = readExactText(league.tournamentId);
  const name = readTrimmedText(league.name);
  if (!tournamentId || !name) return null;
  return {
    tournamentId,
    name,
    country: readExactText(league.country),
    imageUrl: readExactText(league.imageUrl),
  };
}

/** Also reads the frames of the live channel. */
export function coerceLive(value: unknown): FootballLiveState | null {
  // The other readers treat a value that is no record as an empty one. Here that would invent a
  // live state of status "unknown" for a match that has none.
  if (!isRecord(value)) return null;
  // NaN marks both a missing and an unreadable time, so one check below turns either into null.
  // "2028-01-07T12:00:00Z" becomes 1830859200000.
  const updatedAt = typeof value.updatedAt === 'string' ? Date.parse(value.updatedAt) : NaN;
  return {
    status: readExactOneOf(value.status, LIVE_STATUSES) ?? 'unknown',
    homeScore: readNumberOrNull(value.homeScore),
    awayScore: readNumberOrNull(value.awayScore),
    minute: readNumberOrNull(value.minute),
    injuryMinutes: readNumberOrNull(value.injuryMinutes),
    periodLabel: readExactText(value.periodLabel),
    hasLiveData: value.hasLiveData === true,
    extraTime: value.extraTime === true,
    penaltiesHome: readNumberOrNull(value.penaltiesHome),
    penaltiesAway: readNumberOrNull(value.penaltiesAway),
    updatedAt: Number.isNaN(updatedAt) ? null : updatedAt,
  };
}

/** Home, draw, away, in whatever order they were sent. */
function coerceMatchResult(value: unknown): FootballResultMarket[] {
  const sent = readList(value, (row) => {
    const outcome = readExactOneOf(row.outcome, OUTCOMES);
    const market = readMarketSummary(row.market);
    return outcome && market && { outcome, market };
  });
  // Walking OUTCOMES sets the order, and find keeps the first row of a repeated outcome. AWAY,
  // HOME, HOME comes out as the first HOME, then AWAY. An outcome nobody sent adds an empty list,
  // which flatMap removes.
  return OUTCOMES.flatMap((outcome) => sent.find((row) => row.outcome === outcome) ?? []);
}

/**
 * Family and outcome stay free text, so kinds of market unknown to the app pass through. A row
 * lacking its number, family or outcome is dropped.
 */
function coerceMarketIndex(value: unknown): FootballMarketIndexEntry[] {
  const entries = readList(value, (row) => {
    const marketNo = readExactText(row.marketNo);
    const family = readExactText(row.family);
    const outcome = readExactText(row.outcome);
    if (!marketNo || !family || !outcome) return null;
    return {
      marketNo,
      family,
      outcome,
      line: readNumberOrNull(row.line),
      team: readExactOneOf(row.team, SIDES),
    };
  });
  return firstOfEach(entries, ({ marketNo }) => marketNo);
}

function coerceStats(value: unknown): FootballStat[] {
  const stats = readList(readRecord(value).items, (row) => {
    const key = readExactOneOf(row.key, FOOTBALL_STAT_KEYS);
    const home = readNumberOrNull(row.home);
    const away = readNumberOrNull(row.away);
    // Zero is a real count, so the sides are compared with null: 0 to 3 stays, while -1 to 3 is
    // dropped.
    if (!key || home === null || away === null || home < 0 || away < 0) return null;
    return { key, home, away };
  });
  return firstOfEach(stats, ({ key }) => key);
}

export function coerceFootballMatch(value: unknown): FootballMatch | null {
  const match = readRecord(value);
  const matchId = readExactText(match.matchId);
  const home = coerceTeam(match.home);
  const away = coerceTeam(match.away);
  // The checks end here. What follows falls back to null or an empty list, so a match with broken
  // statistics or line-ups can still be shown.
  if (!matchId || !home || !away) return null;
  return {
    matchId,
    kickoffAt: readExactText(match.kickoffAt),
    home,
    away,
    league: coerceLeague(match.league),
    live: coerceLive(match.live),
    matchResult: coerceMatchResult(match.matchResult),
    marketIndex: coerceMarketIndex(match.marketIndex),
    stats: coerceStats(match.stats),
    timeline: coerceTimeline(match.timeline),
    lineups: coerceLineups(match.lineups),
  };
}

/**
 * Null for an event without a readable football match, upon which eventCardMatch goes on to
 * tennis.
 */
export const eventFootballMatch = (event: EventRow) => coerceFootballMatch(event.football);
