/*
 * Tests the filters, sorts, hot tags and icon colours of a market list. Rows go through
 * `mapActiveMarketRow` first, so the cases also cover how raw or missing fields are read. Times
 * are set relative to a fixed `NOW_MS`, which keeps the results independent of the clock.
 */
import {
  applyCategoryMarketList,
  CATEGORY_LIST_SORTS,
  type CategoryListFilter,
  type CategoryListSort,
  eventHotTag,
  marketListIconColor,
  marketsHotTag,
  nextCategoryListSort,
} from './categoryList';
import { mapActiveMarketRow } from './mappers';
import type { ActiveMarketRow } from './types';

const NOW_MS = Date.parse('2026-03-05T12:00:00Z');
const inHours = (hours: number) => new Date(NOW_MS + hours * 3_600_000).toISOString();

/**
 * Uses each key as the market number and returns the ids in list order. The keys are not numeric,
 * so rows go in as written, which the cases with ties rely on.
 */
function listed(
  rows: Record<string, ActiveMarketRow>,
  { filter = 'all', sort = 'trending' }: { filter?: CategoryListFilter; sort?: CategoryListSort },
) {
  const markets = Object.entries(rows).map(([marketNo, row]) => mapActiveMarketRow({ marketNo, ...row }));
  return applyCategoryMarketList(markets, filter, sort, NOW_MS).map(({ id }) => id);
}

// Exactly 24 hours still counts; a closing time that is past, missing or unreadable does not.
test('closing soon means within a day', () => {
  const rows = {
    in23h: { closesAt: inHours(23) },
    in24h: { closesAt: inHours(24) },
    in25h: { closesAt: inHours(25) },
    past: { closesAt: inHours(-0.1) },
    never: {},
    unreadable: { closesAt: 'soon' },
  };
  expect(listed(rows, { filter: 'closing_soon' })).toEqual(['in23h', 'in24h']);
});

test('high volume means any volume', () => {
  const rows = { none: {}, zero: { tradeVolume: '0' }, some: { tradeVolume: '1500' } };
  expect(listed(rows, { filter: 'high_volume' })).toEqual(['some']);
});

// Volumes run 9, 5, 5, 1 and none, and the tie of `a` and `d` keeps its order. Markets without an
// opening time come last in "newest". In "closing" the ones still open lead, then the closed `d`
// and `c`, then `e`, which has no closing time.
test.each<[CategoryListSort, string[]]>([
  ['trending', ['c', 'a', 'd', 'e', 'b']],
  ['volume', ['c', 'a', 'd', 'e', 'b']],
  ['newest', ['b', 'a', 'c', 'd', 'e']],
  ['closing', ['b', 'a', 'd', 'c', 'e']],
])('sorted by %s', (sort, order) => {
  const rows = {
    a: { tradeVolume: '5', opensAt: inHours(-2), closesAt: inHours(2) },
    b: { opensAt: inHours(-1), closesAt: inHours(1) },
    c: { tradeVolume: '9', closesAt: inHours(-1) },
    d: { tradeVolume: '5', closesAt: inHours(-3) },
    e: { tradeVolume: '1' },
  };
  expect(listed(rows, { sort })).toEqual(order);
});

// `pin1` stays ahead of `pin1too` despite having no volume or dates, so no sort reorders equal
// pins.
test.each(CATEGORY_LIST_SORTS)('pinned markets lead, hot ones follow, also sorted by %s', (sort) => {
  const busy = { tradeVolume: '900', opensAt: inHours(-1), closesAt: inHours(1) };
  const rows = {
    busy,
    hot: { tagSlugs: ['hot'] },
    pin2: { pinPriority: 2 },
    pin1: { pinPriority: 1 },
    pin1too: { ...busy, pinPriority: 1 },
  };
  expect(listed(rows, { sort })).toEqual(['pin1', 'pin1too', 'pin2', 'hot', 'busy']);
});

// The last sort leads back to the first, and so does an unknown one.
test('the sort button goes round', () => {
  expect([...CATEGORY_LIST_SORTS, 'unknown'].map(nextCategoryListSort)).toEqual([
    'volume',
    'newest',
    'closing',
    'trending',
    'trending',
  ]);
});

// "hot" beats "trending" even when it comes later in the list. Tags on the event itself go before
// those of its preview markets.
test('hot tags', () => {
  const hot = { tagSlugs: ['new', 'hot'] };
  const trending = { tagSlugs: ['trending'] };
  expect([marketsHotTag([trending, undefined, hot]), marketsHotTag([trending]), marketsHotTag([])]).toEqual([
    'hot',
    'trending',
    null,
  ]);
  const event = { eventNo: 'E1', title: '', status: 'live', eventType: 'cricket' };
  const previewMarkets = [{ marketNo: 'M1', title: '', status: 'open', ...hot }];
  expect(eventHotTag({ ...event, previewMarkets })).toBe('hot');
  expect(eventHotTag({ ...event, previewMarkets, hotTagSlugs: ['trending'] })).toBe('trending');
});

// The colour depends on the category too: `M2` has one as an event and another under crypto.
test('an icon keeps its colour', () => {
  expect(marketListIconColor('event', 'M2')).toBe('#8B7CF6');
  expect(marketListIconColor('sports', 'MKT100')).toBe('#79B8F5');
  expect(marketListIconColor('crypto', 'M2')).toBe('#F7A93B');
});
