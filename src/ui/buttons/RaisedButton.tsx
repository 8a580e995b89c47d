/*
 * Turns the props of a call to action into the measures, colours and press handler that
 * `RaisedFrame` draws and animates. The frame owns the progress state and hands `press` a
 * `release` when a press has opened one. `press` either passes that on to `onPressWithNext` or
 * calls it itself once `onPress` has returned.
 */
import { type ReactNode, useMemo } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { useMotionDuration, useReducedMotion } from '@/theme/motion';
import { useRs, useTheme } from '@/theme/theme';

import { LETTER_ROOM, Text } from '../primitives';
import type { ButtonSize } from './Button';
import { RaisedFrame, type Release } from './RaisedFrame';
import { raisedButtonPaletteForVariant, type RaisedButtonVariant } from './raisedPalette';
import { useButtonRoom } from './useButtonRoom';

export const RAISE_LEVEL_DEFAULT_PX = 4;

const PADDING = { sm: 'space3', md: 'space5', lg: 'space6' } as const;

export interface RaisedButtonProps {
  title?: string;
  /** In place of the title. */
  children?: ReactNode;
  variant?: RaisedButtonVariant;
  size?: ButtonSize;
  disabled?: boolean;
  /** Takes no presses but keeps its colours. */
  readOnly?: boolean;
  loading?: boolean;
  /** Each press shows progress until `onPressWithNext` releases it. */
  progress?: boolean;
  /** Fills the parent's width. */
  stretch?: boolean;
  height?: number;
  paddingHorizontal?: number;
  raiseLevel?: number;
  onPress?: () => void;
  onPressWithNext?: (release: Release) => void;
  /** For children that do not read well as a label. */
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
}

/** The raised button of the main calls to action. */
export function RaisedButton({
  title,
  children,
  variant = 'primary',
  size = 'md',
  disabled = false,
  readOnly = false,
  loading = false,
  progress = false,
  stretch = true,
  height,
  paddingHorizontal,
  raiseLevel,
  onPress,
  onPressWithNext,
  accessibilityLabel = title,
  style,
}: RaisedButtonProps) {
  const theme = useTheme();
  const rs = useRs();
  const still = useReducedMotion();
  const progressMs = useMotionDuration();
  // `readOnly` beats `disabled` for the colours but not for presses: with both set the variant's
  // palette stays, and `inactive` still blocks the button. Loading alone keeps the colours as
  // well.
  const shown = disabled && !readOnly ? 'disabled' : variant;
  const palette = useMemo(() => raisedButtonPaletteForVariant(theme, shown), [theme, shown]);
  const inactive = disabled || loading || readOnly;
  // With reduced motion the raise is 0 even if the caller asked for more, so the frame draws no
  // base and the face has nowhere to sink. The `??` lets an explicit `raiseLevel` of 0 through.
  const raise = still ? 0 : (raiseLevel ?? rs(RAISE_LEVEL_DEFAULT_PX));
  const label = theme.buttonTextSizeVariants[size];
  const fullHeight = height ?? theme.buttonSizeVariants[size].height;
  // The raise is taken off the height before lines are counted. At normal letter size, a height of
  // 42, a line height of 20 and a raise of 4 give floor(38 / 20) = 1 line, where 42 / 20 would
  // have allowed 2.
  const room = useButtonRoom(fullHeight, label.lineHeight ?? fullHeight, raise);

  const press = (release?: Release) => {
    // Releases at once, so that a press arriving while inactive cannot leave the progress state
    // open.
    if (inactive) return release?.();
    // Takes precedence over `onPress`, which is not called when both are given. From here the
    // caller decides when progress ends.
    if (onPressWithNext) return onPressWithNext((after) => release?.(after));
    onPress?.();
    release?.();
  };

  return (
    <RaisedFrame
      palette={palette}
      frame={room.frame}
      hitSlop={room.hitSlop}
      paddingVertical={room.paddingVertical}
      paddingHorizontal={paddingHorizontal ?? theme.spacing[PADDING[size]]}
      borderRadius={theme.borderRadii[size === 'sm' ? 'md' : 'lg']}
      raiseLevel={raise}
      stretch={stretch}
      disabled={inactive}
      loading={loading}
      progress={progress && !loading}
      progressMs={progressMs}
      springs={!still}
      accessibilityLabel={accessibilityLabel}
      style={style}
      onPress={press}
    >
      {children ?? (
        <Text
          {...label}
          style={[LETTER_ROOM.style, { color: palette.textColor }]}
          flexShrink={1}
          textAlign="center"
          numberOfLines={room.lines}
        >
          {title}
        </Text>
      )}
    </RaisedFrame>
  );
}
