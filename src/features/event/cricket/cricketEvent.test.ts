/*
 * Checks the plain functions behind the cricket screen with fixed inputs: whose win a market's
 * price speaks of, the number and the runs of an over, and how far the sticky score has come in.
 * The large table goes to `teamChances`, and each of its rows runs with the teams in both orders,
 * so an answer that depends on a team's place on the board fails.
 */
import type { BallChip, ScoreboardTeam } from '@/features/sports/cricket/scoreboard';

import { currentOverNumber, overTotal } from './currentOver';
import { stickyScoreRevealProgress } from './stickyScore';
import { teamChances } from './teamChances';

/**
 * Score, overs and picture are the same for every team, so only the name and the code can tell two
 * teams apart.
 */
const team = (name: string, code: string): ScoreboardTeam => {
  return { name, code, score: '145/3', overs: '18.2', imageUrl: null };
};
const [australia, india] = [team('Australia', 'AUS'), team('India', 'IND')];

/**
 * The rows below hold the YES label, the NO label, the title, the category and the chances
 * expected for Australia and India, in that order. A null means that the price says nothing about
 * that team's win.
 */
const WINNER = 'match_winner';
// The YES price is 6.5 everywhere: which team stands at 65 %?
test.each([
  ['India', 'Australia', 'Match winner', WINNER, [35, 65]],
  ['Australia', 'India', 'Match winner', WINNER, [65, 35]],
  ['Yes', 'No', 'Will India win the match?', WINNER, [35, 65]],
  ['Yes', 'No', 'Will India win the match?', null, [35, 65]],
  [null, null, 'Will AUS beat IND?', null, [65, 35]],
  // The label knows better than the title.
  ['India', 'Australia', 'Will Australia or India win?', WINNER, [35, 65]],
  ['India', 'Australia', 'India vs Australia', null, [35, 65]],
  ['India', 'Australia', 'India vs Australia: most sixes', null, [null, null]],
  // What is asked stands behind the match.
  ['Yes', 'No', 'Australia vs India: Will India win?', WINNER, [35, 65]],
  ['Yes', 'No', 'Australia v India - India to win (2nd Test)', WINNER, [35, 65]],
  ['Yes', 'No', 'Australia vs India: क्या India जीतेगी?', WINNER, [35, 65]],
  ['Yes', 'No', 'Australia vs India (India in Australia)', WINNER, [65, 35]],
  ['Yes', 'No', 'Asia Trophy: Australia vs India - India to win', WINNER, [35, 65]],
  ['Yes', 'No', 'Australia vs India- Will India win?', WINNER, [35, 65]],
  ['Yes', 'No', 'Australia vs India Will India win?', WINNER, [35, 65]],
  ['Yes', 'No', 'Australia vs India, India tour of Australia, Match Winner', WINNER, [65, 35]],
  // Nobody's win, so nobody's chance.
  ['Draw', 'No draw', 'India vs Australia', WINNER, [null, null]],
  ['Yes', 'No', 'Will India vs Australia end in a draw?', WINNER, [null, null]],
  ['Draw', 'A winner', 'Will the match end in a draw?', WINNER, [null, null]],
  ['India', 'Australia', 'Who will win the toss?', 'toss', [null, null]],
  ['India', 'Australia', 'Will India win the toss?', null, [null, null]],
  ['Yes', 'No', 'Will India score 160 or more?', 'match_aggregate', [null, null]],
  ['Yes', 'No', 'Will India score 160 or more?', null, [null, null]],
  ['Yes', 'No', 'Can it rain?', WINNER, [null, null]],
  // More than a win, though the market stands among those on the winner.
  ['Yes', 'No', 'Will India win with 3 wickets left?', WINNER, [null, null]],
  ['Yes', 'No', 'Will India win by 20 runs or more?', WINNER, [null, null]],
  ['Yes', 'No', 'क्या India 3 विकेट से जीतेगी?', WINNER, [null, null]],
  ['Yes', 'No', 'Will India not win?', WINNER, [null, null]],
  ['Yes', 'No', 'Will India win (incl. super over)?', WINNER, [35, 65]],
  ['India', 'Australia', 'India vs Australia, 2 March', WINNER, [35, 65]],
  ['India', 'Australia', 'Match winner including super over', null, [35, 65]],
  // "Not India" also comes true with a draw.
  ['India', 'Not India', 'Will India win the match?', WINNER, [null, 65]],
])('YES "%s", NO "%s": %s (%s)', (yesOutcomeLabel, noOutcomeLabel, title, categorySlug, chances) => {
  const market = { title, categorySlug, yesOutcomeLabel, noOutcomeLabel };
  // 0.65 has to come out as whole percents: 65 for the team that YES stands for and, as no draw is
  // possible here, 100 - 65 = 35 for the other.
  const options = { yesChance: 0.65, canDraw: false };
  const shown = teamChances({ teamA: australia, teamB: india }, market, options);
  expect([shown.teamA, shown.teamB]).toEqual(chances);
  // The same when the teams have changed sides on the board.
  const turned = teamChances({ teamA: india, teamB: australia }, market, options);
  // The expected pair keeps the order Australia, India, so after the swap team B is read first.
  expect([turned.teamB, turned.teamA]).toEqual(chances);
});

