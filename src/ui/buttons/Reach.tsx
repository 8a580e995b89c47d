import { Platform, StyleSheet, View } from 'react-native';

const AROUND = StyleSheet.create({
  all: { position: 'absolute', top: -8, bottom: -8, left: -8, right: -8 },
});

/** Inside a small control: makes it large enough for a finger in browsers, which know no `hitSlop`. */
export const Reach = () => Platform.OS === 'web' && <View style={AROUND.all} />;
