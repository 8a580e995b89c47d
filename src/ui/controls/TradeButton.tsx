/*
 * Splits a buy button into two parts that draw at different rates. `TradeButton` takes `price` out
 * of its properties, formats it and hands it down through a context, while the rest goes to the
 * memoised `Button`. When only the price changes, `Button` is skipped and `Price`, which reads the
 * context, draws alone.
 */
import { createContext, memo, use } from 'react';
import { useTranslation } from 'react-i18next';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { formatInrPrice, NO_FIGURE } from '@/market/money';
import { outcomeLabelOrGeneric } from '@/market/outcomes';
import type { TradeSide } from '@/market/types';
import { useTheme } from '@/theme/theme';

import { RaisedButton } from '../buttons/RaisedButton';
import { raisedButtonPaletteForVariant } from '../buttons/raisedPalette';
import { Box, Icon, Text } from '../primitives';
import { SideName } from './SideName';

interface Props {
  side: TradeSide;
  /** Rupees a share. */
  price?: number | null;
  outcomeLabel?: string | null;
  /** What the other side is called on its button. */
  beside?: string;
  size?: 'md' | 'lg';
  /**
   * Replaces the height that goes with `size`; the letters still follow `size`.
   */
  height?: number;
  loading?: boolean;
  disabled?: boolean;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** The price goes straight to its text, so that a tick draws the text and not the button around it. */
const PriceText = createContext('');
/**
 * A component of its own, because reading the context inside `Button` would draw the whole button
 * on each tick, `memo` or not. The context holds a string, so a tick that formats to the same text
 * draws nothing.
 */
const Price = () => use(PriceText);

/** Buys one side of a market at the price it shows. */
export const TradeButton = ({ price, ...button }: Props) => (
  <PriceText value={typeof price === 'number' ? formatInrPrice(price) : NO_FIGURE}>
    <Button {...button} />
  </PriceText>
);

/**
 * `memo` compares shallowly: a caller that makes a new `onPress` or `style` on each render has the
 * whole button drawn each time.
 */
const Button = memo(function Button({
  side,
  outcomeLabel,
  beside,
  size = 'md',
  height,
  loading = false,
  disabled = false,
  onPress,
  style,
}: Omit<Props, 'price'>) {
  const { t } = useTranslation();
  const theme = useTheme();
  const { layout, buttonTextSizeVariants } = theme;
  // The label and the price are drawn here as children and are given their colour by hand;
  // `disabled` wins over `side`.
  const ink = raisedButtonPaletteForVariant(theme, disabled ? 'disabled' : side).textColor;
  const { fontSize, lineHeight } = buttonTextSizeVariants[size];
  const label = outcomeLabelOrGeneric(outcomeLabel, t(side === 'yes' ? 'common.yes' : 'common.no'));

  return (
    <View style={[SHARE, style]}>
      <RaisedButton
        variant={side}
        size={size}
        height={height ?? (size === 'lg' ? layout.tradeButtonHeightLg : layout.tradeButtonHeightMd)}
        paddingHorizontal={layout.tradeButtonPaddingH}
        loading={loading}
        disabled={disabled}
        onPress={onPress}
      >
        <Box flex={1} flexDirection="row" alignItems="center" justifyContent="space-between" gap="space1">
          {disabled && (
            <Box alignSelf="center">
              <Icon name="lock" size={12} stroke={2} color="textPlaceholder" />
            </Box>
          )}
          <SideName
            {...{ fontSize, lineHeight, beside }}
            lineLetters={8}
            mostOfTwo={size === 'lg' ? 1 : 0.75}
            fontFamily="PlusJakartaSans_700Bold"
            flex={1}
            style={{ color: ink }}
          >
            {label}
          </SideName>
          <Text
            {...{ fontSize, lineHeight }}
            fontFamily="Inter_700Bold"
            fontVariant={['tabular-nums']}
            flexShrink={0}
            style={{ color: ink }}
          >
            <Price />
          </Text>
        </Box>
      </RaisedButton>
    </View>
  );
});

/**
 * With a basis of 0, buttons side by side get equal widths whatever the length of their labels,
 * and `minWidth: 0` lets a long label shrink.
 */
const SHARE: ViewStyle = { flexGrow: 1, flexShrink: 1, flexBasis: 0, minWidth: 0 };
