/*
 * Checks the rules behind the tennis views without drawing anything: sets won and tie-breaks,
 * names of countries, figures and chances to win. Scores are written as short strings, which
 * boardOf turns into a match for tennisScoreboard; the other functions are called directly with
 * small inputs.
 */
import type { TennisMatch, TennisScore } from '@/features/sports/matches/tennisMatch';

import { COUNTRY_NAMES } from './countryNames';
import { tennisCountryLine, tennisCountryName } from './tennisCountry';
import { tennisScoreboard } from './tennisScoreboard';
import { tennisStatRows } from './tennisStatRows';
import { tennisWinChance } from './tennisWinChance';

/** "7-6 3-6" */
function boardOf(score: string, match: Partial<TennisMatch> = {}, more: Partial<TennisScore> = {}) {
  // "6-4 3-6" becomes set 1 with 6 and 4 and set 2 with 3 and 6. A missing half counts as 0.
  const sets = score.split(' ').map((text, at) => {
    const [player1 = 0, player2 = 0] = text.split('-').map(Number);
    return { set: at + 1, player1, player2 };
  });
  // The later spread wins: "more" replaces single fields of the score, "match" replaces whole
  // fields, the score included.
  return tennisScoreboard({
    format: 'singles',
    bestOf: 3,
    score: { sets, tiebreaks: [], completion: 'live', winner: null, asOf: null, ...more },
    ...match,
  })!;
}

// A set counts once it is decided: 6-5 and 6-6 are still open, 7-5 and 7-6 are won. In doubles and
// mixed a third set is a race to ten with a lead of two, so 10-8 counts but 10-9 and 9-7 don't; in
// singles 10-8 is an ordinary long set.
test.each([
  ['6-4 3-6 7-6', 'singles', [2, 1]],
  ['6-5', 'singles', [0, 0]],
  ['5-3', 'singles', [0, 0]],
  ['7-5 6-6', 'singles', [1, 0]],
  ['6-4 4-6 10-8', 'singles', [2, 1]],
  ['6-4 4-6 10-8', 'doubles', [2, 1]],
  ['6-4 4-6 10-9', 'doubles', [1, 1]],
  ['6-4 4-6 9-7', 'mixed', [1, 1]],
] as const)('%s of %s: sets won', (score, format, won) => {
  expect(boardOf(score, { format }).rows.map(({ setsWon }) => setsWon)).toEqual(won);
});

test('only the loser of a tie-break shows its points, and a pair ends with a race', () => {
  const tiebreaks = [{ set: 1, player1: 7, player2: 5 }];
  // The third column is a race because the pairs stand at one set each. The winner comes from the
  // score's own field, even while 4-2 is still in play.
  const { columns, rows } = boardOf('7-6 3-6 4-2', { format: 'mixed' }, { tiebreaks, winner: 'player1' });
  expect(rows.map(({ cells }) => cells[0]?.tiebreakPoints)).toEqual([null, 5]);
  expect(rows.map(({ winner }) => winner)).toEqual([true, false]);
  expect(columns.map(({ matchTiebreak, inPlay }) => [matchTiebreak, inPlay])).toEqual([
    [false, false],
    [false, false],
    [true, true],
  ]);
});

// Blanks and capitals in the code don't matter. England stays English in Hindi, as its code is no
// region that the phone could name. A malformed language falls back to the table, an unknown code
// is shown in capitals, and an empty one gives null.
test.each([
  ['fr', 'en-IN', 'France'],
  [' GB-ENG ', 'hi', 'England'],
  ['fr', 'hi', 'फ़्रांस'],
  ['fr', 'no such language', 'France'],
  ['ci', 'en', "Côte d'Ivoire"],
  ['zz', 'hi', 'ZZ'],
  ['', 'en', null],
])('the country %s in %s', (code, language, name) => {
  expect(tennisCountryName(code, language)).toBe(name);
});

test('a pair names its countries once', () => {
  // The pair's own code is "us", and the expected lines don't contain it: with partners only their
  // codes count.
  const pair = (one: string, other: string | null) => ({
    countryCode: 'us',
    partners: [one, other].map((countryCode) => ({ name: 'X', imageUrl: null, countryCode })) as never,
  });
  expect(tennisCountryLine(pair('in', 'in'), 'en')).toBe('India');
  expect(tennisCountryLine(pair('in', 'gb'), 'en')).toBe('India / Great Britain');
  expect(tennisCountryLine({ countryCode: null, partners: null }, 'en')).toBeNull();
  expect(COUNTRY_NAMES.size).toBe(238);
});

test('figures: a count, a share, a fraction; what neither player has is left out', () => {
  const ratios = (...figures: [number, number][]) => {
    const [player1, player2] = figures.map(([won, of]) => ({ won, of }));
    return { player1: player1!, player2: player2! };
  };
  // The input is in another order than the expected rows, so this also checks that the order is
  // tennisStatRows' own. 30 of 45 is 66.7 and shows as 67%; 0 of 0 becomes a dash as long as the
  // other player has a figure.
  const rows = tennisStatRows({
    pointsWon: { player1: 60, player2: 58 },
    breakPoints: ratios([3, 7], [2, 2]),
    firstServe: ratios([0, 0], [30, 45]),
    serviceGames: ratios([0, 0], [0, 0]),
  });
  expect(rows.map(({ key, player1, player2 }) => [key, player1, player2])).toEqual([
    ['firstServe', { value: 0, text: '–' }, { value: 67, text: '67%' }],
    ['breakPoints', { value: 3, text: '3/7' }, { value: 2, text: '2/2' }],
    ['pointsWon', { value: 60, text: '60' }, { value: 58, text: '58' }],
  ]);
  expect(tennisStatRows(null)).toEqual([]);
});

// ₹6.55 of ₹10 is 65.5%, rounded to 66, and the other side gets the rest, 34. At ₹7.35 the YES
// side is rounded too, to 74, so the first player on "no" gets 26 and not 27. Both ends, 0 and 10,
// are still valid prices.
test.each([
  [6.55, 'yes', { player1: 66, player2: 34 }],
  [7.35, 'no', { player1: 26, player2: 74 }],
  [0, 'yes', { player1: 0, player2: 100 }],
  [10, 'yes', { player1: 100, player2: 0 }],
  [10.01, 'yes', null],
  [-0.01, 'yes', null],
  [Number.NaN, 'yes', null],
  [undefined, 'yes', null],
] as const)('YES at ₹%s, with the first player on %s, gives the chances %j', (yesPrice, side, chance) => {
  expect(tennisWinChance(yesPrice, side)).toEqual(chance);
});