test('a label that speaks of winning is no team whose letters it holds', () => {
  // The code "WI" is also the start of "win", so a search for bare letters would find West Indies
  // in "India to win".
  const teams = { teamA: team('West Indies', 'WI'), teamB: india };
  const chances = (yesOutcomeLabel: string, noOutcomeLabel: string, title: string) => {
    const market = { title, categorySlug: WINNER, yesOutcomeLabel, noOutcomeLabel };
    return teamChances(teams, market, { yesChance: 0.65, canDraw: false });
  };
  // YES stands for India in both cases: the first time by its label, the second time by the title,
  // since "Win" names no team.
  const indiaAhead = { teamA: 35, teamB: 65 };
  expect(chances('India to win', 'West Indies to win', 'West Indies vs India')).toEqual(indiaAhead);
  expect(chances('Win', 'No', 'Will India win the match?')).toEqual(indiaAhead);
});

test('a team whose name holds the other one, and two that share their letters, are told apart', () => {
  // Both outcomes get the same label, so the labels can't tell the teams apart and the title has
  // to.
  const chances = (a: ScoreboardTeam, b: ScoreboardTeam, title: string, label = 'Yes') => {
    const market = { title, categorySlug: WINNER, yesOutcomeLabel: label, noOutcomeLabel: label };
    return teamChances({ teamA: a, teamB: b }, market, { yesChance: 0.65, canDraw: false });
  };
  // "MI" is the code of one team and the first word of the other's name, so the longer name has to
  // be recognised before the code is looked for.
  const [emirates, mumbai] = [team('MI Emirates', 'MIE'), team('Mumbai Indians', 'MI')];
  const second = { teamA: 35, teamB: 65 };
  expect(chances(mumbai, emirates, 'Will MI Emirates win the match?')).toEqual(second);
  expect(chances(emirates, mumbai, 'Will MI beat MI Emirates?')).toEqual(second);
  // With one code for both, the full name in the title decides even though the label "SA" fits
  // either. When the title has only the code as well, neither team gets a chance.
  const [africa, arabia] = [team('South Africa', 'SA'), team('Saudi Arabia', 'SA')];
  expect(chances(africa, arabia, 'Will Saudi Arabia win the match?', 'SA')).toEqual(second);
  expect(chances(africa, arabia, 'Will SA win the match?')).toEqual({ teamA: null, teamB: null });
});

test('a bare "No" is the other team only where somebody has to win', () => {
  const market = { title: 'Will India win the match?', yesOutcomeLabel: 'Yes', noOutcomeLabel: 'No' };
  // YES at 0.55 gives India 55. The other 45 covers a draw as well as a win for Australia, so
  // Australia gets null and not 45.
  const shown = teamChances({ teamA: australia, teamB: india }, market, { yesChance: 0.55, canDraw: true });
  expect(shown).toEqual({ teamA: null, teamB: 55 });
});

test('the number and the runs of an over', () => {
  const overs = ['12.3', '12', '0.4', '(19.5)', '', null, '—'];
  // A started over rounds up, so 12.3 gives 13 and 0.4 gives 1, while a full 12 stays 12. Brackets
  // are ignored, and empty text, null and a dash give null instead of an over 0.
  expect(overs.map(currentOverNumber)).toEqual([13, 12, 1, 20, null, null, null]);
  const balls = ['1', '4', 'W', '1wd', '6', 'wd'].map((label): BallChip => {
    // Apart from the wicket all balls are of kind "dot", though some bring runs, so the sum has to
    // come from the labels.
    return { key: label, label, kind: label === 'W' ? 'wicket' : 'dot' };
  });
  // 1 + 4 + 0 + 1 + 6 + 0: the wicket counts as none, "1wd" gives its leading 1, and "wd" has no
  // digit to give.
  expect(overTotal(balls)).toBe(12);
});

test('the sticky score comes as the card goes under the status bar', () => {
  // With the card's lower edge at 400 and an inset of 24, the reveal starts at 400 - 24 - 28 =
  // 348. At 362 it is 14 / 28 = 0.5, at 376 it is complete, and further scrolling leaves it at 1.
  const at = (scrollY: number, bottom = 400) => stickyScoreRevealProgress(scrollY, bottom, 24);
  expect([348, 362, 376, 900].map((scrollY) => at(scrollY))).toEqual([0, 0.5, 1, 1]);
  // An edge of 0 means that the card hasn't been measured, so the bar stays hidden however far the
  // page has scrolled.
  expect(at(900, 0)).toBe(0);
});
