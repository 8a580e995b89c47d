import { useState } from 'react';

import { readTimeMs } from '@/core/read';
import { useDeadlinePassed } from '@/core/useDeadlinePassed';

interface Dated {
  scheduledAt?: string;
  lineupLockAt?: string | null;
}

/** The moment for which lists of matches are put together: it moves on in the second in which one locks or begins. */
export function useListTime(matches: readonly Dated[]): number {
  const [now, setNow] = useState(Date.now);
  const turns = matches.flatMap(({ scheduledAt, lineupLockAt }) =>
    [scheduledAt, lineupLockAt].map(readTimeMs),
  );
  const next = Math.min(...turns.filter((ms) => ms !== null && ms > now).map(Number));
  const hasCome = useDeadlinePassed(Number.isFinite(next) ? new Date(next).toISOString() : null);
  // Not the phone's time, which may have been set back: each turn is taken once.
  if (hasCome) setNow(next);
  return now;
}
