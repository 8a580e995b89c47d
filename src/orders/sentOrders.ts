/** Orders without an answer: on their way, or lost on it. Such an order may stand at the server all the same. */
import type { PlaceOrderReply, PlaceOrderRequest } from '@/api/trading';
import { isRecord, readList, readTexts } from '@/core/read';
import { onSignOut } from '@/core/session';
import { createUserMemory } from '@/core/store/userMemory';
import { BUY, SELL } from '@/market/orders';

import { newIdempotencyKey } from './idempotencyKey';

/** What a restart of the app must not forget. */
interface KeptOrder {
  idempotencyKey: string;
  body: PlaceOrderRequest;
  pressedAtMs: number;
}

export interface SentOrder extends KeptOrder {
  /** How many presses of a button may still send it. */
  tries: number;
  /** Those presses, and others that wait for its outcome. The last one tells it. */
  presses: readonly object[];
  /** When a request for it last ended without an answer; null while none has. */
  lostAtMs: number | null;
  /** Its answer, or what the server's list says in place of one. */
  reply: PlaceOrderReply | null;
  answered: Promise<PlaceOrderReply>;
  answer: (reply: PlaceOrderReply) => void;
}

const memory = createUserMemory('@velun/sent_orders');
/** Order numbers that outlive a restart; only those of the last minutes matter. */
const KEPT_NUMBERS = 20;

let sent: readonly SentOrder[] = [];
/** Of the orders that have been answered here: none of them is the answer to another request. */
const numbers = new Set<string>();
export const answeredNumbers: ReadonlySet<string> = numbers;

function save() {
  if (sent.length === 0 && numbers.size === 0) {
    void memory.clear();
    return;
  }
  const orders = sent.map(({ idempotencyKey, body, pressedAtMs }) => ({ idempotencyKey, body, pressedAtMs }));
  void memory.write({ orders, numbers: [...numbers].slice(-KEPT_NUMBERS) });
}

onSignOut(() => {
  sent = [];
  numbers.clear();
});

function track(kept: KeptOrder, lostAtMs: number | null): SentOrder {
  let resolve: (reply: PlaceOrderReply) => void;
  const answered = new Promise<PlaceOrderReply>((settle) => {
    resolve = settle;
  });
  const order: SentOrder = {
    ...kept,
    tries: 0,
    presses: [],
    lostAtMs,
    reply: null,
    answered,
    answer: (reply) => {
      order.reply = reply;
      if (reply.orderId) numbers.add(reply.orderId);
      resolve(reply);
    },
  };
  return order;
}

async function restore() {
  const kept = await memory.read();
  const orders = readList(kept.orders, (order) =>
    isRecord(order.body) ? track(order as unknown as KeptOrder, Date.now()) : null,
  );
  for (const number of readTexts(kept.numbers)) numbers.add(number);
  sent = [...orders, ...sent];
}

let restored: Promise<void> | null = null;

/** Brings back those from before a restart, at the first need: the start waits for none of them. */
export const restoreSentOrders = (): Promise<void> => (restored ??= restore().catch(() => {}));

/** An order that is the same to the letter keeps its first key, so that the server places it only once. */
export function takeUpOrder(body: PlaceOrderRequest, press: object): SentOrder {
  const text = JSON.stringify(body);
  let order = sent.find((other) => JSON.stringify(other.body) === text);
  if (!order) {
    order = track({ idempotencyKey: newIdempotencyKey(), body, pressedAtMs: Date.now() }, null);
    sent = [...sent, order];
  }
  order.tries += 1;
  awaitOrder(order, press);
  save();
  return order;
}

export function awaitOrder(order: SentOrder, press: object): void {
  order.presses = [...order.presses.filter((other) => other !== press), press];
}

export function forgetOrder(order: SentOrder): void {
  sent = sent.filter((other) => other !== order);
  save();
}

/** Ends the wait of one press. Gives whether it was the last one. */
export function leaveOrder(order: SentOrder, press: object): boolean {
  const isLast = order.presses.at(-1) === press;
  // An answer is told only once.
  order.presses = isLast && order.reply ? [] : order.presses.filter((other) => other !== press);
  const mayStand = order.lostAtMs !== null || order.presses.length > 0;
  if (order.reply || !mayStand) forgetOrder(order);
  return isLast;
}

/** Those whose answer was lost and for which nobody waits any longer. */
export const lostOrders = (): SentOrder[] =>
  sent.filter(({ presses, reply }) => presses.length === 0 && !reply);

/**
 * Those in the same market that the user may not know to stand: where an answer was lost, and where the press comes from
 * a new sheet while the order of the one before is under way. A bet on the other side is no repeat, and a buy that may
 * stand is no reason to hold up a sale.
 */
export function ordersBefore(order: SentOrder): SentOrder[] {
  const { marketNo, tradeType, outcomeId } = order.body;
  return sent.filter((other) => {
    const { body, lostAtMs, tries } = other;
    if (body.marketNo !== marketNo || (tradeType === SELL && body.tradeType === BUY)) return false;
    const isUnderWay = tries > (other === order ? 1 : 0);
    return lostAtMs !== null || (isUnderWay && body.outcomeId === outcomeId);
  });
}
