import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import { useExploreTagFilter, useUiActions } from '@/core/store/ui';
import {
  type CategoryChip,
  isNavigationCategoryChip,
  navigateFromCategoryChip,
} from '@/features/topics/categoryChips';
import { useExploreAddress } from '@/features/topics/exploreAddress';
import {
  exploreCategoryHref,
  exploreTagFromSlug,
  findExploreCategoryIndex,
  readExploreRoute,
} from '@/features/topics/exploreRoutes';
import { BOOKMARKS_CHIP_ID } from '@/features/topics/filterChips';
import { HOT_TRENDING_TAG_SLUGS } from '@/features/topics/hotTrending';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';

const ALL = 'all';

interface Options {
  categories: readonly CategoryChip[];
  /** Whether it is known that the user has no bookmarks. */
  withoutBookmarks: boolean;
}

/** Keeps the shown page and the address in step: an address selects its chip, and a pressed chip writes its address. */
export function useExploreSelection({ categories, withoutBookmarks }: Options) {
  const router = useRouter();
  const guard = useNavigationGuard();
  const tagFilter = useExploreTagFilter();
  const { removeExploreTagFilters, toggleExploreTagFilter } = useUiActions();
  const { segments, params } = useExploreAddress();
  // Another tab or screen in front has the address, and a home opened there has the tags.
  const route = useOptionalIsFocused() ? readExploreRoute(segments, params) : null;

  const slug = route?.slug;
  const found = slug === undefined ? undefined : categories[findExploreCategoryIndex(categories, slug)];
  const tag = slug === undefined || found ? null : exploreTagFromSlug(slug, HOT_TRENDING_TAG_SLUGS);
  const page = found && !isNavigationCategoryChip(found) ? found.id : tag && ALL;

  const [selectedId, select] = useState(ALL);
  // An address is followed once, as soon as it has a page. Until then, and when it never gets one, the last page stays.
  const [followed, setFollowed] = useState<string>();
  if (page && slug !== followed) {
    setFollowed(slug);
    select(page);
  }

  useEffect(() => {
    if (slug === undefined) return;
    const stale = tagFilter.filter((one) => one !== tag && HOT_TRENDING_TAG_SLUGS.has(one));
    if (stale.length > 0) removeExploreTagFilters(stale);
    if (tag && !tagFilter.includes(tag)) toggleExploreTagFilter(tag);
  }, [slug, tag, tagFilter, removeExploreTagFilters, toggleExploreTagFilter]);

  const rewrittenId = route?.isTabLink && page && !tag ? page : undefined;
  const isLost = slug === BOOKMARKS_CHIP_ID && withoutBookmarks;
  useEffect(() => {
    if (isLost) router.replace(exploreCategoryHref(ALL));
    else if (rewrittenId) router.replace(exploreCategoryHref(rewrittenId));
  }, [router, isLost, rewrittenId]);

  const openChip = (chip: CategoryChip) => navigateFromCategoryChip(guard, chip);
  const selected = categories.findIndex(({ id }) => id === selectedId);
  return {
    /** The first page, where the selected chip has gone. */
    activeIndex: Math.max(0, selected),
    showAll: () => select(ALL),
    /** For a chip that leads to a screen of its own. */
    openChip,
    onCategoryPress: (chip: CategoryChip) => {
      if (isNavigationCategoryChip(chip)) {
        openChip(chip);
        return;
      }
      select(chip.id);
      router.replace(exploreCategoryHref(chip.id));
    },
  };
}
