/** What became of a market and of the user's money in it. */
import { readAmount } from '@/core/read';

import { round2 } from './money';
import type { DisplayMarket, OutcomeRow, PortfolioPosition, TradeSide } from './types';

/** "exited": no shares were left when the market closed. */
export type SettleStory = 'exited' | 'won' | 'lost';

export interface Winner {
  side: TradeSide;
  label: string;
}

type SideLabels = Partial<Record<TradeSide, string | null>>;

const NAMES: Record<TradeSide, string> = { yes: 'Yes', no: 'No' };
const NEARLY_CERTAIN_INR = 9.5;
const NOTHING_INR = 0.0001;

const sideName = (side: TradeSide, labels: SideLabels = {}): string => labels[side]?.trim() || NAMES[side];

function asWinner(row: OutcomeRow | undefined, labels?: SideLabels): Winner | null {
  if (!row) return null;
  const side = row.outcomeKey?.toLowerCase() === 'no' ? 'no' : 'yes';
  return { side, label: row.outcomeLabel?.trim() || sideName(side, labels) };
}

const findPaid = (outcomes: readonly OutcomeRow[]) =>
  outcomes.find(({ isWinner }) => isWinner === true) ??
  outcomes.find(({ settlementPayout }) => readAmount(settlementPayout) > 0);

/** The outcome that the server names or has paid. */
export function winnerFromOutcomes(
  outcomes: readonly OutcomeRow[] | null | undefined,
  labels?: SideLabels,
): Winner | null {
  return asWinner(findPaid(outcomes ?? []), labels);
}

/** The same for a market that counts as settled: while nobody names its winner, the last prices do. */
export function resolveWinningOutcome(
  market: Pick<DisplayMarket, 'yesPrice' | 'noPrice' | 'yesOutcomeLabel' | 'noOutcomeLabel'>,
  outcomes: readonly OutcomeRow[] | null | undefined,
): Winner | null {
  const labels = { yes: market.yesOutcomeLabel, no: market.noOutcomeLabel };
  const rows = outcomes ?? [];
  const row =
    findPaid(rows) ?? rows.find(({ realtimePrice }) => readAmount(realtimePrice) >= NEARLY_CERTAIN_INR);
  if (row) return asWinner(row, labels);
  if (market.yesPrice === market.noPrice) return null;
  const side = market.yesPrice > market.noPrice ? 'yes' : 'no';
  return { side, label: sideName(side, labels) };
}

/** Shares held when the market closed. Some rows count net shares, others what is held of each outcome. */
export function remainingInventory(positions: readonly PortfolioPosition[]): number {
  let net = 0;
  let held = 0;
  for (const { netShares, outcomesHeld } of positions) {
    if (String(netShares ?? '').trim() !== '') net += Math.abs(readAmount(netShares));
    else held += Math.max(0, readAmount(outcomesHeld));
  }
  return net > 0 ? net : held;
}

interface Settled {
  winnerSide: TradeSide | null;
  heldSide: TradeSide | 'mixed' | null;
  remainingShares: number;
  /** Rupees. */
  returns?: number;
}

export function classifySettleStory({
  winnerSide,
  heldSide,
  remainingShares,
  returns = 0,
}: Settled): SettleStory {
  if (remainingShares <= 0) return 'exited';
  if (heldSide === 'mixed') return returns > NOTHING_INR ? 'won' : 'lost';
  return winnerSide && winnerSide === heldSide ? 'won' : 'lost';
}

/** Rupees over all rows. */
export function sumPositionMoney(
  positions: readonly PortfolioPosition[],
  which: 'invested' | 'returns',
): number {
  const amountOf = (row: PortfolioPosition) =>
    which === 'invested' ? (row.totalInvested ?? row.costBasis) : (row.totalReturns ?? row.realizedPnl);
  return round2(positions.reduce((sum, row) => sum + readAmount(amountOf(row)), 0));
}
