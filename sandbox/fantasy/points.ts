/*
 * Turns the deliveries of a cricket match into fantasy points for the players of both elevens. The
 * balls are first added up into plain figures per player, and these are then priced by the rules
 * table, so counting and pricing can change apart from each other. Strike rate and economy look up
 * a band, while milestones and hauls add up all the steps reached. The player of the match can be
 * found only after everybody has their points, so that bonus comes last.
 */
import type { Scorecard } from '../stories/cricket/scorecard';

interface FormatPoints {
  four: number;
  six: number;
  /**
   * Steps add up instead of replacing each other: a T20 hundred earns 4 + 8 + 16 = 28.
   */
  milestones: { runs: number; points: number }[];
  duck: number;
  /**
   * Balls a batter must have faced before the strike rate counts; null turns these points off for
   * the format.
   */
  srMinBalls: number | null;
  wicket: number;
  maiden: number;
  haul: { wickets: number; points: number }[];
  tenWicketBonus: number;
  economyMinBalls: number | null;
  perInnings: boolean;
}

const T20: FormatPoints = {
  four: 4,
  six: 6,
  milestones: [
    { runs: 30, points: 4 },
    { runs: 50, points: 8 },
    { runs: 100, points: 16 },
  ],
  duck: -2,
  srMinBalls: 10,
  wicket: 30,
  maiden: 12,
  haul: [
    { wickets: 3, points: 4 },
    { wickets: 4, points: 8 },
    { wickets: 5, points: 12 },
  ],
  tenWicketBonus: 0,
  economyMinBalls: 12,
  perInnings: false,
};

/** What players earn. People read this table, and all matches are scored by it. */
export const POINTS_RULES = {
  formats: {
    t20: T20,
    ipl: { ...T20, milestones: [{ runs: 25, points: 4 }, ...T20.milestones.slice(1)] },
    odi: {
      ...T20,
      milestones: [
        { runs: 50, points: 4 },
        { runs: 100, points: 8 },
      ],
      duck: -3,
      srMinBalls: 20,
      wicket: 25,
      maiden: 4,
      haul: [
        { wickets: 4, points: 4 },
        { wickets: 5, points: 8 },
      ],
      economyMinBalls: 30,
    },
    test: {
      ...T20,
      milestones: [
        { runs: 50, points: 4 },
        { runs: 100, points: 8 },
        { runs: 200, points: 16 },
      ],
      duck: -4,
      srMinBalls: null,
      wicket: 16,
      maiden: 0,
      haul: [
        { wickets: 4, points: 4 },
        { wickets: 5, points: 8 },
      ],
      tenWicketBonus: 16,
      economyMinBalls: null,
      perInnings: true,
    },
  },
  shared: {
    run: 1,
    catch: 8,
    stumping: 12,
    runOut: 6,
    fieldingBonus: { points: 4, atLeast: 3 },
    playingXi: 4,
    playerOfTheMatch: 10,
  },
  strikeRate: {
    bands: [
      { atLeast: 170, points: 6 },
      { atLeast: 150, points: 4 },
      { atLeast: 130, points: 2 },
      { atLeast: 70, points: 0 },
      { atLeast: 60, points: -2 },
      { atLeast: 50, points: -4 },
    ],
    otherwise: -6,
  },
  economy: {
    bands: [
      { below: 5, points: 6 },
      { atMost: 5.99, points: 4 },
      { atMost: 7, points: 2 },
      { atMost: 10, points: 0 },
      { atMost: 11, points: -2 },
      { atMost: 12, points: -4 },
    ] as ({ points: number } & ({ below: number } | { atMost: number }))[],
    otherwise: -6,
  },
  multipliers: { captain: 2, viceCaptain: 1.5 },
};

interface Figures {
  runs: number;
  faced: number;
  fours: number;
  sixes: number;
  isOut: boolean;
  /**
   * Balls without an extra, which is what the economy rate is divided by.
   */
  bowled: number;
  /**
   * All runs off the bowler's deliveries, those with an extra included.
   */
  conceded: number;
  wickets: number;
  maidens: number;
  catches: number;
  stumpings: number;
  runOuts: number;
}

/**
 * A template that must stay untouched: each player gets a copy, since the figures are changed in
 * place.
 */
const NOTHING: Figures = {
  runs: 0,
  faced: 0,
  fours: 0,
  sixes: 0,
  isOut: false,
  bowled: 0,
  conceded: 0,
  wickets: 0,
  maidens: 0,
  catches: 0,
  stumpings: 0,
  runOuts: 0,
};

