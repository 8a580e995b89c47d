/** Orders that were sent and have no answer yet. They may stand at the server all the same. */
import { useSyncExternalStore } from 'react';

import type { PlaceOrderRequest } from '@/api/trading';
import { createModuleStore } from '@/core/moduleStore';
import { onSignOut } from '@/core/session';

import { newIdempotencyKey } from './idempotencyKey';
import type { OrderAnswer } from './placeOrder';

export interface SentOrder {
  /** What the user asked for, which stays the same however the market moves. */
  wish: string;
  idempotencyKey: string;
  body: PlaceOrderRequest;
  sentAtMs: number;
  /** How often it went out, always under the one key. */
  times: number;
  /** The first real answer, whichever request brings it. */
  answered: Promise<OrderAnswer>;
  answer: (answer: OrderAnswer) => void;
}

/** After this long the same wish is a new one: by then the user has seen in the portfolio what became of the first. */
const KEPT_MS = 600_000;

const sent = createModuleStore<readonly SentOrder[]>([]);
onSignOut(() => sent.set([]));

const kept = () => sent.get().filter(({ sentAtMs }) => Date.now() - sentAtMs < KEPT_MS);
const findByWish = (wish: string) => kept().find((order) => order.wish === wish) ?? null;

/** The order under which the wish is on its way already. It goes out again on those terms, whatever the price is by now. */
export const useSentOrder = (wish: string): SentOrder | null =>
  useSyncExternalStore(
    sent.subscribe,
    () => findByWish(wish),
    () => null,
  );

/**
 * Notes an order that is about to go out. One that is on its way already is given back with its first key and body, so
 * that the server answers it and doesn't place a second one.
 */
export function keepSentOrder(wish: string, body: PlaceOrderRequest): SentOrder {
  const text = JSON.stringify(body);
  const held = findByWish(wish) ?? kept().find((order) => JSON.stringify(order.body) === text);
  if (held) {
    held.times += 1;
    return held;
  }
  let answer: SentOrder['answer'] = () => {};
  const answered = new Promise<OrderAnswer>((resolve) => {
    answer = resolve;
  });
  const key = newIdempotencyKey();
  const order = { wish, idempotencyKey: key, body, sentAtMs: Date.now(), times: 1, answered, answer };
  sent.set([...kept(), order]);
  return order;
}

/** False when another request has brought the answer before. */
export function settleSentOrder(order: SentOrder, answer: OrderAnswer): boolean {
  if (!sent.get().includes(order)) return false;
  sent.set(sent.get().filter((other) => other !== order));
  order.answer(answer);
  return true;
}
