import { Redirect, Stack } from 'expo-router';
import { Suspense } from 'react';

import { useAuth } from '@/auth/AuthProvider';
import { lateComponent } from '@/core/lateComponent';
import { isFantasyMockEnabled } from '@/core/store/preferences';
import { SIGN_IN_HREF, TABS_HREF } from '@/navigation/links';
import { useTheme } from '@/theme/theme';

// The router fetches every layout with the first page: what else belongs to the area must not come along.
const FantasyJoinSheetHost = lateComponent(
  async () => (await import('../join/FantasyJoinSheetHost')).FantasyJoinSheetHost,
);

/** The gate of the fantasy area, and all its screens. */
export function FantasyLayout() {
  const { colors } = useTheme();
  const { isReady, isAuthenticated } = useAuth();
  if (!isReady) return null;
  if (!isAuthenticated) return <Redirect href={SIGN_IN_HREF} />;
  if (!isFantasyMockEnabled()) return <Redirect href={TABS_HREF} />;
  return (
    <>
      <Stack
        screenOptions={{
          headerShown: false,
          animation: 'slide_from_right',
          contentStyle: { backgroundColor: colors.surfacePage },
        }}
      />
      <Suspense>
        <FantasyJoinSheetHost />
      </Suspense>
    </>
  );
}
