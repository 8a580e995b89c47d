import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { type SharedValue, useAnimatedReaction, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { useLayoutDimensions } from '@/theme/theme';

/** In points, above and below the window. */
const VIEWPORT_MARGIN = 120;

/** Whether a block of a scrolled page is on the screen or about to come there. */
export function useInViewport(scrollY: SharedValue<number>, listTop: number) {
  const { height: windowHeight } = useLayoutDimensions();
  const [inView, setInView] = useState(false);
  const top = useSharedValue(0);
  const height = useSharedValue(0);
  useAnimatedReaction(
    () => {
      const fromTop = top.get() + listTop - scrollY.get();
      return (
        height.get() > 0 &&
        fromTop + height.get() > -VIEWPORT_MARGIN &&
        fromTop < windowHeight + VIEWPORT_MARGIN
      );
    },
    (now, before) => {
      if (now !== before) scheduleOnRN(setInView, now);
    },
    [listTop, windowHeight],
  );
  return {
    inView,
    onLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
      top.set(layout.y);
      height.set(layout.height);
    },
  };
}
