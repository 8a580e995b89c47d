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
  /** How far down the user left the page, until it is back there. */
  const left = useRef<number | null>(null);
  /** The filter of the rows that were last shown: a hidden page has lost it with its data. */
  const shownFilter = useRef(filterKey);

  const scrollTo = useCallback((y: number, animated: boolean) => {
    matchListRef.current?.scrollToOffset({ offset: y, animated });
    scrollRef.current?.scrollTo({ y, animated });
  }, []);
  const scrollToTop = useCallback(
    (animated: boolean) => {
      left.current = null;
      cancelAnimationFrame(frame.current);
      frame.current = requestAnimationFrame(() => {
        scrollTo(0, animated);
        // A list that was made anew for its filter is there already, and tells nothing.
        if (matchListRef.current?.getAbsoluteLastScrollOffset() === 0) scrollY.set(0);
      });
    },
    [scrollTo, scrollY],
  );

  const comeBack = useStableCallback(() => {
    const y = left.current;
    if (y === null) return;
    if (y <= 0 || filterKey !== shownFilter.current) {
      left.current = null;
      return;
    }
    let frames = RETURN_FRAMES;
    const approach = () => {
      scrollTo(y, false);
      const reached = matchListRef.current?.getAbsoluteLastScrollOffset() ?? y;
      frames -= 1;
      if (frames > 0 && Math.abs(reached - y) > 1) frame.current = requestAnimationFrame(approach);
      else left.current = null;
    };
    frame.current = requestAnimationFrame(approach);
  });
  useEffect(() => {
    if (!isActive) return;
    // What is drawn anew is at its top, and tells nothing until it scrolls.
    scrollY.set(matchListRef.current?.getAbsoluteLastScrollOffset() ?? 0);
    if (ready) comeBack();
  }, [isActive, ready, comeBack, scrollY]);

  useExploreScrollToTop(
    useCallback(() => scrollToTop(true), [scrollToTop]),
    isActive,
  );
  useOnChange(searchQuery, () => isActive && scrollToTop(false));
  useOnChange(filterKey, () => isActive && filterKey !== shownFilter.current && scrollToTop(true));
  useEffect(() => {
    if (isActive && ready) shownFilter.current = filterKey;
  }, [isActive, ready, filterKey]);

  useEffect(() => {
    if (!isActive) return undefined;
    return () => {
      cancelAnimationFrame(frame.current);
      left.current ??= scrollY.get();
    };
  }, [isActive, scrollY]);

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
