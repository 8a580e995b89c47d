/*
 * Draws a line of text that can be pressed like a button and fades while it is.
 */
import { Pressable } from 'react-native';
import Animated from 'react-native-reanimated';

import { usePressFade } from '@/ui/buttons/pressFeedback';
import { Text } from '@/ui/primitives';

/**
 * Made once, outside the component: made during a render, it would be a new type each time and be
 * mounted anew.
 */
const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

interface Props {
  title: string;
  disabled?: boolean;
  onPress: () => void;
}

/** The quiet way on beside or below a main button. */
export function TextLink({ title, disabled = false, onPress }: Props) {
  // The style is taken out, as it has to be merged with flexShrink; the rest is spread as props.
  const { animatedStyle, ...press } = usePressFade(0.6);
  return (
    <AnimatedPressable
      role="button"
      aria-label={title}
      hitSlop={12}
      disabled={disabled}
      onPress={onPress}
      {...press}
      style={[{ flexShrink: 1 }, animatedStyle]}
    >
      <Text variant="labelStrong" color={disabled ? 'textPlaceholder' : 'textLink'}>
        {title}
      </Text>
    </AnimatedPressable>
  );
}
