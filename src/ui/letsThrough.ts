import { StyleSheet, type ViewStyle } from 'react-native';

const styles = StyleSheet.create({ letsThrough: { pointerEvents: 'box-none' } });

/** A touch beside what the view holds reaches what lies behind. Browsers ignore it in a style that is written in place. */
export const letsThrough: ViewStyle = styles.letsThrough;
