/*
 * Checks how categories and facets from the server are ordered, named and filtered before the app
 * shows them. The inputs leave out or blank single fields, so each expectation shows which
 * fallback applies.
 */
import {
  coerceEventMarketCategories,
  coerceMarketCategories,
  coerceMarketFacets,
  facetDisplayName,
} from './catalog';

const category = (slug: string, fields: object = {}) => ({
  slug,
  displayName: `${slug} long`,
  eventType: 'cricket',
  ...fields,
});

test('categories come in their order, ties as they were sent, and those without one last', () => {
  // Sent as c, b, d, a: the sort orders 1 and 2 put a and b first, then c and d follow as sent.
  const data = [
    category('c'),
    category('b', { sortOrder: 2 }),
    category('d'),
    category('a', { sortOrder: 1 }),
  ];
  expect(coerceMarketCategories({ data }).map(({ slug }) => slug)).toEqual(['a', 'b', 'c', 'd']);
});

test('a language counts only when it has both names of a category', () => {
  // The blank short name rules out Hindi altogether, rather than mixing its long name with another
  // language's short one.
  const hi = { displayName: 'विजेता', shortName: ' ' };
  const gu = { displayName: 'વિજેતા', shortName: 'જીત' };
  const [read] = coerceMarketCategories({ data: [category('a', { translations: { hi, gu, fr: gu } })] });
  expect(read).toMatchObject({ shortName: 'a long', translations: { gu } });
  expect(read?.translations).not.toHaveProperty('hi');
});

test('a facet is named in the language of the user where it has a name in it', () => {
  const translations = { hi: { displayName: 'ओवर' } };
  // A value without a label shows itself, a count sent as text reads as 0, and the empty entry is
  // dropped.
  const data = [
    { key: 'over', displayName: 'Over', translations, values: [{ value: '6', marketCount: '3' }, {}] },
  ];
  const facets = coerceMarketFacets({ data });
  expect(facets[0]?.values).toEqual([{ value: '6', label: '6', marketCount: 0 }]);
  expect(
    facets.map((facet) => (['en', 'hi', 'gu'] as const).map((locale) => facetDisplayName(facet, locale))),
  ).toEqual([['Over', 'ओवर', 'Over']]);
});

test('the categories of an event have each slug once', () => {
  // The first 'a' wins, its blank short name giving way to the trimmed display name; 'b' has no
  // name and is left out.
  const data = [
    { slug: 'a', shortName: ' ', displayName: ' A ' },
    { slug: 'a', shortName: 'B' },
    { slug: 'b' },
  ];
  expect(coerceEventMarketCategories({ data })).toEqual([{ slug: 'a', label: 'A' }]);
});
