import { Pressable, TextInput, type TextInputProps } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';
import { Box, Icon } from '@/ui/primitives';

interface Props extends Omit<TextInputProps, 'style'> {
  /** Only a field that can't be typed in is pressed as a whole. */
  onPress?: () => void;
}

/** A field for words to look for. */
export function SearchField({ editable = true, onPress, placeholder, ...input }: Props) {
  const rs = useRs();
  const { colors, layout, textVariants } = useTheme();
  const { fontFamily, fontSize } = textVariants.body; // a line height would cut tall letters off
  const field = (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space2"
      paddingHorizontal="space3"
      borderRadius="lg"
      backgroundColor="surfaceInput"
      style={{ minHeight: layout.exploreSearchBarHeight }}
    >
      <Icon name="search" size={rs(18)} color="textSecondary" />
      <TextInput
        aria-label={placeholder}
        returnKeyType="search"
        {...input}
        placeholder={placeholder}
        placeholderTextColor={colors.textPlaceholder}
        editable={editable}
        {...(!editable && { 'aria-hidden': true, focusable: false })}
        style={{
          flex: 1,
          minWidth: 0,
          minHeight: 44,
          paddingVertical: 0,
          fontFamily,
          fontSize,
          color: colors.textPrimary,
          pointerEvents: editable ? 'auto' : 'none',
          outlineStyle: 'solid',
          outlineWidth: 0, // hides the browser's own; the caret shows where one types
        }}
      />
    </Box>
  );
  if (editable || !onPress) return field;
  return (
    <Pressable accessibilityRole="search" aria-label={placeholder} onPress={onPress}>
      {field}
    </Pressable>
  );
}
