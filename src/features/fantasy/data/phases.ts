/** Where a match stands, and which matches a list shows in which order. */
import type { TFunction } from 'i18next';

import { useCountdown } from '@/ui/badges/useCountdown';

import type { FantasyHomeMatch, FantasyMyMatch } from './matches';
import { hasPassed, isFantasyMatchLocked, isFantasyMatchOver, type FantasyMatchState } from './matchState';
import { inTurn } from './order';

export type FantasyMatchPhase = 'upcoming' | 'live' | 'over';

export interface FantasyMatchStatusRecord {
  phase: FantasyMatchPhase;
  /** Empty once it has begun. */
  countdown: string;
  /** It starts within the hour. */
  urgent: boolean;
}

/**
 * Compared with a strict "less than": 3599 seconds left are urgent, 3600 are not.
 */
export const CLOSING_SOON_SECONDS = 3600;
/**
 * These are also the keys of groupMyMatchesByStatus, where "completed" holds the matches in phase
 * "over".
 */
export const MY_CONTESTS_SEGMENTS = ['upcoming', 'live', 'completed'] as const;
export type MyContestsSegment = (typeof MY_CONTESTS_SEGMENTS)[number];

/**
 * An end outweighs every sign of a start, so a match cancelled after its scheduled time is over
 * and not live. The caller decides what counts as started by the clock.
 */
export function fantasyMatchPhase(match: FantasyMatchState, started: boolean): FantasyMatchPhase {
  if (isFantasyMatchOver(match)) return 'over';
  // The server may know of the start before a phone whose clock is slow.
  return match.matchStatus === 'live' || match.startedAt || started ? 'live' : 'upcoming';
}

/** Fresh every second. */
export function useFantasyMatchStatus(
  match: Pick<FantasyMatchState, 'matchStatus' | 'startedAt'> & { scheduledAt?: string },
): FantasyMatchStatusRecord {
  // The countdown running out stands for the start here, while the lists below compare the
  // schedule with a given time.
  const { expired, seconds, verboseLabel } = useCountdown(match.scheduledAt);
  const phase = fantasyMatchPhase(match, expired);
  const isAhead = phase === 'upcoming';
  return { phase, countdown: isAhead ? verboseLabel : '', urgent: isAhead && seconds < CLOSING_SOON_SECONDS };
}

export function matchStatusLabel({ phase, countdown }: FantasyMatchStatusRecord, t: TFunction): string {
  // The countdown is returned as it is; only the other two phases need a translated word.
  if (phase === 'upcoming') return countdown;
  return t(phase === 'live' ? 'fantasy.live' : 'fantasy.completed');
}

type Dated = Pick<FantasyHomeMatch, 'scheduledAt'>;

/** One without a date comes last. */
const startOf = ({ scheduledAt }: Dated) => {
  // NaN in a comparison would leave the sort without a reliable order, so a missing date becomes a
  // very large number. Two such matches differ by 0 and count as equal.
  const time = Date.parse(scheduledAt);
  return Number.isNaN(time) ? Number.MAX_SAFE_INTEGER : time;
};
const byStart = (a: Dated, b: Dated) => startOf(a) - startOf(b);
const byLatest = (a: Dated, b: Dated) => byStart(b, a);

/**
 * A pin without a priority counts as 1. Matches that are not pinned share one huge value, so they
 * follow the pinned ones and leave the choice to the next order.
 */
const pinOf = ({ isPinned, pinPriority = 1 }: FantasyHomeMatch) =>
  isPinned ? pinPriority : Number.MAX_SAFE_INTEGER;

/**
 * Gives -1, 0 or 1 from comparing the ids as text, so "10" comes before "9".
 */
const byId = (a: FantasyHomeMatch, b: FantasyHomeMatch) =>
  Number(a.cricketMatchId > b.cricketMatchId) - Number(a.cricketMatchId < b.cricketMatchId);
/**
 * Pins decide first, then the start, then the id. The id keeps ties in the same order however the
 * server lists them.
 */
const byPinAndStart = inTurn<FantasyHomeMatch>((a, b) => pinOf(a) - pinOf(b), byStart, byId);

const phaseAt = (match: FantasyHomeMatch, now: number) =>
  fantasyMatchPhase(match, hasPassed(match.scheduledAt, now));

/**
 * Stricter than the phase "upcoming": a match that locks before its start drops out at the lock,
 * although its phase stays upcoming until it begins.
 */
export const isUpcomingFantasyMatch = (match: FantasyHomeMatch, now = Date.now()): boolean =>
  !isFantasyMatchOver(match) && !isFantasyMatchLocked(match, now);

/**
 * filter makes a new array, so sorting it leaves the caller's list untouched. The same holds for
 * the other lists here.
 */
export const upcomingFantasyMatches = <Match extends FantasyHomeMatch>(
  matches: readonly Match[],
  now = Date.now(),
): Match[] => matches.filter((match) => isUpcomingFantasyMatch(match, now)).sort(byPinAndStart);

export const liveFantasyMatches = <Match extends FantasyHomeMatch>(
  matches: readonly Match[],
  now = Date.now(),
): Match[] => matches.filter((match) => phaseAt(match, now) === 'live').sort(byPinAndStart);

/**
 * A saved team is not enough; the user must have joined at least one contest. Pins play no part in
 * this order.
 */
export const liveJoinedFantasyMatches = (
  matches: readonly FantasyMyMatch[],
  now = Date.now(),
): FantasyMyMatch[] =>
  matches.filter((match) => match.contestsJoined > 0 && phaseAt(match, now) === 'live').sort(byStart);

/**
 * Names are trimmed and blank ones dropped, and the Set keeps each name once, in the order in
 * which it first appears.
 */
export const fantasyLeagues = (matches: readonly FantasyHomeMatch[]): string[] => [
  ...new Set(matches.map(({ tournamentName }) => tournamentName.trim()).filter(Boolean)),
];

/**
 * Null stands for all leagues. The name is trimmed as in fantasyLeagues, since otherwise a league
 * picked there would miss matches with stray spaces.
 */
export const filterByLeague = <Match extends FantasyHomeMatch>(
  matches: readonly Match[],
  league: string | null,
): Match[] => matches.filter(({ tournamentName }) => league === null || tournamentName.trim() === league);

export const openMyFantasyMatches = <Match extends FantasyHomeMatch>(matches: readonly Match[]): Match[] =>
  matches.filter((match) => !isFantasyMatchOver(match)).sort(byStart);

/**
 * Open matches come first, earliest start first, then those that are over by latest start. Only
 * the status decides between the two halves, so no clock is needed.
 */
export const sortMyFantasyMatches = <Match extends FantasyHomeMatch>(matches: readonly Match[]): Match[] => [
  ...openMyFantasyMatches(matches),
  ...matches.filter(isFantasyMatchOver).sort(byLatest),
];

export function groupMyMatchesByStatus<Match extends FantasyHomeMatch>(
  matches: readonly Match[],
  now = Date.now(),
): Record<MyContestsSegment, Match[]> {
  // All three groups use the same moment and a match has one phase, so each match lands in exactly
  // one group, even if it starts while this runs.
  const inPhase = (phase: FantasyMatchPhase) => matches.filter((match) => phaseAt(match, now) === phase);
  return {
    upcoming: inPhase('upcoming').sort(byStart),
    live: inPhase('live').sort(byStart),
    completed: inPhase('over').sort(byLatest),
  };
}
