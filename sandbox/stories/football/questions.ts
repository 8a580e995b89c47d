/*
 * Words the questions about a match and works out how likely each is and how it ends. Every
 * question names two figures to be counted and a rule, isRight, that judges the two totals. The
 * game supplies for each figure what has been counted so far and the mean of what is still to
 * come. chanceOf runs the rule over all likely final totals, while answerOf runs it once on the
 * counts as they stand, so price and result rest on the same rule.
 */
import type { ListedMarket } from '../../world';
import type { Team } from '../teams';
import type { Counted, FootballGame, Half, Side } from './game';

/** One of the two numbers that a question compares. */
interface Figure {
  what: Counted;
  half?: Half;
  side?: Side;
}

/** What a market asks, as the app's football pages sort and word it. */
export interface Question {
  title: string;
  family: string;
  outcome: string;
  line?: number;
  team?: Side;
  /**
   * The order matters: isRight gets the total of the first figure first. Questions about both
   * teams put home before away.
   */
  of: [Figure, Figure];
  /** Null when nobody wins. */
  isRight: (one: number, other: number) => boolean | null;
  details: Partial<ListedMarket>;
}

const more = (one: number, other: number) => one > other;
const same = (one: number, other: number) => one === other;
const fewer = (one: number, other: number) => one < other;

type Answers = [outcome: string, title: string, isRight: Question['isRight']][];

const group = (categorySlug: string, groupKey: string, groupTitle: string) => ({
  categorySlug,
  groupKey,
  groupTitle,
});

const sides = (what: Counted, half?: Half): Question['of'] => [
  { what, half, side: 'home' },
  { what, half, side: 'away' },
];

/**
 * Makes one question for each answer. They share the figures and the very same details object, so
 * a change to the details of one would show in all.
 */
function choice(
  family: string,
  of: Question['of'],
  details: Question['details'],
  answers: Answers,
): Question[] {
  return answers.map(([outcome, title, isRight]) => ({ title, family, outcome, of, isRight, details }));
}

interface Lines extends Pick<Figure, 'what' | 'half'> {
  family: string;
  /** "corners in the match" */
  name: string;
  details: Question['details'];
}

/**
 * Makes one question for each line, adding up both teams. The lines used here end in .5, so no
 * total can fall on one: with 2.5, a 1-1 is not over and a 2-1 is.
 */
const over = ({ family, name, details, ...figure }: Lines, lines: number[]): Question[] =>
  lines.map((line) => ({
    title: `More than ${line} ${name}?`,
    family,
    outcome: 'OVER',
    line,
    of: sides(figure.what, figure.half),
    // Both figures are added here, since each counts one side only.
    isRight: (home, away) => home + away > line,
    details: { ...details, facets: { line: String(line) } },
  }));

/**
 * Exactly one of the three is right for any score: 2-1 is HOME, 1-1 is DRAW. FootballMatch looks
 * for the outcome 'HOME' to pick the trending market.
 */
export const whoWins = ([home, away]: [Team, Team]): Question[] =>
  choice('match_result', sides('goals'), group('match_result', 'match_result', 'Match result'), [
    ['HOME', `Will ${home.name} win?`, more],
    ['DRAW', 'Will the match end in a draw?', same],
    ['AWAY', `Will ${away.name} win?`, fewer],
  ]);

const GOALS = { categorySlug: 'goals' };
const CARDS = { categorySlug: 'cards' };
const CORNERS = { categorySlug: 'corners' };
const FOULS = { categorySlug: 'fouls' };

/**
 * FootballMatch takes the family 'btts' as the sign that these have been asked, so it has to stay
 * in this list.
 */
export const howManyGoals = (): Question[] => [
  ...choice('btts', sides('goals'), GOALS, [
    ['YES', 'Will both teams score?', (home, away) => home > 0 && away > 0],
  ]),
  ...over(
    {
      family: 'total_goals_ou',
      what: 'goals',
      name: 'goals in the match',
      details: group('goals', 'total_goals_ou', 'Total goals'),
    },
    [1.5, 2.5, 3.5],
  ),
];

