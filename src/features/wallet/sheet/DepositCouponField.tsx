/*
 * Lets the user pick one coupon for a deposit and shows what the wallet gets with it. The choice
 * lives in `useCouponChoice`, whose `field` arrives here as the props; the only state kept here is
 * how many offers are listed. The rest is worked out anew at each render from two amounts:
 * `amountMinor` decides range, bonus and total, while `rankAmountMinor` decides the order of the
 * offers and the upsell. Typing and taps go up through the callbacks and come back as new props.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { DepositCoupon } from '@/api/coupons';
import { formatMinorToRupees } from '@/market/money';
import { useRs, useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { tellChange } from '@/ui/doubleTap';
import { SheetTextInput } from '@/ui/inputs/SheetTextInput';
import { Box, Icon, Text } from '@/ui/primitives';

import { CouponList, OFFERS_AT_ONCE } from './CouponList';
import { CouponOfferRow, formatBonusPercent } from './CouponOfferRow';
import {
  couponAmountRange,
  couponUpsell,
  depositCouponBonusMinor,
  depositOutsideCouponRange,
  rankDepositCoupons,
} from './depositCoupons';
import { FigureRow } from './FigureRow';
import type { useCouponChoice } from './useCouponChoice';

/**
 * Derived from the hook's result, so the two can't drift apart: a field renamed there becomes a
 * type error here.
 */
type Props = ReturnType<typeof useCouponChoice>['field'];

/** Why the coupon in the field doesn't count. */
function useRangeMessage(coupon: DepositCoupon | null, amountMinor: number): string | null {
  const { t } = useTranslation();
  // No coupon is treated like one without a range, so that both end in null at the next check.
  // Past that check the amount is surely outside, and only the wording is left to choose.
  const range = coupon ? couponAmountRange(coupon, amountMinor) : { kind: 'none' as const };
  if (range.kind === 'none' || !range.outside) return null;
  if (range.kind === 'min') return t('wallet.couponAmountOutMin', { ...range });
  if (range.kind === 'max') return t('wallet.couponAmountOutMax', { ...range });
  return t('wallet.couponAmountOutBetween', { ...range });
}

