/** What a tennis match is doing, and how closely it is worth following. */
import { msUntil } from './kickoff';
import type { TennisMatch } from './tennisMatch';

/** The longest matches are over by then. */
export const TENNIS_IN_PLAY_WINDOW_MS = 21_600_000;

const IN_PLAY_REFRESH_MS = 30_000;
const SOON_REFRESH_MS = 60_000;
const SOON_WINDOW_MS = 1_800_000;
const LONGEST_TIMER_MS = 21_600_000;

const OVER_EVENTS = ['ended', 'settled', 'closed', 'cancelled', 'voided'];
const OVER_MATCHES = ['finished', 'retired', 'walkover'];

export interface TennisMatchState {
  kind: 'upcoming' | 'inPlay' | 'over';
}

interface Seen {
  match: TennisMatch;
  eventStatus: string;
  /** False once the market on the winner is settled, closed or voided; null without one. */
  winnerTradable: boolean | null;
  now: number;
}

export function tennisMatchState({ match, eventStatus, winnerTradable, now }: Seen): TennisMatchState {
  const completion = match.completion ?? match.score?.completion ?? '';
  const remaining = msUntil(match.startsAt, now);
  const isOver =
    OVER_EVENTS.includes(eventStatus) ||
    OVER_MATCHES.includes(completion) ||
    (remaining !== null && remaining < -TENNIS_IN_PLAY_WINDOW_MS);
  if (isOver) return { kind: 'over' };
  if (completion !== 'live') return { kind: 'upcoming' };
  return { kind: winnerTradable === false ? 'over' : 'inPlay' };
}

/** Just past the start, then just past the end of the longest match. */
export function msUntilTennisStateChange(startsAt: string | null | undefined, now: number): number | null {
  const remaining = msUntil(startsAt, now);
  if (remaining === null) return null;
  const next = [remaining, remaining + TENNIS_IN_PLAY_WINDOW_MS].find((boundary) => boundary > 0);
  return next === undefined ? null : Math.min(next + 1, LONGEST_TIMER_MS);
}

/** 0: not asked for again. */
export function tennisRefreshMs(match: TennisMatch, eventStatus: string, now: number): number {
  const { kind } = tennisMatchState({ match, eventStatus, winnerTradable: null, now });
  if (kind === 'inPlay') return IN_PLAY_REFRESH_MS;
  const remaining = kind === 'upcoming' ? msUntil(match.startsAt, now) : null;
  return remaining !== null && remaining <= SOON_WINDOW_MS ? SOON_REFRESH_MS : 0;
}
