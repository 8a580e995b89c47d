/*
 * Decides whether an order may be placed, and throws a Refusal with a status and mostly a code
 * when it may not. checkOrder is the way in: it looks at the market first, then at the numbers,
 * the limits, and last at what the account owns, shares for a sale or money for a buy. Nothing is
 * changed here, so a refused order leaves no trace.
 */
import type { Account } from './accounts';
import { checkLegs, reservedShares, type Legs } from './automations';
import {
  FACE,
  freeShares,
  lotShares,
  remaining,
  rupees,
  total,
  type Holding,
  type Intent,
  type Market,
  type Order,
  type Side,
} from './book';
import { Refusal } from './refusal';

export interface PlaceRequest {
  account: Account;
  market: Market;
  side: Side;
  intent: Intent;
  /**
   * Hundredths of a rupee for one share of the chosen side, above 0 and below FACE.
   */
  price: number;
  shares: number;
  expiresAtMs?: number | null;
  /** The buy whose shares a sale closes. */
  closeOrderId?: string | null;
  automations?: Legs;
}

/** Refuses an order that cannot be, before it has touched anything. */
export function checkOrder(request: PlaceRequest, holding: Holding) {
  const { account, market, side, intent, price, shares, automations } = request;
  mustBeOpen(market);
  // isInteger also turns away NaN, Infinity and fractions, so the sums further down work on whole
  // numbers.
  const isSound =
    Number.isInteger(price) && Number.isInteger(shares) && price > 0 && price < FACE && shares > 0;
  if (!isSound) throw new Refusal(400, 'A price between 0.01 and 9.99 and whole shares, please.');
  // Crowd accounts are spared the limits only; they still need the shares or the balance.
  if (!account.crowd) checkLimits(request, holding);
  // A sale ends here, so its automations are not looked at.
  if (intent === 'sell') return checkShares(request, holding);
  checkBalance(request);
  if (automations) checkLegs(account, market, side, automations);
}

function mustBeOpen({ status }: Market) {
  if (status === 'open') return;
  if (status === 'suspended') {
    throw new Refusal(409, 'This market is suspended. Try again in a moment.', { code: 'MARKET_SUSPENDED' });
  }
  throw new Refusal(409, 'This market is closed for trading.', { code: 'MARKET_CLOSED' });
}

function checkBalance({ account, market, price, shares }: PlaceRequest) {
  // Bonus money counts only in markets that allow it.
  const usable = account.available.deposited + (market.bonusAllowed ? account.available.bonus : 0);
  if (price * shares <= usable) return;
  const message = `Your balance of ₹${rupees(usable)} does not cover this order of ₹${rupees(price * shares)}.`;
  throw new Refusal(402, message, { code: 'INSUFFICIENT_BALANCE' });
}

function checkShares({ account, market, side, shares, closeOrderId }: PlaceRequest, holding: Holding) {
  // Shares reserved by automations cannot be sold a second time. The floor of 0 keeps a negative
  // number out of the message.
  const free = Math.max(0, freeShares(account, market, side) - reservedShares(account, market, side));
  if (shares > free) {
    throw new Refusal(409, `INSUFFICIENT_SHARES: you can sell ${free} shares`, {
      code: 'INSUFFICIENT_SHARES',
    });
  }
  if (!closeOrderId) return;
  // The lot has to be of the same side and stem from that very buy. If none is found, 0 shares are
  // free and the sale is refused.
  const lot = holding.lots.find((known) => known.side === side && known.buy?.orderId === closeOrderId);
  if (shares > (lot?.free ?? 0)) {
    const message = `ORDER_LOT_INSUFFICIENT_SHARES: ${lot?.free ?? 0} shares are left of that buy`;
    throw new Refusal(409, message, { code: 'ORDER_LOT_INSUFFICIENT_SHARES' });
  }
}

function checkLimits({ account, market, side, intent, price, shares }: PlaceRequest, holding: Holding) {
  const { orderShares, orderAmount, positionShares } = market.limits;
  const limit = (code: string, text: string) => new Refusal(422, `${code}: ${text}`, { code });
  if (shares > orderShares) {
    throw limit(
      'ORDER_SIZE_LIMIT',
      `order of ${shares} shares exceeds the per-order limit of ${orderShares} shares`,
    );
  }
  // A sale is held to the size of one order only, as it adds nothing to the position.
  if (intent === 'sell') return;
  if (price * shares > orderAmount) {
    const amount = `order of ₹${rupees(price * shares)}`;
    throw limit('ORDER_NOTIONAL_LIMIT', `${amount} exceeds the per-order limit of ₹${orderAmount / 100}`);
  }
  const held = total(holding.lots.filter((lot) => lot.side === side).map(lotShares));
  // Open buys count with what is left of them, since they may still fill. With a limit of 100, 40
  // held and 25 waiting, there is room for 35.
  const isWaitingHere = (order: Order) =>
    order.market === market && order.side === side && order.status === 'open' && order.intent === 'buy';
  const room = Math.max(
    0,
    positionShares - held - total(account.orders.filter(isWaitingHere).map(remaining)),
  );
  if (shares > room) throw limit('POSITION_LIMIT', `you can buy up to ${room} more`);
}
