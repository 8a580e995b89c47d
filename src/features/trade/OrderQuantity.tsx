/*
 * Lets the user size an order, by a share count or by an amount in rupees, and hands the result to
 * the trade sheet's actions. Both entries stay mounted and the order's kind and intent decide
 * which one is visible, so each keeps its text while hidden. The share count lives in the sheet's
 * data, with useNumberField holding just the text being typed; the amount's text lives here and
 * goes out as a number. The confirm button reaches the visible entry through the handle in
 * parts.shares.
 */
import { useEffect, useImperativeHandle, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';

import { useStableCallback } from '@/core/useStableCallback';
import { useRs, useTheme } from '@/theme/theme';
import { lockWhile } from '@/ui/inputs/formLock';
import { wholeNumberText, withoutPoint } from '@/ui/inputs/typedNumber';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { Hideable } from './Hideable';
import { NumberBox, useNumberField } from './NumberInput';
import { useTradeSheetActions, useTradeSheetData, useTradeSheetShell } from './tradeSheetContexts';

const AMOUNT_STEPS = [20, 50, 100, 500];
const SHARE_STEPS = [-100, -10, 10, 100];

/**
 * Empty text and "0" both give null, which the share field reports through setFieldEmpty instead
 * of setting a quantity of 0.
 */
const countOf = (digits: string) => (Number(digits) >= 1 ? Number(digits) : null);

/** How much: in shares, or for a market buy in whole rupees. */
export function OrderQuantity() {
  const { t } = useTranslation();
  const { parts } = useTradeSheetShell();
  const { setQty, takeMax, setAmount: onAmountChange, setFieldEmpty } = useTradeSheetActions();
  const { intent, orderKind, qty, maxQty, submitting } = useTradeSheetData();
  // A market sale is sized in shares, like every order of another kind.
  const inRupees = orderKind === 'market' && intent !== 'sell';

  const [amount, setAmount] = useState('');
  // Set while rendering, so React starts over before the old amount is painted; the check for ''
  // keeps this from repeating. A market sale keeps its kind, and so its amount.
  if (orderKind !== 'market' && amount !== '') setAmount(''); // forgotten with the kind, kept through a sale
  const takeAmount = lockWhile(submitting)((text: string) => {
    setAmount(text);
    onAmountChange(Number(text));
  });
  // Stable, so that the effect below runs when rupees come into use and not at every key. On the
  // first render the amount is empty, and nothing is sent.
  const takeShownAmount = useStableCallback(() => {
    if (inRupees && amount !== '') onAmountChange(Number(amount));
  });
  // The order may have been sized in shares since.
  useEffect(takeShownAmount, [inRupees, takeShownAmount]);
  // An amount below 1 is answered with null, and the action isn't called.
  const commitAmount = () => (countOf(amount) === null ? null : onAmountChange(Number(amount)));

  // The upper limit is applied last and wins: with 5 shares, -10 gives -5 and then 1, but with a
  // maxQty of 0 the result is 0.
  const clamp = (shares: number) => Math.min(maxQty, Math.max(1, shares));
  const shares = useNumberField({
    value: qty,
    format: String,
    // Capped while typing: with a maxQty of 100, "250" becomes "100" at once. Empty text counts as
    // 0 here and so isn't replaced, which lets the user clear the field.
    sanitize: (text) => (Number(wholeNumberText(text)) > maxQty ? String(maxQty) : wholeNumberText(text)),
    parse: countOf,
    isSending: submitting,
    onChange: setQty,
    onEmpty: setFieldEmpty,
  });
  // Without a dependency list the handle is renewed after each render that commits, so the confirm
  // button gets the text now on screen and not an earlier one.
  useImperativeHandle(parts.shares, () => ({ commitLatest: inRupees ? commitAmount : shares.commit }));

  // Stable, so that the steps are not drawn again with every quantity.
  const addShares = useStableCallback((more: number) => setQty(clamp((shares.commit() ?? 0) + more)));
  // Empty text counts as 0: the first tap on +₹50 gives "50", and +₹100 after it "150".
  const addRupees = useStableCallback((more: number) => takeAmount(String(Number(amount) + more)));
  const takeAll = useStableCallback(() => {
    // Drops the typed text and may set the quantity from it, so it has to come before takeMax,
    // which then has the last word.
    shares.commit();
    takeMax();
  });

  return (
    <>
      <Hideable hidden={inRupees}>
        <Entry
          label={t('trading.shares')}
          value={shares.text}
          onChangeText={shares.onChangeText}
          onBlur={shares.commit}
          steps={SHARE_STEPS.map((step) => ({
            label: step > 0 ? `+${step}` : String(step),
            onPress: () => addShares(step),
          }))}
          max={takeAll}
        />
      </Hideable>
      <Hideable hidden={!inRupees}>
        <Entry
          label={t('trading.amountToSpend')}
          prefix="₹"
          value={amount}
          onChangeText={(text) => takeAmount(wholeNumberText(text))}
          onBlur={() => setAmount(withoutPoint)}
          steps={AMOUNT_STEPS.map((step) => ({
            label: `+₹${step}`,
            onPress: () => addRupees(step),
          }))}
        />
      </Hideable>
    </>
  );
}

interface EntryProps {
  label: string;
  prefix?: string;
  value: string;
  onChangeText: (text: string) => void;
  onBlur?: () => void;
  /** Quick steps, in a row of their own. */
  steps: readonly ChipProps[];
  /** Takes all there is. Apart from the steps, as it changes with the price. */
  max?: () => void;
}

/**
 * Lays out either kind of entry: label and framed number in one row, quick steps below. The steps
 * are keyed by position, which holds because both lists are constant in order and length. The chip
 * for the maximum appears only where max is given, as for shares.
 */
function Entry({ label, prefix, value, onChangeText, onBlur, steps, max }: EntryProps) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <View style={{ gap: rs(14) }}>
      <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space3">
        <Text variant="bodyStrong" flexShrink={1} numberOfLines={2}>
          {label}
        </Text>
        <NumberBox
          prefix={prefix}
          value={value}
          onChangeText={onChangeText}
          onBlur={onBlur}
          aria-label={label}
          style={{ flexShrink: 0, width: '40%', minWidth: rs(96), maxWidth: rs(128) }}
        />
      </Box>
      <Box flexDirection="row" flexWrap="wrap" justifyContent="flex-end" gap="space2">
        {steps.map((step, at) => (
          <QtyChip key={at} {...step} />
        ))}
        {max && <QtyChip accent label={t('trading.max')} onPress={max} />}
      </Box>
    </View>
  );
}

