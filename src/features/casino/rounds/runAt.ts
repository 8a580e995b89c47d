/** What the phone's timers can wait for; a longer wait would end at once. */
const LONGEST_WAIT_MS = 2_147_483_647;

/** Runs `act` at that time, at once if it has passed, and never before. Returns the function that calls it off. */
export function runAt(atMs: number, act: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const wait = () => {
    const leftMs = Math.ceil(atMs - Date.now());
    // Timers can go off a little early.
    timer = setTimeout(
      () => (Date.now() < atMs ? wait() : act()),
      Math.min(Math.max(0, leftMs), LONGEST_WAIT_MS),
    );
  };
  wait();
  return () => clearTimeout(timer);
}
