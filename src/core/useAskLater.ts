import { useEffect } from 'react';

const AGAIN_MS = 15_000;

/** Asks again for what has failed, for as long as it fails. */
export function useAskLater(failure: Error | null, ask: () => unknown): void {
  useEffect(() => {
    if (!failure) return undefined;
    const timer = setTimeout(ask, AGAIN_MS); // each try that fails brings a failure of its own, and the next timer
    return () => clearTimeout(timer);
  }, [failure, ask]);
}
