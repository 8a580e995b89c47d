import type { fakeBaseQuery } from '@reduxjs/toolkit/query';
import type { TypedUseMutation } from '@reduxjs/toolkit/query/react';
import { useCallback } from 'react';

import type { RequestFailure } from '@/core/requestCache';

import { unwrapRtkError } from './adapters';
import { holdChange, isUnderWay, useIsUnderWay } from './changesUnderWay';

/** A mutation of the request cache: `meApi.endpoints.patchMePreferences`. */
interface Changeable<Request, Answer> {
  name: string;
  useMutation: TypedUseMutation<Answer, Request, ReturnType<typeof fakeBaseQuery<RequestFailure>>>;
}

interface Callbacks<Answer> {
  onSuccess?: (answer: Answer) => void;
  onError?: (error: unknown) => void;
}

/**
 * A change at the server. `afterwards` runs once it is accepted, also when the screen has gone meanwhile. What is to
 * show before that, and to go again when the server refuses, belongs to the endpoint (`createPendingChanges`).
 * `subject` tells changes apart that may be under way side by side.
 */
export function useServerChange<Request, Answer>(
  endpoint: Changeable<Request, Answer>,
  afterwards?: (answer: Answer, request: Request) => void,
  subject = '',
) {
  const [send, state] = endpoint.useMutation();
  const name = `${endpoint.name} ${subject}`;

  /** Rejects with an error that is fit to be shown. */
  const mutateAsync = useCallback(
    async (request: Request): Promise<Answer> => {
      const answer = await holdChange(name, () => send(request).unwrap()).catch((error: unknown) => {
        throw unwrapRtkError(error) ?? error;
      });
      afterwards?.(answer, request);
      return answer;
    },
    [send, afterwards, name],
  );

  /** For what a second tap must not send again: gives null while the first is under way. */
  const mutateOnce = (request: Request): Promise<Answer> | null =>
    isUnderWay(name) ? null : mutateAsync(request);

  /** For those who don't wait; a refusal that nobody listens for is let go. */
  const mutate = useCallback(
    (request: Request, { onSuccess, onError = () => {} }: Callbacks<Answer> = {}) =>
      void mutateAsync(request).then(onSuccess, onError),
    [mutateAsync],
  );

  return {
    ...state,
    /** Also when it was sent by a screen that has gone. */
    isPending: useIsUnderWay(name),
    error: unwrapRtkError(state.error),
    mutateAsync,
    mutateOnce,
    mutate,
  };
}
