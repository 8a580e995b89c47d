/** The rounds of this game are the overs of a live cricket match. */
import {
  isRecord,
  readAmount,
  readAmountOrNull,
  readList,
  readRecord,
  type UnknownRecord,
} from '@/core/read';
import type { OverResult } from '@/market/betCodes';

import { parseClock, type RoundTiming } from '../rounds/roundClock';
import { type CasinoQuestion, readQuestion, readWritten, type RoundTimes } from '../rounds/roundDocument';

export interface Ball {
  /** "4", "W", "wd": as the server writes it. */
  label: string;
  /**
   * 0 when the server sends none, as for a plain wicket.
   */
  runs: number;
}

/**
 * An over as the rest of the game uses it, with every gap already filled by readOver; its round
 * number and betting times come from RoundTimes.
 */
export interface Over extends RoundTimes {
  /** Its number in the innings. */
  over: number;
  /**
   * Empty when it wasn't sent; zbMatchHistory then finds no overs for it.
   */
  matchId: string;
  inning: number;
  /** What the questions are asked against. */
  runsLine: number;
  singlesLine: number;
  dotsMin: number;
  balls: readonly Ball[];
  /**
   * True only for a literal true in the document, so a missing or odd value leaves the over
   * unsettled.
   */
  settled: boolean;
}

/**
 * An over with its totals. A total that wasn't sent can't be told from a real zero here.
 */
export interface PlayedOver extends Over, OverResult {
  /** Set when all stakes were paid back. */
  voidReason: string | null;
}

export interface ZbTeam {
  name: string;
  /**
   * The full name where no short one was sent, so it can be shown without a check.
   */
  shortName: string;
}

export interface ZbMatch {
  matchId: string;
  title: string;
  format: 'T20' | 'ODI' | null;
  inning: number | null;
  teamA: ZbTeam | null;
  teamB: ZbTeam | null;
  /** 12.3 overs are 12 and three balls. */
  score: { runs: number; wickets: number; overs: number } | null;
}

export interface UpcomingMatch {
  matchId: string;
  teamA: string;
  teamB: string;
  title: string;
  formatLabel: string;
  competition: string | null;
  /**
   * Known to be a readable time, because readUpcoming refuses a match without one.
   */
  startsAt: string;
}

export interface MatchEntry {
  matchId: string;
  match: ZbMatch | null;
  currentRound: Over | null;
  inPlayRound: Over | null;
}

export interface ZorbatMetadata {
  game: string;
  displayName: string;
  /**
   * Without a value from the server this is 60, the sum of the fallbacks of the next two fields,
   * 25 and 35.
   */
  roundSeconds: number;
  bettingSeconds: number;
  intervalSeconds: number;
  questions: CasinoQuestion[];
  match: ZbMatch | null;
  nextMatch: UpcomingMatch | null;
  /** The over that takes bets. */
  currentRound: Over | null;
  /** The over that is bowled meanwhile. */
  inPlayRound: Over | null;
  /**
   * The first of `recent` where the server doesn't send it, which relies on that list having the
   * newest over first.
   */
  lastRound: PlayedOver | null;
  recent: PlayedOver[];
  matches: MatchEntry[];
  upcoming: UpcomingMatch[];
}

/**
 * Keeps the readers free of type checks: they are called with a record or not at all, and whatever
 * else stands there becomes null.
 */
const orNull = <Value>(value: unknown, read: (row: UnknownRecord) => Value | null): Value | null =>
  isRecord(value) ? read(value) : null;

/**
 * A ball without a label has nothing to show, so it is refused and drops out of the list.
 */
function readBall(row: UnknownRecord): Ball | null {
  const label = readWritten(row.label);
  return label ? { label, runs: readAmount(row.runs) } : null;
}

/**
 * Refuses an over that can't be identified or timed, and fills the rest with defaults. The same
 * 7.5, 2.5 and 3 stand in zbQuestionLines for the case of no over at all, so change them together.
 */
function readOver(row: UnknownRecord): Over | null {
  const [roundNo, opensAt, closesAt] = [row.roundNo, row.opensAt, row.closesAt].map(readWritten);
  const over = readAmountOrNull(row.over);
  // The number is compared with null rather than tested for truth, so that a 0 would not be
  // refused.
  if (!roundNo || !opensAt || !closesAt || over === null) return null;
  return {
    roundNo,
    opensAt,
    closesAt,
    over,
    matchId: readWritten(row.matchId) ?? '',
    inning: readAmountOrNull(row.inning) ?? 1,
    runsLine: readAmountOrNull(row.runsLine) ?? 7.5,
    singlesLine: readAmountOrNull(row.singlesLine) ?? 2.5,
    dotsMin: readAmountOrNull(row.dotsMin) ?? 3,
    balls: readList(row.balls, readBall),
    settled: row.settled === true,
  };
}

/**
 * Goes through readOver first, so an over that fails there is null here too, whatever totals it
 * has.
 */
