/*
 * Builds sample frames for the user, catalog and market channels. They share one head and the
 * market 101, and the market frame reuses the sample retail book. Overrides replace whole
 * top-level fields; nested objects are not merged.
 */
import type { catalogMark, marketSnapshot } from '../wire/books';
import { RETAIL_BOOK } from './markets';

/**
 * Taken from the return types of the server's functions, so a change of shape there shows up here
 * when types are checked.
 */
type Mark = ReturnType<typeof catalogMark> & { v: 1; seq: number; ts: number };
type Snapshot = ReturnType<typeof marketSnapshot>;
interface UserFrame {
  v: 1;
  seq: number;
  ts: number;
  userId: number;
  eventType: string;
  payload: Record<string, unknown>;
  marketTitle?: string;
  notificationAction?: 'partial_started' | 'fully_filled' | 'none';
  unreadFlag?: true;
}

/**
 * Months count from 0, so this is 7 January 2028, 14:30 UTC, in milliseconds.
 */
const head = { v: 1 as const, seq: 1, ts: Date.UTC(2028, 0, 7, 14, 30) };

/** The `data` of a frame of the user channel: an order was placed. */
export const aUserFrame = (fields: Partial<UserFrame> = {}): UserFrame => ({
  ...head,
  userId: 1021,
  eventType: 'ORDER_PLACED',
  payload: { orderId: 'o-1', marketNo: '101' },
  marketTitle: 'Will Mumbai Indians win the match?',
  ...fields,
});

/** The `data` of a tick of the catalog channel. */
export const aCatalogTick = (fields: Partial<Mark> = {}): Mark => ({
  ...head,
  marketNo: '101',
  yesRealtimePrice: '6.20',
  noRealtimePrice: '3.80',
  buyYesPrice: '6.25',
  buyNoPrice: '3.85',
  status: 'open',
  tradeVolume: '836000.00',
  tradeTotal: 1240,
  ...fields,
});

/** The `data` of a frame of the market channel. */
export const aMarketSnapshot = (fields: Partial<Snapshot> = {}): Snapshot => {
  // The frame carries display apart from the rest of the book, as retailDisplay.
  const { display, ...retail } = RETAIL_BOOK;
  const marks = { yes: '6.20', no: '3.80' };
  const level = (price: string) => ({ price, totalQuantity: 100 });
  // The NO bid of 3.75 is an offer of YES at 10 - 3.75 = 6.25, the ask in the unified book. tsUnix
  // is in seconds, hence the division.
  return {
    ...head,
    marketNo: '101',
    book: {
      marketNo: '101',
      seq: head.seq,
      ts: head.ts,
      buy: { bids: [level('6.15')], asks: [level('3.75')] },
      sell: { bids: [], asks: [] },
      unified: { bids: [level('6.15')], asks: [level('6.25')] },
      indicative: marks,
      matchEngineSeq: '1',
    },
    quote: marks,
    lastPrice: { ...marks, tsUnix: head.ts / 1000 },
    trades: [
      {
        tradeId: 't-1',
        yesPrice: '6.20',
        noPrice: '3.80',
        matchedShares: 40,
        createdAt: head.ts,
        kind: 'create',
      },
    ],
    tradeTotal: 1240,
    tradeVolume: '836000.00',
    status: 'open',
    retail,
    retailDisplay: display,
    empty: false,
    ...fields,
  };
};
