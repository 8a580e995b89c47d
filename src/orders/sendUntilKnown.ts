/** Asks the server to place an order until it answers. It places each key only once, however often it is asked. */
import type { PlaceOrderAnswer, PlaceOrderReply } from '@/api/trading';
import { isOutcomeUnknown } from '@/core/outcome';
import { getSessionNo } from '@/core/session';
import { store } from '@/core/store';
import { pause } from '@/core/store/deadline';
import { selectIsOffline } from '@/core/store/network';

import { rawErrorText } from './placeOrderTexts';
import type { OpenKey } from './sentOrders';

/** So long after the press an order may go out, */
const ASKS_MS = 15_000;
/** and so long an answer is waited for. */
const LISTENS_MS = 30_000;
/** A busy server is asked for so long at most. So is one that is out of reach: a phone soon goes from wifi to mobile data. */
const PATIENCE_MS = 5000;
/** A try that is silent for so long is most likely lost. */
const SILENCE_MS = 5000;
/** After a failure it is tried again sooner, and then ever later. */
const FIRST_PAUSE_MS = 400;

export interface ServerAnswer {
  answer: PlaceOrderAnswer;
  /** Whether the order was placed; null when nobody knows. */
  isPlaced: boolean | null;
  /** False while another try, or an earlier press under the key, has no answer: a no may have been meant for that one. */
  isSure: boolean;
}

/** With an order number it was placed, whatever else the answer says. */
export const isRefusal = ({ ok, orderId }: PlaceOrderReply) => ok === false && !orderId;

/** So a server refuses a repeated request: while it works on the first one, or ever after. */
const REPEATED =
  /in[ -]progress|(being|still) process|duplicate|idempoten|outstanding request|request.*outstanding|(order|request)( is| was| has)? already/i;
/** What speaks of a settlement, or of a key that was used with different terms, refuses for good. */
const FINAL = /settle|different/i;

/** The earlier request may be the network's own copy of this one. */
export function isRepeated({ error }: PlaceOrderAnswer): boolean {
  const text = rawErrorText(error?.data);
  return error?.status === 409 && REPEATED.test(text) && !FINAL.test(text);
}

function readIsPlaced(answer: PlaceOrderAnswer): boolean | null {
  const { data, error } = answer;
  if (data) return !isRefusal(data);
  // A 401 says that the phone could get no new token just now, and nothing of the order.
  return isRepeated(answer) || error.status === 401 || isOutcomeUnknown(error.data) ? null : false;
}

const NO_ANSWER: PlaceOrderAnswer = { error: { status: 0, data: null } };

const isBusy = ({ error }: PlaceOrderAnswer) => error?.status === 429;
const isOffline = () => selectIsOffline(store.getState());

/** Sends what was pressed last under the key. */
export async function sendUntilKnown(
  once: () => Promise<PlaceOrderAnswer>,
  { presses }: OpenKey,
): Promise<ServerAnswer> {
  const mine = getSessionNo();
  const startMs = performance.now();
  // One clock stands still while the phone sleeps, and the other can be set back.
  const ageMs = () => Math.max(Date.now() - presses.at(-1)!.atMs, performance.now() - startMs);
  const tries: Promise<void>[] = [];
  let answer = NO_ANSWER;
  let asksUntilMs = ASKS_MS;
  /** Earlier presses under the key, and tries. */
  let unanswered = presses.length - 1;
  let isKnown = false;
  let know = () => {};
  const known = new Promise<void>((resolve) => (know = resolve));
  const askFor = (ms: number) => (asksUntilMs = Math.min(asksUntilMs, ageMs() + ms));

  async function tryOnce() {
    unanswered += 1;
    const latest = await once();
    if (isKnown || readIsPlaced(latest) === null) return;
    unanswered -= 1;
    answer = latest;
    isKnown = !isBusy(latest);
    if (isKnown) know();
    else askFor(PATIENCE_MS);
  }

  // Who presses while offline reads so at once.
  const offlineMs = isOffline() ? 0 : PATIENCE_MS;
  let pauseMs = FIRST_PAUSE_MS;
  while (!isKnown && mine === getSessionNo() && ageMs() < asksUntilMs) {
    const latest = tryOnce();
    tries.push(latest);
    // Not all phones at once ask a server that has just come back.
    const randomMs = pauseMs * (0.8 + 0.4 * Math.random());
    const failed = latest.then(() => pause(Math.min(randomMs, asksUntilMs - ageMs())));
    await Promise.race([known, failed, pause(SILENCE_MS)]);
    if (isOffline()) askFor(offlineMs);
    else pauseMs *= 2;
  }
  await Promise.race([known, Promise.all(tries), pause(isOffline() ? 0 : LISTENS_MS - ageMs())]);
  const isSure = unanswered === 0;
  return { answer, isPlaced: isBusy(answer) && !isSure ? null : readIsPlaced(answer), isSure };
}
