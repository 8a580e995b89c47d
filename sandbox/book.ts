import type { Account, Money } from './accounts';
import type { Automation } from './automations';

/** What the prices of the two sides add up to, and what a winning share pays: 10 rupees. */
export const FACE = 1000;

export type Side = 'yes' | 'no';
/** Who wins a market. "house" beats both sides, as a crash at the start does. */
export type Winner = Side | 'house';
export type Intent = 'buy' | 'sell';
export type MarketStatus = 'open' | 'suspended' | 'closed' | 'settled' | 'voided';

export interface Market {
  marketNo: string;
  title: string;
  status: MarketStatus;
  limits: { orderShares: number; orderAmount: number; positionShares: number; automations: number };
  bonusAllowed: boolean;
  automationsEnabled: boolean;
  /** The house's part of a profit, taken when the market settles. */
  feeBps: number;
  /** Orders that wait, best price first, then the oldest. All are seen from the YES side. */
  bids: Order[];
  asks: Order[];
  /** Price of the last trade, in YES shares. */
  lastYes: number;
  lastTradeAtMs: number;
  /** Oldest first. */
  trades: Trade[];
  tradeCount: number;
  tradeVolume: number;
  /** What the shares that are out were sold for: always 10 rupees for a pair of them. */
  pot: number;
  holders: Set<Account>;
  automations: Automation[];
  winner: Winner | null;
  /** Written for the user. */
  voidReason: string | null;
  /** Voided without undoing the sales before it: their profits are forfeited. */
  salesStand?: boolean;
}

/** "create" makes a new pair of shares for two buyers, "destroy" takes one back from two sellers. */
export type TradeKind = 'create' | 'destroy' | 'p2p';
export interface Trade {
  tradeId: string;
  atMs: number;
  yesPrice: number;
  shares: number;
  kind: TradeKind;
  takerSide: Side;
}
export interface Fill {
  tradeId: string;
  atMs: number;
  price: number;
  shares: number;
}

export interface Order {
  orderId: string;
  account: Account;
  market: Market;
  side: Side;
  intent: Intent;
  price: number;
  /** The same limit seen from the YES side: a NO buy at 4 rupees is a YES sale at 6. */
  yesPrice: number;
  isBid: boolean;
  shares: number;
  matched: number;
  status: 'open' | 'filled' | 'cancelled' | 'expired';
  cancelReason: string | null;
  /** The money that a buy still reserves. */
  locked: Money;
  /** Where a sale takes its shares from. A share is offered only once. */
  offered: { lot: Lot; shares: number }[];
  closeOrderId: string | null;
  /** Paid for a buy, received for a sale. */
  amount: number;
  /** Reserved, but not needed in the end. */
  returned: number;
  /** Profit or loss from sales before the fee: of a sale itself, or of the shares that a buy brought. */
  profit: number | null;
  /** The part of a sale that waits for the settlement. */
  heldProfit: number;
  fee: number;
  /** Profit or loss of the shares held to the end, before the fee. */
  settlement: number | null;
  expiresAtMs: number | null;
  createdAtMs: number;
  fills: Fill[];
}
export const remaining = (order: Order) => order.shares - order.matched;

/** The shares that came from one buy. */
export interface Lot {
  lotId: string;
  buy: Order | null;
  side: Side;
  free: number;
  offered: number;
  cost: number;
  /** The part of the cost that was bonus money. */
  bonus: number;
}
export const lotShares = (lot: Lot) => lot.free + lot.offered;

/** All that a user has had to do with one market. */
export interface Holding {
  market: Market;
  lots: Lot[];
  sides: Set<Side>;
  bought: number;
  heldProfit: number;
  heldFee: number;
  losses: number;
  /** What those losses took from the user's winnings. */
  lostWinnings: number;
  soldShares: number;
  /** Bonus money in shares that were sold, and how much of it the house has taken back. */
  soldBonus: number;
  expiredBonus: number;
  /** Profit or loss so far before the fee, and the fee. */
  gross: number;
  fee: number;
  sharesAtEnd: number;
  lastTradeAtMs: number;
}

export const rupees = (paise: number) => (paise / 100).toFixed(2);
export const priceOf = (side: Side, yesPrice: number) => (side === 'yes' ? yesPrice : FACE - yesPrice);
export const total = (numbers: number[]) => numbers.reduce((all, one) => all + one, 0);
/** How a line of the user's history names the market. */
export const reference = ({ marketNo, title }: Market) => ({ marketNo, marketTitle: title });

export function newHolding(market: Market): Holding {
  const figures = {
    bought: 0,
    heldProfit: 0,
    heldFee: 0,
    losses: 0,
    lostWinnings: 0,
    soldShares: 0,
    soldBonus: 0,
    expiredBonus: 0,
    gross: 0,
    fee: 0,
    sharesAtEnd: 0,
    lastTradeAtMs: 0,
  };
  return { market, lots: [], sides: new Set(), ...figures };
}

export function freeShares(account: Account, market: Market, side: Side): number {
  const lots = account.holdings.get(market.marketNo)?.lots ?? [];
  return total(lots.filter((lot) => lot.side === side).map((lot) => lot.free));
}

/** Puts an order behind those with a better or the same price. */
export function queue(order: Order) {
  const waiting = order.isBid ? order.market.bids : order.market.asks;
  const isWorse = (other: Order) =>
    order.isBid ? other.yesPrice < order.yesPrice : other.yesPrice > order.yesPrice;
  const place = waiting.findIndex(isWorse);
  waiting.splice(place < 0 ? waiting.length : place, 0, order);
}

/** Sets aside the shares that a sale offers: those of the buy that it closes, else the oldest. */
export function offerShares(order: Order, holding: Holding) {
  let wanted = order.shares;
  for (const lot of holding.lots) {
    const isMeant =
      lot.side === order.side && (!order.closeOrderId || lot.buy?.orderId === order.closeOrderId);
    const shares = isMeant ? Math.min(lot.free, wanted) : 0;
    if (shares === 0) continue;
    lot.free -= shares;
    lot.offered += shares;
    wanted -= shares;
    order.offered.push({ lot, shares });
  }
}
