import { useEffect } from 'react';

import { onSignOut } from '@/core/session';
import { liveStore, store } from '@/core/store';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { markUserUnread, useUserHasUnread } from '@/core/store/live';

import { notificationsApi } from './notifications';

const NOTIFICATIONS_BADGE_LIMIT = 1;

/** The last question of this signed-in period, whichever bell asked it; later news comes through the user's channel. */
let seed: object | null = null;

export function resetUnreadBadgeSeed(): void {
  seed = null;
}
onSignOut(resetUnreadBadgeSeed);

async function hasUnread(): Promise<boolean> {
  const query = { limit: NOTIFICATIONS_BADGE_LIMIT, offset: 0, scope: 'opinion' } as const;
  const request = store.dispatch(
    notificationsApi.endpoints.getNotifications.initiate(query, { subscribe: false, forceRefetch: true }),
  );
  return ((await request.unwrap())?.unreadCount ?? 0) > 0;
}

/** For the first bell, and for when the channel may have missed some news. */
export function seedUnreadBadge(): void {
  const asked = (seed = {});
  hasUnread().then(
    (unread) => {
      // After a sign-out the answer is about someone else.
      if (unread && seed === asked) liveStore.dispatch(markUserUnread());
    },
    () => {
      if (seed === asked) resetUnreadBadgeSeed(); // the next bell asks again
    },
  );
}

/** Whether the bell has something new to tell. */
export function useUnreadBadge(): boolean {
  const signedIn = useAuthFetchEnabled();
  useEffect(() => {
    if (signedIn && !seed) seedUnreadBadge();
  }, [signedIn]);
  return useUserHasUnread();
}
