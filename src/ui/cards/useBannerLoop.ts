import { useCallback, useEffect, useRef, useState } from 'react';
import type { ScrollView } from 'react-native';

import { useReducedMotion } from '@/theme/motion';

const ADVANCE_MS = 3000;
const PAUSE_MS = 6000;

/**
 * Moves a row of banners on by itself. After the last comes a copy of the first, and from there the row jumps back
 * unseen. `step` is the way from one banner to the next, 0 until it is known.
 */
export function useBannerLoop(count: number, step: number) {
  const loops = count > 1;
  const still = useReducedMotion();
  const scroller = useRef<ScrollView>(null);
  const index = useRef(0); // `count` is the copy
  const offset = useRef(0);
  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [paused, setPaused] = useState(false);
  const [hovered, setHovered] = useState(false);

  const jumpTo = useCallback(
    (banner: number) => {
      index.current = banner;
      offset.current = banner * step;
      scroller.current?.scrollTo({ x: offset.current, animated: false });
    },
    [step],
  );

  /** Takes the banner that the row stands at. */
  const settle = useCallback(
    (x: number) => {
      if (!loops || step <= 0) return;
      const nearest = Math.round(x / step);
      if (nearest >= count) return jumpTo(0);
      index.current = Math.max(0, nearest);
      offset.current = index.current * step;
    },
    [loops, count, step, jumpTo],
  );

  useEffect(() => jumpTo(0), [count, jumpTo]); // also for a new width: the old offset is between two banners
  useEffect(() => () => clearTimeout(pause.current), []);

  const runs = loops && step > 0 && !still && !paused && !hovered;
  useEffect(() => {
    if (!runs) return undefined;
    const timer = setInterval(() => {
      if (index.current >= count) return jumpTo(0);
      index.current += 1;
      scroller.current?.scrollTo({ x: index.current * step, animated: true });
    }, ADVANCE_MS);
    return () => clearInterval(timer);
  }, [runs, count, step, jumpTo]);

  return {
    scroller,
    settle,
    onScroll: (x: number) => {
      offset.current = x;
      if (index.current >= count && step > 0 && x >= count * step - 1) jumpTo(0);
    },
    onDragStart: () => {
      clearTimeout(pause.current);
      setPaused(true);
    },
    onDragEnd: () => {
      clearTimeout(pause.current);
      pause.current = setTimeout(() => setPaused(false), PAUSE_MS);
    },
    /** A resting mouse holds the banner it found. */
    onHover: (over: boolean) => {
      setHovered(over);
      if (!over || step <= 0) return;
      settle(offset.current);
      jumpTo(index.current);
    },
  };
}
