/*
 * Rolls a single digit by stacking the old one above the new one and sliding the pair up behind a
 * clipped window one line high. State holds the pair, and a shared offset from 0 to 1 holds how
 * far the slide has come. The flash colour comes from shared values of the parent, so the digits
 * of a number change colour together.
 */
import { useLayoutEffect, useState } from 'react';
import { View } from 'react-native';
import Animated, {
  Easing,
  interpolateColor,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

export interface FlashProps {
  /** From 0 to 1 and back, at each new number. */
  flash: SharedValue<number>;
  /**
   * Read together with flash: it picks the colour that flash fades towards.
   */
  flashDirection: SharedValue<'up' | 'down'>;
  neutralColor: string;
  upColor: string;
  downColor: string;
}

export const useFlashStyle = ({ flash, flashDirection, neutralColor, upColor, downColor }: FlashProps) =>
  useAnimatedStyle(() => ({
    color: interpolateColor(
      flash.get(),
      [0, 1],
      [neutralColor, flashDirection.get() === 'up' ? upColor : downColor],
    ),
  }));

interface Props extends FlashProps {
  digit: number;
  /** Of the line. */
  height: number;
  fontSize: number | undefined;
  fontFamily: string | undefined;
  durationMs: number;
}

/** One digit of a counter. The next one comes up from below. */
export function OdometerDigit({ digit, height, fontSize, fontFamily, durationMs, ...colors }: Props) {
  // Starts as an equal pair, so a digit that has just appeared does not roll.
  const [[from, to], setPair] = useState([digit, digit] as const);
  // From 3 to 4 the pair becomes [3, 4]. If 5 arrives during that roll it becomes [4, 5], and the
  // roll starts over from 4.
  if (to !== digit) setPair([to, digit]);
  const offset = useSharedValue(0);
  const rolls = from !== to;

  useLayoutEffect(() => {
    offset.set(0); // also after a roll, when both digits are the same and nobody sees it
    if (!rolls) return;
    // Makes both digits the new one, so the offset can go back to 0 unseen.
    const settle = () => setPair([to, to]);
    // ReduceMotion.Never lets the roll play under the system's reduced motion too, so its length
    // rests on durationMs alone.
    const timing = {
      duration: durationMs,
      easing: Easing.out(Easing.cubic),
      reduceMotion: ReduceMotion.Never,
    };
    offset.set(
      withTiming(1, timing, (finished) => {
        // A roll cut off by a newer one ends unfinished. Settling then would overwrite the newer
        // pair.
        if (finished) scheduleOnRN(settle);
      }),
    );
  }, [from, to, rolls, durationMs, offset]);

  const color = useFlashStyle(colors);
  // Halfway through, with a height of 18, the column stands at -9 and shows half of each digit.
  const column = useAnimatedStyle(() => ({ transform: [{ translateY: -offset.get() * height }] }));
  const text = {
    height,
    lineHeight: height,
    fontSize,
    fontFamily,
    fontVariant: ['tabular-nums' as const],
    textAlign: 'center' as const,
  };
  return (
    <View style={{ height, overflow: 'hidden' }}>
      <Animated.View style={column}>
        <Animated.Text allowFontScaling={false} style={[text, color]}>
          {from}
        </Animated.Text>
        <Animated.Text allowFontScaling={false} style={[text, color]}>
          {to}
        </Animated.Text>
      </Animated.View>
    </View>
  );
}
