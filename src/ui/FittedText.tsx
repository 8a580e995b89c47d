import { Platform, StyleSheet, Text, type TextProps } from 'react-native';

import { useTheme } from '@/theme/theme';

/**
 * A browser takes the letters of Hindi and Gujarati from faces of its own, and must be told the weight that a family's
 * name stands for. A phone would look for another file of the family, and find none.
 */
const weightOf = (family?: string) =>
  Platform.OS === 'web' && family ? { fontWeight: /\d+/.exec(family)?.[0] as '400' | undefined } : null;

/** React Native's text, fit for every language of the app. */
export function FittedText({ style, ...props }: TextProps) {
  const { joinsLetters } = useTheme();
  const { fontFamily, letterSpacing = 0 } = StyleSheet.flatten(style) ?? {};
  const spacing = joinsLetters && letterSpacing > 0 ? { letterSpacing: 0 } : null;
  return <Text {...props} style={[style, weightOf(fontFamily), spacing]} />;
}
