import { useEffect } from 'react';

import { useStableCallback } from '@/core/useStableCallback';

const AGAIN_MS = 15_000;

/**
 * For screens that report no failure: as long as there is one, `ask` runs again and again, so that they come right by
 * themselves. Each try has to end in a failure of its own, or in none.
 */
export function useAskAgain(failure: Error | null, ask: () => void): void {
  const again = useStableCallback(ask);
  useEffect(() => {
    if (!failure) return undefined;
    const timer = setTimeout(again, AGAIN_MS);
    return () => clearTimeout(timer);
  }, [failure, again]);
}
