/*
 * Turns two progress values between 0 and 1 into animated styles for the page. One follows the
 * trade sheet by itself; the other moves only when the caller runs `liftIn`, since a change of
 * market isn't noticed here.
 */
import { useEffect } from 'react';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { motion, motionTiming, useMotionDuration, useReducedMotion } from '@/theme/motion';
import { useRs } from '@/theme/theme';

const SHEET_OPEN_OPACITY = 0.92;
const SHEET_OPEN_SCALE = 0.98;
const SWITCH_SHIFT = 6;

/** The page recedes behind the trade sheet, and lifts in when it shows another market. */
export function useMarketPageMotion(isTradeSheetOpen: boolean) {
  const rs = useRs();
  const reduced = useReducedMotion();
  const duration = useMotionDuration();
  const reduceMotion = useSharedValue(reduced ? 1 : 0);
  const sheetOpen = useSharedValue(0);
  // Starts at its end, so the first market stands in place without a lift.
  const marketTransitionProgress = useSharedValue(1);

  // The initial value above counts only for the first render; later changes of the setting get in
  // here.
  useEffect(() => reduceMotion.set(reduced ? 1 : 0), [reduced, reduceMotion]);
  useEffect(() => {
    sheetOpen.set(withTiming(isTradeSheetOpen ? 1 : 0, motionTiming(duration)));
  }, [isTradeSheetOpen, duration, sheetOpen]);

  const shift = rs(SWITCH_SHIFT);
  // Fully open gives opacity 0.92 and scale 0.98, halfway 0.96 and 0.99, closed 1 and 1.
  const pageDimStyle = useAnimatedStyle(() => ({
    opacity: 1 - (1 - SHEET_OPEN_OPACITY) * sheetOpen.get(),
    transform: [{ scale: 1 - (1 - SHEET_OPEN_SCALE) * sheetOpen.get() }],
  }));
  const marketTransitionStyle = useAnimatedStyle(() => ({
    opacity: marketTransitionProgress.get(),
    transform: [{ translateY: shift * (1 - marketTransitionProgress.get()) }],
  }));

  const liftIn = () => {
    // The jump to 0 has to come first: at rest the value is 1, and timing it from 1 to 1 would
    // show nothing.
    marketTransitionProgress.set(0);
    marketTransitionProgress.set(reduced ? 1 : withTiming(1, motionTiming(motion.motionFast)));
  };
  return { reduceMotion, marketTransitionProgress, pageDimStyle, marketTransitionStyle, liftIn };
}
