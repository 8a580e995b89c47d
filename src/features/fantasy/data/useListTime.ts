import { useState } from 'react';

import { readTimeMs } from '@/core/read';
import { useDeadlinePassed } from '@/core/useDeadlinePassed';

interface Dated {
  scheduledAt?: string;
  lineupLockAt?: string | null;
}

/** All that passed while the phone slept is one step. */
const havingCome = (turns: readonly number[]) => turns.filter((ms) => ms <= Date.now());

/** The moment for which lists of matches are put together: it moves on in the second in which one locks or begins. */
export function useListTime(matches: readonly Dated[]): number {
  const [now, setNow] = useState(Date.now);
  const ahead = matches
    .flatMap(({ scheduledAt, lineupLockAt }) => [scheduledAt, lineupLockAt].map(readTimeMs))
    .filter((ms) => ms !== null)
    .filter((ms) => ms > now);
  const next = Math.min(...ahead);
  const hasCome = useDeadlinePassed(Number.isFinite(next) ? new Date(next).toISOString() : null);
  // Not the phone's time, which may have been set back: each turn is taken once.
  if (hasCome) setNow(Math.max(next, ...havingCome(ahead)));
  return now;
}
