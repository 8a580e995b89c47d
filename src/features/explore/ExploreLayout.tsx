/*
 * Keeps a single `ExploreScreen` mounted beside the router's outlet and tells it the current
 * address through a context.
 */
import { Navigator, Slot } from 'expo-router';
import { type ReactNode, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { ExploreAddressContext } from '@/features/topics/exploreAddress';

import { ExploreScreen } from './ExploreScreen';

/** One screen behind all addresses of the tab, so that a change of chip changes no screen. */
export const ExploreLayout = () => (
  <Navigator>
    <View style={styles.tab}>
      <WithAddress>
        <ExploreScreen />
      </WithAddress>
      <View style={styles.outlet}>
        <Slot />
      </View>
    </View>
  </Navigator>
);

function WithAddress({ children }: { children: ReactNode }) {
  const { state } = Navigator.useContext();
  const route = state.routes[state.index];
  // For `/cricket` the route is `[category]` with `cricket` among its params; without a route the
  // address is that of `index`. It is rebuilt only when the route changes, so other draws don't
  // wake its readers.
  const address = useMemo(
    () => ({ segments: ['(tabs)', '(explore)', route?.name ?? 'index'], params: { ...route?.params } }),
    [route],
  );
  return <ExploreAddressContext value={address}>{children}</ExploreAddressContext>;
}

/**
 * The outlet stays mounted for the router but takes no room.
 */
const styles = StyleSheet.create({ tab: { flex: 1 }, outlet: { display: 'none' } });
