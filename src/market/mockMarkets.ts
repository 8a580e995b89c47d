/*
 * Holds a fixed set of sample markets with a position, trades, an order book and a settlement, and
 * offers lookups over them. The constants and the plain lookups answer whatever the switch says;
 * the three getters at the end ask the switch on each call and give undefined while it is off. The
 * trades, the book and the settlement belong to one market, tied together by a shared id. The
 * retail book is computed once on import from the buy half of the contract book, and the getters
 * hand out these shared objects themselves, so callers must not change them.
 */
import { isMockMarketsEnabled } from '@/core/mockMarketIds';
import type { PaletteToken } from '@/theme/palette';

import { CONTRACT_FACE_INR, displayPriceToApiLimit } from './money';
import { projectRetailFromContract } from './opinionBook';
import type {
  ContractLevel,
  ContractOrderBook,
  DisplayMarket,
  DisplayTrade,
  MarketStatusKind,
  PositionCard,
  RetailBook,
} from './types';

/** Sample data. The design gallery always shows it; market screens only while the switch is on. */

export const MOCK_MARKETS: readonly DisplayMarket[] = [
  {
    id: 'mi-pbks',
    kind: 'sports',
    category: 'Cricket',
    tag: 'Cricket · T20',
    title: 'Will Mumbai beat Punjab?',
    teamA: { short: 'MI', color: '#004BA0', name: 'Mumbai Indians', score: '142/4' },
    teamB: { short: 'PBKS', color: '#DD1F2E', name: 'Punjab Kings', score: '168/7' },
    status: 'live',
    statusLabel: 'common.live',
    closesIn: '00:42:00',
    yes: 60,
    yesPrice: 6,
    noPrice: 4,
    volume: '₹8.36L',
    trades: 2841,
    description: 'Settles to Yes if Mumbai wins, also in a super over.',
    source: 'Official scorecard',
  },
  {
    id: 'btc-90k',
    kind: 'crypto',
    category: 'Crypto',
    tag: 'Crypto · Daily',
    title: 'Will BTC close above $90,000 today?',
    asset: { ticker: 'BTC', color: '#F7931A' },
    status: 'hot',
    statusLabel: 'common.hot',
    closesIn: '05:18:00',
    yes: 62,
    yesPrice: 6.2,
    noPrice: 3.8,
    volume: '₹12.4L',
    trades: 5120,
    description: 'Settles to Yes if the daily close is above $90,000.',
    source: 'Exchange index price',
  },
  {
    id: 'csk-180',
    kind: 'sports',
    category: 'Cricket',
    tag: 'Cricket · Team score',
    title: 'Will Chennai score 180 or more?',
    teamA: { short: 'CSK', color: '#FACC15', name: 'Chennai Super Kings' },
    teamB: { short: 'RR', color: '#EA1A85', name: 'Rajasthan Royals' },
    status: 'closing',
    statusLabel: 'common.closingSoon',
    closesIn: '00:04:00',
    yes: 45,
    yesPrice: 4.5,
    noPrice: 5.5,
    volume: '₹3.1L',
    trades: 964,
    description: 'Settles to Yes if Chennai makes at least 180 runs in its innings.',
    source: 'Official scorecard',
  },
  {
    id: 'eth-4k',
    kind: 'crypto',
    category: 'Crypto',
    tag: 'Crypto · Weekly',
    title: 'Will ETH touch $4,000 this week?',
    asset: { ticker: 'ETH', color: '#627EEA' },
    status: 'new',
    statusLabel: 'New',
    closesIn: '3d 6h',
    yes: 35,
    yesPrice: 3.5,
    noPrice: 6.5,
    volume: '₹1.02L',
    trades: 128,
    description: 'Settles to Yes if the index price reaches $4,000 before the week ends.',
    source: 'Exchange index price',
  },
  {
    id: 'opener-50',
    kind: 'sports',
    category: 'Cricket',
    tag: 'Cricket · Player',
    title: 'Will a Bengaluru opener score 50?',
    teamA: { short: 'RCB', color: '#EC1C24', name: 'Royal Challengers' },
    teamB: { short: 'KKR', color: '#3A0CA3', name: 'Kolkata' },
    status: 'live',
    statusLabel: 'common.live',
    closesIn: '01:10:00',
    yes: 55,
    yesPrice: 5.5,
    noPrice: 4.5,
    volume: '₹1.9L',
    trades: 702,
    description: 'Settles to Yes if either opener reaches 50 runs.',
    source: 'Official scorecard',
  },
];

