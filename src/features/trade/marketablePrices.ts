import { readAmount, readAmountOrNull } from '@/core/read';
import type { TradeIntent } from '@/core/store/ui';
import {
  complementSharePrice,
  displayPriceToApiLimit,
  RETAIL_TICK,
  round2,
  rupeesToMinor,
} from '@/market/money';
import { BUY, isResting, SELL } from '@/market/orders';
import type {
  BookDisplay,
  BookDisplayRow,
  OrderRow,
  PortfolioPosition,
  ServerAmount,
  TradeSide,
} from '@/market/types';
import { automationReservedShares, type TradingAutomation } from '@/orders/tradingAutomations';

/**
 * The exchange knows limit orders only. A market order is a limit order at the price of the last book level that its
 * quantity needs, so that it fills at once and never costs more than the sheet said.
 */

/** Ticks that such an order gives way beyond that level. */
export const MARKET_SLIPPAGE_TICKS = 0;

/** Waiting or partly filled; 0 where the server doesn't say. */
const OPEN_STATUSES = [0, 1, 2];

export interface MarketableOrder {
  display: BookDisplay | null | undefined;
  side: TradeSide;
  qty: number;
  /** Taken when the book has no level. */
  fallbackPrice: number;
}

function levelsOf(rows: readonly BookDisplayRow[] = []) {
  return rows.flatMap(({ price, qty }) => {
    const value = readAmountOrNull(price);
    return value !== null && qty > 0 ? [{ price: value, qty }] : [];
  });
}

/** The price of the level with which the quantity is covered, else of the last one. */
function lastPriceNeeded(
  levels: { price: number; qty: number }[],
  qty: number,
  fallbackPrice: number,
): number {
  let wanted = qty;
  let last = 0;
  for (const level of levels) {
    last = level.price;
    wanted -= level.qty;
    if (wanted <= 0) break;
  }
  return last > 0 ? last : fallbackPrice;
}

const onLadder = (price: number) => Number(displayPriceToApiLimit(price));
const SLIPPAGE = MARKET_SLIPPAGE_TICKS * RETAIL_TICK.step;

export function marketableBuyLimitPrice({ display, side, qty, fallbackPrice }: MarketableOrder): number {
  const cheapestFirst = levelsOf(display?.[side]?.asks).sort((a, b) => a.price - b.price);
  return onLadder(lastPriceNeeded(cheapestFirst, qty, fallbackPrice) + SLIPPAGE);
}

export function marketableSellLimitPrice({ display, side, qty, fallbackPrice }: MarketableOrder): number {
  const dearestFirst = levelsOf(display?.[side]?.bids).sort((a, b) => b.price - a.price);
  return onLadder(lastPriceNeeded(dearestFirst, qty, fallbackPrice) - SLIPPAGE);
}

/** The shares that the book has for an order at this price; the others would have to wait for somebody. */
export function sharesWithin(
  { display, side }: Pick<MarketableOrder, 'display' | 'side'>,
  intent: TradeIntent,
  price: number,
): number {
  const levels = levelsOf(intent === 'sell' ? display?.[side]?.bids : display?.[side]?.asks);
  const within = levels.filter((level) => (intent === 'sell' ? level.price >= price : level.price <= price));
  return within.reduce((sum, { qty }) => sum + qty, 0);
}

/** A buy takes the offers within its limit, cheapest first; the shares that they don't cover cost the limit itself. */
export function pricesOfBuy(
  { display, side, qty }: Omit<MarketableOrder, 'fallbackPrice'>,
  limit: number,
): { cheapest: number; dearest: number } {
  const offers = levelsOf(display?.[side]?.asks).filter(({ price }) => price <= limit);
  const prices: number[] = [];
  let wanted = Math.max(1, qty); // not sized yet, it begins with one share
  for (const offer of offers.sort((a, b) => a.price - b.price)) {
    if (wanted <= 0) break;
    prices.push(offer.price);
    wanted -= offer.qty;
  }
  if (wanted > 0) prices.push(limit);
  return { cheapest: prices[0] ?? limit, dearest: prices.at(-1) ?? limit };
}

