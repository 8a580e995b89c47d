import { useEffect, useState } from 'react';

import { computeCountdown, type Countdown } from './countdown';

const TICK_MS = 1000;

const countTo = (targetIso: string | null | undefined) => ({
  targetIso,
  countdown: computeCountdown(targetIso, Date.now()),
});

/** The time left until an instant, fresh every second. */
export function useCountdown(targetIso: string | null | undefined): Countdown {
  const [held, setHeld] = useState(() => countTo(targetIso));
  // Another target counts in the very frame that brings it.
  if (held.targetIso !== targetIso) setHeld(countTo(targetIso));

  useEffect(() => {
    if (!targetIso) return undefined;
    const tick = () => {
      const next = countTo(targetIso);
      // What has run out stays the same, and nobody is drawn again for it.
      setHeld((now) => (now.countdown === next.countdown ? now : next));
    };
    const timer = setInterval(tick, TICK_MS);
    return () => clearInterval(timer);
  }, [targetIso]);

  return held.countdown;
}
