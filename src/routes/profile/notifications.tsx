/*
 * Shows the notifications screen without a scope, unlike the fantasy route.
 */
import { NotificationsScreen } from '@/features/notifications/NotificationsScreen';

export default function NotificationsRoute() {
  return <NotificationsScreen />;
}
