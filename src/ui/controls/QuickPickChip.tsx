/*
 * Draws a pressable chip with a label and an optional icon, whose colours follow from `selected`
 * and `disabled`. The two flags pick a `look` among the theme's `chipVariants` for the frame and,
 * separately, a colour for the icon and the text. A press runs the handlers of `usePressFade`
 * first and the caller's own after them; the remaining properties go on to the frame.
 */
import { createRestyleComponent, createVariant, type VariantProps } from '@shopify/restyle';
import { type GestureResponderEvent, Pressable, type PressableProps } from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';

import { type Theme, useRs } from '@/theme/theme';

import { pressedState } from '../buttons/pressedState';
import { usePressFade } from '../buttons/pressFeedback';
import type { IconName } from '../iconGlyphs';
import { Icon, LETTER_ROOM, Text } from '../primitives';

/**
 * `style` is left out because the chip sets its own after `...rest`, which would replace a
 * caller's.
 */
interface Props extends Omit<PressableProps, 'children' | 'style' | 'disabled'> {
  label: string;
  selected?: boolean;
  disabled?: boolean;
  icon?: IconName;
  /** Takes an equal share of its row. */
  stretch?: boolean;
}

/**
 * Made once, outside the component: a new component type on each render would mount the chip anew
 * and cut a press short.
 */
const Frame = createRestyleComponent<
  VariantProps<Theme, 'chipVariants', 'look'> & AnimatedProps<PressableProps>,
  Theme
>(
  [createVariant<Theme, 'chipVariants', 'look'>({ property: 'look', themeKey: 'chipVariants' })],
  Animated.createAnimatedComponent(Pressable),
);

/** One of a few ready answers: an amount, a percentage, an option. */
export function QuickPickChip({
  label,
  selected = false,
  disabled = false,
  icon,
  stretch = false,
  onPressIn,
  onPressOut,
  ...rest
}: Props) {
  const rs = useRs();
  // The handlers stay together in `press`, since the caller's own have the same names here.
  const { animatedStyle, ...press } = usePressFade(0.85);
  // `disabled` wins over `selected`, in the same order as for `look` below, so that ink and frame
  // agree when both are set.
  const ink = disabled ? 'textPlaceholder' : selected ? 'secondary700' : 'textPrimary';
  return (
    <Frame
      role="button"
      {...pressedState(selected)}
      aria-label={label}
      hitSlop={6}
      {...rest}
      look={disabled ? 'disabled' : selected ? 'selected' : undefined}
      disabled={disabled}
      onPressIn={(event: GestureResponderEvent) => {
        press.onPressIn();
        onPressIn?.(event);
      }}
      onPressOut={(event: GestureResponderEvent) => {
        press.onPressOut();
        onPressOut?.(event);
      }}
      style={[
        { flexDirection: 'row', gap: rs(4) },
        stretch && { flexGrow: 1, flexShrink: 1, flexBasis: 0, minWidth: 0 },
        !disabled && animatedStyle,
      ]}
    >
      {icon && <Icon name={icon} size={14} stroke={2} color={ink} />}
      <Text
        variant="labelStrong"
        color={ink}
        fontVariant={['tabular-nums']}
        {...LETTER_ROOM}
        flexShrink={1}
        numberOfLines={1}
      >
        {label}
      </Text>
    </Frame>
  );
}
