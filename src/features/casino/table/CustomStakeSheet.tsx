/*
 * Lets the user type a stake in whole rupees and hands it on only if it lies within the casino's
 * limits and isn't above a known balance. The typed text is the one piece of state; amount,
 * validity and error are worked out from it in every render. Saving and the close button both
 * dismiss the sheet through its ref, and the dismissal empties the field for the next opening.
 */
import { type RefObject, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { CASINO_STAKE_MAX, CASINO_STAKE_MIN } from '@/core/casinoStake';
import { rupeesToMinor } from '@/market/money';
import { Button } from '@/ui/buttons/Button';
import { TextField } from '@/ui/inputs/TextField';
import { wholeNumberText, withoutPoint } from '@/ui/inputs/typedNumber';
import { Box, Text } from '@/ui/primitives';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

/**
 * Fills in the limits in both the hint and the error, from the same constants that isValid checks.
 */
const BOUNDS = { min: CASINO_STAKE_MIN, max: CASINO_STAKE_MAX };

interface Props {
  /** Paise; null while it isn't known. */
  balanceMinor: number | null;
  onSave: (stake: number) => void;
  ref: RefObject<SheetHandle | null>;
}

/** Asks for an amount per trade that no chip has. */
export function CustomStakeSheet({ balanceMinor, onSave, ref }: Props) {
  const { t } = useTranslation();
  const [digits, setDigits] = useState('');
  // An empty field gives 0 here, which is why errorText looks at the text itself and stays silent
  // before anything is typed.
  const amount = Number(digits);
  const isValid = amount >= CASINO_STAKE_MIN && amount <= CASINO_STAKE_MAX;
  // The balance is in paise: 500 rupees become 50,000 and are too much for 40,000. An unknown
  // balance blocks nothing.
  const isOverBalance = isValid && balanceMinor !== null && rupeesToMinor(amount) > balanceMinor;
  const close = () => ref.current?.dismiss();

  const errorText = () => {
    if (digits === '') return null;
    if (!isValid) return t('casino.customStakeInvalid', BOUNDS);
    return isOverBalance ? t('casino.customStakeOverBalance') : null;
  };

  return (
    <VelunBottomSheetModal
      ref={ref}
      enableDynamicSizing
      onDismiss={() => setDigits('')}
      header={
        <SheetHeader
          title={t('casino.customStakeTitle')}
          onClose={close}
          closeAccessibilityLabel={t('trading.close')}
        />
      }
    >
      <Box gap="space3" paddingTop="space4">
        <Text variant="caption">{t('casino.customStakeHint', BOUNDS)}</Text>
        <TextField
          inSheet
          value={digits}
          onChangeText={(text) => setDigits(wholeNumberText(text))}
          onBlur={() => setDigits(withoutPoint)}
          error={errorText()}
          keyboardType="number-pad"
          placeholder={String(CASINO_STAKE_MIN)}
          accessibilityLabel={t('casino.customStakeTitle')}
        />
        <Button
          title={t('common.save')}
          disabled={!isValid || isOverBalance}
          onPress={() => {
            onSave(amount);
            close();
          }}
        />
      </Box>
    </VelunBottomSheetModal>
  );
}
