/*
 * Shows the spendable and the held amount, both passed through one formatter that can mask them,
 * with a button for each payment direction that is enabled. AvailableBalance gets a finished
 * string and the toggle; it measures its row and label and picks a font size from the room that is
 * left. The hidden state lives in BalanceCard, so one press masks both amounts.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { type LayoutChangeEvent, Pressable } from 'react-native';

import { usePaymentsConfig, useWallet } from '@/api/useWallet';
import { formatInrAmount, NO_FIGURE } from '@/market/money';
import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { Reach } from '@/ui/buttons/Reach';
import { Box, Card, Icon, Text } from '@/ui/primitives';

import { useWalletSheet } from '../sheet/useWalletSheet';

/** What can be spent and what is on hold, and the ways to add and withdraw money. */
export function BalanceCard() {
  const { t } = useTranslation();
  const rs = useRs();
  const { buyingPower, onHold } = useWallet();
  const { depositsEnabled, withdrawalsEnabled } = usePaymentsConfig();
  const { openAddMoney, openWithdraw } = useWalletSheet();
  // Kept in this component only, so a fresh mount shows the amounts again.
  const [isHidden, setIsHidden] = useState(false);
  // The mask is tested first, so a hidden amount looks the same whether it is known or not. An
  // unknown amount is null and shows NO_FIGURE, while 0 is formatted as a real balance.
  const money = (amount: number | null, mask: string) => {
    if (isHidden) return `₹ ${mask}`;
    return amount === null ? NO_FIGURE : formatInrAmount(amount);
  };

  return (
    <Card gap="space3">
      <AvailableBalance
        text={money(buyingPower, '••••••')}
        isHidden={isHidden}
        onToggle={() => setIsHidden(!isHidden)}
      />
      <Box flexDirection="row" justifyContent="space-between" gap="space3">
        <Text variant="label">{t('portfolio.onHold')}</Text>
        <Text variant="labelStrong" fontVariant={['tabular-nums']}>
          {money(onHold, '••••')}
        </Text>
      </Box>
      {(depositsEnabled || withdrawalsEnabled) && (
        <Box flexDirection="row" style={{ gap: rs(10) }}>
          {depositsEnabled && (
            <Button icon="plus" title={t('wallet.addMoney')} onPress={openAddMoney} style={{ flex: 1 }} />
          )}
          {withdrawalsEnabled && (
            <Button
              icon="arrowUpRt"
              variant="secondary"
              title={t('portfolio.withdraw')}
              onPress={openWithdraw}
              style={{ flex: 1 }}
            />
          )}
        </Box>
      )}
    </Card>
  );
}

const LARGEST = 32;
/**
 * Text that is still too wide at this size is cut by numberOfLines.
 */
const SMALLEST = 20;
/** Of one figure, in parts of the letters' size. */
const FIGURE_WIDTH = 0.6;

interface AvailableBalanceProps {
  text: string;
  isHidden: boolean;
  onToggle: () => void;
}

/** The amount is as large as the room beside its label lets it be. */
function AvailableBalance({ text, isHidden, onToggle }: AvailableBalanceProps) {
  const { t } = useTranslation();
  const rs = useRs();
  const [rowWidth, setRowWidth] = useState(0);
  const [labelWidth, setLabelWidth] = useState(0);
  const measure =
    (set: (width: number) => void) =>
    ({ nativeEvent }: LayoutChangeEvent) =>
      set(nativeEvent.layout.width);
  // The 12 here has to match the gap in the row's style.
  const room = rowWidth - labelWidth - rs(12);
  // Until the row is measured its width is 0 and the room negative, which would start the text at
  // SMALLEST; Infinity starts it at LARGEST instead. With rs leaving sizes as they are, a row of
  // 320 and a label of 120 leave 188: 10 characters fit at 31.3, 14 at 22.4, and 20 would need
  // 15.7, so SMALLEST holds.
  const fitting = rowWidth > 0 ? room / (text.length * FIGURE_WIDTH) : Infinity;
  const fontSize = Math.max(rs(SMALLEST), Math.min(rs(LARGEST), fitting));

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
        lineHeight={Math.round(fontSize * 1.25)}
        numberOfLines={1}
      >
        {text}
      </Text>
    </Box>
  );
}
