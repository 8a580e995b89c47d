/** What the lobby tells of live cricket, beside the round that every game has. */
import { isRecord, readRecord } from '@/core/read';

import { parseClock } from '../rounds/roundClock';
import { type CasinoRound, readWritten } from '../rounds/roundDocument';

export interface ZbNextMatch {
  teamA: string;
  teamB: string;
  startsAt: string;
}

export function zbLobbyLiveMatches(row: unknown): number {
  const count = readRecord(row).liveMatches;
  return typeof count === 'number' && Number.isFinite(count) ? Math.max(0, Math.trunc(count)) : 0;
}

export function zbLobbyNextMatch(row: unknown): ZbNextMatch | null {
  const match = readRecord(row).nextMatch;
  if (!isRecord(match)) return null;
  const [teamA, teamB, startsAt] = [match.teamA, match.teamB, match.startsAt].map(readWritten);
  return teamA && teamB && startsAt && !Number.isNaN(parseClock(startsAt))
    ? { teamA, teamB, startsAt }
    : null;
}

/** Betting on an over that ends with the one before it, whenever that is; such a round shows no countdown. */
export function zbClosesOnOverEnd(over: Pick<CasinoRound, 'opensAt' | 'closesAt'> | null): boolean {
  return parseClock(over?.closesAt) - parseClock(over?.opensAt) > 90_000;
}

/** "1d 2h", "1h 5m" or "7m"; null once it has started. */
export function zbStartsIn(startsAt: string, nowMs: number): string | null {
  const leftMs = parseClock(startsAt) - nowMs;
  if (!(leftMs > 0)) return null;
  const minutes = Math.ceil(leftMs / 60_000);
  const [days, hours] = [Math.floor(minutes / 1440), Math.floor((minutes % 1440) / 60)];
  if (days > 0) return `${days}d ${hours}h`;
  return hours > 0 ? `${hours}h ${minutes % 60}m` : `${minutes}m`;
}
