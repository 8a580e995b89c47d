import { useRouter } from 'expo-router';

import { useExploreTagFilter } from '@/core/store/ui';
import type { CategoryChip } from '@/features/topics/categoryChips';
import { exploreCategoryHref, exploreTagHref } from '@/features/topics/exploreRoutes';
import { hotTrendingRowItems } from '@/features/topics/hotTrending';

const ITEMS = hotTrendingRowItems();

/** The tags among the categories. A press changes the address alone; the tab follows it. */
export function useHotTrendingRow() {
  const router = useRouter();
  const tagFilter = useExploreTagFilter();
  return {
    items: ITEMS,
    activeId: ITEMS.find(({ id }) => tagFilter.includes(id))?.id,
    onPress: ({ id }: CategoryChip) =>
      router.replace(tagFilter.includes(id) ? exploreCategoryHref('all') : exploreTagHref(id)),
  };
}
