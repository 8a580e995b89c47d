/*
 * Draws one side of a market as a pressable row: badge, name, price and percent over a tinted bar.
 * The side picks the tints of the bar and the percent. The badge follows the side too when the
 * outcome is a bare yes or no; otherwise it shows the text and colour it was given.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { formatInrPrice } from '@/market/money';
import type { TradeSide } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';
import { tradeActionColorKey } from '@/theme/variants';
import { TeamBadge } from '@/ui/badges/TeamBadge';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  side: TradeSide;
  short: string;
  /** A colour value. */
  badgeColor: string;
  imageUrl: string | null;
  name: string;
  price: number;
  pct: number;
  /**
   * Stops presses, fades the row to 0.55 and puts a lock before the price.
   */
  disabled: boolean;
  /**
   * Should stay the same function between renders: memo compares it like the other props, and a
   * new one draws the row again.
   */
  onPress: () => void;
}

/**
 * In lower case because the name is trimmed and lowered before the lookup: " Yes " matches, "Yes,
 * by six" doesn't. A translated yes or no doesn't match either and keeps the short text it was
 * given.
 */
const PLAIN_NAMES = ['yes', 'no'];

/** An outcome over a bar as long as its chance. */
export const OutcomeRow = memo(function OutcomeRow({
  side,
  short,
  badgeColor,
  imageUrl,
  name,
  price,
  pct,
  disabled,
  onPress,
}: Props) {
  const rs = useRs();
  const { colors } = useTheme();
  const accent = colors[tradeActionColorKey(side, 'accent500')];
  const isPlain = PLAIN_NAMES.includes(name.trim().toLowerCase());
  // Holds just the bar within 0 and 100, as a width can't be negative and shouldn't pass the row.
  // The number at the right stays as given.
  const share = Math.min(100, Math.max(0, pct));
  return (
    <Pressable
      role="button"
      aria-label={`${name} ${formatInrPrice(price)}`}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
    >
      <Box
        minHeight={rs(48)}
        justifyContent="center"
        overflow="hidden"
        borderRadius="lg"
        backgroundColor="surfaceInput"
        opacity={disabled ? 0.55 : 1}
      >
        <View
          testID="share"
          style={[StyleSheet.absoluteFill, { width: `${share}%`, backgroundColor: accent, opacity: 0.18 }]}
        />
        <Box flexDirection="row" alignItems="center" paddingHorizontal="space3" style={{ gap: 10 }}>
          <TeamBadge
            short={isPlain ? side.toUpperCase() : short}
            color={isPlain ? accent : badgeColor}
            size={rs(30)}
            imageUrl={imageUrl}
          />
          <Text variant="labelBold" flex={1} {...LETTER_ROOM} numberOfLines={1}>
            {name}
          </Text>
          {disabled && <Icon name="lock" size={13} stroke={2} color="textPlaceholder" />}
          <Text variant="caption" fontVariant={['tabular-nums']}>
            {formatInrPrice(price)}
          </Text>
          <Text
            variant="numericLg"
            color={tradeActionColorKey(side, 'label700')}
            fontVariant={['tabular-nums']}
            textAlign="right"
            minWidth={rs(46)}
          >
            {pct}%
          </Text>
        </Box>
      </Box>
    </Pressable>
  );
});
