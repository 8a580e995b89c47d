/*
 * Explains with fixed sums how bonus money fares in a trade that is won. The amounts at the top
 * feed each figure on the sheet, so the stake, the credit and the expired bonus agree with one
 * another. The sheet first lists what the investment is made of, then what is credited and what
 * expires. The parent opens it through the ref.
 */
import type { ReactNode, Ref } from 'react';
import { useTranslation } from 'react-i18next';

import type { ColorToken } from '@/theme/palette';
import { useLayoutDimensions } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

/** Rupees of the example. */
const DEPOSIT = 50;
const WINNINGS = 20;
/**
 * Part of the stake but not of the credit: 50 + 20 + 30 = 100 rupees go in, and these 30 appear at
 * the end as expired.
 */
const BONUS = 30;
/**
 * Comes on top of the user's own money: 50 + 20 + 45 = 115 rupees are credited. The caption below
 * that sum spells out the same three amounts, so a change to the formula has to be made in both
 * places.
 */
const NET_PROFIT = 45;

interface Props {
  onClose: () => void;
  ref?: Ref<SheetHandle>;
}

/** What becomes of bonus money in a trade, by an example. */
export function BonusUsageSheet({ onClose, ref }: Props) {
  const { t } = useTranslation();
  // Caps the sheet, which otherwise grows with its content, at 88 percent of the height: 704 of
  // 800.
  const { height } = useLayoutDimensions();
  // The wording around the number comes from the translations, so amounts inside sentences and
  // those standing alone look the same.
  const rupees = (amount: number) => t('wallet.bonusExampleAmount', { amount });
  return (
    <VelunBottomSheetModal
      ref={ref}
      enableDynamicSizing
      textOnly
      maxDynamicContentSize={height * 0.88}
      header={
        <SheetHeader
          title={t('wallet.bonusExampleTitle')}
          onClose={onClose}
          closeAccessibilityLabel={t('trading.close')}
        />
      }
    >
      <Box gap="space3" paddingTop="space4">
        <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space3">
          <Text variant="bodyStrong" color="textPrimary" flexShrink={1}>
            {t('wallet.bonusExampleInvestment', { amount: rupees(DEPOSIT + WINNINGS + BONUS) })}
          </Text>
          <Box
            paddingVertical="space1"
            paddingHorizontal="space2"
            borderRadius="full"
            backgroundColor="yes50"
          >
            <Text variant="captionStrong" color="yes700">
              {t('wallet.bonusExampleTradeWon')}
            </Text>
          </Box>
        </Box>
        <Framed>
          <Line label={t('wallet.bonusExampleWallet')} value={t('wallet.bonusExampleAmountLabel')} isHead />
          <Divider />
          <Line label={t('wallet.bonusExampleDeposit')} value={rupees(DEPOSIT)} />
          <Line label={t('wallet.bonusExampleWinnings')} value={rupees(WINNINGS)} />
          <Line label={t('wallet.bonusExampleBonus')} value={rupees(BONUS)} />
        </Framed>
        <Text variant="bodySm">{t('wallet.bonusExampleNetProfit', { amount: rupees(NET_PROFIT) })}</Text>
        <Framed>
          <Text variant="label">{t('wallet.bonusExampleCredit')}</Text>
          <Text variant="displayAmount" color="yes700" fontVariant={['tabular-nums']}>
            {rupees(DEPOSIT + WINNINGS + NET_PROFIT)}
          </Text>
          <Text variant="caption" fontVariant={['tabular-nums']}>
            {[DEPOSIT, WINNINGS, NET_PROFIT].map(rupees).join(' + ')}
          </Text>
          <Divider />
          <Line label={t('wallet.bonusExampleExpired')} value={rupees(BONUS)} valueColor="no700" />
        </Framed>
        <Text variant="note">{t('wallet.bonusExampleFootnote')}</Text>
      </Box>
    </VelunBottomSheetModal>
  );
}

/**
 * Sets a group of lines apart; the sheet uses it once for the investment and once for the outcome.
 */
const Framed = ({ children }: { children: ReactNode }) => (
  <Box
    gap="space2"
    padding="space3"
    borderWidth={1}
    borderColor="borderDefault"
    borderRadius="lg"
    backgroundColor="surfaceInput"
  >
    {children}
  </Box>
);

/**
 * Has no width of its own and stretches across the column it stands in.
 */
const Divider = () => <Box height={1} backgroundColor="surfaceDivider" />;

interface LineProps {
  label: string;
  value: string;
  /**
   * Has no effect on a head line, whose value is drawn in the secondary colour.
   */
  valueColor?: ColorToken;
  isHead?: boolean;
}

/**
 * The label may shrink and wrap, so a long translation gives way before the amount does.
 */
const Line = ({ label, value, valueColor = 'textPrimary', isHead = false }: LineProps) => (
  <Box flexDirection="row" justifyContent="space-between" gap="space3">
    <Text variant={isHead ? 'caption' : 'label'} flexShrink={1}>
      {label}
    </Text>
    <Text
      variant={isHead ? 'caption' : 'labelStrong'}
      color={isHead ? 'textSecondary' : valueColor}
      fontVariant={['tabular-nums']}
    >
      {value}
    </Text>
  </Box>
);