/** The user's own orders that a sale of this outcome would meet, as bids: a sale of the other outcome is one too. */
function ownBids(openOrders: readonly OrderRow[], outcomeId: string) {
  return openOrders.filter(isResting).flatMap((order) => {
    const limit = readAmount(order.limitPrice);
    const qty = readAmount(order.remainingShares);
    const isOutcome = String(order.outcomeId) === outcomeId;
    if (isOutcome && order.tradeType === BUY) return [{ price: limit, qty }];
    return !isOutcome && order.tradeType === SELL ? [{ price: complementSharePrice(limit), qty }] : [];
  });
}

/**
 * What to ask for in a sale: the best that somebody else bids. The exchange refuses a sale that would meet an order of
 * the user's own first, so the price stays above those. Null when no own order is in the way.
 */
export function salePriceBesideOwn(
  { display, side, fallbackPrice }: Pick<MarketableOrder, 'display' | 'side' | 'fallbackPrice'>,
  openOrders: readonly OrderRow[],
  outcomeId: string | null,
): number | null {
  const own = outcomeId === null ? [] : ownBids(openOrders, outcomeId);
  if (own.length === 0) return null;
  const shares = new Map<number, number>();
  const count = (price: number, qty: number) =>
    shares.set(round2(price), (shares.get(round2(price)) ?? 0) + qty);
  for (const { price, qty } of levelsOf(display?.[side]?.bids)) count(price, qty);
  for (const { price, qty } of own) count(price, -qty);
  const others = [...shares].filter(([, qty]) => qty > 0).map(([price]) => price);
  const best = others.length > 0 ? Math.max(...others) : fallbackPrice;
  const lowest = Math.max(...own.map(({ price }) => price)) + RETAIL_TICK.step;
  return onLadder(Math.max(best, lowest));
}

/** The most shares that an amount in rupees pays for, each at the price of the last level needed. */
export function maxAffordableMarketBuyQty({
  amount,
  maxQty,
  ...order
}: Omit<MarketableOrder, 'qty'> & { amount: number; maxQty: number }): number {
  if (!(amount > 0 && order.fallbackPrice > 0 && Number.isFinite(amount + order.fallbackPrice))) return 0;
  const budgetMinor = Math.floor(amount * 100 + 0.000001); // 0.29 × 100 comes out below 29
  // The price never falls as the quantity grows, so the cost doesn't either.
  let low = 0;
  let high = Math.max(0, Math.floor(maxQty));
  while (low < high) {
    const middle = Math.ceil((low + high) / 2);
    const costMinor = rupeesToMinor(marketableBuyLimitPrice({ ...order, qty: middle }) * middle);
    if (costMinor <= budgetMinor) low = middle;
    else high = middle - 1;
  }
  return low;
}

/** Shares of one outcome that are neither offered in another sale nor guarded by an automation. */
export function sellableShares({
  positions,
  openOrders,
  outcomeId,
  automations = [],
}: {
  positions: readonly PortfolioPosition[];
  openOrders: readonly OrderRow[];
  outcomeId: ServerAmount | null | undefined;
  automations?: readonly TradingAutomation[];
}): number {
  const id = String(outcomeId ?? '');
  if (id === '') return 0;
  let free = -automationReservedShares(automations, id);
  for (const row of positions) {
    if (String(row.outcomeId) === id) free += readAmount(row.netShares);
  }
  for (const order of openOrders) {
    const isOffer = String(order.outcomeId) === id && readAmount(order.tradeType) === SELL;
    if (isOffer && OPEN_STATUSES.includes(readAmount(order.status))) {
      free -= Math.max(0, readAmount(order.remainingShares));
    }
  }
  return Math.max(0, Math.floor(free));
}

/** The side that "Sell all" sells: the given one unless only the other can be sold. */
export function dominantSellSide({
  side,
  yesSellable,
  noSellable,
  yesHasBid,
  noHasBid,
}: {
  side?: TradeSide | null;
  yesSellable: number;
  noSellable: number;
  yesHasBid: boolean;
  noHasBid: boolean;
}): TradeSide {
  const canSellYes = yesSellable > 0;
  const canSellNo = noSellable > 0;
  if (canSellYes !== canSellNo) return canSellYes ? 'yes' : 'no';
  if (side) return side;
  return canSellYes && noHasBid && !yesHasBid ? 'no' : 'yes';
}
