/*
 * Draws the home as a chrome laid over a stack of pages, with one page for each category chip. The
 * chips come from `useExploreChips` and the index in front from `useExploreSelection`; the chrome
 * and the stack both read that index, so they move together. Each page writes its place in a
 * scroll value that is kept by chip id, and the chrome is handed the value of the page in front.
 */
import { Suspense, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { makeMutable, type SharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { lateComponent } from '@/core/lateComponent';
import { useExploreTagFilter } from '@/core/store/ui';
import type { CategoryChip } from '@/features/topics/categoryChips';
import { marketFilterIdFromChip } from '@/features/topics/filterChips';
import { MarketActivityProvider } from '@/orders/marketActivity';
import { CatalogRealtimeHost } from '@/realtime/catalogChannel';
import { useRs } from '@/theme/theme';
import { useIsStartOver, useTellDrawn } from '@/ui/frames/firstScreen';
import { TabScreenScrollContext } from '@/ui/frames/tabScreenContexts';
import { Box } from '@/ui/primitives';

import { CmsExploreLoading } from './CmsExploreStates';
import { HomeAllFeedPage } from './HomeAllFeedPage';
import { estimateHomeExploreExpandedChromeBody, HomeExploreStickyChrome } from './HomeExploreStickyChrome';
import { HomeIndexedPageStack, type IndexedPage } from './HomeIndexedPageStack';
import { useExploreChips } from './useExploreChips';
import { useExploreSelection } from './useExploreSelection';

/** No start shows any other page than the first, so the others' code comes after it. */
const OtherExplorePage = lateComponent(async () => (await import('./OtherExplorePage')).OtherExplorePage);

/** The home of the app: a row of categories and a page for each. */
export function CmsExploreScreen() {
  useTellDrawn();
  const rs = useRs();
  const { top } = useSafeAreaInsets();
  const { categories, tagChips, filters, searchPlaceholders, withoutBookmarks } = useExploreChips();
  const { activeIndex, onCategoryPress, openChip, showAll } = useExploreSelection({
    categories,
    withoutBookmarks,
  });
  const [activeTagId, setActiveTagId] = useState('all');
  // While a tag filter is set no category is marked in the chrome, though `activeIndex` still
  // decides which page is in front.
  const isTagged = useExploreTagFilter().length > 0;
  // Passed as an initializer, so React runs it once and keeps the returned function; calling it on
  // each draw would lose the scroll places.
  const [scrollOf] = useState(createScrollValues);
  const isStartOver = useIsStartOver();
  useEffect(() => {
    if (isStartOver) void OtherExplorePage.fetchCode();
  }, [isStartOver]);

  // The chrome covers the top of the pages, so each gets its estimated height plus the safe area
  // as padding. Both must be told of the same rows, or content starts under the chrome or too far
  // below it.
  const chrome = { hasCategories: categories.length > 0, hasTags: tagChips.length > 0 };
  const contentTopPadding = top + estimateHomeExploreExpandedChromeBody(rs, chrome);
  const pages = categories.map<IndexedPage>((chip) => {
    const scrollY = scrollOf(chip.id);
    return {
      id: chip.id,
      scrollY,
      // The "all" page is imported directly and needs no `Suspense`. The others may still wait for
      // their code, and their fallback takes the same top padding as the page that follows.
      render: (isActive) => {
        const page = { contentTopPadding, scrollY, isActive };
        if (chip.id === 'all') return <HomeAllFeedPage {...page} />;
        // Stays undefined when no filter has the chip's id, and is passed on like that.
        const filter = filters.find(({ id }) => id === marketFilterIdFromChip(chip.id));
        return (
          <Suspense fallback={<CmsExploreLoading style={{ paddingTop: contentTopPadding }} />}>
            <OtherExplorePage chip={chip} filter={filter} onFilterDeleted={showAll} {...page} />
          </Suspense>
        );
      },
    };
  });

  // The "all" tag only gets marked; any other tag is marked and then opened as a chip.
  const onTagPress = (tag: CategoryChip) => {
    setActiveTagId(tag.id);
    if (tag.id !== 'all') openChip(tag);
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
  // `makeMutable` stands in for the hook because values are made on demand, in a number that
  // changes with the chips. The first request for an id stores a value of 0; later ones get the
  // same object back.
  const values = new Map<string, SharedValue<number>>();
  return (chipId: string) => {
    const value = values.get(chipId) ?? makeMutable(0);
    values.set(chipId, value);
    return value;
  };
}

/**
 * With `box-none` the container itself takes no touches, so only its children stand in the way of
 * the page beneath.
 */
const styles = StyleSheet.create({
  chrome: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 10, pointerEvents: 'box-none' },
});
