/*
 * Works out how many shares a stake buys and which side of a casino question wins. The settling
 * functions share one path: they read the bet out of the code, return null if the code or the
 * result is unusable, and otherwise turn a comparison into "yes" or "no" through `yesWhen`. Only
 * crash can also give "house". The functions hold no state, so a round can be settled again with
 * the same outcome.
 */
import { CONTRACT_FACE_INR, rupeesToMinor } from './money';
import type { TradeSide } from './types';

export interface SizedStake {
  shares: number;
  /** Rupees. */
  cost: number;
  /**
   * Rupees paid if the shares win: each brings the face value of a contract, whatever it cost.
   */
  payout: number;
}

/** How many whole shares a stake buys; null when it buys none. Counted in paise, for 0.1 × 3 is not 0.3 in rupees. */
export function sizeStake(
  stake: number,
  price: number | null | undefined,
  maxShares?: number | null,
): SizedStake | null {
  // A missing price becomes 0 and is turned away two lines down, after a division that gives
  // Infinity or NaN but does not throw.
  const priceMinor = rupeesToMinor(price ?? 0);
  const affordable = Math.floor(rupeesToMinor(stake) / priceMinor);
  // Written as a negation so that a NaN price is refused too; `priceMinor <= 0` would let it
  // through.
  if (!(priceMinor > 0) || !Number.isFinite(affordable)) return null;
  // No cap, 0 and negative numbers all mean unlimited. A cap between 0 and 1 does count: it is
  // floored to 0 and nothing is bought.
  const cap = maxShares ?? 0;
  const shares = cap > 0 ? Math.min(affordable, Math.floor(cap)) : affordable;
  if (shares < 1) return null;
  return { shares, cost: (shares * priceMinor) / 100, payout: shares * CONTRACT_FACE_INR };
}

/**
 * What a round's result makes of a question: the side that wins, "house" when neither does, null when the code is not
 * one of the game or the result is not there yet.
 */
export type BetResult = TradeSide | 'house' | null;

type Text = string | null | undefined;
type Figure = number | null | undefined;

const yesWhen = (holds: boolean): TradeSide => (holds ? 'yes' : 'no');
/**
 * Refuses NaN and Infinity, so that a broken result gives null and not a lost bet.
 */
const isFigure = (value: Figure): value is number => typeof value === 'number' && Number.isFinite(value);
/**
 * Reads the first group of `form` as a number, or gives null where the code does not match. The
 * patterns passed in are anchored at both ends, so extra characters around a code make it invalid.
 */
const codeNumber = (code: Text, form: RegExp): number | null => {
  const digits = form.exec(code ?? '')?.[1];
  return digits === undefined ? null : Number(digits);
};

export type DiceOp = 'gt' | 'lt' | 'eq';

export const DICE_OP_SYMBOL: Record<DiceOp, string> = { gt: '>', lt: '<', eq: '=' };

export function diceSlugParts(code: Text): { op: DiceOp; threshold: number } | null {
  // Without a match the empty array leaves `op` undefined, which becomes null below. Thresholds
  // have one or two digits: "sum_gt_7" gives `gt` and 7, "sum_gt_123" gives null.
  const [, op, threshold] = /^sum_(gt|lt|eq)_(\d{1,2})$/.exec(code?.trim() ?? '') ?? [];
  return op ? { op: op as DiceOp, threshold: Number(threshold) } : null;
}

export function diceSlugOp(code: Text): DiceOp | null {
  return diceSlugParts(code)?.op ?? null;
}

export function diceWinnerForSlug(code: Text, sum: Figure): BetResult {
  const parts = diceSlugParts(code);
  if (!parts || !isFigure(sum)) return null;
  const { op, threshold } = parts;
  if (op === 'eq') return yesWhen(sum === threshold);
  // Both comparisons are strict: a sum of 7 loses "sum_gt_7" as well as "sum_lt_7".
  return yesWhen(op === 'gt' ? sum > threshold : sum < threshold);
}

export function coinTossWinnerForSlug(code: Text, coin: Text): BetResult {
  if (!coin) return null;
  switch (code?.trim()) {
    case 'coin':
    case 'coin_toss':
      // The plain toss asks for heads, so tails is "no"; a result that is neither settles nothing.
      return coin === 'heads' || coin === 'tails' ? yesWhen(coin === 'heads') : null;
    case 'coin_heads':
      return yesWhen(coin === 'heads');
    case 'coin_tails':
      return yesWhen(coin === 'tails');
    default:
      return null;
  }
}

/** Getting across no lane at all is a result too. */
export function chickenWinnerForSlug(code: Text, lanes: Figure): BetResult {
  // Lanes 1 to 10 only; "chicken_cross_11" is not a bet. Going further than the target also wins.
  const target = codeNumber(code, /^chicken_cross_([1-9]|10)$/);
  return target === null || !isFigure(lanes) ? null : yesWhen(lanes >= target);
}

/** "crash_gt_1_5x" aims at 1.5. */
export function crashTargetMultiplier(code: Text): number | null {
  const digits = /^crash_gt_(\d+(?:_\d+)?)x$/.exec(code?.trim() ?? '')?.[1];
  // Without a match this is `Number(undefined)`, which is NaN and ends as null.
  const target = Number(digits?.replace('_', '.'));
  return Number.isFinite(target) ? target : null;
}

