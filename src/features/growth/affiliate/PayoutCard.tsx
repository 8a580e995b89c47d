/*
 * Draws a card from which earnings are taken: the balance, a field for an amount in rupees, chips
 * that add to it, and the button. The amount is held as the text that was typed, and turns into
 * paise only when a chip or the button needs a number. A press checks that number against the
 * minimum and the balance, then gives it to the caller's send, whose answer decides whether the
 * field is emptied, an error is told or neither happens. A key made from the accent ties the
 * sending to the lock on the form and to the button's loading state.
 */
import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, TextInput } from 'react-native';

import { holdOnce, useIsUnderWay } from '@/api/changesUnderWay';
import { readAffiliateAgain } from '@/api/useAffiliate';
import { formatGrouped, formatMinorToRupees } from '@/market/money';
import { useTheme } from '@/theme/theme';
import { IconTile } from '@/ui/badges/IconTile';
import { Button } from '@/ui/buttons/Button';
import { Reach } from '@/ui/buttons/Reach';
import { QuickPickChip } from '@/ui/controls/QuickPickChip';
import type { IconName } from '@/ui/iconGlyphs';
import { FormFields, lockWhile } from '@/ui/inputs/formLock';
import { useFormFailure } from '@/ui/inputs/useFormFailure';
import { Box, Card, Icon, Text } from '@/ui/primitives';

import { sanitizePayAmount } from '@/features/wallet/pay/payAmount';

import { formatAffiliateBps, formatAffiliateMinor, rupeeInputToMinor } from './money';

/**
 * Whole rupees, not paise; add() puts them on top of what is typed.
 */
const STEPS = [500, 1000, 5000];

interface Props {
  /**
   * Picks the colours, and is part of the key under which a payout is held, so two cards with the
   * same accent would share one lock.
   */
  accent: 'brand' | 'warning';
  label: string;
  infoLabel: string;
  shareLabel: string;
  /**
   * In hundredths of a percent: 2500 is written as 25%.
   */
  shareBps: number;
  /**
   * Paise, like minPayoutMinor, so both compare directly with what rupeeInputToMinor returns.
   */
  availableMinor: number;
  minPayoutMinor: number;
  action: { label: string; icon: IconName };
  /** Something that was sent before this card was there is still on its way. */
  isPending?: boolean;
  /** Moves the money. Its text tells why that failed; null when it is done, nothing while the user is asked for more. */
  send: (minor: number, typed: string) => Promise<string | null | undefined>;
  /**
   * Without it the info button is not drawn at all.
   */
  onOpenInfo?: (() => void) | undefined;
  children?: ReactNode;
}

