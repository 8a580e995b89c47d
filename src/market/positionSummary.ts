import { readAmount, readAmountOrNull } from '@/core/read';

import { CONTRACT_FACE_INR, round2 } from './money';
import type {
  DisplayMarket,
  ExecutableLevel,
  PortfolioPosition,
  PositionSummary,
  RetailBook,
  TradeSide,
} from './types';

type Maybe<Value> = Value | null | undefined;
type Marks = Record<TradeSide, number>;

/** What shares are worth in the market as a whole; either price may be missing. */
export type MarketMarks = Partial<Pick<DisplayMarket, 'yesPrice' | 'noPrice'>>;

const positive = (value: unknown): number | null => {
  const amount = readAmountOrNull(value);
  return amount !== null && amount > 0 ? amount : null;
};

const complement = (price: number) => Math.max(0, CONTRACT_FACE_INR - price);

function marketMarks(marks: Maybe<MarketMarks>): Marks | null {
  const priceOf = (price: Maybe<number>) =>
    Number.isFinite(price) && Number(price) >= 0 ? Number(price) : null;
  const yesPrice = priceOf(marks?.yesPrice);
  const noPrice = priceOf(marks?.noPrice);
  if (yesPrice === null && noPrice === null) return null;
  const yes = yesPrice ?? complement(noPrice ?? 0);
  return { yes, no: noPrice ?? complement(yes) };
}

/** A book with nothing to buy says 5.00 for 0 shares, and that is no price. */
const buyPrice = (level: Maybe<ExecutableLevel>) =>
  level?.qty === 0 && Number(level.price) === CONTRACT_FACE_INR / 2 ? null : level?.price;

function bookMarks(book: Maybe<RetailBook>): Marks | null {
  const best = book?.bestExecutable;
  const yes = positive(book?.indicative?.yes ?? buyPrice(best?.buyYes));
  if (yes === null || round2(yes) === 0) return null;
  const no = positive(book?.indicative?.no ?? buyPrice(best?.buyNo));
  return { yes: round2(yes), no: round2(no ?? CONTRACT_FACE_INR - round2(yes)) };
}

const sideOfKey = (key: Maybe<string>): TradeSide | null => {
  const text = key?.toLowerCase();
  return text === 'yes' || text === 'no' ? text : null;
};

/** Rupees a share of this row is worth; 0 when nobody has a price for it. */
function rowMark(row: PortfolioPosition, market: Marks | null, book: Marks | null): number {
  const current = positive(row.currentPrice);
  const side = sideOfKey(row.outcomeKey);
  if (!side) return current ?? 0;
  return positive(market?.[side]) ?? current ?? positive(book?.[side]) ?? 0;
}

const heldShares = (row: PortfolioPosition) => Math.abs(readAmount(row.netShares));

/** A paid amount of 0 counts as none, even when another field has one. */
function rowCost(row: PortfolioPosition): number {
  const paid = positive(row.totalInvested ?? row.costBasis);
  return paid ?? positive(heldShares(row) * readAmount(row.avgCost)) ?? 0;
}

function dominantSide(rows: readonly PortfolioPosition[]): PositionSummary['side'] {
  const held = { yes: false, no: false };
  for (const row of rows) {
    if (row.side === 'yes' || row.side === 'no' || row.side === 'mixed') return row.side;
    const side = sideOfKey(row.outcomeKey);
    if (side && heldShares(row) > 0) held[side] = true;
  }
  if (held.yes && held.no) return 'mixed';
  if (held.yes) return 'yes';
  return held.no ? 'no' : null;
}

/** What the user holds in one market, valued at the mark: the market's, else the row's own, else the book's. */
export function summarizeMarketPositions(
  rows: readonly PortfolioPosition[],
  book?: Maybe<RetailBook>,
  marks?: Maybe<MarketMarks>,
): PositionSummary {
  const market = marketMarks(marks);
  const fallback = bookMarks(book);
  const sum = { qty: 0, open: 0, closed: 0, value: 0, returns: 0 };
  for (const row of rows) {
    const held = heldShares(row);
    const isOpen = held > 0;
    sum[isOpen ? 'open' : 'closed'] += rowCost(row);
    sum.value += held * rowMark(row, market, fallback);
    sum.qty += isOpen ? held : readAmount(row.outcomesHeld);
    sum.returns += readAmount(row.totalReturns ?? row.realizedPnl);
  }
  // From the rounded figures, so that what the user sees adds up.
  const invested = round2(sum.open);
  const currentValue = round2(sum.value);
  const unrealizedPnL = round2(currentValue - invested);
  const realizedPnL = round2(sum.returns);
  const totalPnL = round2(unrealizedPnL + realizedPnL);
  const base = invested > 0 ? invested : round2(sum.closed);
  return {
    qty: sum.qty,
    invested,
    currentValue,
    unrealizedPnL,
    realizedPnL,
    totalPnL,
    returnPct: base > 0 ? Math.round((totalPnL / base) * 1000) / 10 + 0 : 0,
    side: dominantSide(rows),
  };
}
