/*
 * Backs the rows of the settings: each gets its value, whether it is disabled, and a handler that
 * saves the opposite value on the server. A change runs in a fixed order: the patch, the check
 * that the session is still the same, this phone's push registration, then the toast. A failed
 * patch ends in an error toast and leaves the registration alone.
 */
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';

import type { MePreferences } from '@/api/me';
import { registerPushForSessionSafe, unregisterPushForSessionSafe } from '@/api/pushRegistration';
import { useMePreferences, usePatchMePreferences } from '@/api/useMePreferences';
import { isNetworkError } from '@/core/errors';
import { getInMemoryAccessToken, getSessionNo } from '@/core/session';
import { useToast } from '@/core/show';

type PreferenceKey = 'pushEnabled' | 'marketClosingAlerts' | 'marketingSummaries' | 'profilePrivate';

const UPDATED = {
  pushEnabled: 'settings.pushUpdated',
  marketClosingAlerts: 'settings.marketAlertsUpdated',
  marketingSummaries: 'settings.marketingUpdated',
} as const;

/**
 * The key may be any string. hasOwn turns away inherited names too, so 'toString' gives undefined
 * instead of a lookup with a function.
 */
export function prefUpdatedMessage(key: string, value: boolean, t: TFunction): string | undefined {
  if (key === 'profilePrivate') return t(value ? 'settings.privateProfileOn' : 'settings.privateProfileOff');
  return Object.hasOwn(UPDATED, key) ? t(UPDATED[key as keyof typeof UPDATED]) : undefined;
}

/** This phone gets the account's messages, or no longer does. */
function followPushSwitch(isOn: boolean) {
  const accessToken = getInMemoryAccessToken();
  if (accessToken === undefined) return;
  void (isOn ? registerPushForSessionSafe : unregisterPushForSessionSafe)(accessToken);
}

/** Gives the switch of a row for each of the account's settings. */
export function usePreferenceSwitch() {
  const { t } = useTranslation();
  const { show, showWithAction } = useToast();
  const { preferences } = useMePreferences();
  const { mutateAsync: patch } = usePatchMePreferences();

  async function change(key: PreferenceKey, value: boolean) {
    // Read before the wait, because afterwards it could only be compared with itself.
    const session = getSessionNo();
    try {
      await patch({ [key]: value } satisfies Partial<MePreferences>);
    } catch (error) {
      show(isNetworkError(error) ? error : t('common.couldNotUpdate'), 'error');
      return;
    }
    if (session !== getSessionNo()) return; // the phone may be another user's by now
    if (key === 'pushEnabled') followPushSwitch(value);
    // A switch that has just gone back is told, and read, first.
    showWithAction({ message: prefUpdatedMessage(key, value, t), queue: 'behindFailure' });
  }
  return (key: PreferenceKey) => ({
    value: preferences?.[key] ?? false,
    disabled: preferences === null,
    // The new value is the opposite of the loaded one, whatever the switch passes. Until the
    // preferences are there, a press does nothing.
    onValueChange: () => preferences && void change(key, !preferences[key]),
  });
}
