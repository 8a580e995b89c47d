/*
 * Shows the spendable balance and the amount on hold, with buttons for adding and withdrawing
 * money as far as the payments config enables them. Whether the amounts are hidden is the parent's
 * to hold; the eye button just reports the press. The large amount is fitted to its row: both the
 * row and the label report their widths after layout, and the font size follows from these and the
 * length of the text.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { type LayoutChangeEvent, Pressable } from 'react-native';

import { usePaymentsConfig, useWallet } from '@/api/useWallet';
import { useWalletSheet } from '@/features/wallet/sheet/useWalletSheet';
import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { Reach } from '@/ui/buttons/Reach';
import { fitFontSize } from '@/ui/fitFontSize';
import { Box, Card, Icon, Text } from '@/ui/primitives';

import { balanceText } from './balanceText';

interface Props {
  isHidden: boolean;
  onToggle: () => void;
}

/** What can be spent and what is on hold, and the ways to add and withdraw money. */
export function BalanceCard({ isHidden, onToggle }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { buyingPower, onHold } = useWallet();
  // Each flag governs its own button. With both off the whole row is left out, so the card keeps
  // no empty gap for it.
  const { depositsEnabled, withdrawalsEnabled } = usePaymentsConfig();
  const { openAddMoney, openWithdraw } = useWalletSheet();
  const half = { flex: 1, paddingHorizontal: 0 }; // a small phone has just room for large letters

  return (
    <Card gap="space3">
      <AvailableBalance
        text={isHidden ? '₹ ••••••' : balanceText(buyingPower)}
        isHidden={isHidden}
        onToggle={onToggle}
      />
      <Box flexDirection="row" justifyContent="space-between" gap="space3">
        <Text variant="label">{t('portfolio.onHold')}</Text>
        <Text variant="labelStrong" fontVariant={['tabular-nums']}>
          {balanceText(onHold, isHidden)}
        </Text>
      </Box>
      {(depositsEnabled || withdrawalsEnabled) && (
        <Box flexDirection="row" style={{ gap: rs(10) }}>
          {depositsEnabled && (
            <Button icon="plus" title={t('wallet.addMoney')} onPress={openAddMoney} style={half} />
          )}
          {withdrawalsEnabled && (
            <Button
              icon="arrowUpRt"
              variant="secondary"
              title={t('portfolio.withdraw')}
              onPress={openWithdraw}
              style={half}
            />
          )}
        </Box>
      )}
    </Card>
  );
}

/** The amount is as large as the room beside its label lets it be. */
function AvailableBalance({ text, isHidden, onToggle }: Props & { text: string }) {
  const { t } = useTranslation();
  const rs = useRs();
  // Zero means not measured yet. The amount is laid out but transparent until both widths are
  // known.
  const [rowWidth, setRowWidth] = useState(0);
  const [labelWidth, setLabelWidth] = useState(0);
  // Makes a layout handler for either setter, so the row and the label are measured in the same
  // way.
  const measure =
    (set: (width: number) => void) =>
    ({ nativeEvent }: LayoutChangeEvent) =>
      set(nativeEvent.layout.width);
  // The size goes by the number of characters, not their real widths, which tabular digits keep
  // even. The hidden text has 8 characters whatever the balance, so its size gives nothing away.
  // Where rs leaves numbers as they are, a label of 130 reserves 142, the 12 being the gap of the
  // row; change the two together.
  const fontSize = fitFontSize({
    chars: text.length,
    width: rowWidth,
    maxSize: rs(32),
    minSize: rs(14),
    charWidthEm: 0.6,
    reservedWidth: labelWidth + rs(12),
  });

  return (
    <Box
      flexDirection="row"
      alignItems="center"
      justifyContent="space-between"
      style={{ gap: rs(12) }}
      onLayout={measure(setRowWidth)}
    >
      <Box flexDirection="row" alignItems="center" gap="space2" onLayout={measure(setLabelWidth)}>
        <Text variant="label">{t('portfolio.availableBalance')}</Text>
        <Pressable
          role="button"
          aria-label={t('portfolio.availableBalance')}
          aria-expanded={!isHidden}
          hitSlop={10}
          onPress={onToggle}
        >
          <Reach />
          <Icon name={isHidden ? 'eyeOff' : 'eye'} size={rs(18)} color="textSecondary" />
        </Pressable>
      </Box>
      <Text
        variant="display"
        flex={1}
        textAlign="right"
        fontVariant={['tabular-nums']}
        fontSize={fontSize}
        lineHeight={rs(40)} // whatever the size: the keys below stay where they are
        numberOfLines={1}
        maxFontSizeMultiplier={1} // it has the size that fits
        opacity={rowWidth > 0 && labelWidth > 0 ? 1 : 0} // before, it would be cut
      >
        {text}
      </Text>
    </Box>
  );
}
