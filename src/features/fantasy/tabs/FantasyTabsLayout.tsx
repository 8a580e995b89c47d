/*
 * Declares the area's tabs and puts `FantasyTabBar` in place of the navigator's own bar. The
 * screen names are what that bar searches for, so a renamed screen needs the same change there.
 */
import { Tabs } from 'expo-router/js-tabs';
import { Platform } from 'react-native';

import { useTheme } from '@/theme/theme';

import { FantasyTabBar } from './FantasyTabBar';

/** The five main screens of the area. */
export function FantasyTabsLayout() {
  const { colors } = useTheme();
  // On the web, going back retraces the visited tabs as a browser does; elsewhere it leads to the
  // first tab. `lazy` mounts a tab at its first visit.
  return (
    <Tabs
      backBehavior={Platform.OS === 'web' ? 'fullHistory' : 'firstRoute'}
      tabBar={(props) => <FantasyTabBar {...props} />}
      screenOptions={{
        headerShown: false,
        lazy: true,
        freezeOnBlur: true, // a hidden tab keeps its place but costs nothing
        sceneStyle: { backgroundColor: colors.surfacePage },
      }}
    >
      <Tabs.Screen name="index" options={{ title: 'Home' }} />
      <Tabs.Screen name="contests" options={{ title: 'My contests' }} />
      <Tabs.Screen name="leaderboard" options={{ title: 'Leaderboard' }} />
      <Tabs.Screen name="account" options={{ title: 'Account' }} />
      <Tabs.Screen name="more" options={{ title: 'More' }} />
    </Tabs>
  );
}
