/*
 * Checks how contests are read from a lobby, named, sorted, grouped and offered as chips, and when
 * one can be joined. The cases lean towards uneven input: amounts as text, unknown sizes, missing
 * numbers and dates that can't be read.
 */
import type { TFunction } from 'i18next';

import {
  asFantasyMatchContests,
  canJoinFantasyContest,
  cleanContestTitle,
  contestDisplayName,
  type FantasyContest,
  fantasyLeagueChips,
  formatFantasyMinor,
  groupFantasyContests,
  prizeRankLabel,
  sortFantasyContests,
  topFantasyPrize,
} from './contests';

/**
 * Half full, upcoming and free, so a test names only the fields it is about.
 */
const contest = (fields: Partial<FantasyContest>): FantasyContest => ({
  contestNo: '1',
  title: '',
  size: 'mega',
  status: 'upcoming',
  entryFeeMinor: 0,
  capacity: 100,
  spotsLeft: 50,
  ...fields,
});
const ofType = (key: string | null, contestNo = key ?? 'none') =>
  contest({ contestNo, type: key ? { key, name: key.toUpperCase() } : null });
/**
 * Gives back the key, so the names are compared without any language.
 */
const t = ((key: string) => key) as unknown as TFunction;

test.each([
  [12_345_678, '₹1,23,456.78'],
  ['500', '₹5.00'],
  [null, '₹0.00'],
  ['abc', '₹0.00'],
  [-4900, '₹-49.00'],
])('%p paise read %s', (minor, text) => expect(formatFantasyMinor(minor)).toBe(text));

test('the best first prize leaves out paise that are nought', () => {
  const firsts = (...all: unknown[]) =>
    topFantasyPrize(
      all.map((firstPrizeMinor) => contest({ max: { firstPrizeMinor: firstPrizeMinor as number } })),
    );
  // In paise: 10,000,000 are ₹1,00,000 and beat the ₹25,000.50 that came as text; the missing
  // prize counts as nothing.
  expect(firsts(10_000_000, '2500050', undefined)).toBe('₹1,00,000');
  expect(firsts(123_450)).toBe('₹1,234.50');
  expect(firsts(0)).toBeNull();
});

// In the second case nothing is left behind the match's name, so the whole title is kept.
test.each([
  ['Match A · Mega Contest', 'Match A', 'Mega Contest'],
  ['Match A: ', 'Match A', 'Match A: '],
  ['Weekend Special', undefined, 'Weekend Special'],
])('%s is called by its own name', (title, match, name) =>
  expect(cleanContestTitle(title, match)).toBe(name),
);

test('a contest is named by its league, its size or its title', () => {
  expect(contestDisplayName(contest({ size: 'MEGA' }), t)).toBe('fantasy.sizeMega');
  // `giant` is no known size, so the part behind the dot names the contest. Without a title the
  // last resort is the practice name.
  expect(contestDisplayName(contest({ size: 'giant', title: 'Match A · Giant League' }), t)).toBe(
    'Giant League',
  );
  expect(contestDisplayName(contest({ size: 'giant' }), t)).toBe('fantasy.sizePractice');
});

// A lock time that can't be read does not close a contest, and a live one can still be joined.
test.each([
  [{ spotsLeft: 0 }, false],
  [{ status: 'completed' }, false],
  [{ displayStatus: 'full' }, false],
  [{ lineupLockAt: new Date(Date.now() - 1000).toISOString() }, false],
  [{ status: 'live', lineupLockAt: 'soon' }, true],
])('whether %j can be joined', (fields, joinable) =>
  expect(canJoinFantasyContest(contest(fields))).toBe(joinable),
);

test('the fullest come first, then the cheapest; equal ones keep to their numbers', () => {
  // Number 4 is nine tenths full and the others half. Of those, 1 and 2 cost the same, one fee
  // being text, and neither has a prize pool, so their numbers decide.
  const rows = [
    contest({ contestNo: '3', entryFeeMinor: 1000 }),
    contest({ contestNo: '2', entryFeeMinor: '500' }),
    contest({ contestNo: '1', entryFeeMinor: 500 }),
    contest({ contestNo: '4', spotsLeft: 10, entryFeeMinor: 9900 }),
  ];
  expect(sortFantasyContests(rows, 'filled').map(({ contestNo }) => contestNo)).toEqual(['4', '1', '2', '3']);
});

test('leagues stand in the order of their list, and the others where they first appeared', () => {
  const types = [
    { key: 'b', name: 'B', shortName: 'B', sortOrder: 1 },
    { key: 'a', name: 'A', shortName: 'A', sortOrder: 2 },
  ];
  // `b` and `a` follow the list of types. The contest without a league and the unknown `c` share
  // the last place and stay as they came.
  const rows = [ofType('a'), ofType('b'), ofType(null), ofType('c')];
  expect(groupFantasyContests(rows, types).map(({ key }) => key)).toEqual(['b', 'a', '__untyped', 'c']);
  // Two contests of one league would make a single chip, so there are none.
  expect(fantasyLeagueChips([ofType('a', '1'), ofType('a', '2')], types, String)).toEqual([]);
  // Known sizes come in their fixed order, the unknown `xl` after them.
  const sizes = ['small', 'mega', 'xl'].map((size) => contest({ size }));
  expect(fantasyLeagueChips(sizes, types, String).map(({ key }) => key)).toEqual([
    'size:mega',
    'size:small',
    'size:xl',
  ]);
});

test('a lobby has only the contests that can be opened, and none in the wrong shape', () => {
  expect(asFantasyMatchContests({ foo: 1 })).toEqual({ contests: [] });
  // A `contests` that is no list becomes an empty one, while the subtitle is still taken from its
  // other spelling.
  expect(asFantasyMatchContests({ contests: 'none', match_subtitle: 'Final' })).toMatchObject({
    subtitle: 'Final',
    contests: [],
  });
  const [whole, nameless] = [contest({}), contest({ contestNo: undefined })];
  expect(asFantasyMatchContests({ contests: [nameless, whole] }).contests).toEqual([whole]);
  expect(asFantasyMatchContests([null, whole])).toEqual({ contests: [whole] });
});

// Equal ends are written once, and a missing end is left out.
test.each([
  [{ rankFrom: 1, rankTo: 1 }, '1'],
  [{ rankFrom: 2, rankTo: 10 }, '2–10'],
  [{ rankTo: 3 }, '3'],
])('the ranks %j of a prize read %s', (ranks, label) => {
  expect(prizeRankLabel(ranks)).toBe(label);
});
