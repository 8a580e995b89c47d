/*
 * Turns a football match's timeline into list rows: one for each event, with a key and its minute
 * as text, and one for the half-time score where there is one.
 */
import type { Goals } from '@/features/sports/matches/footballState';
import type {
  FootballMatchTimeline,
  FootballTimelineEntry,
} from '@/features/sports/matches/footballTimeline';

export type TimelineRow =
  | { type: 'event'; key: string; event: FootballTimelineEntry; minuteLabel: string }
  | { type: 'halfTime'; key: 'half-time'; score: Goals };

const FIRST_HALF_MINUTES = 45;

/** 45+2' */
export const minuteLabel = ({ minute, injuryMinute }: FootballTimelineEntry) =>
  `${minute}${injuryMinute > 0 ? `+${injuryMinute}` : ''}'`;

/** In the server's order, with the half-time score before the first event of the second half. */
export function timelineRows({ halfTime, events }: FootballMatchTimeline): TimelineRow[] {
  const rows = events.map((event, i): TimelineRow => {
    // The index keeps two events of the same kind in the same minute apart.
    const key = `${i}-${event.kind}-${event.minute}`;
    return { type: 'event', key, event, minuteLabel: minuteLabel(event) };
  });
  if (!halfTime) return rows;
  // Stoppage time keeps minute 45, so 45+2' stays above the score and 46' falls below it. With no
  // such event yet, the score goes last.
  const next = events.findIndex(({ minute }) => minute > FIRST_HALF_MINUTES);
  const at = next < 0 ? rows.length : next;
  return [...rows.slice(0, at), { type: 'halfTime', key: 'half-time', score: halfTime }, ...rows.slice(at)];
}
