/*
 * Makes sample orders, lots, automations and positions around one purchase: ten YES shares of
 * market 101 at 6.20. Orders and positions pass through the app's coercers by way of `sampleOf`,
 * while lots and automations are plain objects with the given fields spread over defaults. The id
 * `o-1` links the order, the lot that came of it and the automation on it, so a test that changes
 * it in one has to change it in the others.
 */
import { coercePortfolioPosition } from '@/api/portfolio';
import { coerceOrderRow } from '@/api/trading';

import type { automationRow, closedPosition, lotRows, openPositions, OrderRow } from '../wire/orders';
import { sampleOf } from './sampleOf';

type Automation = ReturnType<typeof automationRow>;
type Closed = ReturnType<typeof closedPosition>;
type Lot = ReturnType<typeof lotRows>[number];
type Position = ReturnType<typeof openPositions>[number];

/**
 * Spread into orders and positions alike; both name their own `imageUrl` after the spread, which
 * replaces the null.
 */
const market = {
  marketNo: '101',
  marketTitle: 'Will Mumbai Indians win the match?',
  eventType: 'cricket',
  eventMetadata: {},
  imageUrl: null,
};

/**
 * The numbers have to agree: 10 shares at 6.20 lock 62.00, and matched and remaining shares add up
 * to `shares`.
 */
const ORDER: OrderRow = {
  ...market,
  orderId: 'o-1',
  imageUrl: 'http://localhost:8787/pictures/banner/cricket-MI-CSK.svg',
  outcomeId: '101-yes',
  outcomeKey: 'yes',
  outcomeLabel: 'Mumbai Indians',
  yesOutcomeLabel: 'Mumbai Indians',
  noOutcomeLabel: 'Chennai Super Kings',
  tradeType: 1,
  orderType: 'limit',
  status: 1,
  limitPrice: '6.20',
  shares: 10,
  matchedShares: 0,
  remainingShares: 10,
  availableShares: null,
  availableSharesAfterRestingSells: null,
  avgMatchPrice: null,
  exactAvgMatchPrice: null,
  matchedAmount: null,
  lockedAmount: '62.00',
  returnedAmount: '0.00',
  cancelReason: null,
  expiryType: 'gtc',
  expiresAt: null,
  targetLotTradeId: null,
  hasBookProfit: false,
  hasStopLoss: false,
  unrealizedPnl: null,
  realizedGrossPnl: null,
  realizedPnl: null,
  settlementPnl: null,
  createdAt: '2028-01-07T14:30:00.000Z',
  updatedAt: '2028-01-07T14:30:00.000Z',
};
/** A buy of 10 YES shares at 6.20 that waits in the book with nothing filled. */
export const anOrder = sampleOf(ORDER, coerceOrderRow);

/** The same buy, filled at its limit with all shares still held. */
export const aFilledOrder = sampleOf(
  {
    ...ORDER,
    status: 3,
    matchedShares: 10,
    remainingShares: 0,
    availableShares: 10,
    availableSharesAfterRestingSells: 10,
    avgMatchPrice: '6.20',
    exactAvgMatchPrice: '6.2',
    matchedAmount: '62.00',
    lockedAmount: '0.00',
    unrealizedPnl: '0.00',
  },
  coerceOrderRow,
);

/**
 * The entry price is a number here, where the order writes the same price as the string '6.20'.
 */
export const aLot = (fields: Partial<Lot> = {}): Lot => ({
  lotId: 'lot-o-1',
  originOrderId: 'o-1',
  outcomeId: '101-yes',
  availableShares: 10,
  displayEntryPrice: 6.2,
  ...fields,
});

/**
 * The trigger of 8.00 lies above the entry at 6.20, as a `book_profit` needs, and the 10 shares
 * are all that the lot holds.
 */
export const anAutomation = (fields: Partial<Automation> = {}): Automation => ({
  automationNo: '101001',
  kind: 'book_profit',
  triggerPrice: '8.00',
  sellPrice: '8.00',
  shares: 10,
  status: 'armed',
  outcomeId: '101-yes',
  parentBuyOrderId: 'o-1',
  childSellOrderId: null,
  ocoGroupId: '101-yes',
  ...fields,
});

const about = {
  ...market,
  marketStatus: 'open' as const,
  eventNo: '501',
  eventTitle: 'Mumbai Indians vs Chennai Super Kings',
  casinoGame: null,
  imageUrl: 'http://localhost:8787/pictures/banner/cricket-MI-CSK.svg',
  display: { kind: 'sports', ticker: undefined, short: 'MUM', color: '#1652F0' },
};

/**
 * The figures follow from each other: 10 shares at 7.00 are worth 70.00, less the cost of 62.00
 * that leaves 8.00, and 8 / 62 is 12.9 %.
 */
const POSITION: Position = {
  ...about,
  outcomeId: '101-yes',
  outcomeKey: 'yes',
  outcomeLabel: 'Mumbai Indians',
  netShares: '10',
  avgCost: '6.2000',
  costBasis: '62.00',
  currentPrice: '7.00',
  currentValue: '70.00',
  unrealizedPnl: '8.00',
  unrealizedPnlPct: 12.9,
  lastTradeAt: '2028-01-07T14:30:00.000Z',
};
/** 10 YES shares bought at 6.20, worth 7.00 now. */
export const aPosition = sampleOf(POSITION, coercePortfolioPosition);

/**
 * The 38.00 comes on top of the 62.00 invested, 100.00 together or 10.00 a share. The 36.10 in
 * `totalReturns` and `realizedPnl` is 95 % of it.
 */
const CLOSED_POSITION: Closed = {
  ...about,
  marketStatus: 'settled',
  side: 'yes',
  outcomesHeld: 10,
  totalInvested: '62.00',
  totalGrossReturns: '38.00',
  totalReturns: '36.10',
  realizedPnl: '36.10',
  closeReason: 'settled',
  winnerSide: 'yes',
  winnerLabel: 'Mumbai Indians',
  lastTradeAt: '2028-01-07T14:30:00.000Z',
};
/** The same position, held to the end and won. */
export const aClosedPosition = sampleOf(CLOSED_POSITION, coercePortfolioPosition);
