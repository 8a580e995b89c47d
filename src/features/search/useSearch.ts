/*
 * Keeps the state of a search: its text, its scope and the saved search it came from. Opening a
 * saved search only notes its id; an effect waits for what it needs, then sets scope, text and
 * active id together. Its conditions stay marked as unchecked until the catalogue's subcategories
 * and facets arrive, and those no longer offered are then removed with a message. Typing, choosing
 * a scope or starting anew withdraws a search that is still waiting, so that a late answer doesn't
 * replace what the user has done since.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { UNCATEGORISED_SLUG } from '@/api/catalog';
import type { MarketFilter } from '@/api/filters';
import { useToast } from '@/core/show';
import { useLocalePreference } from '@/core/store/preferences';
import { useMarketFilters } from '@/features/feed/useMarketFilters';

import { buildFilterFields, TYPE_FIELD_KEY } from './filterFields';
import { criteriaFromSearch, pruneScope, sameCriteria, searchFromCriteria } from './searchCriteria';
import { ALL_SCOPE, type SearchScope, setFacetValues, setSubcategories } from './searchScope';
import { useMarketCategories, useMarketFacets, useSearchCategories } from './searchCatalogue';
import { useSearchText } from './useSearchText';

/** What is searched for and where, and the saved search or list that this comes from. */
export function useSearch(savedId: string | undefined, onSavedOpened: () => void) {
  const { filters } = useMarketFilters();
  const { text, query, type, replace } = useSearchText();
  const [chosenScope, setScope] = useState(ALL_SCOPE);
  // Stays set while the user edits the opened search, so that `hasChanges` can compare the two.
  // Choosing another scope clears it.
  const [activeId, setActiveId] = useState<string | null>(null);
  /** A saved search to open; it waits for the filters and the catalogue. */
  const [wantedId, setWantedId] = useState(savedId ?? null);
  const [unchecked, setUnchecked] = useState(CHECKED);

  // Told anew each time: a deleted list comes back when the server refuses.
  const listInView = filters.find(({ id }) => chosenScope.kind === 'myFilter' && chosenScope.filterId === id);
  // A list that is missing from the filters counts as everything, but the state keeps its id: once
  // it is back, it is in view without being chosen again.
  const scope = chosenScope.kind === 'myFilter' && !listInView ? ALL_SCOPE : chosenScope;
  // Looked up in the current filters at each render, so a renamed or resaved search is compared
  // with its latest criteria, and a deleted one with nothing.
  const savedSearch = filters.find(({ id, kind }) => id === activeId && kind === 'query');

  const open = useCallback(
    (found: { scope: SearchScope; query: string }, id: string) => {
      onSavedOpened();
      setScope(found.scope);
      // Sets the query without the typing pause and cancels a pending one, which would else
      // overwrite the saved words.
      replace(found.query);
      setActiveId(id);
      // Only a category has subcategories and facets to check. For any other scope no check is
      // left open.
      setUnchecked(found.scope.kind === 'category' ? UNCHECKED : CHECKED);
    },
    [onSavedOpened, replace],
  );
  useWantedSearch({ filters, wantedId, setWantedId, open });
  const fields = useFilterFields({ scope, setScope, unchecked, setUnchecked });

  // Ends every tie to a saved search before the scope changes. A check left open would prune
  // conditions that the user picks from here on.
  const choose = useCallback((next: SearchScope) => {
    setWantedId(null);
    setActiveId(null);
    setUnchecked(CHECKED);
    setScope(next);
  }, []);
  // Built from `text`, not from the delayed `query`, so `hasChanges` follows each key at once.
  const criteria = useMemo(() => criteriaFromSearch(scope, text), [scope, text]);
  return {
    text,
    query,
    scope,
    filters,
    fields,
    criteria,
    savedSearch,
    filterInView: listInView ?? savedSearch,
    hasChanges: Boolean(savedSearch && criteria && !sameCriteria(savedSearch.criteria, criteria)),
    setActiveId,
    choose,
    openSaved: useCallback(({ id }: MarketFilter) => setWantedId(id), []),
    type: useCallback(
      (typed: string) => {
        setWantedId(null); // one that comes late doesn't take the user's words away
        type(typed);
      },
      [type],
    ),
    applyField: useCallback(
      (key: string, values: readonly string[]) =>
        setScope((held) =>
          key === TYPE_FIELD_KEY ? setSubcategories(held, values) : setFacetValues(held, key, values),
        ),
      [],
    ),
    startAnew: useCallback(() => {
      choose(ALL_SCOPE);
      // Also cancels a pending pause: words typed less than 300 ms ago would else come back as the
      // query.
      replace('');
    }, [choose, replace]),
  };
}

