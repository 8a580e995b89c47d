/** Which buy each of the user's sells in a market has taken its shares and its cost from. */
import { readAmount, readAmountOrNull } from '@/core/read';
import { rupeesToMinor } from '@/market/money';
import {
  exactOrderInvested,
  FILLED,
  isResting,
  LOT_OF_ORDER,
  OPEN,
  PARTLY_FILLED,
  SELL,
} from '@/market/orders';
import type { OrderRow } from '@/market/types';

import { type Lots, sellTargetBuyOrderId, serverHeldShares } from './acquisitionLots';
import { averageMatchPrice } from './matchPrice';
import { exactOrderReturn } from './orderFilters';
import { guardingLegs, type TradingAutomation } from './tradingAutomations';

type ByOrder = ReadonlyMap<string, number>;

/** All by the order's id. */
export interface OrderDisplayMaps {
  /** Shares that a buy shows as its own: those ordered, and once the market is settled those matched, without the sold. */
  displayQtyMap: ByOrder;
  /** Matched shares of a buy without the sold. */
  displayMatchedMap: ByOrder;
  /** Shares still held of a buy. */
  remainingPositionMap: ByOrder;
  /** The same without those that open sells have listed and those that automations guard. */
  availableToSellMap: ByOrder;
  /** Rupees, once the market is settled: what a buy's unsold shares had cost, and what a sell's had. */
  settledBuyInvestedMap: ByOrder;
  settledSellInvestedMap: ByOrder;
}

type Sale = Pick<OrderRow, 'outcomeId' | 'targetLotTradeId'>;

const matchedOf = (order: OrderRow) => readAmount(order.matchedShares);
const outcomeOf = (order: Sale) => String(order.outcomeId ?? '');
const isSell = ({ tradeType }: OrderRow) => tradeType === SELL;

/** Shares that sells want, by the buy that they name, else by their outcome. */
class Wanted {
  private readonly ofBuy = new Map<string, number>();
  private readonly ofOutcome = new Map<string, number>();

  add(sell: Sale, lots: Lots, shares: number) {
    const buyId = sellTargetBuyOrderId(sell, lots);
    const tally = buyId === null ? this.ofOutcome : this.ofBuy;
    const key = buyId ?? outcomeOf(sell);
    tally.set(key, (tally.get(key) ?? 0) + shares);
  }

  /** Has the buy give what it can of `shares`, to the sells that name it first, and tells how many that are. */
  takeFrom(buy: OrderRow, shares: number): number {
    let left = shares;
    for (const [tally, key] of [
      [this.ofBuy, buy.orderId],
      [this.ofOutcome, outcomeOf(buy)],
    ] as const) {
      const wanted = tally.get(key) ?? 0;
      const taken = Math.max(0, Math.min(left, wanted));
      tally.set(key, wanted - taken);
      left -= taken;
    }
    return shares - left;
  }
}

/** What sells have left of a buy. The cost is in paise. */
interface Remainder {
  shares: number;
  cost: number;
}

/** What a sell's shares had cost, as it follows from what the sell itself brought and won; null where it doesn't say. */
function bookedCost({ matchedAmount, realizedGrossPnl }: OrderRow): number | null {
  const amount = readAmountOrNull(matchedAmount);
  const gain = readAmountOrNull(realizedGrossPnl);
  return amount === null || gain === null ? null : rupeesToMinor(amount - gain);
}

/** Takes the shares of a sell from the buys, in their order, and gives what these had cost, in paise. */
export function allocateSellCost(sell: OrderRow, buys: readonly Remainder[]): number {
  let left = matchedOf(sell);
  let total = 0;
  let last: Remainder | null = null;
  for (const buy of buys) {
    const taken = Math.min(left, buy.shares);
    if (taken <= 0) continue;
    // The last share takes what rounding left over, so that no paisa is lost.
    const cost = taken === buy.shares ? buy.cost : Math.round((buy.cost * taken) / buy.shares);
    buy.shares -= taken;
    buy.cost -= cost;
    left -= taken;
    total += cost;
    last = buy;
  }
  // The server has its own way to round, and cost and returns stand side by side.
  const booked = bookedCost(sell);
  if (booked === null || left > 0 || !last || last.cost + total < booked) return total;
  last.cost += total - booked;
  return booked;
}

