/**
 * The orders that were sent, until it is known what became of them. Whatever is pressed for the same thing meanwhile bears
 * the same key, and the server places a key only once: so two orders can't come of one wish. The record is the user's
 * own: it outlives restarts and sign-outs, and all tabs of a browser share it.
 */
import type { PlaceOrderRequest } from '@/api/trading';
import { hasOtherTabs, oneTabAtATime } from '@/auth/otherTabs';
import { REQUEST_TIMEOUT_MS } from '@/core/fetchInTime';
import { readAmount } from '@/core/read';
import { getSessionNo, onSignOut } from '@/core/session';
import { createUserMemory } from '@/core/store/userMemory';
import { BUY, SELL } from '@/market/orders';

import { newIdempotencyKey } from './idempotencyKey';

export interface Press {
  pressNo: string;
  body: PlaceOrderRequest;
  pressedAtMs: number;
  /** When its request ended; null while it is under way, and when the app didn't live to see the end. */
  endedAtMs: number | null;
  /** Who waits for it. */
  session: string;
}

/** What became of an order. */
export interface OrderEnd {
  orderId: string | null;
  /** Those that were bought or sold, or still may be; null when the list never told. */
  shares: number | null;
  /** Whose terms it has; null when that can't be told. */
  press: Pick<Press, 'pressNo' | 'pressedAtMs'> | null;
  /** Where the user has read of it. */
  session: string;
  /** When the user read of it without having pressed anything. */
  newsAtMs?: number;
}

export interface SentOrder {
  idempotencyKey: string;
  /** Those that bear the key and weren't refused, the oldest first. */
  presses: readonly Press[];
  /** Whether there were several, those that were refused among them: a no may be for any of them. */
  isShared: boolean;
  /** Of an order that is known to stand, though not with whose terms. */
  number: { orderId: string; sinceMs: number } | null;
  end: OrderEnd | null;
}

type SentOrders = readonly SentOrder[];

/** Enough of those that have ended, so that none of them is taken for the answer to another press. */
const KEPT_ENDS = 50;
/** A press so soon after the news was made without them. */
const NEWS_MS = 2000;

const thisPage = newIdempotencyKey();
/** The user's session in this tab. After a restart or a sign-out nobody waits for what was pressed before. */
export const hereAndNow = () => `${thisPage} ${getSessionNo()}`;

const isOpen = ({ end }: SentOrder): boolean => end === null;

/** By then all requests for it have ended. */
export const lastTryEndsMs = ({ presses }: SentOrder): number =>
  Math.max(...presses.map(({ endedAtMs, pressedAtMs }) => endedAtMs ?? pressedAtMs + REQUEST_TIMEOUT_MS));

/** To buy an outcome, to sell it, or to sell the shares of one buy. */
const wishOf = ({ marketNo, outcomeId, tradeType, closeOrderId = '' }: PlaceOrderRequest) =>
  [marketNo, outcomeId, tradeType, closeOrderId].join(' ');

const isForSame = (body: PlaceOrderRequest, { presses }: SentOrder) =>
  wishOf(presses[0]!.body) === wishOf(body);

/** The one whose key the next press for the same thing bears. */
const openOrderFor = (orders: SentOrders, body: PlaceOrderRequest) =>
  orders.findLast((order) => isOpen(order) && isForSame(body, order));

/** Of several for the same thing the newest alone, or what it has placed would be taken for another's. */
export const openOrders = (orders: SentOrders): SentOrder[] =>
  orders.filter((order) => openOrderFor(orders, order.presses[0]!.body) === order);

/**
 * Those in the same market that the user may not know to stand. Whatever bears the same key is not among them, since its
 * answer tells; nor is what the user has just pressed. A buy that may stand is no reason to hold up a sale.
 */
function ordersBefore(orders: SentOrders, body: PlaceOrderRequest, nowMs: number): SentOrder[] {
  return orders.filter((order) => {
    const other = order.presses[0]!.body;
    if (other.marketNo !== body.marketNo || (body.tradeType === SELL && other.tradeType === BUY))
      return false;
    if (order.end) return Math.abs(nowMs - (order.end.newsAtMs ?? 0)) < NEWS_MS; // clocks are set back, too
    const isUnderWay = ({ endedAtMs, session }: Press) => endedAtMs === null && session === hereAndNow();
    const isNewest = openOrderFor(orders, other) === order;
    return isNewest && !isForSame(body, order) && !order.presses.every(isUnderWay);
  });
}

function trim(orders: SentOrders): SentOrders {
  const oldest = orders.filter((order) => !isOpen(order)).at(-KEPT_ENDS);
  return oldest ? orders.filter((order, index) => isOpen(order) || index >= orders.indexOf(oldest)) : orders;
}

interface Kept {
  /** How often it was changed. */
  version: number;
  orders: SentOrders;
}

const NOTHING: Kept = { version: 0, orders: [] };
const memory = createUserMemory('@velun/sent_orders', { outlivesSignOut: true });
/** On a full phone the memory keeps less than this. */
let latest = NOTHING;
onSignOut(() => {
  latest = NOTHING;
});

type Edit = (orders: SentOrders) => SentOrders;

