/** How often an event is asked for again while somebody watches it. */
import type { EventDetail } from '@/api/events';
import { cricketScheduledAt } from '@/features/sports/cricket/cricketStart';
import { eventFootballMatch } from '@/features/sports/matches/footballMatch';
import { footballRefreshMs } from '@/features/sports/matches/footballState';
import { msUntil } from '@/features/sports/matches/kickoff';
import { coerceTennisMatch } from '@/features/sports/matches/tennisMatch';
import { tennisRefreshMs } from '@/features/sports/matches/tennisState';
import { isEventLive } from '@/market/marketStatus';

export const CRICKET_DETAIL_REFRESH_MS = 30_000;
/**
 * Fifteen minutes.
 */
const START_WINDOW_MS = 900_000;

/** 0: not asked for again. */
export function cricketDetailRefreshMs(event: EventDetail, now: number): number {
  // Also ends the matter for events of other sports, which eventRefreshMs hands over without
  // asking.
  if (event.eventType !== 'cricket' || !isEventLive(event.status)) return 0;
  const remaining = msUntil(cricketScheduledAt(event), now);
  // An unknown start counts as near. Twenty minutes before it (1,200,000 ms) the answer is 0, ten
  // minutes before it 30,000. It depends on now, so it must be worked out again for the window to
  // be noticed.
  return remaining === null || remaining <= START_WINDOW_MS ? CRICKET_DETAIL_REFRESH_MS : 0;
}

/** `pushed`: the live channel tells of the goals meanwhile. */
export function eventRefreshMs(event: EventDetail | null, now: number, pushed: boolean): number {
  if (!event) return 0;
  // A football record goes before a tennis one, and cricket's rule gets what has neither.
  const football = eventFootballMatch(event);
  if (football) return footballRefreshMs(football, now, pushed);
  const tennis = coerceTennisMatch(event);
  return tennis ? tennisRefreshMs(tennis, event.status, now) : cricketDetailRefreshMs(event, now);
}
