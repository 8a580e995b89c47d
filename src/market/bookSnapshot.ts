import { isRecord, pick } from '@/core/read';

import type { BookLevel, BookSide, OpinionBookSnapshot } from './types';

/** The depth book in a frame of the market channel: what is broken in it is dropped, nothing is sorted or merged. */

const isText = (value: unknown) => typeof value === 'string';
const numberOf = (value: unknown) => (typeof value === 'number' ? value : Number(value));

function parseLevels(levels: unknown): BookLevel[] {
  if (!Array.isArray(levels)) return [];
  const parsed: BookLevel[] = [];
  for (const level of levels as unknown[]) {
    if (!isRecord(level)) continue;
    const price = typeof level.price === 'number' ? String(level.price) : level.price;
    const totalQuantity = numberOf(pick(level, 'totalQuantity', 'total_quantity', 'qty'));
    const holdsShares = totalQuantity > 0 && Number.isFinite(totalQuantity);
    if (isText(price) && price && holdsShares) parsed.push({ price, totalQuantity });
  }
  return parsed;
}

export function parseOpinionBookSide(side: unknown): BookSide {
  const { bids, asks } = isRecord(side) ? side : {};
  return { bids: parseLevels(bids), asks: parseLevels(asks) };
}

/** Null for a book without any side or market number, and for the flat form that lists its levels in one row. */
export function parseOpinionBookSnapshot(book: unknown, fallbackMarketNo = ''): OpinionBookSnapshot | null {
  if (!isRecord(book) || Array.isArray(book.levels)) return null;
  if (!pick(book, 'buy', 'sell', 'unified')) return null;
  const marketNo = [book.marketNo, book.market_no, fallbackMarketNo].find(isText);
  if (!marketNo) return null;

  const seq = numberOf(book.seq);
  const sentAt = Number(book.ts);
  const snapshot: OpinionBookSnapshot = {
    marketNo,
    seq: Number.isFinite(seq) ? seq : 0,
    ts: typeof book.ts === 'number' || sentAt > 0 ? sentAt : Date.now(),
    buy: parseOpinionBookSide(book.buy),
    sell: parseOpinionBookSide(book.sell),
    unified: parseOpinionBookSide(book.unified),
    matchEngineSeq: isText(book.matchEngineSeq) ? book.matchEngineSeq : null,
  };
  const { indicative } = book;
  if (isRecord(indicative) && isText(indicative.yes) && isText(indicative.no)) {
    snapshot.indicative = { yes: indicative.yes, no: indicative.no };
  }
  return snapshot;
}
