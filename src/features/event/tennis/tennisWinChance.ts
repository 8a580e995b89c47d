import { marksForChance } from '@/market/sharePrices';
import type { TradeSide } from '@/market/types';

/** In whole percent; both add up to 100. */
export interface TennisWinChance {
  player1: number;
  player2: number;
}

/**
 * The chances that the price of a YES share, in rupees, stands for. YES is rounded and the other player has the rest, as
 * on the market's own card.
 */
export function tennisWinChance(
  yesPrice: number | null | undefined,
  sideOfFirst: TradeSide,
): TennisWinChance | null {
  if (typeof yesPrice !== 'number' || !(yesPrice >= 0 && yesPrice <= 10)) return null;
  const { yes } = marksForChance(yesPrice / 10);
  const no = 100 - yes;
  return sideOfFirst === 'yes' ? { player1: yes, player2: no } : { player1: no, player2: yes };
}
