import { subscribeToAppActive } from '@/realtime/appActive';

/** What the phone's timers can wait for; a longer wait would end at once. */
const LONGEST_WAIT_MS = 2_147_483_647;

/** Runs `act` at that time, at once if it has passed, and never before. Returns the function that calls it off. */
export function runAt(atMs: number, act: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const wait = () => {
    clearTimeout(timer);
    const leftMs = Math.ceil(atMs - Date.now());
    // Timers can go off a little early.
    timer = setTimeout(
      () => (Date.now() < atMs ? wait() : finish()),
      Math.min(Math.max(0, leftMs), LONGEST_WAIT_MS),
    );
  };
  // A sleeping phone's timers stand still, and would go off later by all that it slept.
  const stopWatching = subscribeToAppActive((active) => active && wait());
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
