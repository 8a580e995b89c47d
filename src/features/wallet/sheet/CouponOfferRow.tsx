/*
 * Draws one coupon as a radio row: a coloured badge with the code, the reward, the deposits it
 * counts for, its end date and a round mark. `useOfferTexts` turns the coupon and the amount into
 * finished texts and tells whether the amount lies outside the coupon's range; the grey look, the
 * disabled state and the missing mark all follow from that one answer. The row keeps no state: the
 * parent says what is selected and hears of a press. Amounts stay in minor units until they are
 * put into a text.
 */
import { useTranslation } from 'react-i18next';
import { Platform, Pressable } from 'react-native';

import type { DepositCoupon } from '@/api/coupons';
import { timeFormatter } from '@/core/localTime';
import { formatMinorToRupees } from '@/market/money';
import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';
import { pressOnSpace } from '@/ui/buttons/pressOnSpace';
import { Box, Icon, Text } from '@/ui/primitives';

import { couponAmountRange } from './depositCoupons';

/**
 * Not yet scaled by `rs`. The row uses it as its least height, and the coupon list multiplies it
 * by the offers shown at once to get the height beyond which it scrolls, so a change here moves
 * both.
 */
export const OFFER_ROW_HEIGHT = 84;
const BADGE_WIDTH = 72;
/** Codes up to this length stand in one line. */
const CODE_LENGTH = 10;
/** In parts of the letters' size. */
const CAPITAL_WIDTH = 0.7;

const TONES: readonly [ColorToken, ColorToken][] = [
  ['brand50', 'brand700'],
  ['no50', 'no700'],
  ['yes50', 'yes700'],
  ['warning50', 'warning700'],
];

/**
 * Made once and shared by the rows. The locale is fixed here and isn't taken from the
 * translations.
 */
const formatDay = timeFormatter({ day: 'numeric', month: 'short', year: 'numeric' }, 'en-IN');

/** A coupon's code, in letters as large as the badge has room for. A long one may go on in a second line. */
function Code({ code, color }: { code: string; color: ColorToken }) {
  const rs = useRs();
  const isLong = code.length > CODE_LENGTH;
  // The first half gets the odd letter: 13 letters split into 7 and 6. The zero-width space put
  // between the halves lets the line break there, as a code may offer no other place for it.
  const middle = isLong ? Math.ceil(code.length / 2) : code.length;
  // The badge's inner width divided by the width of the longest line, but at most 12. Unscaled, 10
  // letters give 70 / (10 × 0.7) = 10, while 13 letters, with 7 in a line, would give about 14.3
  // and so stay at 12.
  const fontSize = Math.min(rs(12), rs(BADGE_WIDTH - 2) / (middle * CAPITAL_WIDTH));
  return (
    <Text
      variant="microStrong"
      color={color}
      fontSize={fontSize}
      lineHeight={fontSize * 1.25}
      letterSpacing={-0.3}
      textAlign="center"
      numberOfLines={2}
      maxFontSizeMultiplier={1}
    >
      {isLong ? `${code.slice(0, middle)}\u200B${code.slice(middle)}` : code}
    </Text>
  );
}

/** 10, or 12.50 */
export function formatBonusPercent({ percentBps }: DepositCoupon): string {
  // Basis points are hundredths of a percent: 1000 gives "10", 1250 gives "12.50", and a missing
  // value gives "0".
  const percent = (percentBps ?? 0) / 100;
  return Number.isInteger(percent) ? String(percent) : percent.toFixed(2);
}

interface OfferTexts {
  /**
   * False for a coupon without a range, whatever the amount.
   */
  isOutside: boolean;
  reward: string;
  cap: string | null;
  range: string | null;
  end: string | null;
}

function useOfferTexts(coupon: DepositCoupon, amountMinor: number): OfferTexts {
  const { t } = useTranslation();
  const { rewardKind, fixedMinor, capMinor, validUntil } = coupon;
  const isFixed = rewardKind === 'fixed';
  const range = couponAmountRange(coupon, amountMinor);
  // A date that can't be read doesn't throw here; its time is NaN. That is tested below, before
  // formatting, so the row just leaves out the line with the date.
  const end = new Date(validUntil ?? '');

  // The kind must be checked before the limits are used, as each kind has a sentence of its own
  // and fills it with the fields of `range`.
  const rangeText = () => {
    if (range.kind === 'none') return null;
    if (range.kind === 'min') return t('wallet.couponDepositMin', { ...range });
    if (range.kind === 'max') return t('wallet.couponDepositMax', { ...range });
    return t('wallet.couponDepositBetween', { ...range });
  };
  // Any reward that isn't fixed is worded as a percentage. The cap is told only beside a
  // percentage and only above 0, so a missing cap and a cap of 0 both leave it out.
  return {
    isOutside: range.kind !== 'none' && range.outside,
    reward: isFixed
      ? t('wallet.couponGetFixed', { amount: formatMinorToRupees(fixedMinor ?? 0) })
      : t('wallet.couponGetPercent', { percent: formatBonusPercent(coupon) }),
    cap:
      !isFixed && (capMinor ?? 0) > 0
        ? t('wallet.couponUpTo', { amount: formatMinorToRupees(capMinor ?? 0) })
        : null,
    range: rangeText(),
    end: Number.isNaN(end.getTime()) ? null : t('wallet.couponValidTill', { date: formatDay(end) }),
  };
}

