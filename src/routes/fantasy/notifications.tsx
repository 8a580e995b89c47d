/*
 * Shows the shared notifications screen, limited by its fantasy scope.
 */
import { NotificationsScreen } from '@/features/notifications/NotificationsScreen';

export default function FantasyNotificationsRoute() {
  return <NotificationsScreen scope="fantasy" />;
}
