/*
 * Holds the mappers to tables of server values and the display markets they must give. The clock
 * stands still at one instant during each test, so closing times can be written as minutes from
 * now and still hit the limits exactly. Most tests map a single row and look at a few fields; one
 * sends the same row down two routes, directly and through an event summary, and expects the same
 * market from both. A property test adds random prices to the hand-picked ones.
 */
import fc from 'fast-check';

import {
  formatEventType,
  formatEventWhen,
  getMatchupTeams,
  mapActiveMarketRow,
  mapActiveMarketRowToEventSummary,
  mapEventMarketSummary,
  mapEventStatus,
  mapMarketDetailPayload,
  matchupTeamsFromEventMetadata,
} from './mappers';

const NOW_MS = Date.parse('2026-03-05T12:00:00Z');
const MINUTE_MS = 60_000;
/**
 * Takes fractions and negative numbers too: -1 / 60 is one second ago.
 */
const later = (minutes: number) => new Date(NOW_MS + minutes * MINUTE_MS).toISOString();

// The mappers read the clock themselves, so without a frozen one the case of exactly 5 minutes
// could drift over its limit while the test runs.
beforeEach(() => jest.useFakeTimers({ now: NOW_MS }));
afterEach(() => jest.useRealTimers());

// The rows follow the order of the checks. A final word beats the clock, so "CLOSED" with 2
// minutes left stays closed, while "open" and "live" give way to it. The window includes its far
// end: 5 minutes is closing, 6 is open, and a time already past is open again. "closed_early" and
// "void" match no rule and keep their own text as label.
test.each([
  ['Settled_Final', 2, 'settled', 'common.settled'],
  ['CLOSED', 2, 'closed', 'common.closed'],
  ['closed_early', null, 'new', 'closed_early'],
  ['suspended', 2, 'suspended', 'common.suspended'],
  ['void', null, 'new', 'void'],
  ['4', 2, 'voided', 'Canceled'],
  ['Cancelled', null, 'voided', 'Canceled'],
  ['voided', null, 'voided', 'Voided'],
  ['open', 4, 'closing', 'common.closingSoon'],
  ['open', 5, 'closing', 'common.closingSoon'],
  ['open', 6, 'open', 'common.open'],
  ['open', -1, 'open', 'common.open'],
  ['live', 2, 'closing', 'common.closingSoon'],
  ['upcoming', 2, 'closing', 'common.closingSoon'],
  ['hot_pick', null, 'hot', 'common.hot'],
  [undefined, null, 'new', ''],
])('a market that is %p and closes in %p minutes', (status, minutes, kind, label) => {
  // "soon" is no date, so the time left is NaN and the row is judged by its text alone.
  const market = mapActiveMarketRow({ status, closesAt: minutes === null ? 'soon' : later(minutes) });
  // The server's text must come through with its letters unchanged, and a missing one as an empty
  // text.
  expect([market.status, market.statusLabel, market.apiStatus]).toEqual([kind, label, status ?? '']);
});

// Events have fewer marks than markets: "voided" falls back to new here, and "closing_soon" is
// believed without a closing time.
test.each([
  ['Scheduled', 'new'],
  ['voided', 'new'],
  ['closing_soon', 'closing'],
  ['LIVE', 'live'],
  ['resolved', 'settled'],
  ['suspended', 'suspended'],
  [undefined, 'new'],
])('an event that is %p is marked %s', (status, kind) => {
  expect(mapEventStatus(status)).toBe(kind);
});

// Prices are rupees out of 10, so 6.5 is a chance of 65. The chance is rounded to a whole number,
// 65.5 to 66, while the prices keep their paise. Values outside 0 to 10 are cut to the nearer end,
// and a text that is no number counts as even odds. A price of 0 is a real price and must not fall
// into that default.
test.each([
  ['6.5', [65, 6.5, 3.5]],
  ['6.55', [66, 6.55, 3.45]],
  [0, [0, 0, 10]],
  ['12', [100, 10, 0]],
  ['-1', [0, 0, 10]],
  ['', [50, 5, 5]],
  ['abc', [50, 5, 5]],
  [undefined, [50, 5, 5]],
])('a YES price of %p', (yesRealtimePrice, marks) => {
  const { yes, yesPrice, noPrice } = mapActiveMarketRow({ yesRealtimePrice });
  expect([yes, yesPrice, noPrice]).toEqual(marks);
});

