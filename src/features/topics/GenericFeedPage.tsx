/*
 * Shows a topic's events and, below them, its remaining markets, as one searchable page that can
 * load more. One feed supplies both: ended markets are taken out first, then those whose event is
 * already shown, then what the search text does not fit, and last the list's own filter and sort
 * apply. What is left after these steps decides between skeleton, error, empty card and content. A
 * refresh goes back to the feed and then to the topics.
 */
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { CategoryMarketListControls } from '@/features/feed/CategoryMarketListControls';
import { filterBySearchText, isSearchActive, useHomeSearchQuery } from '@/features/feed/feedSearch';
import { useOpenMarkets } from '@/features/feed/liveEnded';
import { TopicLoadMoreButton, TopicRailSkeleton, useTopicRefreshControl } from '@/features/feed/topicPageKit';
import { TopicPageScroll } from '@/features/feed/TopicPageScroll';
import { EventsSection, MarketsSection } from '@/features/feed/topicSections';
import { useCategoryFeed } from '@/features/feed/useCategoryFeed';
import { useLoadMore } from '@/features/feed/useLoadMore';
import { useTopicPageScroll } from '@/features/feed/useTopicPageScroll';
import {
  applyCategoryMarketList,
  type CategoryListFilter,
  type CategoryListSort,
  nextCategoryListSort,
} from '@/market/categoryList';
import { useTheme } from '@/theme/theme';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import { Box, Text } from '@/ui/primitives';

import { ExplorePathBanners } from './ExplorePathBanners';
import { topicFailure, type TopicPageProps } from './topicFeed';
import { useRefreshing } from './useRefreshing';

const titlesOf = ({ title }: { title: string }) => [title];

/** The page of every topic that has none of its own: its events, and the markets that belong to none of them. */
export function GenericFeedPage({ ctx, contentTopPadding, scrollY, isActive }: TopicPageProps) {
  const { t } = useTranslation();
  const { layout } = useTheme();
  const feed = useCategoryFeed({
    tag: ctx.feedTag ?? ctx.exploreFilterTag,
    eventType: ctx.feedEventType,
    enabled: isActive,
  });
  const searchQuery = useHomeSearchQuery();
  const searching = isSearchActive(searchQuery);
  const openMarkets = useOpenMarkets(feed.markets);
  const events = useMemo(
    () => filterBySearchText(feed.events, searchQuery, titlesOf),
    [feed.events, searchQuery],
  );
  // A market is left out when its event already stands above it. The events compared are those
  // that the search has left: when the text drops event e1 but fits the title of its market m1, m1
  // is listed by itself instead of vanishing with e1.
  const markets = useMemo(() => {
    const shown = new Set(events.map(({ eventNo }) => eventNo));
    // A market without an event number has no event that could show it, so it stays.
    const others = openMarkets.filter(({ eventNo }) => !eventNo || !shown.has(eventNo));
    return filterBySearchText(others, searchQuery, titlesOf);
  }, [events, openMarkets, searchQuery]);

  const [filter, setFilter] = useState<CategoryListFilter>('all');
  const [sort, setSort] = useState<CategoryListSort>('trending');
  const listed = useMemo(() => applyCategoryMarketList(markets, filter, sort), [markets, filter, sort]);

  const more = useLoadMore(feed, events.length + listed.length);
  // One after the other, so the promise settles when both answers are in; if the first one
  // rejects, the topics are not asked for.
  const { refreshing, refresh } = useRefreshing(async () => {
    await feed.refetch();
    await ctx.refetchTopics();
  });
  // Counted before the list's filter, so that a filter that fits no market leaves its controls on
  // the page to be changed back. With 3 markets of which the filter fits none, listed is empty but
  // nothing is false, and outside a search NoMatches stands below the controls.
  const nothing = events.length === 0 && markets.length === 0;
  // Looks at the feed as it came, not at what the search or closing times left of it, so a query
  // without hits does not bring the skeleton back. A pull on an empty page keeps what stands
  // there, too.
  const loading = feed.loading && !refreshing && feed.events.length === 0 && feed.markets.length === 0;
  const { scrollRef, onScroll } = useTopicPageScroll({
    isActive,
    scrollY,
    searchQuery,
    ready: !nothing && !feed.awaitsFirst, // the events may come first, and are not as long as the page was
  });
  const refreshControl = useTopicRefreshControl({
    isActive,
    refreshing,
    onRefresh: refresh,
    contentTopPadding,
  });

  // With nothing to list but a further page to fetch, the page is not empty unless the feed says
  // so: the button for more has to stay in reach. During a search that button is gone, so finding
  // nothing means empty at once.
  return (
    <TopicPageScroll
      {...{ scrollRef, onScroll, refreshControl, isActive, contentTopPadding }}
      gap={layout.exploreSectionGap}
    >
      <ExplorePathBanners />
      <ScreenState
        loading={loading}
        loadingComponent={<GenericFeedSkeleton />}
        {...topicFailure(feed, ctx, !nothing)}
        errorTitle={t('explore.categoryLoadError')}
        // Also when all of its markets have ended while it was shown.
        empty={feed.isEmpty || (nothing && (searching || !feed.hasNextPage))}
        emptyTitle={t('explore.searchNoResultsTitle')}
        emptyDescription={t('explore.searchNoResultsBody')}
        emptyComponent={
          searching ? undefined : (
            <EmptyStateCard
              title={t('explore.categoryEmptyTitle', { category: ctx.title })}
              description={t('explore.categoryEmptyBody')}
            />
          )
        }
      >
        <EventsSection events={events} />
        {markets.length > 0 && (
          <MarketsSection markets={listed}>
            <CategoryMarketListControls
              filter={filter}
              sort={sort}
              onFilterChange={setFilter}
              onSortPress={() => setSort(nextCategoryListSort(sort))}
            />
            {listed.length === 0 && !searching && <NoMatches />}
          </MarketsSection>
        )}
        {feed.hasNextPage && !searching && <TopicLoadMoreButton {...more} />}
      </ScreenState>
    </TopicPageScroll>
  );
}

const GenericFeedSkeleton = () => (
  <Box gap="space3">
    <Box paddingHorizontal="pageGutter" gap="space2">
      <SkeletonBlock width="48%" height={18} />
      <SkeletonBlock width="72%" height={12} />
    </Box>
    <TopicRailSkeleton />
  </Box>
);

function NoMatches() {
  const { t } = useTranslation();
  return (
    <Box alignItems="center" gap="space1" paddingHorizontal="pageGutter" paddingVertical="space6">
      <Text variant="cardTitle" textAlign="center">
        {t('explore.filterEmptyTitle')}
      </Text>
      <Text variant="body" color="textSecondary" textAlign="center">
        {t('explore.filterEmptyBody')}
      </Text>
    </Box>
  );
}
