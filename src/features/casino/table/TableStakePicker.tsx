/*
 * Lets the user choose what one tap on a bet key spends, from ready amounts or an amount of their
 * own. The stake is held by the caller: a ready chip reports its amount through onStakeChange,
 * while the custom chip only asks for the entry to be opened. Which chip is selected is worked out
 * from the stake at each render, so there is no second state to keep in step.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';

import { CASINO_STAKES } from '@/core/casinoStake';
import { rupeesToMinor } from '@/market/money';
import { useRs, useTheme } from '@/theme/theme';
import { pressedState } from '@/ui/buttons/pressedState';
import { Box } from '@/ui/primitives';

import { FitLine } from './FitLine';
import { TableStepTitle } from './TableStepTitle';

interface Props {
  /** Rupees. */
  stake: number;
  /**
   * Called with rupees, and only by the ready chips.
   */
  onStakeChange: (stake: number) => void;
  /** Without it there are only the ready amounts. */
  onCustomPress?: () => void;
  /** Paise; null while it isn't known. */
  balanceMinor: number | null;
  /**
   * Drops the line about tapping to bet: spreading false passes no hint at all.
   */
  hideHint?: boolean;
}

/** What a tap on a key spends. */
export function TableStakePicker({
  stake,
  onStakeChange,
  onCustomPress,
  balanceMinor,
  hideHint = false,
}: Props) {
  const { t } = useTranslation();
  // Any stake that isn't a ready amount counts as custom, and its chip then shows the amount in
  // place of the word. Without onCustomPress such a stake leaves no chip selected.
  const isCustom = !CASINO_STAKES.some((preset) => preset === stake);
  return (
    <Box gap="space3">
      <TableStepTitle title={t('casino.amountPerBet')} {...(!hideHint && { hint: t('casino.tapToBet') })} />
      <Box flexDirection="row" gap="space2">
        {CASINO_STAKES.map((preset) => (
          <StakeChip
            key={preset}
            label={`₹${preset}`}
            selected={preset === stake}
            disabled={balanceMinor !== null && rupeesToMinor(preset) > balanceMinor}
            onPress={() => onStakeChange(preset)}
          />
        ))}
        {onCustomPress && (
          <StakeChip
            wide
            label={isCustom ? `₹${stake}` : t('casino.custom')}
            selected={isCustom}
            disabled={false}
            onPress={onCustomPress}
          />
        )}
      </Box>
    </Box>
  );
}

interface StakeChipProps {
  label: string;
  selected: boolean;
  /**
   * Ready chips are off when they cost more than the balance, compared in paise: 50 rupees are
   * 5000, so a balance of 4999 disables that chip and 5000 doesn't. An unknown balance disables
   * none, and the custom chip stays on in every case.
   */
  disabled: boolean;
  onPress: () => void;
  /**
   * Gives a somewhat larger share of the row and smaller letters, for a label that may be a word.
   */
  wide?: boolean;
}

/**
 * The height doesn't go below 44 however small rs makes it. A disabled chip keeps its 0.4 opacity
 * whether pressed or not.
 */
export function StakeChip({ label, selected, disabled, onPress, wide = false }: StakeChipProps) {
  const { colors, borderRadii } = useTheme();
  const rs = useRs();
  return (
    <Pressable
      role="button"
      {...pressedState(selected)}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.chip,
        {
          flexGrow: wide ? 1.2 : 1,
          height: Math.max(44, rs(44)),
          borderRadius: borderRadii.lg,
          borderColor: colors[selected ? 'diceGold' : 'diceChipBorder'],
          backgroundColor: colors[selected ? 'diceGold' : 'diceCard'],
          opacity: disabled ? 0.4 : pressed ? 0.8 : 1,
        },
      ]}
    >
      <FitLine
        variant={wide ? 'diceLabel' : 'diceKey'}
        color={selected ? 'diceOnGold' : 'diceInk'}
        fontVariant={['tabular-nums']}
        textAlign="center"
      >
        {label}
      </FitLine>
    </Pressable>
  );
}

/**
 * With a basis of 0 the widths follow flexGrow alone, so the wide chip is 1.2 times a ready one.
 * The border is 2 in both states and only changes colour, so selecting a chip doesn't shift its
 * label.
 */
const styles = StyleSheet.create({
  chip: {
    flexBasis: 0,
    minWidth: 0,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderWidth: 2,
  },
});
