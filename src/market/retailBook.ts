/*
 * Decides which order book of a market is shown and traded against, and does the share arithmetic
 * around it. resolveDetailRetailBook starts from the fetched book, lets liveBook weigh it against
 * a live snapshot that isn't empty, and then looks for a display if the chosen book has none with
 * depth. The choice rests on two notions of depth: executable, where a share can be bought at
 * once, and displayable, where levels alone are enough. Ticks, quotes, policies and displays are
 * put on copies, so the books passed in stay as they were.
 */
import { readAmountOrNull } from '@/core/read';

import { marketLiveToRetailBook } from './liveAdapters';
import { CONTRACT_FACE_INR, displayPriceToApiLimit, RETAIL_TICK, round2 } from './money';
import { projectRetailFromContract } from './opinionBook';
import { outcomeKeySide } from './outcomes';
import { buyPriceFromRetailBook, markSharePriceForSide } from './sharePrices';
import type {
  BookDisplay,
  BookDisplaySide,
  DisplayMarket,
  LiveMarkSnapshot,
  MarketDetailPayload,
  MarketLiveSnapshot,
  MarkPair,
  RetailBook,
  RetailLevel,
  TradeSide,
} from './types';

type Maybe<Value> = Value | null | undefined;
type LiveBook = Pick<MarketLiveSnapshot, 'book' | 'quote' | 'retail' | 'retailDisplay' | 'empty'>;
type Snapshot = Maybe<LiveBook | LiveMarkSnapshot>;

/** Rupees that order entry adds at a tap. */
export const QUICK_ADD_PRESETS = [20, 50, 100, 500, 1000] as const;

/**
 * Projected from a contract without orders, so that an empty book has the same shape as a filled
 * one.
 */
export function emptyRetailBook(): RetailBook {
  return onOrderTick(projectRetailFromContract({ buy: { bids: [], asks: [] } }));
}

function emptyDisplaySide(outcomeKey: TradeSide): BookDisplaySide {
  // The quantity of 0 is what marks this price as no offer; sideHasDepth goes by quantities alone.
  const bestBuy = { price: '5.00', qty: 0, route: 'indicative' };
  return { outcomeKey, mark: null, summary: { bestBuy, topBid: null, topAsk: null }, bids: [], asks: [] };
}

export function emptyBookDisplay(): BookDisplay {
  return { mintSpreadInr: null, yes: emptyDisplaySide('yes'), no: emptyDisplaySide('no') };
}

/** Whether a share can be bought at once. */
export function retailBookHasExecutableDepth({ bestExecutable: best }: RetailBook): boolean {
  return (best?.buyYes?.qty ?? 0) > 0 || (best?.buyNo?.qty ?? 0) > 0;
}

export function retailBookHasDisplayableDepth(book: RetailBook): boolean {
  // Levels count here whatever their quantity, whereas sideHasDepth wants a quantity above 0.
  const levels = (book.yesLevels?.length ?? 0) + (book.noLevels?.length ?? 0);
  return levels > 0 || retailBookHasExecutableDepth(book);
}

const sideHasDepth = (side: Maybe<BookDisplaySide>) =>
  (side?.summary?.bestBuy?.qty ?? 0) > 0 ||
  [...(side?.bids ?? []), ...(side?.asks ?? [])].some(({ qty }) => qty > 0);

export function bookDisplayHasDepth(display: BookDisplay): boolean {
  return sideHasDepth(display.yes) || sideHasDepth(display.no);
}

function onOrderTick(book: RetailBook): RetailBook {
  const { min, max, step } = RETAIL_TICK;
  const fits = book.tick?.min === min && book.tick.max === max && book.tick.step === step;
  // A fitting book comes back as the same object. Otherwise the copy gets a tick object of its
  // own, so that changing it can't alter RETAIL_TICK.
  return fits ? book : { ...book, tick: { ...RETAIL_TICK } };
}

/** The first book one can trade against; without any the second, which is the fresher one. */
export function mergeRetailBooks(first: Maybe<RetailBook>, second: Maybe<RetailBook>): RetailBook {
  const tradable = [first, second].find((book) => book && retailBookHasExecutableDepth(book));
  return onOrderTick(tradable ?? second ?? first ?? emptyRetailBook());
}

