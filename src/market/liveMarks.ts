import type { LiveState } from '@/core/store/live';

import type { LiveMarkSnapshot, MarketLiveSnapshot } from './types';

/** What values a holding, without the book. */
export type LiveMark = Pick<MarketLiveSnapshot, 'lastPrice' | 'quote'>;

type LiveMarks = readonly (LiveMark | undefined)[];

const NONE: LiveMarks = [];

/** For a selector of the live store, with `liveMarksEqual`: one mark, or nothing, for each market. */
export function selectLiveMarks({ realtime }: LiveState, marketNos: readonly string[]): LiveMarks {
  if (marketNos.length === 0) return NONE;
  return marketNos.map((marketNo) => {
    const snapshot = realtime.marketSnapshots[marketNo];
    return snapshot && { lastPrice: snapshot.lastPrice, quote: snapshot.quote };
  });
}

/** By identity: the store keeps the objects of prices that stay. */
export function liveMarksEqual(a: LiveMarks, b: LiveMarks): boolean {
  if (a === b) return true;
  return (
    a.length === b.length &&
    a.every((mark, at) => mark?.lastPrice === b[at]?.lastPrice && mark?.quote === b[at]?.quote)
  );
}

export function liveMarkToSnapshot(
  marketNo: string,
  mark: LiveMark | undefined,
): LiveMarkSnapshot | undefined {
  return mark && { marketNo, lastPrice: mark.lastPrice, quote: mark.quote, empty: true };
}
