/** The text by which the explore tab's feeds are narrowed. No screen sets one yet, so all feeds show everything. */
import { createContext, use } from 'react';

const HomeSearchContext = createContext('');

export const HomeSearchQueryProvider = HomeSearchContext.Provider;
export const useHomeSearchQuery = () => use(HomeSearchContext);

export const normalizeSearchQuery = (query: string) => query.trim().toLowerCase();
export const isSearchActive = (query: string) => normalizeSearchQuery(query) !== '';

/** The items with the query in one of their texts; the list itself without a query. */
export function filterBySearchText<Item>(
  items: readonly Item[],
  query: string,
  textsOf: (item: Item) => readonly (string | null | undefined)[],
): readonly Item[] {
  const wanted = normalizeSearchQuery(query);
  if (!wanted) return items;
  return items.filter((item) => textsOf(item).some((text) => text?.toLowerCase().includes(wanted)));
}
