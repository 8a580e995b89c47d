/** What became of an order without an answer, by the server's list of the user's orders. */
import { AppState } from 'react-native';

import { invalidateAccountQueries } from '@/api/invalidation';
import { readCurrentOrders } from '@/api/trading';
import { getSessionNo, onSignOut } from '@/core/session';
import { withDeadline } from '@/core/store/deadline';
import type { OrderRow } from '@/market/types';

import { findOrder, standingShares } from './findOrder';
import { notifyMarketOrderPlaced, trackLocalOrderPlaced } from './ownOrders';
import {
  endOrder,
  giveUp,
  type KnownEnd,
  lastTryEndsMs,
  openOrders,
  type OrderEnd,
  readSentOrders,
  type SentOrder,
} from './sentOrders';

/** Nobody who has pressed a button waits longer for the list. */
const LOOK_MS = 5000;
const PAUSE_MS = 1000;
/** The list trails: asked for sooner after the last try, it may lack an order that stands. */
const TRAIL_MS = 4000;
/** Not listed so long after its last try, an order will never be. */
export const GIVEN_UP_MS = 60_000;
const LOOK_AGAIN_MS = 10_000;
const LONGEST_PAUSE_MS = 600_000;
/** By so much an event of the account is ahead of the list. */
const EVENT_LEAD_MS = 1500;

const pause = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

export interface SeenOrder extends KnownEnd {
  /** Null where another press, or another tab, has heard of it and not this one. */
  row: OrderRow | null;
  /** Where the user has read of it. */
  session?: string;
}

/** Whoever has pressed reads of it now. */
const asSeen = (end: OrderEnd): SeenOrder => ({ ...end, newsAtMs: undefined, row: null });

/** Reads the list until it says whether the order stands: "missing" when it doesn't, "unknown" when nobody can tell. */
export async function lookForOrder({
  idempotencyKey,
  presses,
  end,
}: SentOrder): Promise<SeenOrder | 'missing' | 'unknown'> {
  if (end) return asSeen(end);
  const { marketNo } = presses[0]!.body;
  const mine = getSessionNo();
  const endsAtMs = Date.now() + LOOK_MS;
  for (;;) {
    const askedAtMs = Date.now();
    const list = await withDeadline(readCurrentOrders(marketNo), endsAtMs - askedAtMs).catch(() => null);
    const orders = await readSentOrders(); // others may have heard of it meanwhile
    if (mine !== getSessionNo()) return 'unknown'; // the list may be the next user's
    const order = orders.find((other) => other.idempotencyKey === idempotencyKey);
    if (!order) return 'missing'; // refused meanwhile
    if (order.end) return asSeen(order.end);

    const others = orders.filter((other) => other !== order);
    const known = new Set(others.map(({ end, number }) => end?.orderId ?? number?.orderId ?? null));
    const found = list && findOrder(list.orders, order, known, list.clockAheadMs);
    if (found) {
      trackLocalOrderPlaced(found.row.orderId);
      invalidateAccountQueries();
      const { row, press } = found;
      return { orderId: row.orderId, shares: standingShares(row), press, row };
    }
    const saysAllAtMs = lastTryEndsMs(order) + TRAIL_MS;
    if (list && askedAtMs >= saysAllAtMs) return 'missing';
    const trailsForMs = saysAllAtMs - Date.now();
    const pauseMs = trailsForMs > 0 ? Math.min(trailsForMs, PAUSE_MS) : PAUSE_MS;
    if (Date.now() + pauseMs >= endsAtMs) return 'unknown';
    await pause(pauseMs);
  }
}

/** An order that was placed although its answer was lost. Without a row nobody can tell its terms. */
export interface LostOrder {
  orderId: string;
  marketNo: string;
  row: OrderRow | null;
}

type TellPlaced = (order: LostOrder) => boolean;
let tellers: readonly TellPlaced[] = [];

/**
 * `tell` tells the user of such an order, or gives false. Who came last is asked first, and one is enough. Returns the
 * function that takes it off again.
 */
export function onLostOrderPlaced(tell: TellPlaced): () => void {
  tellers = [tell, ...tellers];
  return () => {
    tellers = tellers.filter((other) => other !== tell);
  };
}

async function lookAgainFor(order: SentOrder) {
  const { number, presses } = order;
  const askedAtMs = Date.now();
  const mine = getSessionNo();
  const seen = await lookForOrder(order);
  if (mine !== getSessionNo()) return;
  const isLongSince = (ms: number) => askedAtMs - ms >= GIVEN_UP_MS;
  if (seen === 'missing' && !number && isLongSince(lastTryEndsMs(order))) await giveUp(order);
  if (typeof seen === 'string' && !(number && isLongSince(number.sinceMs))) return;

  const end: SeenOrder =
    typeof seen === 'string' ? { orderId: number!.orderId, shares: null, press: null, row: null } : seen;
  const { orderId, row } = end;
  const { marketNo } = presses[0]!.body;
  // Whoever has pressed meanwhile hears it by that press.
  const latest = (await readSentOrders()).find((other) => other.idempotencyKey === order.idempotencyKey);
  if (!latest || latest.end || latest.presses.length > presses.length || !orderId) return;
  notifyMarketOrderPlaced(marketNo);
  const isOver = end.shares === 0;
  const isTold = !isOver && tellers.some((tell) => tell({ orderId, marketNo, row }));
  // Untold it stays, for the next press to find.
  if (isOver || isTold) await endOrder(order, { ...end, newsAtMs: isTold ? Date.now() : undefined });
}

/** Whoever has pressed for them has heard by now, and a page that nobody sees tells nothing. */
const isFresh = (order: SentOrder) => Date.now() < lastTryEndsMs(order) + LOOK_MS;
const isHidden = () => AppState.currentState === 'background';

/** Gives whether any is left. */
async function lookAgain(): Promise<boolean> {
  if (openOrders(await readSentOrders()).length === 0) return false;
  await pause(EVENT_LEAD_MS);
  const orders = openOrders(await readSentOrders());
  if (!isHidden()) await Promise.all(orders.filter((order) => !isFresh(order)).map(lookAgainFor));
  return orders.length > 0;
}

let looking: Promise<void> | null = null;
let nextLook: ReturnType<typeof setTimeout> | undefined;
let newsAtMs = 0;
onSignOut(() => {
  clearTimeout(nextLook);
  looking = null; // the next user waits for nobody
});

function look(): Promise<void> {
  clearTimeout(nextLook);
  looking ??= lookAgain()
    .catch(() => true)
    .then((isAnyLeft) => {
      looking = null;
      if (!isAnyLeft) return;
      // Ever less often: a server may stay away for hours.
      const pauseMs = Math.max(LOOK_AGAIN_MS, Date.now() - newsAtMs);
      nextLook = setTimeout(look, Math.min(pauseMs, LONGEST_PAUSE_MS));
    });
  return looking;
}

/**
 * Looks for the orders whose answer was lost, and goes on by itself until each of them is known. For when more may be
 * known: the line is back, or the user, or something has happened to the account. Ends with the first look.
 */
export function lookForLostOrders(): Promise<void> {
  newsAtMs = Date.now();
  return look();
}
