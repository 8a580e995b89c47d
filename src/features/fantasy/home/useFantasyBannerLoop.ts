import { useCallback, useEffect, useRef, useState } from 'react';
import type { ScrollView } from 'react-native';

import { useReducedMotion } from '@/theme/motion';

const ADVANCE_MS = 3000;
/** What the way to the copy takes. */
const ARRIVAL_MS = 400;

/**
 * Moves pages on by themselves, round and round: after the last comes a copy of the first, from which the row jumps
 * back unseen. `width` is 0 until it is known.
 */
export function useFantasyBannerLoop(count: number, width: number) {
  const still = useReducedMotion();
  const scroller = useRef<ScrollView>(null);
  const jump = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [index, setIndex] = useState(0); // never that of the copy
  const [drags, setDrags] = useState(0);

  const scrollTo = useCallback(
    (page: number, animated: boolean) => scroller.current?.scrollTo({ x: page * width, animated }),
    [width],
  );
  useEffect(() => () => clearTimeout(jump.current), []);

  const runs = count > 1 && width > 0 && !still;
  useEffect(() => {
    if (!runs) return undefined;
    const timer = setTimeout(() => {
      scrollTo(index + 1, true);
      if (index + 1 < count) return setIndex(index + 1);
      setIndex(0);
      clearTimeout(jump.current);
      jump.current = setTimeout(() => scrollTo(0, false), ARRIVAL_MS);
    }, ADVANCE_MS);
    return () => clearTimeout(timer);
  }, [runs, index, count, drags, scrollTo]);

  return {
    scroller,
    index,
    onDragStart: () => {
      clearTimeout(jump.current);
      setDrags((times) => times + 1);
    },
    onSettle: (x: number) => {
      const page = width > 0 ? Math.round(x / width) : 0;
      if (count > 1 && page >= count) {
        setIndex(0);
        scrollTo(0, false);
      } else setIndex(Math.max(0, page));
    },
  };
}
