import { useEffect } from 'react';

import { type InboxNotification, notificationsApi, type NotificationScope } from '@/api/notifications';
import { useServerChange } from '@/api/useServerChange';
import { useSignedInRead } from '@/api/useSignedInRead';
import { useToast } from '@/core/show';
import { useLiveDispatch } from '@/core/store';
import { clearUserUnread, markUserUnread } from '@/core/store/live';

const NOTHING: InboxNotification[] = [];
const { getNotifications, markNotificationRead, markAllNotificationsRead } = notificationsApi.endpoints;

/** The newest entries of an inbox, and the marks that the user sets on them. */
export function useNotifications(limit = 50, scope?: NotificationScope) {
  const query = { limit, offset: 0, ...(scope && { scope }) };
  const { data: page, fetching, error, refetch } = useSignedInRead(getNotifications, query);
  const one = useServerChange(markNotificationRead);
  const all = useServerChange(markAllNotificationsRead);
  const toast = useToast();
  const onError = (refusal: unknown) => toast.show(refusal, 'error');

  // The bell says the same as the list. Contests have an inbox and a bell of their own.
  const dispatch = useLiveDispatch();
  const hasBell = scope !== 'fantasy';
  useEffect(() => {
    if (page && hasBell) dispatch(page.unreadCount > 0 ? markUserUnread() : clearUserUnread());
  }, [page, hasBell, dispatch]);

  return {
    items: page?.data ?? NOTHING,
    unreadCount: page?.unreadCount ?? 0,
    loading: fetching,
    error,
    refetch,
    markRead: (id: string) => one.mutate(id, { onError }),
    markAllRead: () => all.mutate(scope && { scope }, { onError }),
  };
}
