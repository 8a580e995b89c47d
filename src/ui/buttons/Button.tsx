/*
 * Draws a flat, themed button that can hold an icon, a title or both. The props are first narrowed
 * to one `look`, which then picks the frame's style, the text style and the icon's stroke and
 * colour, so that these agree. Height and label line height go through `useButtonRoom`, whose
 * answer sets the frame, the padding, the touch margin and the number of lines. Press events run
 * the scale animation first and the caller's handler after it.
 */
import { createRestyleComponent, createVariant, type VariantProps } from '@shopify/restyle';
import { memo, type Ref } from 'react';
import {
  ActivityIndicator,
  type GestureResponderEvent,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  type View,
  type ViewStyle,
} from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';

import type { ColorToken } from '@/theme/palette';
import { type Theme, useTheme } from '@/theme/theme';

import type { IconName } from '../iconGlyphs';
import { Icon, LETTER_ROOM, Text } from '../primitives';
import { useButtonRoom } from './useButtonRoom';
import { usePressScale } from './pressFeedback';

/**
 * Taken from the theme's keys, so a variant added there becomes a valid prop here. `defaults` is
 * restyle's entry for shared base styles, not something to choose.
 */
export type ButtonVariant = Exclude<keyof Theme['buttonStyleVariants'], 'defaults'>;
export type ButtonSize = Exclude<keyof Theme['buttonSizeVariants'], 'defaults'>;

export interface ButtonProps extends Omit<PressableProps, 'children' | 'style' | 'disabled'> {
  title?: string;
  icon?: IconName;
  variant?: ButtonVariant;
  size?: ButtonSize;
  disabled?: boolean;
  loading?: boolean;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<View>;
}

/**
 * Reanimated has to wrap the `Pressable`, because a plain one would not follow the animated style
 * that `usePressScale` returns.
 */
const Frame = createRestyleComponent<
  VariantProps<Theme, 'buttonSizeVariants', 'size'> &
    VariantProps<Theme, 'buttonStyleVariants', 'look'> &
    AnimatedProps<PressableProps> & { ref?: Ref<View> },
  Theme
>(
  [
    createVariant<Theme, 'buttonSizeVariants', 'size'>({ property: 'size', themeKey: 'buttonSizeVariants' }),
    createVariant<Theme, 'buttonStyleVariants', 'look'>({
      property: 'look',
      themeKey: 'buttonStyleVariants',
    }),
  ],
  Animated.createAnimatedComponent(Pressable),
);

const ICON_SIZE = { sm: 14, md: 16, lg: 18 } satisfies Record<ButtonSize, number>;
/**
 * `satisfies` makes the type check fail while a variant of the theme has no colour here, yet keeps
 * the literal token names.
 */
const ICON_COLOR = {
  primary: 'textOnBrand',
  danger: 'textOnBrand',
  disabled: 'textPlaceholder',
  following: 'brand700',
  yes: 'actionYes700',
  no: 'actionNo700',
  secondary: 'textPrimary',
  ghost: 'textPrimary',
} satisfies Record<ButtonVariant, ColorToken>;

/** The flat button of dialogs, sheets and lists. */
export const Button = memo(function Button({
  title,
  icon,
  variant = 'primary',
  size = 'md',
  disabled = false,
  loading = false,
  style,
  accessibilityLabel = title,
  onPressIn,
  onPressOut,
  ...rest
}: ButtonProps) {
  const { buttonSizeVariants, buttonTextSizeVariants, buttonTextStyleVariants, colors } = useTheme();
  const press = usePressScale();
  const inactive = disabled || loading;
  // Loading counts as inactive, so it replaces the chosen variant too: a loading `danger` button
  // wears the `disabled` look and its icon gets the 1.75 stroke.
  const look = inactive ? 'disabled' : variant;
  const { height } = buttonSizeVariants[size];
  const label = buttonTextSizeVariants[size];
  // A label without a line height falls back to the full height, which comes to one line at normal
  // letter size: 40 / 40 = 1. With a line height of 18 the same button would allow floor(40 / 18)
  // = 2.
  const room = useButtonRoom(height, label.lineHeight ?? height);

  return (
    // `look` stays behind `size`: the later one wins, and YES and NO spread their content.
    <Frame
      role="button"
      aria-label={accessibilityLabel}
      aria-busy={loading}
      hitSlop={room.hitSlop}
      {...rest}
      size={size}
      look={look}
      disabled={inactive}
      onPressIn={(event: GestureResponderEvent) => {
        // The caller's handler was taken out of `rest`, so it has to be called here or it would be
        // lost.
        press.onPressIn();
        onPressIn?.(event);
      }}
      onPressOut={(event: GestureResponderEvent) => {
        press.onPressOut();
        onPressOut?.(event);
      }}
      style={[
        press.animatedStyle,
        room.frame,
        { paddingVertical: room.paddingVertical },
        icon && title ? styles.gap : null,
        style,
      ]}
    >
      {icon && (
        <Icon
          name={icon}
          size={ICON_SIZE[size]}
          stroke={look === 'primary' || look === 'danger' ? 2 : 1.75}
          color={loading ? 'transparent' : ICON_COLOR[look]}
        />
      )}
      {title && (
        <Text
          {...label}
          {...buttonTextStyleVariants[look]}
          {...(loading && { color: 'transparent' })} // keeps its place, so that the button keeps its width
          {...LETTER_ROOM}
          flexShrink={1}
          textAlign="center"
          numberOfLines={room.lines}
        >
          {title}
        </Text>
      )}
      {loading && <ActivityIndicator color={colors.textPrimary} style={StyleSheet.absoluteFill} />}
    </Frame>
  );
});

const styles = StyleSheet.create({ gap: { gap: 6 } });
