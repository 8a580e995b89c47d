import { useEffect, useState } from 'react';

import { computeCountdown, type Countdown } from './countdown';

const TICK_MS = 1000;

const countTo = (targetIso: string | null | undefined, clockAheadMs: number) => ({
  targetIso,
  clockAheadMs,
  countdown: computeCountdown(targetIso, Date.now() - clockAheadMs),
});

/**
 * The time left until an instant, fresh every second. `clockAheadMs`: how far the phone is ahead of the clock that
 * counts.
 */
export function useCountdown(targetIso: string | null | undefined, clockAheadMs = 0): Countdown {
  const [held, setHeld] = useState(() => countTo(targetIso, clockAheadMs));
  // Another target counts in the very frame that brings it.
  if (held.targetIso !== targetIso || held.clockAheadMs !== clockAheadMs) {
    setHeld(countTo(targetIso, clockAheadMs));
  }

  useEffect(() => {
    if (!targetIso) return undefined;
    const tick = () => {
      const next = countTo(targetIso, clockAheadMs);
      // What has run out stays the same, and nobody is drawn again for it.
      setHeld((now) => (now.countdown === next.countdown ? now : next));
    };
    const timer = setInterval(tick, TICK_MS);
    return () => clearInterval(timer);
  }, [targetIso, clockAheadMs]);

  return held.countdown;
}
