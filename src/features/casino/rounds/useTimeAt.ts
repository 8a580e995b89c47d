import { useEffect, useState } from 'react';

import { runAt } from './runAt';

const readFor = (subject: unknown) => ({ subject, nowMs: Date.now() });

/** The time at which `subject` came, taken again whenever one of the instants is reached. */
export function useTimeAt(subject: unknown, ...instantsMs: number[]): number {
  const [held, setHeld] = useState(() => readFor(subject));
  let reading = held;
  if (!Object.is(held.subject, subject)) {
    reading = readFor(subject); // what comes now must not be judged by an earlier time, not even once
    setHeld(reading);
  }

  const { nowMs } = reading;
  const nextMs = Math.min(...instantsMs.filter((instantMs) => instantMs > nowMs));
  useEffect(() => {
    if (nextMs === Infinity) return undefined;
    return runAt(nextMs, () => setHeld((last) => readFor(last.subject)));
  }, [nextMs]);
  return nowMs;
}
