/** Positions as the records that rows and cards are drawn from. */
import { readAmount, readAmountOrNull } from '@/core/read';
import { formatEventType } from '@/market/mappers';
import type { LiveMarkSnapshot, MarketLiveSnapshot, PortfolioPosition, PositionCard } from '@/market/types';
import { computePositionMarketValue } from '@/market/valuation';
import type { ValuationContext } from '@/market/valuationContext';

/**
 * Stands in where a position has no sparkline or an empty one. All such cards share this one
 * array, so nothing may change it in place.
 */
const FLAT_LINE = [50, 50, 50, 50, 50];

/**
 * Gives what both mappers spread into their cards. Absent event texts become undefined, while
 * `eventType` and `casinoGame` become null.
 */
function aboutMarket(position: PortfolioPosition) {
  const { marketNo, marketTitle, eventTitle, eventNo, eventType, casinoGame, display, sparkline } = position;
  const { kind, ticker, color } = display ?? {};
  // `short` falls back from the display's own to the ticker, then to the title: " rain today"
  // gives "RAI". The `||` turns a blank title into undefined.
  return {
    marketNo,
    kind,
    ticker,
    short: display?.short ?? ticker ?? (marketTitle?.trim().slice(0, 3).toUpperCase() || undefined),
    color,
    title: marketTitle ?? marketNo ?? '',
    eventTitle: eventTitle ?? undefined,
    eventNo: eventNo ?? undefined,
    category: eventType ? formatEventType(eventType) : undefined,
    eventType: eventType ?? null,
    casinoGame: casinoGame ?? null,
    spark: sparkline && sparkline.length > 0 ? sparkline : FLAT_LINE,
    outcomeLabel: position.outcomeLabel?.trim() || undefined,
  };
}

/** The shares of one side, at what they are worth now. */
export function mapEnrichedPositionToCard(
  position: PortfolioPosition,
  snapshot: MarketLiveSnapshot | LiveMarkSnapshot | null | undefined,
  context: ValuationContext,
): PositionCard {
  // `invested` comes from the same valuation as `unrealizedPnl`, so the percentage below compares
  // like with like.
  const { side, shares, invested, unrealizedPnl } = computePositionMarketValue(position, snapshot, context);
  const realizedPnl = readAmount(position.realizedPnl);
  // `pnl` includes realized money but `pnlPct` doesn't: with 200 invested, 30 unrealized and 10
  // realized, they are 40 and 15. With nothing invested, the position's own percentage is used, or
  // 0.
  return {
    ...aboutMarket(position),
    id: `${position.marketNo ?? ''}-${position.outcomeId ?? ''}`,
    side,
    shares,
    avg: readAmount(position.avgCost),
    pnl: unrealizedPnl + realizedPnl,
    realizedPnl,
    unrealizedPnl,
    pnlPct: invested > 0 ? (unrealizedPnl / invested) * 100 : (position.unrealizedPnlPct ?? 0),
  };
}

/** All that the user had in a market that is closed. */
export function mapClosedMarketToCard(position: PortfolioPosition): PositionCard {
  // The totals cover the whole market, so no live snapshot is needed.
  const pnl = readAmount(position.totalReturns);
  const invested = readAmount(position.totalInvested);
  // The id is the market number alone, as one card covers every outcome. Nothing is left
  // unrealized, so `pnl` and `realizedPnl` are equal; 50 on 200 invested gives 25 percent, and 0
  // invested gives 0.
  return {
    ...aboutMarket(position),
    id: position.marketNo ?? '',
    side: position.side ?? 'yes',
    shares: readAmount(position.outcomesHeld),
    avg: 0,
    pnl,
    realizedPnl: pnl,
    grossRealizedPnl: readAmountOrNull(position.totalGrossReturns) ?? undefined,
    unrealizedPnl: 0,
    pnlPct: invested > 0 ? (pnl / invested) * 100 : 0,
  };
}
