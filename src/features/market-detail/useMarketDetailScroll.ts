import { useCallback, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';

/** How far the page is scrolled, for those who move with it. */
export function useMarketDetailScroll() {
  const scrollRef = useRef<ScrollView>(null);
  const scrollY = useSharedValue(0);
  /** The hero measures itself. */
  const heroCollapseHeight = useSharedValue(0);
  const onScroll = useCallback(
    ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => scrollY.set(nativeEvent.contentOffset.y),
    [scrollY],
  );
  return { scrollRef, scrollY, heroCollapseHeight, onScroll };
}
