/*
 * Reads a tennis match out of an event's metadata, where the fields of both sides lie flat beside
 * each other. The event type and a name for each side are required, or there is no match;
 * everything else falls back by itself to null, or to a plain default. The format is settled
 * first, since it decides whether a side may be split into two partners. Scores and statistics are
 * built from small readers that take a row or figure whole or not at all.
 */
import { isRecord, readList, readRecord, type UnknownRecord } from '@/core/read';
import type { EventRow } from '@/market/types';

import { readColor, readExactOneOf, readExactText, readTrimmedText, readWholeOrNull } from './matchFields';

/**
 * One whole number for each player; a key added here is read by coerceCount and typed through
 * TennisStats.
 */
const PAIR_STATS = ['aces', 'doubleFaults', 'pointsWon'] as const;
/**
 * These are sent as { won, of } for each player and go through coerceRatio.
 */
const RATIO_STATS = [
  'firstServe',
  'firstServePoints',
  'secondServePoints',
  'breakPoints',
  'serviceGames',
] as const;

export interface TennisPartner {
  name: string;
  imageUrl: string | null;
  countryCode: string | null;
}

/** One side of the net; in doubles its name is that of the pair. */
export interface TennisPlayer extends TennisPartner {
  color: string | null;
  /**
   * The player first, then the partner; null in singles, and in doubles when either name is
   * missing.
   */
  partners: [TennisPartner, TennisPartner] | null;
}

interface OfBoth<Figure> {
  player1: Figure;
  player2: Figure;
}

/** Games, or the points of a tie-break. */
export interface TennisSetScore extends OfBoth<number> {
  set: number;
}

export interface TennisScore {
  sets: TennisSetScore[];
  tiebreaks: TennisSetScore[];
  /**
   * "unknown" when none was sent, unlike the match's own completion, which is then null.
   */
  completion: string;
  winner: 'player1' | 'player2' | null;
  asOf: string | null;
}

export interface TennisRatio {
  won: number;
  of: number;
}

export type TennisStats = Partial<Record<(typeof PAIR_STATS)[number], OfBoth<number>>> &
  Partial<Record<(typeof RATIO_STATS)[number], OfBoth<TennisRatio>>>;

export interface TennisMatch {
  eventNo: string;
  matchId: string | null;
  startsAt: string | null;
  player1: TennisPlayer;
  player2: TennisPlayer;
  competition: string | null;
  round: string | null;
  bestOf: 3 | 5 | null;
  gender: 'men' | 'women' | null;
  format: 'singles' | 'doubles' | 'mixed';
  score: TennisScore | null;
  /** "live", "finished", "retired", "walkover"… */
  completion: string | null;
  stats: TennisStats | null;
}

/** Two letters, or those of a part of a country: "gb-eng". */
function coerceCountryCode(value: unknown): string | null {
  // Lower case comes before the test, so " IN " gives "in"; "kor" fits neither form and gives
  // null.
  const code = readTrimmedText(value)?.toLowerCase();
  return code && /^[a-z]{2}(-[a-z]{2,3})?$/.test(code) ? code : null;
}

function coercePlayer(
  metadata: UnknownRecord,
  side: 'home' | 'away',
  isSingles: boolean,
): TennisPlayer | null {
  // "home" and "PlayerName" make homePlayerName, so the names asked for below begin with a
  // capital.
  const field = (name: string) => metadata[`${side}${name}`];
  const name = readTrimmedText(field('TeamName'));
  if (!name) return null;
  // In a pair, the side's image and country are also those of the first player; the partner has
  // fields of its own.
  const imageUrl = readTrimmedText(field('ImageUrl'));
  const countryCode = coerceCountryCode(field('CountryCode'));
  const first = readTrimmedText(field('PlayerName'));
  const second = readTrimmedText(field('PartnerName'));
  // Both names are needed. With "Kim" alone the side keeps its team name and simply has no
  // partners.
  const isPair = !isSingles && first !== null && second !== null;
  return {
    name,
    imageUrl,
    countryCode,
    color: readColor(field('FlagColor')),
    partners: isPair
      ? [
          { name: first, imageUrl, countryCode },
          {
            name: second,
            imageUrl: readTrimmedText(field('PartnerImageUrl')),
            countryCode: coerceCountryCode(field('PartnerCountryCode')),
          },
        ]
      : null,
  };
}

