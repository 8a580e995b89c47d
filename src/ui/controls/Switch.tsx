/*
 * Draws a toggle that holds no state: the side of the knob and the colour of the track both follow
 * from `value`, and a press only reports the opposite to the owner.
 */
import { Pressable, View } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';

import { pressOnSpace } from '../buttons/pressOnSpace';
import { Reach } from '../buttons/Reach';

interface Props {
  value: boolean;
  onValueChange: (next: boolean) => void;
  disabled?: boolean;
  /** What it turns on and off. */
  accessibilityLabel?: string;
}

/** An on/off toggle. It moves when its owner hands the new value back. */
export function Switch({ value, onValueChange, disabled = false, accessibilityLabel }: Props) {
  const { colors } = useTheme();
  const rs = useRs();
  // Goes by the `value` of this render: two calls before the owner has rendered again report the
  // same value twice.
  const toggle = () => onValueChange(!value);
  // Before scaling, the track's 44 less 4 of padding on each side leaves 36, so a knob of 22 has
  // 14 to travel.
  const knob = rs(22);
  return (
    <Pressable
      role="switch"
      aria-checked={value}
      aria-disabled={disabled}
      aria-label={accessibilityLabel}
      disabled={disabled}
      hitSlop={{ top: 9, bottom: 9 }}
      onPress={toggle}
      {...(!disabled && pressOnSpace(toggle))}
      style={{
        flexShrink: 0,
        flexDirection: 'row',
        alignItems: 'center',
        justifyContent: value ? 'flex-end' : 'flex-start',
        width: rs(44),
        height: rs(26),
        paddingHorizontal: rs(4),
        borderRadius: rs(13),
        backgroundColor: value ? colors.brand600 : colors.neutral200,
      }}
    >
      <Reach />
      <View
        style={{ width: knob, height: knob, borderRadius: knob / 2, backgroundColor: colors.surfaceCard }}
      />
    </Pressable>
  );
}
