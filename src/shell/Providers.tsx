/*
 * Nests the contexts that the app's screens rely on, from the store outside to the bottom sheets
 * inside. A provider can use only what stands around it, so the order matters: the theme can read
 * the store, and the session can show toasts, but the session can't take texts from the language
 * provider, which is further in. The sheets' provider is innermost, within the gesture root that
 * they need, and what opens there finds all the other contexts.
 */
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { I18nProvider } from '@/api/appLanguage';
import { AuthProvider } from '@/auth/AuthProvider';
import { PersistenceGate } from '@/core/store/PersistenceGate';
import { StoreProviders } from '@/core/store/StoreProviders';
import { UserApiProvider } from '@/core/userApiProvider';
import { useIsDarkAppearance } from '@/theme/theme';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';
import { ToastProvider } from '@/ui/feedback/ToastProvider';

import { doubleTapGuard } from './doubleTapGuard';
import { installGlobalWebStyles } from './installGlobalWebStyles';
import { WebCenteredShell } from './WebCenteredShell';

// Runs once on import, so the styles are in place before the first render, in a test too.
installGlobalWebStyles();

/**
 * A component of its own, so that its hook runs below the store and the theme. Called in Providers
 * itself, it would run outside both.
 */
const RootStatusBar = () => <StatusBar style={useIsDarkAppearance() ? 'light' : 'dark'} />;

/** Everything that a screen finds around it, in the app, on a development page or in a test. */
export function Providers({ children }: { children: ReactNode }) {
  return (
    <View style={styles.root} {...doubleTapGuard}>
      <StoreProviders>
        <PersistenceGate>
          <VelunThemeProvider>
            <WebCenteredShell>
              <GestureHandlerRootView style={styles.fill}>
                <SafeAreaProvider>
                  <RootStatusBar />
                  <ToastProvider>
                    {/* Restores the session while the texts are still loading. */}
                    <AuthProvider>
                      <UserApiProvider>
                        <I18nProvider>
                          <BottomSheetModalProvider>{children}</BottomSheetModalProvider>
                        </I18nProvider>
                      </UserApiProvider>
                    </AuthProvider>
                  </ToastProvider>
                </SafeAreaProvider>
              </GestureHandlerRootView>
            </WebCenteredShell>
          </VelunThemeProvider>
        </PersistenceGate>
      </StoreProviders>
    </View>
  );
}

/**
 * The root view lies outside the theme provider, hence a fixed colour and not one of the theme's.
 */
const styles = StyleSheet.create({
  root: { flex: 1, backgroundColor: '#FFFFFF' }, // until the theme draws
  fill: { flex: 1 },
});