function readPlayedOver(row: UnknownRecord): PlayedOver | null {
  const over = readOver(row);
  return (
    over && {
      ...over,
      runs: readAmount(row.runs),
      fours: readAmount(row.fours),
      sixes: readAmount(row.sixes),
      wickets: readAmount(row.wickets),
      singles: readAmount(row.singles),
      twos: readAmount(row.twos),
      dots: readAmount(row.dots),
      extras: readAmount(row.extras),
      voidReason: readWritten(row.voidReason),
    }
  );
}

function readTeam(row: UnknownRecord): ZbTeam | null {
  const name = readWritten(row.name);
  return name ? { name, shortName: readWritten(row.shortName) ?? name } : null;
}

/**
 * Without runs there is no score at all, while missing wickets or overs count as 0.
 */
function readScore(row: UnknownRecord) {
  const runs = readAmountOrNull(row.runs);
  return runs === null ? null : { runs, wickets: readAmount(row.wickets), overs: readAmount(row.overs) };
}

/**
 * Only the id is required. A format other than the two known ones becomes null instead of reaching
 * the screen as it came.
 */
function readMatch(row: UnknownRecord): ZbMatch | null {
  const matchId = readWritten(row.matchId);
  if (!matchId) return null;
  const { format } = row;
  return {
    matchId,
    title: readWritten(row.title) ?? '',
    format: format === 'T20' || format === 'ODI' ? format : null,
    inning: readAmountOrNull(row.inning),
    teamA: orNull(row.teamA, readTeam),
    teamB: orNull(row.teamB, readTeam),
    score: orNull(row.score, readScore),
  };
}

/**
 * Stricter about the start than about the teams: a match without a readable time is dropped, but a
 * missing team is called TBA, also in the title made from the two names.
 */
function readUpcoming(row: UnknownRecord): UpcomingMatch | null {
  const matchId = readWritten(row.matchId);
  const startsAt = readWritten(row.startsAt);
  if (!matchId || !startsAt || Number.isNaN(parseClock(startsAt))) return null;
  const [teamA, teamB] = [readWritten(row.teamA) ?? 'TBA', readWritten(row.teamB) ?? 'TBA'];
  return {
    matchId,
    teamA,
    teamB,
    title: readWritten(row.title) ?? `${teamA} vs ${teamB}`,
    formatLabel: readWritten(row.formatLabel) ?? readWritten(row.format) ?? '',
    competition: readWritten(row.competition),
    startsAt,
  };
}

/**
 * Only the id of the match is needed; the match and its overs may each be null.
 */
function readEntry(row: UnknownRecord): MatchEntry | null {
  const matchId = readWritten(row.matchId);
  return matchId
    ? {
        matchId,
        match: orNull(row.match, readMatch),
        currentRound: orNull(row.currentRound, readOver),
        inPlayRound: orNull(row.inPlayRound, readOver),
      }
    : null;
}

/**
 * The way in for fetched and pushed documents alike. Null means that the document names no game;
 * any other gap is filled or left null, so one broken part doesn't cost the whole document.
 */
export function parseZorbatMetadata(document: unknown): ZorbatMetadata | null {
  const row = readRecord(document);
  const game = readWritten(row.game);
  if (!game) return null;
  const recent = readList(row.recent, readPlayedOver);
  return {
    game,
    displayName: readWritten(row.displayName) ?? game,
    roundSeconds: readAmountOrNull(row.roundSeconds) ?? 60,
    bettingSeconds: readAmountOrNull(row.bettingSeconds) ?? 25,
    intervalSeconds: readAmountOrNull(row.intervalSeconds) ?? 35,
    questions: readList(row.questions, readQuestion),
    match: orNull(row.match, readMatch),
    nextMatch: orNull(row.nextMatch, readUpcoming),
    currentRound: orNull(row.currentRound, readOver),
    inPlayRound: orNull(row.inPlayRound, readOver),
    lastRound: orNull(row.lastRound, readPlayedOver) ?? recent[0] ?? null,
    recent,
    matches: readList(row.matches, readEntry),
    upcoming: readList(row.upcoming, readUpcoming),
  };
}

/**
 * 15 minutes.
 */
const RETAINED_MS = 900_000;

/** An over has no animation of its own: it is over when it has been bowled. */
export function overTiming(meta: ZorbatMetadata | null): RoundTiming | null {
  // Betting ends and the result is awaited from the same moment, so the roll starts and ends at
  // closesAt and takes no time. Whether there is a result depends on `settled` alone, not on the
  // clock.
  const over = meta?.currentRound;
  const closesAtMs = parseClock(over?.closesAt);
  if (!over || Number.isNaN(closesAtMs)) return null;
  const { opensAt, closesAt, settled } = over;
  return {
    opensAt,
    closesAt,
    rollsAtMs: closesAtMs,
    rollsAt: closesAt,
    rollEndsAtMs: closesAtMs,
    hasResult: settled,
  };
}

/**
 * Age counts from the opening of the current over: at exactly 15 minutes the document is still
 * kept, a millisecond later it isn't. An opening time that reads as NaN fails the comparison and
 * gives null as well.
 */
export function retainableOver(meta: ZorbatMetadata | null, nowMs: number): ZorbatMetadata | null {
  return nowMs - parseClock(meta?.currentRound?.opensAt) <= RETAINED_MS ? meta : null;
}