/** A bust at 1.00 beats both sides. */
export function crashWinnerForSlug(code: Text, bust: Figure): BetResult {
  const target = crashTargetMultiplier(code);
  if (target === null || !isFigure(bust)) return null;
  // The house is checked first, so a target of 1 cannot win on a bust at 1.
  return bust <= 1 ? 'house' : yesWhen(bust >= target);
}

export function flushWinnerForSlug(code: Text, hand: Text): BetResult {
  // The whole name has to match: a straight flush loses "flush_flush".
  return code && hand ? yesWhen(code === `flush_${hand}`) : null;
}

/** Counted from 0; the screens show one more. */
export function plinkoSlugBucket(code: Text): number | null {
  return codeNumber(code?.trim(), /^plinko_bucket_(\d{1,2})$/);
}

export function plinkoWinnerForSlug(code: Text, landed: Figure): BetResult {
  const bucket = plinkoSlugBucket(code);
  return bucket === null || !isFigure(landed) ? null : yesWhen(landed === bucket);
}

export const LAST_POCKET = 36;
/**
 * Shared by the pocket colours and the red and black bets, so that both agree.
 */
const RED_POCKETS = new Set([1, 3, 5, 7, 9, 12, 14, 16, 18, 19, 21, 23, 25, 27, 30, 32, 34, 36]);

/**
 * Expects a pocket of the wheel: any number that is neither 0 nor in the red set comes out black.
 */
export function roulettePocketColor(pocket: number): 'green' | 'red' | 'black' {
  if (pocket === 0) return 'green';
  return RED_POCKETS.has(pocket) ? 'red' : 'black';
}

const within = (from: number, to: number) => (pocket: number) => pocket >= from && pocket <= to;

/**
 * The tests hold for pockets 1 to 36. On 0 `black` and `even` would be true as well, so
 * `rouletteWinnerForSlug` rules out 0 before it asks them.
 */
const ROULETTE_BETS = {
  red: (pocket: number) => RED_POCKETS.has(pocket),
  black: (pocket: number) => !RED_POCKETS.has(pocket),
  even: (pocket: number) => pocket % 2 === 0,
  odd: (pocket: number) => pocket % 2 === 1,
  low: within(1, 18),
  high: within(19, 36),
  '1st_dozen': within(1, 12),
  '2nd_dozen': within(13, 24),
  '3rd_dozen': within(25, 36),
};

export type RouletteOp = keyof typeof ROULETTE_BETS;

export function rouletteSlugOp(code: Text): RouletteOp | null {
  const bet = /^roulette_(.+)$/.exec(code?.trim() ?? '')?.[1] ?? '';
  // `hasOwn` keeps inherited names such as "constructor" from passing as bets.
  return Object.hasOwn(ROULETTE_BETS, bet) ? (bet as RouletteOp) : null;
}

/** On 0 every bet of the table loses. */
export function rouletteWinnerForSlug(code: Text, pocket: Figure): BetResult {
  const bet = rouletteSlugOp(code);
  if (!bet || !isFigure(pocket) || !within(0, LAST_POCKET)(pocket)) return null;
  return yesWhen(pocket !== 0 && ROULETTE_BETS[bet](pocket));
}

export function wheelWinnerForSlug(code: Text, color: Text): BetResult {
  // A code without the prefix is no wheel code and gives null; with it, any other colour is a
  // loss.
  return code?.startsWith('wheel_') && color ? yesWhen(code === `wheel_${color}`) : null;
}

/** One over of a live cricket match, with the lines its questions are asked against. */
export interface OverResult {
  runs: number;
  fours: number;
  sixes: number;
  wickets: number;
  singles: number;
  twos: number;
  dots: number;
  extras: number;
  runsLine: number;
  singlesLine: number;
  dotsMin: number;
}

/**
 * Lines must be beaten, while `dotsMin` only has to be reached: 3 dots with a minimum of 3 is a
 * yes.
 */
const OVER_BETS: Record<string, (over: OverResult) => boolean> = {
  zb_runs_over: (over) => over.runs > over.runsLine,
  zb_boundary: (over) => over.fours + over.sixes > 0,
  zb_six: (over) => over.sixes > 0,
  zb_wicket: (over) => over.wickets > 0,
  zb_singles: (over) => over.singles > over.singlesLine,
  zb_two: (over) => over.twos > 0,
  zb_dots: (over) => over.dots >= over.dotsMin,
  zb_extra: (over) => over.extras > 0,
  zb_two_boundaries: (over) => over.fours + over.sixes >= 2,
  zb_odd_runs: (over) => over.runs % 2 === 1,
};

export function zbWinnerForSlug(code: Text, over: OverResult | null | undefined): BetResult {
  // Only the table's own keys count, and the code is not trimmed, so it must match exactly.
  const question = code && Object.hasOwn(OVER_BETS, code) ? OVER_BETS[code] : undefined;
  return question && over ? yesWhen(question(over)) : null;
}