// fc.double also yields NaN, infinities and huge values; the second source stays within 0 to 10
// with four decimals, where rounding to paise matters.
test('the marks of both sides add up to 10 rupees, whatever the server sends', () => {
  fc.assert(
    fc.property(
      fc.oneof(
        fc.double(),
        fc.integer({ min: 0, max: 100_000 }).map((n) => n / 10_000),
      ),
      (price) => {
        const { yesPrice, noPrice } = mapActiveMarketRow({ yesRealtimePrice: String(price) });
        // Compared in whole paise, because the sum of two decimal fractions can miss 10 by a tiny
        // error: 655 + 345 is exactly 1000.
        expect(Math.round(yesPrice * 100) + Math.round(noPrice * 100)).toBe(1000);
      },
    ),
  );
});

// Seconds are not counted, so half a minute reads as zeros. From 24 hours on the form changes to
// days and hours, and one second past the close there is no countdown.
test.each([
  [90, '01:30:00'],
  [0.5, '00:00:00'],
  [24 * 60, '1d 0h'],
  [49 * 60, '2d 1h'],
  [-1 / 60, undefined],
])('a market that closes in %p minutes counts down from %p', (minutes, closesIn) => {
  expect(mapActiveMarketRow({ closesAt: later(minutes) }).closesIn).toBe(closesIn);
});

// The blank imageUrl must give way to the banner, "★" must leave no label at all, and the missing
// realtime price must become a chance of 50.
test('a row keeps its price, labels and figures on the way through an event', () => {
  const row = {
    marketNo: 'M1',
    title: 'Who wins?',
    status: 'open',
    eventNo: 'E1',
    eventType: 'ipl_2025',
    yesOutcomeLabel: 'India (W)',
    noOutcomeLabel: '★',
    buy_yes_price: '4.567',
    tradeAmount: '1500.50',
    tradeCount: 12,
    imageUrl: ' ',
    eventBannerUrl: ' banner.png ',
  };
  const event = { eventNo: 'E1', eventType: 'ipl_2025', bannerUrl: 'banner.png' };
  const direct = mapActiveMarketRow(row);
  // The summary takes its buy price from buyYesPrice alone, so the price is handed over under that
  // name.
  const summary = mapActiveMarketRowToEventSummary({ ...row, buyYesPrice: row.buy_yes_price });
  const throughEvent = mapEventMarketSummary(summary, event);
  for (const market of [direct, throughEvent]) {
    expect(market).toMatchObject({
      id: 'M1',
      eventNo: 'E1',
      category: 'Ipl 2025',
      tag: 'Ipl 2025',
      yes: 50,
      buyYesPrice: 4.57,
      buyNoPrice: undefined,
      tradeAmount: 1500.5,
      volume: '₹1.5K',
      trades: 12,
      yesOutcomeLabel: 'India',
      noOutcomeLabel: undefined,
      imageUrl: 'banner.png',
    });
  }
});

// Array.map also passes an index and the array. A second parameter on the mapper would receive 0
// and 1 here, so this guards its use as a bare callback.
test('rows map one by one through a list', () => {
  const rows = [{ closesAt: later(4) }, { closesAt: later(4) }].map(mapActiveMarketRow);
  expect(rows.map(({ status }) => status)).toEqual(['closing', 'closing']);
});

