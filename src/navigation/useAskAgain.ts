import { refetchFailed } from '@/api/refetchFailed';
import { useAskLater } from '@/core/useAskLater';
import { useStableCallback } from '@/core/useStableCallback';

/** For screens without a Retry: as long as one is shown and something on it has failed, it is asked for again. */
export const useAskAgain = (failure: Error | null, ask = refetchFailed): void =>
  useAskLater(failure, useStableCallback(ask));