/** All else that can be asked about a match. */
export function everythingElse([home, away]: [Team, Team]): Question[] {
  // A question needs two figures, so both teams' cards are counted and the rule passes over one of
  // them.
  const oneTeamsCards = (team: Side, name: string): Question => ({
    title: `More than 1.5 cards for ${name}?`,
    family: 'team_cards_ou',
    outcome: 'OVER',
    line: 1.5,
    team,
    of: sides('cards'),
    // For the away team, 3 home cards and 1 away card give 1 > 1.5, which is no.
    isRight: (ofHome, ofAway) => (team === 'home' ? ofHome : ofAway) > 1.5,
    details: group('cards', 'team_cards_ou', 'Team cards'),
  });
  // Not every family has a single right answer. In 'double_chance' two of three hold for any
  // score: 1-1 makes both answers with a draw right. 'draw_no_bet' returns null on a draw, which
  // pays back, and names the teams as labels in place of yes and no. 'highest_scoring_half'
  // compares halves instead of sides, so its figures carry a half and no side.
  return [
    ...choice('double_chance', sides('goals'), group('match_result', 'double_chance', 'Double chance'), [
      ['HOME_OR_DRAW', `Will ${home.name} win or draw?`, (a, b) => a >= b],
      ['HOME_OR_AWAY', 'Will either team win?', (a, b) => a !== b],
      ['AWAY_OR_DRAW', `Will ${away.name} win or draw?`, (a, b) => a <= b],
    ]),
    ...choice(
      'draw_no_bet',
      sides('goals'),
      { categorySlug: 'match_result', labels: { yes: home.name, no: away.name } },
      [['HOME', `Will ${home.name} win? A draw pays back`, (a, b) => (a === b ? null : a > b)]],
    ),
    ...choice(
      'half_time_result',
      sides('goals', 'firstHalf'),
      group('halves', 'half_time_result', 'Half-time result'),
      [
        ['HOME', `Will ${home.name} lead at half-time?`, more],
        ['DRAW', 'Will it be level at half-time?', same],
        ['AWAY', `Will ${away.name} lead at half-time?`, fewer],
      ],
    ),
    ...choice(
      'second_half_result',
      sides('goals', 'secondHalf'),
      group('halves', 'second_half_result', 'Second-half result'),
      [
        ['HOME', `Will ${home.name} win the second half?`, more],
        ['DRAW', 'Will the second half be level?', same],
        ['AWAY', `Will ${away.name} win the second half?`, fewer],
      ],
    ),
    ...choice(
      'highest_scoring_half',
      [
        { what: 'goals', half: 'firstHalf' },
        { what: 'goals', half: 'secondHalf' },
      ],
      group('halves', 'highest_scoring_half', 'Half with more goals'),
      [
        ['FIRST', 'More goals in the first half?', more],
        ['EQUAL', 'As many goals in both halves?', same],
        ['SECOND', 'More goals in the second half?', fewer],
      ],
    ),
    ...over(
      {
        family: 'second_half_goals_ou',
        what: 'goals',
        half: 'secondHalf',
        name: 'goals in the second half',
        details: GOALS,
      },
      [1.5],
    ),
    ...choice('red_card_in_match', sides('red_cards'), CARDS, [
      ['YES', 'Will there be a red card?', (a, b) => a + b > 0],
    ]),
    ...over({ family: 'yellow_cards_ou', what: 'yellow_cards', name: 'yellow cards', details: CARDS }, [2.5]),
    ...over({ family: 'total_cards_ou', what: 'cards', name: 'cards in the match', details: CARDS }, [3.5]),
    oneTeamsCards('home', home.name),
    oneTeamsCards('away', away.name),
    ...choice('most_cards', sides('cards'), group('cards', 'most_cards', 'Most cards'), [
      ['HOME', `Will ${home.name} get more cards?`, more],
      ['DRAW', 'Will both teams get as many cards?', same],
      ['AWAY', `Will ${away.name} get more cards?`, fewer],
    ]),
    ...over(
      {
        family: 'first_half_yellow_cards_ou',
        what: 'yellow_cards',
        half: 'firstHalf',
        name: 'yellow cards in the first half',
        details: CARDS,
      },
      [0.5],
    ),
    ...over(
      {
        family: 'total_corners_ou',
        what: 'corners',
        name: 'corners in the match',
        details: group('corners', 'total_corners_ou', 'Total corners'),
      },
      [8.5, 10.5],
    ),
    {
      title: `${home.name} to win the corners by two or more?`,
      family: 'corners_handicap',
      outcome: 'HOME',
      line: -1.5,
      of: sides('corners'),
      // The home team starts 1.5 behind: 5-3 gives 3.5 > 3 and is right, 4-3 gives 2.5 > 3 and is
      // not.
      isRight: (a, b) => a - 1.5 > b,
      details: CORNERS,
    },
    ...over(
      {
        family: 'first_half_corners_ou',
        what: 'corners',
        half: 'firstHalf',
        name: 'corners in the first half',
        details: CORNERS,
      },
      [4.5],
    ),
    ...over({ family: 'total_fouls_ou', what: 'fouls', name: 'fouls in the match', details: FOULS }, [8.5]),
    ...over(
      {
        family: 'first_half_fouls_ou',
        what: 'fouls',
        half: 'firstHalf',
        name: 'fouls in the first half',
        details: FOULS,
      },
      [3.5],
    ),
  ];
}

