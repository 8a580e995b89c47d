/*
 * Checks how the scoring table is parsed and laid out in rows, using the sandbox's own table. One
 * case covers the edges of bands, one a table that lacks a whole part, and one a table that lacks
 * single figures.
 */
import { POINTS_RULES } from '../../../../sandbox/fantasy/points';
import { asFantasyPointsRules, formatPoints, pointsRuleSections } from './pointsRules';

const rules = asFantasyPointsRules(structuredClone(POINTS_RULES));
/**
 * Joins a row into one text, with the params in the order they were set: a range from 150 to
 * 169.99 worth 4 reads 'pointsSrRange 150 169.99 +4'.
 */
const rowsOf = (format: 't20' | 'test', section: string) =>
  pointsRuleSections(rules, format)
    .find(({ key }) => key === section)!
    .rows.map(({ key, params, value }) => [key, ...Object.values(params ?? {}), value].join(' '));

test('bands end where the next one begins, also when that one gives nothing', () => {
  expect(rowsOf('t20', 'batting')).toEqual([
    'pointsRun +1',
    'pointsFour +4',
    'pointsSix +6',
    'pointsMilestone 30 +4',
    'pointsFifty +8',
    'pointsHundred +16',
    'pointsDuck −2',
    'pointsSrAtLeast 170 +6',
    'pointsSrRange 150 169.99 +4',
    'pointsSrRange 130 149.99 +2',
    'pointsSrRange 60 69.99 −2',
    'pointsSrRange 50 59.99 −4',
    'pointsSrBelow 50 −6',
  ]);
  // Economy rows come last in the bowling section, hence the slice. Nothing is listed between 7
  // and 10.01, as that stretch gives no points.
  expect(rowsOf('t20', 'bowling').slice(-6)).toEqual([
    'pointsEcoBelow 5 +6',
    'pointsEcoRange 5 5.99 +4',
    'pointsEcoRange 6 7 +2',
    'pointsEcoRange 10.01 11 −2',
    'pointsEcoRange 11.01 12 −4',
    'pointsEcoAbove 12 −6',
  ]);
  expect(rowsOf('test', 'bowling')).toEqual([
    'pointsWicket +16',
    'pointsHaul 4 +4',
    'pointsHaul 5 +8',
    'pointsTenWickets +16',
  ]);
});

test('half a table is no table', () => {
  const { economy: _economy, ...half } = POINTS_RULES;
  expect(() => asFantasyPointsRules(half)).toThrow('Scoring rules came back incomplete');
  // The expected minus is the typographic sign, not a hyphen.
  expect([4, -2, 0, 0.5].map(formatPoints)).toEqual(['+4', '−2', '0', '+0.5']);
});

test('a table with gaps tells what it has', () => {
  const { run: _run, ...shared } = POINTS_RULES.shared;
  const gaps = asFantasyPointsRules({
    ...POINTS_RULES,
    shared,
    strikeRate: {},
    economy: { bands: [{}, null] },
  });
  const [batting, bowling] = pointsRuleSections(gaps, 't20');
  expect(batting!.rows.map(({ key, value }) => `${key} ${value}`)).toEqual([
    'pointsRun —',
    'pointsFour +4',
    'pointsSix +6',
    'pointsMilestone +4',
    'pointsFifty +8',
    'pointsHundred +16',
    'pointsDuck −2',
  ]);
  expect(bowling!.rows.filter(({ key }) => key.startsWith('pointsEco'))).toEqual([]);
});
