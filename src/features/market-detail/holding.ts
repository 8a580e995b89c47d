import { readAmount, readText } from '@/core/read';
import { round2 } from '@/market/money';
import { outcomeKeySide } from '@/market/outcomes';
import { summarizeMarketPositions } from '@/market/positionSummary';
import type {
  AcquisitionLot,
  DisplayMarket,
  OrderRow,
  OutcomeRow,
  PortfolioPosition,
  PositionSummary,
} from '@/market/types';
import { summarizeRemainingAcquisitionLots } from '@/orders/acquisitionLots';

import type { MarketDetailData } from './marketDetailContexts';

/** Whoever has bought shares in a market did not hold nothing in it. */
export const hasTraded = (orders: readonly OrderRow[]): boolean =>
  orders.some(({ matchedShares }) => readAmount(matchedShares) > 0);

type Marks = Pick<DisplayMarket, 'yesPrice' | 'noPrice'>;

type Outcomes = readonly OutcomeRow[] | null;

function markOf(outcomeId: string, outcomes: Outcomes, { yesPrice, noPrice }: Marks): number {
  const outcome = outcomes?.find(({ id }) => readText(id) === outcomeId);
  const side = outcome && outcomeKeySide(outcome);
  if (side) return side === 'yes' ? yesPrice : noPrice;
  return readAmount(outcome?.realtimePrice);
}

/**
 * What the user holds in a market, at its present prices. The lots know to the paisa what the shares cost that are left;
 * the positions know what those already sold have brought.
 */
export function summarizeHolding(
  positions: readonly PortfolioPosition[],
  lots: readonly AcquisitionLot[] | null,
  outcomes: Outcomes,
  marks: Marks,
): PositionSummary {
  const summary = summarizeMarketPositions(positions, null, marks);
  if (!lots) return summary;
  const { remainingShares, invested, currentValue } = summarizeRemainingAcquisitionLots(lots, (outcomeId) =>
    markOf(outcomeId, outcomes, marks),
  );
  const unrealizedPnL = round2(currentValue - invested);
  const totalPnL = round2(unrealizedPnL + summary.realizedPnL);
  return {
    ...summary,
    qty: remainingShares,
    invested,
    currentValue,
    unrealizedPnL,
    totalPnL,
    returnPct: invested > 0 ? Math.round((totalPnL / invested) * 1000) / 10 + 0 : 0,
  };
}

/** What a share of one outcome that is held has cost on average; 0 where none is. */
export function paidForShare(
  outcomeId: string | null,
  { positions, lots, market }: Pick<MarketDetailData, 'positions' | 'lots' | 'market'>,
): number {
  const isOfOutcome = (held: PortfolioPosition | AcquisitionLot) => String(held.outcomeId) === outcomeId;
  const ownLots = lots && lots.filter(isOfOutcome);
  const { qty, invested } = summarizeHolding(positions.filter(isOfOutcome), ownLots, null, market);
  return qty > 0 ? invested / qty : 0;
}
