import { useEffect, useState } from 'react';
import {
  clamp,
  scrollTo,
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useSharedValue,
} from 'react-native-reanimated';
import type Animated from 'react-native-reanimated';
import { scheduleOnRN, scheduleOnUI } from 'react-native-worklets';

import { useStableCallback } from '@/core/useStableCallback';

/** Scrolled this far, what sticks below the header is small. */
export const STICKY_HEADER_COMPACT_THRESHOLD = 48;
const SCROLLED_THRESHOLD = 8;

interface Options {
  /** Whether the header leaves with the content. */
  slides: boolean;
  /** First guess of the height that slides. */
  toolbarHeight: number;
  /** Each new value brings the content back to its top. */
  resetKey?: string | number | null;
  onCompactChange?: (compact: boolean) => void;
}

/**
 * Moves the header with the finger: away as the content goes up, back as soon as it comes down. All of it runs beside
 * React, which hears only of the two thresholds.
 */
export function useSlidingHeader({ slides, toolbarHeight, resetKey, onCompactChange }: Options) {
  const scrollRef = useAnimatedRef<Animated.ScrollView>();
  const scrollY = useSharedValue(0);
  const compactProgress = useSharedValue(0);
  const headerOffset = useSharedValue(0);
  const lastScrollY = useSharedValue(0);
  const toolbarHeightShared = useSharedValue(toolbarHeight);
  const [scrolled, setScrolled] = useState(false);
  const tellCompact = (compact: boolean) => onCompactChange?.(compact);

  const onScroll = useAnimatedScrollHandler(({ contentOffset: { y } }) => {
    scrollY.set(y);
    compactProgress.set(clamp(y / STICKY_HEADER_COMPACT_THRESHOLD, 0, 1));
    if (!slides) return;
    if (y <= 0) {
      headerOffset.set(0);
      lastScrollY.set(0);
      return;
    }
    headerOffset.set(clamp(headerOffset.get() + y - lastScrollY.get(), 0, toolbarHeightShared.get()));
    lastScrollY.set(y);
  });

  useAnimatedReaction(
    () => scrollY.get() > SCROLLED_THRESHOLD,
    (now, before) => {
      if (now !== before) scheduleOnRN(setScrolled, now);
    },
  );
  useAnimatedReaction(
    () => scrollY.get() > STICKY_HEADER_COMPACT_THRESHOLD,
    (now, before) => {
      if (now !== before) scheduleOnRN(tellCompact, now);
    },
  );

  const reset = useStableCallback(() => {
    const scrolls = Boolean(scrollRef.current); // a list in its place begins at its top by itself
    scheduleOnUI(() => {
      if (scrolls) scrollTo(scrollRef, 0, 0, false);
      for (const value of [scrollY, compactProgress, headerOffset, lastScrollY]) value.set(0);
    });
    tellCompact(false);
  });
  const isReset = resetKey !== undefined && resetKey !== null;
  useEffect(() => {
    if (isReset) reset();
  }, [isReset, resetKey, reset]);

  return { scrollRef, scrollY, compactProgress, headerOffset, toolbarHeightShared, scrolled, onScroll };
}
