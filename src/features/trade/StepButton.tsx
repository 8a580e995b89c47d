/*
 * Draws an icon button for stepping a number up or down. It holds no number and knows no limits:
 * the owner changes the value in onPress and says through disabled when there is no further step.
 */
import { Pressable } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';
import { Icon } from '@/ui/primitives';

interface Props {
  icon: 'minus' | 'plus' | 'chevUp' | 'chevDown';
  accessibilityLabel: string;
  /**
   * Width and height before scaling, as rs is applied here; passing a scaled size would scale it
   * twice. The icon keeps its own size of 18 whatever this is.
   */
  size: number;
  /** A button that stands alone has a ground of its own; one inside a field has none. */
  ground?: 'none' | 'square' | 'round';
  /**
   * Blocks the press and dims the button to the same 0.4 as while it is pressed.
   */
  disabled?: boolean;
  onPress: () => void;
}

/** Moves a number by one step. */
export function StepButton({
  icon,
  accessibilityLabel,
  size,
  ground = 'none',
  disabled = false,
  onPress,
}: Props) {
  const { colors, borderRadii } = useTheme();
  const rs = useRs();
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      disabled={disabled}
      hitSlop={6}
      onPress={onPress}
      style={({ pressed }) => [
        {
          alignItems: 'center',
          justifyContent: 'center',
          width: rs(size),
          height: rs(size),
          borderRadius: ground === 'round' ? rs(size / 2) : borderRadii.md,
          backgroundColor: ground === 'none' ? 'transparent' : colors.neutral100,
        },
        (pressed || disabled) && { opacity: 0.4 },
      ]}
    >
      <Icon name={icon} size={rs(18)} stroke={2} color="textPrimary" />
    </Pressable>
  );
}
