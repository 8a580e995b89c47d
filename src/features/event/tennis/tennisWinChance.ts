/** In whole percent; both add up to 100. */
export interface TennisWinChance {
  player1: number;
  player2: number;
}

/** The chances that the price of a share in the first player's win, in rupees, stands for. */
export function tennisWinChance(price: number | null | undefined): TennisWinChance | null {
  if (typeof price !== 'number' || !(price >= 0 && price <= 10)) return null;
  const player1 = Math.round(price * 10);
  return { player1, player2: 100 - player1 };
}
