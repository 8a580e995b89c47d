import { Redirect, Stack } from 'expo-router';

import { useAuth } from '@/auth/AuthProvider';
import { isFantasyMockEnabled } from '@/core/store/preferences';
import { SIGN_IN_HREF, TABS_HREF } from '@/navigation/links';
import { useTheme } from '@/theme/theme';

import { FantasyJoinSheetHost } from '../join/FantasyJoinSheetHost';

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
      <FantasyJoinSheetHost />
    </>
  );
}
