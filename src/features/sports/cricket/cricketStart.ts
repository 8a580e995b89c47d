/** Whether a match of a live event is being played already, and when it begins. */
import type { TFunction } from 'i18next';

import type { MatchLiveSnapshot } from '@/market/liveTypes';
import type { EventRow } from '@/market/types';

import { formatKickoff, msUntil } from '../matches/kickoff';

/** "starting": the stream is there, but nobody has a score yet. */
export type CricketMatchPhase = 'upcoming' | 'starting' | 'live';

export function cricketScheduledAt({ metadata, startsAt }: Pick<EventRow, 'metadata' | 'startsAt'>) {
  const scheduledAt = metadata?.scheduledAt;
  return typeof scheduledAt === 'string' && scheduledAt !== '' ? scheduledAt : (startsAt ?? null);
}

export function cricketMatchPhase({
  scheduledAt,
  snapshot,
  now,
}: {
  scheduledAt: string | null | undefined;
  snapshot: MatchLiveSnapshot | null | undefined;
  now: number;
}): CricketMatchPhase {
  if (snapshot && hasScore(snapshot)) return 'live';
  // A match whose start nobody knows is taken at its word: its event is live.
  if ((msUntil(scheduledAt, now) ?? 0) > 0) return 'upcoming';
  return snapshot ? 'starting' : 'live';
}

const hasScore = ({ liveScore, matchInfo: { teamA, teamB } }: MatchLiveSnapshot) =>
  Boolean(liveScore ?? (teamA.scoresFull || teamB.scoresFull));

/** "Starts Tomorrow, 7:30 PM" */
export function cricketStartLabel(
  scheduledAt: string | null | undefined,
  now: number,
  t: TFunction,
): string | null {
  const start = formatKickoff(scheduledAt, now, { hour12: true });
  if (!start) return null;
  const { day, time } = start;
  return t('topic.startsAt', { day: day.kind === 'date' ? day.label : t(`football.${day.kind}`), time });
}
