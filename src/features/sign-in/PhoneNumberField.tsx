/*
 * Draws a phone field whose flag and `+91` stand outside the text that is edited. The parent holds
 * the bare digits: they are formatted for display, and what the input reports is read back into
 * digits before it goes up. The frame shows the focus and a wrong beginning, which is also
 * explained below it.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { TextInput, View } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';
import { fontFamilies } from '@/theme/typography';
import { Box, Icon, Text } from '@/ui/primitives';

import { formatPhoneDisplay, hasInvalidMobileStart, readMobileDigits } from './mobileNumber';

/** Drawn, since many computers have no letters for flags. */
function IndianFlag() {
  // Three stripes of equal height with a ring laid over their centre. The ring's radius of 3 is
  // more than half its width of 5, which makes it round.
  const rs = useRs();
  return (
    <Box aria-hidden width={rs(24)} height={rs(17)} borderRadius="xs" overflow="hidden">
      {['#FF9933', '#FFFFFF', '#138808'].map((stripe) => (
        <View key={stripe} style={{ flex: 1, backgroundColor: stripe }} />
      ))}
      <Box
        position="absolute"
        top={0}
        bottom={0}
        left={0}
        right={0}
        alignItems="center"
        justifyContent="center"
      >
        <View
          style={{ width: rs(5), height: rs(5), borderRadius: rs(3), borderWidth: 1, borderColor: '#000080' }}
        />
      </Box>
    </Box>
  );
}

interface Props {
  /**
   * The value before formatting. `formatPhoneDisplay` shapes it anew on each render, so nothing
   * formatted should be stored in it.
   */
  digits: string;
  /**
   * Gets the outcome of `readMobileDigits`, not the raw text. The input is controlled, so the
   * parent has to hand the digits back or the typing will not show.
   */
  onChangeDigits: (digits: string) => void;
  /** The keyboard's "done". */
  onSubmit: () => void;
}

/** An Indian mobile number behind its fixed country code. */
export function PhoneNumberField({ digits, onChangeDigits, onSubmit }: Props) {
  const { t } = useTranslation();
  // `joinsLetters` matters while the field is empty: the placeholder then gets a letter spacing of
  // 0, as gaps would tear joined letters apart. With digits in the field the spacing is 0.5 in any
  // language.
  const { colors, joinsLetters } = useTheme();
  const rs = useRs();
  // Kept for the frame's colour alone, because the input's own outline has no width.
  const [focused, setFocused] = useState(false);
  // Worked out from the digits on each render, so the warning goes as soon as they are corrected.
  // It comes before the focus in the choice of border colour: a wrong start is red even while the
  // user types.
  const invalid = hasInvalidMobileStart(digits);

  // Text makes a round trip here: the digits are shown formatted, the edited text comes back with
  // that formatting in it, and `readMobileDigits` must take it off again. A change to either
  // function has to suit the other.
  return (
    <Box gap="space2">
      <Text variant="label">{t('auth.mobileNumberLabel')}</Text>
      <Box
        flexDirection="row"
        alignItems="center"
        gap="space2"
        height={rs(56)}
        borderWidth={1}
        borderRadius="md"
        borderColor={invalid ? 'no500' : focused ? 'borderFocus' : 'borderDefault'}
        backgroundColor="surfaceCard"
        style={{ paddingLeft: rs(14) }}
      >
        <IndianFlag />
        <Text variant="bodyStrong" fontVariant={['tabular-nums']}>
          +91
        </Text>
        <Icon name="chevDown" size={rs(14)} color="textSecondary" />
        <Box width={1} height={rs(20)} backgroundColor="borderDefault" />
        <TextInput
          aria-label={t('auth.mobileNumberLabel')}
          // No length limit: it would cut a pasted "+91 98765 43210" before its country code is taken off.
          value={formatPhoneDisplay(digits)}
          onChangeText={(text) => onChangeDigits(readMobileDigits(text))}
          onSubmitEditing={onSubmit}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          keyboardType="number-pad"
          autoComplete="tel"
          returnKeyType="done"
          placeholder={t('auth.phoneEnterPlaceholder')}
          placeholderTextColor={colors.textPlaceholder}
          style={{
            flex: 1,
            minWidth: 0,
            height: '100%',
            paddingVertical: 0,
            paddingHorizontal: rs(6),
            fontFamily: fontFamilies.semiBold,
            fontSize: rs(16),
            letterSpacing: joinsLetters && !digits ? 0 : 0.5, // an empty field shows words
            color: colors.textPrimary,
            outlineStyle: 'solid',
            outlineWidth: 0, // the frame shows the focus
          }}
        />
      </Box>
      {invalid && (
        <Text variant="caption" color="no500" accessibilityLiveRegion="polite">
          {t('auth.phoneInvalidStart')}
        </Text>
      )}
    </Box>
  );
}
