/** The servers settle and open rounds on their own clock and don't tell. So each boundary is chased by a few requests. */
import { getServerNowMs, onClockAheadChange } from '@/core/serversTime';

import { runAt } from './runAt';

/** From the end of betting until the first look for the result. */
const ROLL_GRACE_MS = 1500;
const ROLL_RETRY_MS = 1200;
const OPEN_RETRY_MS = 800;
const MAX_TRIES = 8;

function chase(firstAtMs: number, retryMs: number, ask: () => void): () => void {
  let triesLeft = 0;
  let cancel = () => {};
  const attempt = () => {
    triesLeft -= 1;
    if (triesLeft > 0) cancel = runAt(getServerNowMs() + retryMs, attempt);
    ask();
  };
  const begin = (atMs: number) => {
    cancel();
    triesLeft = MAX_TRIES;
    cancel = runAt(atMs, attempt);
  };
  begin(firstAtMs);
  // By a wrong clock it began too early or too late. The answer that told so is new itself.
  const stopWatching = onClockAheadChange(() => begin(Math.max(firstAtMs, getServerNowMs() + retryMs)));
  return () => {
    stopWatching();
    cancel();
  };
}

/** Asks for the result of a round whose betting ended at that time. Ends after eight requests or when it's called off. */
export const chaseRoll = (closedAtMs: number, ask: () => void) =>
  chase(closedAtMs + ROLL_GRACE_MS, ROLL_RETRY_MS, ask);

/** Asks for the round that opens at that time. */
export const chaseOpen = (opensAtMs: number, ask: () => void) => chase(opensAtMs, OPEN_RETRY_MS, ask);
