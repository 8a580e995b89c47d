/** In whole percent; both add up to 100. */
export interface TennisWinChance {
  player1: number;
  player2: number;
}

/** The chances that a YES share's price in rupees stands for: on the winner of a tennis match, YES is the first player. */
export function tennisWinChance(yesPrice: number | null | undefined): TennisWinChance | null {
  if (typeof yesPrice !== 'number' || !(yesPrice >= 0 && yesPrice <= 10)) return null;
  const player1 = Math.round(yesPrice * 10);
  return { player1, player2: 100 - player1 };
}
