import { useCallback, useMemo } from 'react';

import { useAppDispatch } from '@/core/store';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { coerceLocale } from '@/core/store/preferences';

import { unwrapRtkError } from './adapters';
import { meApi, useGetMePreferencesQuery, usePatchMePreferencesMutation, type MePreferences } from './me';

type Held = MePreferences | null;

/** The signed-in user's settings at the server. */
export function useMePreferences() {
  const dispatch = useAppDispatch();
  const signedIn = useAuthFetchEnabled();
  // Not `data`: it outlives the sign-out and would decide on the next user's language.
  const { currentData, isFetching, error, refetch } = useGetMePreferencesQuery(undefined, {
    skip: !signedIn,
  });
  const stored = currentData?.data;

  /** Shows a change before the server has it. */
  const setPreferences = useCallback(
    (next: Held | ((held: Held) => Held)) => {
      dispatch(
        meApi.util.updateQueryData('getMePreferences', undefined, (answer) => {
          const data = typeof next === 'function' ? next(answer.data ?? null) : next;
          return data ? { ok: true, data } : answer;
        }),
      );
    },
    [dispatch],
  );

  return {
    preferences: useMemo(
      () => (stored ? { ...stored, locale: coerceLocale(stored.locale) } : null),
      [stored],
    ),
    loading: isFetching,
    error: unwrapRtkError(error),
    refetch: () => {
      if (signedIn) void refetch(); // a skipped query has nothing to fetch again, and throws
    },
    setPreferences,
  };
}

export function usePatchMePreferences() {
  const [patch, state] = usePatchMePreferencesMutation();
  const mutateAsync = useCallback(
    async (changes: Partial<MePreferences>) => {
      try {
        return await patch(changes).unwrap();
      } catch (error) {
        throw unwrapRtkError(error) ?? error;
      }
    },
    [patch],
  );
  return {
    ...state,
    isPending: state.isLoading,
    error: unwrapRtkError(state.error),
    mutate: (changes: Partial<MePreferences>) => void mutateAsync(changes).catch(() => {}),
    mutateAsync,
  };
}
