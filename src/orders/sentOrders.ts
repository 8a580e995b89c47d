/**
 * The orders that were sent and whose end the user doesn't know yet. For each thing that is bought or sold there is one
 * open key. Every press for it goes out under that key, one after another, and the server places a key only once: so two
 * orders can't come of one wish. The record is the user's own, and outlives restarts and sign-outs.
 *
 * Two tabs that order the same within seconds have a key each, and a server may forget one: both are too rare for code.
 */
import type { PlaceOrderRequest } from '@/api/trading';
import { readAmount, readList, readText, readTexts, type UnknownRecord } from '@/core/read';
import { getSessionNo, onSignOut } from '@/core/session';
import { store } from '@/core/store';
import { selectAuthSession } from '@/core/store/auth';
import { createUserMemory } from '@/core/store/userMemory';

import { newIdempotencyKey } from './idempotencyKey';
import type { OrderAnswer } from './placeOrder';
import { earlierPlaced } from './placeOrderTexts';

export type Press = ReturnType<typeof readPress>;
const readPress = (fields: UnknownRecord) => ({
  atMs: readAmount(fields.atMs),
  marketNo: readText(fields.marketNo),
  outcomeId: readText(fields.outcomeId),
  tradeType: readAmount(fields.tradeType),
  /** The buy whose shares are sold; empty for any. */
  closeOrderId: readText(fields.closeOrderId),
  shares: readAmount(fields.shares),
  limitPrice: readAmount(fields.limitPrice),
  /** Expiry, Stop Loss and Book Profit, of which the list of orders doesn't tell. */
  extras: readText(fields.extras),
});

export function newPress(body: PlaceOrderRequest): Press {
  const extras = JSON.stringify([body.expiryType, body.expiresAt, body.automations]);
  return readPress({ ...body, extras, atMs: Date.now() });
}

export interface OpenKey {
  idempotencyKey: string;
  /** The oldest first. */
  presses: readonly Press[];
}

function readOpenKey(fields: UnknownRecord): OpenKey | null {
  const idempotencyKey = readText(fields.idempotencyKey);
  const presses = readList(fields.presses, readPress);
  return idempotencyKey && presses.length > 0 ? { idempotencyKey, presses } : null;
}

interface SentOrders {
  keys: readonly OpenKey[];
  /** The numbers of the latest orders that the user knows of: none of them is the answer to another press. */
  known: readonly string[];
}

const KNOWN_ORDERS = 50;
/** Later, news of an order would read as if the app had just bought something. */
const OPEN_MS = 3_600_000;
const isOpen = ({ presses }: OpenKey) => Math.abs(Date.now() - presses.at(-1)!.atMs) < OPEN_MS; // clocks are set back, too

const memory = createUserMemory('@velun/open_orders', { outlivesSignOut: true });
/** Older versions of the app have left there what this one can't read. */
const outdated = createUserMemory('@velun/sent_orders', { outlivesSignOut: true });

const readKept = ({ keys, known }: UnknownRecord): SentOrders => ({
  keys: readList(keys, readOpenKey),
  known: readTexts(known),
});

/** Read once in each session: on a full phone the memory keeps less than this. */
let latest: { session: string; orders: Promise<SentOrders> } | null = null;

export async function readSentOrders(): Promise<SentOrders> {
  const session = `${getSessionNo()} ${selectAuthSession(store.getState())?.me.id}`;
  if (latest?.session !== session) {
    latest = { session, orders: memory.read().then(readKept) };
    void outdated.clear();
  }
  const orders = await latest.orders;
  orders.keys = orders.keys.filter(isOpen);
  return orders;
}

async function change(edit: (orders: SentOrders) => Partial<SentOrders>): Promise<void> {
  const mine = getSessionNo();
  const orders = await readSentOrders();
  if (mine !== getSessionNo()) return;
  Object.assign(orders, edit(orders));
  void memory.write({ ...orders }); // a press doesn't wait for the phone's storage
}

/** To buy an outcome, to sell it, or to sell the shares of one buy. */
const thingOf = ({ marketNo, outcomeId, tradeType, closeOrderId }: Press) =>
  [marketNo, outcomeId, tradeType, closeOrderId].join(' ');

/** The open key for what the press buys or sells, or a new one. */
export async function takeKey(press: Press): Promise<OpenKey> {
  let taken: OpenKey = { idempotencyKey: newIdempotencyKey(), presses: [press] };
  await change(({ keys }) => {
    const open = keys.find(({ presses }) => thingOf(presses[0]!) === thingOf(press));
    if (open) taken = { ...open, presses: [...open.presses, press] };
    return { keys: [...keys.filter((key) => key !== open), taken] };
  });
  return taken;
}

/** The user knows what became of it, and by which number if it was placed. */
export const closeKey = ({ idempotencyKey }: OpenKey, orderId?: string | null) =>
  change(({ keys, known }) => ({
    keys: keys.filter((key) => key.idempotencyKey !== idempotencyKey),
    known: orderId ? [...known, orderId].slice(-KNOWN_ORDERS) : known,
  }));

/** The user has signed out. */
export const UNTOLD: OrderAnswer = { outcome: 'unanswered', failure: null };

/** What is being ordered right now. */
const turns = new Map<string, Promise<OrderAnswer>>();
/** What the user is still reading: who waits for an answer taps on. */
const news = new Map<string, OrderAnswer>();
const READING_MS = 1000;
const SLOW_MS = 1500;
onSignOut(() => [turns, news].forEach((answers) => answers.clear())); // the next user waits for nobody

export const isUnderWay = ({ presses }: OpenKey) => turns.has(thingOf(presses[0]!));

export function noteNews(press: Press, answer: OrderAnswer) {
  const { shares } = answer;
  // An order that stands is news to whoever trades in its market; of one that failed, whoever has changed it has read.
  const about = shares === undefined ? `${thingOf(press)} ${press.shares}` : press.marketNo;
  const told = shares === undefined ? answer : earlierPlaced(shares);
  news.set(about, told);
  setTimeout(() => news.get(about) === told && news.delete(about), READING_MS);
}

/**
 * Presses for the same thing take turns. Whoever has pressed without knowing that the one before was placed, or without
 * having read the news, is told so and buys nothing. In a game every tap is meant.
 */
export async function takeTurn(press: Press, isGame: boolean, order: () => Promise<OrderAnswer>) {
  const thing = thingOf(press);
  const unread = news.get(press.marketNo) ?? news.get(`${thing} ${press.shares}`);
  if (unread && !isGame) return unread;
  const turn = Promise.resolve(turns.get(thing)).then((before) => {
    if (before === UNTOLD) return before; // signed out
    return before?.shares === undefined ? order() : earlierPlaced(before.shares);
  });
  turns.set(thing, turn);
  const answer = await turn.finally(() => turns.get(thing) === turn && turns.delete(thing));
  const isNews = answer.outcome === 'heldBack' || Date.now() - press.atMs > SLOW_MS;
  if (isNews && answer !== UNTOLD) noteNews(press, answer);
  return answer;
}
