/*
 * Opens events whose questions and answers are worded awkwardly: answers that are figures or
 * sentences, two teams with one short name, several questions with the same title. Small builders
 * assemble the table `EVENTS` once, when the module loads, and `askInOddWords` then opens each
 * entry through `openQuestions`. The relegation event is built apart, because it also carries a
 * document that has to read its own markets.
 */
import type { ListedMarket, World } from '../world';
import { again } from './fixtures';
import { FOOTBALL_TEAMS } from './football/squads';
import { askOpinion } from './opinion';
import { crest } from './teams';

const DAY_MS = 24 * 3_600_000;

/**
 * The relegation questions pass null for both, so null is a value of its own here and not the same
 * as leaving the labels out.
 */
type Labels = [yes: string | null, no: string | null];
/**
 * Title, chance and description are required; any other field of a market may be added.
 */
type Question = Pick<ListedMarket, 'title' | 'chance' | 'description'> & Partial<ListedMarket>;

/**
 * Leaving out the labels, or passing undefined, gives Yes and No. The chance comes from the length
 * of the title, so it varies but stays the same on each run: "India vs Australia" has 18
 * characters, 18 % 5 is 3, and the chance is 0.55. `more` is spread last and can replace any of
 * these fields.
 */
const ask = (
  title: string,
  [yes, no]: Labels = ['Yes', 'No'],
  more: Partial<ListedMarket> = {},
): Question => ({
  title,
  labels: { yes, no },
  chance: 0.4 + (title.length % 5) * 0.05,
  description: 'Settles on the official announcement.',
  pace: 1,
  ...more,
});

/**
 * Labels belong to titles by their place. Without a list, each question falls back to the default
 * of `ask`.
 */
const group = (groupKey: string, groupTitle: string, titles: readonly string[], labels?: readonly Labels[]) =>
  titles.map((title, at) => ask(title, labels?.[at], { groupKey, groupTitle }));

const event = (
  title: string,
  eventType: string,
  questions: Question[],
  metadata: Record<string, unknown> = {},
) => ({
  title,
  eventType,
  questions,
  metadata,
});

/**
 * Takes home, its short name, away, its short name, in that order. The compiler checks neither
 * order nor number, as they are all plain strings. South Africa and Saudi Arabia become "SA vs
 * SA".
 */
const teams = (...[home, homeShort, away, awayShort]: string[]) => ({
  homeTeamName: home,
  homeTeamShortName: homeShort,
  awayTeamName: away,
  awayTeamShortName: awayShort,
  eventShortName: `${homeShort} vs ${awayShort}`,
  formatString: 'T20',
});

/** Questions as hurried people word them: with numbers, brackets and whole sentences where others write a team. */
const EVENTS = [
  event('Questions of the week', 'politics', [
    ask('New Orleans vs Miami', ['New Orleans', 'Miami']),
    ask('Goals in the league opener', ['Over 2.5 goals', 'Under 2.5 goals']),
    ask('How will vegetable prices change?', ['Less than 10%', '10% or more']),
    ask('When will it rain in Leh?', ['Rain before 15 March', 'No rain before 15 March']),
    ask('Who will hold the party office?', ['Shiv Sena (UBT)', 'Shiv Sena (Shinde)']),
    ask('Where will the Sensex close?', ['≥ 80,000', '< 80,000']),
    ask('How will the rupee move?', ['+1.5%', '-1.5%']),
    ask('Bitcoin at midnight', ['Closes higher than 118,250.50', 'Closes lower than 118,250.50']),
    ask('Arsenal vs Chelsea Red Card'),
    ask('MI vs CSK Super Over'),
    ask('भारत vs ऑस्ट्रेलिया मैच ड्रॉ होगा'),
    ask('भारत vs ऑस्ट्रेलिया में कौन जीतेगा?'),
    ask('India vs Australia', ['Australia', 'India']),
  ]),
  event('Figures of the week', 'politics', [
    ...group('range', 'Seats of the Unity Front', [
      'Will the Unity Front win 80-100 seats?',
      'Will the Unity Front win 100-120 seats?',
    ]),
    ...group('low', 'Lowest temperature in Leh', [
      'Will the low be -2°C?',
      'Will the low be 0°C?',
      'Will the low be 2°C?',
    ]),
    ...group('views', 'Views on the first day', ['Will it pass 500K views?', 'Will it pass 1M views?']),
    ...group(
      'seat',
      'Himgiri South',
      Array.from({ length: 3 }, () => 'Who will win the seat?'),
      [
        ['INC', 'Others'],
        ['BJP', 'Others'],
        ['AAP', 'Others'],
      ],
    ),
  ]),
  event(
    'South Africa vs Saudi Arabia',
    'cricket',
    [ask('Will Saudi Arabia win the match?', ['SA', 'SA'], { categorySlug: 'match_winner' })],
    teams('South Africa', 'SA', 'Saudi Arabia', 'SA'),
  ),
  event(
    'Mumbai Indians vs MI Emirates',
    'cricket',
    [ask('Will MI Emirates win the match?', undefined, { categorySlug: 'match_winner' })],
    teams('Mumbai Indians', 'MI', 'MI Emirates', 'MIE'),
  ),
  event(
    'India vs New Zealand',
    'cricket',
    [ask('Will India win with 3 wickets left?', undefined, { categorySlug: 'match_winner' })],
    teams('India', 'IND', 'New Zealand', 'NZ'),
  ),
];

/** One market for every team, as in a cup, but nobody wins one. */
function openRelegation(world: World) {
  // The last three in the order of the squad list; no table of results is consulted.
  const last = FOOTBALL_TEAMS.slice(-3);
  const opened = world.addEvent({
    title: 'Nations League relegation',
    eventType: 'football',
    tags: ['football'],
    startsAtMs: world.now() - DAY_MS,
    endsAtMs: world.now() + 60 * DAY_MS,
    bannerUrl: '/pictures/banner/football-CUP.svg',
    metadata: { competition: 'Nations League', isFuture: true },
    // Has to be a function: `opened` has no value until `addEvent` returns, and the markets are
    // added later still. Reading them right here would throw.
    documents: () => ({
      footballFuture: {
        competition: 'Nations League',
        kind: 'Relegation',
        teamCount: last.length,
        teams: opened.markets.map(({ marketNo }, at) => {
          // Finds the team by the place of the market. This holds while the markets keep the order
          // of `last` and no others join the event; a fourth would find no team and throw.
          const { name, color } = last[at]!;
          return { marketNo, name, color, imageUrl: crest(last[at]!) };
        }),
      },
    }),
  });
  const questions = last.map(({ name }) => ask(`Will ${name} be relegated?`, [null, null]));
  return askOpinion(world, opened, questions, true);
}

/**
 * Takes the questions out, so that `about` passes only title, type and metadata to the event.
 */
function openQuestions(world: World, { questions, ...about }: (typeof EVENTS)[number]) {
  const opened = world.addEvent({
    ...about,
    tags: [about.eventType],
    startsAtMs: world.now() + DAY_MS,
    endsAtMs: world.now() + 9 * DAY_MS,
    bannerUrl: '/pictures/banner/politics-session.svg',
  });
  return askOpinion(world, opened, questions);
}

export function askInOddWords(world: World) {
  // The times are read when the callback runs, so an event opened later starts a day after that
  // moment and not after the first one.
  for (const event of EVENTS) again(world, () => openQuestions(world, event));
  again(world, () => openRelegation(world));
}
