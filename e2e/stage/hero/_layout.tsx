/*
 * Gives the hero page the app's providers, a stack without headers and the alert host.
 */
import { Stack } from 'expo-router';

import { AppAlertHost } from '@/shell/AppAlertHost';
import { Providers } from '@/shell/Providers';

export default function HeroLayout() {
  return (
    <Providers>
      <Stack screenOptions={{ headerShown: false }} />
      <AppAlertHost />
    </Providers>
  );
}
