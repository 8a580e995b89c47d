/*
 * Gathers the chips and search placeholders of the explore tab from the CMS screen, the event
 * types, the market filters and the bookmarks. The CMS sections are split once into category tabs
 * and content; the tabs feed both the categories and the tag chips, the content feeds the
 * placeholders. Each step is memoized on its own inputs, so new filters don't rebuild the tag
 * chips.
 */
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { useAuthFetchEnabled } from '@/core/store/auth';
import { useCmsScreen } from '@/features/feed/useCmsScreen';
import { useMarketFilters } from '@/features/feed/useMarketFilters';
import {
  type CategoryChip,
  extractCategoryTabsFromSections,
  isTagChip,
} from '@/features/topics/categoryChips';
import { bookmarksChip, marketFilterChips, shouldShowBookmarksChip } from '@/features/topics/filterChips';
import { useCatalogEventTypes } from '@/ui/badges/useCategoryIconUrl';
import { useBookmarkedMarketNos } from '@/ui/cards/useBookmarks';

import { buildHomeDesignCategories, parseHomeExploreLayout } from './homeCategories';

/** All chips of the explore tab: of the catalogue, of the editors and the user's own. */
export function useExploreChips() {
  const { t } = useTranslation();
  const signedIn = useAuthFetchEnabled();
  const { data: home } = useCmsScreen();
  const { eventTypes } = useCatalogEventTypes();
  const { bookmarkedMarketNos, loading: bookmarksLoading } = useBookmarkedMarketNos();
  const { filters } = useMarketFilters();
  const hasBookmarks = shouldShowBookmarksChip(signedIn, bookmarkedMarketNos.size);

  const { categoryTabs, contentSections } = useMemo(
    () => extractCategoryTabsFromSections(home?.sections ?? []),
    [home],
  );
  // The order here is the order of the result: categories, then bookmarks, then market filters.
  const categories = useMemo(
    () => [
      ...buildHomeDesignCategories(categoryTabs, eventTypes),
      ...(hasBookmarks ? [bookmarksChip(t('filters.myBookmarks'))] : []),
      ...marketFilterChips(filters),
    ],
    [categoryTabs, eventTypes, hasBookmarks, filters, t],
  );
  const tagChips = useMemo(() => {
    const tags = categoryTabs.filter(isTagChip);
    const all: CategoryChip = { id: 'all', label: t('explore.tagAll'), filterKey: 'all' };
    // The "all" chip appears only beside at least one tag; without tags the list stays empty.
    return tags.length > 0 ? [all, ...tags] : tags;
  }, [categoryTabs, t]);
  const { searchPlaceholders } = useMemo(
    () => parseHomeExploreLayout(contentSections, t('explore.searchPlaceholder')),
    [contentSections, t],
  );
  // While bookmarks load, withoutBookmarks is false: a missing chip doesn't yet prove that there
  // are none.
  return {
    categories,
    tagChips,
    filters,
    searchPlaceholders,
    withoutBookmarks: !hasBookmarks && !bookmarksLoading,
  };
}
