import { type RefObject, useEffect, useRef } from 'react';
import type { ScrollView } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

import { useStableCallback } from '@/core/useStableCallback';

/** In pixels, between a tab and the row's edge: what shows there tells that the row goes on. */
const PEEK = 32;

interface Place {
  x: number;
  width: number;
}

/** Where the row has to be scrolled to so that a tab is seen whole; where it is, if it is. */
function offsetToShow({ x, width }: Place, scrolled: number, visible: number): number {
  if (x - PEEK < scrolled) return Math.max(0, x - PEEK);
  return Math.max(scrolled, x + width + PEEK - visible);
}

interface Options {
  scroller: RefObject<Pick<ScrollView, 'scrollTo'> | null>;
  scrollX: SharedValue<number>;
  selectedId: string | undefined;
  /** Counted from the first tab; null until it is known. */
  placeOf: (id: string) => Place | null;
  /** Where the first tab begins. */
  start: number;
  /** Changes with the tabs and their order. */
  orderKey: string;
}

/**
 * Keeps the selected tab in view: an address may select one beyond the row's edge, and the catalogue's answer may move
 * it there. Once the user has touched the row it stays where it is, until another tab is selected.
 */
export function useTabInView({ scroller, scrollX, selectedId, placeOf, start, orderKey }: Options) {
  const visible = useRef(0);
  const isTouched = useRef(false);
  const isOpened = useRef(false);

  const show = useStableCallback(() => {
    const place = selectedId === undefined ? null : placeOf(selectedId);
    if (!place || visible.current === 0 || isTouched.current) return;
    const scrolled = scrollX.get();
    const x = offsetToShow({ ...place, x: start + place.x }, scrolled, visible.current);
    if (x !== scrolled) scroller.current?.scrollTo({ x, animated: isOpened.current });
  });
  useEffect(() => {
    isTouched.current = false;
    show();
  }, [selectedId, show]);
  useEffect(() => show(), [orderKey, show]);
  return {
    onRowWidth: (width: number) => {
      visible.current = width;
      show();
    },
    onTabWidth: show,
    onTouch: () => {
      isTouched.current = true;
      isOpened.current = true; // from now on a movement answers a press
    },
  };
}
