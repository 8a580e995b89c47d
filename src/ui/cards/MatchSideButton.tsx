import { Pressable, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

import { formatInrPrice } from '@/market/money';
import { shortenOutcomeLabel } from '@/market/outcomes';
import { formatReturnMultiplierX } from '@/market/payout';
import type { TradeSide } from '@/market/types';
import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';

import type { MarketTone } from '../badges/ProbBar';
import { usePressScale } from '../buttons/usePressFeedback';
import { Box, Icon, LETTER_ROOM, Text } from '../primitives';

type Colors = [button: ColorToken, badge: ColorToken, text: ColorToken];
const COLORS = {
  default: {
    yes: ['actionYes50', 'actionYes100', 'actionYes700'],
    no: ['actionNo50', 'actionNo100', 'actionNo700'],
  },
  crypto: {
    yes: ['warning50', 'warning100', 'warning700'],
    no: ['brand50', 'brand100', 'brand700'],
  },
} satisfies Record<MarketTone, Record<TradeSide, Colors>>;

interface BadgeProps {
  side: TradeSide;
  /** Rupees a share. */
  price: number;
  tone?: MarketTone;
}

/** In the corner of what it stands in: how many times its price a winning share returns. */
export function OutcomeReturnBadge({ side, price, tone = 'default' }: BadgeProps) {
  const rs = useRs();
  const [, badge, text] = COLORS[tone][side];
  return (
    <Box
      position="absolute"
      top={0}
      left={0}
      backgroundColor={badge}
      style={{
        borderTopLeftRadius: 6,
        borderBottomRightRadius: rs(8),
        paddingHorizontal: rs(5),
        pointerEvents: 'none',
      }}
    >
      <Text
        variant="microStrong"
        fontSize={rs(9)}
        lineHeight={rs(12)}
        color={text}
        fontVariant={['tabular-nums']}
        numberOfLines={1}
        allowFontScaling={false}
      >
        {formatReturnMultiplierX(price)}
      </Text>
    </Box>
  );
}

interface Props extends BadgeProps {
  /** The outcome's name; long ones are shortened. */
  label: string;
  disabled?: boolean;
  onPress?: () => void;
  size?: 'lg' | 'md';
}

const Frame = Animated.createAnimatedComponent(Pressable);

const SIZES = { lg: { height: 44, text: 13 }, md: { height: 36, text: 12 } };

/** One side of a market with its price; the press is the caller's. */
export function MatchSideButton({
  side,
  label,
  price,
  disabled = false,
  onPress,
  size = 'lg',
  tone = 'default',
}: Props) {
  const rs = useRs();
  const { colors, borderRadii, spacing } = useTheme();
  const { animatedStyle, ...press } = usePressScale();
  const [button, , text] = COLORS[tone][side];
  const ink = disabled ? 'textPlaceholder' : text;
  const priceText = formatInrPrice(price);
  return (
    <Frame
      role="button"
      aria-label={`${label} ${priceText}`}
      aria-disabled={disabled}
      hitSlop={8}
      onPress={disabled ? undefined : onPress}
      {...press}
      style={[
        styles.button,
        {
          height: rs(SIZES[size].height),
          paddingHorizontal: spacing.space2,
          borderRadius: borderRadii.sm,
          backgroundColor: colors[button],
          opacity: disabled ? 0.5 : 1,
        },
        animatedStyle,
      ]}
    >
      <OutcomeReturnBadge side={side} price={price} tone={tone} />
      {disabled && <Icon name="lock" size={12} stroke={2} color={ink} />}
      <Text
        fontFamily="PlusJakartaSans_700Bold"
        fontSize={rs(SIZES[size].text)}
        lineHeight={rs(18)}
        color={ink}
        fontVariant={['tabular-nums']}
        flexShrink={1}
        {...LETTER_ROOM}
        numberOfLines={1}
      >
        {shortenOutcomeLabel(label)} {priceText}
      </Text>
    </Frame>
  );
}

const styles = StyleSheet.create({
  button: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 0,
    minWidth: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    overflow: 'hidden',
  },
});