/** `buys` holds the oldest first. */
function settledCosts(sells: readonly OrderRow[], buys: readonly OrderRow[], lots: Lots) {
  const remainders = buys
    .filter((buy) => matchedOf(buy) > 0)
    .map((buy) => ({ buy, shares: matchedOf(buy), cost: rupeesToMinor(exactOrderInvested(buy)) }));
  const ofSells = new Map<string, number>();
  const allocate = (sell: OrderRow, isMeant: (buy: OrderRow) => boolean) => {
    const cost = allocateSellCost(
      sell,
      remainders.filter(({ buy }) => isMeant(buy)),
    );
    if (cost > 0) ofSells.set(sell.orderId, cost / 100);
  };

  const targets = sells.map((sell) => ({ sell, buyId: sellTargetBuyOrderId(sell, lots) }));
  for (const { sell, buyId } of targets) {
    if (buyId !== null) allocate(sell, ({ orderId }) => orderId === buyId);
  }
  for (const { sell, buyId } of targets) {
    if (buyId === null) allocate(sell, (buy) => outcomeOf(buy) === outcomeOf(sell));
  }
  return {
    settledBuyInvestedMap: new Map(remainders.map(({ buy, cost }) => [buy.orderId, cost / 100])),
    settledSellInvestedMap: ofSells,
  };
}

/** What the shares of a sale have cost, in rupees; null where nobody knows. `orders` holds the newest first. */
export function costOfSale(sale: OrderRow, orders: readonly OrderRow[], lots: Lots): number | null {
  if (!isResting(sale)) {
    const booked = bookedCost(sale);
    return booked === null ? null : booked / 100;
  }
  const ids = orders.map(({ orderId }) => orderId);
  /** A buy that is no longer listed is the oldest. */
  const ageOf = (buyId: string) => (ids.includes(buyId) ? ids.indexOf(buyId) : ids.length);
  const held = (lots ?? [])
    .map(({ originOrderId: buyId, outcomeId, availableShares: shares, displayEntryPrice }) => {
      return { buyId, outcomeId, shares, cost: rupeesToMinor(shares * displayEntryPrice) };
    })
    .sort((a, b) => ageOf(b.buyId) - ageOf(a.buyId));
  // No share is offered twice, so those that earlier sales offer are not this one's.
  for (const offer of orders.filter((order) => isSell(order) && isResting(order)).reverse()) {
    const target = sellTargetBuyOrderId(offer, lots);
    const cost = allocateSellCost(
      { ...offer, matchedShares: offer.remainingShares, realizedGrossPnl: null },
      held.filter(({ buyId, outcomeId }) => (target ? buyId === target : outcomeId === outcomeOf(offer))),
    );
    if (offer.orderId === sale.orderId) return cost > 0 ? cost / 100 : null;
  }
  return null;
}

