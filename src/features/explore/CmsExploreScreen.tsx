import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { makeMutable, type SharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { MarketFilter } from '@/api/filters';
import { useExploreTagFilter } from '@/core/store/ui';
import { BookmarksFeedPage } from '@/features/topics/BookmarksFeedPage';
import {
  type CategoryChip,
  isNavigationCategoryChip,
  navigateFromCategoryChip,
} from '@/features/topics/categoryChips';
import { BOOKMARKS_CHIP_ID, marketFilterIdFromChip } from '@/features/topics/filterChips';
import { MarketFilterFeedPage } from '@/features/topics/MarketFilterFeedPage';
import type { ExplorePageProps } from '@/features/topics/topicFeed';
import { MarketActivityProvider } from '@/orders/marketActivity';
import { CatalogRealtimeHost } from '@/realtime/catalogChannel';
import { useRs } from '@/theme/theme';
import { useTellDrawn } from '@/ui/frames/firstScreen';
import { TabScreenScrollContext } from '@/ui/frames/tabScreenContexts';
import { Box } from '@/ui/primitives';

import { HomeAllFeedPage } from './HomeAllFeedPage';
import { estimateHomeExploreExpandedChromeBody, HomeExploreStickyChrome } from './HomeExploreStickyChrome';
import { HomeIndexedPageStack, type IndexedPage } from './HomeIndexedPageStack';
import { TopicFeedPage } from './TopicFeedPage';
import { useExploreChips } from './useExploreChips';
import { useExploreSelection } from './useExploreSelection';

/** The home of the app: a row of categories and a page for each. */
export function CmsExploreScreen() {
  useTellDrawn();
  const router = useRouter();
  const rs = useRs();
  const { top } = useSafeAreaInsets();
  const { categories, tagChips, filters, searchPlaceholders, withoutBookmarks } = useExploreChips();
  const { activeIndex, onCategoryPress, showAll } = useExploreSelection({ categories, withoutBookmarks });
  const [activeTagId, setActiveTagId] = useState('all');
  const isTagged = useExploreTagFilter().length > 0;
  const [scrollOf] = useState(createScrollValues);

  const chrome = { hasCategories: categories.length > 0, hasTags: tagChips.length > 0 };
  const contentTopPadding = top + estimateHomeExploreExpandedChromeBody(rs, chrome);
  const pages = categories.map<IndexedPage>((chip) => {
    const scrollY = scrollOf(chip.id);
    return {
      id: chip.id,
      scrollY,
      render: (isActive) => (
        <ExplorePage
          chip={chip}
          filter={filters.find(({ id }) => id === marketFilterIdFromChip(chip.id))}
          onFilterDeleted={showAll}
          {...{ contentTopPadding, scrollY, isActive }}
        />
      ),
    };
  });

  const onTagPress = (tag: CategoryChip) => {
    setActiveTagId(tag.id);
    if (tag.id !== 'all') navigateFromCategoryChip(router, tag);
  };
  return (
    <Box flex={1} backgroundColor="surfacePage">
      <CatalogRealtimeHost />
      <View style={styles.chrome}>
        <TabScreenScrollContext value={pages[activeIndex]?.scrollY ?? scrollOf('all')}>
          <HomeExploreStickyChrome
            searchPlaceholders={searchPlaceholders}
            categories={categories}
            activeCategoryId={isTagged ? undefined : (categories[activeIndex]?.id ?? 'all')}
            onCategoryPress={onCategoryPress}
            tagChips={tagChips}
            activeTagId={activeTagId}
            onTagPress={onTagPress}
          />
        </TabScreenScrollContext>
      </View>
      <MarketActivityProvider>
        <HomeIndexedPageStack pages={pages} activeIndex={activeIndex} />
      </MarketActivityProvider>
    </Box>
  );
}

/** One value for each chip, for as long as the screen lives: a chip that comes back finds its page where it was. */
function createScrollValues() {
  const values = new Map<string, SharedValue<number>>();
  return (chipId: string) => {
    const value = values.get(chipId) ?? makeMutable(0);
    values.set(chipId, value);
    return value;
  };
}

interface PageProps extends ExplorePageProps {
  chip: CategoryChip;
  /** The saved filter that the chip stands for. */
  filter: MarketFilter | undefined;
  onFilterDeleted: () => void;
}

function ExplorePage({ chip, filter, onFilterDeleted, ...page }: PageProps) {
  if (chip.id === 'all') return <HomeAllFeedPage {...page} />;
  if (chip.id === BOOKMARKS_CHIP_ID) return <BookmarksFeedPage {...page} />;
  if (filter) return <MarketFilterFeedPage filter={filter} onDeleted={onFilterDeleted} {...page} />;
  if (isNavigationCategoryChip(chip)) return null;
  return (
    <TopicFeedPage
      slug={chip.tagSlug || chip.filterKey}
      eventType={chip.eventType}
      label={chip.label}
      {...page}
    />
  );
}

const styles = StyleSheet.create({
  chrome: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 10, pointerEvents: 'box-none' },
});
