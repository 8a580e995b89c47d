import { useEffect, useRef } from 'react';

import { store } from './store';
import { selectIsConnected } from './store/network';

const AGAIN_MS = 15_000;
/** Servers that come back after an outage are not to meet everybody at once. */
const MOST_TURNS = 4;

const always = () => true;
let useSight = () => always;

/** The navigation hands in how a component learns, at any moment, whether somebody sees the screen around it. */
export function provideSight(hook: typeof useSight): void {
  useSight = hook;
}

/**
 * Asks again for what has failed, for as long as it fails, but less and less often. Not while nobody sees it, nor
 * offline: once the line is back, everything is asked for anyway.
 */
export function useAskLater(failure: Error | null, ask: () => unknown): void {
  const isInSight = useSight();
  const turns = useRef(1);
  useEffect(() => {
    if (!failure) {
      turns.current = 1;
      return undefined;
    }
    let left = turns.current;
    turns.current = Math.min(2 * left, MOST_TURNS);
    const askIfSeen = () => {
      left -= 1; // also while nobody looks: who comes back then needn't wait long
      if (left <= 0 && isInSight() && selectIsConnected(store.getState()) !== false) ask();
    };
    const timer = setInterval(askIfSeen, AGAIN_MS);
    return () => clearInterval(timer);
  }, [failure, ask, isInSight]);
}
