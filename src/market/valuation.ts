/*
 * Turns holdings in yes/no markets into rupee figures, for one position, one market or a list of
 * either. Each valuation passes through `summarize`, which finds the market's detail and retail
 * book in the context, brings the detail forward with the live snapshot and hands legs, book and a
 * market-wide price to `summarizeMarketPositions`. A single position first takes over the figures
 * of its order-context row, while an open market swaps its whole list of legs for the context's
 * rows. The totals then add up values that are already rounded. Nothing is kept between calls.
 */
import { readAmount, readAmountOrNull } from '@/core/read';

import {
  marketLiveToDetailPatch,
  pricesFromLastPrice,
  pricesFromQuote,
  type PricePair,
} from './liveAdapters';
import { snapshotLiveFields } from './liveMerge';
import { CONTRACT_FACE_INR } from './money';
import { findYesNoOutcomes, resolveYesProbability } from './outcomes';
import { type MarketMarks, summarizeMarketPositions } from './positionSummary';
import { resolveDetailRetailBook } from './retailBook';
import { marksForChance } from './sharePrices';
import type {
  LiveMarkSnapshot,
  MarketDetailPayload,
  MarketLiveSnapshot,
  PortfolioPosition,
  PositionSummary,
  TradeSide,
} from './types';
import { findPlaceOrderPositionRow, legsForMarketSummary, type ValuationContext } from './valuationContext';

type Snapshot = MarketLiveSnapshot | LiveMarkSnapshot | null | undefined;
type Legs = readonly PortfolioPosition[];

export interface PositionValue {
  side: TradeSide;
  shares: number;
  invested: number;
  /** Rupees a share is worth now. */
  currentPrice: number;
  /**
   * Taken from the unrounded value, so `marketValue` minus `invested` can be up to half a rupee
   * off.
   */
  unrealizedPnl: number;
  /** Whole rupees. */
  marketValue: number;
}

export interface MarketValue {
  summary: PositionSummary;
  invested: number;
  /** Whole rupees. */
  marketValue: number;
  unrealizedPnl: number;
  /**
   * In percent of the invested amount: -10.5 on 12 is -87.5.
   */
  returnPct: number;
  side: PositionSummary['side'];
  shares: number;
}

/** The side that the outcome names, else by the sign of the shares. */
export function positionSide({ outcomeKey, netShares }: PortfolioPosition): TradeSide {
  const key = outcomeKey?.toLowerCase();
  if (key === 'yes' || key === 'no') return key;
  // The default of -1 sends an unreadable count to 'no', while zero passes the test and is 'yes'.
  return (readAmountOrNull(netShares) ?? -1) >= 0 ? 'yes' : 'no';
}

/** The context's value for a market, else what the request cache has. */
function lookUp<Value>(
  context: ValuationContext | undefined,
  marketNo: string,
  valuesOf: (context: ValuationContext) => { get: (marketNo: string) => Value | undefined },
): Value | undefined {
  // Also ends the recursion, at a context that has no `cached`.
  if (!context || !marketNo) return undefined;
  // Each kind of data falls back by itself, so the detail may come from the context and the book
  // from the cache. A detail without prices is still a hit and stops the search.
  return valuesOf(context).get(marketNo) ?? lookUp(context.cached, marketNo, valuesOf);
}

function marksFromPair(pair: PricePair | null): MarketMarks | null {
  // Null makes `navMark` try its next source, so a yes price of zero counts as no price.
  if (!pair || pair.yes <= 0) return null;
  // A missing no price is what yes leaves of the face value, floored at zero in case yes lies
  // above it.
  return { yesPrice: pair.yes, noPrice: pair.no > 0 ? pair.no : Math.max(0, CONTRACT_FACE_INR - pair.yes) };
}

/** The price at which the market as a whole values its shares. */
function navMark(detail: MarketDetailPayload | undefined, snapshot: Snapshot): MarketMarks | null {
  // The snapshot's prices are not read here, because `summarize` has already merged them into the
  // detail. Even a detail without prices takes this branch.
  if (detail) {
    const { yesRealtimePrice, noRealtimePrice, outcomes } = detail;
    return marksForChance(
      resolveYesProbability(yesRealtimePrice, noRealtimePrice, findYesNoOutcomes(outcomes)),
    );
  }
  // The last price goes before the quote. When neither gives a mark the result is null, and a leg
  // can then still be valued by its own `currentPrice`.
  return (
    marksFromPair(pricesFromLastPrice(snapshot?.lastPrice)) ?? marksFromPair(pricesFromQuote(snapshot?.quote))
  );
}

function summarize(
  marketNo: string,
  legs: Legs,
  snapshot: Snapshot,
  context: ValuationContext,
): PositionSummary {
  const fetched = lookUp(context, marketNo, (from) => from.detailByMarket);
  // Must come before the book and the mark are worked out, since both read the patched detail.
  // Without a snapshot the fetched one serves unchanged.
  const detail = snapshot
    ? marketLiveToDetailPatch({ snapshot: snapshotLiveFields(snapshot) }, fetched)
    : fetched;
  const book = resolveDetailRetailBook(
    lookUp(context, marketNo, (from) => from.retailByMarket),
    snapshot,
    detail,
  );
  return summarizeMarketPositions(legs, book, navMark(detail, snapshot));
}

