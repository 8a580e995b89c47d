import { useMemo, useState } from 'react';

import { readTimeMs } from '@/core/read';
import { useDeadlinePassed } from '@/core/useDeadlinePassed';

import { fantasyListScreenPollMs, type FantasyMatchState } from '../data/matchState';
import { useFantasyHomeMatches, useFantasyMyMatches } from '../data/reads';

/** The lock that comes next. */
function nextLockAt(states: readonly FantasyMatchState[], now = Date.now()): string | null {
  const locks = states.map(({ lineupLockAt }) => readTimeMs(lineupLockAt) ?? 0).filter((ms) => ms > now);
  return locks.length > 0 ? new Date(Math.min(...locks)).toISOString() : null;
}

/** All matches and the user's own, both asked for as often as the most eager match of either wants it. */
export function useFantasyHomeLists() {
  const [pollMs, setPollMs] = useState(0);
  const home = useFantasyHomeMatches({ pollMs });
  const mine = useFantasyMyMatches({ pollMs });
  const states = useMemo(() => [...home.matches, ...mine.matches], [home.matches, mine.matches]);

  // A lock counts like a new answer: a match that wanted no questions before it is looked after from then on.
  const nextLock = useMemo(() => nextLockAt(states), [states]);
  const lockPassed = useDeadlinePassed(nextLock);
  const wantedMs = useMemo(
    () => fantasyListScreenPollMs(states, lockPassed ? Date.parse(nextLock ?? '') : undefined),
    [states, nextLock, lockPassed],
  );
  if (wantedMs !== pollMs) setPollMs(wantedMs);
  return { home, mine };
}
