import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard, Platform, StyleSheet, TextInput } from 'react-native';

import { Box, Text } from '../primitives';
import { digitsOf } from './typedNumber';

export interface OtpInputHandle {
  focusFirst: () => void;
  blur: () => void;
}

interface Props {
  length?: number;
  value?: string;
  onChange: (digits: string) => void;
  /** Told once each time the last digit arrives. */
  onFilled?: (digits: string) => void;
  error?: boolean;
  autoFocus?: boolean;
  /** For a PIN: no digit is shown, and none is offered to the system's autofill. */
  masked?: boolean;
  centered?: boolean;
  accessibilityLabel?: string;
  ref?: Ref<OtpInputHandle>;
}

const AUTO_FOCUS_DELAY_MS = 50; // a phone's screen that is still sliding in would swallow the keyboard
const focusesAtOnce = Platform.OS === 'web'; // or the page would lose a code that is pasted in that moment

/** The boxed digits of a one-time code or a PIN, typed into one hidden field that lies over all of them. */
export function OtpInput({
  length = 6,
  value = '',
  onChange,
  onFilled,
  error = false,
  autoFocus = false,
  masked = false,
  centered = false,
  accessibilityLabel,
  ref,
}: Props) {
  const { t } = useTranslation();
  const field = useRef<TextInput>(null);
  const shown = digitsOf(value).slice(0, length);
  const entered = useRef(shown); // ahead of `value` until the owner has passed the digits back
  const [fills, setFills] = useState(0);

  // Also after each full code: an owner that clears it at once, to ask for it again, leaves `shown` as it was.
  useEffect(() => {
    entered.current = shown;
  }, [shown, fills]);

  useEffect(() => {
    if (!autoFocus || focusesAtOnce) return;
    const timer = setTimeout(() => field.current?.focus(), AUTO_FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, [autoFocus]);

  const blur = () => {
    field.current?.blur();
    Keyboard.dismiss();
  };
  useImperativeHandle(ref, () => ({ focusFirst: () => field.current?.focus(), blur }), []);

  const type = (text: string) => {
    const digits = digitsOf(text).slice(0, length);
    const news = digits !== entered.current; // one digit too many leaves a full code as it was
    entered.current = digits;
    onChange(digits);
    if (!news || digits.length < length) return;
    blur();
    setFills(fills + 1);
    onFilled?.(digits);
  };

  return (
    <Box flexDirection="row" gap="space3" justifyContent={centered ? 'center' : 'flex-start'}>
      {Array.from({ length }, (_, at) => {
        const digit = shown[at];
        return (
          <Box
            key={at}
            testID="cell"
            aria-hidden
            flex={1}
            maxWidth={44}
            height={56}
            alignItems="center"
            justifyContent="center"
            borderRadius="md"
            borderWidth={error || digit ? 2 : 1.5}
            borderColor={error ? 'no500' : digit ? 'borderFocus' : 'borderDefault'}
            backgroundColor={error ? 'no50' : 'neutral100'}
          >
            <Text variant="otpDigit">{digit && masked ? '•' : digit}</Text>
          </Box>
        );
      })}
      <TextInput
        ref={field}
        aria-label={accessibilityLabel ?? t(masked ? 'auth.pinEnterTitle' : 'auth.pinCodeTitle')}
        autoFocus={autoFocus && focusesAtOnce}
        value={shown}
        onChangeText={type}
        keyboardType="number-pad"
        caretHidden
        secureTextEntry={masked}
        autoComplete={masked ? 'off' : 'one-time-code'}
        importantForAutofill={masked ? 'no' : 'yes'}
        style={styles.field}
      />
    </Box>
  );
}

const styles = StyleSheet.create({
  field: {
    ...StyleSheet.absoluteFill,
    opacity: 0.02, // an invisible field would get no touches
    outlineStyle: 'solid',
    outlineWidth: 0, // the browser's own would still shine through
    color: 'transparent',
    fontSize: 16, // below that, phone browsers zoom in
    letterSpacing: -9, // all digits lie at the left edge, so that every tap puts the caret behind them
  },
});
