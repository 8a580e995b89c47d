/*
 * Checks how events and loose markets become the home feed: which get an event card and which a
 * market card, in what order, and which markets are movers. The helpers build sample rows and
 * reduce each feed item to a short string, so that a case can state a whole feed in one line. The
 * last test covers the footers and buttons that such cards show.
 */
import i18next, { type TFunction } from 'i18next';

import { eventListMarketToMarket, eventRowToPreviewMarkets } from '@/features/feed/eventMarkets';
import { en } from '@/i18n/en';
import type { EventMarketSummary, EventRow } from '@/market/types';
import { buildMarketCard, eventMarketRow, marketFooterParts } from '@/ui/cards/feedCard';

import { aMarketSummary, anEvent as event } from '../../../sandbox/samples/markets';
import { buildCatalogFeed, buildHomeFeedFromEventRows, type FeedItem } from './homeFeed';

let t: TFunction;
// This runs after the test.each table has been built, so the rows of the table can't use `t`.
beforeAll(async () => {
  t = await i18next.init({ lng: 'en', resources: { en: { translation: en } }, nsSeparator: false });
});

const market = (marketNo: string, fields: Partial<EventMarketSummary> = {}) =>
  aMarketSummary({ marketNo, ...fields });
/** The form in which the app asks for events. */
const compact = (numbers: string[], fields: Partial<EventRow> = {}) =>
  event({
    referencedMarkets: numbers.map((no) => market(no)),
    primaryMarketNo: numbers[0],
    previewMarketNos: numbers,
    marketCount: undefined,
    ...fields,
  });

/** "event 1,2" is an event's card with two rows, "market 3" a market's own. */
const told = (item: FeedItem) =>
  item.type === 'event'
    ? `event ${item.entry.card.markets.map(({ id }) => id).join()}`
    : `market ${item.entry.market.id}`;

const players = { homeTeamName: 'Rao', awayTeamName: 'Kim' };

// compact() leaves marketCount undefined, so the number of listed markets decides unless a row
// sets a count or a card style. A card has two rows, hence "event 1,2" for three markets.
test.each([
  ['several markets', compact(['1', '2', '3']), ['event 1,2']],
  ['the server counts one market, whatever it lists', compact(['1', '2'], { marketCount: 1 }), ['market 1']],
  [
    'a gauge among several',
    compact(['1', '2'], { homeCardStyle: 'gauge', gaugeMarketNo: '2' }),
    ['market 2'],
  ],
  ['an event card for one market', compact(['1'], { homeCardStyle: 'event' }), ['event 1']],
  ['tennis with one market', compact(['1'], { eventType: 'tennis', metadata: players }), ['event 1']],
  ['embedded markets', event({ previewMarkets: [market('4'), market('5')], marketCount: 2 }), ['event 4,5']],
  ['an empty list to refer to, beside embedded markets', event({ referencedMarkets: [] }), []],
  [
    'numbers that come twice or lead nowhere',
    compact(['1'], { previewMarketNos: ['1', '9', '1'] }),
    ['market 1'],
  ],
  [
    'no previews',
    event({ previewMarkets: [], primaryMarket: market('6'), featuredMarket: market('7'), marketCount: 2 }),
    ['event 6,7'],
  ],
])('%s', (_case, row, cards) => {
  expect(buildHomeFeedFromEventRows([row], { t }).feed.map(told)).toEqual(cards);
});

test('a tag filter leaves the markets that have the tag, or all where none has it', () => {
  const tagged = compact([], {
    referencedMarkets: [market('1'), market('2', { tagSlugs: ['hot'] }), market('3')],
    previewMarketNos: ['1', '2', '3'],
  });
  // Of the first event one market has the tag, yet it keeps its event card because three markets
  // were listed before the filter. The second event has no tagged market and so keeps both.
  const { feed, movers } = buildHomeFeedFromEventRows([tagged, compact(['4', '5'])], {
    t,
    tagFilter: ['hot'],
  });
  expect(feed.map(told)).toEqual(['event 2', 'event 4,5']);
  // The mover is the first market after the filter, so 2 and not 1.
  expect(movers.map(({ id }) => id)).toEqual(['2', '4']);
});

