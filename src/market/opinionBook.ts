import { round2 } from './money';
import type {
  BookLevel,
  BookSide,
  ExecutableLevel,
  MarkPair,
  OpinionBookSnapshot,
  PriceTick,
  RetailBook,
  RetailLevel,
  ServerAmount,
  TradeSide,
} from './types';

/** The half-rupee ladder of depth books. Orders step by `RETAIL_TICK`. */
const DEPTH_BOOK_TICK: Readonly<PriceTick> = { min: 0.5, max: 9.5, step: 0.5 };

/** A YES and a NO share together pay this many rupees. */
export const COMPLEMENT_SUM = 10;

const EVEN_PRICE = '5.00';

export function roundTick(price: number): number {
  const { min, max, step } = DEPTH_BOOK_TICK;
  return Math.min(max, Math.max(min, round2(Math.round(price / step) * step)));
}

/** The price of the other side, on the half-rupee ladder. */
export function complementLimitPrice(price: ServerAmount): string {
  const value = Number(price);
  return Number.isFinite(value) ? roundTick(COMPLEMENT_SUM - value).toFixed(2) : EVEN_PRICE;
}

/** Ticks of the matching engine are paise. */
export const ticksToDisplayPrice = (ticks: number): string => (ticks / 100).toFixed(2);
export const displayPriceToTicks = (price: ServerAmount): number => Math.round(Number(price) * 100);

interface NativeLevel {
  priceTicks: number;
  qty: number;
}

interface NativeSide {
  bids: NativeLevel[];
  asks: NativeLevel[];
}

/** A book as the matching engine writes it. */
export interface NativeBook {
  marketNo: string;
  seq: number;
  ts: number;
  contract: { buy: NativeSide; sell: NativeSide; unified: NativeSide };
  matchEngineSeq?: string | null;
  indicative?: MarkPair;
}

function levelFromNative({ priceTicks, qty }: NativeLevel): BookLevel {
  const totalAmount = ((priceTicks * qty) / 100).toFixed(2);
  return { price: ticksToDisplayPrice(priceTicks), totalQuantity: qty, totalAmount };
}

const sideFromNative = ({ bids, asks }: NativeSide): BookSide => ({
  bids: bids.map(levelFromNative),
  asks: asks.map(levelFromNative),
});

export function opinionBookFromNative(book: NativeBook): OpinionBookSnapshot {
  const { marketNo, seq, ts, contract, indicative, matchEngineSeq } = book;
  return {
    marketNo,
    seq,
    ts,
    buy: sideFromNative(contract.buy),
    sell: sideFromNative(contract.sell),
    unified: sideFromNative(contract.unified),
    ...(indicative && { indicative }),
    matchEngineSeq: matchEngineSeq ?? null,
  };
}

export function unifiedBookMid({ bids: [bid], asks: [ask] }: BookSide): number | null {
  if (bid && ask) return roundTick((Number(bid.price) + Number(ask.price)) / 2);
  const only = bid ?? ask;
  return only ? Number(only.price) : null;
}

export function fromUnifiedSnapshot(side: BookSide): MarkPair | null {
  const mid = unifiedBookMid(side);
  if (mid === null || !Number.isFinite(mid)) return null;
  const yes = roundTick(mid).toFixed(2);
  return { yes, no: complementLimitPrice(yes) };
}

/** The mid to steer by on the way to a target price: the one nearer to the target when both lie on one side of it. */
export function resolveMarkForControl(mids: {
  dbMid: number | null;
  bookMid: number | null;
  targetYesPrice: number;
}): number | null {
  const { dbMid, bookMid, targetYesPrice: target } = mids;
  if (dbMid !== null && bookMid !== null) {
    if (target > Math.max(dbMid, bookMid)) return Math.max(dbMid, bookMid);
    if (target < Math.min(dbMid, bookMid)) return Math.min(dbMid, bookMid);
  }
  return dbMid ?? bookMid;
}

/** The last trade is the mark; the book's own pair stands in until there was one. */
export function applyMarkPolicy(marks: {
  dbMark: MarkPair | null;
  bookIndicative: MarkPair | null;
  mode?: string;
}): MarkPair | null {
  const { dbMark, bookIndicative, mode = 'last_trade' } = marks;
  if (mode === 'last_trade' && dbMark?.yes.trim()) return dbMark;
  return bookIndicative?.yes.trim() ? bookIndicative : dbMark;
}

const NOTHING_TO_BUY: ExecutableLevel = { price: EVEN_PRICE, qty: 0 };

/** An order for the other side can be met by minting both shares, so its complement is a price to buy at. */
function bestExecutable(
  yes: RetailLevel | undefined,
  no: RetailLevel | undefined,
): RetailBook['bestExecutable'] {
  if (!yes) {
    if (!no) return { buyYes: { ...NOTHING_TO_BUY }, buyNo: { ...NOTHING_TO_BUY } };
    return {
      buyYes: { price: complementLimitPrice(no.price), qty: 0 },
      buyNo: { price: no.price, qty: no.qty },
    };
  }
  const buyYes = { price: yes.price, qty: yes.qty };
  const minted = { price: complementLimitPrice(yes.price), qty: yes.qty };
  const covers = Number(minted.price) + Number(yes.price) >= COMPLEMENT_SUM;
  const mintedIsBest = !no || (covers && Number(minted.price) <= Number(no.price));
  return { buyYes, buyNo: mintedIsBest ? minted : { price: no.price, qty: no.qty } };
}

const retailLevel = ({ price, totalQuantity }: BookLevel): RetailLevel => ({ price, qty: totalQuantity });

/** The book users trade against, made from a market's depth book. */
export function projectRetailFromContract(input: {
  buy: BookSide;
  indicative?: MarkPair | null;
  dbMark?: MarkPair | null;
}): RetailBook {
  const yesLevels = input.buy.bids.map(retailLevel);
  const noLevels = input.buy.asks.map(retailLevel);
  const [yes] = yesLevels;
  const [no] = noLevels;
  const spread = yes && no ? Number(yes.price) + Number(no.price) - COMPLEMENT_SUM : Number.NaN;
  return {
    yesLevels,
    noLevels,
    indicative: applyMarkPolicy({ dbMark: input.dbMark ?? null, bookIndicative: input.indicative ?? null }),
    spreadInr: Number.isFinite(spread) ? round2(spread) : null,
    tick: { ...DEPTH_BOOK_TICK },
    bestExecutable: bestExecutable(yes, no),
  };
}

export function projectRetailFromSnapshot(book: OpinionBookSnapshot, mark?: MarkPair | null): RetailBook {
  return projectRetailFromContract({ buy: book.buy, indicative: book.indicative, dbMark: mark });
}

/** Shares that rest at a price of the half-rupee ladder. */
export function retailQtyAtPrice(book: RetailBook, side: TradeSide, price: number): number {
  const key = roundTick(price).toFixed(2);
  const levels = side === 'yes' ? book.yesLevels : book.noLevels;
  return levels.find((level) => level.price === key)?.qty ?? 0;
}
