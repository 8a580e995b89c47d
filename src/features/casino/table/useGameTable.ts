import { useCallback, useMemo } from 'react';

import { invalidateCasinoMyRounds } from '@/api/invalidation';
import type { BetResult } from '@/market/betCodes';
import type { DisplayMarket } from '@/market/types';
import type { OrderFill } from '@/orders/placeOrder';

import { type ArmedBet, useOneTapBet } from '../bets/useOneTapBet';
import { pastResults, useHeldReveal, useRoundReveal } from '../rounds/reveal';
import { isAtLeast, isBettingOpen, rolledRoundNo } from '../rounds/roundClock';
import type { CasinoGameMetadata } from '../rounds/roundDocument';
import { type CasinoRoundBundle, useCasinoRound } from '../rounds/useCasinoRound';
import { useRoundPhase } from '../rounds/useRoundPhase';
import { useTableClock } from '../rounds/useTableClock';
import { useTableResult } from '../rounds/useTableResult';
import { useTableBalance } from './useTableBalance';
import { useTableStake } from './useTableStake';

export type ResultOf<Meta extends CasinoGameMetadata> = NonNullable<Meta['lastRound']>;

export interface GameRules<Meta extends CasinoGameMetadata> {
  game: string;
  /** The game's name in the statistics of its bets. */
  tag: string;
  bundle: CasinoRoundBundle<Meta>;
  /** How long its animation tells a result. */
  revealMs?: (result: ResultOf<Meta>, meta: Meta) => number;
  winner: (slug: string, result: ResultOf<Meta>) => BetResult;
  onPlaced?: (bet: ArmedBet, fill: OrderFill | null) => void;
}

export const slugOf = ({ categorySlug }: DisplayMarket): string | null => categorySlug || null;

/** What the round calls a question, else what its market is called. */
export const questionTitle = (meta: Pick<CasinoGameMetadata, 'questions'> | null, market: DisplayMarket) =>
  meta?.questions.find(({ slug }) => slug === market.categorySlug)?.title ?? market.title;

/** All that the screen of a game lives on, whichever game it is. */
export function useGameTable<Meta extends CasinoGameMetadata>(rules: GameRules<Meta>) {
  const { game, tag, bundle, revealMs, winner, onPlaced } = rules;
  const round = useCasinoRound(game, bundle);
  const { meta, timing, intervalSeconds, markets, marketsStale } = round;
  const currentRound = meta?.currentRound ?? null;
  const roundNo = currentRound?.roundNo ?? null;

  const phase = useRoundPhase(meta, timing);
  const rollsAt = timing?.rollsAt ?? null;
  const clock = useTableClock({ currentRound, rollsAt, status: phase, intervalSeconds });
  const bettingOpen = isBettingOpen(phase) && !clock.intervalMode && !marketsStale;
  const bet = useOneTapBet({
    roundNo,
    closesAt: currentRound?.closesAt ?? null,
    game: tag,
    onPlaced: (placed, fill) => {
      invalidateCasinoMyRounds();
      onPlaced?.(placed, fill);
    },
  });

  const reveal = useRoundReveal(meta, phase) as ResultOf<Meta> | null;
  const told = useHeldReveal(reveal, reveal && meta && revealMs ? revealMs(reveal, meta) : 0);
  const awaited = phase === 'rolling' || clock.intervalMode || reveal !== null;
  const isUntold = awaited && told === null;
  const result = useTableResult({
    game,
    roundNo,
    isUntold,
    reveal: told,
    winnerFor: (slug) => (told ? winner(slug, told) : null),
  });
  // Nothing may tell this round, nor a later one.
  const untoldNo = isUntold && meta && timing ? rolledRoundNo(meta, timing) : null;
  const isTold = useCallback((no: string) => !isAtLeast(no, untoldNo), [untoldNo]);
  const past = useMemo(
    () => pastResults((meta?.recent ?? []) as ResultOf<Meta>[], roundNo).filter((one) => isTold(one.roundNo)),
    [meta, roundNo, isTold],
  );

  const stake = useTableStake();
  const { balanceMinor, walletText } = useTableBalance(isUntold);
  return {
    round,
    meta,
    markets,
    currentRound,
    roundNo,
    phase,
    clock,
    /** The result that the animation shows now. */
    reveal,
    /** The same once the animation has told it. All words and figures wait for this one. */
    told,
    result,
    /** Newest first, without what isn't told yet. */
    past,
    isTold,
    stake,
    walletText,
    /** What every question card takes. */
    betting: {
      bettingOpen,
      stake: stake.stake,
      bet,
      investedCosts: result.invested.costs,
      balanceMinor,
    },
  };
}

export type BettingProps = ReturnType<typeof useGameTable>['betting'];
export type GameTable<Meta extends CasinoGameMetadata = CasinoGameMetadata> = ReturnType<
  typeof useGameTable<Meta>
>;