test('an event card speaks for all its markets, not only for its rows', () => {
  // Market 3 has no row on the card, but it alone is live and trending. The blank banner counts as
  // none, which lets the icon of the event type through.
  const row = compact([], {
    status: 'open',
    referencedMarkets: [market('1'), market('2'), market('3', { status: 'live', tagSlugs: ['trending'] })],
    previewMarketNos: ['1', '2', '3'],
    bannerUrl: ' ',
  });
  const iconUrls = { cricket: 'https://a/cricket.png' };
  const [item] = buildHomeFeedFromEventRows([row], { t, iconUrls }).eventEntries;
  expect(item?.card).toMatchObject({
    live: true,
    hotTag: 'trending',
    category: 'Cricket',
    iconUrl: 'https://a/cricket.png',
    footerParts: ['Premier T20 League', 'T20', 'MI vs CSK', '₹8.36L Vol', '3,720 trades'],
  });
});

// Each event gives its first market as mover, until there are six.
test('nine events give six movers', () => {
  const events = Array.from({ length: 9 }, (_, at) => compact([`${at}`]));
  expect(
    buildHomeFeedFromEventRows(events, { t })
      .movers.map(({ id }) => id)
      .join(''),
  ).toBe('012345');
});

test('loose markets gather under their events, and what has no room there stands alone', () => {
  const row = event();
  // The market number doubles as the traded amount, which makes the expected order of movers easy
  // to read.
  const of = (eventNo: string, ...numbers: string[]) =>
    numbers.map((no) => ({
      ...eventListMarketToMarket(market(no), { ...row, eventNo }),
      tradeAmount: Number(no),
    }));
  // "b" has too few markets for a card, "a" has one more than fits, "gone" is not among the
  // events, and the last market has no event.
  const markets = [...of('b', '1'), ...of('a', '2', '3', '4'), ...of('gone', '9'), ...of('', '5')];
  const feed = buildCatalogFeed(markets, [event({ eventNo: 'a' }), event({ eventNo: 'b' })], t);
  // Market 5 was set aside while grouping; 1 and 4 follow once the groups are complete, in the
  // order in which their events first appeared among the markets.
  expect(feed.feed.map(told)).toEqual(['event 2,3', 'market 5', 'market 1', 'market 4']);
  // Market 9 is missing from the feed above but still counts as a mover.
  expect(feed.movers.map(({ id }) => id)).toEqual(['9', '5', '4', '3', '2', '1']);
});

test('footers and buttons of a card', () => {
  expect(marketFooterParts('—', 0, t)).toEqual(['No trades yet · Be the first to trade.']);
  // The count is grouped the Indian way, in lakhs.
  expect(marketFooterParts('₹1.2K', 1_234_567, t)).toEqual(['₹1.2K Vol', '12,34,567 trades']);

  // Without prices the row shows an even 50 percent and 5 on both buttons.
  const unpriced = market('1', { yesRealtimePrice: null, noRealtimePrice: null, yesOutcomeLabel: 'yes' });
  const [shown] = eventRowToPreviewMarkets(event({ previewMarkets: [unpriced] }));
  if (!shown) throw new Error('no market');
  expect(eventMarketRow({ ...shown, status: 'suspended' }, t)).toMatchObject({
    pct: 50,
    yesPrice: 5,
    noPrice: 5,
    yesLabel: { label: 'Yes', short: 'Yes' },
    noLabel: { label: 'Chennai Super Kings', short: 'CSK' },
    tradingInactive: true,
    suspended: true,
  });
  // With teamA taken away, the crests come from the two players of the matchup.
  const player = (name: string) => ({ name, imageUrl: `https://a/${name}.png` });
  const matchup = { home: player('one'), away: player('two') };
  const card = buildMarketCard({ ...shown, teamA: undefined, matchup }, t, true);
  expect(card.matchupTeams?.map(({ url }) => url)).toEqual(['https://a/one.png', 'https://a/two.png']);
  expect(card.footerParts[0]).toBe('Cricket');
});
