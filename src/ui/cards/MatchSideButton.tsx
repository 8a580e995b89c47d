/*
 * Draws the button for one side of a market, with the side's name, its price and a corner badge
 * for the return. The price is split off at the top and put into a context, while the other props
 * go to a memoised button. A new price therefore passes by the button and redraws just the two
 * readers of the context, the badge's text and the labelled price. The badge can also be used
 * alone, and then takes its price as a prop.
 */
import { type ComponentProps, createContext, memo, type ReactNode, use } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

import { formatInrPrice } from '@/market/money';
import { formatReturnMultiplierX } from '@/market/payout';
import type { SideLabel } from '@/market/sides';
import type { TradeSide } from '@/market/types';
import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';

import type { MarketTone } from '../badges/ProbBar';
import { usePressScale } from '../buttons/pressFeedback';
import { SideName } from '../controls/SideName';
import { Box, Icon, LETTER_ROOM, Text } from '../primitives';

type Colors = [button: ColorToken, badge: ColorToken, text: ColorToken];
/**
 * Checked with satisfies, so a new tone or side without colours fails to compile. The third colour
 * serves the badge's text and the button's own.
 */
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
export const OutcomeReturnBadge = ({ price, ...look }: BadgeProps) => (
  <Badge {...look}>{formatReturnMultiplierX(price)}</Badge>
);

/**
 * No price here: the caller passes the finished text as children, which lets the button put a
 * context reader there instead of a number.
 */
interface BadgeFrameProps extends Omit<BadgeProps, 'price'> {
  'aria-hidden'?: boolean;
  children: ReactNode;
}

/**
 * What is left in access goes on to the box. The button hides its badge from screen readers this
 * way; the badge used alone stays readable.
 */
function Badge({ side, tone = 'default', children, ...access }: BadgeFrameProps) {
  const rs = useRs();
  const [, badge, text] = COLORS[tone][side];
  return (
    <Box
      {...access}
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
        {children}
      </Text>
    </Box>
  );
}

interface Props extends BadgeProps, SideLabel {
  disabled?: boolean;
  onPress?: () => void;
  size?: 'lg' | 'md';
}

/**
 * Made once, outside of any render: a component created while rendering would be a new type each
 * time, and React would mount the button afresh.
 */
const Frame = Animated.createAnimatedComponent(Pressable);

/**
 * Unscaled; the button passes each number through rs before use.
 */
const SIZES = { lg: { height: 44, text: 13, line: 18 }, md: { height: 36, text: 12, line: 16 } };
/** What a line of the button surely holds. */
const LINE_LETTERS = 11;

/** The price goes straight to its texts, so that a tick draws the texts and not the button around them. */
const Price = createContext(0);
/**
 * A component of its own, so that the context is read here and not in Button, which would then
 * redraw with every price.
 */
const Return = () => formatReturnMultiplierX(use(Price));

/** One side of a market with its price; the press is the caller's. */
export const MatchSideButton = ({ price, ...button }: Props) => (
  <Price value={price}>
    <Button {...button} />
  </Price>
);

/**
 * The memo holds as long as the other props stay the same, so a caller that passes a new onPress
 * with each render loses what the context gains.
 */
const Button = memo(function Button({
  side,
  label,
  short,
  beside,
  disabled = false,
  onPress,
  size = 'lg',
  tone = 'default',
}: Omit<Props, 'price'>) {
  const rs = useRs();
  const { colors, borderRadii, spacing } = useTheme();
  const { animatedStyle, ...press } = usePressScale();
  const [button, , text] = COLORS[tone][side];
  // Greys the lock, the name and the price of a disabled button; the badge keeps the colour of its
  // side.
  const ink = disabled ? 'textPlaceholder' : text;
  // Goes by the longer of this name and the one beside it, so that both buttons of a pair make
  // room together. With 5 and 12 letters both get the top padding; with 5 and 11 neither does. A
  // missing neighbour counts as 0.
  const mayTakeTwoLines = Math.max(short.length, beside?.length ?? 0) > LINE_LETTERS;
  return (
    <Frame
      role="button"
      aria-disabled={disabled}
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      {...press}
      style={[
        styles.button,
        {
          height: rs(SIZES[size].height),
          paddingHorizontal: spacing.space2,
          paddingTop: mayTakeTwoLines ? rs(10) : 0, // the badge would lie over the first
          borderRadius: borderRadii.sm,
          backgroundColor: colors[button],
          opacity: disabled ? 0.5 : 1,
        },
        animatedStyle,
      ]}
    >
      <Badge aria-hidden side={side} tone={tone}>
        <Return />
      </Badge>
      {disabled && <Icon name="lock" size={12} stroke={2} color={ink} />}
      <LabelledPrice
        {...{ label, short, beside }}
        fontFamily="PlusJakartaSans_700Bold"
        fontSize={rs(SIZES[size].text)}
        lineHeight={rs(SIZES[size].line)}
        color={ink}
        fontVariant={['tabular-nums']}
      />
    </Frame>
  );
});

/** A long name gives way to the price. Screen readers hear the whole name, and take the button's from here. */
function LabelledPrice({
  label,
  short,
  ...look
}: SideLabel &
  Pick<ComponentProps<typeof SideName>, 'fontSize' | 'lineHeight'> &
  ComponentProps<typeof Text>) {
  // Read here, below the memoised button, for the same reason as in Return. The one string serves
  // the spoken label and the visible price.
  const price = formatInrPrice(use(Price));
  return (
    <>
      <SideName
        {...look}
        lineLetters={LINE_LETTERS}
        mostOfTwo={0.8}
        flexShrink={1}
        aria-label={`${label} ${price}`}
      >
        {short}
      </SideName>
      <Text {...look} {...LETTER_ROOM} numberOfLines={1} flexShrink={0} aria-hidden>
        {price}
      </Text>
    </>
  );
}

/**
 * A zero basis with equal growth gives buttons in one row the same width whatever their names. The
 * zero minimum lets a long name shrink, and the hidden overflow cuts the badge to the rounded
 * corner.
 */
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
