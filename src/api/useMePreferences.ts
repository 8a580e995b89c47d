/*
 * Reads the signed-in user's settings from the request cache and lets a caller change the cached
 * copy ahead of the server. `setPreferences` writes only to the cache; sending the change is the
 * separate job of the patch mutation.
 */
import { useCallback, useMemo } from 'react';

import { useAppDispatch } from '@/core/store';
import { coerceLocale } from '@/core/store/preferences';

import { meApi, type MePreferences } from './me';
import { useServerChange } from './useServerChange';
import { useSignedInRead } from './useSignedInRead';

type Held = MePreferences | null;

/** The signed-in user's settings at the server. */
export function useMePreferences() {
  const dispatch = useAppDispatch();
  const { data, fetching, error, refetch } = useSignedInRead(meApi.endpoints.getMePreferences, undefined);
  const stored = data?.data;

  /** Shows a change before the server has it. */
  const setPreferences = useCallback(
    (next: Held | ((held: Held) => Held)) => {
      dispatch(
        meApi.util.updateQueryData('getMePreferences', undefined, (answer) => {
          const changed = typeof next === 'function' ? next(answer.data ?? null) : next;
          // A null result leaves the cached answer as it is, so settings can be replaced here but
          // not cleared. An updater gets null when the answer holds no settings, and may return
          // null to change nothing.
          return changed ? { ok: true, data: changed } : answer;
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
    loading: fetching,
    error,
    refetch,
    setPreferences,
  };
}

export const usePatchMePreferences = () => useServerChange(meApi.endpoints.patchMePreferences);
