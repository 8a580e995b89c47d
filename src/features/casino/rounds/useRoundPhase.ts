import { useState } from 'react';

import { useKnowsServersTime } from '@/core/serversTime';

import {
  holdRoll,
  isClockFast,
  LOCK_LEAD_MS,
  MIN_ROLL_MS,
  RESULT_HOLD_MS,
  roundStatus,
  type RoundStatus,
  type RoundTiming,
  type ToldRounds,
} from './roundClock';
import { useTimeAt } from './useTimeAt';

/** When the clock alone changes the phase. */
function boundariesMs(timing: RoundTiming | null): number[] {
  if (!timing) return [];
  const { rollsAtMs, rollEndsAtMs } = timing;
  const opensAtMs = Date.parse(timing.opensAt);
  const unlocksAtMs = Math.min(rollsAtMs, opensAtMs) - LOCK_LEAD_MS;
  const closesAtMs = Date.parse(timing.closesAt);
  return [unlocksAtMs, opensAtMs, closesAtMs, rollEndsAtMs, rollEndsAtMs + RESULT_HOLD_MS];
}

/** The phase of a table; its screen is drawn again the moment it changes. */
export function useRoundPhase(meta: ToldRounds | null, timing: RoundTiming | null): RoundStatus {
  const toldAtMs = useTimeAt(meta);
  // Where the servers have told their time, such a round has got stuck, or opens after a pause.
  const knowsTime = useKnowsServersTime();
  const isFast = !knowsTime && meta !== null && isClockFast(meta, toldAtMs);
  const [seen, setSeen] = useState<RoundStatus | null>(null);
  const [holdUntilMs, setHoldUntilMs] = useState(0);
  const nowMs = useTimeAt(timing, ...boundariesMs(timing), holdUntilMs);
  const told = isFast ? 'locked' : roundStatus(timing, nowMs);
  const status = knowsTime && told === 'locked' ? 'closed' : told;
  if (status !== seen) {
    setSeen(status);
    if (status === 'rolling') setHoldUntilMs(nowMs + MIN_ROLL_MS);
  }
  // Set before the servers told their time, it could last for minutes.
  const isHeld = holdUntilMs - nowMs <= MIN_ROLL_MS;
  return isHeld ? holdRoll(status, holdUntilMs, nowMs) : status;
}
