import { isVoidedInPosition } from '@/market/marketStatus';
import type { PositionCard } from '@/market/types';

export type PositionTone = 'settledGain' | 'settledLoss' | 'gain' | 'loss' | 'flat';

interface Position {
  position: Pick<PositionCard, 'shares' | 'avg' | 'pnl' | 'unrealizedPnl'>;
  /** Rupees. */
  invested?: number;
  /** Rupees that the shares pay if their side wins. */
  potentialPayout?: number;
  /** "won", or how else the market ended. */
  settled?: string | null;
  isClosed?: boolean;
  marketStatus?: string | number | null;
}

export const isFlat = (rupees: number) => Math.abs(rupees) <= 0.0001;

function resolveTone({ position: { pnl }, settled }: Position): PositionTone {
  if (settled) return settled === 'won' ? 'settledGain' : 'settledLoss';
  if (isFlat(pnl)) return 'flat';
  return pnl > 0 ? 'gain' : 'loss';
}

function putIn({
  position: { shares, avg, pnl },
  invested,
  potentialPayout = 0,
  isClosed,
}: Position): number {
  const paid = invested ?? avg * shares;
  // Closed positions come without their cost when all shares are gone; payout and profit give it back.
  const lost = isClosed && paid <= 0 && shares > 0;
  return Math.round(lost ? Math.max(0, (pnl > 0 ? potentialPayout : 0) - pnl) : paid);
}

/** The figures of a position card, in rupees. */
export function positionFigures(given: Position) {
  const { position, potentialPayout, isClosed, marketStatus } = given;
  const invested = putIn(given);
  const open = potentialPayout === undefined ? null : Math.round(potentialPayout);
  return {
    tone: resolveTone(given),
    invested,
    returns: isClosed ? position.pnl : position.unrealizedPnl,
    /** null while nobody knows. */
    payout: isClosed ? Math.max(0, invested + Math.round(position.pnl)) : open,
    voided: isVoidedInPosition(marketStatus),
  };
}
