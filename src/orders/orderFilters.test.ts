/*
 * Checks which of six sample orders each filter shows, first while their market is open and then
 * once it is closed, and how many the chips count. The remaining tables feed single values to the
 * helpers that judge a cancellation, an order's return, the digits of an average price and the
 * reason of a void. The rows are built once and shared, which works because the filters return new
 * arrays and leave them as they are.
 */
import { anOrder } from '../../sandbox/samples/trading';
import {
  countOrdersByFilter,
  exactOrderReturn,
  filterClosedMarketOrders,
  filterOpenMarketOrders,
  hasHiddenAveragePrecision,
  isUserManualCancelled,
  type OrderFilterId,
  voidReasonForDisplay,
} from './orderFilters';

/**
 * The keys become the order ids, and the expected lists keep their sequence because filtering
 * does. takenBack and takenBackInPart differ only in the two matched shares.
 */
const ORDERS = {
  waits: { status: 1, hasStopLoss: true },
  inPart: { status: 2, matchedShares: 3 },
  filled: { status: 3, matchedShares: 10, hasBookProfit: true },
  takenBack: { status: 4, hasBookProfit: true },
  takenBackInPart: { status: 4, matchedShares: 2, hasBookProfit: true },
  runOut: { status: 5, cancelReason: 'market_closed' },
};
const rows = Object.entries(ORDERS).map(([orderId, fields]) => anOrder({ orderId, ...fields }));

// The first list is for an open market, the second for a closed one. takenBack carries
// hasBookProfit but appears under bookProfit in neither: it is cancelled and has no share to
// guard.
test.each<[OrderFilterId, string[], string[]]>([
  ['all', Object.keys(ORDERS), ['inPart', 'filled', 'takenBack', 'takenBackInPart']],
  ['matched', ['inPart', 'filled', 'takenBackInPart'], []],
  ['unmatched', ['waits', 'inPart'], ['inPart', 'filled', 'takenBackInPart']],
  ['cancelled', ['takenBack', 'takenBackInPart', 'runOut'], ['takenBack']],
  ['bookProfit', ['filled', 'takenBackInPart'], ['filled', 'takenBackInPart']],
  ['stopLoss', ['waits'], []],
])('"%s" shows the right orders', (filter, inTrading, afterwards) => {
  const ids = (filterOrders: typeof filterOpenMarketOrders) =>
    filterOrders(rows, filter).map(({ orderId }) => orderId);
  expect([ids(filterOpenMarketOrders), ids(filterClosedMarketOrders)]).toEqual([inTrading, afterwards]);
});

test('chips count their rows, and filters without a chip none', () => {
  expect(countOrdersByFilter(rows, ['all', 'cancelled'], filterOpenMarketOrders)).toEqual({
    all: 6,
    matched: 0,
    unmatched: 0,
    cancelled: 3,
    bookProfit: 0,
    stopLoss: 0,
  });
});

// A cancelReason of user_cancelled decides before the status is looked at, so it turns status 5
// into true. Without it status 4 counts, unless the reason or the expiry type names the market or
// time.
test.each([
  [{ status: 4 }, true],
  [{ status: 4, expiryType: 'market_close' }, false],
  [{ status: 4, cancelReason: 'expired_gtc' }, false],
  [{ status: 5 }, false],
  [{ status: 5, cancelReason: 'user_cancelled' }, true],
  [{ status: 3 }, false],
])('%j is the user’s own cancellation: %s', (fields, isOwn) => {
  expect(isUserManualCancelled(anOrder(fields))).toBe(isOwn);
});

// A buy takes the first readable figure: "soon" reads as null, so 3.5 from realizedPnl is next.
test.each([
  ['a sale has its own field alone', { tradeType: 2, settlementPnl: '4' }, null],
  ['a loss', { tradeType: 2, realizedGrossPnl: '-2.5' }, -2.5],
  ['a buy that was settled', { settlementPnl: '38.00', realizedPnl: '1' }, 38],
  ['a buy with an unreadable figure', { settlementPnl: 'soon', realizedPnl: '3.5' }, 3.5],
  ['a buy still held, whatever it may be worth', { unrealizedPnl: '9' }, null],
])('returns of %s', (_case, fields, rupees) => {
  expect(exactOrderReturn(anOrder(fields))).toBe(rupees);
});

// Of "5.2501" the digits after the first two are "01", which holds a non-zero; "5.2500" leaves
// "00". A number is refused before any digits are looked at.
test.each([
  [' 5.2501 ', true],
  ['5.2500', false],
  ['5', false],
  [5.2501, false],
  [null, false],
])('average %j has more digits than are shown: %s', (price, isHidden) => {
  expect(hasHiddenAveragePrecision(price)).toBe(isHidden);
});

// Only lower-case words joined by underscores count as a code, so the single word "abandoned" is
// passed on.
test.each([
  ['match_abandoned', null],
  ['  ', null],
  ['abandoned', 'abandoned'],
  [' Match abandoned due to rain ', 'Match abandoned due to rain'],
])('void reason %j is told as %j', (reason, text) => {
  expect(voidReasonForDisplay(reason)).toBe(text);
});
