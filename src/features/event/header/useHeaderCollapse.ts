import { useState } from 'react';
import {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

/** From here on the bar takes touches and readers, and not the open header. */
export const COLLAPSE_INTERACTIVE_THRESHOLD = 0.65;

/** 0 while the header is open, 1 once it has shrunk to its bar. A page pulled down is at 0. */
export function collapseProgress(scrollY: number, expandedHeight: number, collapsedHeight: number): number {
  'worklet';
  return Math.max(0, scrollY) / Math.max(1, expandedHeight - collapsedHeight);
}

/** Follows the page's scrolling without drawing anything anew, but for the moment in which the two parts change over. */
export function useHeaderCollapse(
  scrollY: SharedValue<number>,
  expandedHeight: SharedValue<number>,
  collapsedHeight: number,
) {
  const progress = useDerivedValue(() =>
    collapseProgress(scrollY.get(), expandedHeight.get(), collapsedHeight),
  );
  const [collapsed, setCollapsed] = useState(false);
  useAnimatedReaction(
    () => progress.get() >= COLLAPSE_INTERACTIVE_THRESHOLD,
    (now, before) => {
      if (now !== (before ?? false)) scheduleOnRN(setCollapsed, now);
    },
  );
  return { progress, collapsed };
}

interface Part {
  /** Parts of the way. */
  from: number;
  to: number;
  /** At the beginning and at the end. */
  opacity: [number, number];
  shift?: [number, number];
  scale?: [number, number];
}

export const PARTS = {
  stats: { from: 0, to: 0.25, opacity: [1, 0], shift: [0, -8] },
  rates: { from: 0.1, to: 0.4, opacity: [1, 0] },
  board: { from: 0.2, to: 0.55, opacity: [1, 0], scale: [1, 0.96] },
  title: { from: 0.35, to: 0.65, opacity: [1, 0], shift: [0, -12] },
  bar: { from: 0.65, to: 1, opacity: [0, 1], shift: [8, 0] },
  hairline: { from: 0.85, to: 1, opacity: [0, 1] },
} satisfies Record<string, Part>;

/** How a part of the header comes and goes on the way. */
export function useCollapsePart(progress: SharedValue<number>, part: Part) {
  return useAnimatedStyle(() => {
    const range = [part.from, part.to];
    const along = (ends: [number, number]) => interpolate(progress.get(), range, ends, Extrapolation.CLAMP);
    return {
      opacity: along(part.opacity),
      transform: [{ translateY: along(part.shift ?? [0, 0]) }, { scale: along(part.scale ?? [1, 1]) }],
    };
  });
}
