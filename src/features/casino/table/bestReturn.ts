import {
  type BetResult,
  chickenWinnerForSlug,
  diceWinnerForSlug,
  flushWinnerForSlug,
  LAST_POCKET,
  plinkoWinnerForSlug,
  rouletteWinnerForSlug,
  wheelWinnerForSlug,
} from '@/market/betCodes';
import type { TradeSide } from '@/market/types';

import { DICE_TOTALS } from '../bets/tableMoney';
import { DEFAULT_CHICKEN_LANES } from '../chicken/chickenRound';
import { FLUSH_HANDS, flushHandForSlug } from '../flush/cards';
import { BUCKET_COUNT } from '../plinko/board';
import { gameOfSlug } from '../rounds/roundResults';
import { WHEEL_COLORS, wheelColorForSlug } from '../wheel/wheelRound';

/** One way in which a round can end: who wins a question then, or null for a question that we can't read. */
type End = (slug: string) => BetResult;

const span = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, at) => from + at);

/** By game. Coin toss and crash ask a single question, and those of an over hardly depend on each other. */
const ENDS: Record<string, readonly End[]> = {
  dice: span(...DICE_TOTALS).map((sum) => (slug) => diceWinnerForSlug(slug, sum)),
  chicken: span(0, DEFAULT_CHICKEN_LANES).map((lanes) => (slug) => chickenWinnerForSlug(slug, lanes)),
  plinko: span(0, BUCKET_COUNT - 1).map((bucket) => (slug) => plinkoWinnerForSlug(slug, bucket)),
  roulette: span(0, LAST_POCKET).map((pocket) => (slug) => rouletteWinnerForSlug(slug, pocket)),
  wheel: WHEEL_COLORS.map((color) => (slug) => wheelColorForSlug(slug) && wheelWinnerForSlug(slug, color)),
  flush: FLUSH_HANDS.map((hand) => (slug) => flushHandForSlug(slug) && flushWinnerForSlug(slug, hand)),
};

interface PossibleWin {
  slug: string;
  side: TradeSide;
  /** Null when we don't know it. */
  payout: number | null;
}

/** The most that one end of the round can bring back; the bets are those of one game. */
export function bestReturn(bets: readonly PossibleWin[]): number {
  const game = bets.map(({ slug }) => gameOfSlug(slug)).find(Boolean) ?? '';
  const returns = (ENDS[game] ?? [() => null]).map((winnerOf) => {
    const won = new Map<string, number>();
    for (const { slug, side, payout } of bets) {
      const winner = winnerOf(slug);
      // Also of a question that we can't read, only one side wins.
      if (winner === side || winner === null) won.set(slug, Math.max(won.get(slug) ?? 0, payout ?? 0));
    }
    return [...won.values()].reduce((sum, payout) => sum + payout, 0);
  });
  return Math.max(...returns);
}
