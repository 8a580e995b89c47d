/** Boards of events for which there is no live snapshot, and the test for which events have a cricket board at all. */
import { readRecord, readTextOrNull, type UnknownRecord } from '@/core/read';
import { textHash } from '@/market/identity';
import type { EventMetadata } from '@/market/types';

import {
  ballsFromOversNotation,
  type CricketScoreboard,
  lastInnings,
  NO_SCORE,
  parseScoresFull,
  type PredictionScoreboard,
  type ScoreboardTeam,
} from './scoreboard';

interface EventReference {
  title: string;
  eventType?: string | null;
  eventNo?: string | null;
}

interface ScoredEvent {
  cricketScore?: unknown;
  metadata?: EventMetadata | null;
}

/** What tells an event on a match from one on a whole season. */
export interface MatchReference extends EventReference, ScoredEvent {
  externalFixtureId?: string | null;
}

const VERSUS = /\s+vs\.?\s+/i;
const CUPS = 'ipl|t20|odi|wpl|bbl|psl';
const CRICKET_WORDS = new RegExp(`cricket|${CUPS}`);
const WOMEN = /\s(w|women)\b/i;
/** "ipl_2025"; but "diplomacy" holds "ipl". */
const CRICKET_TYPE = new RegExp(`cricket|(?:^|_)(?:${CUPS})(?:_|$)`, 'i');

export function usesCricketScoreboard({ title, eventType }: EventReference): boolean {
  if (eventType?.toLowerCase().includes('cricket')) return true;
  return CRICKET_WORDS.test(title.toLowerCase()) || (VERSUS.test(title) && WOMEN.test(title));
}

/** "Modi" holds "odi", and women play football too: an event that says what it is about is believed. */
export const isCricketEvent = ({ title, eventType }: EventReference): boolean =>
  eventType ? CRICKET_TYPE.test(eventType) : usesCricketScoreboard({ title });

/** Who wins a cup, or who of two makes more runs, is asked about cricket, too, but there is no score to show. */
export const isCricketMatch = (event: MatchReference): boolean =>
  isCricketEvent(event) &&
  (Boolean(event.externalFixtureId) || eventCricketScore(event) !== null || isMatchTitle(event.title));

/** "Kohli vs Rohit: more runs?" names no teams. */
const isMatchTitle = (title: string) => VERSUS.test(title) && !title.includes('?');

export function splitVersusTitle(title: string): [string, string] {
  const [first, second] = title.split(VERSUS);
  return [first?.trim() || 'Team A', second?.trim() || 'Team B'];
}

export function teamCodeFromName(name: string): string {
  const letters = (text: string | undefined) => text?.replace(/[^a-z]/gi, '').toUpperCase() ?? '';
  const [first, second] = name.trim().split(/\s+/).map(letters);
  if (first && second) return first.charAt(0) + second.charAt(0);
  return letters(name).slice(0, 3) || 'TM';
}

export function emptyCricketScoreboardForEvent({ title }: EventReference): CricketScoreboard {
  const [teamA, teamB] = splitVersusTitle(title).map((name): ScoreboardTeam => {
    return { code: teamCodeFromName(name), name, score: NO_SCORE, overs: '', imageUrl: null };
  });
  return { ...NO_FIGURES, teamA: teamA!, teamB: teamB!, statusLine: '' };
}

const NO_FIGURES = {
  kind: 'cricket',
  crr: NO_SCORE,
  rrr: NO_SCORE,
  target: 0,
  runsNeeded: null,
  ballsLeft: null,
  currentOverBalls: [],
} satisfies Partial<CricketScoreboard>;

/** The score line that an event itself carries; before the first ball perhaps the two teams alone. */
export interface CricketScore {
  homeTeam: string;
  homeShortName: string | null;
  homeScore: string | null;
  awayTeam: string;
  awayShortName: string | null;
  awayScore: string | null;
  note: string | null;
}

export function eventCricketScore({ cricketScore, metadata }: ScoredEvent): CricketScore | null {
  const teams = {
    homeTeam: metadata?.homeTeamName,
    homeShortName: metadata?.homeTeamShortName,
    awayTeam: metadata?.awayTeamName,
    awayShortName: metadata?.awayTeamShortName,
  };
  return readScoreLine(readRecord(cricketScore)) ?? readScoreLine(teams);
}

