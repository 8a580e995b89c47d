import { useCallback, useEffect, useRef, useState } from 'react';
import type { ScrollView } from 'react-native';

import { useReducedMotion } from '@/theme/motion';

const ADVANCE_MS = 4000;
const RESUME_MS = 4000;

/**
 * Pages round and round through `count` cards that lie in the row three times. Whenever the row comes to rest outside
 * of the middle copy, it jumps unseen to the same card there. `snap` is the way from one card to the next. Another
 * `count` wants a row of its own.
 */
export function useEventCarousel(count: number, snap: number) {
  const still = useReducedMotion();
  const scroller = useRef<ScrollView>(null);
  const position = useRef(count);
  const resume = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [active, setActive] = useState(0);
  const [paused, setPaused] = useState(false);

  const moveTo = useCallback(
    (next: number, animated: boolean) => {
      position.current = next;
      scroller.current?.scrollTo({ x: next * snap, animated });
    },
    [snap],
  );

  useEffect(() => moveTo(position.current, false), [moveTo]); // for a new width too: the old offset is between two cards
  useEffect(() => () => clearTimeout(resume.current), []);

  const runs = !still && !paused;
  useEffect(() => {
    if (!runs) return undefined;
    const timer = setInterval(() => {
      // Rows don't always tell that they came to rest after moving by themselves.
      if (position.current >= 2 * count) moveTo(position.current - count, false);
      moveTo(position.current + 1, true);
      setActive(position.current % count);
    }, ADVANCE_MS);
    return () => clearInterval(timer);
  }, [runs, count, moveTo]);

  const pause = () => {
    clearTimeout(resume.current);
    setPaused(true);
  };
  const resumeLater = () => {
    clearTimeout(resume.current);
    resume.current = setTimeout(() => setPaused(false), RESUME_MS);
  };
  return {
    scroller,
    active,
    onDragStart: pause,
    onDragEnd: resumeLater,
    onSettle: (x: number) => {
      const nearest = Math.round(x / snap);
      const card = ((nearest % count) + count) % count;
      setActive(card);
      if (nearest < count || nearest >= 2 * count) moveTo(card + count, false);
      else position.current = nearest;
    },
    onPressDot: (card: number) => {
      moveTo(position.current - (position.current % count) + card, !still);
      setActive(card);
      pause();
      resumeLater();
    },
  };
}
