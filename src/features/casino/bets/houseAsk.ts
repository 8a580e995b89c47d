/** What the house takes for a share. It keeps one large bid on each side of a question. */
import { CONTRACT_FACE_INR, complementSharePrice, round2, rupeesToMinor } from '@/market/money';
import { nativeRestingLevels } from '@/market/retailBook';
import type { RetailBook, RetailLevel, TradeSide } from '@/market/types';

export interface HouseAsk {
  /** Rupees. */
  price: number;
  /** Shares to be had at it. */
  qty: number;
}

/** Not the best price, but the largest bid. */
function houseBid(levels: readonly RetailLevel[] | undefined): HouseAsk | null {
  let largest: HouseAsk | null = null;
  for (const { price, qty } of nativeRestingLevels(levels)) {
    const bid = { price: round2(Number(price)), qty };
    const isLarger = !largest || qty > largest.qty || (qty === largest.qty && bid.price < largest.price);
    if (isLarger) largest = bid;
  }
  return largest && largest.price > 0 ? largest : null;
}

/** A bid for NO at 5.70 is an offer of YES at 4.30. */
export function houseAskForSide(book: RetailBook | null, side: TradeSide): HouseAsk | null {
  const bid = houseBid(side === 'yes' ? book?.noLevels : book?.yesLevels);
  const price = bid && complementSharePrice(bid.price);
  return bid && price !== null && price > 0 ? { price, qty: bid.qty } : null;
}

/** "2.32x": what a rupee brings at this price. Cut off, never rounded up. */
export function payoutMultipleLabel(price: number | null | undefined): string | null {
  if (!Number.isFinite(price ?? NaN) || !(Number(price) > 0)) return null;
  // In paise: 10 / 0.1 × 100 is a little less than it should be.
  const hundredths = Math.floor((CONTRACT_FACE_INR * 10_000) / rupeesToMinor(Number(price)));
  return `${(hundredths / 100).toFixed(2)}x`;
}
