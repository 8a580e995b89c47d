/*
 * Registers the session for push, handles messages that arrive while the app is in front, and
 * answers tapped ones. Registration and arriving messages depend on a signed-in account; taps are
 * heard regardless. A tapped message's link goes into the shared slot, and `openLink` then makes
 * `useWaitingLink` look there again.
 */
import { useEffect } from 'react';

import { invalidateNotificationInbox } from '@/api/invalidation';
import {
  displayForegroundNotification,
  isNativePushAvailable,
  onForegroundMessage,
  onNotificationOpenedApp,
  onTokenRefresh,
  type PushMessage,
} from '@/api/pushKit';
import { registerPushForSessionSafe } from '@/api/pushRegistration';
import { useAuth } from '@/auth/AuthProvider';
import { useStableCallback } from '@/core/useStableCallback';
import { deferWhileRolling } from '@/realtime/rollGate';

import { stashNotificationDeepLink } from './notificationLinks';
import { noteOpened, takeStartMessage } from './openedMessages';
import { useWaitingLink } from './useWaitingLink';

/** Ties the phone's push messages to the account, and leads to the screen of a tapped one. */
export function usePushNotifications(): void {
  const { isAuthenticated, accessToken } = useAuth();
  const openLink = useWaitingLink();

  const register = useStableCallback(() => {
    if (isAuthenticated && accessToken) void registerPushForSessionSafe(accessToken);
  });
  // The token is a dependency, so a renewed one is registered too.
  useEffect(() => register(), [isAuthenticated, accessToken, register]);

  useEffect(() => {
    if (!isAuthenticated || !isNativePushAvailable()) return;
    // Belongs to one run of this effect: a message held back by a roll may come due after the
    // sign-out, and must not be shown then.
    let isSameUser = true;
    const show = (message: PushMessage) => {
      if (isSameUser) void displayForegroundNotification(message).catch(() => {});
    };
    const stops = [
      onTokenRefresh(() => register()),
      onForegroundMessage((message) => {
        deferWhileRolling(() => show(message)); // it may tell the result of the game on screen
        invalidateNotificationInbox();
      }),
    ];
    return () => {
      isSameUser = false;
      stops.forEach((stop) => stop());
    };
  }, [isAuthenticated, register]);

  // Also while signed out: the tapped message then waits for the sign-in.
  useEffect(() => {
    const open = (message: PushMessage | null) => {
      if (message && stashNotificationDeepLink(message)) openLink();
    };
    // Both ways in pass through `noteOpened`, so a tap reported by the listener and as the start
    // message opens one screen, not two.
    const stop = onNotificationOpenedApp((message) => open(noteOpened(message) ? message : null));
    takeStartMessage().then(open, () => {});
    return stop;
  }, [openLink]);
}
