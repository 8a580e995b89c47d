/*
 * Runs the live pages inside the app's providers, beside the hosts for network, the user's
 * realtime channel and navigation.
 */
import { NetworkHost } from '@/shell/NetworkHost';
import { Providers } from '@/shell/Providers';
import { RootNavigationHost } from '@/shell/RootNavigationHost';
import { UserRealtimeHost } from '@/shell/UserRealtimeHost';

export default function LiveLayout() {
  return (
    <Providers>
      <NetworkHost />
      <UserRealtimeHost />
      <RootNavigationHost />
    </Providers>
  );
}