/** The coupon of a deposit: a field for its code, the offers to choose from, and what the wallet will get. */
export function DepositCouponField(props: Props) {
  const { draft, applied, coupons, typed, amountMinor, rankAmountMinor, onSelect, onUpsell } = props;
  const { t } = useTranslation();
  const rs = useRs();
  // Grows in steps of three. With 7 offers the button is there at 3 and at 6 and gone at 9; from 6
  // on, the list scrolls by itself.
  const [shown, setShown] = useState(OFFERS_AT_ONCE);

  // Looks among the offers first and then at the coupon found by typing; null when neither has the
  // code. The order matters: a code that is among the offers gives the list's own object, and the
  // extra row for `typed` below is drawn only if the applied coupon is that very object.
  const find = (code: string | null) =>
    coupons.find((coupon) => coupon.code === code) ?? (typed?.code === code ? typed : null);
  const appliedCoupon = find(applied);
  const isOutside = appliedCoupon !== null && depositOutsideCouponRange(appliedCoupon, amountMinor);
  // An applied coupon that the amount doesn't fit comes first. Otherwise the message is about the
  // code in the field, so a known code is checked against the amount even before it is applied.
  const rangeMessage = useRangeMessage(isOutside ? appliedCoupon : find(draft), amountMinor);
  // Stays 0 as long as a range message is shown, so the breakdown never adds a bonus beneath a
  // complaint about the amount.
  const bonusMinor =
    appliedCoupon && rangeMessage === null ? depositCouponBonusMinor(appliedCoupon, amountMinor) : 0;

  // The applied coupon's bonus once more, this time at `rankAmountMinor`. The upsell is worked out
  // at that amount, and `bonusMinor` would bring in a bonus that belongs to another one. Out of
  // range it counts as 0.
  const appliedBonus =
    appliedCoupon && !depositOutsideCouponRange(appliedCoupon, rankAmountMinor)
      ? depositCouponBonusMinor(appliedCoupon, rankAmountMinor)
      : 0;
  const upsell = couponUpsell(coupons, rankAmountMinor, appliedBonus);

  const ranked = rankDepositCoupons(coupons, rankAmountMinor);
  const isApplied = ({ code }: DepositCoupon) => code === applied;
  // The applied offer moves to the top, so that it is in view however few are listed; the others
  // keep their rank. With A, B, C, D ranked and D applied, the list reads D, A, B, C.
  const listed = [...ranked.filter(isApplied), ...ranked.filter((coupon) => !isApplied(coupon))];

  // The list passes the offer's place in `coupons` as its tone, not its place on screen, so an
  // offer keeps its colours when the ranking changes or it moves to the top.
  const offer = (coupon: DepositCoupon, toneIndex: number) => (
    <CouponOfferRow
      key={coupon.code}
      coupon={coupon}
      amountMinor={amountMinor}
      selected={isApplied(coupon)}
      toneIndex={toneIndex}
      onPress={() => onSelect(coupon.code)}
    />
  );

  return (
    <Box gap="space3">
      <CodeField {...props} rangeMessage={rangeMessage} bonusMinor={bonusMinor} />
      {typed && appliedCoupon === typed && offer(typed, 0)}
      {upsell && (
        <UpsellBanner
          text={t('wallet.couponAddMore', {
            add: formatMinorToRupees(upsell.addMinor),
            bonus: formatMinorToRupees(upsell.bonusMinor),
            code: upsell.code,
          })}
          onPress={() => {
            // The code and the amount go up in one call, because the bonus in the banner holds for
            // the target amount and not for the present one.
            onUpsell(upsell.code, upsell.targetMinor);
            tellChange(); // the next offer comes up there, for far more money
          }}
        />
      )}
      {coupons.length > 0 && (
        <Box gap="space2">
          <Text variant="labelStrong">
            {t('wallet.availableCoupons')} <Text variant="note">({t('wallet.couponOneAtATime')})</Text>
          </Text>
          <CouponList
            isLong={shown > OFFERS_AT_ONCE}
            onMore={listed.length > shown ? () => setShown(shown + OFFERS_AT_ONCE) : undefined}
          >
            {listed.slice(0, shown).map((coupon) => offer(coupon, coupons.indexOf(coupon)))}
          </CouponList>
        </Box>
      )}
      <Box gap="space2" padding="space3" borderRadius="lg" borderWidth={1} borderColor="borderDefault">
        <Text variant="labelStrong">{t('wallet.couponBreakdown')}</Text>
        <FigureRow label={t('wallet.couponDepositAmount')} value={`₹${formatMinorToRupees(amountMinor)}`} />
        {appliedCoupon && bonusMinor > 0 && (
          <FigureRow
            icon={<Icon name="gift" size={rs(14)} color="yes700" />}
            label={
              appliedCoupon.rewardKind === 'percent'
                ? t('wallet.couponExtraBonusPercent', { percent: formatBonusPercent(appliedCoupon) })
                : t('wallet.couponExtraBonus')
            }
            value={`+₹${formatMinorToRupees(bonusMinor)}`}
            color="yes700"
          />
        )}
        <Box padding="space2" borderRadius="md" backgroundColor="secondary50">
          <FigureRow
            isStrong
            icon={<Icon name="wallet" size={rs(16)} color="secondary600" />}
            label={t('wallet.couponWalletTotal')}
            value={`₹${formatMinorToRupees(amountMinor + bonusMinor)}`}
          />
        </Box>
      </Box>
    </Box>
  );
}

interface CodeFieldProps extends Props {
  /**
   * Null when there is nothing to complain of. A text here also hides the caption about the
   * applied coupon.
   */
  rangeMessage: string | null;
  /**
   * The caption for a coupon that was applied automatically names this sum, but only above 0; at 0
   * the general caption takes its place.
   */
  bonusMinor: number;
}

