import { useEffect, useState } from 'react';

import { getClockAheadMs, useClockAheadMs } from '@/core/serversTime';

import { runAt } from './runAt';

const readFor = (subject: unknown, aheadMs: number) => ({ subject, aheadMs, nowMs: Date.now() - aheadMs });

/** The servers' time at which `subject` came, taken again whenever one of the instants is reached. */
export function useTimeAt(subject: unknown, ...instantsMs: number[]): number {
  const aheadMs = useClockAheadMs();
  const [held, setHeld] = useState(() => readFor(subject, aheadMs));
  let reading = held;
  if (!Object.is(held.subject, subject) || held.aheadMs !== aheadMs) {
    reading = readFor(subject, aheadMs); // what comes now must not be judged by an earlier time, not even once
    setHeld(reading);
  }

  const { nowMs } = reading;
  const nextMs = Math.min(...instantsMs.filter((instantMs) => instantMs > nowMs));
  useEffect(() => {
    if (nextMs === Infinity) return undefined;
    return runAt(nextMs, () => setHeld((last) => readFor(last.subject, getClockAheadMs())));
  }, [nextMs, aheadMs]);
  return nowMs;
}
