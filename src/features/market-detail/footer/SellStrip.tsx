import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import Animated, { Extrapolation, interpolate, useAnimatedStyle } from 'react-native-reanimated';

import { useUiActions } from '@/core/store/ui';
import { useStableCallback } from '@/core/useStableCallback';
import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { useMarketDetailDataContext, useMarketDetailShell } from '../marketDetailContexts';
import { useSellable, useSellSide } from './useSellable';

interface Props {
  canSell: boolean;
  canCancel: boolean;
  isCancelling: boolean;
  onCancelAll: () => void;
}

/** Takes back all orders that wait, or sells all shares of the side that is held. */
export function SellStrip({ canSell, canCancel, isCancelling, onCancelAll }: Props) {
  const { t } = useTranslation();
  const { market, isTradingInactive } = useMarketDetailDataContext();
  const { openSellAll } = useUiActions();
  const sellable = useSellable();
  const side = useSellSide(sellable);
  const { free } = sellable[side];
  const sells = canSell && free > 0;
  // The market is a new record at every price, and none of them is a reason to draw the button again.
  const sellAll = useStableCallback(() => void openSellAll(market, side, free));
  if (!sells && !canCancel) return null;
  return (
    // The page of a market that is paused is too short to be scrolled.
    <ComesWithScroll alwaysShown={isTradingInactive}>
      {canCancel ? (
        <Pill label={t('trading.cancelAll')} look="brand" disabled={isCancelling} onPress={onCancelAll} />
      ) : (
        <Box />
      )}
      {sells && (
        <Pill label={t('trading.sellAll')} look="no" disabled={isTradingInactive} onPress={sellAll} />
      )}
    </ComesWithScroll>
  );
}

/** How far the page is scrolled when the strip comes, and when it stands in its place. */
const COMES_AT = 150;
const STANDS_AT = 200;

function ComesWithScroll({ alwaysShown, children }: { alwaysShown: boolean; children: ReactNode }) {
  const rs = useRs();
  const { scrollY } = useMarketDetailShell();
  const below = rs(8);
  const comes = useAnimatedStyle(() => {
    const y = alwaysShown ? STANDS_AT : scrollY.get();
    return {
      // Not only unseen: what is hidden must take neither taps nor the keyboard's focus.
      display: y < COMES_AT ? 'none' : 'flex',
      transform: [{ translateY: interpolate(y, [COMES_AT, STANDS_AT], [below, 0], Extrapolation.CLAMP) }],
    };
  });
  return (
    <Animated.View style={comes}>
      <Box
        flexDirection="row"
        justifyContent="space-between"
        gap="space3"
        paddingHorizontal="pageGutter"
        paddingVertical="space2"
      >
        {children}
      </Box>
      <Box height={1} backgroundColor="surfaceDivider" />
    </Animated.View>
  );
}

const LOOKS = {
  brand: { fill: 'brand500', border: 'brand500', ink: 'textOnBrand' },
  no: { fill: 'actionNo50', border: 'actionNo500', ink: 'actionNo700' },
} satisfies Record<string, Record<'fill' | 'border' | 'ink', ColorToken>>;

interface PillProps {
  label: string;
  look: keyof typeof LOOKS;
  disabled: boolean;
  onPress: () => void;
}

function Pill({ label, look, disabled, onPress }: PillProps) {
  const rs = useRs();
  const { colors } = useTheme();
  const { fill, border, ink } = LOOKS[look];
  return (
    <Pressable
      role="button"
      hitSlop={8}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => ({
        minHeight: rs(28),
        flexShrink: 1,
        justifyContent: 'center',
        paddingHorizontal: rs(14),
        borderRadius: 999,
        borderWidth: 1,
        borderColor: colors[border],
        backgroundColor: colors[fill],
        opacity: pressed || disabled ? 0.7 : 1,
      })}
    >
      <Reach />
      <Text
        variant="captionStrong"
        color={ink}
        {...LETTER_ROOM}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.5}
      >
        {label}
      </Text>
    </Pressable>
  );
}
