/** A search in the form in which it is saved, and back. */
import type { SearchCriteria } from '@/api/filters';

import {
  activeFacets,
  ALL_SCOPE,
  type FacetChoices,
  type SearchCategory,
  type SearchScope,
} from './searchScope';

const inOneForm = (typed: string) => typed.trim().replace(/\s+/g, ' ');
const sorted = (values: readonly string[] = []) => [...values].sort();
const sortedFacets = (facets: FacetChoices = {}) =>
  Object.entries(activeFacets(facets)).map(([key, values]) => [key, sorted(values)] as const);

/** Null for a search that has nothing to save. The markets of a list are no part of it. */
export function criteriaFromSearch(scope: SearchScope, text: string): SearchCriteria | null {
  const q = inOneForm(text);
  if (scope.kind !== 'category') return q ? { v: 1, q } : null;
  const facets = sortedFacets(scope.facets);
  return {
    v: 1,
    ...(q && { q }),
    eventType: scope.category.eventType,
    ...(scope.subcategories.length > 0 && { categorySlugs: sorted(scope.subcategories) }),
    ...(facets.length > 0 && { facets: Object.fromEntries(facets) }),
  };
}

/** Null when its category is not among those given. */
export function searchFromCriteria(
  { q = '', eventType, categorySlugs = [], facets = {} }: SearchCriteria,
  categories: readonly SearchCategory[],
): { scope: SearchScope; query: string } | null {
  if (!eventType) return { scope: ALL_SCOPE, query: q };
  const category = categories.find((one) => one.eventType === eventType);
  if (!category) return null;
  const scope = {
    kind: 'category',
    category,
    subcategories: [...categorySlugs],
    facets: { ...facets },
  } as const;
  return { scope, query: q };
}

const comparable = ({ q = '', eventType = '', categorySlugs, facets }: SearchCriteria) =>
  JSON.stringify([q, eventType, sorted(categorySlugs), sortedFacets(facets)]);

/** Whether both find the same, in whatever order their conditions were chosen. */
export const sameCriteria = (a: SearchCriteria | null, b: SearchCriteria | null) =>
  a && b ? comparable(a) === comparable(b) : a === b;

/** What the catalogue offers now; null while it is not known. */
interface Offered {
  subcategories: ReadonlySet<string> | null;
  facetKeys: ReadonlySet<string> | null;
}

/** The scope without conditions that can no longer be met, and how many those were. */
export function pruneScope(
  scope: SearchScope,
  { subcategories: slugs, facetKeys }: Offered,
): { scope: SearchScope; removed: number } {
  if (scope.kind !== 'category') return { scope, removed: 0 };
  const subcategories = scope.subcategories.filter((slug) => slugs?.has(slug) !== false);
  const held = Object.entries(scope.facets);
  const kept = held.filter(([key]) => facetKeys?.has(key) !== false);
  const valuesIn = (facets: typeof held) => facets.reduce((count, [, values]) => count + values.length, 0);
  const removed = scope.subcategories.length - subcategories.length + valuesIn(held) - valuesIn(kept);
  if (removed === 0) return { scope, removed };
  return { scope: { ...scope, subcategories, facets: Object.fromEntries(kept) }, removed };
}
