/*
 * Builds the catalogue of contests that a match can offer, as plain data. Short tuples go through
 * `plan`, which works out the fee and fills in the usual settings, and an optional second argument
 * then replaces those that a contest needs different. The contest types are made first, because
 * the plans point to these same objects.
 */
import type { ContestPlan, ContestType } from './contest';

/**
 * The badge path joins the first three characters of the short name, in capitals, with the colour:
 * Mega and 1D4ED8 give `/pictures/badge/MEG-1D4ED8.svg`. Changing either one asks for another
 * picture.
 */
const type = (
  key: string,
  name: string,
  shortName: string,
  sortOrder: number,
  color: string,
): ContestType => ({
  key,
  name,
  shortName,
  sortOrder,
  imageUrl: `/pictures/badge/${shortName.slice(0, 3).toUpperCase()}-${color}.svg`,
});

const MEGA = type('mega', 'Mega Contest', 'Mega', 1, '1D4ED8');
const HOT = type('hot', 'Hot Contest', 'Hot', 2, 'DC2626');
const HEAD_TO_HEAD = type('h2h', 'Head to Head', 'H2H', 3, '7C3AED');
const WINNER = type('winner', 'Winner Takes All', 'Winner', 4, 'B45309');
const PRACTICE = type('practice', 'Practice Contest', 'Practice', 5, '0F766E');
/**
 * The `sortOrder` values run 3, 1, 5, 2, 4 here, so whoever needs them in order has to sort by
 * that field.
 */
export const CONTEST_TYPES = [HEAD_TO_HEAD, MEGA, PRACTICE, HOT, WINNER];

type Usual = [name: string, type: ContestType | null, size: string, rupees: number, capacity: number];

/**
 * `more` is spread last and wins over the defaults, even with null: Mega Gold would allow 20
 * entries for its 200 places, but its null stays. A capacity of exactly 50 still means one entry.
 */
const plan = ([name, of, size, rupees, capacity]: Usual, more: Partial<ContestPlan> = {}): ContestPlan => ({
  name,
  type: of,
  size,
  fee: rupees * 100,
  capacity,
  maxEntries: capacity > 50 ? 20 : 1,
  flexible: false,
  fills: 0.85,
  payment: 'atOnce',
  ...more,
});

/** What every match offers: cheap and dear, free and full, and one for each thing that can become of a payment. */
export const CONTEST_PLANS: ContestPlan[] = [
  plan(['Mega Contest', MEGA, 'mega', 49, 500]),
  plan(['Mega Lite', MEGA, 'mega', 25, 300]),
  plan(['Mega Gold', MEGA, 'mega', 99, 200], { maxEntries: null }),
  plan(['Penny League', MEGA, 'mega', 5, 250], { fills: 0.97 }),
  plan(['Hot Hundred', HOT, 'mid', 149, 100], { maxEntries: 6 }),
  plan(['Growing Pot', HOT, 'mid', 75, 80], { flexible: true, maxEntries: 6, fills: 0.7 }),
  plan(['Small Hot', HOT, 'small', 199, 50], { maxEntries: 3 }),
  plan(['High Rollers', HOT, 'small', 499, 20], { flexible: true, fills: 0.6 }),
  plan(['Slow Bank', HOT, 'small', 30, 40], { maxEntries: 3, payment: 'late' }),
  plan(['Duel 15', HEAD_TO_HEAD, 'h2h', 15, 2], { fills: 0.5 }),
  plan(['Duel 50', HEAD_TO_HEAD, 'h2h', 50, 2], { fills: 0.5 }),
  plan(['Duel 100', HEAD_TO_HEAD, 'h2h', 100, 2], { fills: 1, maxEntries: 1 }),
  plan(['Duel 575', HEAD_TO_HEAD, 'h2h', 575, 2], { fills: 0 }),
  plan(['Last One Standing', WINNER, 'small', 20, 4], { fills: 0.75 }),
  plan(['Five Alive', WINNER, 'small', 100, 5], { fills: 0.6 }),
  plan(['Three Kings', WINNER, 'small', 1000, 3], { fills: 0.34 }),
  plan(['Free Practice', PRACTICE, 'practice', 0, 200], { maxEntries: 1 }),
  plan(['Free for Three', PRACTICE, 'practice', 0, 100], { maxEntries: 3 }),
  plan(['Weekend Special', null, 'small', 30, 60], { maxEntries: 3, payment: 'declined' }),
  plan(['Lost in the Post', null, 'small', 12, 30], { payment: 'never' }),
];
/** Nobody gets into this one any more. */
export const FULL_PLAN = plan(['Sold Out', MEGA, 'mega', 39, 120], { fills: 1 });