interface Props {
  coupon: DepositCoupon;
  amountMinor: number;
  selected: boolean;
  /** Gives the code its colours. */
  toneIndex: number;
  onPress: () => void;
}

/** One coupon and what it gives. It can't be pressed while the amount is none that it counts for. */
export function CouponOfferRow({ coupon, amountMinor, selected, toneIndex, onPress }: Props) {
  const { colors, spacing } = useTheme();
  const rs = useRs();
  const { isOutside, reward, cap, range, end } = useOfferTexts(coupon, amountMinor);
  // A coupon may still be selected when the amount moves out of its range. It then shows as off,
  // to the eye and to screen readers, and comes on again by itself once the amount fits.
  const isOn = selected && !isOutside;
  const ink = (color: ColorToken) => (isOutside ? 'textPlaceholder' : color);
  // The tones repeat: with four pairs, index 4 takes the first one again. The index mustn't be
  // negative, since -1 % 4 stays -1 and finds no pair.
  const [badge, badgeInk] = TONES[toneIndex % TONES.length]!;
  return (
    <Pressable
      role="radio"
      // Browsers know a radio only as checked, the phone's reader as selected.
      {...(Platform.OS === 'web' ? { 'aria-checked': isOn } : { 'aria-selected': isOn })}
      aria-disabled={isOutside}
      disabled={isOutside}
      onPress={onPress}
      {...(!isOutside && pressOnSpace(onPress))}
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: spacing.space3,
        minHeight: rs(OFFER_ROW_HEIGHT),
        padding: spacing.space2,
        paddingRight: spacing.space3,
        borderRadius: rs(12),
        borderWidth: 1,
        borderColor: isOutside ? colors.neutral300 : selected ? colors.brand600 : colors.borderDefault,
        backgroundColor: isOutside ? colors.neutral100 : colors.surfaceCard,
      }}
    >
      <Box
        alignSelf="stretch"
        alignItems="center"
        justifyContent="center"
        width={rs(BADGE_WIDTH)}
        borderRadius="md"
        backgroundColor={isOutside ? 'neutral200' : badge}
      >
        <Code code={coupon.code} color={ink(badgeInk)} />
      </Box>
      <Box flex={1} alignItems="flex-start" gap="space1">
        <Box flexDirection="row" alignItems="center" gap="space1">
          <Icon name="gift" size={rs(14)} color={ink('brand600')} />
          <Text variant="labelStrong" color={ink('textPrimary')} flexShrink={1}>
            {reward}
            {cap && <Text variant="caption" color={ink('textSecondary')}>{` ${cap}`}</Text>}
          </Text>
        </Box>
        {range && (
          <Box
            paddingHorizontal="space2"
            paddingVertical="space1"
            borderRadius="sm"
            backgroundColor={isOutside ? 'neutral200' : 'yes50'}
          >
            <Text variant="metaStrong" color={ink('yes700')}>
              {range}
            </Text>
          </Box>
        )}
        {end && (
          <Box flexDirection="row" alignItems="center" gap="space1">
            <Icon name="calendar" size={rs(12)} color={ink('textSecondary')} />
            <Text variant="meta" color={ink('textSecondary')}>
              {end}
            </Text>
          </Box>
        )}
      </Box>
      <Box
        alignItems="center"
        justifyContent="center"
        width={rs(20)}
        height={rs(20)}
        borderRadius="full"
        borderWidth={1.5}
        borderColor={isOn ? 'brand600' : 'neutral300'}
        backgroundColor={isOn ? 'brand600' : 'transparent'}
      >
        {isOn && <Box width={rs(8)} height={rs(8)} borderRadius="full" backgroundColor="textOnBrand" />}
      </Box>
    </Pressable>
  );
}