/** The book with the quote as its mark; a quote without a YES price leaves it as it is. */
export function mergeRetailIndicativeQuote(book: RetailBook, quote: MarkPair): RetailBook {
  const yesPrice = readAmountOrNull(quote.yes);
  if (yesPrice === null) return book;
  const yes = displayPriceToApiLimit(yesPrice);
  // A missing NO is derived from YES as already rounded and capped, so that the pair adds up to
  // the face value: 6.456 becomes 6.46 and leaves 3.54. A NO that the quote does give is not
  // adjusted to YES.
  const no = displayPriceToApiLimit(readAmountOrNull(quote.no) ?? CONTRACT_FACE_INR - Number(yes));
  const same = book.indicative?.yes === yes && book.indicative.no === no;
  return same ? book : { ...book, indicative: { yes, no } };
}

export function isComplementSourceLevel({ source }: Pick<RetailLevel, 'source'>): boolean {
  return source?.toLowerCase() === 'complement';
}

/** The levels where orders really rest. */
export function nativeRestingLevels(levels: Maybe<readonly RetailLevel[]>): RetailLevel[] {
  return (levels ?? []).filter((level) => level.qty > 0 && !isComplementSourceLevel(level));
}

export const defaultLimitPriceForSide = (market: DisplayMarket, side: TradeSide): number =>
  markSharePriceForSide(market, side);

export function indicativePriceForSide(book: RetailBook, side: TradeSide, fallback: number): number {
  const best = buyPriceFromRetailBook(book, side);
  const indicative = readAmountOrNull(book.indicative?.[side]);
  // A price one can buy at goes before the mark, and the fallback is used only when the book has
  // neither.
  return best ?? (indicative === null ? fallback : round2(indicative));
}

export const investedInr = (shares: number, price: number): number => round2(shares * price);
export const winningsInr = (shares: number): number => round2(shares * CONTRACT_FACE_INR);
/**
 * Both amounts are already rounded; the difference is rounded again because subtracting decimals
 * can leave a binary remainder.
 */
export const profitInr = (shares: number, price: number): number =>
  round2(winningsInr(shares) - investedInr(shares, price));

function liveBook(held: RetailBook, snapshot: LiveBook, detail: Maybe<MarketDetailPayload>): RetailBook {
  const quoted = (book: RetailBook) =>
    snapshot.quote ? mergeRetailIndicativeQuote(book, snapshot.quote) : book;
  const withPolicy = (book: RetailBook) =>
    held.spreadPolicy ? { ...book, spreadPolicy: held.spreadPolicy } : book;

  // Marks come from the detail's outcomes, matched by key; a side without an outcome gives
  // undefined.
  const markOf = (side: TradeSide) =>
    detail?.outcomes?.find((outcome) => outcomeKeySide(outcome) === side)?.realtimePrice;
  const live = marketLiveToRetailBook(snapshot, { yes: markOf('yes'), no: markOf('no') });
  const heldHasDepth = retailBookHasDisplayableDepth(held);
  const liveHasDepth = retailBookHasDisplayableDepth(live);
  // Levels alone are no reason to give up a book that one can trade against.
  const heldIsBetter = retailBookHasExecutableDepth(held) && !retailBookHasExecutableDepth(live);
  if (heldHasDepth && liveHasDepth && heldIsBetter) return held;

  // A snapshot's own retail book wins from here on, even without depth, and takes over the quote
  // and the held spread policy.
  if (snapshot.retail) return withPolicy(quoted(live));
  // From here the snapshot has only a depth book, which must not displace held depth when it has
  // none itself.
  if (heldHasDepth && !liveHasDepth) return held;
  if (liveHasDepth && !heldHasDepth) return live;
  // Reached when both have depth or neither has. The live book wins either way, but the quote
  // marks it only when it has no depth of its own.
  return withPolicy(liveHasDepth ? live : quoted(live));
}

export function resolveDetailBookDisplay(cached: Maybe<RetailBook>, snapshot: Snapshot): BookDisplay {
  // The first display present ends the search even if it has no depth, so a caller that needs
  // depth must check the result.
  return snapshot?.retailDisplay ?? snapshot?.retail?.display ?? cached?.display ?? emptyBookDisplay();
}

/** The book to show and to trade against: the fetched one or the live one, with a display where one is to be had. */
export function resolveDetailRetailBook(
  cached: Maybe<RetailBook>,
  snapshot: Snapshot,
  detail?: Maybe<MarketDetailPayload>,
): RetailBook {
  const held = cached ?? emptyRetailBook();
  // An empty snapshot has no say in the book, even if it carries a retail one, but its display is
  // still considered below.
  const book = snapshot && !snapshot.empty ? liveBook(held, snapshot, detail) : held;
  if (book.display && bookDisplayHasDepth(book.display)) return book;
  const display = resolveDetailBookDisplay(cached, snapshot);
  // A display without depth is not attached; the book then goes back as it was chosen.
  return bookDisplayHasDepth(display) ? { ...book, display } : book;
}
