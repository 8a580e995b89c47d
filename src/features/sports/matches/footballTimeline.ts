/*
 * Turns an unchecked timeline value into a list of incidents and a half-time score, or into null
 * when no incident is left. Each row is judged alone, so a malformed one is dropped without
 * costing the others.
 */
import { readList, readNumberOrNull, readRecord } from '@/core/read';

import { readExactOneOf, readTrimmedText } from './matchFields';

export const FOOTBALL_TIMELINE_KINDS = [
  'goal',
  'own_goal',
  'penalty',
  'yellow_card',
  'red_card',
  'second_yellow',
  'var',
  'substitution',
] as const;

export interface FootballTimelineEntry {
  kind: (typeof FOOTBALL_TIMELINE_KINDS)[number];
  /** The side it counts for: an own goal's player belongs to the other one. */
  team: 'home' | 'away' | null;
  minute: number;
  injuryMinute: number;
  /** Of a substitution, who comes on. */
  player: string | null;
  playerOut: string | null;
}

export interface FootballMatchTimeline {
  halfTime: { home: number; away: number } | null;
  events: FootballTimelineEntry[];
}

export function coerceTimeline(value: unknown): FootballMatchTimeline | null {
  const timeline = readRecord(value);
  const events = readList(timeline.events, (row): FootballTimelineEntry | null => {
    const kind = readExactOneOf(row.kind, FOOTBALL_TIMELINE_KINDS);
    const minute = readNumberOrNull(row.minute);
    // Kind and minute are what a row can't do without. Minute 0 passes, -1 does not; a bad side,
    // player or injury time only falls back to null or 0.
    if (!kind || minute === null || minute < 0) return null;
    return {
      kind,
      team: readExactOneOf(row.team, ['home', 'away'] as const),
      minute,
      injuryMinute: Math.max(0, readNumberOrNull(row.injuryMinute) ?? 0),
      player: readTrimmedText(row.player),
      playerOut: kind === 'substitution' ? readTrimmedText(row.playerOut) : null,
    };
  });
  // A half-time score alone makes no timeline, so it isn't even read.
  if (events.length === 0) return null;
  const { home, away } = readRecord(timeline.halfTime);
  const [homeGoals, awayGoals] = [readNumberOrNull(home), readNumberOrNull(away)];
  // Both sides or none: { home: 1 } gives null, not 1–0.
  const halfTime = homeGoals === null || awayGoals === null ? null : { home: homeGoals, away: awayGoals };
  return { halfTime, events };
}
