/*
 * Measures its text in an invisible, very wide row and compares it with the room it has. A text
 * that is too wide is drawn twice in a row and moved left by one copy, so that the second copy
 * ends where the first began and the jump back isn't seen. With onCycleComplete it makes a single
 * pass and reports it; without, it runs on endlessly.
 */
import { type ComponentProps, memo, useEffect, useState } from 'react';
import { View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { useStableCallback } from '@/core/useStableCallback';
import { useReducedMotion } from '@/theme/motion';
import { LETTER_ROOM, Text } from '@/ui/primitives';

interface Props extends Omit<ComponentProps<typeof Text>, 'children' | 'numberOfLines' | 'ellipsizeMode'> {
  children: string;
  /** Points a second. */
  speed?: number;
  /** Between the end of the text and its return. */
  spacing?: number;
  /** Milliseconds before each pass of an endless scroll. */
  delay?: number;
  isActive: boolean;
  /** After each pass, or after a moment where the text fits: several texts can take turns. */
  onCycleComplete?: () => void;
}

/** Wide enough for any text on one line. */
const ROOM = 10_000;
const TURN_WITHOUT_SCROLL_MS = 2000;

/** A line that runs sideways where it doesn't fit. */
export const MarqueeText = memo(function MarqueeText({
  children,
  speed = 30,
  spacing = 20,
  delay = 0,
  isActive,
  onCycleComplete,
  ...look
}: Props) {
  const still = useReducedMotion();
  const [textWidth, setTextWidth] = useState(0);
  const [boxWidth, setBoxWidth] = useState(0);
  // Both widths are 0 until they are laid out, so a line starts out still. A text exactly as wide
  // as its box fits.
  const scrolls = !still && boxWidth > 0 && textWidth > boxWidth;
  const copyWidth = textWidth + spacing;

  const offset = useSharedValue(0);
  const movement = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  const takesTurns = Boolean(onCycleComplete);
  // The effect below depends on this function; one that changed with every render would start the
  // pass anew.
  const endTurn = useStableCallback(() => onCycleComplete?.());
  useEffect(() => {
    if (!isActive) return undefined;
    if (!scrolls) {
      if (!takesTurns) return undefined;
      const turn = setTimeout(endTurn, TURN_WITHOUT_SCROLL_MS);
      return () => clearTimeout(turn);
    }
    // A text of 180 with a spacing of 20 at speed 50 takes 200 / 50 * 1000 = 4000 ms.
    const pass = {
      duration: (copyWidth / speed) * 1000,
      easing: Easing.linear,
      reduceMotion: ReduceMotion.Never,
    };
    // One pass for each run of the effect: the next needs a change such as isActive going off and
    // on.
    if (takesTurns) {
      offset.set(
        withTiming(-copyWidth, pass, (finished) => {
          // A cancelled pass ends with finished false and must not hand on the turn. The callback
          // runs on the UI thread, hence the way back through scheduleOnRN.
          if (finished) scheduleOnRN(endTurn);
        }),
      );
    } else {
      const run = withTiming(-copyWidth, pass);
      const next = delay > 0 ? withDelay(delay, run, ReduceMotion.Never) : run;
      // -1 repeats without end, and false starts each pass from the beginning instead of running
      // backwards.
      offset.set(withRepeat(next, -1, false, undefined, ReduceMotion.Never));
    }
    // Puts the line back at its start, so that a stopped text is readable and the next pass has
    // its full way to go.
    return () => {
      cancelAnimation(offset);
      offset.set(0);
    };
  }, [isActive, scrolls, copyWidth, speed, delay, takesTurns, endTurn, offset]);

  if (!children) return null;
  const line = (
    <Text {...look} {...LETTER_ROOM} numberOfLines={1} ellipsizeMode="clip">
      {children}
    </Text>
  );
  const copy = scrolls ? <View style={{ width: copyWidth }}>{line}</View> : line;
  return (
    <View
      style={{ flexShrink: 1, minWidth: 0, overflow: 'hidden' }}
      onLayout={({ nativeEvent }) => setBoxWidth(nativeEvent.layout.width)}
    >
      <View
        aria-hidden
        style={{ position: 'absolute', width: ROOM, flexDirection: 'row', opacity: 0, pointerEvents: 'none' }}
      >
        <View onLayout={({ nativeEvent }) => setTextWidth(Math.ceil(nativeEvent.layout.width))}>{line}</View>
      </View>
      <Animated.View style={[{ flexDirection: 'row', width: scrolls ? 2 * copyWidth : undefined }, movement]}>
        {copy}
        {scrolls && <View aria-hidden>{copy}</View>}
      </Animated.View>
    </View>
  );
});
