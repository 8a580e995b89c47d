/** The servers' clock, which rounds follow, as far as their answers have told it. */
import { createModuleStore, useModuleStore } from './moduleStore';

const clockAhead = createModuleStore<number | null>(null);

/** How far the clock of this device runs ahead of the servers'; 0 until they have told the time. */
export const getClockAheadMs = (): number => clockAhead.get() ?? 0;
export const useClockAheadMs = (): number => useModuleStore(clockAhead) ?? 0;
export const useKnowsServersTime = (): boolean => useModuleStore(clockAhead) !== null;
export const onClockAheadChange = clockAhead.subscribe;
export const getServerNowMs = (): number => Date.now() - getClockAheadMs();

/** Nobody notices less, and every change has the tables ask anew. */
const TOLERANCE_MS = 250;

/**
 * An answer that has just come told this time. It was written at some moment since the request, and its time may have been
 * cut by up to `cutMs`: what is known already changes only where that can't be, and no further than it has to.
 */
export function noteServersTime(toldMs: number | null, askedMs: number, cutMs = 0): void {
  if (toldMs === null) return;
  const [leastMs, mostMs] = [askedMs - toldMs - cutMs, Date.now() - toldMs];
  const mayBeRight = leastMs <= 0 && mostMs >= 0;
  const knownMs = clockAhead.get();
  const guessMs = knownMs ?? (mayBeRight ? 0 : (leastMs + mostMs) / 2);
  const aheadMs = Math.min(Math.max(guessMs, leastMs), mostMs);
  if (knownMs === null || Math.abs(aheadMs - knownMs) > TOLERANCE_MS) clockAhead.set(aheadMs);
}
