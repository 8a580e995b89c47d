/*
 * Turns closed positions of the server into the rows that the portfolio lists. There are two ways
 * in, one for a market summed up and one for a single side of it; both work out the money, then
 * have the same function tell the winner and how it ended for the user. Nothing is kept between
 * calls, and the positions passed in are not changed.
 */
import { closedPositionMergeKey } from '@/api/portfolio';
import { readAmount, readAmountOrNull, readTimeMs } from '@/core/read';
import { matchFormatFromMetadata, matchFormatLabel } from '@/features/feed/eventMarketList';
import { getMatchupTeams, mapMarketDetailPayload, matchupTeamsFromEventMetadata } from '@/market/mappers';
import {
  classifySettleStory,
  remainingInventory,
  type SettleStory,
  type Winner,
  winnerFromOutcomes,
} from '@/market/settleStory';
import { sideNames } from '@/market/sides';
import type {
  LiveMarkSnapshot,
  MarketDetailPayload,
  MatchupCrests,
  PortfolioPosition,
  PositionCard,
  TradeSide,
} from '@/market/types';
import { computePositionMarketValue } from '@/market/valuation';
import { EMPTY_VALUATION_CONTEXT } from '@/orders/cachedReaders';
import { mapClosedMarketToCard, mapEnrichedPositionToCard } from '@/orders/positionCards';

/**
 * The added story is taken from the server's closeReason; the others are worked out by
 * classifySettleStory.
 */
export type ClosedStory = SettleStory | 'partial_realization';

/** One row of the closed positions. */
export interface ClosedHolding {
  /** Empty when the server names none. */
  marketNo: string;
  /**
   * The position that the row was made from. The row's key and the check for a voided market go
   * back to it.
   */
  representative: PortfolioPosition;
  /** Rupees; the market value in whole ones. */
  metrics: { invested: number; marketValue: number };
  card: PositionCard;
  imageUrl: string | null;
  matchupTeams: MatchupCrests | null;
  matchFormat?: string | null;
  closedStory: ClosedStory;
  winnerSide: TradeSide | null;
  winnerLabel: string | null;
  /** The user has sold out of the market. */
  intentBadge?: 'sell';
}

export const closedHoldingKey = ({ representative }: ClosedHolding) =>
  closedPositionMergeKey(representative, 0);

type Detail = MarketDetailPayload | null;

/** A market summed up, and not one side of it. */
export const isClosedMarket = ({ totalInvested }: PortfolioPosition) => typeof totalInvested === 'string';

/**
 * What the position says itself goes first; the market's outcomes are asked only where it has
 * neither a label nor a side.
 */
function winnerOf({ winnerLabel, winnerSide }: PortfolioPosition, detail: Detail): Winner | null {
  if (winnerLabel || winnerSide) {
    // With a label alone, 'No' in any mix of capitals means the no side, and another name, such as
    // 'Mumbai Indians', the yes side.
    const side = winnerSide ?? (winnerLabel?.toLowerCase() === 'no' ? 'no' : 'yes');
    return { side, label: winnerLabel ?? (side === 'no' ? 'No' : 'Yes') };
  }
  if (!detail) return null;
  return winnerFromOutcomes(detail.outcomes, sideNames(mapMarketDetailPayload(detail)));
}

/**
 * A market summed up brings totalReturns; where that is missing, realizedPnl is used. With no
 * winner known, side and label are null.
 */
export function closedStoryForHolding(position: PortfolioPosition, detail: Detail = null) {
  const winner = winnerOf(position, detail);
  return {
    closedStory: classifySettleStory({
      winnerSide: winner?.side ?? null,
      heldSide: position.side ?? null,
      remainingShares: remainingInventory([position]),
      returns: readAmount(position.totalReturns ?? position.realizedPnl),
    }),
    winnerSide: winner?.side ?? null,
    winnerLabel: winner?.label ?? null,
  };
}

/**
 * 62.4 invested gives a market value of 62.
 */
const metricsOf = (invested: number) => ({ invested, marketValue: Math.round(invested) });

export function closedMarketHolding(position: PortfolioPosition, detail: Detail = null): ClosedHolding {
  const { marketNo = '', imageUrl, eventMetadata, closeReason } = position;
  // Without a detail this stays null, and image, teams and format rest on the position alone.
  const market = detail && mapMarketDetailPayload(detail);
  // The story is taken out of the rest because a partial sale told by the server overrules it
  // below, while winnerSide and winnerLabel pass through unchanged.
  const { closedStory, ...winner } = closedStoryForHolding(position, detail);
  return {
    marketNo,
    representative: position,
    metrics: metricsOf(readAmount(position.totalInvested)),
    card: mapClosedMarketToCard(position),
    imageUrl: imageUrl ?? market?.imageUrl ?? null,
    matchupTeams: matchupTeamsFromEventMetadata(eventMetadata) ?? (market && getMatchupTeams(market)) ?? null,
    matchFormat: matchFormatFromMetadata(eventMetadata) ?? matchFormatLabel(market?.formatString),
    closedStory: closeReason === 'partial_realization' ? closeReason : closedStory,
    ...winner,
    intentBadge: closeReason === 'user_sell' ? 'sell' : undefined,
  };
}

/** One side of a closed market. What the server doesn't tell of its money is worked out. */
export function closedLegHolding(
  position: PortfolioPosition,
  snapshot: LiveMarkSnapshot | undefined,
): ClosedHolding {
  const leg = mapEnrichedPositionToCard(position, snapshot, EMPTY_VALUATION_CONTEXT);
  const paid = readAmount(position.costBasis);
  // A cost basis of zero can't serve as the base of a percentage, so the valuation's own figure is
  // tried.
  const invested =
    paid > 0 ? paid : computePositionMarketValue(position, snapshot, EMPTY_VALUATION_CONTEXT).invested;
  // A missing realizedPnl is read as 0; the card's figure steps in where the reading gives null.
  const pnl = readAmountOrNull(position.realizedPnl ?? 0) ?? leg.pnl;
  // -12.4 on 62 gives -20. With nothing invested the division is avoided and the card's percentage
  // stays.
  const pnlPct = invested > 0 ? (pnl / invested) * 100 : leg.pnlPct;
  return {
    marketNo: position.marketNo ?? '',
    representative: position,
    metrics: metricsOf(invested),
    card: { ...leg, pnl, realizedPnl: pnl, unrealizedPnl: 0, pnlPct },
    imageUrl: null,
    matchupTeams: null,
    ...closedStoryForHolding(position),
  };
}

/** The latest first. A position whose time is not known keeps its place. */
export function sortClosedByLastTrade(positions: readonly PortfolioPosition[]): PortfolioPosition[] {
  // The mapped array is a new one, so sorting it in place leaves the caller's order alone. 0 marks
  // an unknown time.
  const timed = positions.map((position) => ({ position, atMs: readTimeMs(position.lastTradeAt) ?? 0 }));
  timed.sort((a, b) => (a.atMs !== 0 && b.atMs !== 0 ? b.atMs - a.atMs : 0));
  return timed.map(({ position }) => position);
}
