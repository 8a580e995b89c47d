import type { fakeBaseQuery } from '@reduxjs/toolkit/query';
import type { TypedUseMutation } from '@reduxjs/toolkit/query/react';
import { useCallback } from 'react';

import type { RequestFailure } from '@/core/requestCache';

import { unwrapRtkError } from './adapters';

/** A mutation of the request cache: `meApi.endpoints.patchMePreferences`. */
interface Changeable<Request, Answer> {
  useMutation: TypedUseMutation<Answer, Request, ReturnType<typeof fakeBaseQuery<RequestFailure>>>;
}

interface Callbacks<Answer> {
  onSuccess?: (answer: Answer) => void;
  onError?: (error: unknown) => void;
}

/**
 * A change at the server. `afterwards` runs once it is accepted, also when the screen has gone meanwhile. What is to
 * show before that, and to go again when the server refuses, belongs to the endpoint (`createPendingChanges`).
 */
export function useServerChange<Request, Answer>(
  endpoint: Changeable<Request, Answer>,
  afterwards?: (answer: Answer, request: Request) => void,
) {
  const [send, state] = endpoint.useMutation();

  /** Rejects with an error that is fit to be shown. */
  const mutateAsync = useCallback(
    async (request: Request): Promise<Answer> => {
      const answer = await send(request)
        .unwrap()
        .catch((error: unknown) => {
          throw unwrapRtkError(error) ?? error;
        });
      afterwards?.(answer, request);
      return answer;
    },
    [send, afterwards],
  );

  /** For those who don't wait; a refusal that nobody listens for is let go. */
  const mutate = useCallback(
    (request: Request, { onSuccess, onError = () => {} }: Callbacks<Answer> = {}) =>
      void mutateAsync(request).then(onSuccess, onError),
    [mutateAsync],
  );

  return { ...state, isPending: state.isLoading, error: unwrapRtkError(state.error), mutateAsync, mutate };
}
