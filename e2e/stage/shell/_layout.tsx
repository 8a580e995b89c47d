/*
 * Puts a stack of screens without headers inside the app's `Providers`.
 */
import { Stack } from 'expo-router';

import { Providers } from '@/shell/Providers';

export default function ShellLayout() {
  return (
    <Providers>
      <Stack screenOptions={{ headerShown: false }} />
    </Providers>
  );
}
