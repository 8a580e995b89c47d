import { StyleSheet, View } from 'react-native';

import { useDoubleTapPast } from '../useDoubleTapPast';

/**
 * Lies over what a dialog holds until it can have been seen: a press was aimed at what lay there before. Not `pointerEvents`
 * around it all: parts of a dialog may set their own.
 */
export const DialogShield = ({ open }: { open: boolean }) =>
  // Without anything to draw, a phone would leave it out.
  !useDoubleTapPast(open) && <View collapsable={false} style={StyleSheet.absoluteFill} />;
