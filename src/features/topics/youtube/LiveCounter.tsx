/*
 * Draws a number that runs towards each new value. useCounting moves a shared value on the UI
 * thread and reports rounded steps back through setShown; each report redraws the text, where
 * digits roll and other letters stand still. A flash value, shared by all the letters, colours
 * them green or red for a moment by direction. Between reports the animation runs without a React
 * render.
 */
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedReaction,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { motion, motionTiming, useMotionDuration } from '@/theme/motion';
import type { ColorToken } from '@/theme/palette';
import { useTheme } from '@/theme/theme';

import { type FlashProps, OdometerDigit, useFlashStyle } from './OdometerDigit';
import { formatExactCount } from './youtubeFormats';

/** The text is drawn anew this often at most, however many frames the number takes. */
const DISPLAY_SYNC_THROTTLE_MS = 150;

interface Props {
  /**
   * Null means no number is known. After a first number, null leaves the last one standing.
   */
  value: number | null;
  /** How long it takes to get to a new value. */
  durationMs: number;
  fontSize: number | undefined;
  lineHeight: number;
  fontFamily: string | undefined;
  color?: ColorToken;
}

/** A number that counts to each new value, and flashes as it rises or falls. */
export function LiveCounter({ value, durationMs, lineHeight, color = 'textPrimary', ...font }: Props) {
  const { colors } = useTheme();
  const [shown, setShown] = useState(value);
  // Set while rendering, so the first number appears at once instead of being counted up to from
  // 0. The condition is false on the next pass, which ends the loop.
  if (shown === null && value !== null) setShown(value);
  const { flash, flashDirection } = useCounting(value, durationMs, setShown);
  const look = {
    ...font,
    flash,
    flashDirection,
    neutralColor: colors[color],
    upColor: colors.yes500,
    downColor: colors.no500,
  };
  // The time one digit takes to roll, apart from durationMs, which is the time of the whole count.
  const rollMs = useMotionDuration(motion.motionFast);

  const text = formatExactCount(shown);
  const letters = text.split('');
  // In "1,100" the first letter has 4 digits from it on and the last has 1. Going from "900" to
  // "1,100" keeps keys 1 to 3 and adds 4.
  const digitsFrom = (at: number) => letters.slice(at).filter(isDigit).length;
  return (
    <View accessible role="img" aria-label={text} style={{ flexDirection: 'row', height: lineHeight }}>
      {letters.map((letter, at) =>
        isDigit(letter) ? (
          // Counted from the right: a digit stays the same one when the number grows longer.
          <OdometerDigit
            key={`digit ${digitsFrom(at)}`}
            digit={Number(letter)}
            height={lineHeight}
            durationMs={rollMs}
            {...look}
          />
        ) : (
          <PlainLetter key={`letter ${letters.length - at}`} letter={letter} height={lineHeight} {...look} />
        ),
      )}
    </View>
  );
}

const isDigit = (letter: string) => /\d/.test(letter);

/** Moves towards each new value, and tells on the way how far it is. */
function useCounting(value: number | null, durationMs: number, tell: (shown: number) => void) {
  // The value last aimed at, not the one on display. A ref, as changing it needs no render.
  const target = useRef(value);
  const progress = useSharedValue(value ?? 0);
  const lastSyncedAt = useSharedValue(0);
  const flash = useSharedValue(0);
  const flashDirection = useSharedValue<'up' | 'down'>('up');
  const riseMs = useMotionDuration(motion.motionFast);
  const fallMs = useMotionDuration(motion.motionSlow);

  useEffect(() => {
    const previous = target.current;
    // Null leaves a running count alone. An equal value does too, so a rerun caused by a changed
    // duration does not start it again.
    if (value === null || value === previous) return;
    target.current = value;
    // The first number has nothing to be compared with: it is set without count or flash.
    if (previous === null) {
      progress.set(value);
      return;
    }
    flashDirection.set(value > previous ? 'up' : 'down');
    flash.set(withSequence(withTiming(1, motionTiming(riseMs)), withTiming(0, motionTiming(fallMs))));
    // Timing starts from where progress stands. If 800 arrives at 920 on the way to 1100, it turns
    // there and goes down.
    progress.set(
      withTiming(value, motionTiming(durationMs), (finished) => {
        // Tells the exact end, which the throttle below may have swallowed. A count replaced by a
        // newer one ends unfinished and stays silent.
        if (finished) scheduleOnRN(tell, value);
      }),
    );
  }, [value, durationMs, riseMs, fallMs, tell, progress, flash, flashDirection]);
  // Separate from the effect above, so that a new value does not cancel the count but unmounting
  // does.
  useEffect(() => () => cancelAnimation(progress), [progress]);

  useAnimatedReaction(
    () => Math.round(progress.get()),
    (now, before) => {
      // The first run has nothing before it, and many frames round to the same number.
      if (before === null || now === before) return;
      const atMs = Date.now();
      // A step inside the window is dropped, not queued: after a report at 0 ms, one at 100 ms is
      // skipped and one at 160 ms goes through.
      if (atMs - lastSyncedAt.get() < DISPLAY_SYNC_THROTTLE_MS) return;
      lastSyncedAt.set(atMs);
      scheduleOnRN(tell, now);
    },
  );
  return { flash, flashDirection };
}

interface LetterProps extends FlashProps {
  letter: string;
  height: number;
  fontSize: number | undefined;
  fontFamily: string | undefined;
}

/**
 * Flashes with the digits but does not roll. The rest props hold the flash values as well as the
 * colours.
 */
function PlainLetter({ letter, height, fontSize, fontFamily, ...colors }: LetterProps) {
  const color = useFlashStyle(colors);
  return (
    <Animated.Text
      allowFontScaling={false}
      style={[{ height, lineHeight: height, fontSize, fontFamily, fontVariant: ['tabular-nums'] }, color]}
    >
      {letter}
    </Animated.Text>
  );
}
