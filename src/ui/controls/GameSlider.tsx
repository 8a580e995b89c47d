/*
 * Turns a drag, an accessibility action or an arrow key into a value for the owner, who hands it
 * back as `value`. The place of the thumb lives in shared values, so it follows the finger on the
 * animation thread without a render; the app's thread is called only when a new step is reached.
 * While the thumb is held, a new `value` doesn't move it. Letting go counts up a state, and the
 * effect of that render gives the thumb back and glides it to whatever value the owner then holds.
 */
import * as Haptics from 'expo-haptics';
import { useEffect, useState } from 'react';
import { type AccessibilityActionEvent, Platform, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN, scheduleOnUI } from 'react-native-worklets';

import { useStableCallback } from '@/core/useStableCallback';
import { motion, motionTiming, useMotionDuration, useReducedMotion } from '@/theme/motion';
import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';

import { Box, LETTER_ROOM, Text } from '../primitives';
import { sliderRatio, sliderValue } from './sliderValue';

const TONES = {
  brand: 'brand600',
  warn: 'warning500',
  yes: 'actionYes500',
  no: 'actionNo500',
  ink: 'neutral950',
} as const satisfies Record<string, ColorToken>;

/**
 * `track` and `thumb` are scaled with the screen, `border` is used as it is.
 */
const SIZES = {
  default: { track: 8, thumb: 22, border: 2 },
  bold: { track: 10, thumb: 26, border: 3 },
  large: { track: 12, thumb: 30, border: 3 },
};
const GRIP = 14; // around the thumb, taken from no one's layout
/**
 * How far a finger moves sideways before the drag begins, or up or down before it is given up.
 */
const PULL = 10;

interface Props {
  /**
   * Where the thumb rests. An owner that ignores `onChange` sees it return here.
   */
  value: number;
  min?: number;
  max?: number;
  /**
   * 0 allows any value; keys and readers then move by a twentieth of the range.
   */
  step?: number;
  onChange: (value: number) => void;
  /**
   * Reduced motion turns it off as well.
   */
  haptic?: boolean;
  tone?: keyof typeof TONES;
  /** A colour value, in place of the tone's. */
  fillColor?: string;
  bold?: boolean;
  /**
   * Wins over `bold`.
   */
  large?: boolean;
  /**
   * Added at both ends, before scaling.
   */
  edgeInsetExtra?: number;
  /**
   * Captions only, spread evenly in the order given: they neither snap the thumb nor mark a place
   * by their value.
   */
  ticks?: readonly number[];
  formatTick?: (tick: number) => string;
  /** Under both ends, where there are no ticks. */
  labels?: readonly [string, string];
  accessibilityLabel?: string;
}

