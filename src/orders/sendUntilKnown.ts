/** Asks the server to place an order until it answers. It places each key only once, however often it is asked. */
import type { PlaceOrderAnswer, PlaceOrderReply } from '@/api/trading';
import { getMaintenanceGate } from '@/core/maintenanceGate';
import { isOutcomeUnknown } from '@/core/outcome';
import { getSessionNo } from '@/core/session';
import { store } from '@/core/store';
import { pause } from '@/core/store/deadline';
import { selectIsOffline } from '@/core/store/network';

import type { OpenKey } from './sentOrders';

/** So long after the press an order may go out, */
const ASKS_MS = 15_000;
/** and so long an answer is waited for. */
const LISTENS_MS = 30_000;
/** A server that is too busy is asked for so long at most. */
const BUSY_MS = 5000;
/** A try that is silent for so long is most likely lost. */
const SILENCE_MS = 5000;
/** After a failure it is tried again sooner, and then ever later. */
const FIRST_PAUSE_MS = 400;

export interface ServerAnswer {
  answer: PlaceOrderAnswer;
  /** Whether the order was placed; null when nobody knows. */
  isPlaced: boolean | null;
  /** False for a no that may have been meant for another try, or for another press under the same key. */
  isSure: boolean;
}

/** With an order number it was placed, whatever else the answer says. */
export const isRefusal = ({ ok, orderId }: PlaceOrderReply) => ok === false && !orderId;

function readIsPlaced({ data, error }: PlaceOrderAnswer): boolean | null {
  if (data) return !isRefusal(data);
  // A 401 says that the phone could get no new token just now, and nothing of the order.
  return isOutcomeUnknown(error.data) || error.status === 401 ? null : false;
}

const NO_ANSWER: PlaceOrderAnswer = { error: { status: 0, data: null } };

const isBusy = ({ error }: PlaceOrderAnswer) => error?.status === 429;

/** Sends what was pressed last under the key. */
export async function sendUntilKnown(
  once: () => Promise<PlaceOrderAnswer>,
  { presses }: OpenKey,
): Promise<ServerAnswer> {
  const mine = getSessionNo();
  const tries: Promise<void>[] = [];
  const pressedAtMs = presses.at(-1)!.atMs;
  let answer = NO_ANSWER;
  let asksUntilMs = pressedAtMs + ASKS_MS;
  let underWay = 0;
  /** When the last one was sent that has failed without an answer. */
  let lostAtMs = presses.at(-2)?.atMs ?? 0;
  let isKnown = false;
  let know = () => {};
  const known = new Promise<void>((resolve) => (know = resolve));

  async function tryOnce() {
    const sentAtMs = Date.now();
    underWay += 1;
    const latest = await once();
    underWay -= 1;
    if (isKnown) return;
    const isPlaced = readIsPlaced(latest);
    if (isPlaced === null) lostAtMs = Math.max(lostAtMs, sentAtMs);
    else answer = latest;
    if (isBusy(latest)) asksUntilMs = Math.min(asksUntilMs, Date.now() + BUSY_MS);
    // To a repeat a no may only say that an earlier try is being worked on.
    const isRefused = isPlaced === false && underWay === 0 && Date.now() - lostAtMs >= ASKS_MS;
    isKnown = isPlaced === true || (isRefused && !isBusy(latest));
    if (isKnown) know();
  }

  const isCutOff = () =>
    mine !== getSessionNo() ||
    (tries.length > 0 && (selectIsOffline(store.getState()) || getMaintenanceGate().active));
  for (let pauseMs = FIRST_PAUSE_MS; !isKnown && !isCutOff() && Date.now() < asksUntilMs; pauseMs *= 2) {
    const latest = tryOnce();
    tries.push(latest);
    // Not all phones at once ask a server that has just come back.
    const randomMs = pauseMs * (0.8 + 0.4 * Math.random());
    const failed = latest.then(() => pause(Math.min(randomMs, asksUntilMs - Date.now())));
    await Promise.race([known, failed, pause(SILENCE_MS)]);
  }
  const listensForMs = isCutOff() ? 0 : pressedAtMs + LISTENS_MS - Date.now();
  await Promise.race([known, Promise.all(tries), pause(listensForMs)]);
  const isSure = underWay === 0 && lostAtMs === 0;
  return { answer, isPlaced: isBusy(answer) && !isSure ? null : readIsPlaced(answer), isSure };
}