/** `orders` holds the newest first, as the server lists them: a sell that names no buy takes from the oldest. */
export function buildOrderDisplayMaps(
  orders: readonly OrderRow[],
  lots: Lots,
  isSettled: boolean,
  automations: readonly TradingAutomation[] = [],
): OrderDisplayMaps {
  const sells = orders.filter(isSell);
  const buys = orders.filter((order) => !isSell(order)).reverse();
  const sold = new Wanted();
  const listed = new Wanted();
  for (const sell of sells) {
    sold.add(sell, lots, matchedOf(sell));
    const isOpen = sell.status === OPEN || sell.status === PARTLY_FILLED;
    if (isOpen) listed.add(sell, lots, Math.max(0, sell.shares - matchedOf(sell)));
  }
  const guarded = new Wanted();
  for (const { outcomeId, parentBuyOrderId: buyId, shares } of guardingLegs(automations)) {
    guarded.add({ outcomeId, targetLotTradeId: buyId && `${LOT_OF_ORDER}${buyId}` }, lots, shares);
  }

  const displayQtyMap = new Map<string, number>();
  const displayMatchedMap = new Map<string, number>();
  const remainingPositionMap = new Map<string, number>();
  const availableToSellMap = new Map<string, number>();
  for (const buy of buys) {
    const { orderId, shares } = buy;
    const matched = matchedOf(buy);
    const left = serverHeldShares(buy, lots);
    const claimed = sold.takeFrom(buy, isSettled ? matched : shares);
    // The server knows whose shares went in a sell that names no buy. Once a market is settled, nothing is left of any.
    const taken = isSettled || left === null ? claimed : matched - left;
    const matchedLeft = Math.max(0, matched - taken);
    displayQtyMap.set(orderId, isSettled ? matchedLeft : shares - taken);
    displayMatchedMap.set(orderId, matchedLeft);

    const held = left ?? matched;
    const unlisted = held - listed.takeFrom(buy, held);
    const free = buy.availableSharesAfterRestingSells ?? unlisted;
    remainingPositionMap.set(orderId, held);
    availableToSellMap.set(orderId, free - guarded.takeFrom(buy, free));
  }
  const costs = isSettled
    ? settledCosts(sells, buys, lots)
    : { settledBuyInvestedMap: new Map(), settledSellInvestedMap: new Map() };
  return { displayQtyMap, displayMatchedMap, remainingPositionMap, availableToSellMap, ...costs };
}

/** A row of the list; one that stands for several sales names them all. */
export interface ListedOrder extends OrderRow {
  consolidatedOrderIds?: string[];
}

const isExecutedSale = (order: OrderRow) => isSell(order) && matchedOf(order) > 0 && order.status >= FILLED;

function mergeSales(sales: readonly [OrderRow, ...OrderRow[]]): ListedOrder {
  const [first, ...others] = sales;
  const consolidatedOrderIds = sales.map(({ orderId }) => orderId);
  if (others.length === 0) return { ...first, consolidatedOrderIds };

  const shares = sales.reduce((sum, sale) => sum + matchedOf(sale), 0);
  const average = averageMatchPrice(sales);
  const returns = sales.map(exactOrderReturn).filter((value) => value !== null);
  return {
    ...first,
    consolidatedOrderIds,
    shares,
    matchedShares: shares,
    status: FILLED,
    availableShares: 0,
    avgMatchPrice: average === null ? null : String(average),
    // Its digits are those of one sale, and so are the trades behind it.
    exactAvgMatchPrice: null,
    realizedGrossPnl: returns.length > 0 ? String(returns.reduce((sum, value) => sum + value, 0)) : null,
  };
}

/** Makes one row of all finished sales that closed the same buy, in the place of the first. */
export function consolidateExecutedSellRows(rows: readonly OrderRow[], lots: Lots): ListedOrder[] {
  const salesOfBuy = new Map<string, [OrderRow, ...OrderRow[]]>();
  const listed: (OrderRow | [OrderRow, ...OrderRow[]])[] = [];
  for (const row of rows) {
    const buyId = isExecutedSale(row) ? sellTargetBuyOrderId(row, lots) : null;
    const sales = buyId === null ? undefined : salesOfBuy.get(buyId);
    if (sales) sales.push(row);
    else if (buyId === null) listed.push(row);
    else {
      const started: [OrderRow] = [row];
      salesOfBuy.set(buyId, started);
      listed.push(started);
    }
  }
  return listed.map((entry) => (Array.isArray(entry) ? mergeSales(entry) : entry));
}
