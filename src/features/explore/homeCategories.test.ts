/*
 * Checks how the catalogue and the editors' chips together make up the categories, and what the
 * search button suggests.
 */
import type { CategoryChip } from '@/features/topics/categoryChips';

import { buildHomeDesignCategories, categoriesFromCatalog, parseHomeExploreLayout } from './homeCategories';

const type = (eventType: string, sortOrder: number | null, isActive = true) => ({
  eventType,
  displayName: eventType,
  isActive,
  sortOrder,
});
const chip = (fields: Partial<CategoryChip>): CategoryChip => ({
  id: 'cms',
  label: 'CMS',
  filterKey: 'cms',
  ...fields,
});

test('the catalogue gives the categories in its order, those without a place last', () => {
  const ids = (types: Parameters<typeof categoriesFromCatalog>[0]) =>
    categoriesFromCatalog(types)?.map(({ id }) => id);
  // The inactive type is left out although its 0 would sort first. A null place counts as the
  // largest number, so "c" ends up last.
  expect(ids([type('b', 2), type('c', null), type('a', 1), type('off', 0, false)])).toEqual([
    'all',
    'a',
    'b',
    'c',
  ]);
  expect(ids([type('off', 0, false)])).toEqual(['all']);
  // An empty catalogue gives null, which the optional chain turns into undefined.
  expect(ids([])).toBeUndefined();
});

test('editors dress the categories and add none', () => {
  const published = [
    chip({ eventType: ' football ', emoji: '⚽', iconKind: 'url', iconUrl: 'https://x', navigatePath: '/x' }),
    chip({ eventType: 'cricket', emoji: '🦗', iconKind: 'url', tagSlug: 't20' }),
    chip({ eventType: 'politics' }),
  ];
  const built = buildHomeDesignCategories(published);
  // "politics" matches no category, so the ids are the same as with nothing published.
  expect(built.map(({ id }) => id)).toEqual(buildHomeDesignCategories([]).map(({ id }) => id));
  // The padded event type still matches. Football has no emoji of its own and takes the published
  // one, while the picture is dropped.
  expect(built.find(({ id }) => id === 'football')).toMatchObject({
    label: 'Football',
    emoji: '⚽',
    iconKind: undefined,
    iconUrl: undefined,
    action: 'filter_event_type',
  });
  // Cricket keeps its own emoji, and that also sets the icon kind.
  expect(built.find(({ id }) => id === 'cricket')).toMatchObject({
    emoji: '🏏',
    iconKind: 'emoji',
    tagSlug: 't20',
  });
});

test.each([
  [[{ type: 'search_bar', suggestions: [' ', ' BTC '], placeholder: 'x' }], ['BTC']],
  [[{ type: 'search_bar', suggestions: [' '], placeholder: ' teams ' }], ['teams']],
  [[], ['usual']],
])('the search button suggests, from %j, %j', (sections, searchPlaceholders) => {
  expect(parseHomeExploreLayout(sections, 'usual')).toEqual({ searchPlaceholders });
});
