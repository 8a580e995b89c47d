/** Where a search looks: among all markets, in one category of the catalogue, or in a list that the user has saved. */
import type { MarketFilter } from '@/api/filters';

export interface SearchCategory {
  eventType: string;
  label: string;
}

/** The chosen values by the facet's key, in the order in which they were chosen. */
export type FacetChoices = Readonly<Record<string, readonly string[]>>;

export interface CategoryScope {
  kind: 'category';
  category: SearchCategory;
  /** Slugs, in the order in which they were chosen. */
  subcategories: readonly string[];
  facets: FacetChoices;
}

export type SearchScope = { kind: 'all' } | CategoryScope | { kind: 'myFilter'; filterId: string };

export const ALL_SCOPE: SearchScope = { kind: 'all' };

const distinct = (values: readonly string[]) => [...new Set(values)];

export const selectCategory = (category: SearchCategory): CategoryScope => ({
  kind: 'category',
  category,
  subcategories: [],
  facets: {},
});

export const setSubcategories = (scope: SearchScope, slugs: readonly string[]): SearchScope =>
  scope.kind === 'category' ? { ...scope, subcategories: distinct(slugs) } : scope;

export function setFacetValues(scope: SearchScope, key: string, values: readonly string[]): SearchScope {
  if (scope.kind !== 'category') return scope;
  if (values.length === 0) return clearFacet(scope, key);
  return { ...scope, facets: { ...scope.facets, [key]: distinct(values) } };
}

export function clearFacet(scope: SearchScope, key: string): SearchScope {
  if (scope.kind !== 'category' || !(key in scope.facets)) return scope;
  const { [key]: _cleared, ...facets } = scope.facets;
  return { ...scope, facets };
}

export const hasCategory = (scope: SearchScope, eventType: string) =>
  scope.kind === 'category' && scope.category.eventType === eventType;

export function scopeLabel(scope: SearchScope, filters: readonly MarketFilter[], fallback: string): string {
  if (scope.kind === 'category') return scope.category.label;
  if (scope.kind === 'all') return fallback;
  return filters.find(({ id }) => id === scope.filterId)?.name ?? fallback;
}

/** Only the facets with a chosen value, sorted by key: equal choices then make equal requests. */
export const activeFacets = (facets: FacetChoices): FacetChoices =>
  Object.fromEntries(
    Object.keys(facets)
      .sort()
      .flatMap((key) => {
        const values = facets[key] ?? [];
        return values.length > 0 ? [[key, values]] : [];
      }),
  );

export interface ScopeQuery {
  eventType?: string;
  categorySlug?: string;
  facets?: string;
  marketNos?: string;
  /** Nothing can be found, so nothing is asked for. */
  skip: boolean;
}

/** How the request for markets is narrowed to the scope. */
export function scopeQuery(scope: SearchScope, filters: readonly MarketFilter[]): ScopeQuery {
  if (scope.kind === 'all') return { skip: false };
  if (scope.kind === 'myFilter') {
    const marketNos = filters.find(({ id }) => id === scope.filterId)?.marketNos ?? [];
    return { marketNos: marketNos.join(','), skip: marketNos.length === 0 };
  }
  const { category, subcategories } = scope;
  const facets = activeFacets(scope.facets);
  return {
    eventType: category.eventType,
    ...(subcategories.length > 0 && { categorySlug: subcategories.join(',') }),
    ...(Object.keys(facets).length > 0 && { facets: JSON.stringify(facets) }),
    skip: false,
  };
}
