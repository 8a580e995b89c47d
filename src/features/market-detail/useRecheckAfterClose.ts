import { useEffect } from 'react';

import { useDeadlinePassed } from '@/core/useDeadlinePassed';
import { useStableCallback } from '@/core/useStableCallback';

export const CLOSE_RECHECK_INTERVAL_MS = 3000;
export const CLOSE_RECHECK_MAX_ATTEMPTS = 20;

interface Recheck {
  closesAtIso: string | null;
  /** The server has told how the market ended. */
  resolved: boolean;
  enabled: boolean;
  recheck: () => unknown;
}

/** A market is settled some time after its close, and nobody says when: for a minute it is asked for again and again. */
export function useRecheckAfterClose({ closesAtIso, resolved, enabled, recheck }: Recheck): void {
  const isPast = useDeadlinePassed(enabled ? closesAtIso : null);
  useRechecks(enabled && isPast && !resolved, recheck);
}

/** Calls `recheck` at once and then every 3 seconds, while it is wanted and 20 times at most. */
export function useRechecks(wanted: boolean, recheck: () => unknown): void {
  const latest = useStableCallback(recheck);
  useEffect(() => {
    if (!wanted) return undefined;
    latest();
    let calls = 1;
    const timer = setInterval(() => {
      latest();
      calls += 1;
      if (calls >= CLOSE_RECHECK_MAX_ATTEMPTS) clearInterval(timer);
    }, CLOSE_RECHECK_INTERVAL_MS);
    return () => clearInterval(timer);
  }, [wanted, latest]);
}
