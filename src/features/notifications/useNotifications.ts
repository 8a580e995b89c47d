import { useEffect } from 'react';

import { unwrapRtkError } from '@/api/adapters';
import {
  type InboxNotification,
  type NotificationScope,
  useGetNotificationsQuery,
  useMarkAllNotificationsReadMutation,
  useMarkNotificationReadMutation,
} from '@/api/notifications';
import { useToast } from '@/core/show';
import { useLiveDispatch } from '@/core/store';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { clearUserUnread, markUserUnread } from '@/core/store/live';

const NOTHING: InboxNotification[] = [];

/** The newest entries of an inbox, and the marks that the user sets on them. */
export function useNotifications(limit = 50, scope?: NotificationScope) {
  const signedIn = useAuthFetchEnabled();
  const query = { limit, offset: 0, ...(scope && { scope }) };
  const { currentData, isFetching, error, refetch } = useGetNotificationsQuery(query, { skip: !signedIn });
  const [sendRead] = useMarkNotificationReadMutation();
  const [sendAllRead] = useMarkAllNotificationsReadMutation();
  const toast = useToast();

  // The bell says the same as the list.
  const dispatch = useLiveDispatch();
  useEffect(() => {
    if (currentData) dispatch(currentData.unreadCount > 0 ? markUserUnread() : clearUserUnread());
  }, [currentData, dispatch]);

  const tellFailure = (fallback: string) => (failure: unknown) =>
    toast.show(unwrapRtkError(failure) ?? fallback, 'error');
  return {
    items: currentData?.data ?? NOTHING,
    unreadCount: currentData?.unreadCount ?? 0,
    loading: isFetching,
    error: unwrapRtkError(error),
    refetch: () => {
      if (signedIn) void refetch(); // a skipped query has nothing to fetch again, and throws
    },
    markRead: (id: string) => void sendRead(id).unwrap().catch(tellFailure('Could not update notification')),
    markAllRead: () =>
      void sendAllRead(scope && { scope })
        .unwrap()
        .catch(tellFailure('Could not mark all as read')),
  };
}
