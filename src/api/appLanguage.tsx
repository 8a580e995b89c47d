import { useEffect, useRef, useState, type ReactNode } from 'react';
import { I18nextProvider } from 'react-i18next';

import { isOutcomeUnknown } from '@/core/outcome';
import { getSessionNo } from '@/core/session';
import { store } from '@/core/store';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { coerceLocale, DEFAULT_LOCALE, type Locale } from '@/core/store/preferences';
import { changeAppLocale, i18n, initI18n, isI18nReady } from '@/i18n';

import { invalidateLocalizedCatalogTags } from './invalidation';
import type { MePreferences } from './me';
import { useMePreferences, usePatchMePreferences } from './useMePreferences';

/** Fetches anew what the server words in the user's language. */
export const invalidateLocalizedCatalog = invalidateLocalizedCatalogTags;

interface LocaleCallbacks {
  onSuccess?: () => void;
  onError?: (error: unknown) => void;
}

interface LocaleOptions extends LocaleCallbacks {
  authEnabled: boolean;
  preferences: MePreferences | null;
  /** Shows the change at once, and takes it back when the server refuses it. */
  patchPreferences: (changes: Partial<MePreferences>) => Promise<unknown>;
}

/** While changes are under way: how many, which came last, and the language that holds should the rest be refused. */
const pending = { count: 0, newest: 0, settled: DEFAULT_LOCALE as Locale };

/** The app has gone back from a language which the server may have taken all the same. */
let mayDiffer = false;

/** Changes the language here and, for a signed-in user, at the server; when the server refuses, both stay as they were. */
export async function setAppLocale(locale: string, options: LocaleOptions): Promise<void> {
  const { authEnabled, preferences, patchPreferences, onSuccess, onError } = options;
  const next = coerceLocale(locale);
  const previous = coerceLocale(preferences ? preferences.locale : store.getState().preferences.locale);

  if (pending.count === 0) pending.settled = previous;
  pending.count += 1;
  pending.newest += 1;
  const mine = pending.newest;
  const session = getSessionNo();
  try {
    await changeAppLocale(next);
    if (mine !== pending.newest) return await endChange(); // its texts came late, and the server is told of the newer one
    if (authEnabled) {
      await patchPreferences({ locale: next }).catch((error: unknown) => {
        if (session !== getSessionNo()) return; // whoever has signed out meanwhile keeps the choice on the phone
        mayDiffer = isOutcomeUnknown(error);
        throw error;
      });
    }
    pending.settled = next;
  } catch (error) {
    await endChange();
    onError?.(error);
    return;
  }
  await endChange();
  if (authEnabled) invalidateLocalizedCatalog();
  onSuccess?.();
}

/** After the last of several quick changes the app shows the language that was accepted last. */
async function endChange() {
  pending.count -= 1;
  const { count, settled } = pending;
  if (count === 0 && store.getState().preferences.locale !== settled)
    await changeAppLocale(settled).catch(() => {});
}

/** For the screens that offer the languages. */
export function useSetLocale({ onSuccess, onError }: LocaleCallbacks = {}) {
  const authEnabled = useAuthFetchEnabled();
  const { preferences } = useMePreferences();
  const { mutateAsync: patchPreferences } = usePatchMePreferences();
  const options = { authEnabled, preferences, patchPreferences, onSuccess, onError };
  return { setLocale: (locale: string) => setAppLocale(locale, options) };
}

/**
 * Draws nothing before the texts are there. Brings device and server to one language at each sign-in, and when they may
 * differ.
 */
export function I18nProvider({ children }: { children: ReactNode }) {
  const [starting] = useState(() => initI18n(store.getState().preferences.locale));
  const [ready, setReady] = useState(isI18nReady);
  const synced = useRef(false);
  const authEnabled = useAuthFetchEnabled();
  const { preferences } = useMePreferences();
  const { mutateAsync: patchPreferences } = usePatchMePreferences();

  useEffect(() => {
    let isMounted = true;
    void starting.then(() => isMounted && setReady(true));
    return () => {
      isMounted = false;
    };
  }, [starting]);

  useEffect(() => {
    if (!authEnabled) synced.current = mayDiffer = false;
    if (!authEnabled || !ready || !preferences) return;
    if (synced.current && (!mayDiffer || pending.count > 0)) return;
    synced.current = true;
    // The language that the user sees wins over one chosen on another device.
    const device = store.getState().preferences.locale;
    if (i18n.language !== device) return; // its texts could not be had: the next start will see to it
    if (device === preferences.locale) return;
    mayDiffer = false;
    void setAppLocale(device, { authEnabled, preferences, patchPreferences });
  }, [ready, authEnabled, preferences, patchPreferences]);

  return ready ? <I18nextProvider i18n={i18n}>{children}</I18nextProvider> : null;
}
