/** What can be bought now on each side of a market, as the two columns of its order book show it. */
import { readAmount, readText } from '@/core/read';

import { complementSharePrice } from './money';
import { OPEN, PARTLY_FILLED, SELL } from './orders';
import { outcomeKeySide } from './outcomes';
import { emptyBookDisplay, nativeRestingLevels } from './retailBook';
import type {
  BookDisplayRow,
  ContractLevel,
  ContractOrderBook,
  OrderRow,
  OutcomeRow,
  RetailBook,
  TradeSide,
} from './types';

/** One price of a column: two decimals, and the shares that wait there. */
export interface BookColumnRow {
  price: string;
  qty: number;
}

/** Shares for sale, by side. */
export type SellLevels = Record<TradeSide, BookColumnRow[]>;

const SAME_PRICE = 0.005;

const otherSide = (side: TradeSide): TradeSide => (side === 'yes' ? 'no' : 'yes');
const priceKey = (price: number) => price.toFixed(2);
const isSamePrice = (a: number, b: number) => Math.abs(a - b) < SAME_PRICE;

export function emptyContractOrderBook(): ContractOrderBook {
  return { buy: { bids: [], asks: [] }, sell: { bids: [], asks: [] } };
}

/** Orders to sell that really wait; the exchange lists its own offers to mint beside them. */
const isNativeAsk = ({ qty, kind, route }: BookDisplayRow) => qty > 0 && kind !== 'bid' && route !== 'mint';

const levelsOf = (book: RetailBook, side: TradeSide) =>
  nativeRestingLevels(side === 'yes' ? book.yesLevels : book.noLevels);
const asksOf = (book: RetailBook, side: TradeSide) => (book.display?.[side].asks ?? []).filter(isNativeAsk);

/**
 * Who buys the other side at 3.40 leaves this one for 6.60, for both shares together pay 10. Sellers of this side stand
 * beside them.
 */
export function dualColumnBookRows(book: RetailBook, side: TradeSide): BookColumnRow[] {
  const totals = new Map<string, number>();
  const otherAsks = asksOf(book, otherSide(side));
  for (const { price, qty } of levelsOf(book, otherSide(side))) {
    if (otherAsks.some((ask) => isSamePrice(Number(ask.price), Number(price)))) continue;
    const key = priceKey(complementSharePrice(Number(price)));
    totals.set(key, (totals.get(key) ?? 0) + qty);
  }
  const own = levelsOf(book, side);
  for (const { price, qty } of asksOf(book, side)) {
    const resting = own.filter((level) => isSamePrice(Number(level.price), Number(price)));
    const restingQty = resting.reduce((sum, level) => sum + level.qty, 0);
    const key = priceKey(Number(price));
    // All three may tell of the same shares.
    totals.set(key, Math.max(totals.get(key) ?? 0, qty, restingQty));
  }
  return [...totals]
    .map(([price, qty]) => ({ price, qty }))
    .filter(({ qty }) => qty > 0)
    .sort((a, b) => Number(a.price) - Number(b.price));
}

export function dualColumnQtyAtPrice(book: RetailBook, side: TradeSide, price: number): number {
  return dualColumnBookRows(book, side).find((row) => isSamePrice(Number(row.price), price))?.qty ?? 0;
}

const sellRows = (levels: readonly ContractLevel[]): BookColumnRow[] =>
  levels
    .filter(({ price, qty }) => qty > 0 && Number.isFinite(price))
    .map(({ price, qty }) => ({ price: priceKey(price), qty }));

export function nativeSellsFromContractBook(book: ContractOrderBook | null | undefined): SellLevels {
  return { yes: sellRows(book?.sell.asks ?? []), no: sellRows(book?.sell.bids ?? []) };
}

type Outcomes = readonly OutcomeRow[] | null | undefined;

/** By the order's own word, else by the outcome that it names: a list without keys holds YES first. */
function sideOfOrder(order: OrderRow, outcomes: Outcomes): TradeSide | null {
  const named = (order.outcomeKey ?? order.outcome_key ?? order.side)?.toLowerCase();
  if (named === 'yes' || named === 'no') return named;
  const outcomeId = readText(order.outcomeId);
  const at = outcomes?.findIndex(({ id }) => readText(id) === outcomeId) ?? -1;
  const row = outcomes?.[at];
  if (!row || outcomeId === '') return null;
  return outcomeKeySide(row) ?? (['yes', 'no'] as const)[at] ?? null;
}

const remainingOf = ({ remainingShares, shares, matchedShares }: OrderRow) =>
  remainingShares ?? Math.max(0, shares - readAmount(matchedShares));

/** What the user offers for sale. An order without a price of its own stands nowhere in a book. */
export function nativeSellsFromOpenOrders(orders: readonly OrderRow[], outcomes?: Outcomes): SellLevels {
  const totals = { yes: new Map<string, number>(), no: new Map<string, number>() };
  for (const order of orders) {
    if (order.tradeType !== SELL || ![OPEN, PARTLY_FILLED].includes(order.status)) continue;
    const side = sideOfOrder(order, outcomes);
    const price = readAmount(order.limitPrice);
    const qty = remainingOf(order);
    if (!side || !(price > 0) || !(qty > 0)) continue;
    const key = priceKey(price);
    totals[side].set(key, (totals[side].get(key) ?? 0) + qty);
  }
  const rows = (side: TradeSide) => [...totals[side]].map(([price, qty]) => ({ price, qty }));
  return { yes: rows('yes'), no: rows('no') };
}

/** A price at which somebody sells already is told by the book itself. */
function withSells(asks: readonly BookDisplayRow[], sells: readonly BookColumnRow[]): BookDisplayRow[] {
  const merged = [...asks];
  for (const { price, qty } of sells) {
    const isThere = merged.some((ask) => isNativeAsk(ask) && isSamePrice(Number(ask.price), Number(price)));
    if (qty > 0 && !isThere) merged.push({ kind: 'ask', price, qty });
  }
  return merged;
}

/** The book with sells that its own display leaves out; the very same book when there are none. */
export function withNativeSellAsks(book: RetailBook, sells: Partial<SellLevels>): RetailBook {
  const { yes = [], no = [] } = sells;
  if (yes.length === 0 && no.length === 0) return book;
  const display = book.display ?? emptyBookDisplay();
  return {
    ...book,
    display: {
      ...display,
      yes: { ...display.yes, asks: withSells(display.yes.asks, yes) },
      no: { ...display.no, asks: withSells(display.no.asks, no) },
    },
  };
}
