import { type NotificationsPage, notificationsApi } from '@/api/notifications';
import { useSignedInPick } from '@/api/useSignedInRead';

const NEWEST = { limit: 1, offset: 0, scope: 'fantasy' } as const;
const hasUnread = (page: NotificationsPage | undefined) => (page?.unreadCount ?? 0) > 0;

/** Whether the inbox of the fantasy area holds anything new. */
export const useFantasyUnreadBadge = (): boolean =>
  useSignedInPick(notificationsApi.endpoints.getNotifications, NEWEST, hasUnread);
