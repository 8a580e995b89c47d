/*
 * Lists the user's bookmarked markets, narrowed by the search text of the home page. The bookmarks
 * arrive from one hook, whose refetch serves the pull to refresh, the retry button and the hook
 * that watches for ended markets. The filtered list feeds the cards, while the full list feeds the
 * caption and decides which empty message fits.
 */
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { filterBySearchText, isSearchActive, useHomeSearchQuery } from '@/features/feed/feedSearch';
import { useRefetchOnEnds } from '@/features/feed/liveEnded';
import { useTopicRefreshControl } from '@/features/feed/topicPageKit';
import { TopicPageScroll } from '@/features/feed/TopicPageScroll';
import { useTopicPageScroll } from '@/features/feed/useTopicPageScroll';
import { useBookmarks } from '@/ui/cards/useBookmarks';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';

import { ExplorePathBanners } from './ExplorePathBanners';
import { SAVED_PAGE_GAP, SavedMarketCards, SavedMarketsSkeleton, SavedPageHeader } from './savedMarkets';
import type { ExplorePageProps } from './topicFeed';

/** The markets that the user has bookmarked. */
export function BookmarksFeedPage({ contentTopPadding, scrollY, isActive }: ExplorePageProps) {
  const { t } = useTranslation();
  const { items, loading, error, refetch } = useBookmarks();
  useRefetchOnEnds(items, refetch);
  const searchQuery = useHomeSearchQuery();
  // Searches titles alone; the memo keeps the same array until the bookmarks or the query change.
  const markets = useMemo(
    () => filterBySearchText(items, searchQuery, ({ title }) => [title]),
    [items, searchQuery],
  );
  // A reload with bookmarks already on the page isn't a first load, so the cards stay instead of
  // giving way to the skeleton.
  const firstLoad = loading && items.length === 0;
  // True without bookmarks, but also when the search matches none of them. The empty state below
  // tells these apart by the unfiltered items: with 5 bookmarks and no match it speaks of the
  // search, not of missing bookmarks. An error is passed on only in this case, so a failed reload
  // doesn't replace visible cards.
  const nothing = markets.length === 0;
  const { scrollRef, onScroll } = useTopicPageScroll({ isActive, scrollY, searchQuery, ready: !nothing });
  const pull = useUserRefresh(loading, () => void refetch());
  const refreshControl = useTopicRefreshControl({ isActive, ...pull, contentTopPadding });
  return (
    <TopicPageScroll
      {...{ scrollRef, onScroll, refreshControl, isActive, contentTopPadding }}
      gap={SAVED_PAGE_GAP}
    >
      <ExplorePathBanners />
      <SavedPageHeader
        title={t('filters.myBookmarks')}
        caption={
          firstLoad || (error && items.length === 0)
            ? null
            : t('filters.marketsCount', { count: items.length })
        }
      />
      <ScreenState
        loading={firstLoad}
        loadingComponent={<SavedMarketsSkeleton />}
        error={nothing ? error : null}
        errorTitle={t('profile.savedMarketsError')}
        onRetry={refetch}
        empty={nothing}
        emptyTitle={t('explore.searchNoResultsTitle')}
        emptyDescription={t('explore.searchNoResultsBody')}
        emptyComponent={
          isSearchActive(searchQuery) && items.length > 0 ? undefined : (
            <EmptyStateCard
              icon="bookmark"
              title={t('profile.savedMarketsEmpty')}
              description={t('profile.savedMarketsEmptyHint')}
            />
          )
        }
      >
        <SavedMarketCards markets={markets} />
      </ScreenState>
    </TopicPageScroll>
  );
}
