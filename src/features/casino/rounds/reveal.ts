/** When a table may tell a result: after the animation, and until the next round opens. */
import { useEffect, useState } from 'react';

import { useReducedMotion } from '@/theme/motion';

import { awaitingPreviousResult, parseClock, type RoundStatus } from './roundClock';
import type { CasinoGameMetadata, CasinoResult, CasinoRound } from './roundDocument';
import { useTimeAt } from './useTimeAt';

/** The results without that of the round on the table. */
export const pastResults = <Result extends CasinoResult>(
  results: readonly Result[],
  currentRoundNo: string | null,
): Result[] => results.filter(({ roundNo }) => roundNo !== currentRoundNo);

export function revealableResult<Result extends CasinoResult>(
  result: Result | null,
  currentRound: CasinoRound | null,
  status: RoundStatus,
  nowMs: number,
): Result | null {
  if (!result || !currentRound || status !== 'closed') return null;
  // A game that pauses announces no further round, and its last one stays on the table.
  if (result.roundNo === currentRound.roundNo) return result;
  return nowMs >= parseClock(currentRound.opensAt) ? null : result;
}

/** The result to be revealed now. Never that of the round before: the newest one may still be missing. */
export function useRoundReveal<Result extends CasinoResult>(
  meta: Pick<CasinoGameMetadata<Result>, 'lastRound' | 'currentRound' | 'intervalSeconds'> | null,
  status: RoundStatus,
): Result | null {
  const { lastRound = null, currentRound = null } = meta ?? {};
  const opensAt = currentRound?.opensAt;
  const nowMs = useTimeAt(`${lastRound?.roundNo} ${opensAt} ${status}`, parseClock(opensAt));
  if (!meta || awaitingPreviousResult(meta, nowMs)) return null;
  return revealableResult(lastRound, currentRound, status, nowMs);
}

/** The result once the game's own animation of it has ended; at once under reduced motion. */
export function useHeldReveal<Result extends CasinoResult>(
  result: Result | null,
  delayMs: number,
): Result | null {
  const [released, setReleased] = useState<string | null>(null);
  const waitMs = useReducedMotion() ? 0 : Math.max(0, delayMs);
  const roundNo = result?.roundNo ?? null;
  const isDue = roundNo !== null && roundNo !== released && waitMs === 0;
  if (isDue) setReleased(roundNo);

  useEffect(() => {
    if (roundNo === null || roundNo === released || waitMs === 0) return undefined;
    const timer = setTimeout(() => setReleased(roundNo), waitMs);
    return () => clearTimeout(timer);
  }, [roundNo, released, waitMs]);

  return roundNo === released || isDue ? result : null;
}
