/*
 * Backs a switch with the push permission that the system reports. `value` is set only by `read`,
 * which runs on focus, on return to the app and after a request, so the switch never runs ahead of
 * the real permission.
 */
import { useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Linking } from 'react-native';

import { hasPushPermission, isNativePushAvailable, requestPushPermission } from '@/api/pushKit';
import { registerPushForSessionSafe } from '@/api/pushRegistration';
import { getInMemoryAccessToken } from '@/core/session';
import { useToast } from '@/core/show';
import { subscribeToAppActive } from '@/realtime/appActive';
import { useScreenFocusEffect } from '@/realtime/useScreenFocusEffect';

/** The switch for the phone's own permission. The app can ask for it, but only the phone's settings take it back. */
export function useDeviceNotificationAccess() {
  const { t } = useTranslation();
  const { show } = useToast();
  const [value, setValue] = useState(false);

  // A failed query counts as not granted. The empty dependency list keeps the function the same,
  // so the focus effect does not subscribe anew on each render.
  const read = useCallback(async () => setValue(await hasPushPermission().catch(() => false)), []);
  useScreenFocusEffect(
    useCallback(() => {
      void read();
      // Whoever comes back from the phone's settings never left this screen.
      return subscribeToAppActive((active) => active && void read());
    }, [read]),
  );

  async function change(isOn: boolean) {
    if (!isNativePushAvailable()) {
      show(t('settings.notificationsAndroidOnly'), 'error');
      return;
    }
    // Turning off changes nothing here; the value follows when the app becomes active again.
    if (!isOn) {
      await Linking.openSettings().catch(() => {});
      show(t('settings.changeInSystemSettings'), 'success');
      return;
    }
    const isGranted = await requestPushPermission().catch(() => false);
    // Read before the refusal is handled, so the switch is right in both cases.
    await read();
    if (!isGranted) {
      show(t('settings.notificationDenied'), 'error');
      return;
    }
    const accessToken = getInMemoryAccessToken();
    // Not awaited, so the success message does not depend on the registration; without a session
    // it is skipped.
    if (accessToken !== undefined) void registerPushForSessionSafe(accessToken);
    show(t('settings.deviceNotificationsEnabled'), 'success');
  }
  return { value, disabled: !isNativePushAvailable(), onValueChange: (isOn: boolean) => void change(isOn) };
}
