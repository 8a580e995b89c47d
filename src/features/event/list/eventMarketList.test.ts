/*
 * Checks how an event's markets are ordered, grouped, filtered by category and worded for
 * football. Sample markets go through the real mapper and then through the list functions, and the
 * results are mostly compared as strings of ids, so that a failure shows the whole order at once.
 * Texts are compared in English, which is why the translations are set up first.
 */
import type { FootballMarketIndexEntry, FootballMatch } from '@/features/sports/matches/footballMatch';
import { initI18n, i18n } from '@/i18n';
import { mapEventMarketSummary } from '@/market/mappers';
import type { DisplayMarket } from '@/market/types';

import { aMarketSummary, anEvent } from '../../../../sandbox/samples/markets';
import {
  buildEventMarketRenderItems,
  filterEventMarketList,
  marketsOfItem,
  pinHotRenderItemsFirst,
  sortFootballMarketCards,
  sortTennisMarketCards,
} from './eventMarketList';
import { footballWording } from './footballWording';
import {
  deriveCricketMarketCategories,
  deriveFootballMarketCategories,
  filterRenderItemsByCategory,
} from './marketCategories';

beforeAll(() => initI18n());

/**
 * The fields are laid over the mapped market and so win over it. Without them a market has no
 * category, which the tests on grouping and filtering build on.
 */
const market = (id: string, fields: Partial<DisplayMarket> = {}) => ({
  market: {
    ...mapEventMarketSummary(aMarketSummary({ marketNo: id, categorySlug: null }), anEvent()),
    ...fields,
  },
});
const ids = (items: readonly { market: DisplayMarket }[]) => items.map((item) => item.market.id).join(' ');

test('pins keep their places, then comes the featured market, then what is hot and what is traded most', () => {
  const items = [
    market('small', { tradeAmount: 5 }),
    market('large', { tradeAmount: 90 }),
    market('hot', { tradeAmount: 1, tagSlugs: ['hot'] }),
    market('featured', { tradeAmount: 0 }),
    market('second', { pinPriority: 2 }),
    market('first', { pinPriority: 1 }),
  ];
  // Featured comes third though nothing was traded in it, and hot with 1 comes before large with
  // 90. When the featured market is itself pinned, it keeps its pin's place, and the market named
  // featured drops to the end with its 0.
  const list = (featuredMarketNo: string) =>
    ids(filterEventMarketList(items, { searchQuery: '', filter: 'all', sort: 'trending', featuredMarketNo }));
  expect(list('featured')).toBe('first second featured hot large small');
  expect(list('second')).toBe('first second hot large small featured');
});

/**
 * Stands for an OVER market without line or team; a case overrides what it needs.
 */
const reference = (marketNo: string, family: string, rest: Partial<FootballMarketIndexEntry> = {}) => ({
  marketNo,
  family,
  outcome: 'OVER',
  line: null,
  team: null,
  ...rest,
});

test('football markets go by family, home before away, and by their lines', () => {
  const marketIndex = [
    reference('over3', 'total_goals_ou', { line: 3.5 }),
    reference('over2', 'total_goals_ou', { line: 2.5 }),
    reference('awayCards', 'team_cards_ou', { line: 0.5, team: 'away' }),
    reference('homeCards', 'team_cards_ou', { line: 1.5, team: 'home' }),
    reference('away', 'match_result', { outcome: 'AWAY' }),
    reference('draw', 'match_result', { outcome: 'DRAW' }),
    reference('home', 'match_result', { outcome: 'HOME' }),
    reference('odd', 'throw_ins'),
  ];
  // The slice leaves out the last entry, as 'odd' is already placed near the front. 'unknown' has
  // no entry in the index at all, and both must move to the end, with the indexed one first.
  const items = ['unknown', 'odd', ...marketIndex.slice(0, 7).map(({ marketNo }) => marketNo)].map((id) =>
    market(id),
  );
  // homeCards has the higher line, 1.5 against 0.5, and still comes first: the team counts before
  // the line. Over 2.5 goals comes before 3.5, though listed after it.
  expect(ids(sortFootballMarketCards(items, { marketIndex }))).toBe(
    'home draw away over2 over3 homeCards awayCards odd unknown',
  );
});

// The two totals are given in the wrong order, so 21.5 must be read from the title to move ahead
// of 22.5.
test('tennis markets go by category and the number in their title', () => {
  const items = [
    market('b', { categorySlug: 'total_games', title: 'Over 22.5 games?' }),
    market('a', { categorySlug: 'total_games', title: 'Over 21.5 games?' }),
    market('set', { categorySlug: 'first_set_winner' }),
  ];
  expect(ids(sortTennisMarketCards(items))).toBe('set a b');
});

