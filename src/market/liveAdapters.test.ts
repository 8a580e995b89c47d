/*
 * Checks the way from a live snapshot or a served trade to what screens show: market detail,
 * books, trades, chart points and price pairs. Besides the values, many cases compare by identity
 * with `toBe`, since an unchanged detail has to come back as the same object. The rest covers
 * input that can't be read, such as missing prices, times that are none and prices beyond the face
 * value.
 */
import { parseOpinionBookSnapshot } from './bookSnapshot';
import {
  displayTradeFromApi,
  displayTradeFromLive,
  formatTradeLegs,
  marketLiveLastPriceToHistoryRow,
  marketLiveToContractBook,
  marketLiveToDetailPatch,
  marketLiveToRetailBook,
  marketLiveToTrades,
  pricesFromLastPrice,
} from './liveAdapters';
import { emptyRetailBook } from './retailBook';
import type { MarketDetailPayload, MarketLiveSnapshot, MarketTradeRow } from './types';

const bids = [{ price: '6.00', totalQuantity: 40 }];

function aSnapshot(fields: Partial<MarketLiveSnapshot> = {}): MarketLiveSnapshot {
  // The depth book comes from the real parser, so the adapters get the form they meet in use. The
  // check below also narrows the type, as the parser may return nothing.
  const book = parseOpinionBookSnapshot({ marketNo: 'M1', ts: 1, buy: { bids }, sell: {} });
  if (!book) throw new Error('no book');
  const rest = { quote: null, trades: [], lastPrice: null, empty: false };
  return { v: 1, marketNo: 'M1', seq: 1, ts: Date.parse('2026-03-05T12:00:00Z'), book, ...rest, ...fields };
}

const live = (yes: string | null, no: string | null, status: string | null = null) => ({
  snapshot: { lastYes: yes, lastNo: no, status },
});

// A lower rank is late news and is ignored, equal ranks replace each other, and a status without a
// rank is taken as told. Without a held status the live one is not adopted.
test.each([
  ['closed', 'open', 'closed'],
  ['open', 'suspended', 'suspended'],
  ['suspended', 'open', 'open'],
  ['settled', 'voided', 'voided'],
  ['open', 'under_review', 'under_review'],
  [undefined, 'open', undefined],
])('a detail that is %p hears %p and is %p', (held, told, status) => {
  expect(marketLiveToDetailPatch(live(null, null, told), { status: held }).status).toBe(status);
});

test('live prices reach the detail and its outcomes', () => {
  const draw = { outcomeKey: 'draw', realtimePrice: '1' };
  const detail: MarketDetailPayload = {
    noRealtimePrice: '3.5',
    outcomes: [{ outcomeKey: 'YES', realtimePrice: '5' }, { outcomeKey: 'no' }, draw],
  };
  // Only YES is told, so NO keeps the 3.5 of the detail and hands it to the outcome that had no
  // price yet. The draw belongs to neither side and stays as it is.
  const patched = marketLiveToDetailPatch(live('6.5', null), detail);
  expect(patched).toMatchObject({ yesRealtimePrice: '6.5', noRealtimePrice: '3.5' });
  expect(patched.outcomes?.map(({ realtimePrice }) => realtimePrice)).toEqual(['6.5', '3.5', '1']);
  expect(detail.outcomes?.[0]?.realtimePrice).toBe('5');
  // Hearing the same again gives back the same object, not an equal copy.
  expect(marketLiveToDetailPatch(live('6.5', null), patched)).toBe(patched);
});

test('a detail without outcomes takes prices; unreadable ones and no detail change nothing', () => {
  const detail = { marketNo: 'M1' };
  expect(marketLiveToDetailPatch(live('6.5', '3.5'), detail)).toMatchObject({
    yesRealtimePrice: '6.5',
    outcomes: [],
  });
  // One unreadable side holds back both prices, even though 6.5 could be read.
  expect(marketLiveToDetailPatch(live('6.5', 'x'), detail)).toBe(detail);
  // The number 0 stands for silence, while the text "0" further down is a real price.
  const silent = { tick: { yesRealtimePrice: 0, noRealtimePrice: 0 } };
  expect(marketLiveToDetailPatch(silent, detail)).toBe(detail);
  expect(marketLiveToDetailPatch(live('0', '10'), detail)).toMatchObject({ yesRealtimePrice: '0' });
  expect(marketLiveToDetailPatch(live('6.5', '3.5'), null)).toBeNull();
});

