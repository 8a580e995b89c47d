/*
 * Runs the snapshot parser over a table of damaged or loosely typed frames. The fields of a row
 * are spread over one valid frame, and the outcome is either null or an object that contains the
 * expected fields.
 */
import { parseMarketLiveSnapshot } from './marketClient';

/**
 * Without a usable v, marketNo, seq or book the parser returns null, so the base frame has them
 * all and a row spoils only what it tests.
 */
const frame = { v: 1, marketNo: '101', seq: 5, ts: 9, book: { buy: { bids: [], asks: [] } } };

test.each<[string, object, object | null]>([
  ['figures as texts', { v: '1', seq: '17', ts: '8' }, { v: 1, seq: 17, ts: 8 }],
  ['another version', { v: 2 }, null],
  ['no number', { seq: 'next' }, null],
  ['no market', { marketNo: undefined }, null],
  ['no book', { book: null }, null],
  ['a status with spaces', { status: ' open ' }, { status: 'open' }],
  ['a blank status', { status: ' ' }, { status: undefined }],
  ['"empty" as a text', { empty: 'true' }, { empty: false }],
  [
    'broken parts',
    { trades: [null, { tradeId: 7 }], quote: 'x', lastPrice: [], retail: { yesLevels: 5 }, retailDisplay: 1 },
    {
      trades: [{ tradeId: '7', matchedShares: 0 }],
      quote: null,
      lastPrice: null,
      retail: { yesLevels: [], noLevels: [] },
      retailDisplay: undefined,
    },
  ],
])('a snapshot with %s', (_case, fields, expected) => {
  const snapshot = parseMarketLiveSnapshot({ ...frame, ...fields });
  if (expected) expect(snapshot).toMatchObject(expected);
  else expect(snapshot).toBeNull();
});
