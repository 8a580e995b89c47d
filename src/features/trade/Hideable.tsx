import type { ReactNode } from 'react';
import { View } from 'react-native';

/**
 * What one tap shows and the next one hides. It stays drawn: a new field takes a cheap phone longer than the tenth of a
 * second after which a tap feels unheard.
 */
export const Hideable = ({ hidden, children }: { hidden: boolean; children: ReactNode }) => (
  // Collapsed, it would exist only while hidden, and the phone would move all its children with each tap.
  <View collapsable={false} style={{ display: hidden ? 'none' : 'flex' }}>
    {children}
  </View>
);