/** One way to get the earnings: how much there is, how much of it to take, and the button. */
export function PayoutCard(props: Props) {
  const {
    accent,
    label,
    infoLabel,
    shareLabel,
    shareBps,
    availableMinor,
    minPayoutMinor,
    isPending = false,
    action,
    onOpenInfo,
  } = props;
  const { t } = useTranslation();
  const { colors, textVariants } = useTheme();
  const [typed, setTyped] = useState('');
  const { failure: error, setFailure: setError, tellFailure } = useFormFailure(action.label);
  // The deposit card gets "payout brand" and the withdrawal card "payout warning", so sending from
  // one does not mark the other as busy.
  const change = `payout ${accent}`;
  const isSending = useIsUnderWay(change) || isPending;

  // The field and the chips both change the text through here, so the lock, the sanitising and the
  // clearing of an old error hold for either.
  const type = lockWhile(isSending)((text: string) => {
    setTyped(sanitizePayAmount(text, 'payout'));
    setError(null);
  });
  // Null, which stands for no amount above 0, counts as too low. Both limits are themselves
  // allowed: with a minimum of 50000 and 900000 available, ₹499 (49900) is too low, ₹500 and
  // ₹9,000 pass, and ₹9,001 (900100) is too high.
  function problemWith(minor: number | null): string | null {
    if (minor === null || minor < minPayoutMinor) {
      return t('profile.affiliateAmountLow', { amount: formatMinorToRupees(minPayoutMinor) });
    }
    return minor > availableMinor ? t('profile.affiliateAmountHigh') : null;
  }
  async function take() {
    const minor = rupeeInputToMinor(typed);
    const problem = problemWith(minor);
    // Set even when there is no problem, which takes away the error of the attempt before.
    setError(problem);
    // problemWith has already refused null; the second test is there so that TypeScript knows
    // minor as a number below.
    if (problem !== null || minor === null) return;
    await holdOnce(change, async () => {
      // Null empties the field and a text is told as the failure, with the amount kept. Undefined
      // does neither, because the user still has something to do before pressing again with the
      // same amount.
      const failure = await props.send(minor, typed);
      if (failure === null) setTyped('');
      else if (failure) tellFailure(failure);
      // Reached after a failure too, as long as send hands its failure back as text; if it threw
      // instead, this line would be skipped.
      await readAffiliateAgain(); // beside the old balance it would seem that nothing was moved
    });
  }
  // Counts from whole rupees, so paise are dropped: "12.5" is 1250 paise, which floors to 12, and
  // the 500 chip makes it "512". An empty field counts as 0 and becomes "500".
  const add = (step: number) => type(String(Math.floor((rupeeInputToMinor(typed) ?? 0) / 100) + step));

  // The button is off while nothing is typed or the balance is below the minimum, when no amount
  // could pass. An amount that is merely wrong leaves it on, so that pressing it tells the reason.
  return (
    <Card gap="space3">
      <Box flexDirection="row" alignItems="center" gap="space3">
        <IconTile
          icon="wallet"
          color="textOnBrand"
          ground={`${accent}500`}
          size={40}
          iconSize={20}
          radius="md"
        />
        <Box flex={1} minWidth={0}>
          <Box flexDirection="row" alignItems="center" gap="space1">
            <Text variant="caption" flexShrink={1}>
              {label}
            </Text>
            {onOpenInfo && (
              <Pressable role="button" aria-label={infoLabel} hitSlop={14} onPress={onOpenInfo}>
                <Reach />
                <Icon name="info" size={14} color="textSecondary" />
              </Pressable>
            )}
          </Box>
          <Text variant="h3" fontVariant={['tabular-nums']}>
            {formatAffiliateMinor(availableMinor)}
          </Text>
        </Box>
        <Box
          flexDirection="row"
          alignItems="center"
          gap="space1"
          paddingHorizontal="space2"
          paddingVertical="space1"
          borderRadius="md"
          backgroundColor={`${accent}50`}
        >
          <Icon name="percent" size={14} color={`${accent}700`} />
          <Box>
            <Text variant="meta" color={`${accent}700`}>
              {shareLabel}
            </Text>
            <Text variant="labelStrong" color={`${accent}700`} fontVariant={['tabular-nums']}>
              {formatAffiliateBps(shareBps)}
            </Text>
          </Box>
        </Box>
      </Box>
      <FormFields isSending={isSending} gap="space3">
        <Box
          flexDirection="row"
          alignItems="center"
          gap="space1"
          paddingHorizontal="space3"
          borderWidth={1.5}
          borderRadius="md"
          borderColor={error === null ? 'borderDefault' : 'no500'}
        >
          <Text variant="body">₹</Text>
          <TextInput
            aria-label={t('profile.affiliateEnterAmount')}
            placeholder={t('profile.affiliateEnterAmount')}
            placeholderTextColor={colors.textPlaceholder}
            keyboardType="decimal-pad"
            value={typed}
            onChangeText={type}
            style={{
              flex: 1,
              minHeight: 44,
              color: colors.textPrimary,
              fontFamily: textVariants.body.fontFamily,
              fontSize: textVariants.body.fontSize,
            }}
          />
        </Box>
        <Box flexDirection="row" gap="space2">
          {STEPS.map((step) => (
            <QuickPickChip
              key={step}
              stretch
              label={`+${formatGrouped(step)}`}
              accessibilityLabel={`Add ${step}`}
              onPress={() => add(step)}
            />
          ))}
        </Box>
      </FormFields>
      {error !== null && (
        <Text variant="caption" color="no700" aria-live="polite">
          {error}
        </Text>
      )}
      <Button
        title={action.label}
        icon={action.icon}
        loading={isSending}
        disabled={typed === '' || availableMinor < minPayoutMinor}
        onPress={() => void take()}
      />
      {props.children}
    </Card>
  );
}
