import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useIsCovered } from './useSheetFocus';

/** The screens. Under an open sheet, a phone's reader must not find them. */
export const BehindSheets = ({ children }: { children: ReactNode }) => (
  <View
    role="main"
    importantForAccessibility={useIsCovered() ? 'no-hide-descendants' : 'auto'}
    style={styles.fill}
  >
    {children}
  </View>
);

const styles = StyleSheet.create({ fill: { flex: 1 } });
