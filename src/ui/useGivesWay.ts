import { useEffect, useState } from 'react';

const REST_MS = 1000;

/**
 * True for a second after what was shown has gone by itself: a thumb that was on its way must not press what lies there
 * now. `chosen` changes whenever the user makes it go, who may then go on at once.
 */
export function useGivesWay(shown: string | null, chosen: string | null): boolean {
  const [held, setHeld] = useState({ shown, chosen, rests: false });
  if (shown !== held.shown || chosen !== held.chosen) {
    setHeld({ shown, chosen, rests: held.shown !== null && chosen === held.chosen });
  }
  useEffect(() => {
    if (!held.rests) return undefined;
    const timer = setTimeout(() => setHeld((now) => ({ ...now, rests: false })), REST_MS);
    return () => clearTimeout(timer);
  }, [held.shown, held.rests]);
  return held.rests;
}
