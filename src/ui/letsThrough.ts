import { StyleSheet } from 'react-native';

/** A touch beside what the view holds reaches what lies behind. Browsers ignore it in a style that is written in place. */
export const { letsThrough } = StyleSheet.create({ letsThrough: { pointerEvents: 'box-none' } });