/**
 * The steps leave accent out; it sets the chip for the maximum apart.
 */
interface ChipProps {
  label: string;
  accent?: boolean;
  onPress: () => void;
}

/**
 * The hitSlop adds 4 on each side, so a chip 32 high can be hit over a height of 40.
 */
function QtyChip({ label, accent = false, onPress }: ChipProps) {
  const { colors } = useTheme();
  const rs = useRs();
  return (
    // Five of them come and go with a tap on "Market": an animated frame for each would be felt.
    <Pressable
      role="button"
      aria-label={label}
      hitSlop={4}
      onPress={onPress}
      style={({ pressed }) => [
        {
          alignItems: 'center',
          justifyContent: 'center',
          minHeight: rs(32),
          paddingHorizontal: rs(10),
          borderRadius: rs(8),
          borderWidth: 1,
          borderColor: accent ? colors.secondary200 : colors.borderDefault,
          backgroundColor: accent ? colors.secondary50 : colors.surfaceCard,
        },
        pressed && { opacity: 0.6 },
      ]}
    >
      <Text
        variant="captionStrong"
        fontFamily="Inter_600SemiBold"
        fontVariant={['tabular-nums']}
        color={accent ? 'secondary600' : 'textSecondary'}
        {...LETTER_ROOM}
        numberOfLines={1}
      >
        {label}
      </Text>
    </Pressable>
  );
}
