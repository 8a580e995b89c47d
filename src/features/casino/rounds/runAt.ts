import { getServerNowMs } from '@/core/serversTime';
import { subscribeToAppActive } from '@/realtime/appActive';

/** What the phone's timers can wait for; a longer wait would end at once. */
const LONGEST_WAIT_MS = 2_147_483_647;

/**
 * Runs `act` at that time by the servers' clock, at once if it has passed, and never before. Returns the function that
 * calls it off.
 */
export function runAt(atMs: number, act: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const wait = () => {
    clearTimeout(timer);
    const leftMs = Math.ceil(atMs - getServerNowMs());
    timer = setTimeout(check, Math.min(Math.max(0, leftMs), LONGEST_WAIT_MS));
  };
  // Timers can go off a little early.
  const check = () => (getServerNowMs() < atMs ? wait() : finish());
  // A sleeping phone's timers stand still, and would go off later by all that it slept. What is due is done at once:
  // together with all else that is asked for on waking, it is one request.
  const stopWatching = subscribeToAppActive((active) => active && check());
  const callOff = () => {
    clearTimeout(timer);
    stopWatching();
  };
  const finish = () => {
    callOff();
    act();
  };
  wait();
  return callOff;
}
