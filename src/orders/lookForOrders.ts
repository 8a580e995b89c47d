/** What became of orders without an answer, by the server's list, and the news of those that were placed all the same. */
import { AppState } from 'react-native';

import { invalidateAccountQueries } from '@/api/invalidation';
import { readCurrentOrders } from '@/api/trading';
import { getSessionNo, onSignOut } from '@/core/session';
import { pause, withDeadline } from '@/core/store/deadline';
import { standingShares } from '@/market/orders';
import type { OrderRow } from '@/market/types';

import { findOrder } from './findOrder';
import { notifyMarketOrderPlaced, trackLocalOrderPlaced } from './ownOrders';
import { earlierPlaced } from './placeOrderTexts';
import { closeKey, isUnderWay, noteNews, type OpenKey, readSentOrders } from './sentOrders';

/** Nobody who has pressed a button waits longer for the list, */
const LOOK_MS = 5000;
/** which trails an order by a second or more. */
const PAUSE_MS = 1000;

/**
 * The order that stands under the key, by its number if that is known. Gives "missing" when it isn't listed, and "unknown"
 * when the list can't be read. `mayTrail`: the list may not have it yet.
 */
export async function lookForOrder({ presses }: OpenKey, mayTrail: boolean, orderId?: string | null) {
  const mine = getSessionNo();
  const endsAtMs = Date.now() + LOOK_MS;
  for (;;) {
    const reading = readCurrentOrders(presses[0]!.marketNo);
    const list = await withDeadline(reading, endsAtMs - Date.now()).catch(() => null);
    const { known } = await readSentOrders();
    if (mine !== getSessionNo()) return 'unknown'; // the list may be the next user's
    const found = list && findOrder(list, presses, known, orderId);
    const isOver = (list && !mayTrail) || Date.now() + PAUSE_MS >= endsAtMs;
    if (found || isOver) return found ?? (list ? 'missing' : 'unknown');
    await pause(PAUSE_MS);
  }
}

type TellPlaced = (order: OrderRow) => boolean;
let tellers: readonly TellPlaced[] = [];

/**
 * For orders that were placed although their answer was lost: `tell` tells the user, or gives false. Who came last is asked
 * first, and one is enough. Returns the function that takes it off again.
 */
export function onLostOrderPlaced(tell: TellPlaced): () => void {
  tellers = [tell, ...tellers];
  return () => {
    tellers = tellers.filter((other) => other !== tell);
  };
}

async function lookAgainFor(key: OpenKey) {
  const found = await lookForOrder(key, false);
  const { keys } = await readSentOrders();
  // Whoever has pressed meanwhile hears it by that press.
  if (typeof found === 'string' || !keys.includes(key) || isUnderWay(key)) return;
  const press = key.presses.at(-1)!;
  const order = { ...found.row, marketNo: press.marketNo };
  const shares = standingShares(order);
  if (shares > 0) {
    if (!tellers.some((tell) => tell(order))) return; // the next press will find it
    noteNews(press, earlierPlaced(shares));
    trackLocalOrderPlaced(order.orderId);
    notifyMarketOrderPlaced(order.marketNo);
    invalidateAccountQueries();
  }
  await closeKey(key, order.orderId);
}

const LOOK_AGAIN_MS = 10_000;
/** By so much an event of the account is ahead of the list. */
const EVENT_LEAD_MS = 1500;

let looking: Promise<void> | null = null;
let nextLook: ReturnType<typeof setTimeout> | undefined;
let newsAtMs = 0;
onSignOut(() => {
  clearTimeout(nextLook);
  looking = null; // the next user waits for nobody
});

async function lookAgain() {
  const { keys } = await readSentOrders();
  const lost = keys.filter((key) => !isUnderWay(key));
  if (lost.length === 0) return;
  await pause(EVENT_LEAD_MS);
  const isHidden = AppState.currentState === 'background'; // a page that nobody sees tells nothing
  // One after another, or two that look alike would be told as the same.
  for (const key of isHidden ? [] : lost) await lookAgainFor(key).catch(() => {});
  // Ever less often: a server may stay away for long.
  const pauseMs = Math.max(LOOK_AGAIN_MS, Date.now() - newsAtMs);
  nextLook = setTimeout(() => void lookForLostOrders(false), pauseMs);
}

/**
 * Looks for the orders whose answer was lost, and goes on by itself until each of them is known. For when more may be
 * known: the line is back, or the user, or something has happened to the account. Ends with the first look.
 */
export function lookForLostOrders(isNews = true): Promise<void> {
  clearTimeout(nextLook);
  if (isNews) newsAtMs = Date.now();
  looking ??= lookAgain().finally(() => (looking = null));
  return looking;
}
