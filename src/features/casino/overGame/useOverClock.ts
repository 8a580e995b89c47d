import { parseClock } from '../rounds/roundClock';
import { useTimeAt } from '../rounds/useTimeAt';
import { zbClosesOnOverEnd } from './lobbyRow';
import type { Over } from './zorbatDocument';

/** No over whose countdown is shown takes bets for longer. */
const MOST_SECONDS = 90;

/** The moments in which the text of an over changes: each second of a countdown, and its end. */
function momentsOf(over: Over | null): number[] {
  const closesAtMs = parseClock(over?.closesAt);
  if (!over || over.settled || Number.isNaN(closesAtMs)) return [];
  if (zbClosesOnOverEnd(over)) return [closesAtMs];
  return Array.from({ length: MOST_SECONDS + 1 }, (_, second) => closesAtMs - second * 1000);
}

/** The time; it goes on only while one of these overs counts down. `news` is read at the time it comes. */
export const useOverClock = (overs: readonly (Over | null)[], news: unknown): number =>
  useTimeAt(news, ...overs.flatMap(momentsOf));

export function secondsUntil(closesAt: string | undefined, nowMs: number): number {
  const leftMs = parseClock(closesAt) - nowMs;
  return leftMs > 0 ? Math.ceil(leftMs / 1000) : 0;
}
