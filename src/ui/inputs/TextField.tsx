import { type RefCallback, useId } from 'react';
import { type StyleProp, TextInput, type TextInputProps, type TextStyle } from 'react-native';

import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';

import { Box, Text } from '../primitives';
import { SheetTextInput } from './SheetTextInput';

interface Props extends Omit<TextInputProps, 'style'> {
  label?: string;
  error?: string | null;
  /** Set inside a bottom sheet, which then makes room for the keyboard. */
  inSheet?: boolean;
  borderColor?: ColorToken;
  ref?: RefCallback<TextInput | undefined>;
  style?: StyleProp<TextStyle>;
}

/** The labelled text field of forms. */
export function TextField({
  label,
  error,
  editable = true,
  inSheet = false,
  borderColor = 'borderDefault',
  accessibilityLabel = label,
  style,
  ...rest
}: Props) {
  const { colors, spacing, textVariants } = useTheme();
  const rs = useRs();
  const errorId = useId();
  const { fontFamily, fontWeight, fontSize } = textVariants.body; // a line height would cut tall letters off
  const Input = inSheet ? SheetTextInput : TextInput;

  return (
    <Box style={{ gap: rs(spacing.space2) }}>
      {label && <Text variant="label">{label}</Text>}
      <Box
        borderWidth={1.5}
        borderRadius="md"
        borderColor={error ? 'no500' : editable ? borderColor : 'neutral300'}
        backgroundColor={editable ? 'surfaceCard' : 'surfaceInput'}
      >
        <Input
          aria-label={accessibilityLabel}
          placeholderTextColor={colors.textPlaceholder}
          {...rest}
          {...(error && { 'aria-invalid': true, 'aria-describedby': errorId, accessibilityHint: error })}
          editable={editable}
          style={[
            {
              fontFamily,
              fontWeight,
              fontSize,
              textAlignVertical: 'center',
              outlineStyle: 'solid',
              outlineWidth: 0, // hides the browser's own; the caret shows where one types
              color: editable ? colors.textPrimary : colors.textPlaceholder,
              // The field's inner space belongs to the input, so that a tap anywhere in the field reaches it.
              paddingHorizontal: spacing.space3,
              paddingVertical: spacing.space3 + rs(2),
            },
            style,
          ]}
        />
      </Box>
      {error && (
        <Text nativeID={errorId} variant="caption" color="no500" accessibilityLiveRegion="polite">
          {error}
        </Text>
      )}
    </Box>
  );
}
