/*
 * Checks what a chip does when pressed, where it leads, and how chips are read from the home
 * screen's sections and found again for a topic. Most cases start from a bare chip and add only
 * the fields that matter.
 */
import {
  type CategoryChip,
  excludeTrendingChips,
  extractCategoryTabsFromSections,
  findCategoryChip,
  mapCategoryTabsToHomeCategories,
  navigateFromCategoryChip,
  resolveChipAction,
  resolveTrendingChip,
} from './categoryChips';

const chip = (fields: Partial<CategoryChip>): CategoryChip => ({
  id: 'x',
  label: 'Nations Cup',
  filterKey: 'x',
  ...fields,
});

// The cases fix the order of precedence: a stated action beats the event type, the key 'trending'
// beats it too, and an event type beats a tag. A blank event type counts as none, and a chip with
// nothing to go by is a trending one.
test.each([
  [{ filterKey: 'trending', eventType: 'cricket' }, 'filter_trending'],
  [{ action: 'open_path', eventType: 'cricket' }, 'open_path'],
  [{ eventType: ' ', tagSlug: 't20' }, 'filter_tag'],
  [{ eventType: 'cricket', tagSlug: 't20' }, 'filter_event_type'],
  [{}, 'filter_trending'],
])('%j acts as %s', (fields, action) => {
  expect(resolveChipAction(chip(fields))).toBe(action);
});

// A null address means that the chip must lead nowhere. The tennis chip has a blank event type, so
// its filterKey serves as both slug and type. The unknown action is kept as it is and not replaced
// by one guessed from the tag.
test.each([
  ['a topic', { action: 'navigate_tag', tagSlug: 'nations-cup' }, '/topic/nations-cup'],
  [
    'an event type',
    { action: 'filter_event_type', eventType: ' ', filterKey: 'tennis', emoji: '🎾' },
    '/topic/tennis?eventType=tennis',
  ],
  ['a path without its slash', { action: 'open_path', navigatePath: 'events/42' }, '/events/42'],
  ['another site', { action: 'open_path', navigatePath: 'https://evil.example' }, null],
  ['another site that looks like a path', { action: 'open_path', navigatePath: '//evil.example' }, null],
  ['an action of the future', { action: 'open_reel', tagSlug: 't20' }, null],
])('a chip for %s', (_case, fields, href) => {
  const push = jest.fn();
  expect(navigateFromCategoryChip({ push }, chip(fields))).toBe(href !== null);
  // Flattening the calls checks their number as well: a second push would add an entry.
  expect(push.mock.calls.flat()).toEqual(href ? [href] : []);
});

test('the first row of chips that has any is taken, without rows that name nothing', () => {
  // The empty first row is passed over and the second one taken. Of its three entries only 'a' has
  // a filterKey. The last row is dropped altogether: it is neither read nor kept among the content
  // sections.
  const sections = [
    { type: 'category_chips', chips: [] },
    { type: 'search_bar' },
    { type: 'category_chips', chips: [{ filterKey: 'a', topicSlug: 'topic-a' }, { label: 'B' }, null] },
    { type: 'category_chips', chips: [{ filterKey: 'c' }] },
  ];
  const { categoryTabs, contentSections } = extractCategoryTabsFromSections(sections);
  expect(categoryTabs).toEqual([expect.objectContaining({ id: 'a', tagSlug: 'topic-a' })]);
  expect(contentSections).toEqual([{ type: 'search_bar' }]);
});

test('a topic finds its chip by event type, or else by tag', () => {
  const byType = chip({ id: 'type', eventType: ' cricket ' });
  const byTag = chip({ id: 'tag', filterKey: 'cricket', tagSlug: 'cricket', action: 'filter_tag' });
  // The tag chip stands first, so finding byType shows that the event type decides and not the
  // position.
  const chips = [byTag, byType];
  expect(findCategoryChip(chips, { slug: 'cricket', eventType: 'cricket' })).toBe(byType);
  // A topic with an event type never falls back to its tag, though byTag has the same slug.
  expect(findCategoryChip(chips, { slug: 'cricket', eventType: 'football' })).toBeUndefined();
  expect(findCategoryChip(chips, { slug: 'cricket', eventType: ' ' })).toBe(byTag);
});

test('a chip that leads to no category is a trending one', () => {
  const trending = chip({ id: 'now', filterKey: 'trending', eventType: 'cricket' });
  const category = chip({ id: 'tennis', eventType: 'tennis' });
  // The bare chip below has no action, event type or tag and therefore counts as trending, while
  // this one stays because its action leads to a page.
  const page = chip({ id: 'page', action: 'open_path', navigatePath: '/categories' });
  const chips = [category, chip({ id: 'bare' }), trending, page];
  expect(mapCategoryTabsToHomeCategories(excludeTrendingChips(chips))).toEqual([
    category,
    { ...page, iconName: 'moreHoriz' },
  ]);
  // Both 'bare' and 'now' would do, and the earlier one wins. Without a trending chip the first of
  // the row is taken, and for an empty row the built-in one.
  expect(resolveTrendingChip(chips).id).toBe('bare');
  expect(resolveTrendingChip([category, page]).id).toBe('tennis');
  expect(resolveTrendingChip([]).id).toBe('trending');
});