/** Gives nothing once the user of session `mine` has signed out. */
async function changeNow(edit: Edit, mine: number): Promise<SentOrders> {
  if (hasOtherTabs || latest === NOTHING) {
    const { version, orders } = await memory.read();
    if (mine === getSessionNo() && readAmount(version) >= latest.version && Array.isArray(orders)) {
      latest = { version: readAmount(version), orders: orders as SentOrders };
    }
  }
  if (mine !== getSessionNo()) return NOTHING.orders;
  const changed = edit(latest.orders);
  if (changed !== latest.orders) {
    latest = { version: latest.version + 1, orders: trim(changed) };
    void memory.write({ ...latest }); // a press doesn't wait for the phone's storage
  }
  return changed;
}

/** Tabs change the record one at a time. */
function change(edit: Edit): Promise<SentOrders> {
  const mine = getSessionNo();
  return oneTabAtATime(() => changeNow(edit, mine), 'velun_orders');
}

/** Gives it as it is then, for the last time if no press is left; null when there is no such order any more. */
async function changeOne(
  { idempotencyKey }: SentOrder,
  edit: (order: SentOrder) => SentOrder,
): Promise<SentOrder | null> {
  const changed: { order: SentOrder | null } = { order: null };
  await change((all) => {
    const order = all.find((other) => other.idempotencyKey === idempotencyKey);
    if (!order) return all;
    const edited = edit(order);
    changed.order = edited;
    return all.map((other) => (other === order ? edited : other)).filter(({ presses }) => presses.length > 0);
  });
  return changed.order;
}

export const readSentOrders = () => change((orders) => orders);

export interface SentPress {
  order: SentOrder;
  press: Press;
}

/**
 * What is pressed gets the key of an order for the same thing whose end is unknown, else one of its own. The server has
 * said no to the key of `refused`; "all" is for a press that shares none. Tells the orders before it, too. Null once the
 * user has signed out.
 */
export async function takeKey(
  body: PlaceOrderRequest,
  refused?: SentOrder | 'all',
): Promise<(SentPress & { before: SentOrder[] }) | null> {
  const press: Press = {
    pressNo: newIdempotencyKey(),
    body,
    pressedAtMs: Date.now(),
    endedAtMs: null,
    session: hereAndNow(),
  };
  const hasPress = ({ presses }: SentOrder) => presses.some(({ pressNo }) => pressNo === press.pressNo);
  // Without the lock, from which a busy page takes a tenth of a second to come back.
  const orders = await changeNow((all) => {
    const last = openOrderFor(all, body);
    const isRefused =
      refused === 'all' || (refused !== undefined && last?.idempotencyKey === refused.idempotencyKey);
    const same = isRefused ? undefined : last;
    const order: SentOrder = same
      ? { ...same, presses: [...same.presses, press], isShared: true }
      : { idempotencyKey: newIdempotencyKey(), presses: [press], isShared: false, number: null, end: null };
    return [...all.filter((other) => other !== same), order];
  }, getSessionNo());
  const order = orders.find(hasPress);
  if (!order) return null;
  // Another tab may have written over it in the same moment.
  const isOther = ({ idempotencyKey }: SentOrder) => idempotencyKey !== order.idempotencyKey;
  void change((all) => (all.some(hasPress) ? all : [...all.filter(isOther), order]));
  return { order, press, before: ordersBefore(orders, body, press.pressedAtMs) };
}

const endPress = (order: SentOrder, { pressNo }: Press): SentOrder => ({
  ...order,
  presses: order.presses.map((one) => (one.pressNo === pressNo ? { ...one, endedAtMs: Date.now() } : one)),
});

/** Once the user has signed out nobody reads what became of a press: it stays unknown until the next sign-in. */
export const isWaitedFor = ({ press }: SentPress): boolean => press.session === hereAndNow();

const changeOwn = async (sent: SentPress, edit: (order: SentOrder) => SentOrder) =>
  isWaitedFor(sent) ? changeOne(sent.order, edit) : null;

/** The line or the server failed it: it may stand. */
export const noteLost = (sent: SentPress) => changeOwn(sent, (latest) => endPress(latest, sent.press));

export type KnownEnd = Omit<OrderEnd, 'session'>;

function withEnd(order: SentOrder, { orderId, shares, press, newsAtMs }: KnownEnd): SentOrder {
  const end = order.end ?? { orderId, shares, press, session: hereAndNow() }; // whoever knew it first keeps the word
  return { ...order, end: { ...end, newsAtMs } };
}

/** The answer names an order: that of the press, unless others have borne its key. */
export const noteAnswer = (sent: SentPress, end: KnownEnd) =>
  changeOwn(sent, (latest) => {
    const answered = endPress(latest, sent.press);
    if (latest.presses.length === 1 || !end.orderId) return withEnd(answered, end);
    return { ...answered, number: latest.number ?? { orderId: end.orderId, sinceMs: Date.now() } };
  });

/** It was refused, or never sent. */
export const withdraw = (sent: SentPress) =>
  changeOwn(sent, (latest) => ({
    ...latest,
    presses: latest.presses.filter(({ pressNo }) => pressNo !== sent.press.pressNo),
  }));

/** The user reads of it now. */
export const endOrder = (order: SentOrder, end: KnownEnd) =>
  changeOne(order, (latest) => withEnd(latest, end));

/** It will never be placed. Stays when somebody has pressed since. */
export const giveUp = (order: SentOrder) =>
  changeOne(order, (latest) =>
    latest.presses.length > order.presses.length ? latest : { ...latest, presses: [] },
  );
