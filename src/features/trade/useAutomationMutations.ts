import { useCallback } from 'react';

import { unwrapRtkError } from '@/api/adapters';
import {
  useAttachAutomationsRtkMutation,
  useCancelAutomationRtkMutation,
  usePatchAutomationRtkMutation,
} from '@/api/trading';

/**
 * The requests that change automations. Each makes the market's place-order context stale, and what that says when it
 * is fetched again is how the app learns the numbers and states of its automations.
 */

type Send<Request> = (request: Request) => { unwrap: () => Promise<unknown> };
interface RequestState {
  isLoading: boolean;
  error?: unknown;
}

function useReadableErrors<Request>([send, { isLoading, error }]: readonly [Send<Request>, RequestState]) {
  return {
    isPending: isLoading,
    error: unwrapRtkError(error),
    mutateAsync: useCallback(
      async (request: Request): Promise<unknown> => {
        try {
          return await send(request).unwrap();
        } catch (failure) {
          throw unwrapRtkError(failure) ?? failure;
        }
      },
      [send],
    ),
  };
}

export const useAttachAutomationsMutation = () => useReadableErrors(useAttachAutomationsRtkMutation());
export const usePatchAutomationMutation = () => useReadableErrors(usePatchAutomationRtkMutation());
export const useCancelAutomationMutation = () => useReadableErrors(useCancelAutomationRtkMutation());
