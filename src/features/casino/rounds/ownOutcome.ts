/** What the phone knows of the user's bets on a settled round, before the server's list has it. */
import type { CasinoBet } from '@/core/store/casinoBets';
import type { BetResult } from '@/market/betCodes';
import { round2 } from '@/market/money';
import type { TradeSide } from '@/market/types';

export interface OwnOutcome {
  staked: number;
  won: number;
}

export type BetLookup = (roundNo: string | null, slug: string, side: TradeSide) => CasinoBet | null;

/** Null when nothing was put on the question. */
export function questionOutcome<Result extends { roundNo: string }>(
  betFor: BetLookup,
  result: Result | null,
  slug: string | null,
  winner: (slug: string, result: Result) => BetResult,
): OwnOutcome | null {
  if (!result || !slug) return null;
  const wins = winner(slug, result);
  let [staked, won] = [0, 0];
  for (const side of ['yes', 'no'] as const) {
    const bet = betFor(result.roundNo, slug, side);
    if (!bet) continue;
    staked += bet.cost;
    if (side === wins) won += bet.payout;
  }
  return staked > 0 ? { staked: round2(staked), won } : null;
}

/** The same of several questions together. */
export function roundOutcome<Result extends { roundNo: string }>(
  betFor: BetLookup,
  result: Result | null,
  slugs: readonly string[],
  winner: (slug: string, result: Result) => BetResult,
): OwnOutcome | null {
  const outcomes = slugs.map((slug) => questionOutcome(betFor, result, slug, winner));
  const sum = (part: keyof OwnOutcome) =>
    outcomes.reduce((total, outcome) => total + (outcome?.[part] ?? 0), 0);
  return sum('staked') > 0 ? { staked: round2(sum('staked')), won: sum('won') } : null;
}
