/** What an over tells, and when. */
import { isRecord, readRecord } from '@/core/read';

import { parseClock } from '../rounds/roundClock';
import type { Over, PlayedOver, ZorbatMetadata } from './zorbatDocument';

export type OverPhase = 'waiting' | 'result' | 'betting' | 'live';

export function zbRoundPhase(over: Over | null, nowMs: number): OverPhase {
  if (!over) return 'waiting';
  if (over.settled) return 'result';
  return nowMs < parseClock(over.closesAt) ? 'betting' : 'live';
}

/** The totals of an over that has been bowled. */
export const zbResultOf = (meta: ZorbatMetadata | null, over: Over | null): PlayedOver | null =>
  (over?.settled && meta?.recent.find(({ roundNo }) => roundNo === over.roundNo)) || null;

/**
 * The over whose result is news: this one, or the one before it in the same match while the next takes bets. At the end
 * of a match nobody can bet on a next one.
 */
export function zbAnnounced(meta: ZorbatMetadata | null, phase: OverPhase): PlayedOver | null {
  const current = meta?.currentRound ?? null;
  if (phase === 'result') return zbResultOf(meta, current);
  const last = meta?.lastRound;
  if (phase === 'live' || !last) return null;
  const matchId = current ? current.matchId : meta.match?.matchId;
  return last.roundNo !== current?.roundNo && last.matchId === matchId ? last : null;
}

/** The overs of this match that are behind us. */
export function zbMatchHistory(meta: ZorbatMetadata | null): PlayedOver[] {
  const current = meta?.currentRound;
  const matchId = current ? current.matchId : meta?.match?.matchId;
  if (!meta || !matchId) return [];
  return meta.recent.filter((over) => over.matchId === matchId && over.roundNo !== current?.roundNo);
}

/** The over on the panel: the one being bowled, else the one that takes bets. */
export const zbShownOver = (meta: ZorbatMetadata | null): Over | null =>
  meta?.inPlayRound ?? meta?.currentRound ?? null;

const SLUGS = [
  'zb_runs_over',
  'zb_boundary',
  'zb_six',
  'zb_wicket',
  'zb_singles',
  'zb_two',
  'zb_dots',
  'zb_extra',
  'zb_two_boundaries',
  'zb_odd_runs',
] as const;
export type ZbSlug = (typeof SLUGS)[number];

export const zbSlugOf = (slug: string | null): ZbSlug | null => SLUGS.find((one) => one === slug) ?? null;

/** For the texts of the questions. */
export const zbQuestionLines = (over: Over | null) => ({
  line: String(over?.runsLine ?? 7.5),
  singles: String(over?.singlesLine ?? 2.5),
  dots: String(over?.dotsMin ?? 3),
});

/** Whether pushed news is of another over, whose markets have to be fetched. */
export function zbPushNeedsMarkets(held: unknown, pushed: unknown): boolean {
  const over = readRecord(pushed).currentRound;
  if (!isRecord(over) || typeof over.roundNo !== 'string' || over.settled === true) return false;
  return readRecord(readRecord(held).currentRound).roundNo !== over.roundNo;
}

/** "7.74" runs an over; null before the first ball. */
export function runRate(runs: number, overs: number): string | null {
  const balls = Math.floor(overs) * 6 + Math.round((overs % 1) * 10);
  return balls > 0 ? ((runs * 6) / balls).toFixed(2) : null;
}

/** "IND" and "AUS", out of the match's title where the teams aren't told. */
export function teamNames(match: ZorbatMetadata['match']): [string, string] {
  const [, first, second] = /^(.*?)\s+vs\.?\s+(.*)$/i.exec(match?.title ?? '') ?? ['', match?.title, ''];
  return [match?.teamA?.shortName ?? (first || '—'), match?.teamB?.shortName ?? (second || '—')];
}