/**
 * `applied` decides what the field can do: while it is null, the button and the keyboard's done
 * key both apply the code; after that the button removes the coupon and the key applies nothing.
 * Below, the message for an invalid code replaces the caption, whereas the range message is
 * independent of it, so both messages can show together.
 */
function CodeField({
  draft,
  applied,
  isInvalid,
  autoApplied,
  onDraft,
  onApply,
  onRemove,
  rangeMessage,
  bonusMinor,
}: CodeFieldProps) {
  const { t } = useTranslation();
  const { colors, spacing, textVariants } = useTheme();
  const rs = useRs();
  const { fontFamily, fontSize } = textVariants.bodyStrong;
  return (
    <Box gap="space2">
      <Text variant="label">{t('wallet.coupon')}</Text>
      <Box flexDirection="row" alignItems="center" gap="space2">
        <Box
          flex={1}
          flexDirection="row"
          alignItems="center"
          gap="space2"
          paddingHorizontal="space3"
          borderRadius="lg"
          borderWidth={1}
          borderColor={isInvalid ? 'no500' : 'borderDefault'}
          backgroundColor="surfaceCard"
        >
          <Icon name="gift" size={rs(16)} color="brand600" />
          <SheetTextInput
            aria-label={t('wallet.coupon')}
            aria-invalid={isInvalid}
            value={draft}
            onChangeText={onDraft}
            onSubmitEditing={applied === null ? onApply : undefined}
            placeholder={t('wallet.couponPlaceholder')}
            placeholderTextColor={colors.textPlaceholder}
            autoCapitalize="characters"
            autoCorrect={false}
            autoComplete="off"
            spellCheck={false}
            returnKeyType="done"
            style={{
              flex: 1,
              minWidth: 0,
              height: rs(42),
              padding: 0,
              marginLeft: -spacing.space1,
              fontFamily,
              fontSize,
              color: colors.textPrimary,
              outlineStyle: 'solid',
              outlineWidth: 0, // the caret shows where one types
            }}
          />
        </Box>
        {applied === null ? (
          <Button title={t('wallet.applyCoupon')} onPress={onApply} />
        ) : (
          <Button title={t('wallet.removeCoupon')} variant="secondary" onPress={onRemove} />
        )}
      </Box>
      {isInvalid ? (
        <Trouble>{t('wallet.couponInvalid')}</Trouble>
      ) : (
        applied !== null &&
        rangeMessage === null && (
          <Text variant="caption">
            {autoApplied && bonusMinor > 0
              ? t('wallet.couponBestApplied', { amount: formatMinorToRupees(bonusMinor) })
              : t('wallet.couponAfterConfirm')}
          </Text>
        )
      )}
      {rangeMessage && <Trouble>{rangeMessage}</Trouble>}
    </Box>
  );
}

/**
 * Made to be read out when it appears: the role does that in browsers, and the live region on
 * Android, where "polite" waits for the current speech to end.
 */
const Trouble = ({ children }: { children: string }) => (
  <Text variant="caption" color="no500" role="alert" accessibilityLiveRegion="polite">
    {children}
  </Text>
);

/**
 * Takes its sentence ready translated, with the sums already in it, and only reports the tap. The
 * height is a minimum, so a long sentence can wrap and make the banner taller.
 */
function UpsellBanner({ text, onPress }: { text: string; onPress: () => void }) {
  const { colors, spacing } = useTheme();
  const rs = useRs();
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: spacing.space2,
        minHeight: rs(44),
        paddingHorizontal: spacing.space3,
        paddingVertical: spacing.space2,
        borderRadius: rs(12),
        backgroundColor: colors.brand50,
      }}
    >
      <Icon name="gift" size={rs(18)} color="brand700" />
      <Text variant="labelStrong" color="brand700" flex={1}>
        {text}
      </Text>
      <Icon name="chevRight" size={rs(16)} color="brand700" />
    </Pressable>
  );
}
