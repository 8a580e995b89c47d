/*
 * Puts a marker beside a label and an optional description, and makes the whole row one pressable
 * control. Radio and Checkbox supply the marker and the role; the row adds the accessibility
 * state, the fade on press and the disabled look. It keeps no record of `on`, and a press is
 * reported even if the row is on already.
 */
import type { ReactNode } from 'react';
import { Platform, Pressable } from 'react-native';
import Animated from 'react-native-reanimated';

import { useRs, useTheme } from '@/theme/theme';

import { pressOnSpace } from '../buttons/pressOnSpace';
import { usePressFade } from '../buttons/pressFeedback';
import { Box, Text } from '../primitives';

/**
 * Created once, outside the component: a new one per render would remount the row.
 */
const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

interface Props {
  role: 'radio' | 'checkbox';
  on: boolean;
  marker: ReactNode;
  label: string;
  description?: string;
  disabled?: boolean;
  onPress: () => void;
}

/** The row of a radio or a checkbox; all of it can be pressed. */
export function SelectionRow({ role, on, marker, label, description, disabled = false, onPress }: Props) {
  const { spacing } = useTheme();
  const rs = useRs();
  // The style goes into `style` below, the rest onto the pressable as props. When disabled, a
  // fixed opacity takes the style's place.
  const { animatedStyle, ...press } = usePressFade(0.72);
  // Browsers know a radio only as checked, the phone's reader as selected.
  const state = role === 'radio' && Platform.OS !== 'web' ? { 'aria-selected': on } : { 'aria-checked': on };
  return (
    <AnimatedPressable
      role={role}
      {...state}
      aria-label={label}
      accessibilityHint={description}
      hitSlop={8}
      disabled={disabled}
      onPress={disabled ? undefined : onPress}
      {...press}
      {...(!disabled && pressOnSpace(onPress))}
      style={[
        {
          minHeight: rs(44),
          paddingVertical: rs(10),
          flexDirection: 'row',
          alignItems: 'center',
          gap: spacing.space3,
        },
        disabled ? { opacity: 0.4 } : animatedStyle,
      ]}
    >
      {marker}
      <Box flex={1}>
        <Text variant="labelStrong" color={disabled ? 'textPlaceholder' : 'textPrimary'}>
          {label}
        </Text>
        {description && (
          <Text
            variant="caption"
            color={disabled ? 'textPlaceholder' : 'textSecondary'}
            style={{ marginTop: rs(2) }}
          >
            {description}
          </Text>
        )}
      </Box>
    </AnimatedPressable>
  );
}
