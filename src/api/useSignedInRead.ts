import { type fakeBaseQuery, skipToken, type SkipToken } from '@reduxjs/toolkit/query';
import type { TypedUseQuery, TypedUseQuerySubscriptionOptions } from '@reduxjs/toolkit/query/react';
import { useCallback, useMemo } from 'react';

import { mayPass } from '@/core/outcome';
import { endQuiet, useIsQuiet } from '@/core/quietRequests';
import type { RequestFailure } from '@/core/requestCache';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { useAskLater } from '@/core/useAskLater';

import { unwrapRtkError } from './adapters';

/** A query of the request cache: `walletApi.endpoints.getWallet`. */
interface Readable<Arg, Data> {
  useQuery: TypedUseQuery<Data, Arg, ReturnType<typeof fakeBaseQuery<RequestFailure>>>;
}

export type ReadOptions = Pick<
  TypedUseQuerySubscriptionOptions,
  'refetchOnMountOrArgChange' | 'pollingInterval'
>;

/** Reads what everybody may see. With `skipToken` in place of the argument nothing is asked for. */
export function usePublicRead<Arg, Data>(
  endpoint: Readable<Arg, Data>,
  arg: Arg | SkipToken,
  options?: ReadOptions,
) {
  const answer = endpoint.useQuery(arg, options);
  const { currentData, data, isUninitialized, fulfilledTimeStamp } = answer;
  const isQuiet = useIsQuiet(answer.requestId);
  const isFetching = answer.isFetching && !isQuiet;
  const error = useMemo(() => unwrapRtkError(answer.error), [answer.error]);
  const ask = answer.refetch;
  const askAgain = useCallback(() => {
    try {
      return ask();
    } catch {
      return null; // nothing was asked for, or no longer: a press may come after the sign-out
    }
  }, [ask]);
  const refetch = useCallback(async () => {
    const question = askAgain();
    if (question) endQuiet(question.queryCacheKey);
    await question;
  }, [askAgain]);
  const isSignedIn = useAuthFetchEnabled();
  useAskLater(error && mayPass(error, isSignedIn) ? error : null, askAgain);
  return {
    /** Never the answer to another argument or to the user before, as the cache's own `data` may be. */
    data: currentData,
    /** The same, and until it is there the answer before it. */
    lastData: data,
    /** Nothing is there to show yet, and somebody waits for it: not what is asked for again by itself. */
    loading: isFetching && currentData === undefined,
    /** Also while something is there. */
    fetching: isFetching,
    /** Nothing is asked for. */
    idle: isUninitialized,
    /** Fit to be shown. */
    error,
    /** Never fails; who has a spinner to stop may wait for it. */
    refetch,
    fulfilledTimeStamp,
  };
}

/** Reads what belongs to the signed-in user; without one nothing is asked for, and nothing is there. */
export function useSignedInRead<Arg, Data>(
  endpoint: Readable<Arg, Data>,
  arg: Arg | SkipToken,
  options?: ReadOptions,
) {
  const signedIn = useAuthFetchEnabled();
  return usePublicRead(endpoint, signedIn ? arg : skipToken, options);
}

/** One thing out of what belongs to the signed-in user; whoever shows it isn't drawn again for the rest. */
export function useSignedInPick<Arg, Data, Picked>(
  endpoint: Readable<Arg, Data>,
  arg: Arg,
  pick: (data: Data | undefined) => Picked,
): Picked {
  const signedIn = useAuthFetchEnabled();
  const { picked } = endpoint.useQuery(signedIn ? arg : skipToken, {
    selectFromResult: ({ currentData }) => ({ picked: pick(currentData) }),
  });
  return picked;
}