test('a snapshot gives its own retail book, else one around the given mark', () => {
  const retail = emptyRetailBook();
  expect(marketLiveToRetailBook(aSnapshot({ retail }), { yes: '6' })).toBe(retail);
  // The mark loses its outer spaces, and the missing NO mark becomes an empty text.
  const made = marketLiveToRetailBook(aSnapshot(), { yes: ' 6.2 ' });
  expect([made.yesLevels, made.indicative]).toEqual([[{ price: '6.00', qty: 40 }], { yes: '6.2', no: '' }]);
  expect(marketLiveToContractBook(aSnapshot()).buy.bids).toEqual([{ price: 6, qty: 40 }]);
});

const served: MarketTradeRow = {
  tradeId: 't1',
  marketNo: 'M1',
  matchedPrice: '6.25',
  matchedShares: '4',
  totalAmount: '25.00',
  createdAt: '2026-03-05T12:00:00Z',
};

// The price belongs to the taker's side: 6.25 taken as NO leaves 10 - 6.25 = 3.75 for YES. At 11
// the other side stops at 0 instead of going below, and a price that can't be read is shown as it
// came.
test.each([
  ['taken as NO', { takerSide: 'no' as const }, '3.75', '6.25'],
  ['taken as YES', { takerSide: 'yes' as const }, '6.25', '3.75'],
  ['above the face value', { matchedPrice: '11' }, '11.00', '0.00'],
  ['without a price', { matchedPrice: 'n/a' }, 'n/a', '—'],
  ['with an empty price', { matchedPrice: '' }, '', '—'],
])('a served trade %s', (_case, fields, yesPrice, noPrice) => {
  expect(displayTradeFromApi({ ...served, ...fields })).toMatchObject({ yesPrice, noPrice });
});

test('a trade keeps its kind only when it is a known one', () => {
  const kinds = ['create', 'swap', null].map((kind) => displayTradeFromApi({ ...served, kind }).kind);
  expect(kinds).toEqual(['create', undefined, undefined]);
  expect(formatTradeLegs(displayTradeFromApi(served))).toBe('₹ 6.25 · ₹ 3.75');
});

test('a live trade without a valid time takes that of its snapshot', () => {
  const trade = { tradeId: 't1', yesPrice: '2.5', noPrice: '7.5', matchedShares: 40 };
  // Milliseconds and ISO text are both taken; the last two entries are no times and get the
  // snapshot's noon.
  const times = [Date.parse('2026-03-05T11:59:00Z'), '2026-03-05T11:58:00.000Z', 'yesterday', Number.NaN];
  const trades = marketLiveToTrades(
    aSnapshot({ trades: times.map((createdAt) => ({ ...trade, createdAt })) }),
  );
  expect(trades.map(({ createdAt }) => createdAt)).toEqual([
    '2026-03-05T11:59:00.000Z',
    '2026-03-05T11:58:00.000Z',
    '2026-03-05T12:00:00.000Z',
    '2026-03-05T12:00:00.000Z',
  ]);
  // 0 is a valid time, so no fallback is needed; the total is 2.5 * 40.
  expect(displayTradeFromLive({ ...trade, createdAt: 0 }, 'M1')).toMatchObject({
    totalAmount: '100.00',
    matchedShares: '40',
  });
});

test('the last price is a chart point when it has a price and a time', () => {
  const pointOf = (yes: string, tsUnix: number) =>
    marketLiveLastPriceToHistoryRow(aSnapshot({ lastPrice: { yes, no: '3.50', tsUnix } }));
  // The time counts seconds, and the chance is 6.50 of a face value of 10.
  expect(pointOf('6.50', 1_772_712_000)).toMatchObject({
    id: 'live-1772712000',
    chance: 0.65,
    price: '6.50',
    createdAt: '2026-03-05T12:00:00.000Z',
  });
  // The last one is a finite number, but as milliseconds it lies beyond what a `Date` can hold.
  expect([pointOf('', 1), pointOf('6.50', Number.NaN), pointOf('6.50', 1e20)]).toEqual([null, null, null]);
  expect(marketLiveLastPriceToHistoryRow(aSnapshot())).toBeNull();
});

test('live prices show one decimal, and only in pairs', () => {
  // Each side is rounded on its own, 64.5 to 65 and 35.5 to 36 tenths, so the shown pair can add
  // up to 10.1.
  expect(pricesFromLastPrice({ yes: '6.45', no: '3.55' })).toEqual({ yes: 6.5, no: 3.6 });
  expect(pricesFromLastPrice({ yes: '6.45', no: '' })).toBeNull();
  expect(pricesFromLastPrice(null)).toBeNull();
});
