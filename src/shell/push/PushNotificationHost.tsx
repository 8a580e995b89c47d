import { registerPushForSessionSafe, unregisterPushForSessionSafe } from '@/api/pushRegistration';
import { provideSessionServices } from '@/auth/sessionServices';

import { usePushNotifications } from './usePushNotifications';

provideSessionServices({
  registerPush: (accessToken) => void registerPushForSessionSafe(accessToken),
  unregisterPush: unregisterPushForSessionSafe,
});

/** Keeps the phone registered for the account's messages, and opens what they are about. */
export function PushNotificationHost() {
  usePushNotifications();
  return null;
}
