/*
 * Shows a signed dollar distance beside the bitcoin label, coloured by the sign of the percentage.
 * The figures come in through props and nothing is fetched here. Without a target the right side
 * stays empty; with one, two skeleton blocks hold the place until `price` is there, and then
 * `delta` replaces them.
 */
import { useTranslation } from 'react-i18next';

import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Picture } from '@/ui/Picture';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatDollars } from './bitcoinFeed';
import type { BitcoinSpotState } from './useBitcoinRealtimePrice';

/**
 * The inherited figures are null together until the first price has come, which is why the
 * skeleton can test `price` and the figure `delta` without both showing at once.
 */
interface Props extends BitcoinSpotState {
  /** Whether the market names a price; without one there is nothing to measure from. */
  hasTarget: boolean;
  /**
   * Left out, the card grows with its content from a minimum of rs(64).
   */
  height?: number;
  imageUrl?: string | null;
}

/**
 * The sign is taken off first so that it can stand before the dollar sign. From 100 dollars on the
 * cents are dropped: 80.456 gives "+$80.46" and -1234.5 gives "−$1,235". Zero counts as a gain.
 */
const signed = (delta: number) => {
  const size = Math.abs(delta);
  return `${delta >= 0 ? '+' : '−'}$${formatDollars(size, size >= 100 ? 0 : 2)}`;
};

/**
 * Null must be tested first, since `null >= 0` is true in JavaScript and would colour an unknown
 * change as a gain.
 */
function toneOf(changePct: number | null): ColorToken {
  if (changePct === null) return 'textSecondary';
  return changePct >= 0 ? 'yes500' : 'no500';
}

/** How far the bitcoin price stands from the one that the market asks about. */
export function BitcoinSpotPriceCard({ price, delta, changePct, hasTarget, height, imageUrl }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space3"
      borderRadius="lg"
      backgroundColor="surfaceCard"
      minHeight={rs(64)}
      height={height}
      style={{ padding: rs(14) }}
    >
      <Picture
        uri={imageUrl}
        style={{ width: rs(28), height: rs(28), borderRadius: 6 }}
        fallback={<BitcoinSign size={rs(28)} />}
      />
      <Box flex={1} minWidth={0}>
        <Text variant="labelStrong" numberOfLines={1}>
          {t('market.btcPerpetual')}
        </Text>
        {hasTarget && (
          <Text variant="caption" color="textSecondary" {...LETTER_ROOM} numberOfLines={1}>
            {t('market.btcVsTarget')}
          </Text>
        )}
      </Box>
      {hasTarget && price === null && (
        <Box alignItems="flex-end" gap="space1">
          <SkeletonBlock width={rs(72)} height={rs(18)} />
          <SkeletonBlock width={rs(48)} height={rs(14)} />
        </Box>
      )}
      {hasTarget && delta !== null && (
        <Text variant="h3" color={toneOf(changePct)} fontVariant={['tabular-nums']}>
          {signed(delta)}
        </Text>
      )}
    </Box>
  );
}

/**
 * Font scaling is off because the circle has a fixed size, and a larger system font would push the
 * sign out of it.
 */
const BitcoinSign = ({ size }: { size: number }) => (
  <Box
    width={size}
    height={size}
    borderRadius="full"
    alignItems="center"
    justifyContent="center"
    style={{ backgroundColor: '#F7931A' }}
  >
    <Text variant="labelStrong" color="textOnBrand" allowFontScaling={false}>
      ₿
    </Text>
  </Box>
);