interface Wanted {
  filters: readonly MarketFilter[];
  wantedId: string | null;
  setWantedId: (id: null) => void;
  open: (found: { scope: SearchScope; query: string }, id: string) => void;
}

/**
 * Opens the wanted search once its criteria are found and its category can be looked up. Until
 * then it waits without a message, as when the filters are still loading.
 */
function useWantedSearch({ filters, wantedId, setWantedId, open }: Wanted) {
  const { t } = useTranslation();
  const { show } = useToast();
  const categories = useSearchCategories();
  const criteria = filters.find(({ id }) => id === wantedId)?.criteria;
  // An empty category list is taken as not answered yet. Criteria with text alone, such as `{ v:
  // 1, q: 'a' }`, need no category and don't wait for it.
  const ready = criteria && (categories.length > 0 || !criteria.eventType);
  useEffect(() => {
    if (!ready || wantedId === null) return;
    // Withdrawn before opening, so each wish is handled once. Else a later refresh of the filters
    // would open the search again over the user's edits.
    setWantedId(null);
    const found = searchFromCriteria(criteria, categories);
    // Null means that the category is not offered now. The user is told, and the scope and text in
    // view stay as they are.
    if (found) open(found, wantedId);
    else show(t('filters.savedSearchUnavailable'), 'error');
  }, [ready, criteria, categories, wantedId, setWantedId, open, show, t]);
}

/** Conditions of a saved search that were not held against the catalogue yet. */
const UNCHECKED = { subcategories: true, facets: true };
const CHECKED = { subcategories: false, facets: false };

interface Narrowed {
  scope: SearchScope;
  setScope: (scope: SearchScope) => void;
  /**
   * One flag for each list, because the two arrive independently and each is checked on its own
   * arrival.
   */
  unchecked: typeof CHECKED;
  setUnchecked: (unchecked: typeof CHECKED) => void;
}

/** By what the category in view can be narrowed. What a saved search still asks for and nobody offers now, goes. */
function useFilterFields({ scope, setScope, unchecked, setUnchecked }: Narrowed) {
  const { t } = useTranslation();
  const { show } = useToast();
  const locale = useLocalePreference();
  // Null outside a category: no list is requested then, and the fields stay empty.
  const eventType = scope.kind === 'category' ? scope.category.eventType : null;
  const { subcategories, known: subcategoriesKnown } = useMarketCategories(eventType);
  const { facets, known: facetsKnown } = useMarketFacets(eventType);

  const checksSubcategories = unchecked.subcategories && subcategoriesKnown;
  const checksFacets = unchecked.facets && facetsKnown;
  useEffect(() => {
    if (!checksSubcategories && !checksFacets) return;
    // Lowers the flag of each list that is checked now and leaves the other. If the subcategories
    // come first, `{ true, true }` becomes `{ false, true }`, and the facets are checked later.
    setUnchecked({
      subcategories: unchecked.subcategories && !checksSubcategories,
      facets: unchecked.facets && !checksFacets,
    });
    // Null stands for a list that is not being checked, and its conditions are all kept. The slug
    // for uncategorised markets is added to those offered, so a saved choice of it survives even
    // if the catalogue doesn't list it.
    const { scope: pruned, removed } = pruneScope(scope, {
      subcategories: checksSubcategories
        ? new Set([...subcategories.map(({ slug }) => slug), UNCATEGORISED_SLUG])
        : null,
      facetKeys: checksFacets ? new Set(facets.map(({ key }) => key)) : null,
    });
    // Leaves the scope object alone when nothing went, which spares a render and a message about 0
    // conditions.
    if (removed === 0) return;
    setScope(pruned);
    show(t('filters.savedSearchPruned', { count: removed }), 'info');
  }, [
    checksSubcategories,
    checksFacets,
    unchecked,
    setUnchecked,
    subcategories,
    facets,
    scope,
    setScope,
    show,
    t,
  ]);

  // Rebuilt only when the scope, a list or the language changes. This relies on the lists keeping
  // their identity while they are empty.
  return useMemo(() => {
    if (scope.kind !== 'category') return [];
    return buildFilterFields({
      subcategories,
      selectedSubcategories: scope.subcategories,
      facets,
      selectedFacets: scope.facets,
      locale,
      typeName: t('filters.subcategoryToken'),
      otherLabel: t('filters.subcategoryOther'),
    });
  }, [scope, subcategories, facets, locale, t]);
}