test('a group stands where its first market stands, comes first when one of it is hot, and is filtered as a whole', () => {
  // r1 and r2 share a key but are parted by b. Only r1 carries the category, and only r2 is hot
  // and without one, so each check below shows one member deciding for both.
  const items = buildEventMarketRenderItems([
    market('a'),
    market('r1', { groupKey: 'runs', groupTitle: 'Runs', categorySlug: 'runs' }),
    market('b', { categorySlug: 'toss' }),
    market('r2', { groupKey: 'runs', tagSlugs: ['hot'] }),
  ]);
  // Joins the members of an item with a plus, so 'a r1+r2 b' means three items, of which the
  // middle one is a group.
  const read = (list: typeof items | readonly (typeof items)[number][]) =>
    list
      .map((item) =>
        marketsOfItem(item)
          .map(({ id }) => id)
          .join('+'),
      )
      .join(' ');
  expect(read(items)).toBe('a r1+r2 b');
  expect(read(pinHotRenderItemsFirst(items))).toBe('r1+r2 a b');
  expect(read(filterRenderItemsByCategory(items, 'runs'))).toBe('r1+r2');
  // The group appears under 'other' as well, because r2 has no slug; one item can thus stand in
  // two categories.
  expect(read(filterRenderItemsByCategory(items, 'other'))).toBe('a r1+r2');
});

test('chips: every slug of a cricket event, the server’s own order for football, none where there is no choice', () => {
  const of = (...slugs: (string | null)[]) => slugs.map((categorySlug) => ({ categorySlug }));
  const labels = (categories: { label: string }[]) => categories.map(({ label }) => label).join(', ');
  // A repeated slug gives one chip, and a market without a slug is gathered under Other.
  expect(labels(deriveCricketMarketCategories(of('toss', 'super_over', 'toss', null)))).toBe(
    'All, Toss, Super Over, Other',
  );
  expect(labels(deriveCricketMarketCategories(of(null)))).toBe('All, Other');
  const served = [
    { slug: 'goals', label: 'Goals' },
    { slug: 'cards', label: 'Cards' },
    { slug: 'result', label: 'Result' },
  ];
  // The markets name result first, but the served order puts Goals ahead. Cards is left out
  // because no market has it.
  expect(labels(deriveFootballMarketCategories(of('result', 'goals'), served))).toBe('All, Goals, Result');
  // Two markets of one category offer nothing to choose, so the football list is empty, All
  // included. The cricket case above keeps its chips even with Other alone.
  expect(deriveFootballMarketCategories(of('goals', 'goals'), served)).toEqual([]);
});

/**
 * The away team has no short name, so the cases also cover the one derived from its full name: SEV
 * from Real Sevana.
 */
const match = {
  home: { name: 'FC Nordhavn', shortName: 'NOR' },
  away: { name: 'Real Sevana', shortName: null },
} as FootballMatch;

// A positive handicap line gets its plus sign, and a line of 1 takes the singular 'goal'. The last
// three cases expect no wording at all: team cards without a team, an UNDER outcome, and a draw
// where the draw is no bet.
test.each([
  ['match_result', { outcome: 'AWAY' }, 'Real Sevana to win?', 'SEV'],
  ['corners_handicap', { outcome: 'HOME', line: 1.5 }, 'FC Nordhavn +1.5 corners handicap?', 'NOR +1.5'],
  ['corners_handicap', { outcome: 'HOME', line: -1.5 }, 'FC Nordhavn -1.5 corners handicap?', 'NOR -1.5'],
  ['total_goals_ou', { line: 2.5 }, 'More than 2.5 goals in the match?', 'Over 2.5'],
  ['total_goals_ou', { line: 1 }, 'More than 1 goal in the match?', 'Over 1'],
  [
    'team_cards_ou',
    { line: 2.5, team: 'away' as const },
    'More than 2.5 cards for Real Sevana?',
    'SEV · over 2.5',
  ],
  ['team_cards_ou', { line: 2.5 }, undefined, undefined],
  ['total_goals_ou', { line: 2.5, outcome: 'UNDER' }, undefined, undefined],
  ['draw_no_bet', { outcome: 'DRAW' }, undefined, undefined],
])('%s %o', (family, rest, title, chipLabel) => {
  // The result may be undefined, so the optional chaining lets those cases compare both texts with
  // undefined.
  const wording = footballWording(reference('1', family, rest), match, i18n.t);
  expect(wording?.title).toBe(title);
  expect(wording?.chipLabel).toBe(chipLabel);
});