function readScoreLine(line: UnknownRecord): CricketScore | null {
  const homeTeam = readTextOrNull(line.homeTeam);
  const awayTeam = readTextOrNull(line.awayTeam);
  if (homeTeam === null || awayTeam === null) return null;
  return {
    homeTeam,
    homeShortName: readTextOrNull(line.homeShortName),
    homeScore: readTextOrNull(line.homeScore),
    awayTeam,
    awayShortName: readTextOrNull(line.awayShortName),
    awayScore: readTextOrNull(line.awayScore),
    note: readTextOrNull(line.note),
  };
}

/** Without one, the last that a stream told is all there is. */
export function hasOwnScore(event: ScoredEvent): boolean {
  const line = eventCricketScore(event);
  return Boolean(line?.homeScore ?? line?.awayScore);
}

export function eventCricketScoreboard(event: MatchReference): CricketScoreboard {
  const line = eventCricketScore(event);
  return line ? cricketScoreboardFromScore(line) : emptyCricketScoreboardForEvent(event);
}

/** Home side first. */
export function cricketScoreboardFromScore(line: CricketScore): CricketScoreboard {
  const { homeScore, awayScore } = line;
  const team = (name: string, short: string | null, score: string | null): ScoreboardTeam => ({
    code: short?.toUpperCase() ?? teamCodeFromName(name),
    name,
    ...parseScoresFull(score),
    imageUrl: null,
  });
  const teamA = team(line.homeTeam, line.homeShortName, homeScore);
  const teamB = team(line.awayTeam, line.awayShortName, awayScore);
  const battingSide = battingSideOf(homeScore, awayScore);
  const batting = battingSide === 'A' ? teamA : teamB;
  return {
    ...NO_FIGURES,
    teamA,
    teamB,
    ...(battingSide && { battingSide, crr: runRateOf(batting) }),
    statusLine: line.note ?? '',
  };
}

/** The provider marks who bats with a star; with one score alone it is that side. */
function battingSideOf(home: string | null, away: string | null): 'A' | 'B' | null {
  if (away?.includes('*')) return 'B';
  if (home?.includes('*')) return 'A';
  if (Boolean(home) === Boolean(away)) return null;
  return home ? 'A' : 'B';
}

function runRateOf({ score, overs }: ScoreboardTeam): string {
  const runs = Number.parseInt(lastInnings(score), 10);
  const balls = ballsFromOversNotation(Number.parseFloat(overs));
  return balls > 0 && Number.isFinite(runs) ? ((runs * 6) / balls).toFixed(2) : NO_SCORE;
}

/** The same number for the same event on every phone. */
export const stableEventMockSeed = (texts: readonly (string | null | undefined)[]): number =>
  textHash(texts.filter(Boolean).join(':'));

/** What stands where an event that is not cricket has no traded market yet. */
export function dummyScoreboardForEvent(given: string | EventReference): PredictionScoreboard {
  const { title, eventNo, eventType } = typeof given === 'string' ? { title: given } : given;
  const seed = stableEventMockSeed([eventNo, title]);
  const pct = 42 + (seed % 28);
  const names = title.split(VERSUS);
  const [sideA, sideB] =
    names.length === 2
      ? names.map((name) => ({ code: teamCodeFromName(name.trim()), name: name.trim() }))
      : [
          { code: 'YES', name: 'Yes' },
          { code: 'NO', name: 'No' },
        ];
  return {
    kind: 'prediction',
    sideA: { ...sideA!, pct },
    sideB: { ...sideB!, pct: 100 - pct },
    statusLine: demoStatus(eventType?.toLowerCase() ?? '', title, seed),
  };
}

const SESSION_LINES = [
  'Voting session in progress',
  'Bill in committee review',
  'Debate ongoing in chamber',
] as const;

function demoStatus(eventType: string, title: string, seed: number): string {
  if (/politic|congress|election/.test(eventType)) return SESSION_LINES[seed % 3]!;
  if (eventType.includes('fashion')) return seed % 2 === 1 ? 'Show in progress' : 'Red carpet live';
  return VERSUS.test(title) ? 'Match in progress' : 'Market open for trading';
}
