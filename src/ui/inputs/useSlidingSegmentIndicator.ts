import { useLayoutEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { motion, motionEasing, motionTiming, useMotionDuration } from '@/theme/motion';

export const SEGMENT_SLIDE_EASING = motionEasing;

/**
 * Shifts an indicator sideways: in place at first sight and whenever the number of segments changes, sliding
 * otherwise. The target is null while the sizes are unknown.
 */
export function useSlide(
  target: number | null,
  segmentCount: number,
  durationMs: number = motion.motionDefault,
) {
  const duration = useMotionDuration(durationMs);
  // Where it first stood is part of the layout: an animated shift would arrive a frame late, and flash.
  const [start, setStart] = useState(target);
  if ((start === null) !== (target === null)) setStart(target);
  const shift = useSharedValue(0);
  const placedAmong = useRef<number | null>(null);

  useLayoutEffect(() => {
    const known = target !== null && start !== null;
    const next = known ? target - start : 0;
    const slides = known && placedAmong.current === segmentCount;
    shift.set(slides ? withTiming(next, motionTiming(duration)) : next);
    placedAmong.current = known ? segmentCount : null;
  }, [target, start, segmentCount, duration, shift]);

  const slide = useAnimatedStyle(() => ({ transform: [{ translateX: shift.get() }] }));
  return [{ marginLeft: start ?? 0 }, slide];
}

interface Options {
  activeIndex: number;
  segmentCount: number;
  /** The container's inset. */
  padding: number;
  gap: number;
  durationMs?: number;
}

/** The indicator of a row of equal segments; the row is measured by `onContainerLayout`. */
export function useSlidingSegmentIndicator({ activeIndex, segmentCount, padding, gap, durationMs }: Options) {
  const [width, setWidth] = useState(0);
  const room = width - 2 * padding - (segmentCount - 1) * gap;
  const slotWidth = width > 0 && segmentCount > 0 ? Math.max(0, room / segmentCount) : 0;
  const target = slotWidth > 0 ? activeIndex * (slotWidth + gap) : null;
  return {
    slotWidth,
    pillStyle: useSlide(target, segmentCount, durationMs),
    onContainerLayout: (event: LayoutChangeEvent) => setWidth(event.nativeEvent.layout.width),
  };
}
