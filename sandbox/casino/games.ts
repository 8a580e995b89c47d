/*
 * Holds the rules of the table games as data. For a round, questions gives what can be bet on and
 * at which chance, draw makes the outcome, and winnerOf turns the two into a winner. Nothing is
 * kept between rounds. A chance is stated apart from the draw it describes, so a change to one
 * needs a matching change in the other.
 */
import type { Side, Winner } from '../book';
import type { Random } from '../random';

/** A question of a round. Markets and bets are told apart by its slug. */
export interface Question<Outcome = object> {
  slug: string;
  title: string;
  /** Of YES, in the long run. */
  chance: number;
  /** Further fields of the game's document. */
  details?: object;
  labels?: Record<Side, string>;
  isYes(outcome: Outcome): boolean;
}

export interface Game<Outcome = object> {
  game: string;
  displayName: string;
  bettingSec: number;
  intervalSec: number;
  /** Further fields of the game's document, and of each of its rounds. */
  details?: object;
  roundDetails?(roundNo: number): object;
  questions(roundNo: number): Question<Outcome>[];
  /**
   * Needs the same roundNo as questions, since the board of plinko depends on it.
   */
  draw(random: Random, roundNo: number): Outcome;
  /** What beats both sides of every question. */
  isHouseWin?(outcome: Outcome): boolean;
}

export function winnerOf<Outcome>(
  game: Game<Outcome>,
  question: Question<Outcome>,
  outcome: Outcome,
): Winner {
  // Asked first: a crash of 1.00 is not YES, so without this line NO would win it.
  if (game.isHouseWin?.(outcome)) return 'house';
  return question.isYes(outcome) ? 'yes' : 'no';
}

/**
 * Like SLOW, this adds up to 60 seconds from one round to the next.
 */
const QUICK = { bettingSec: 55, intervalSec: 5 };
/** The playfield needs longer to show what happened. */
const SLOW = { bettingSec: 50, intervalSec: 10 };

const dice: Game<{ dieA: number; dieB: number }> = {
  game: 'dice',
  displayName: 'Dice',
  ...QUICK,
  // Of the 36 ordered pairs, 5 + 4 + 3 + 2 + 1 = 15 total above 7, as many below, 6 exactly 7, and
  // 3 + 2 + 1 = 6 above 9. Questions overlap: a total of 10 is YES for two of them.
  questions: () =>
    [
      { slug: 'sum_gt_7', title: 'Dice total above 7', chance: 15 / 36, isIt: (sum: number) => sum > 7 },
      { slug: 'sum_lt_7', title: 'Dice total below 7', chance: 15 / 36, isIt: (sum: number) => sum < 7 },
      { slug: 'sum_eq_7', title: 'Dice total exactly 7', chance: 6 / 36, isIt: (sum: number) => sum === 7 },
      { slug: 'sum_gt_9', title: 'Dice total above 9', chance: 6 / 36, isIt: (sum: number) => sum > 9 },
    ].map(({ isIt, ...question }) => ({ ...question, isYes: ({ dieA, dieB }) => isIt(dieA + dieB) })),
  draw: (random) => ({ dieA: random.whole(1, 6), dieB: random.whole(1, 6) }),
};

const coinToss: Game<{ coinResult: 'heads' | 'tails' }> = {
  game: 'coin_toss',
  displayName: 'Coin Toss',
  ...QUICK,
  questions: () => [
    {
      slug: 'coin_toss',
      title: 'Coin toss: heads or tails?',
      chance: 0.5,
      labels: { yes: 'Heads', no: 'Tails' },
      isYes: ({ coinResult }) => coinResult === 'heads',
    },
  ],
  draw: (random) => ({ coinResult: random.next() < 0.5 ? 'heads' : 'tails' }),
};

const crash: Game<{ crashMultiplier: number }> = {
  game: 'crash',
  displayName: 'Crash',
  ...SLOW,
  // A random r reaches 2x when 97 / (1 - r) is at least 200, so from r = 0.515 on, which leaves a
  // chance of 0.485.
  questions: () => [
    {
      slug: 'crash_gt_2x',
      title: 'Reaches 2x',
      chance: 0.485,
      details: { targetMultiplier: 2 },
      labels: { yes: 'Above', no: 'Below' },
      isYes: ({ crashMultiplier }) => crashMultiplier >= 2,
    },
  ],
  // Twice as high is half as likely; three flights in a hundred never leave the ground.
  draw: (random) => ({ crashMultiplier: Math.max(1, Math.floor(97 / (1 - random.next())) / 100) }),
  // Rounding down makes anything below 1.01 count as 1: r = 0.035 gives 100.5, floored to 100, and
  // the house wins. NO is left with 1.01 to 1.99.
  isHouseWin: ({ crashMultiplier }) => crashMultiplier <= 1,
};

