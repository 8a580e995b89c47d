/*
 * Checks that the address of a chip leads back to the same chip, that a slug which nothing matches
 * finds nothing, and which pages of the explore tab get a published path.
 */
import {
  exploreCategoryHref,
  exploreRoutePath,
  exploreTagFromSlug,
  findExploreCategoryIndex,
} from './exploreRoutes';

const chips = [{ id: 'all' }, { id: 'cricket' }, { id: 'myfilter:12' }];

test.each([
  ['all', '/', 0],
  ['cricket', '/cricket', 1],
  ['myfilter:12', '/myfilter-12', 2],
])('%s has the address %s, which finds it again', (id, href, index) => {
  expect(exploreCategoryHref(id)).toBe(href);
  // The slug is handed over in capitals with spaces around it, so the lookup has to trim and lower
  // it. "/" leaves nothing after the slash, and "All" takes its place.
  expect(findExploreCategoryIndex(chips, ` ${String(href).slice(1).toUpperCase() || 'All'} `)).toBe(index);
});

test('an address without a chip finds none', () => {
  expect(findExploreCategoryIndex(chips, ' ')).toBe(-1);
  expect(exploreTagFromSlug('HOT', new Set(['hot']))).toBe('hot');
  expect(exploreTagFromSlug('cricket', new Set(['hot']))).toBeNull();
});

const TAB = ['(tabs)', '(explore)'];
test.each([
  [TAB, {}, '/'],
  [TAB, { tab: 'Football' }, '/football'],
  [[...TAB, '[category]'], { category: ['Cricket', 'x'] }, '/cricket'],
  [[...TAB, '[category]'], {}, null],
  [['(tabs)', 'portfolio'], { tab: 'football' }, null],
])('the page at %j with %j is published as %s', (segments, params, path) => {
  expect(exploreRoutePath(segments, params)).toBe(path);
});