/**
 * Must match an id in the list above; otherwise the featured market falls back to the first
 * sample.
 */
export const FEATURED_MARKET_ID = 'btc-90k';

const RESOLVED_MARKET_ID = 'mi-pbks';

/**
 * The figures depend on each other: 80 shares at 6.2 cost 496, and a gain of 224 on that is 45.2
 * percent. The realized and unrealized parts must add up to pnl.
 */
export const MOCK_POSITION: PositionCard = {
  id: 'p1',
  kind: 'crypto',
  ticker: 'BTC',
  color: '#F7931A',
  title: 'Will BTC close above $90,000 today?',
  side: 'yes',
  shares: 80,
  avg: 6.2,
  pnl: 224,
  realizedPnl: 0,
  unrealizedPnl: 224,
  pnlPct: 45.2,
  spark: [28, 24, 26, 18, 20, 12, 16, 8, 6],
};

/**
 * Read once on import, so that all sample trades count back from the same moment and keep their
 * distances.
 */
const loadedAtMs = Date.now();

/**
 * Builds one trade from a Yes price in rupees. A price of 6 for 240 shares gives matchedPrice
 * "6.0", totalAmount "1440.00" and noPrice "4.00", since both sides share the face value of 10.
 */
function sampleTrade(tradeId: string, price: number, shares: number, secondsAgo: number): DisplayTrade {
  return {
    tradeId,
    marketNo: `mock-${RESOLVED_MARKET_ID}`,
    matchedPrice: price.toFixed(1),
    matchedShares: String(shares),
    totalAmount: (price * shares).toFixed(2),
    buyUserId: null,
    sellUserId: null,
    createdAt: new Date(loadedAtMs - secondsAgo * 1000).toISOString(),
    yesPrice: price.toFixed(2),
    noPrice: (CONTRACT_FACE_INR - price).toFixed(2),
    kind: 'p2p',
  };
}

/**
 * Newest first, by the seconds in the last argument. The spread has to stand before kind, or "p2p"
 * would win over "create".
 */
export const MOCK_RECENT_TRADES: readonly DisplayTrade[] = [
  sampleTrade('mock-t1', 6, 240, 12),
  { ...sampleTrade('mock-t2', 5.5, 180, 45), kind: 'create' },
  sampleTrade('mock-t3', 5.8, 120, 90),
];

/**
 * Prices are rupees as numbers here. In the buy half the bids are the Yes levels and the asks the
 * No levels, each with its best price for the projection below in first place.
 */
export const MOCK_ORDER_BOOK: ContractOrderBook = {
  buy: {
    bids: [
      { price: 6, qty: 20_111 },
      { price: 5.5, qty: 224_818 },
      { price: 5, qty: 574_352 },
    ],
    asks: [
      { price: 4, qty: 120_000 },
      { price: 4.5, qty: 98_000 },
      { price: 5, qty: 45_000 },
    ],
  },
  sell: {
    bids: [
      { price: 3, qty: 88_000 },
      { price: 3.5, qty: 42_000 },
    ],
    asks: [
      { price: 7, qty: 16_865 },
      { price: 6.5, qty: 26_709 },
      { price: 6, qty: 55_000 },
    ],
  },
};

/**
 * Turns a numeric level into the form that the projection reads: 5.5 becomes the text "5.50".
 * Prices outside 0.01 to 9.99 would be pulled to the nearer end.
 */
const bookLevel = ({ price, qty }: ContractLevel) => ({
  price: displayPriceToApiLimit(price),
  totalQuantity: qty,
});