describe('teams', () => {
  const metadata = {
    homeTeamName: 'Mumbai Indians',
    homeTeamShortName: 'MI',
    homeTeamImageUrl: 'mi.png',
    awayTeamName: 'India',
    awayTeamShortName: 'IND',
    awayTeamImageUrl: 'ind.png',
  };

  // The title alone yields teams A and B without pictures, and the event has both pictures, so its
  // teams take over.
  test('with pictures of the event replace teams without', () => {
    const market = mapActiveMarketRow({ title: 'A vs B', eventMetadata: metadata });
    expect(market.teamA).toEqual({
      name: 'Mumbai Indians',
      short: 'MI',
      imageUrl: 'mi.png',
      color: '#004BA0',
    });
    expect(getMatchupTeams(market)).toEqual(matchupTeamsFromEventMetadata(metadata));
  });

  test('of the labels stay when they have a picture or the event lacks one', () => {
    // One empty picture is enough to rule the event's teams out.
    const oneSided = { ...metadata, awayTeamImageUrl: '' };
    // One picture on either side is enough to keep the teams of the labels, even against a
    // complete event.
    const pictured = { title: 'A vs B', yesImageUrl: 'a.png', eventMetadata: metadata };
    expect(mapActiveMarketRow({ title: 'A vs B', eventMetadata: oneSided }).teamA?.name).toBe('A');
    expect(mapActiveMarketRow(pictured).teamA?.name).toBe('A');
    expect(matchupTeamsFromEventMetadata(oneSided)).toBeNull();
  });
});

// Words are also found inside longer ones: "together" contains "eth". The asset is looked up
// separately from the kind, so a crypto market may have none.
test.each([
  ['Bitcoin above 90k?', 'crypto', undefined],
  ['BTC above 90k?', 'crypto', 'BTC'],
  ['Will they stay together?', 'crypto', 'ETH'],
  ['Will it rain?', 'event', undefined],
  ['Who takes the match?', 'sports', undefined],
])('%p is a market of kind %s', (title, kind, ticker) => {
  const market = mapActiveMarketRow({ title });
  expect([market.kind, market.asset?.ticker]).toEqual([kind, ticker]);
});

test('a detail takes labels, teams and chance from its outcomes', () => {
  // The NO side comes first to show that sides are told by their key and not by their place. The
  // chance is the YES share of both prices: 6 / (6 + 2) = 0.75.
  const outcomes = [
    { outcomeKey: 'N', outcomeLabel: 'Australia', realtimePrice: '2' },
    { outcomeKey: 'Y', outcomeLabel: 'India (W)', realtimePrice: '6' },
  ];
  const market = mapMarketDetailPayload({ marketNo: 'M1', marketType: 'match-winner', outcomes });
  expect(market).toMatchObject({ kind: 'sports', yes: 75, yesPrice: 7.5, noPrice: 2.5 });
  expect([market.teamA?.short, market.teamB?.short]).toEqual(['IND', 'AUS']);
  expect(market.description).toBe('Yes: India · No: Australia');

  // Without a YES and NO pair the description lists the labels in the order given.
  const threeWay = [{ outcomeLabel: 'India' }, { outcomeLabel: '(Draw)' }, { outcomeLabel: 'Australia' }];
  expect(mapMarketDetailPayload({ outcomes: threeWay }).description).toBe('India · Draw · Australia');
  expect(mapMarketDetailPayload({}).description).toBeUndefined();
});

test('event words and times', () => {
  expect(['ipl_2025', 'crypto', 'NBA_finals'].map(formatEventType)).toEqual([
    'Ipl 2025',
    'Crypto',
    'NBA Finals',
  ]);
  // The fallback is for missing times only; a text that can't be read as a time is shown as it is.
  expect([undefined, '', 'someday'].map(formatEventWhen)).toEqual(['Date TBA', 'Date TBA', 'someday']);
  const when = formatEventWhen(later(0));
  // Checks month, day and a clock time in that order but leaves the hour open.
  expect(when).toMatch(/Mar.*5.*\d{1,2}:\d{2}/);
  expect(formatEventWhen(later(0))).toBe(when);
});
