import { createContext, memo, use, useCallback } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

import { useMarketEntity } from '@/api/useLiveMarks';
import { isMarketTradingInactive } from '@/market/marketStatus';
import { formatInrPrice } from '@/market/money';
import { outcomeLabelOrGeneric } from '@/market/outcomes';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';
import { usePressScale } from '@/ui/buttons/pressFeedback';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { isFaintOn, type TeamTone } from './teamColors';
import { useSteadyPress } from './useSteadyPress';

interface Props {
  market: DisplayMarket;
  side: TradeSide;
  label?: string;
  labelLines?: number;
  /** Spoken before the price: "Brazil to win". */
  accessibilityName: string;
  /** Who wins with YES. The trade sheet shows it for a market without names of its own. */
  yesName?: string;
  tone?: TeamTone | null;
  /** Hidden cards pass false and show the market as it was given. */
  liveEnabled?: boolean;
  /** Given the market as it was given here, with that name. */
  onTrade: (market: DisplayMarket, side: TradeSide) => void;
}

/** The price goes straight to its text, so that a tick draws the text and not the button around it. */
const Price = createContext(0);

/** One outcome of a match with its live price, in the colour of its team. */
export const FootballPriceButton = memo(function FootballPriceButton({
  market,
  side,
  yesName,
  tone,
  liveEnabled = true,
  onTrade,
  ...texts
}: Props) {
  const live = useMarketEntity(market, { enabled: liveEnabled });
  const disabled = isMarketTradingInactive(live);
  const trade = useCallback(() => {
    const yesOutcomeLabel = outcomeLabelOrGeneric(market.yesOutcomeLabel, yesName ?? '');
    onTrade(yesName ? { ...market, yesOutcomeLabel } : market, side);
  }, [onTrade, market, side, yesName]);
  return (
    <Price value={side === 'yes' ? live.yesPrice : live.noPrice}>
      <Button
        {...texts}
        marketNo={market.id}
        disabled={disabled}
        tone={disabled ? null : tone}
        trade={trade}
      />
    </Price>
  );
});

interface ButtonProps extends Pick<Props, 'label' | 'labelLines' | 'accessibilityName' | 'tone'> {
  marketNo: string;
  disabled: boolean;
  trade: () => void;
}

const Button = memo(function Button({
  label,
  labelLines = 1,
  accessibilityName,
  tone,
  marketNo,
  disabled,
  trade,
}: ButtonProps) {
  const rs = useRs();
  const { colors, borderRadii } = useTheme();
  const needsOutline = tone ? isFaintOn(colors.surfaceCard, tone.fill) : false;
  const { animatedStyle, ...scale } = usePressScale();
  const press = useSteadyPress(marketNo, { onPress: trade, ...scale });
  return (
    <Animated.View style={[styles.room, animatedStyle]}>
      <Pressable
        role="button"
        disabled={disabled}
        hitSlop={4}
        {...press}
        style={[styles.full, { borderRadius: borderRadii.md }]}
      >
        <Box
          testID="football-price-button-face"
          flexGrow={1}
          alignItems="center"
          justifyContent="center"
          gap="space1"
          paddingHorizontal="space2"
          paddingVertical="space1"
          borderRadius="md"
          minHeight={rs(label ? 52 : 40)}
          backgroundColor="surfaceInput"
          opacity={disabled ? 0.5 : 1}
          borderWidth={needsOutline ? 1 : 0}
          borderColor="borderStrong"
          style={tone && { backgroundColor: tone.fill }}
        >
          {(label || disabled) && (
            <Box aria-hidden flexDirection="row" alignItems="center" gap="space1" maxWidth="100%">
              {disabled && <Icon name="lock" size={10} stroke={2} color="textSecondary" />}
              {label && (
                <Text
                  testID="football-outcome-label"
                  variant="captionStrong"
                  color="textSecondary"
                  textAlign="center"
                  flexShrink={1}
                  numberOfLines={labelLines}
                  style={[LETTER_ROOM.style, tone && { color: tone.text }]}
                >
                  {label}
                </Text>
              )}
            </Box>
          )}
          <PriceText name={accessibilityName} tone={tone} />
        </Box>
      </Pressable>
    </Animated.View>
  );
});

/** Screen readers take the button's name from here. */
function PriceText({ name, tone }: { name: string; tone: Props['tone'] }) {
  const price = formatInrPrice(use(Price));
  return (
    <Text
      testID="football-price-button-price"
      aria-label={`${name}, ${price}`}
      variant="labelStrong"
      color="textPrimary"
      fontVariant={['tabular-nums']}
      numberOfLines={1}
      style={tone && { color: tone.text }}
    >
      {price}
    </Text>
  );
}

const styles = StyleSheet.create({
  room: { flexGrow: 1, flexShrink: 1, flexBasis: 0, minWidth: 0 },
  full: { flexGrow: 1 }, // as high as its neighbour
});