/** What the total may come to, until the rest is as good as impossible. */
function spread({ now, mean }: { now: number; mean: number }) {
  // A Poisson distribution on top of what has been counted. With now 2 and mean 1, the totals run
  // from 2 to 7, with chances of about 0.37, 0.37, 0.18, 0.06, 0.015 and 0.003. With mean 0, the
  // present count is the only total, at chance 1.
  const totals: { total: number; chance: number }[] = [];
  let chance = Math.exp(-mean);
  for (let added = 0, left = 1; left > 0.001; added += 1) {
    // Each chance follows from the one before, which saves working out powers and factorials. The
    // first is skipped, as it would divide by zero.
    if (added > 0) chance *= mean / added;
    totals.push({ total: now + added, chance });
    // Counts down what has not been covered yet. The loop ends once at most 0.001 is left, and
    // that rest is dropped.
    left -= chance;
  }
  return totals;
}

/** Goes through all that may still happen. */
export function chanceOf({ of, isRight }: Question, game: FootballGame): number {
  // The two figures are taken as independent, so the chance of a pair of totals is the product of
  // their chances.
  const ones = spread(game.expect(of[0]));
  const others = spread(game.expect(of[1]));
  let right = 0;
  let decided = 0;
  for (const one of ones) {
    for (const other of others) {
      const answer = isRight(one.total, other.total);
      // Totals that pay back count neither for nor against. If a win has 0.4, a draw 0.3 and a
      // defeat 0.3, 'draw_no_bet' comes to 0.4 / 0.7, about 0.57.
      if (answer === null) continue;
      decided += one.chance * other.chance;
      if (answer) right += one.chance * other.chance;
    }
  }
  // Dividing by decided also makes up for the small rest that spread leaves out. If every total
  // pays back, as at 1-1 with nothing more to come, there is nothing to divide and both sides get
  // 0.5.
  return decided > 0 ? right / decided : 0.5;
}

/** Null pays everybody back. */
export function answerOf({ of: [one, other], isRight }: Question, game: FootballGame): 'yes' | 'no' | null {
  // Looks only at what has been counted, not at the mean, so the answer is final only when the
  // counts of both figures are.
  const answer = isRight(game.expect(one).now, game.expect(other).now);
  return answer === null ? null : answer ? 'yes' : 'no';
}