export const MOCK_RETAIL_BOOK_RESOLVED: RetailBook = projectRetailFromContract({
  buy: { bids: MOCK_ORDER_BOOK.buy.bids.map(bookLevel), asks: MOCK_ORDER_BOOK.buy.asks.map(bookLevel) },
});

/** How a market ended for the user, with every text ready to show. */
export interface MarketResolution {
  marketId: string;
  won: boolean;
  outcomeTitle: string;
  /**
   * Rupees: the face value of 10 times the shares after a win, 0 after a loss.
   */
  payout: number;
  side: 'yes' | 'no';
  sideLabel: string;
  shares: number;
  avgPrice: number;
  /**
   * Rupees paid in, which is shares times avgPrice.
   */
  invested: number;
  settledLabel: string;
  /**
   * Name of a palette colour that follows the winning side, not a colour value.
   */
  settledValueColor: PaletteToken;
  sourceName: string;
  sourceDetail: string;
  disputeEnds: string;
}

/**
 * 50 shares at 5.5 make the 275 invested, and 50 × 10 the payout of 500. Change these numbers
 * together.
 */
const WON: MarketResolution = {
  marketId: RESOLVED_MARKET_ID,
  won: true,
  outcomeTitle: 'Mumbai beat Punjab',
  payout: 500,
  side: 'yes',
  sideLabel: 'MI',
  shares: 50,
  avgPrice: 5.5,
  invested: 275,
  settledLabel: '₹ 10.00 (Yes won)',
  settledValueColor: 'actionYes700',
  sourceName: 'Official scorecard',
  sourceDetail: 'Mumbai won by 6 wickets',
  disputeEnds: 'Apr 15, 11:30 PM',
};

/**
 * The stake of 275 comes from the spread, so the overrides have to follow it.
 */
const LOST: MarketResolution = {
  ...WON,
  won: false,
  payout: 0,
  settledLabel: '₹ 0.00 (No won)',
  settledValueColor: 'actionNo700',
};

export function getMarketById(id: string): DisplayMarket | undefined {
  return MOCK_MARKETS.find((market) => market.id === id);
}

export function getFeaturedMarket(): DisplayMarket | undefined {
  return getMarketById(FEATURED_MARKET_ID) ?? MOCK_MARKETS[0];
}

/**
 * Any of the given statuses matches, and the order of the samples is kept. Without arguments the
 * result is empty, not the full list.
 */
export function getMarketsByStatus(...statuses: MarketStatusKind[]): DisplayMarket[] {
  return MOCK_MARKETS.filter((market) => statuses.includes(market.status));
}

/**
 * Keys are matched exactly, in lower case; the values must be spelled as in category and tag.
 */
const CATEGORY_WORDS = new Map([
  ['cricket', 'Cricket'],
  ['football', 'Football'],
  ['crypto', 'Crypto'],
  ['politics', 'Politics'],
  ['stocks', 'Stocks'],
  ['enter', 'Entertainment'],
]);

export function getMarketsByCategory(key: string): DisplayMarket[] {
  const word = CATEGORY_WORDS.get(key);
  // An unknown key means no filter. The copy keeps callers from reordering the shared list, while
  // a known key without samples, like "football", gives an empty list.
  if (!word) return [...MOCK_MARKETS];
  return MOCK_MARKETS.filter((market) => market.category === word || market.tag.includes(word));
}

export function getMockMarketById(id: string): DisplayMarket | undefined {
  return isMockMarketsEnabled() ? getMarketById(id) : undefined;
}

export function getMockRetailBookResolved(): RetailBook | undefined {
  return isMockMarketsEnabled() ? MOCK_RETAIL_BOOK_RESOLVED : undefined;
}

/**
 * The only sample with a settlement is the one behind RESOLVED_MARKET_ID; other ids give undefined
 * even while the switch is on.
 */
export function getMockMarketResolution(marketId: string, won: boolean): MarketResolution | undefined {
  if (!isMockMarketsEnabled() || marketId !== RESOLVED_MARKET_ID) return undefined;
  return won ? WON : LOST;
}
