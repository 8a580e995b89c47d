/*
 * Renders the routes below it inside the store, theme and safe-area providers, but only once
 * `initI18n` has resolved; until then it draws nothing, so no screen below mounts before the texts
 * are ready.
 */
import { Slot } from 'expo-router';
import { useEffect, useState } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

export default function PricesLayout() {
  const [ready, setReady] = useState(false);
  useEffect(() => {
    void initI18n().then(() => setReady(true));
  }, []);
  if (!ready) return null;
  return (
    <StoreProviders>
      <VelunThemeProvider>
        <SafeAreaProvider>
          <Slot />
        </SafeAreaProvider>
      </VelunThemeProvider>
    </StoreProviders>
  );
}
