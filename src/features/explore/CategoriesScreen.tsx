/*
 * Shows the categories found in the sections of the CMS screen, without the trending chips, and
 * leads on from the one that is pressed. One hook supplies data, loading and error, and its
 * refetch serves both the retry button and pulling to refresh.
 */
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { getErrorMessage } from '@/core/errors';
import { useCmsScreen } from '@/features/feed/useCmsScreen';
import {
  excludeTrendingChips,
  extractCategoryTabsFromSections,
  mapCategoryTabsToHomeCategories,
  navigateFromCategoryChip,
} from '@/features/topics/categoryChips';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';

import { CmsExploreEmpty, CmsExploreError, CmsExploreLoading } from './CmsExploreStates';
import { HomeCategoryIconRow } from './HomeCategoryIconRow';

/** All categories that the editors have published. */
export function CategoriesScreen() {
  const { t } = useTranslation();
  const guard = useNavigationGuard();
  const { data: home, loading, refreshing, error, refetch } = useCmsScreen();
  // Worked out again only when home changes. Until it has arrived the list is empty.
  const categories = useMemo(() => {
    const { categoryTabs } = extractCategoryTabsFromSections(home?.sections ?? []);
    return mapCategoryTabsToHomeCategories(excludeTrendingChips(categoryTabs));
  }, [home]);

  // The order matters. Loading and error count only while there is no data, so a refresh that runs
  // or fails leaves the categories on the screen. The empty state comes after them, because the
  // list is also empty before anything has loaded.
  function content() {
    if (!home && loading) return <CmsExploreLoading />;
    if (!home && error) return <CmsExploreError message={getErrorMessage(error)} onRetry={refetch} />;
    if (categories.length === 0) {
      return (
        <CmsExploreEmpty
          title={t('explore.categoriesEmptyTitle')}
          description={t('explore.categoriesEmptyBody')}
        />
      );
    }
    return (
      <HomeCategoryIconRow
        categories={categories}
        onCategoryPress={(chip) => navigateFromCategoryChip(guard, chip)}
      />
    );
  }
  return (
    <StackSubScreen
      title={t('explore.categoriesTitle')}
      refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refetch} />}
    >
      {content()}
    </StackSubScreen>
  );
}