/** What each player has done, out of the balls that were bowled. */
function figuresOf({ deliveries }: Scorecard): Map<string, Figures> {
  const all = new Map<string, Figures>();
  // Finds or creates the figures of a player and hands out the stored object itself, so adding to
  // the result changes what the map holds.
  const of = ({ playerId }: { playerId: string }) => {
    const known = all.get(playerId) ?? { ...NOTHING };
    all.set(playerId, known);
    return known;
  };
  // Keyed by innings and over, because over numbers come again in the next innings and would
  // otherwise be mixed up.
  const overs = new Map<string, { bowler: Figures; balls: number; runs: number }>();
  for (const { innings, over, runs, extra, four, six, batter, bowler, fielder, wayOut } of deliveries) {
    const bats = of(batter);
    const bowls = of(bowler);
    // A wide does not count as a ball faced, but a ball with another extra does, although its runs
    // do not go to the batter.
    if (extra !== 'wd') bats.faced += 1;
    if (!extra) {
      bats.runs += runs;
      bats.fours += Number(four);
      bats.sixes += Number(six);
      bowls.bowled += 1;
    }
    bowls.conceded += runs;
    const name = `${innings}-${over}`;
    const tally = overs.get(name) ?? { bowler: bowls, balls: 0, runs: 0 };
    // An extra adds its runs but no ball, so one that costs a run spoils the maiden. If bowlers
    // change within an over, the one who bowled last is kept.
    overs.set(name, { bowler: bowls, balls: tally.balls + Number(!extra), runs: tally.runs + runs });
    if (!wayOut) continue;
    bats.isOut = true;
    // A run out is no wicket for the bowler; it counts for the fielder below.
    if (wayOut !== 'run out') bowls.wickets += 1;
    if (!fielder) continue;
    const fields = of(fielder);
    if (wayOut === 'caught') fields.catches += 1;
    if (wayOut === 'stumped') fields.stumpings += 1;
    if (wayOut === 'run out') fields.runOuts += 1;
  }
  // Has to wait until all deliveries are read, since an over may still be going on before that.
  // One that stops after five balls is no maiden, even without a run.
  for (const { bowler, balls, runs } of overs.values()) if (balls === 6 && runs === 0) bowler.maidens += 1;
  return all;
}

/**
 * The sum of all steps reached, not the highest alone: 65 runs in a T20 earn 4 + 8 = 12.
 */
const reached = <Step extends { points: number }>(steps: Step[], isReached: (step: Step) => boolean) =>
  steps.filter(isReached).reduce((total, { points }) => total + points, 0);

/**
 * Bands are listed from high to low and the first that fits wins, so their order matters: 45 runs
 * off 30 balls is a rate of 150 and earns 4. A rate under 50 fits none and falls to `otherwise`.
 * The minimum of balls also keeps the division away from zero.
 */
function strikeRatePoints({ runs, faced }: Figures, { srMinBalls }: FormatPoints) {
  if (srMinBalls === null || faced < srMinBalls) return 0;
  const { bands, otherwise } = POINTS_RULES.strikeRate;
  const rate = (runs * 100) / faced;
  return bands.find(({ atLeast }) => rate >= atLeast)?.points ?? otherwise;
}

function economyPoints({ bowled, conceded }: Figures, { economyMinBalls }: FormatPoints) {
  if (economyMinBalls === null || bowled < economyMinBalls) return 0;
  const { bands, otherwise } = POINTS_RULES.economy;
  // Runs per six balls, rounded to two decimals so that no rate falls between the bands ending at
  // 5.99 and starting at 6. With 20 runs off 24 balls it is exactly 5, which is not below 5, and
  // earns 4.
  const rate = Math.round((conceded * 600) / bowled) / 100;
  return (
    bands.find((band) => ('below' in band ? rate < band.below : rate <= band.atMost))?.points ?? otherwise
  );
}

/**
 * With the T20 rules, 52 not out off 30 balls with four fours and two sixes earns 52 + 16 + 12,
 * then 12 for the milestones and 6 for the strike rate, 98 in all. A duck needs a batter who is
 * out; staying in on nought costs nothing.
 */
function pointsOf(figures: Figures, rules: FormatPoints): number {
  const { runs, fours, sixes, isOut, wickets, maidens, catches, stumpings, runOuts } = figures;
  const { shared } = POINTS_RULES;
  // The three kinds of fielding count together, so two catches and a run out reach the bonus: 8 +
  // 8 + 6 + 4 = 26.
  const fielded = catches + stumpings + runOuts;
  return (
    runs * shared.run +
    fours * rules.four +
    sixes * rules.six +
    reached(rules.milestones, (step) => runs >= step.runs) +
    (isOut && runs === 0 ? rules.duck : 0) +
    strikeRatePoints(figures, rules) +
    wickets * rules.wicket +
    maidens * rules.maiden +
    reached(rules.haul, (step) => wickets >= step.wickets) +
    economyPoints(figures, rules) +
    catches * shared.catch +
    stumpings * shared.stumping +
    runOuts * shared.runOut +
    (fielded >= shared.fieldingBonus.atLeast ? shared.fieldingBonus.points : 0)
  );
}

/** The points of everybody who plays, by player. */
export function scoreMatch(scorecard: Scorecard): Map<string, number> {
  const figures = figuresOf(scorecard);
  const points = new Map<string, number>();
  // Goes by the elevens and not by the figures, so a player who has done nothing yet still gets
  // the 4 points for playing.
  for (const { playerId } of scorecard.elevens.flat()) {
    const done = figures.get(playerId);
    points.set(playerId, POINTS_RULES.shared.playingXi + (done ? pointsOf(done, T20) : 0));
  }
  // While the match is going on, or when it ended without a winner, nobody gets the bonus.
  if (!scorecard.result || scorecard.result.winner === null) return points;
  // The sort is stable, so of two players with equal points the one listed first in the elevens is
  // chosen.
  const [best] = [...points].sort(([, a], [, b]) => b - a);
  points.set(best![0], best![1] + POINTS_RULES.shared.playerOfTheMatch);
  return points;
}
