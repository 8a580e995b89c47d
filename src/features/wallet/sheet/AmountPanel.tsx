/*
 * Shows an amount in large digits beside the rupee sign, with a row of chips that put a ready
 * amount in its place. It holds no amount of its own: the text comes in as `value`, and typing, a
 * chip and the loss of focus all answer through `onChange`, so the parent must pass the new text
 * back for anything to change. A press on the panel around the digits moves the focus into the
 * input through a ref.
 */
import { type ComponentRef, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { formatGrouped } from '@/market/money';
import { useRs, useTheme } from '@/theme/theme';
import { SheetTextInput } from '@/ui/inputs/SheetTextInput';
import { withoutPoint } from '@/ui/inputs/typedNumber';
import { Box, Text } from '@/ui/primitives';

import { PayChip } from './PayChip';

/** Of one digit, in parts of the letters' size. */
const DIGIT_WIDTH = 0.64;

interface Props {
  /**
   * Text and not a number: it may be empty or, while one types, end in a point, as "12." does.
   * Such a point goes through `withoutPoint` when the field loses the focus.
   */
  value: string;
  onChange: (text: string) => void;
  /**
   * A chip looks selected only when the text is exactly the number's own: 500 matches "500" but
   * not "500.00". The numbers are the chips' React keys too, so no two may be equal.
   */
  presets: readonly number[];
  /**
   * Chooses the keyboard only, with or without a decimal point. The text isn't filtered here, so a
   * pasted point still reaches `onChange`.
   */
  withPaise: boolean;
}

/** How much, in large figures; typed or taken from a few ready amounts. */
export function AmountPanel({ value, onChange, presets, withPaise }: Props) {
  const { t } = useTranslation();
  const { colors, spacing, textVariants } = useTheme();
  const rs = useRs();
  const input = useRef<ComponentRef<typeof SheetTextInput>>(null);
  // The input's width is worked out from this `fontSize`, so both must come from the same variant:
  // "2500" at 40 takes 4 × 40 × 0.64 = 102.4, plus rs(8). An empty field counts as one digit,
  // which leaves room for the placeholder.
  const { fontFamily, fontSize = 40, lineHeight = 44, letterSpacing } = textVariants.displayAmount;

  return (
    <Box gap="space3">
      <Pressable
        tabIndex={-1} // the input itself has the focus
        accessible={false}
        onPress={() => input.current?.focus()}
        style={{
          alignItems: 'center',
          gap: spacing.space1,
          paddingVertical: spacing.space4,
          borderRadius: rs(16),
          backgroundColor: colors.surfaceInput,
        }}
      >
        <Text variant="caption">{t('wallet.amount')}</Text>
        <Box flexDirection="row" alignItems="center" justifyContent="center" gap="space1">
          <Text variant="displayAmount" color="textSecondary" maxFontSizeMultiplier={1}>
            ₹
          </Text>
          <SheetTextInput
            ref={input}
            aria-label={t('wallet.amount')}
            value={value}
            onChangeText={onChange}
            onBlur={() => value.endsWith('.') && onChange(withoutPoint(value))}
            keyboardType={withPaise ? 'decimal-pad' : 'number-pad'}
            inputMode={withPaise ? 'decimal' : 'numeric'}
            selectTextOnFocus
            returnKeyType="done"
            autoComplete="off"
            importantForAutofill="no"
            placeholder="0"
            placeholderTextColor={colors.textPlaceholder}
            maxFontSizeMultiplier={1}
            style={{
              // As wide as its digits, so that the sign of the currency stands beside them.
              width: Math.max(1, value.length) * fontSize * DIGIT_WIDTH + rs(8),
              height: lineHeight + rs(8),
              padding: 0,
              fontFamily,
              fontSize,
              letterSpacing,
              fontVariant: ['tabular-nums'],
              color: colors.textPrimary,
              outlineStyle: 'solid',
              outlineWidth: 0, // the caret shows where one types
            }}
          />
        </Box>
      </Pressable>
      <Box flexDirection="row" flexWrap="wrap" style={{ gap: rs(6) }}>
        {presets.map((preset) => (
          <PayChip
            key={preset}
            label={`₹${formatGrouped(preset)}`}
            selected={value === String(preset)}
            onPress={() => onChange(String(preset))}
          />
        ))}
      </Box>
    </Box>
  );
}
