import { type ComponentProps, useEffect, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { useStableCallback } from '@/core/useStableCallback';
import { useRs, useTheme } from '@/theme/theme';
import { lockWhile } from '@/ui/inputs/formLock';
import { SheetTextInput } from '@/ui/inputs/SheetTextInput';
import { Box, Text } from '@/ui/primitives';

/** What the confirm button asks of a field: to take the text on screen, also while the field has the focus. */
export interface FieldHandle {
  /** The number taken, or null when the text is none. */
  commitLatest: () => number | null;
}

interface NumberFieldOptions {
  value: number;
  format: (value: number) => string;
  /** What the field keeps of a new text, seeing the text before it. */
  sanitize: (text: string, before: string) => string;
  /** The number that a text stands for, or null while it is none. */
  parse: (text: string) => number | null;
  /**
   * What the server calls the record that the number belongs to. A new number then waits until the field is left, or
   * taken away, and its text outlasts the answer to an earlier change.
   */
  savedAs?: string | null;
  /** The form is on its way: the text stays as it is sent. */
  isSending?: boolean;
  onChange: (value: number) => void;
  /** Told whether the text is no number. Left like that, the field shows the last one again. */
  onEmpty?: (isEmpty: boolean) => void;
}

/**
 * The text of a number field. What the user types stays as typed ("6." on the way to 6.25) until the field is left
 * or the number changes in another way.
 */
export function useNumberField({
  value,
  format,
  sanitize,
  parse,
  savedAs = null,
  isSending = false,
  onChange,
  onEmpty,
}: NumberFieldOptions) {
  const [typed, setTyped] = useState<{ text: string; value: number; savedAs: string | null } | null>(null);
  const whenLeft = savedAs !== null;
  const isKept = typed?.value === value || (whenLeft && typed?.savedAs === savedAs);
  const text = typed && isKept ? typed.text : format(value);

  const onChangeText = lockWhile(isSending)((next: string) => {
    const kept = sanitize(next, text);
    const parsed = parse(kept);
    onEmpty?.(parsed === null);
    const number = whenLeft ? null : parsed;
    setTyped({ text: kept, value: number ?? value, savedAs });
    if (number !== null && number !== value) onChange(number);
  });
  const commit = () => {
    setTyped(null);
    onEmpty?.(false);
    const number = parse(text);
    if (number !== null && number !== value) onChange(number);
    return number;
  };
  const commitLast = useStableCallback(() => {
    if (whenLeft || parse(text) === null) commit();
  });
  useEffect(() => () => commitLast(), [commitLast]);

  return { text, onChangeText, commit };
}

type InputProps = ComponentProps<typeof SheetTextInput>;

/** The input of every number in the sheet; its frame is the owner's. */
export function NumberInput({ style, ...rest }: InputProps) {
  const { colors } = useTheme();
  const rs = useRs();
  return (
    <SheetTextInput
      selectTextOnFocus
      returnKeyType="done"
      keyboardType="number-pad"
      placeholder="0"
      placeholderTextColor={colors.textPlaceholder}
      maxFontSizeMultiplier={1.3} // the frame has a fixed height
      {...rest}
      style={[
        {
          flex: 1,
          minWidth: 0,
          height: '100%',
          padding: 0,
          textAlign: 'right',
          textAlignVertical: 'center',
          fontFamily: 'Inter_700Bold',
          fontSize: rs(15),
          fontVariant: ['tabular-nums'],
          color: colors.textPrimary,
          outlineStyle: 'solid',
          outlineWidth: 0, // the frame shows the focus
        },
        style,
      ]}
    />
  );
}

interface BoxProps extends Omit<InputProps, 'style'> {
  /** Before the number, such as the currency's sign. */
  prefix?: string;
  style?: StyleProp<ViewStyle>;
}

/** A framed number. */
export function NumberBox({ prefix, onFocus, onBlur, style, ...input }: BoxProps) {
  const rs = useRs();
  const [focused, setFocused] = useState(false);
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      height={rs(40)}
      gap="space1"
      paddingHorizontal="space3"
      borderRadius="md"
      borderWidth={1}
      borderColor={focused ? 'borderFocus' : 'borderDefault'}
      backgroundColor="surfaceCard"
      style={style}
    >
      {prefix && (
        <Text variant="bodyStrong" fontFamily="Inter_700Bold" maxFontSizeMultiplier={1.3}>
          {prefix}
        </Text>
      )}
      <NumberInput
        {...input}
        onFocus={(event) => {
          setFocused(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          onBlur?.(event);
        }}
      />
    </Box>
  );
}
