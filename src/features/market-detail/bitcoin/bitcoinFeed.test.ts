/*
 * Checks the pure functions between the exchange's JSON and the figures on screen: reading a
 * ticker, choosing a bar length, reading a history, finding the target in a title and writing
 * dollars. No socket is involved; messages are plain objects built in the test.
 */
import {
  bitcoinHistoryFromMessage,
  bitcoinHistoryRequest,
  bitcoinTargetFromTitle,
  bitcoinTickerFromMessage,
  formatDollars,
  NO_BITCOIN_HISTORY,
} from './bitcoinFeed';

/**
 * Builds a valid ticker message by default, so each case below spoils just one thing.
 */
const tick = (last_price: unknown, channel = 'ticker.BTC-PERPETUAL.100ms') => ({
  method: 'subscription',
  params: { channel, data: { last_price } },
});

test('a price is measured from the given one, the first from itself', () => {
  expect(bitcoinTickerFromMessage(tick(60_000), 50_000)).toMatchObject({ delta: 10_000, changePct: 20 });
  expect(bitcoinTickerFromMessage(tick(60_000))).toMatchObject({
    sessionOpen: 60_000,
    delta: 0,
    changePct: 0,
  });
  // Dividing by an opening price of 0 would give Infinity; the percentage is held at 0 instead.
  expect(bitcoinTickerFromMessage(tick(5), 0)?.changePct).toBe(0);
});

test.each([
  ['a price as text', tick('60000')],
  ['none', tick(undefined)],
  ['another instrument', tick(3000, 'ticker.ETH-PERPETUAL.100ms')],
  ['the reply to the subscription', { id: 1, result: ['ticker.BTC-PERPETUAL.100ms'] }],
  ['no object', null],
])('no price: %s', (_case, message) => expect(bitcoinTickerFromMessage(message)).toBeNull());

// 168 and 24 hours lie exactly on a limit. The limits are compared with `>`, so both still get the
// finer bar.
test.each([
  [31 * 24, '1D'],
  [10 * 24, '60'],
  [168, '5'],
  [24, '1'],
])('the bars of %d hours', (hours, resolution) => {
  // Starting at 0 makes the end timestamp equal to the span.
  const { params } = JSON.parse(bitcoinHistoryRequest(0, hours * 3_600_000));
  expect(params).toMatchObject({ resolution, end_timestamp: hours * 3_600_000 });
});

test('the history begins and ends with its bars; an error ends the wait, another answer does not', () => {
  // Five ticks against three closes show that the times come from the ticks alone and that the
  // lengths needn't match.
  const result = { ticks: [10, 20, 30, 40, 50], close: [1, 2, 3] };
  const history = { loading: false, points: [1, 2, 3], startMs: 10, endMs: 50 };
  expect(bitcoinHistoryFromMessage({ id: 1, result })).toEqual(history);
  expect(bitcoinHistoryFromMessage({ id: 1, error: { code: -1 } })).toBe(NO_BITCOIN_HISTORY);
  expect(bitcoinHistoryFromMessage({ id: 1, result: { ticks: [1], close: [] } })).toBe(NO_BITCOIN_HISTORY);
  expect(bitcoinHistoryFromMessage({ id: 2, result })).toBeNull();
});

// "6:30" comes before the price in the second title and must not be taken for it; the third has a
// comma but no digit after "priced at".
test.each([
  ['Will Bitcoin be priced at 60,000.5 or above at 5 PM?', 60_000.5],
  ['At 6:30 pm, will Bitcoin be priced at 96500 or above?', 96_500],
  ['Will Bitcoin be priced at , or above?', undefined],
  ['Will Bitcoin rise today?', undefined],
])('the price asked about in "%s"', (title, target) => expect(bitcoinTargetFromTitle(title)).toBe(target));

// Rounding comes before grouping, so 999.6 first becomes 1000 and then gets its comma.
test('dollars in groups', () => {
  const written = [formatDollars(60_000.5, 2), formatDollars(1_234_567.25, 1), formatDollars(999.6, 0)];
  expect(written).toEqual(['60,000.50', '1,234,567.3', '1,000']);
});