/** Picks a number by dragging. The thumb follows the finger; its owner hears of whole steps only. */
export function GameSlider({
  value,
  min = 0,
  max = 100,
  step = 1,
  onChange,
  haptic = true,
  tone = 'brand',
  fillColor,
  bold = false,
  large = false,
  edgeInsetExtra = 0,
  ticks,
  formatTick = String,
  labels,
  accessibilityLabel,
}: Props) {
  const { colors } = useTheme();
  const rs = useRs();
  const still = useReducedMotion();
  const settleMs = useMotionDuration(motion.motionFast);
  const sizes = SIZES[large ? 'large' : bold ? 'bold' : 'default'];
  const thumb = rs(sizes.thumb);
  const track = rs(sizes.track);
  // Room for half a thumb beyond each end of the track. With the sizes above that half is 15 at
  // most, so 24 decides.
  const inset = rs(Math.max(24, sizes.thumb / 2) + edgeInsetExtra);
  // Padding of this height enlarges the area to touch, and an equal negative margin takes it back
  // from the layout.
  const grip = thumb / 2 + GRIP;
  // A tone that isn't in the table falls back to the brand colour.
  const color = fillColor ?? colors[TONES[tone] ?? TONES.brand];

  const range = { min, max, step };
  // Place on the track from 0 to 1; during a drag it also stands between steps.
  const ratio = useSharedValue(sliderRatio(value, range));
  // 0 until the track has been laid out.
  const width = useSharedValue(0);
  // True from the start of a drag until `settle` has run, which is later than the finger's
  // lifting.
  const held = useSharedValue(false);
  // The last value told in this drag, so that moves within one step stay silent.
  const reported = useSharedValue(value);
  // Drags that have ended. Only the change matters: it brings the render after which the thumb
  // settles.
  const [drags, setDrags] = useState(0);

  // Follows a value set from outside, without gliding.
  useEffect(() => {
    scheduleOnUI(() => {
      'worklet';
      if (held.get()) return; // a held thumb stays with the finger
      ratio.set(sliderRatio(value, { min, max, step }));
    });
  }, [value, min, max, step, ratio, held]);

  const settle = useStableCallback(() => {
    const timing = motionTiming(settleMs); // made here: the animation thread can't call it
    scheduleOnUI(() => {
      'worklet';
      // Released only now: on lifting, a value still on its way from the owner would make the
      // thumb jump.
      held.set(false);
      // Let go at 0.57 on a range of 0 to 10, the thumb glides to 0.6 if the owner took the 6.
      ratio.set(withTiming(sliderRatio(value, range), timing));
    });
  });
  // Only once the owner has drawn its answer: it may keep another value than the one it was told.
  useEffect(() => {
    // 0 is the first render, with no drag to settle.
    if (drags > 0) settle();
  }, [drags, settle]);

  const report = (next: number) => {
    onChange(next);
    // A failed vibration is ignored, as the value has been told already.
    if (haptic && !still) void Haptics.selectionAsync().catch(() => {});
  };
  const nudge = (steps: number) => {
    // Without steps, a range of 0 to 100 moves by 5.
    const by = steps * (step > 0 ? step : (max - min) / 20);
    // The way through the ratio keeps the sum inside the range and on a step: one up from 10 of 10
    // gives 10 again, and nothing is told.
    const next = sliderValue(sliderRatio(value + by, range), range);
    if (next !== value) report(next);
  };

  // Mostly vertical moves fail the gesture, so a page can still be scrolled from here.
  const pan = Gesture.Pan()
    .withTestId('slider')
    .activeOffsetX([-PULL, PULL])
    .failOffsetY([-PULL, PULL])
    .onStart(() => {
      held.set(true);
      // Starts from the owner's value, so a drag that never leaves its step reports nothing.
      reported.set(value);
    })
    .onUpdate(({ x }) => {
      // Dividing by a width of 0 would give no usable place.
      if (width.get() <= 0) return;
      // `x` counts from the edge of the padded view, so the inset comes off first: 146 with an
      // inset of 24 and a width of 200 is 0.61. Past the ends it stays 0 or 1.
      const at = Math.min(1, Math.max(0, (x - inset) / width.get()));
      // Not rounded to a step, so the thumb stays under the finger.
      ratio.set(at);
      const next = sliderValue(at, range);
      if (next === reported.get()) return; // the app's thread hears of whole steps only
      reported.set(next);
      scheduleOnRN(report, next);
    })
    .onFinalize(() => {
      // This also runs for a touch that never became a drag, which has nothing to settle. A
      // cancelled drag settles like a finished one.
      if (held.get()) scheduleOnRN(setDrags, drags + 1);
    });

  // The fill is as wide as the track and pushed out to the left: at 0.25 it stands at -75%, and
  // the track cuts off the rest.
  const fillStyle = useAnimatedStyle(() => ({ transform: [{ translateX: `${(ratio.get() - 1) * 100}%` }] }));
  // The moved view spans the track, so its percentages are those of the track; the thumb in it is
  // drawn half its width to the left to be centred.
  const thumbStyle = useAnimatedStyle(() => ({ transform: [{ translateX: `${ratio.get() * 100}%` }] }));
  // An empty list of ticks leaves the place to `labels`.
  const captions = ticks && ticks.length > 0 ? ticks.map(formatTick) : labels;

  return (
    <View>
      <GestureDetector gesture={pan} touchAction="pan-y">
        <View
          role="slider"
          accessible
          aria-label={accessibilityLabel}
          aria-valuemin={min}
          aria-valuemax={max}
          aria-valuenow={value}
          accessibilityActions={ACTIONS}
          onAccessibilityAction={({ nativeEvent }: AccessibilityActionEvent) =>
            nudge(nativeEvent.actionName === 'increment' ? 1 : -1)
          }
          {...arrowKeys(nudge)}
          style={{ paddingHorizontal: inset, paddingVertical: grip, marginVertical: -grip }}
        >
          <View testID="track" onLayout={(event) => width.set(event.nativeEvent.layout.width)}>
            <Box height={track} overflow="hidden" borderRadius="full" backgroundColor="neutral200">
              <Animated.View
                style={[
                  StyleSheet.absoluteFill,
                  { borderRadius: track / 2, backgroundColor: color },
                  fillStyle,
                ]}
              />
            </Box>
            <Animated.View testID="thumb" style={[StyleSheet.absoluteFill, styles.rail, thumbStyle]}>
              <View
                style={{
                  width: thumb,
                  height: thumb,
                  marginLeft: -thumb / 2,
                  borderRadius: thumb / 2,
                  borderWidth: sizes.border,
                  borderColor: colors.neutral0,
                  backgroundColor: color,
                }}
              />
            </Animated.View>
          </View>
        </View>
      </GestureDetector>
      {captions && (
        <Box
          flexDirection="row"
          justifyContent="space-between"
          style={{ marginTop: rs(6), paddingHorizontal: inset, pointerEvents: 'none' }}
        >
          {captions.map((caption, at) => (
            <Text
              key={at}
              variant="caption"
              fontFamily="PlusJakartaSans_500Medium"
              color="textSecondary"
              {...LETTER_ROOM}
              flexShrink={1}
              numberOfLines={1}
            >
              {caption}
            </Text>
          ))}
        </Box>
      )}
    </View>
  );
}

const ACTIONS = [{ name: 'increment' }, { name: 'decrement' }];

/**
 * Steps for each key; to the right and up mean more.
 */
const KEYS: Record<string, number> = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 };

/**
 * Off the web this is false, and spreading false adds no props.
 */
const arrowKeys = (nudge: (steps: number) => void) =>
  Platform.OS === 'web' && {
    tabIndex: 0 as const,
    onKeyDown: (event: { key: string; preventDefault: () => void }) => {
      const steps = KEYS[event.key];
      // Other keys, such as Tab, keep their usual effect.
      if (steps === undefined) return;
      event.preventDefault(); // the page would scroll
      nudge(steps);
    },
  };

/**
 * The rail lies over the track and lets touches through to the padded view, which reads them.
 */
const styles = StyleSheet.create({
  rail: { flexDirection: 'row', alignItems: 'center', pointerEvents: 'none' },
});
