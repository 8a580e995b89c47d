import { useEffect } from 'react';

import { refetchFailed } from '@/api/refetchFailed';
import { useStableCallback } from '@/core/useStableCallback';

import { useOptionalIsFocused } from './useOptionalIsFocused';

const AGAIN_MS = 15_000;

/** For screens without a Retry: as long as one is shown and something on it has failed, it is asked for again. */
export function useAskAgain(failure: Error | null, ask = refetchFailed): void {
  const again = useStableCallback(ask);
  const isFocused = useOptionalIsFocused();
  useEffect(() => {
    if (!failure || !isFocused) return undefined;
    const timer = setTimeout(again, AGAIN_MS); // each try that fails brings a failure of its own, and the next timer
    return () => clearTimeout(timer);
  }, [failure, isFocused, again]);
}
