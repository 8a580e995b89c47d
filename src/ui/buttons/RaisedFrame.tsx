import { type ReactNode, useRef, useState } from 'react';
import {
  ActivityIndicator,
  type Insets,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import Animated, {
  interpolate,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { motion, motionTiming } from '@/theme/motion';

import type { RaisedButtonPalette } from './raisedPalette';

/** Ends the progress state; what it is given runs right after. */
export type Release = (after?: () => void) => void;

interface Props {
  palette: RaisedButtonPalette;
  /** Takes the frame's height and what it may grow to. */
  frame: ViewStyle;
  hitSlop: Insets;
  paddingVertical: number;
  paddingHorizontal: number;
  borderRadius: number;
  /** How far the face stands above its base, and sinks when pressed. */
  raiseLevel: number;
  stretch: boolean;
  disabled: boolean;
  loading: boolean;
  /** Each press then opens a progress state that lasts until it is released. */
  progress: boolean;
  progressMs: number;
  springs: boolean;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  onPress: (release?: Release) => void;
  children: ReactNode;
}

const SPRING = { damping: 14, stiffness: 420, mass: 0.6, reduceMotion: ReduceMotion.Never };
const QUICK = motionTiming(motion.motionFast);

/** A face raised above a darker base that sinks when pressed. */
export function RaisedFrame({
  palette,
  frame,
  hitSlop,
  paddingVertical,
  paddingHorizontal,
  borderRadius,
  raiseLevel,
  stretch,
  disabled,
  loading,
  progress,
  progressMs,
  springs,
  accessibilityLabel,
  style,
  onPress,
  children,
}: Props) {
  const depth = useSharedValue(0); // 0 at rest, 1 all the way down
  const done = useSharedValue(0);
  const holding = useRef(false); // told at once, so that a second tap in the same moment finds it
  const [waiting, setWaiting] = useState(false);
  const busy = loading || waiting;

  const face = useAnimatedStyle(() => ({ transform: [{ translateY: depth.get() * raiseLevel }] }));
  // The spring swings a little past its rest, where there is no tint.
  const tint = useAnimatedStyle(() => ({ opacity: interpolate(depth.get(), [0, 1], [0, 0.85], 'clamp') }));
  const bar = useAnimatedStyle(() => ({ transform: [{ scaleX: done.get() }] }));

  const sink = () => depth.set(withTiming(1, QUICK));
  const rise = () => depth.set(springs ? withSpring(0, SPRING) : withTiming(0, QUICK));

  const release: Release = (after) => {
    if (holding.current) {
      holding.current = false;
      setWaiting(false);
      done.set(0);
      rise();
    }
    after?.();
  };
  const press = () => {
    if (holding.current) return;
    if (!progress) return onPress();
    holding.current = true;
    setWaiting(true);
    sink();
    done.set(withTiming(1, motionTiming(progressMs)));
    onPress(release);
  };

  const rounded = { borderRadius };
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      aria-busy={busy}
      hitSlop={hitSlop}
      disabled={disabled || waiting}
      onPressIn={sink}
      onPressOut={() => !holding.current && rise()}
      onPress={press}
      style={[stretch ? styles.stretch : styles.hug, frame, style]}
    >
      {raiseLevel > 0 && (
        <>
          <View
            style={[
              styles.layer,
              rounded,
              styles.shadow,
              { top: raiseLevel, backgroundColor: palette.backgroundShadow },
            ]}
          />
          <View
            style={[
              styles.layer,
              rounded,
              { top: raiseLevel, bottom: 1, backgroundColor: palette.backgroundDarker },
            ]}
          />
        </>
      )}
      <Animated.View
        testID="face"
        style={[
          styles.face,
          rounded,
          face,
          {
            marginBottom: raiseLevel,
            paddingVertical,
            paddingHorizontal,
            backgroundColor: palette.backgroundColor,
            borderColor: palette.borderColor,
            borderWidth: palette.borderWidth ?? 0,
          },
        ]}
      >
        <Animated.View style={[styles.layer, { backgroundColor: palette.backgroundDarker }, tint]} />
        {waiting && (
          <Animated.View
            style={[styles.layer, styles.bar, { backgroundColor: palette.activityColor }, bar]}
          />
        )}
        <View style={[styles.content, busy && styles.hidden]}>{children}</View>
        {busy && <ActivityIndicator color={palette.activityColor} style={StyleSheet.absoluteFill} />}
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  stretch: { width: '100%' },
  hug: { alignSelf: 'flex-start' },
  layer: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  shadow: { opacity: 0.4 },
  face: { flexGrow: 1, overflow: 'hidden' },
  bar: { opacity: 0.16, transformOrigin: 'left' },
  content: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  hidden: { opacity: 0 }, // keeps its place, so that the button keeps its size
});
