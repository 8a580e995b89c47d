/*
 * Turns a round's times and status into the label and progress of one clock. useTimeAt gives a
 * time that is taken anew when the round opens, and nextOpeningOf uses it to pick the opening to
 * wait for. All three countdowns run in every render, as hooks must, and only then is one chosen:
 * a closed round counts down to the next opening first, and to rollsAt once that has expired.
 */
import { useClockAheadMs } from '@/core/serversTime';
import { useCountdown } from '@/ui/badges/useCountdown';

import { parseClock, type RoundStatus } from './roundClock';
import type { CasinoRound } from './roundDocument';
import { useTimeAt } from './useTimeAt';

export interface TableClock {
  /** "0:42", and empty when there is nothing to wait for. */
  clockLabel: string;
  /** What is left, from 1 to 0. */
  progress: number | null;
  /** Between a result and the next opening. */
  intervalMode: boolean;
}

function nextOpeningOf({ opensAt, closesAt }: CasinoRound, intervalSeconds: number, nowMs: number) {
  if (parseClock(opensAt) > nowMs) return opensAt;
  const closesAtMs = parseClock(closesAt);
  // Without a closing time or an interval there is no next opening to name. Otherwise a closing at
  // 12:00:00 and an interval of 15 give 12:00:15.
  if (Number.isNaN(closesAtMs) || intervalSeconds === 0) return null;
  return new Date(closesAtMs + intervalSeconds * 1000).toISOString();
}

/** The clock on the playfield: to the end of betting, or to the next round. */
export function useTableClock({
  currentRound,
  rollsAt,
  status,
  intervalSeconds,
}: {
  currentRound: CasinoRound | null;
  rollsAt: string | null;
  status: RoundStatus;
  intervalSeconds: number;
}): TableClock {
  const nowMs = useTimeAt(currentRound?.opensAt, parseClock(currentRound?.opensAt));
  const nextOpening = currentRound && nextOpeningOf(currentRound, intervalSeconds, nowMs);
  const clockAheadMs = useClockAheadMs();
  const closing = useCountdown(currentRound?.closesAt, clockAheadMs);
  const opening = useCountdown(nextOpening, clockAheadMs);
  const rolling = useCountdown(status === 'closed' ? rollsAt : null, clockAheadMs);

  if (status === 'closed' && !opening.expired) {
    const progress = intervalSeconds === 0 ? null : opening.seconds / intervalSeconds;
    return { clockLabel: opening.clockLabel, progress, intervalMode: true };
  }
  // A missing time makes this NaN, and NaN > 0 is false, so progress becomes null. With 60 s of
  // betting and 45 s left it is 45,000 / 60,000 = 0.75.
  const bettingMs = parseClock(currentRound?.closesAt) - parseClock(currentRound?.opensAt);
  return {
    clockLabel: status === 'closed' ? rolling.clockLabel : closing.clockLabel,
    progress: status === 'open' && bettingMs > 0 ? (closing.seconds * 1000) / bettingMs : null,
    intervalMode: false,
  };
}
