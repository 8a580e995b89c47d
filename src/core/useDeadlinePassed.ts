import { useEffect, useState } from 'react';
import { AppState } from 'react-native';

import { readTimeMs } from './read';

/** What the phone's timers can wait for; a longer wait would end at once. */
const LONGEST_WAIT_MS = 2_147_483_647;

/** Whether the time has come; the component is drawn again when it does. False without a time. */
export function useDeadlinePassed(deadlineIso: string | null | undefined): boolean {
  const deadlineMs = readTimeMs(deadlineIso);
  const [nowMs, setNowMs] = useState(Date.now);
  useEffect(() => {
    if (deadlineMs === null || deadlineMs <= nowMs) return undefined;
    const look = () => setNowMs(Date.now());
    const leftMs = Math.max(0, deadlineMs - Date.now());
    const timer = setTimeout(look, Math.min(leftMs, LONGEST_WAIT_MS));
    // A phone's timers stand still while it sleeps.
    const returns = AppState.addEventListener('change', (state) => state === 'active' && look());
    return () => {
      clearTimeout(timer);
      returns.remove();
    };
  }, [deadlineMs, nowMs]);
  return deadlineMs !== null && deadlineMs <= nowMs;
}