const LANES = 10;
const SURVIVE = 0.8;

const chicken: Game<{ chickenLanes: number; reachedSide: boolean }> = {
  game: 'chicken',
  displayName: 'Chicken',
  ...SLOW,
  details: { layout: { lanes: LANES, survivePerLane: SURVIVE } },
  questions: () =>
    [2, 3, 5, 7, LANES].map((lanes) => ({
      slug: `chicken_cross_${lanes}`,
      title:
        lanes === LANES ? 'Will the chicken reach the other side?' : `Will the chicken cross lane ${lanes}?`,
      chance: SURVIVE ** lanes,
      details: { lanes },
      isYes: ({ chickenLanes }) => chickenLanes >= lanes,
    })),
  draw(random) {
    let chickenLanes = 0;
    // Stops at the first failure, so 0.3, 0.7, 0.9 gives two lanes, and crossing n lanes has the
    // chance SURVIVE ** n. The lane limit is checked first, so nothing is drawn after the last
    // lane.
    while (chickenLanes < LANES && random.next() < SURVIVE) chickenLanes += 1;
    return { chickenLanes, reachedSide: chickenLanes === LANES };
  },
};

/**
 * Twenty segments: 10 blue, 6 green, 3 purple and 1 gold. The blank that starts the second part
 * keeps its first word apart from the blue before it.
 */
const SEGMENTS = 'gold blue green blue purple blue green blue green blue'
  .concat(' purple blue green blue green blue purple blue green blue')
  .split(' ');

const wheel: Game<{ wheelSegment: number; wheelColor: string }> = {
  game: 'wheel',
  displayName: 'Wheel',
  ...SLOW,
  details: { layout: { segments: SEGMENTS } },
  questions: () =>
    ['blue', 'green', 'purple', 'gold'].map((color) => ({
      slug: `wheel_${color}`,
      title: color[0]!.toUpperCase() + color.slice(1),
      chance: SEGMENTS.filter((one) => one === color).length / SEGMENTS.length,
      details: { color },
      isYes: ({ wheelColor }) => wheelColor === color,
    })),
  draw(random) {
    const wheelSegment = random.whole(0, SEGMENTS.length - 1);
    return { wheelSegment, wheelColor: SEGMENTS[wheelSegment]! };
  },
};

/** Every third round is played on the tall board, whose outer cups catch what falls beyond them. */
const rowsOf = (roundNo: number) => (roundNo % 3 === 0 ? 16 : 8);
/**
 * On 8 rows the cup is the number of rights. On 16 rows 4 is taken off first: 10 rights land in
 * cup 6, 0 to 4 in cup 0, and 12 to 16 in cup 8.
 */
const cupOf = (rows: number, rights: number) => Math.min(8, Math.max(0, rights - (rows - 8) / 2));

/** Ways to fall to the right so many times, out of all ways. */
function chanceOfRights(rows: number, rights: number) {
  let ways = 1;
  // Multiplying before dividing keeps ways whole: for 8 rows and 2 rights it goes 1, 8, 28, and 28
  // / 256 is about 0.109.
  for (let i = 0; i < rights; i += 1) ways = (ways * (rows - i)) / (i + 1);
  return ways / 2 ** rows;
}

const plinko: Game<{ path: ('L' | 'R')[]; bucket: number }> = {
  game: 'plinko',
  displayName: 'Plinko',
  ...SLOW,
  roundDetails: (roundNo) => ({ rowCount: rowsOf(roundNo) }),
  questions(roundNo) {
    const rows = rowsOf(roundNo);
    const chances = Array.from({ length: 9 }, () => 0);
    // Adds up, because several counts share an outer cup on the tall board: cup 0 gets 1 + 16 +
    // 120 + 560 + 1820 = 2517 of 65536 ways, about 0.038.
    for (let rights = 0; rights <= rows; rights += 1)
      chances[cupOf(rows, rights)]! += chanceOfRights(rows, rights);
    return chances.map((chance, cup) => ({
      slug: `plinko_bucket_${cup}`,
      title: `Ball lands in slot ${cup + 1}`,
      chance,
      isYes: ({ bucket }) => bucket === cup,
    }));
  },
  draw(random, roundNo) {
    const rows = rowsOf(roundNo);
    const path = Array.from({ length: rows }, () => random.pick(['L', 'R'] as const));
    return { path, bucket: cupOf(rows, path.filter((turn) => turn === 'R').length) };
  },
};

