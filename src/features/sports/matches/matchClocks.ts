/** Times to draw a match with. Each clock sleeps until what it shows will change. */
import { useEffect, useState, useSyncExternalStore } from 'react';

import { isAppActive, subscribeToAppActive } from '@/realtime/appActive';

import {
  type KickoffPhase,
  kickoffPhase,
  minutesToKickoff,
  msUntilKickoffClockChange,
  msUntilKickoffTimerChange,
  secondsToKickoff,
} from './kickoff';
import { msUntilTennisStateChange } from './tennisState';

const LONGEST_TIMER_MS = 21_600_000;

type TimeText = string | null | undefined;

interface Clock {
  phase: KickoffPhase;
  /** The time to write the kick-off's day with. */
  now: number;
}

export const useIsAppActive = (): boolean =>
  useSyncExternalStore(subscribeToAppActive, isAppActive, isAppActive);

const readClock = (occasion: string) => ({ occasion, now: Date.now() });

/** The time as of the last change. */
function useNowAtChange(
  timeIso: TimeText,
  active: boolean,
  msUntilChange: (timeIso: TimeText, now: number) => number | null,
): number {
  // A phone's timers stand still while it sleeps, so the time is read anew when the user comes back.
  const inForeground = useIsAppActive();
  const occasion = [timeIso, active, inForeground].join();
  const [held, setHeld] = useState(() => readClock(occasion));
  let latest = held;
  if (held.occasion !== occasion) {
    latest = readClock(occasion);
    setHeld(latest);
  }
  useEffect(() => {
    const now = Date.now();
    const wait = active ? msUntilChange(timeIso, now) : null;
    if (wait === null) return undefined;
    const midnight = new Date(now).setHours(24, 0, 0, 0); // "Tomorrow" becomes "Today"
    const wake = () => setHeld((last) => readClock(last.occasion));
    const timer = setTimeout(wake, Math.min(wait, midnight - now, LONGEST_TIMER_MS));
    return () => clearTimeout(timer);
  }, [held, timeIso, active, msUntilChange]);
  return latest.now;
}

/** For a countdown in seconds; nothing runs while it isn't active. */
export function useKickoffTimer(kickoffAt: TimeText, active: boolean): Clock & { seconds: number | null } {
  const now = useNowAtChange(kickoffAt, active, msUntilKickoffTimerChange);
  if (!active) return { phase: 'scheduled', seconds: null, now };
  return { phase: kickoffPhase(kickoffAt, now), seconds: secondsToKickoff(kickoffAt, now), now };
}

/** For a countdown in minutes; nothing runs while it isn't active. */
export function useKickoffClock(kickoffAt: TimeText, active: boolean): Clock & { minutes: number | null } {
  const now = useNowAtChange(kickoffAt, active, msUntilKickoffClockChange);
  if (!active) return { phase: 'scheduled', minutes: null, now };
  return { phase: kickoffPhase(kickoffAt, now), minutes: minutesToKickoff(kickoffAt, now), now };
}

/** The time to ask a tennis match's state with. */
export const useTennisNow = (startsAt: TimeText): number =>
  useNowAtChange(startsAt, true, msUntilTennisStateChange);
