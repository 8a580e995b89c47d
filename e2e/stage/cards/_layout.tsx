/*
 * Gives the screens of this folder the app's providers and a stack without headers.
 */
import { Stack } from 'expo-router';

import { Providers } from '@/shell/Providers';

export default function CardsLayout() {
  return (
    <Providers>
      <Stack screenOptions={{ headerShown: false }} />
    </Providers>
  );
}
