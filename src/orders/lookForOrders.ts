/** Whether an order without an answer stands, by the server's list of the user's orders. */
import { invalidateAccountQueries } from '@/api/invalidation';
import { readCurrentOrders } from '@/api/trading';
import { getSessionNo } from '@/core/session';
import { withDeadline } from '@/core/store/deadline';
import { resolveOrderStatusKind } from '@/market/orders';
import type { OrderRow } from '@/market/types';

import { findOrder, replyFromRow } from './findOrder';
import { notifyMarketOrderPlaced, trackLocalOrderPlaced } from './ownOrders';
import { answeredNumbers, forgetOrder, lostOrders, restoreSentOrders, type SentOrder } from './sentOrders';

/** Nobody who has pressed a button waits longer for the list. */
const LOOK_MS = 5000;
const PAUSE_MS = 1000;
/** The list trails: asked for sooner after the last try, it may lack an order that stands. */
const TRAIL_MS = 4000;
/** Not listed so long after its last try, an order will never be. */
const GIVEN_UP_MS = 60_000;
const LOOK_AGAIN_MS = 10_000;
const LONGEST_PAUSE_MS = 600_000;
/** By so much an event of the account is ahead of the list. */
const EVENT_LEAD_MS = 1500;
/** A press so soon after the news was made without them. */
const NEWS_MS = 2000;

const pause = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/**
 * Reads the list until it says whether the order stands. If it does, it has its reply from then on, and its row goes to
 * the one who found it. `isOwn`: the press that asks is one of those that may send it.
 */
export async function lookForOrder(
  order: SentOrder,
  isOwn = false,
): Promise<OrderRow | 'answered' | 'missing' | 'unknown'> {
  const { body, pressedAtMs } = order;
  const isAnswered = () => order.reply !== null;
  const mine = getSessionNo();
  const endsAtMs = Date.now() + LOOK_MS;
  while (!isAnswered()) {
    const askedAtMs = Date.now();
    const list = await withDeadline(readCurrentOrders(body.marketNo), endsAtMs - askedAtMs).catch(() => null);
    if (isAnswered()) break;
    if (mine !== getSessionNo()) return 'unknown'; // the list may be the next user's
    const wanted = { body, pressedAtMs: pressedAtMs - (list?.clockAheadMs ?? 0) };
    const row = findOrder(list?.orders ?? [], wanted, answeredNumbers);
    if (row) {
      trackLocalOrderPlaced(row.orderId);
      order.answer(replyFromRow(row));
      invalidateAccountQueries();
      return row;
    }
    const saysAllAtMs = (order.lostAtMs ?? 0) + TRAIL_MS;
    const isSentElsewhere = order.tries > (isOwn ? 1 : 0);
    if (list && !isSentElsewhere && askedAtMs >= saysAllAtMs) return 'missing';
    const trailsForMs = saysAllAtMs - Date.now();
    const pauseMs = trailsForMs > 0 ? Math.min(trailsForMs, PAUSE_MS) : PAUSE_MS;
    if (Date.now() + pauseMs >= endsAtMs) return 'unknown';
    await Promise.race([order.answered, pause(pauseMs)]);
  }
  return 'answered';
}

type TellPlaced = (row: OrderRow) => boolean;
let tellers: readonly TellPlaced[] = [];

/**
 * `tell` tells the user of an order that was placed although its answer was lost, or gives false. Who came last is asked
 * first, and one is enough. Returns the function that takes it off again.
 */
export function onLostOrderPlaced(tell: TellPlaced): () => void {
  tellers = [tell, ...tellers];
  return () => {
    tellers = tellers.filter((other) => other !== tell);
  };
}

async function lookAgainFor(order: SentOrder) {
  const askedAtMs = Date.now();
  const seen = await lookForOrder(order);
  if (seen === 'missing' && askedAtMs - (order.lostAtMs ?? 0) >= GIVEN_UP_MS) forgetOrder(order);
  // Whoever has pressed meanwhile hears it by that press.
  if (typeof seen === 'string' || order.presses.length > 0) return;
  notifyMarketOrderPlaced(seen.marketNo);
  const isOver = resolveOrderStatusKind(seen) === 'cancelled';
  const isTold = !isOver && tellers.some((tell) => tell(seen));
  setTimeout(() => forgetOrder(order), isTold ? NEWS_MS : 0);
}

async function lookAgain() {
  await restoreSentOrders();
  if (lostOrders().length === 0) return;
  await pause(EVENT_LEAD_MS);
  await Promise.all(lostOrders().map(lookAgainFor));
}

let looking: Promise<void> | null = null;
let nextLook: ReturnType<typeof setTimeout> | undefined;
let newsAtMs = 0;

function look(): Promise<void> {
  clearTimeout(nextLook);
  looking ??= lookAgain().finally(() => {
    looking = null;
    if (lostOrders().length === 0) return;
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
