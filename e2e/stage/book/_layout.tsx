/*
 * Runs the app's own navigation for this stage, with the user's live updates mounted beside it.
 */
import { Providers } from '@/shell/Providers';
import { RootNavigationHost } from '@/shell/RootNavigationHost';
import { UserRealtimeHost } from '@/shell/UserRealtimeHost';

export default function BookLayout() {
  return (
    <Providers>
      <UserRealtimeHost />
      <RootNavigationHost />
    </Providers>
  );
}
