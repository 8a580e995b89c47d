/*
 * Builds the sample cricket match, its one market and that market's outcomes, order book and
 * trade. Raw records are typed by what the server's row functions return and then handed to
 * sampleOf with the app's coercers, so both ends of the wire are tied to them. The larger records
 * are built from the smaller ones: the summary goes into the row, the row into the detail, and the
 * summary into the event.
 */
import { coerceEventRow } from '@/api/events';
import { coerceOutcomeRow, coerceRetailBook } from '@/api/marketRecords';
import {
  coerceActiveMarketRow,
  coerceEventMarketSummary,
  coerceMarketDetail,
  coerceMarketTrades,
} from '@/api/markets';

import type { retailBook } from '../wire/books';
import type { activeMarketRow, eventRow, marketDetail, marketSummary, tradeRow } from '../wire/markets';
import { sampleOf } from './sampleOf';

type Summary = ReturnType<typeof marketSummary>;
type Row = ReturnType<typeof activeMarketRow>;
type Detail = ReturnType<typeof marketDetail>;
/**
 * eventRow can return more than one shape; this picks the one with a primaryMarket.
 */
type Event = Extract<ReturnType<typeof eventRow>, { primaryMarket: unknown }>;
type Book = ReturnType<typeof retailBook>;
type Trade = ReturnType<typeof tradeRow>;

/**
 * Shared by the event, the market row and the outcome pictures, so the team names and badges agree
 * among them.
 */
const metadata = {
  homeTeamName: 'Mumbai Indians',
  homeTeamShortName: 'MI',
  homeTeamImageUrl: 'http://localhost:8787/pictures/badge/MI-004BA0.svg',
  awayTeamName: 'Chennai Super Kings',
  awayTeamShortName: 'CSK',
  awayTeamImageUrl: 'http://localhost:8787/pictures/badge/CSK-FACC15.svg',
  competition: 'Premier T20 League',
  formatString: 'T20',
  eventShortName: 'MI vs CSK',
};

/**
 * The two realtime prices add up to 10 rupees. The buy prices are 0.05 higher on either side and
 * add up to 10.10.
 */
const SUMMARY: Summary = {
  marketNo: '101',
  title: 'Will Mumbai Indians win the match?',
  status: 'open',
  marketType: 'binary',
  yesRealtimePrice: '6.20',
  noRealtimePrice: '3.80',
  buyYesPrice: '6.25',
  buyNoPrice: '3.85',
  opensAt: '2028-01-06T14:00:00.000Z',
  closesAt: '2028-01-07T17:30:00.000Z',
  updatedAt: '2028-01-07T14:30:00.000Z',
  tradeVolume: '836000.00',
  tradeCount: 1240,
  imageUrl: null,
  yesOutcomeLabel: 'Mumbai Indians',
  noOutcomeLabel: 'Chennai Super Kings',
  yesImageUrl: metadata.homeTeamImageUrl,
  noImageUrl: metadata.awayTeamImageUrl,
  categorySlug: 'match_winner',
  groupKey: null,
  groupTitle: null,
  tagSlugs: [],
  pinPriority: null,
};
/** A market as events and lists show it: open, YES at 6.20. */
export const aMarketSummary = sampleOf(SUMMARY, coerceEventMarketSummary);

const ROW: Row = {
  ...SUMMARY,
  eventNo: '501',
  eventTitle: 'Mumbai Indians vs Chennai Super Kings',
  eventType: 'cricket',
  eventBannerUrl: 'http://localhost:8787/pictures/banner/cricket-MI-CSK.svg',
  eventMetadata: metadata,
  voidReason: null,
};
/** The same market as a row of the active markets. */
export const aMarketRow = sampleOf(ROW, coerceActiveMarketRow);

/**
 * Also the base for the NO outcome below. A null isWinner and settlementPayout go with a market
 * that is still open.
 */
const YES: Detail['outcomes'][number] = {
  id: '101-yes',
  outcomeKey: 'yes',
  outcomeLabel: 'Mumbai Indians',
  imageUrl: metadata.homeTeamImageUrl,
  realtimePrice: '6.20',
  isWinner: null,
  settlementPayout: null,
};
export const anOutcome = sampleOf(YES, coerceOutcomeRow);

/**
 * NO is a copy of YES, so whatever differs between the sides has to be overridden there; a field
 * forgotten would show the value of YES.
 */
