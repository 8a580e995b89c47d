/** What a press has come to, when its order may bear the key of others before it. */
import { coercePlaceOrderReply, type PlaceOrderAnswer, type PlaceOrderReply } from '@/api/trading';
import { isNotSent, isOutcomeUnknown } from '@/core/outcome';
import type { OrderRow } from '@/market/types';

import { replyFromRow } from './findOrder';
import { lookForOrder, type SeenOrder } from './lookForOrders';
import {
  endOrder,
  hereAndNow,
  isWaitedFor,
  noteAnswer,
  noteLost,
  type SentOrder,
  type SentPress,
  withdraw,
} from './sentOrders';

export type PressOutcome =
  | { is: 'placed'; reply: PlaceOrderReply }
  /** Not this order stands, but one that was pressed before. */
  | { is: 'earlier'; shares: number; row: OrderRow | null }
  /** The no was for an earlier press, or for the key. Under a key of its own the order may be placed. */
  | { is: 'again' }
  | { is: 'refused' }
  | { is: 'unknown' }
  /** By the answer to a later press. */
  | { is: 'told' };

/** With an order number it was placed, whatever else the answer says. */
export const isRefusal = ({ ok, orderId }: PlaceOrderReply) => ok === false && !orderId;

const UNKNOWN: PressOutcome = { is: 'unknown' };

const replyOf = ({ orderId, row }: SeenOrder): PlaceOrderReply =>
  row ? replyFromRow(row) : coercePlaceOrderReply({ ok: true, orderId });

/** An order stands under the key of the press: its own, or that of another one. */
async function judge(sent: SentPress, seen: SeenOrder, reply = replyOf(seen)): Promise<PressOutcome> {
  const { order, press } = sent;
  if (!isWaitedFor(sent)) return UNKNOWN;
  const { shares, press: owner, row, session } = seen;
  if (owner?.pressNo === press.pressNo) {
    if (session === hereAndNow()) return { is: 'told' };
    await endOrder(order, seen);
    return { is: 'placed', reply };
  }
  // A later press tells of its order itself, and this one was never placed.
  if (shares === null || (owner && owner.pressedAtMs > press.pressedAtMs)) return UNKNOWN;
  await endOrder(order, seen);
  return shares > 0 ? { is: 'earlier', shares, row } : { is: 'again' };
}

const hasOneWish = ({ presses }: SentOrder) =>
  new Set(presses.map(({ body }) => JSON.stringify(body))).size === 1;

async function findPlaced(sent: SentPress, reply: PlaceOrderReply): Promise<PressOutcome> {
  const { press } = sent;
  const { orderId, stpCancelled, matchedShares } = reply;
  const own = {
    orderId,
    shares: stpCancelled ? (matchedShares ?? 0) : press.body.shares,
    press,
  };
  const order = await noteAnswer(sent, own);
  if (!order || !orderId || order.presses.length === 1) return { is: 'placed', reply };
  const seen = await lookForOrder(order);
  if (typeof seen !== 'string') return judge(sent, seen, reply);
  if (!hasOneWish(order) || !isWaitedFor(sent)) return UNKNOWN;
  await endOrder(order, own);
  return { is: 'placed', reply };
}

/** Finds it out by the answer to the press, and by the server's list where the answer leaves it open. */
export async function findOutcome(sent: SentPress, { data, error }: PlaceOrderAnswer): Promise<PressOutcome> {
  if (data && !isRefusal(data)) return findPlaced(sent, data);
  const isLost = error !== undefined && isOutcomeUnknown(error.data);
  const order = isLost ? await noteLost(sent) : await withdraw(sent);
  if (!order) return UNKNOWN; // signed out
  if (!isLost && !order.isShared) return { is: 'refused' };
  const mayStand = order.presses.length > 0;
  if (error && isNotSent(error.data)) return mayStand ? UNKNOWN : { is: 'refused' };
  if (!mayStand) return { is: 'again' };
  const seen = await lookForOrder(order);
  if (typeof seen !== 'string') return judge(sent, seen);
  return !isLost && seen === 'missing' ? { is: 'again' } : UNKNOWN;
}
