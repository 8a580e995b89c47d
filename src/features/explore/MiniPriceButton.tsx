/*
 * Draws a small button for one side of a market in that side's colours, with the return multiplier
 * above the name if a price is given. When disabled it takes no presses, fades to half and puts a
 * lock beside the name.
 */
import { Pressable } from 'react-native';
import Animated from 'react-native-reanimated';

import { formatReturnMultiplierX } from '@/market/payout';
import type { SideLabel } from '@/market/sides';
import type { TradeSide } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';
import { tradeActionColorKey } from '@/theme/variants';
import { usePressScale } from '@/ui/buttons/pressFeedback';
import { SideName } from '@/ui/controls/SideName';
import { Box, Icon, Text } from '@/ui/primitives';

interface Props extends SideLabel {
  side: TradeSide;
  /** What it answers. Many of these stand on a page, and readers tell them apart by it. */
  question?: string;
  /** Rupees a share. With it the button also tells what a winning share returns. */
  price?: number;
  disabled?: boolean;
  onPress?: () => void;
}

/**
 * Made once, outside the component: made during a render it would be a new type each time, and
 * React would mount the button again.
 */
const Frame = Animated.createAnimatedComponent(Pressable);

/** One side of a market where there is little room. */
export function MiniPriceButton({
  side,
  label,
  short,
  beside,
  question,
  price,
  disabled = false,
  onPress,
}: Props) {
  const rs = useRs();
  const { colors, borderRadii, spacing } = useTheme();
  const { animatedStyle, ...press } = usePressScale();
  const ink = tradeActionColorKey(side, 'label700');
  // Built once, since it is drawn either alone or beside the lock.
  const name = (
    <SideName
      variant="captionBold"
      fontSize={rs(12)}
      lineHeight={rs(16)}
      lineLetters={13}
      mostOfTwo={0.75}
      beside={beside}
      color={disabled ? 'textPlaceholder' : ink}
      textAlign="center"
      flexShrink={1}
    >
      {short}
    </SideName>
  );
  // filter drops what is missing, and short is left out when it equals the label. 'Yes', 'Y' and
  // 'Rain?' are read as "Yes, Y, Rain?"; with 'Yes' for both it is "Yes, Rain?". The height
  // depends on price being undefined, so a price of 0 still gets the taller button with the
  // multiplier.
  return (
    <Frame
      role="button"
      aria-label={[label, short !== label && short, question].filter(Boolean).join(', ')}
      aria-disabled={disabled}
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      {...press}
      style={[
        {
          alignItems: 'center',
          justifyContent: 'center',
          minWidth: rs(52),
          maxWidth: rs(104), // the question beside it needs the rest
          height: rs(price === undefined ? 30 : 34),
          paddingHorizontal: spacing.space2,
          borderRadius: borderRadii.sm,
          backgroundColor: colors[tradeActionColorKey(side, 'bg50')],
          opacity: disabled ? 0.5 : 1,
        },
        animatedStyle,
      ]}
    >
      {price !== undefined && (
        <Text
          variant="microStrong"
          fontSize={rs(8)}
          lineHeight={rs(10)}
          color={ink}
          fontVariant={['tabular-nums']}
        >
          {formatReturnMultiplierX(price)}
        </Text>
      )}
      {disabled ? (
        <Box flexDirection="row" alignItems="center" style={{ gap: 3 }}>
          <Icon name="lock" size={11} stroke={2} color="textPlaceholder" />
          {name}
        </Box>
      ) : (
        name
      )}
    </Frame>
  );
}