/**
 * Serves sets and tie-breaks alike. A row with a missing or fractional figure is left out, and the
 * rows around it stay.
 */
const coerceSets = (value: unknown) =>
  readList(value, (row): TennisSetScore | null => {
    const set = readWholeOrNull(row.set);
    const player1 = readWholeOrNull(row.player1);
    const player2 = readWholeOrNull(row.player2);
    return set === null || player1 === null || player2 === null ? null : { set, player1, player2 };
  });

function coerceScore(value: unknown): TennisScore | null {
  const score = readRecord(value);
  const sets = coerceSets(score.sets);
  // Tie-breaks or a winner without a set are not enough for a score.
  if (sets.length === 0) return null;
  // Only tested as a date: what is kept is the text as it was sent.
  const asOf = readExactText(score.asOf);
  return {
    sets,
    tiebreaks: coerceSets(score.tiebreaks),
    completion: readTrimmedText(score.completion) ?? 'unknown',
    winner: readExactOneOf(score.winner, ['player1', 'player2'] as const),
    asOf: asOf && !Number.isNaN(Date.parse(asOf)) ? asOf : null,
  };
}

/**
 * 0 is a count; -1, 1.5 and the text "3" are not.
 */
function coerceCount(value: unknown): number | null {
  const count = readWholeOrNull(value);
  return count !== null && count >= 0 ? count : null;
}

function coerceRatio(value: unknown): TennisRatio | null {
  const ratio = readRecord(value);
  const won = coerceCount(ratio.won);
  const of = coerceCount(ratio.of);
  // 4 of 2 is turned away, 0 of 0 is not.
  return won === null || of === null || won > of ? null : { won, of };
}

/** A figure that only one player has says nothing. */
function coerceOfBoth<Figure>(
  value: unknown,
  read: (value: unknown) => Figure | null,
): OfBoth<Figure> | null {
  const figures = readRecord(value);
  const player1 = read(figures.player1);
  const player2 = read(figures.player2);
  // Compared with null, since 0 aces is a figure too.
  return player1 === null || player2 === null ? null : { player1, player2 };
}

function coerceStats(value: unknown): TennisStats | null {
  const sent = readRecord(value);
  const stats: TennisStats = {};
  // The two groups are read apart because their figures differ in type. A key that fails is left
  // out, not set to null, which the count of keys at the end relies on.
  for (const name of PAIR_STATS) {
    const counts = coerceOfBoth(sent[name], coerceCount);
    if (counts) stats[name] = counts;
  }
  for (const name of RATIO_STATS) {
    const ratios = coerceOfBoth(sent[name], coerceRatio);
    if (ratios) stats[name] = ratios;
  }
  // Null instead of an empty object, so a caller need only ask whether there are statistics.
  return Object.keys(stats).length > 0 ? stats : null;
}

export function coerceTennisMatch(event: EventRow): TennisMatch | null {
  const { metadata } = event;
  if (event.eventType !== 'tennis' || !isRecord(metadata)) return null;
  // Has to come before the players, who are read by it. Anything but the two exact words counts as
  // singles.
  const format = readExactOneOf(metadata.format, ['doubles', 'mixed'] as const) ?? 'singles';
  // The home side becomes player1 and the away side player2.
  const player1 = coercePlayer(metadata, 'home', format === 'singles');
  const player2 = coercePlayer(metadata, 'away', format === 'singles');
  if (!player1 || !player2) return null;
  return {
    eventNo: event.eventNo,
    matchId: readTrimmedText(metadata.matchId),
    startsAt: readTrimmedText(event.startsAt),
    player1,
    player2,
    competition: readTrimmedText(metadata.competition),
    round: readTrimmedText(metadata.round),
    bestOf: readExactOneOf(metadata.bestOf, [3, 5] as const),
    gender: readExactOneOf(metadata.gender, ['men', 'women'] as const),
    format,
    score: coerceScore(metadata.score),
    completion: readTrimmedText(metadata.completion),
    stats: coerceStats(metadata.stats),
  };
}

/** The name that the feeds know the reading by, beside those of the other sports. */
export const eventTennisMatch = coerceTennisMatch;

/** "Open de Chennai · Quarter-final" */
export const tennisCompetitionLine = ({ competition, round }: TennisMatch) =>
  [competition, round].filter(Boolean).join(' · ');
