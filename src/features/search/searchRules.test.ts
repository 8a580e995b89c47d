/*
 * Checks the rules of search as plain functions, without rendering anything: a scope and its text
 * become saved criteria and come back, are compared, pruned and turned into a request, and the
 * filter fields are built and matched. Several cases share one narrowed cricket scope and one
 * saved list. The functions answer with new objects or the same one and leave their input as it
 * was, so no case has to restore anything.
 */
import type { MarketFilter, SearchCriteria } from '@/api/filters';

import { buildFilterFields, matchOptions, selectedLabels } from './filterFields';
import { criteriaFromSearch, pruneScope, sameCriteria, searchFromCriteria } from './searchCriteria';
import { ALL_SCOPE, type CategoryScope, scopeQuery, selectCategory, setFacetValues } from './searchScope';

const CRICKET = { eventType: 'cricket', label: 'Cricket' };
/**
 * The order matters here: sorting would put 'sixes' before 'toss' and, as text, '12' before '9'.
 * `team` has no value and must vanish from what is saved and what is asked for.
 */
const narrowed: CategoryScope = {
  ...selectCategory(CRICKET),
  subcategories: ['toss', 'sixes'],
  facets: { team: [], over: ['9', '12'], innings: ['1'] },
};
const mine: MarketFilter = { id: 'f', name: 'Mine', kind: 'list', criteria: null, marketNos: ['7', '3'] };

test('a search is saved in one order, and asked for in the order of choosing', () => {
  expect(criteriaFromSearch(narrowed, '  six   or  four ')).toEqual({
    v: 1,
    q: 'six or four',
    eventType: 'cricket',
    categorySlugs: ['sixes', 'toss'],
    facets: { innings: ['1'], over: ['12', '9'] },
  });
  // Only the facet keys are sorted here, `innings` before `over`. The slugs and the values under a
  // key keep the order of choosing.
  expect(scopeQuery(narrowed, [])).toEqual({
    eventType: 'cricket',
    categorySlug: 'toss,sixes',
    facets: '{"innings":["1"],"over":["9","12"]}',
    skip: false,
  });
});

// Outside a category only the text can be saved, so a blank one leaves null. A category is worth
// saving even without text.
test.each([
  ['everything', ALL_SCOPE, ' ', null],
  ['a list', { kind: 'myFilter', filterId: 'f' } as const, ' a ', { v: 1, q: 'a' }],
  ['a whole category', selectCategory(CRICKET), '', { v: 1, eventType: 'cricket' }],
])('what is left to save of %s', (_where, scope, text, criteria) => {
  expect(criteriaFromSearch(scope, text)).toEqual(criteria);
});

test.each([
  ['f', '7,3', false],
  ['deleted', '', true],
])('the list "%s" asks for the markets "%s"', (filterId, marketNos, skip) => {
  // An id that matches no list gives an empty `marketNos`, and `skip` keeps that from being sent
  // as a request.
  expect(scopeQuery({ kind: 'myFilter', filterId }, [mine])).toEqual({ marketNos, skip });
});

test('a saved search comes back as it was, and counts as changed only when it finds something else', () => {
  const criteria = criteriaFromSearch(narrowed, 'six')!;
  const found = searchFromCriteria(criteria, [CRICKET])!;
  // Saves the reopened scope again with another text, so that the comparison covers the whole way
  // there and back.
  const again = (text: string) => criteriaFromSearch(found.scope, text);
  // The added blanks are trimmed away before comparing, so they are no change.
  expect(sameCriteria(criteria, again(` ${found.query} `))).toBe(true);
  expect(sameCriteria(criteria, again('six now'))).toBe(false);
  expect(sameCriteria(criteria, null)).toBe(false);
  expect(searchFromCriteria(criteria, [])).toBeNull();
  // Slugs mean nothing without the event type they belong to, so they are left out and the search
  // covers everything.
  const withoutType: SearchCriteria = { v: 1, q: 'a', categorySlugs: ['toss'] };
  expect(searchFromCriteria(withoutType, [])).toEqual({ scope: ALL_SCOPE, query: 'a' });
});

test('only conditions that are known to be gone are dropped, each value counting', () => {
  const nothingKnown = { subcategories: null, facetKeys: null };
  expect(pruneScope(narrowed, nothingKnown)).toEqual({ scope: narrowed, removed: 0 });
  // `over` goes with its two values, which makes 2. The empty `team` goes too but adds nothing to
  // the count.
  const pruned = pruneScope(narrowed, { subcategories: null, facetKeys: new Set(['innings']) });
  expect(pruned).toEqual({ scope: { ...narrowed, facets: { innings: ['1'] } }, removed: 2 });
  const { scope, removed } = pruneScope(narrowed, { subcategories: new Set(['toss']), facetKeys: null });
  expect([scope, removed]).toEqual([{ ...narrowed, subcategories: ['toss'] }, 1]);
});

test('a facet without a chosen value leaves the scope', () => {
  const scope = setFacetValues(selectCategory(CRICKET), 'over', ['9', '9', '12']);
  expect(scope).toMatchObject({ facets: { over: ['9', '12'] } });
  // Clearing removes the key itself instead of leaving an empty array, so the scope equals a
  // freshly selected one.
  expect(setFacetValues(scope, 'over', [])).toEqual(selectCategory(CRICKET));
  // With nothing to clear the very same object comes back, so setting it as state causes no
  // change.
  expect(setFacetValues(scope, 'innings', [])).toBe(scope);
});

test('the fields speak the user’s language, and keep a chosen value that is no longer offered', () => {
  const inHindi = { displayName: 'टॉस', shortName: 'टॉस' };
  const [types, over] = buildFilterFields({
    subcategories: [
      { slug: 'toss', shortName: 'Toss', translations: { hi: inHindi } },
      { slug: 'sixes', shortName: 'Sixes', translations: {} },
    ],
    selectedSubcategories: ['none', 'toss'],
    facets: [
      {
        key: 'over',
        displayName: 'Over',
        translations: {},
        values: [{ value: '9', label: 'Over 9', marketCount: 2 }],
      },
    ],
    selectedFacets: { over: ['12'] },
    locale: 'hi',
    typeName: 'प्रकार',
    otherLabel: 'अन्य',
  });
  expect(types!.options.map(({ label }) => label)).toEqual(['टॉस', 'Sixes', 'अन्य']);
  // The labels follow the order of the options, not the order of choosing, in which 'none' came
  // first.
  expect(selectedLabels(types!)).toEqual(['टॉस', 'अन्य']);
  // The chosen '12' is not offered, so it is appended with its value as label and a count of 0.
  // Without it the user could not untick it.
  expect(over!.options).toEqual([
    { value: '9', label: 'Over 9', count: 2 },
    { value: '12', label: '12', count: 0 },
  ]);
});

test('an option is found by all words, in any order', () => {
  const options = ['cd xyz AB', 'abc'].map((label) => ({ value: label, label }));
  // 'abc' contains "ab" but not "cd", so one matching word is not enough. Case and surplus blanks
  // don't count.
  expect(matchOptions(options, ' ab  CD ')).toEqual([options[0]]);
  expect(matchOptions(options, '  ')).toEqual(options);
});
