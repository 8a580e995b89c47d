/** Whole rupees. */
export const CASINO_STAKES = [10, 50, 100, 500] as const;
export const CASINO_STAKE_MIN = 5;
export const CASINO_STAKE_MAX = 2000;
export const DEFAULT_CASINO_STAKE = 50;

export type CasinoStake = (typeof CASINO_STAKES)[number];

/** A saved stake is always one of the four chips. */
export function coerceCasinoStake(value: unknown): CasinoStake {
  return CASINO_STAKES.find((stake) => stake === value) ?? DEFAULT_CASINO_STAKE;
}
