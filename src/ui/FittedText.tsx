import { textRestyleFunctions } from '@shopify/restyle';
import { Platform, StyleSheet, Text, type TextProps } from 'react-native';

import { useTheme } from '@/theme/theme';

import { createThemedProps } from './createThemed';

/**
 * A browser takes the letters of Hindi and Gujarati from faces of its own, and must be told the weight that a family's
 * name stands for. A phone would look for another file of the family, and find none.
 */
const weightOf = (family?: string) =>
  Platform.OS === 'web' && family ? { fontWeight: /\d+/.exec(family)?.[0] as '400' | undefined } : null;

const useThemedProps = createThemedProps(textRestyleFunctions as never) as (props: TextProps) => TextProps;

/** React Native's text with token names for properties, fit for every language of the app. */
export function FittedText(given: TextProps) {
  const { style, ...props } = useThemedProps(given);
  const { joinsLetters } = useTheme();
  const { fontFamily, letterSpacing = 0 } = StyleSheet.flatten(style) ?? {};
  const spacing = joinsLetters && letterSpacing > 0 ? { letterSpacing: 0 } : null;
  return <Text {...props} style={[style, weightOf(fontFamily), spacing]} />;
}
