import { refetchFailed } from '@/api/refetchFailed';
import { useAskLater } from '@/core/useAskLater';
import { useStableCallback } from '@/core/useStableCallback';

import { useOptionalIsFocused } from './useOptionalIsFocused';

/** For screens without a Retry: as long as one is shown and something on it has failed, it is asked for again. */
export function useAskAgain(failure: Error | null, ask = refetchFailed): void {
  const again = useStableCallback(ask);
  useAskLater(useOptionalIsFocused() ? failure : null, again);
}
