import { apiPriceToDisplay, complementSharePrice, displayPriceToApiLimit, round2 } from './money';
import type { DisplayMarket, RetailBook, ServerAmount, TradeSide } from './types';

/**
 * Each side of a market has three prices: its mark (the last price), what a share costs now, and what it fetches now.
 */

const MARK_BUY_DIVERGE_TOLERANCE = 0.05;

/** The price at which an order would really be sent. */
export const onPriceLadder = (price: number): number => Number(displayPriceToApiLimit(price));

/** A server's price on the order tick; nothing when there is none. */
export function sharePriceFromApi(price: ServerAmount | null | undefined): number | undefined {
  const value = typeof price === 'string' && !price.trim() ? Number.NaN : Number(price ?? Number.NaN);
  return Number.isFinite(value) ? onPriceLadder(value) : undefined;
}

/** The marks that a YES chance of 0 to 1 stands for. NO is what YES leaves of 10 rupees, so that they always add up. */
export function marksForChance(chance: number): Pick<DisplayMarket, 'yes' | 'yesPrice' | 'noPrice'> {
  const yesPrice = round2(chance * 10);
  return { yes: Math.round(chance * 100), yesPrice, noPrice: complementSharePrice(yesPrice) };
}

export function markSharePriceForSide(market: DisplayMarket, side: TradeSide): number {
  return side === 'yes' ? market.yesPrice : market.noPrice;
}

export const buyFallbackFromMark = onPriceLadder;

/** A price without shares behind it is none. */
function levelPrice(level: { price: ServerAmount; qty: number } | null | undefined): number | null {
  if (!level || !(level.qty > 0)) return null;
  const given = typeof level.price === 'string' ? level.price.trim() !== '' : level.price !== 0;
  const price = Number(level.price);
  return given && Number.isFinite(price) ? apiPriceToDisplay(price) : null;
}

export function buyPriceFromRetailBook(book: RetailBook | null | undefined, side: TradeSide): number | null {
  const best = book?.bestExecutable;
  return levelPrice(side === 'yes' ? best?.buyYes : best?.buyNo);
}

/** What a share costs now. */
export function buySharePriceForSide(
  market: DisplayMarket,
  side: TradeSide,
  book?: RetailBook | null,
): number {
  const served = side === 'yes' ? market.buyYesPrice : market.buyNoPrice;
  return buyPriceFromRetailBook(book, side) ?? served ?? onPriceLadder(markSharePriceForSide(market, side));
}

export function sellPriceFromRetailBook(book: RetailBook | null | undefined, side: TradeSide): number | null {
  const display = book?.display?.[side];
  const top = levelPrice(display?.summary?.topBid);
  if (top !== null) return top;
  const bids = (display?.bids ?? []).map(levelPrice).filter((bid) => bid !== null);
  return bids.length > 0 ? Math.max(...bids) : null;
}

/** What a share fetches now; without a bid the mark as it is, which may be 0. */
export function sellSharePriceForSide(
  market: DisplayMarket,
  side: TradeSide,
  book?: RetailBook | null,
): number {
  return sellPriceFromRetailBook(book, side) ?? markSharePriceForSide(market, side);
}

export function markAndBuyDiverge(mark: number, buy: number): boolean {
  return Math.abs(mark - buy) > MARK_BUY_DIVERGE_TOLERANCE;
}
