import type { FlashListRef } from '@shopify/flash-list';
import { useCallback, useEffect, useRef } from 'react';
import type { ScrollView } from 'react-native';
import { type SharedValue, useAnimatedScrollHandler } from 'react-native-reanimated';

import { useStableCallback } from '@/core/useStableCallback';
import { useExploreScrollToTop } from '@/ui/frames/useExploreScrollToTop';

interface Options {
  isActive: boolean;
  scrollY: SharedValue<number>;
  searchQuery: string;
  /** Names the page's filter; a new one starts at the top. */
  filterKey?: string | null;
  /** Whether there is something to scroll. A hidden page gives up its rows, and has to ask for them again. */
  ready?: boolean;
}

/** How many frames a list may take until it is as long as it was. */
const RETURN_FRAMES = 20;

/** Tells the explore tab's header how far a page is scrolled, and moves the page to where it belongs. */
export function useTopicPageScroll<Item>({
  isActive,
  scrollY,
  searchQuery,
  filterKey = null,
  ready = true,
}: Options) {
  const matchListRef = useRef<FlashListRef<Item>>(null);
  const scrollRef = useRef<ScrollView>(null);
  const frame = useRef(0);

  const scrollTo = useCallback((y: number, animated: boolean) => {
    matchListRef.current?.scrollToOffset({ offset: y, animated });
    scrollRef.current?.scrollTo({ y, animated });
  }, []);
  const scrollToTop = useCallback(
    (animated: boolean) => {
      cancelAnimationFrame(frame.current);
      frame.current = requestAnimationFrame(() => scrollTo(0, animated));
    },
    [scrollTo],
  );
  useEffect(() => () => cancelAnimationFrame(frame.current), []);

  useExploreScrollToTop(
    useCallback(() => scrollToTop(true), [scrollToTop]),
    isActive,
  );
  useOnChange(searchQuery, () => isActive && scrollToTop(false));
  useOnChange(filterKey, () => isActive && scrollToTop(true));

  /** Where the user left the page, until the page is back there. */
  const left = useRef<{ y: number; filterKey: string | null } | null>(null);
  useEffect(() => {
    if (!isActive) return undefined;
    return () => {
      left.current ??= { y: scrollY.get(), filterKey };
    };
  }, [isActive, filterKey, scrollY]);

  const comeBack = useStableCallback(() => {
    const place = left.current;
    left.current = null;
    if (!place || place.y <= 0 || place.filterKey !== filterKey) return;
    let frames = RETURN_FRAMES;
    const approach = () => {
      scrollTo(place.y, false);
      const reached = matchListRef.current?.getAbsoluteLastScrollOffset() ?? place.y;
      frames -= 1;
      if (frames > 0 && Math.abs(reached - place.y) > 1) frame.current = requestAnimationFrame(approach);
    };
    frame.current = requestAnimationFrame(approach);
  });
  useEffect(() => {
    if (!isActive) return;
    if (ready) comeBack();
    else scrollY.set(0); // what stands there meanwhile is at its top
  }, [isActive, ready, comeBack, scrollY]);

  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => scrollY.set(contentOffset.y));
  return { matchListRef, scrollRef, onScroll };
}

function useOnChange(value: unknown, onChange: () => unknown) {
  const last = useRef(value);
  const tell = useStableCallback(onChange);
  useEffect(() => {
    if (last.current === value) return;
    last.current = value;
    tell();
  }, [value, tell]);
}
