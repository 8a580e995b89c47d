/*
 * Covers its parent's whole area with a sheet's children, while touches beside them pass through
 * to what lies beneath.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

export const SHEET_LAYER = 'sheet-layer';

/** A sheet with its backdrop. */
export const SheetLayer = ({ children }: { children?: ReactNode }) => (
  <View testID={SHEET_LAYER} style={styles.layer}>
    {children}
  </View>
);

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' } });
