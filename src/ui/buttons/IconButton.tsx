/*
 * Draws a button that shows an icon and no text, with an optional dot for news. `variant` becomes
 * the `look` that the theme knows, and `look` and `size` style the frame while the icon's size
 * comes from the theme's `layout`. A press fades the whole frame, dot included, and then reaches
 * the caller's handler.
 */
import { createRestyleComponent, createVariant, type VariantProps } from '@shopify/restyle';
import { type GestureResponderEvent, Pressable, type PressableProps } from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';

import { type Theme, useTheme } from '@/theme/theme';

import type { IconName } from '../iconGlyphs';
import { Box, Icon } from '../primitives';
import { usePressFade } from './pressFeedback';

export type IconButtonVariant = 'ghost' | 'filled' | 'danger' | 'notif';

/**
 * `style` is left out because the frame sets its own after `rest`. `disabled` is still accepted
 * and travels in `rest` to the `Pressable`; it does not change the look here.
 */
interface Props extends Omit<PressableProps, 'children' | 'style'> {
  icon: IconName;
  /** "notif" is "filled" with a dot for news. */
  variant?: IconButtonVariant;
  size?: 'sm' | 'md' | 'lg';
  /**
   * Required, since an icon alone gives a screen reader nothing to read out.
   */
  accessibilityLabel: string;
}

const Frame = createRestyleComponent<
  VariantProps<Theme, 'iconButtonVariants', 'look'> &
    VariantProps<Theme, 'iconButtonSizeVariants', 'size'> &
    AnimatedProps<PressableProps>,
  Theme
>(
  [
    createVariant<Theme, 'iconButtonVariants', 'look'>({ property: 'look', themeKey: 'iconButtonVariants' }),
    createVariant<Theme, 'iconButtonSizeVariants', 'size'>({
      property: 'size',
      themeKey: 'iconButtonSizeVariants',
    }),
  ],
  Animated.createAnimatedComponent(Pressable),
);

export function IconButton({
  icon,
  variant = 'filled',
  size = 'md',
  accessibilityLabel,
  onPressIn,
  onPressOut,
  ...rest
}: Props) {
  const { layout } = useTheme();
  // Opacity jumps between 1 and 0.85 with no transition in between.
  const press = usePressFade(0.85);
  // From here on `look` no longer tells "notif" from "filled", which is why the dot below asks
  // `variant` instead.
  const look = variant === 'notif' ? 'filled' : variant;
  const iconSize = {
    sm: layout.iconButtonIconSizeSm,
    md: layout.iconButtonIconSizeMd,
    lg: layout.iconButtonIconSizeLg,
  };
  return (
    <Frame
      role="button"
      aria-label={accessibilityLabel}
      {...rest}
      look={look}
      size={size}
      onPressIn={(event: GestureResponderEvent) => {
        // Feedback and caller share one event: leaving out either call would lose the fade or the
        // caller's handler.
        press.onPressIn();
        onPressIn?.(event);
      }}
      onPressOut={(event: GestureResponderEvent) => {
        press.onPressOut();
        onPressOut?.(event);
      }}
      style={[{ overflow: 'hidden' }, press.animatedStyle]}
    >
      <Icon
        name={icon}
        size={iconSize[size]}
        stroke={look === 'danger' ? 2 : 1.75}
        color={look === 'danger' ? 'textOnBrand' : 'textBody'}
      />
      {variant === 'notif' && (
        <Box
          testID="dot"
          position="absolute"
          top={layout.iconButtonBadgeInset}
          right={layout.iconButtonBadgeInset}
          width={layout.iconButtonBadgeSize}
          height={layout.iconButtonBadgeSize}
          borderRadius="full"
          borderWidth={1.5}
          borderColor="neutral50"
          backgroundColor="no500"
        />
      )}
    </Frame>
  );
}
