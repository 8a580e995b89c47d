/*
 * Keeps sells that wait for a price, as entries in the market's `automations` list, and moves them
 * from state to state. Legs are checked first and added afterwards; those that come with a buy
 * wait until armLegs cuts them to the shares bought, others are armed at once. After a trade
 * watchPrice marks the reached ones as triggering, which is as far as this code takes them.
 * Entries are changed in place and are not removed when they end. Whatever isn't allowed throws a
 * 409 with a code.
 */
import type { Account } from './accounts';
import { Refusal } from './refusal';
import type { Market, Order, Side } from './book';

/** A sell that waits for a price: of the last trade, on the side whose shares it guards. */
export interface Automation {
  automationNo: string;
  account: Account;
  side: Side;
  kind: 'book_profit' | 'stop_loss';
  price: number;
  shares: number;
  status: 'pending_fill' | 'armed' | 'triggering' | 'triggered' | 'cancelled' | 'expired' | 'failed';
  /** The buy that it came with. It waits until that has filled. */
  buy: Order | null;
  sellOrderId: string | null;
}
export interface Leg {
  price: number;
  shares: number;
}
export interface Legs {
  bookProfit?: Leg;
  stopLoss?: Leg;
}

const KINDS = [
  ['bookProfit', 'book_profit'],
  ['stopLoss', 'stop_loss'],
] as const;

/**
 * A triggering one still counts, so its shares stay reserved and its place under the caps stays
 * taken.
 */
export const isActive = ({ status }: Automation) => ['pending_fill', 'armed', 'triggering'].includes(status);

const activeOf = (account: Account, market: Market, side: Side) =>
  market.automations.filter((one) => one.account === account && one.side === side && isActive(one));

/** Shares that a user cannot sell by hand. The two legs of a side guard the same shares. */
export const reservedShares = (account: Account, market: Market, side: Side) =>
  Math.max(0, ...activeOf(account, market, side).map((one) => one.shares));

/**
 * Both sides come from one number: with lastYes at 620, YES stands at 620 and NO at 380 paise.
 */
const lastPrice = (market: Market, side: Side) => (side === 'yes' ? market.lastYes : 1000 - market.lastYes);
const isReached = (market: Market, { side, kind, price }: Pick<Automation, 'side' | 'kind' | 'price'>) =>
  kind === 'book_profit' ? lastPrice(market, side) >= price : lastPrice(market, side) <= price;

/**
 * Only checks, and throws before anything has changed. A leg whose price is already reached is
 * refused: a book_profit at 600 while the side trades at 620 would sell at once.
 */
export function checkLegs(account: Account, market: Market, side: Side, legs: Legs) {
  if (!market.automationsEnabled) throw refusal('AUTOMATIONS_DISABLED', 'Automations are disabled.');
  const active = activeOf(account, market, side);
  for (const [name, kind] of KINDS) {
    const leg = legs[name];
    if (!leg) continue;
    // One active automation of a kind per user, market and side.
    if (active.some((one) => one.kind === kind)) throw refusal('AUTOMATION_CAP');
    if (isReached(market, { side, kind, price: leg.price }))
      throw refusal(`${kind.toUpperCase()}_ALREADY_THROUGH`);
  }
  if (market.automations.filter(isActive).length >= market.limits.automations)
    throw refusal('AUTOMATION_MARKET_CAP');
}

/** Adds legs to shares that the user holds already. */
export function attachLegs(account: Account, market: Market, side: Side, legs: Legs, free: number) {
  if (market.status !== 'open') throw refusal('MARKET_CLOSED', 'This market is closed for trading.');
  checkLegs(account, market, side, legs);
  // Each leg is held against the free shares by itself, not their sum: with 10 free, both legs may
  // guard 10.
  for (const [name] of KINDS) if ((legs[name]?.shares ?? 0) > free) throw tooFew(free);
  addLegs(account, market, side, legs, null);
}

/**
 * Checks nothing itself, so checkLegs has to run before it.
 */
export function addLegs(account: Account, market: Market, side: Side, legs: Legs, buy: Order | null) {
  for (const [name, kind] of KINDS) {
    const leg = legs[name];
    if (!leg) continue;
    // Numbered by the length of the list: after four entries the fifth ends in 005. Taking entries
    // out of the list would give a number twice.
    const automationNo = `${market.marketNo}${String(market.automations.length + 1).padStart(3, '0')}`;
    const status = buy ? 'pending_fill' : 'armed';
    market.automations.push({ automationNo, account, side, kind, ...leg, status, buy, sellOrderId: null });
  }
}

/** A buy is complete or has ended: its legs now guard the shares that it brought. */
export function armLegs(buy: Order) {
  for (const automation of buy.market.automations) {
    if (automation.buy !== buy || automation.status !== 'pending_fill') continue;
    // A buy of 50 that got 30 cuts a leg of 50 to 30 and leaves one of 20 alone. With no share
    // bought there is nothing to guard, and the leg is cancelled.
    automation.shares = Math.min(automation.shares, buy.matched);
    automation.status = buy.matched > 0 ? 'armed' : 'cancelled';
  }
}

/** After a trade: whoever's price was reached sells at the next tick. */
export function watchPrice(market: Market) {
  for (const automation of market.automations) {
    // A leg that still waits for its buy is passed over, even if its price is reached.
    if (automation.status === 'armed' && isReached(market, automation)) automation.status = 'triggering';
  }
}

export function changeAutomation(automation: Automation, market: Market, leg: Leg, free: number) {
  if (automation.status !== 'armed' && automation.status !== 'pending_fill') {
    throw refusal('AUTOMATION_NOT_ACTIVE', 'This automation can no longer be changed.');
  }
  if (isReached(market, { ...automation, ...leg }))
    throw refusal(`${automation.kind.toUpperCase()}_ALREADY_THROUGH`);
  // While the buy is still filling, the leg may guard all that was ordered; afterwards only what
  // the caller counts as free.
  const most = automation.buy && automation.status === 'pending_fill' ? automation.buy.shares : free;
  if (leg.shares > most)
    throw refusal('INSUFFICIENT_SHARES', `INSUFFICIENT_SHARES: it can guard ${most} shares`);
  Object.assign(automation, leg);
}

export function cancelAutomation(automation: Automation) {
  if (automation.status === 'triggering')
    throw refusal('AUTOMATION_TRIGGERING', 'Its sell is being placed already.');
  // One that has ended already is left as it is, without an error.
  if (isActive(automation)) automation.status = 'cancelled';
}

const refusal = (code: string, message = code) => new Refusal(409, message, { code });
const tooFew = (free: number) =>
  refusal('INSUFFICIENT_SHARES', `INSUFFICIENT_SHARES: it can guard ${free} shares`);
