/*
 * Checks the kit's colour and search rules through plain calls, with no rendering. The colour half
 * pins the thresholds at which ink, outline and a neutral second button change over. The search
 * half pins how typed text and a picked team become suggestions, a key and feed filters.
 */
import type { FeedTeam } from '@/api/sports';

import { colourDistance, isFaintOn, outcomeTones, readableTextOn } from './teamColors';
import {
  footballSearchFilters,
  teamInitials,
  teamSearchKey,
  teamSuggestions,
  tennisSearchFilters,
} from './teamSearch';

test.each([
  ['#FFFFFF', '#0B0E14'],
  ['#000000', '#FFFFFF'],
  ['#949494', '#FFFFFF'], // contrast 3.03
  ['#959595', '#0B0E14'], // 2.99
])('on %s one writes in %s', (fill, ink) => {
  expect(readableTextOn(fill)).toBe(ink);
});

// The second colour goes neutral below a distance of 100. The two blues lie about 78 apart, so the
// away fill is null, while blue and yellow both stay. A team without a colour never makes the pair
// alike.
test('two teams in nearly one colour are told apart', () => {
  expect(colourDistance('#000000', '#FFFFFF')).toBeCloseTo(764.83, 2);
  const fills = (home: string | null, away: string | null) =>
    Object.values(outcomeTones(home, away)).map((tone) => tone?.fill ?? null);
  expect(fills('#1652f0', '#1041c7')).toEqual(['#1652f0', null]);
  expect(fills('#1652f0', '#f7df1e')).toEqual(['#1652f0', '#f7df1e']);
  expect(fills(null, '#1652f0')).toEqual([null, '#1652f0']);
});

// The limit is 120. Black is about 115 from #1e242e and needs an outline, #006600 is about 160
// away and does not.
test.each([
  ['#1e242e', '#000000', true],
  ['#1e242e', '#006600', false],
  ['#f5f6f8', '#ffffff', true],
  ['#f5f6f8', '#f7df1e', false],
])('on a ground of %s, whether %s needs an outline: %s', (ground, color, needed) => {
  expect(isFaintOn(ground, color)).toBe(needed);
});

const team = (name: string, eventCount = 0, shortName: string | null = null): FeedTeam => ({
  teamId: name,
  name,
  shortName,
  imageUrl: null,
  eventCount,
});

// Every word must occur in one of the two names. "Montreal" contains "real" but does not begin
// with it, so its 50 events still leave it last. Betis and Oviedo tie on 0 events and fall back to
// their names.
test.each([
  ['blanks', '  ', []],
  ['words in either name', 'man utd', ['Manchester United']],
  ['a word in neither', 'man city', []],
  [
    'the beginning first, then the busiest, then by name',
    'REAL',
    ['Real Sociedad', 'Real Betis', 'Real Oviedo', 'Montreal'],
  ],
])('%s: "%s"', (_case, text, names) => {
  const teams = [
    team('Manchester United', 3, 'MAN UTD'),
    team('Montreal', 50),
    team('Real Oviedo'),
    team('Real Betis'),
    team('Real Sociedad', 2),
  ];
  expect(teamSuggestions(teams, text).map(({ name }) => name)).toEqual(names);
});

test('at most six teams are suggested', () => {
  expect(
    teamSuggestions(
      Array.from({ length: 7 }, (_, at) => team(`Team ${at}`)),
      'team',
    ),
  ).toHaveLength(6);
});

test('a picked team wins over the text', () => {
  expect(teamSearchKey('Arsenal', 't1')).toBe('search-team:t1');
  expect(teamSearchKey(' ars ', null)).toBe('search:ars');
  expect(teamSearchKey('  ', null)).toBeNull();
  expect(footballSearchFilters('Arsenal', 't1')).toEqual({ footballTeam: 't1' });
  expect(footballSearchFilters(' ars ', null)).toEqual({ footballSearch: 'ars' });
  expect(tennisSearchFilters('Rao', 'p1')).toEqual({ tennisPlayer: 'p1' });
  expect(tennisSearchFilters(' ', null)).toBeUndefined();
});

// One word gives its first two letters, several give the first letter of the first and of the last
// word.
test.each([
  ['Arsenal', 'AR'],
  ['Real Madrid CF', 'RC'],
  [' ', ''],
])('the initials of "%s" are "%s"', (name, initials) => {
  expect(teamInitials(name)).toBe(initials);
});
