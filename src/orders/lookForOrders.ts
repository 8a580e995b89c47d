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

/** Nobody who has pressed a button waits longer for a list. */
const READ_MS = 3000;
/** By so much it trails an order, and the news of one. */
const TRAILS_MS = 1500;

/** Gives "missing" when the order isn't listed, and "unknown" when the list can't be read. */
export async function lookOnce({ presses }: OpenKey, orderId?: string | null) {
  const mine = getSessionNo();
  const list = await withDeadline(readCurrentOrders(presses[0]!.marketNo), READ_MS).catch(() => null);
  const { known } = await readSentOrders();
  if (!list || mine !== getSessionNo()) return 'unknown'; // the list may be the next user's
  return findOrder(list, presses, known, orderId) ?? 'missing';
}

/** The order that stands under a key whose last press has just been sent, by its number if that is known. */
export async function lookForOrder(key: OpenKey, orderId?: string | null) {
  const startMs = performance.now();
  for (let looks = orderId ? 4 : 2; ; looks -= 1) {
    const found = await lookOnce(key, orderId);
    // With a number it was placed, so it will be listed.
    const isFinal = orderId ? typeof found !== 'string' : found !== 'missing';
    // A list that hangs each time would hold the button for long.
    if (isFinal || looks === 1 || performance.now() - startMs > 3 * TRAILS_MS) return found;
    await pause(TRAILS_MS);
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

/** What isn't listed so long after its last press never arrived. */
const ARRIVES_MS = 60_000;

async function lookAgainFor(key: OpenKey) {
  const press = key.presses.at(-1)!;
  const found = await lookOnce(key);
  const { keys } = await readSentOrders();
  // Whoever has pressed meanwhile hears it by that press.
  if (!keys.includes(key) || isUnderWay(key)) return;
  if (found === 'missing' && Date.now() - press.atMs > ARRIVES_MS) await closeKey(key);
  if (typeof found === 'string') return;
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
  await pause(TRAILS_MS);
  const isHidden = AppState.currentState === 'background'; // a page that nobody sees tells nothing
  // One after another, or two that look alike would be told as the same.
  for (const key of isHidden ? [] : lost) await lookAgainFor(key).catch(() => {});
  // Ever less often: a server may stay away for long.
  const pauseMs = Math.max(LOOK_AGAIN_MS, Date.now() - newsAtMs);
  nextLook = setTimeout(() => void lookForLostOrders(false), pauseMs);
}

/**
 * Looks for the orders whose answer was lost, and goes on by itself until each of them is known or given up. For when
 * more may be known: the line is back, or the user, or something has happened to the account. Ends with the first look.
 */
export function lookForLostOrders(isNews = true): Promise<void> {
  clearTimeout(nextLook);
  if (isNews) newsAtMs = Date.now();
  looking ??= lookAgain().finally(() => (looking = null));
  return looking;
}
