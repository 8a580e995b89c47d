import { Slot } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { ExploreScreen } from './ExploreScreen';

/** One screen behind all addresses of the tab, so that a change of chip changes no screen. */
export const ExploreLayout = () => (
  <View style={styles.tab}>
    <ExploreScreen />
    <View style={styles.outlet}>
      <Slot />
    </View>
  </View>
);

const styles = StyleSheet.create({ tab: { flex: 1 }, outlet: { display: 'none' } });
