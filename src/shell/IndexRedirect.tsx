import { Redirect, useFocusEffect, useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';

import { useAuth } from '@/auth/AuthProvider';
import { useAppSurface } from '@/core/store/preferences';
import { type AppPath, FANTASY_HREF, HOME_HREF, homeTabHref, SIGN_IN_HREF } from '@/navigation/links';

import { consumePendingDeepLink, peekPendingDeepLink, setPendingDeepLink } from './pendingDeepLink';

/** The older form of links to a page of the home screen, "/?tab=cricket", which that screen reads itself. */
function useTabLink(): AppPath | null {
  const { tab } = useLocalSearchParams<{ tab?: string | string[] }>();
  const name = Array.isArray(tab) ? tab[0] : tab;
  return name ? homeTabHref(name) : null;
}

/** Where a user who comes to "/" belongs. */
export function IndexRedirect() {
  const { isAuthenticated } = useAuth();
  const surface = useAppSurface();
  const tabLink = useTabLink();
  // This may be drawn again before the way is taken, so the link is kept here and leaves its slot afterwards.
  const [link] = useState(peekPendingDeepLink);
  const followsLink = isAuthenticated && link !== null;
  const waitsForSignIn = !isAuthenticated && link === null ? tabLink : null;
  useEffect(() => {
    if (followsLink) consumePendingDeepLink();
    if (waitsForSignIn) setPendingDeepLink(waitsForSignIn);
  }, [followsLink, waitsForSignIn]);

  if (!isAuthenticated) return <Redirect href={SIGN_IN_HREF} />;
  if (followsLink) return <Redirect href={link} />;
  if (surface === 'fantasy') return <Redirect href={FANTASY_HREF} />;
  return <BackToHome href={tabLink ?? HOME_HREF} />;
}

/** To the home that is still open below, when there is one, and not to a second one above it. */
function BackToHome({ href }: { href: AppPath }) {
  const router = useRouter();
  useFocusEffect(useCallback(() => router.dismissTo(href), [router, href]));
  return null;
}
