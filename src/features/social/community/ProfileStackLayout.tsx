/*
 * Sets one look for the profile screens' stack: no header, a slide from the right, and the themed
 * page background behind them.
 */
import { Stack } from 'expo-router';

import { useTheme } from '@/theme/theme';

/** Everything below "/profile". */
export function ProfileStackLayout() {
  const { colors } = useTheme();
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
