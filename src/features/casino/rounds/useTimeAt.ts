import { useEffect, useState } from 'react';

import { runAt } from './runAt';

const readFor = (subject: unknown) => ({ subject, nowMs: Date.now() });

/** The time at which `subject` came, taken again whenever one of the instants is reached. */
export function useTimeAt(subject: unknown, ...instantsMs: number[]): number {
  const [reading, setReading] = useState(() => readFor(subject));
  if (!Object.is(reading.subject, subject)) setReading(readFor(subject));

  const { nowMs } = reading;
  const nextMs = Math.min(...instantsMs.filter((instantMs) => instantMs > nowMs));
  useEffect(() => {
    if (nextMs === Infinity) return undefined;
    return runAt(nextMs, () => setReading((held) => readFor(held.subject)));
  }, [nextMs]);
  return nowMs;
}