export function computePositionMarketValue(
  position: PortfolioPosition,
  snapshot: Snapshot,
  context: ValuationContext,
): PositionValue {
  // With a blank number the lookups find nothing, which leaves the position's own figures and the
  // snapshot.
  const marketNo = position.marketNo?.trim() ?? '';
  const fresh = findPlaceOrderPositionRow(
    position,
    lookUp(context, marketNo, (from) => from.placeOrderByMarket),
  );
  // Merged field by field: the row wins, and the position fills what the row lacks. A row with 7
  // shares and a cost basis but no average cost keeps the position's average.
  const leg: PortfolioPosition = {
    ...position,
    outcomeKey: fresh?.outcomeKey ?? position.outcomeKey,
    currentPrice: fresh?.currentPrice ?? position.currentPrice,
    netShares: fresh?.netShares ?? position.netShares,
    avgCost: fresh?.avgCost ?? position.avgCost,
    costBasis: fresh?.costBasis ?? position.costBasis,
  };
  const summary = summarize(marketNo, [leg], snapshot, context);
  // The size without its sign, as short holdings have negative counts. It is also the divisor
  // below, hence the check for zero.
  const held = Math.abs(readAmount(leg.netShares));
  // `side` reads the position as passed in and not the merged leg, so a row whose key differs
  // can't change the side reported to the caller.
  return {
    side: positionSide(position),
    shares: summary.qty,
    invested: summary.invested,
    currentPrice: held > 0 ? summary.currentValue / held : 0,
    unrealizedPnl: summary.unrealizedPnL,
    marketValue: Math.round(summary.currentValue),
  };
}

/** The given legs as one holding. */
export function computeMarketAggregatedValue(
  marketNo: string,
  legs: Legs,
  snapshot: Snapshot,
  context: ValuationContext,
): MarketValue {
  // The legs are taken as given; replacing them by order-context rows is left to
  // `computeOpenMarketAggregatedValue`.
  const summary = summarize(marketNo.trim(), legs, snapshot, context);
  return {
    summary,
    invested: summary.invested,
    marketValue: Math.round(summary.currentValue),
    unrealizedPnl: summary.unrealizedPnL,
    returnPct: summary.returnPct,
    side: summary.side,
    shares: summary.qty,
  };
}

/** The same for a market's legs out of the whole portfolio. */
export function computeOpenMarketAggregatedValue(
  marketNo: string,
  portfolioLegs: Legs,
  snapshot: Snapshot,
  context: ValuationContext,
): MarketValue {
  // Asks just the context's own order rows, not those in `cached`, unlike the valuing of a single
  // position. Without such rows the portfolio's legs count.
  const legs = legsForMarketSummary(marketNo, portfolioLegs, context);
  return computeMarketAggregatedValue(marketNo, legs, snapshot, context);
}

/** Markets in the order in which they first appear. */
export function groupPortfolioLegsByMarket(legs: Legs): Map<string, PortfolioPosition[]> {
  const groups = new Map<string, PortfolioPosition[]>();
  for (const leg of legs) {
    const marketNo = leg.marketNo?.trim();
    // A leg without a market number belongs to no group and is dropped.
    if (!marketNo) continue;
    const group = groups.get(marketNo);
    if (group) group.push(leg);
    else groups.set(marketNo, [leg]);
  }
  return groups;
}

export interface OpenTotals {
  invested: number;
  currentValue: number;
}

/**
 * Adds whole-rupee values, so the total agrees with the single values on show; `invested` is
 * summed unrounded. An empty list gives zeros.
 */
const totalOf = (values: readonly { invested: number; marketValue: number }[]): OpenTotals => ({
  invested: values.reduce((sum, { invested }) => sum + invested, 0),
  currentValue: values.reduce((sum, { marketValue }) => sum + marketValue, 0),
});

/** The n-th snapshot belongs to the n-th position. */
export function sumOpenPositionValues(
  positions: Legs,
  snapshots: readonly Snapshot[],
  context: ValuationContext,
): OpenTotals {
  // A list of snapshots that is too short does no harm: the position is then valued without live
  // data.
  return totalOf(
    positions.map((position, at) => computePositionMarketValue(position, snapshots[at], context)),
  );
}

/** The n-th snapshot belongs to the n-th market. */
export function sumAggregatedOpenMarketValues(
  marketNos: readonly string[],
  legsByMarket: Pick<ReadonlyMap<string, Legs>, 'get'>,
  snapshots: readonly Snapshot[],
  context: ValuationContext,
): OpenTotals {
  // A market without portfolio legs is still valued, because its order context may have rows for
  // it.
  return totalOf(
    marketNos.map((marketNo, at) =>
      computeOpenMarketAggregatedValue(marketNo, legsByMarket.get(marketNo) ?? [], snapshots[at], context),
    ),
  );
}
