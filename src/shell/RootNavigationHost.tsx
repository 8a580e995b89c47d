import { Stack, useNavigationContainerRef } from 'expo-router';
import { type ComponentProps, useEffect } from 'react';
import { Linking } from 'react-native';

import { useIsAuthenticated } from '@/core/store/auth';
import { provideSight } from '@/core/useAskLater';
import { noteFirstPage } from '@/navigation/noteFirstPage';
import { openInRunningApp } from '@/navigation/openInRunningApp';
import { closeSheets } from '@/navigation/openScreen';
import { useSight } from '@/navigation/useInFront';
import { useTheme } from '@/theme/theme';
import { followScreens } from '@/ui/doubleTap';
import { Box } from '@/ui/primitives';

import { AppAlertHost } from './AppAlertHost';
import { LateSheetHosts } from './LateSheetHosts';
import { RiskActiveBanner } from './RiskActiveBanner';
import { hideNativeSplash } from './splash/nativeSplash';

provideSight(useSight);

type Options = Exclude<
  ComponentProps<typeof Stack>['screenOptions'],
  ((...args: never) => unknown) | undefined
>;

/** Screens that do not slide in from the right. */
const TRANSITIONS: Record<string, Options['animation']> = {
  '(auth)': 'fade',
  wallet: 'none', // a sheet opens there at once
};

/** The screens, and above them the sheets and dialogs that open over any of them. */
export function RootNavigationHost() {
  const { colors } = useTheme();
  useEffect(hideNativeSplash, []);
  const container = useNavigationContainerRef();
  useEffect(() => openInRunningApp(container), [container]);
  useEffect(() => {
    followScreens(() => (container.getCurrentRoute() as { key: string } | undefined)?.key);
  }, [container]);
  useEffect(() => noteFirstPage(container), [container]);

  const isAuthenticated = useIsAuthenticated();
  useEffect(() => {
    if (!isAuthenticated) closeSheets(); // they hold an order or a payment of the user who has left
  }, [isAuthenticated]);
  useEffect(() => {
    const links = Linking.addEventListener('url', closeSheets); // the router opens their screens
    return () => links.remove();
  }, []);

  return (
    <Box flex={1} backgroundColor="surfacePage">
      <Stack
        screenOptions={({ route }) => ({
          headerShown: false,
          animation: TRANSITIONS[route.name] ?? 'slide_from_right',
          contentStyle: { backgroundColor: colors.surfacePage },
        })}
      >
        {/* The first one named is where the app starts without a link. */}
        <Stack.Screen name="index" />
      </Stack>
      <RiskActiveBanner />
      <LateSheetHosts />
      <AppAlertHost />
    </Box>
  );
}
