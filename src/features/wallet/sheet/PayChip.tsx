/*
 * Draws a pill-shaped button whose colours and accessibility state both follow the selected prop.
 * It keeps no choice of its own: a press is reported to the parent, which has to pass the new
 * state back.
 */
import { Pressable } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';
import { pressedState } from '@/ui/buttons/pressedState';
import { usePressFade } from '@/ui/buttons/pressFeedback';
import { LETTER_ROOM, Text } from '@/ui/primitives';
import Animated from 'react-native-reanimated';

/**
 * Made once for the module; made during rendering, it would be a new component type each time and
 * remount the chip.
 */
const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

interface Props {
  label: string;
  selected: boolean;
  onPress: () => void;
}

/** One of a few ways to pay or ready amounts, all equally wide. */
export function PayChip({ label, selected, onPress }: Props) {
  const { colors, spacing } = useTheme();
  const rs = useRs();
  // The rest is spread after onPress, and animatedStyle comes last in the style list, so on a
  // clash the hook's values win.
  const { animatedStyle, ...press } = usePressFade(0.85);
  return (
    <AnimatedPressable
      role="button"
      {...pressedState(selected)}
      hitSlop={4}
      onPress={onPress}
      {...press}
      style={[
        {
          flexGrow: 1,
          flexBasis: 0,
          minWidth: rs(54),
          minHeight: rs(40),
          alignItems: 'center',
          justifyContent: 'center',
          paddingHorizontal: spacing.space1,
          borderRadius: 999,
          borderWidth: 1,
          borderColor: selected ? colors.brand600 : colors.secondary100,
          backgroundColor: selected ? colors.brand600 : colors.secondary50,
        },
        animatedStyle,
      ]}
    >
      <Text
        variant="captionStrong"
        color={selected ? 'textOnBrand' : 'secondary700'}
        fontVariant={['tabular-nums']}
        {...LETTER_ROOM}
        numberOfLines={1}
        maxFontSizeMultiplier={1} // as many stand in a row as fit
      >
        {label}
      </Text>
    </AnimatedPressable>
  );
}
