import { useEffect, useState } from 'react';

import { remainingHoldMs, splashElapsedMs } from './splashClock';

/** Whether the splash must stay: while the app is `busy`, and for its own least time. */
export function useSplashHold(busy: boolean): boolean {
  const [held, setHeld] = useState(() => remainingHoldMs(splashElapsedMs()) > 0);
  useEffect(() => {
    if (!held || busy) return undefined;
    const timer = setTimeout(() => setHeld(false), remainingHoldMs(splashElapsedMs()));
    return () => clearTimeout(timer);
  }, [held, busy]);
  return busy || held;
}