const DETAIL: Detail = {
  ...ROW,
  description: 'Settles on the official result. A super over counts.',
  source: 'Official result',
  isBookmarked: false,
  outcomes: [
    YES,
    {
      ...YES,
      id: '101-no',
      outcomeKey: 'no',
      outcomeLabel: 'Chennai Super Kings',
      imageUrl: metadata.awayTeamImageUrl,
      realtimePrice: '3.80',
    },
  ],
};
export const aMarketDetail = sampleOf(DETAIL, coerceMarketDetail);

/**
 * With a marketCount of 1, the trade count and volume repeat those of SUMMARY and have to change
 * along with it. The primary, featured and preview markets are the same object.
 */
const EVENT: Event = {
  eventNo: '501',
  title: 'Mumbai Indians vs Chennai Super Kings',
  status: 'live',
  eventType: 'cricket',
  topicId: 'cricket',
  tags: [{ slug: 'cricket', name: 'Cricket', iconUrl: null }],
  metadata,
  bannerUrl: 'http://localhost:8787/pictures/banner/cricket-MI-CSK.svg',
  homeCardStyle: 'auto',
  featured: false,
  pinPriority: null,
  hotTagSlugs: [],
  externalFixtureId: 'entity:90001',
  marketCount: 1,
  tradeCount: 1240,
  tradeVolume: '836000.00',
  tradeAmount: '836000.00',
  startsAt: '2028-01-07T14:00:00.000Z',
  endsAt: '2028-01-07T17:30:00.000Z',
  settledAt: null,
  createdAt: '2028-01-06T02:00:00.000Z',
  updatedAt: '2028-01-07T14:30:00.000Z',
  primaryMarket: SUMMARY,
  featuredMarket: SUMMARY,
  gaugeMarket: null,
  previewMarkets: [SUMMARY],
};
/** A live event with one market, in the full form. */
export const anEvent = sampleOf(EVENT, coerceEventRow);

const buys = (price: string) => ({ price, qty: 100, source: 'order' as const });
const row = (kind: 'ask' | 'bid', route: 'mint' | 'p2p', price: string) => ({
  price,
  qty: 100,
  kind,
  route,
});
/**
 * Describes one side of the book with a single level each way, so the best prices in the summary
 * and the rows below come from the same arguments and can't disagree.
 */
const side = (outcomeKey: 'yes' | 'no', mark: string, ask: string, bid: string) => ({
  outcomeKey,
  mark,
  summary: {
    bestBuy: { price: ask, qty: 100, route: 'mint' },
    topBid: row('bid', 'p2p', bid),
    topAsk: row('ask', 'mint', ask),
  },
  bids: [row('bid', 'p2p', bid)],
  asks: [row('ask', 'mint', ask)],
});
/**
 * The levels are buy orders only. A buy of NO at 3.75 lets YES be bought at 10 - 3.75 = 6.25, and
 * one of YES at 6.15 lets NO be bought at 3.85. The spread is 6.25 - 6.15 = 0.10, with the mark of
 * 6.20 in the middle. It is exported raw because the market frame sample takes it apart.
 */
export const RETAIL_BOOK: Book = {
  marketNo: '101',
  yesLevels: [buys('6.15')],
  noLevels: [buys('3.75')],
  indicative: { yes: '6.20', no: '3.80' },
  spreadInr: 0.1,
  spreadPolicy: { maxIndicativeSpread: 0.3 },
  tick: { min: 0.01, max: 9.99, step: 0.01 },
  bestExecutable: { buyYes: { price: '6.25', qty: 100 }, buyNo: { price: '3.85', qty: 100 } },
  display: {
    mintSpreadInr: 0.1,
    yes: side('yes', '6.20', '6.25', '6.15'),
    no: side('no', '3.80', '3.85', '3.75'),
  },
};
/** YES can be bought at 6.25 and sold at 6.15, NO at 3.85 and 3.75. All that waits is buy orders. */
export const aRetailBook = sampleOf(RETAIL_BOOK, coerceRetailBook);

/**
 * The total is 40 * 6.20 = 248.00. Shares are text here, while the frame of the market channel has
 * them as a number.
 */
const TRADE: Trade = {
  tradeId: 't-1',
  marketNo: '101',
  matchedPrice: '6.20',
  matchedShares: '40',
  totalAmount: '248.00',
  takerSide: 'yes',
  kind: 'create',
  buyUserId: null,
  sellUserId: null,
  createdAt: '2028-01-07T14:30:00.000Z',
};
/**
 * This coercer reads a whole answer, so the row is wrapped in a list and its first entry taken
 * out.
 */
export const aTrade = sampleOf(TRADE, (row) => coerceMarketTrades({ data: [row] }).data[0]);
