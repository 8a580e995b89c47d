import { useEffect } from 'react';

import { useStableCallback } from '@/core/useStableCallback';
import { useRefreshOnReturn } from '@/navigation/useRefreshOnReturn';

import { chaseOpen, chaseRoll } from './chase';
import { awaitingPreviousResult, isRoundSettled, parseClock } from './roundClock';
import type { RoundTimes } from './roundDocument';

interface Meta {
  currentRound: RoundTimes | null;
  lastRound: Pick<RoundTimes, 'roundNo'> | null;
  intervalSeconds: number;
}

/** What the next request should bring, and from when on it can. */
function nextChase(meta: Meta, nowMs: number) {
  const { currentRound, intervalSeconds } = meta;
  const closesAtMs = parseClock(currentRound?.closesAt);
  if (!currentRound?.roundNo || Number.isNaN(closesAtMs)) return null;
  const intervalMs = intervalSeconds * 1000;
  if (awaitingPreviousResult(meta, nowMs)) {
    return { chase: chaseRoll, atMs: parseClock(currentRound.opensAt) - intervalMs };
  }
  return isRoundSettled(meta)
    ? { chase: chaseOpen, atMs: closesAtMs + intervalMs }
    : { chase: chaseRoll, atMs: closesAtMs };
}

/**
 * Asks for a round's result and for the next round as soon as they can be there, and whenever the user comes back.
 * `nowMs` is at least as late as the last opening: from then on the round before is no longer looked for.
 */
export function useRoundRefresh(
  meta: Meta | null,
  nowMs: number,
  focused: boolean,
  refetch: () => void,
): void {
  const ask = useStableCallback(refetch);
  const next = meta && nextChase(meta, nowMs);
  const chase = next?.chase;
  const atMs = next?.atMs;
  // A new result restarts the search even where it leads to the same time.
  const newest = meta?.lastRound?.roundNo;
  const roundNo = meta?.currentRound?.roundNo;

  useEffect(() => {
    if (!focused || !chase || atMs === undefined) return undefined;
    return chase(atMs, ask);
  }, [focused, chase, atMs, newest, roundNo, ask]);

  useRefreshOnReturn(ask, focused);
}
