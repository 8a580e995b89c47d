import { type Href, Redirect } from 'expo-router';
import { useEffect, useState } from 'react';

import { useAuth } from '@/auth/AuthProvider';
import { useAppSurface } from '@/core/store/preferences';

import { consumePendingDeepLink, peekPendingDeepLink } from './pendingDeepLink';

/** Where a user who comes to "/" belongs. */
export function IndexRedirect() {
  const { isAuthenticated } = useAuth();
  const surface = useAppSurface();
  // This may be drawn again before the way is taken, so the link is kept here and leaves its slot afterwards.
  const [link] = useState(peekPendingDeepLink);
  const followsLink = isAuthenticated && link !== null;
  useEffect(() => {
    if (followsLink) consumePendingDeepLink();
  }, [followsLink]);

  if (!isAuthenticated) return <Redirect href="/(auth)/phone" />;
  if (followsLink) return <Redirect href={link as Href} />;
  return <Redirect href={surface === 'fantasy' ? ('/fantasy' as Href) : '/(tabs)/(explore)'} />;
}
