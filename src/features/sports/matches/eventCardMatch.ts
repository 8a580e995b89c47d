import type { EventRow } from '@/market/types';

import { eventFootballMatch, type FootballMatch } from './footballMatch';
import { coerceTennisMatch, type TennisMatch } from './tennisMatch';

export type EventCardMatch =
  | { sport: 'football'; match: FootballMatch }
  | { sport: 'tennis'; match: TennisMatch; eventStatus: string };

/** The match that a card of the home feed shows beside its event. */
export function eventCardMatch(event: EventRow): EventCardMatch | null {
  const football = eventFootballMatch(event);
  if (football) return { sport: 'football', match: football };
  const tennis = coerceTennisMatch(event);
  return tennis && { sport: 'tennis', match: tennis, eventStatus: event.status };
}
