/*
 * Puts the identity-check screens in one stack, and sends users who aren't signed in to the
 * sign-in page instead.
 */
import { Redirect, Stack } from 'expo-router';

import { useIsAuthenticated } from '@/core/store/auth';
import { SIGN_IN_HREF } from '@/navigation/links';
import { useTheme } from '@/theme/theme';

export function KycLayout() {
  const { colors } = useTheme();
  // Follows `useTheme`, since a hook after this return would be skipped on some renders.
  if (!useIsAuthenticated()) return <Redirect href={SIGN_IN_HREF} />;
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        animation: 'slide_from_right',
        contentStyle: { backgroundColor: colors.surfacePage },
      }}
    />
  );
}