const RED = [1, 3, 5, 7, 9, 12, 14, 16, 18, 19, 21, 23, 25, 27, 30, 32, 34, 36];
/**
 * The tests expect 1 to 36. Zero would pass as black, even and low, so isYes rules it out before
 * asking them.
 */
const POCKETS: [string, string, (pocket: number) => boolean][] = [
  ['red', 'Red', (pocket) => RED.includes(pocket)],
  ['black', 'Black', (pocket) => !RED.includes(pocket)],
  ['even', 'Even', (pocket) => pocket % 2 === 0],
  ['odd', 'Odd', (pocket) => pocket % 2 === 1],
  ['low', 'Low', (pocket) => pocket <= 18],
  ['high', 'High', (pocket) => pocket > 18],
  ['1st_dozen', '1st dozen', (pocket) => pocket <= 12],
  ['2nd_dozen', '2nd dozen', (pocket) => pocket > 12 && pocket <= 24],
  ['3rd_dozen', '3rd dozen', (pocket) => pocket > 24],
];

const roulette: Game<{ rouletteNumber: number }> = {
  game: 'roulette',
  displayName: 'Roulette',
  ...QUICK,
  // The name decides the chance: dozens hold 12 of the 37 pockets, the others 18. A group of
  // another size would need its own number.
  questions: () =>
    POCKETS.map(([name, title, isIn]) => ({
      slug: `roulette_${name}`,
      title,
      chance: (name.endsWith('dozen') ? 12 : 18) / 37,
      isYes: ({ rouletteNumber }) => rouletteNumber > 0 && isIn(rouletteNumber),
    })),
  draw: (random) => ({ rouletteNumber: random.whole(0, 36) }),
};

/**
 * Ways out of the 22,100 three-card hands, each counted without the better hands: 4 × 286 = 1144
 * suited hands less 48 straight flushes leave 1096.
 */
const HANDS: [string, string, number][] = [
  ['pair', 'Pair', 3744],
  ['flush', 'Flush', 1096],
  ['straight', 'Straight', 720],
  ['three_of_a_kind', '3 of a kind', 52],
  ['straight_flush', 'Straight flush', 48],
];

/** A card is 4 × its rank from 0 for the two, plus its suit. */
export function handOf(cards: number[]) {
  const ranks = cards.map((card) => Math.floor(card / 4)).sort((a, b) => a - b);
  const [low, middle, high] = ranks as [number, number, number];
  const isFlush = new Set(cards.map((card) => card % 4)).size === 1;
  // The ace, 12, also comes before the two.
  const isStraight = middle === low + 1 && (high === middle + 1 || (low === 0 && high === 12));
  // Comes before the two single checks, which would both match such a hand.
  if (isFlush && isStraight) return 'straight_flush';
  if (low === high) return 'three_of_a_kind';
  if (isStraight) return 'straight';
  if (isFlush) return 'flush';
  return low === middle || middle === high ? 'pair' : 'high_card';
}

const flush: Game<{ c1: number; c2: number; c3: number; flushHand: string }> = {
  game: 'flush',
  displayName: '3-Card Poker',
  ...QUICK,
  questions: () =>
    HANDS.map(([hand, title, ways]) => ({
      slug: `flush_${hand}`,
      title,
      chance: ways / 22_100,
      isYes: ({ flushHand }) => flushHand === hand,
    })),
  draw(random) {
    const deck = Array.from({ length: 52 }, (_, card) => card);
    // Taking each card out of the deck keeps it from coming twice, so the upper bound goes from 51
    // to 50 to 49.
    const [c1, c2, c3] = [0, 1, 2].map(() => deck.splice(random.whole(0, deck.length - 1), 1)[0]!) as [
      number,
      number,
      number,
    ];
    return { c1, c2, c3, flushHand: handOf([c1, c2, c3]) };
  },
};

/**
 * Casino builds one table per entry, keyed by game, so those names must differ. The lobby keeps
 * this order.
 */
export const GAMES: Game[] = [crash, dice, coinToss, flush, roulette, wheel, chicken, plinko];
