import { useTranslation } from 'react-i18next';
import { Platform, Pressable } from 'react-native';

import { formatGrouped, formatWalletHeaderBalance, NO_FIGURE } from '@/market/money';
import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';

import { Box, LETTER_ROOM, Text } from '../primitives';

interface Props {
  /** Rupees; null while not known. */
  balance: number | null;
  /** In full, and not in the short form for large amounts. */
  exact?: boolean;
  /** Without it the pill only shows the amount. */
  onPress?: () => void;
  /** Colour values; the app's usual header has the ones that are missing. */
  backgroundColor?: string;
  borderColor?: string;
  rupeeColor?: ColorToken;
  amountColor?: ColorToken;
}

/** What the user can spend, at the top of a page; leads to the wallet. */
export function WalletPill({
  balance,
  exact = false,
  onPress,
  backgroundColor,
  borderColor,
  rupeeColor = 'secondary700',
  amountColor = 'textPrimary',
}: Props) {
  const { t } = useTranslation();
  const { colors, spacing } = useTheme();
  const rs = useRs();
  const inFull = balance === null ? NO_FIGURE : formatGrouped(balance);
  const amount = exact || balance === null ? inFull : formatWalletHeaderBalance(balance);
  // A button has no value in a browser, and text no name.
  const name =
    Platform.OS === 'web'
      ? onPress && { 'aria-label': `${t('nav.openWallet')} ₹${amount}` }
      : { 'aria-label': t('nav.openWallet'), 'aria-valuetext': `₹ ${inFull}` };
  return (
    <Pressable
      role={onPress ? 'button' : undefined}
      accessibilityRole={onPress ? undefined : 'text'}
      {...name}
      testID="wallet-pill"
      disabled={!onPress}
      hitSlop={4}
      onPress={onPress}
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: rs(6),
        paddingLeft: spacing.space2,
        paddingRight: rs(10),
        paddingVertical: rs(6),
        borderRadius: 999,
        borderWidth: 1,
        borderColor: borderColor ?? colors.borderDefault,
        backgroundColor: backgroundColor ?? colors.surfaceInput,
      }}
    >
      <Box
        alignItems="center"
        justifyContent="center"
        width={rs(22)}
        height={rs(22)}
        borderRadius="full"
        backgroundColor="secondary50"
      >
        <Text variant="note" color={rupeeColor} lineHeight={rs(14)}>
          ₹
        </Text>
      </Box>
      <Text
        variant="labelStrong"
        color={amountColor}
        fontVariant={['tabular-nums']}
        {...LETTER_ROOM}
        numberOfLines={1}
      >
        {amount}
      </Text>
    </Pressable>
  );
}
