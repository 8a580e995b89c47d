import { Redirect } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { Platform } from 'react-native';

import { useAuth } from '@/auth/AuthProvider';
import { useAppSurface } from '@/core/store/preferences';
import { FANTASY_HREF, SIGN_IN_HREF } from '@/navigation/links';
import { useTheme } from '@/theme/theme';

import { TabsTabBar } from './TabsTabBar';

/** The five main screens, for whoever is signed in. */
export function TabsLayout() {
  const { colors } = useTheme();
  const { isReady, isAuthenticated } = useAuth();
  const surface = useAppSurface();
  if (!isReady) return null;
  if (!isAuthenticated) return <Redirect href={SIGN_IN_HREF} />;
  if (surface === 'fantasy') return <Redirect href={FANTASY_HREF} />;

  return (
    <Tabs
      // A browser goes back through the tabs as they were opened; with less it could be led out of the app.
      backBehavior={Platform.OS === 'web' ? 'fullHistory' : 'firstRoute'}
      tabBar={(props) => <TabsTabBar {...props} />}
      screenOptions={{
        headerShown: false,
        lazy: true,
        freezeOnBlur: true, // a hidden tab keeps its place but costs nothing
        sceneStyle: { backgroundColor: colors.surfacePage },
      }}
    >
      <Tabs.Screen name="(explore)" options={{ title: 'Explore' }} />
      <Tabs.Screen name="leaderboard" options={{ title: 'Leaderboard' }} />
      <Tabs.Screen name="tavelle" options={{ title: 'Tavelle' }} />
      <Tabs.Screen name="portfolio" options={{ title: 'Portfolio' }} />
      <Tabs.Screen name="profile" options={{ title: 'Me' }} />
    </Tabs>
  );
}
