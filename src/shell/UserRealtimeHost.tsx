import { useMaintenanceGate } from '@/core/maintenanceGate';
import { useIsAuthenticated } from '@/core/store/auth';
import { useUserLiveSubscription } from '@/realtime/userChannel';

/** Holds the account's live channel while there is an account and a server to talk to. */
export function UserRealtimeHost() {
  const isAuthenticated = useIsAuthenticated();
  const isClosed = useMaintenanceGate().active;
  useUserLiveSubscription({ enabled: isAuthenticated && !isClosed });
  return null;
}
