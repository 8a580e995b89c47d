/** Readers of the records that several answers hold: amounts, outcomes, the book that users trade against. */
import {
  isRecord,
  pick,
  readAmount,
  readAmountOrNull,
  readList,
  readOneOf,
  readRecord,
  readText,
  readTextOrNull,
  type UnknownRecord,
} from '@/core/read';
import { emptyRetailBook } from '@/market/retailBook';
import type {
  BookDisplay,
  BookDisplayRow,
  BookDisplaySide,
  ExecutableLevel,
  MarkPair,
  OutcomeRow,
  RetailBook,
  RetailLevel,
  ServerAmount,
  TradeSide,
} from '@/market/types';

/** An amount as it was written: its kind and its digits may matter. Null for anything else, also for a blank text. */
export function readServerAmount(value: unknown): ServerAmount | null {
  // Tests for finite, not for truthy, so 0 stays an amount while NaN and Infinity become null.
  if (typeof value === 'number') return Number.isFinite(value) ? value : null;
  // The trimmed text serves the test only; what is returned still has its blanks. Whether the text
  // is a number is not checked here.
  return typeof value === 'string' && value.trim() !== '' ? value : null;
}

/**
 * `isWinner` has three states: anything but a real boolean, such as 1 or 'true', gives null, which
 * keeps "not told" apart from "lost".
 */
export function coerceOutcomeRow(row: UnknownRecord): OutcomeRow {
  return {
    id: readServerAmount(row.id),
    outcomeKey: readTextOrNull(pick(row, 'outcomeKey', 'outcome_key')),
    outcomeLabel: readTextOrNull(pick(row, 'outcomeLabel', 'outcome_label')),
    realtimePrice: readServerAmount(pick(row, 'realtimePrice', 'realtime_price')),
    imageUrl: readTextOrNull(pick(row, 'imageUrl', 'image_url')),
    isWinner: typeof row.isWinner === 'boolean' ? row.isWinner : null,
    settlementPayout: readServerAmount(row.settlementPayout),
  };
}

/**
 * One side is enough: `{ yes: '6.00' }` gives '6.00' and an empty text for NO. Only when both are
 * empty is there no pair.
 */
function coerceMarkPair(value: unknown): MarkPair | null {
  const { yes, no } = readRecord(value);
  const pair = { yes: readText(yes), no: readText(no) };
  return pair.yes || pair.no ? pair : null;
}

/**
 * A missing price becomes an empty text, the mark by which `coercePriced` finds the levels to
 * leave out.
 */
const coerceLevel = (row: UnknownRecord): RetailLevel => ({
  price: readText(row.price),
  qty: readAmount(row.qty),
  source: readTextOrNull(row.source) ?? undefined,
});

/**
 * Only the price falls back on `none`. A missing quantity reads as 0, so a price taken from there
 * never comes with shares on offer.
 */
const coerceExecutable = (value: unknown, none: ExecutableLevel): ExecutableLevel => {
  const { price, qty } = readRecord(value);
  return { price: readServerAmount(price) ?? none.price, qty: readAmount(qty) };
};

const coerceDisplayRow = (row: UnknownRecord): BookDisplayRow => ({
  ...coerceLevel(row),
  kind: readOneOf(row.kind, ['bid', 'ask'] as const, undefined),
  route: readTextOrNull(row.route) ?? undefined,
});

/** A level without a price would show as free shares. */
const coercePriced =
  <Row extends { price: string }>(coerce: (row: UnknownRecord) => Row) =>
  (row: UnknownRecord): Row | null => {
    // `readList` leaves out the rows for which it gets null. Only an empty text counts as no
    // price; '0' would stay.
    const level = coerce(row);
    return level.price === '' ? null : level;
  };

/**
 * The key comes from the caller, not from the value. A side that was not sent still comes out
 * whole: empty lists, null for `topBid` and `topAsk`, and a `bestBuy` with an empty price and
 * quantity 0. The three summary rows do not pass `coercePriced`, so a reader of them has to expect
 * an empty price.
 */
function coerceDisplaySide(value: unknown, outcomeKey: TradeSide): BookDisplaySide {
  const side = readRecord(value);
  const { bestBuy, topBid, topAsk } = readRecord(side.summary);
  const { price, qty, route } = coerceDisplayRow(readRecord(bestBuy));
  return {
    outcomeKey,
    mark: readTextOrNull(side.mark),
    summary: {
      bestBuy: { price, qty, route },
      topBid: isRecord(topBid) ? coerceDisplayRow(topBid) : null,
      topAsk: isRecord(topAsk) ? coerceDisplayRow(topAsk) : null,
    },
    bids: readList(side.bids, coercePriced(coerceDisplayRow)),
    asks: readList(side.asks, coercePriced(coerceDisplayRow)),
  };
}

/**
 * Null only when there is no display at all; if just one side was sent, the other is filled in as
 * an empty one.
 */
export function coerceBookDisplay(value: unknown): BookDisplay | null {
  if (!isRecord(value)) return null;
  return {
    mintSpreadInr: readAmountOrNull(value.mintSpreadInr),
    yes: coerceDisplaySide(value.yes, 'yes'),
    no: coerceDisplaySide(value.no, 'no'),
  };
}

/** Null for a value that is no book. */
export function coerceRetailBook(value: unknown): RetailBook | null {
  // One of these three keys is what makes a record a book. `{ yesLevels: [] }` gives a book
  // without offers, whereas `{ ok: false }` gives null, on which `coerceRetailBookAnswer` bases
  // its `ok`.
  if (!isRecord(value) || !pick(value, 'indicative', 'yesLevels', 'bestExecutable')) return null;
  // Supplies the defaults. Each tick value falls back by itself, so a tick with only a `step`
  // keeps the default `min` and `max`.
  const none = emptyRetailBook();
  const best = readRecord(value.bestExecutable);
  const tick = readRecord(value.tick);
  const maxIndicativeSpread = readAmountOrNull(readRecord(value.spreadPolicy).maxIndicativeSpread);
  return {
    yesLevels: readList(value.yesLevels, coercePriced(coerceLevel)),
    noLevels: readList(value.noLevels, coercePriced(coerceLevel)),
    indicative: coerceMarkPair(value.indicative),
    spreadInr: readAmountOrNull(value.spreadInr),
    tick: {
      min: readAmountOrNull(tick.min) ?? none.tick.min,
      max: readAmountOrNull(tick.max) ?? none.tick.max,
      step: readAmountOrNull(tick.step) ?? none.tick.step,
    },
    bestExecutable: {
      buyYes: coerceExecutable(best.buyYes, none.bestExecutable.buyYes),
      buyNo: coerceExecutable(best.buyNo, none.bestExecutable.buyNo),
    },
    display: coerceBookDisplay(value.display),
    spreadPolicy: maxIndicativeSpread === null ? null : { maxIndicativeSpread },
  };
}
