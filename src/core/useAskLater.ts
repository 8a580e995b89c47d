import { useEffect } from 'react';

import { store } from './store';
import { selectIsConnected } from './store/network';

const AGAIN_MS = 15_000;

const always = () => true;
let useSight = () => always;

/** The navigation hands in how a component learns, at any moment, whether somebody sees the screen around it. */
export function provideSight(hook: typeof useSight): void {
  useSight = hook;
}

/**
 * Asks again for what has failed, for as long as it fails. Not while nobody sees it, nor offline: once the line is back,
 * everything is asked for anyway.
 */
export function useAskLater(failure: Error | null, ask: () => unknown): void {
  const isInSight = useSight();
  useEffect(() => {
    if (!failure) return undefined;
    const askIfSeen = () => isInSight() && selectIsConnected(store.getState()) !== false && ask();
    const timer = setInterval(askIfSeen, AGAIN_MS);
    return () => clearInterval(timer);
  }, [failure, ask, isInSight]);
}
