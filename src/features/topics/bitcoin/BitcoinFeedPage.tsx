/*
 * Shows Bitcoin markets in groups, under a row of chips that choose among them. One hook supplies
 * the markets, the types by event number and the selected chip. Ended markets are taken out, after
 * a failure also the overdue ones, and the search text is applied before the rest is grouped.
 * Whether anything is left decides if an error or the empty text may take the place of the groups.
 * A refresh fetches the markets first, then the topics.
 */
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { refetchFailed } from '@/api/refetchFailed';
import { filterBySearchText, isSearchActive, useHomeSearchQuery } from '@/features/feed/feedSearch';
import { useOpenMarkets } from '@/features/feed/liveEnded';
import { TopicLoadMoreButton, useTopicRefreshControl } from '@/features/feed/topicPageKit';
import { TopicPageScroll } from '@/features/feed/TopicPageScroll';
import { useLoadMore } from '@/features/feed/useLoadMore';
import { useTopicPageScroll } from '@/features/feed/useTopicPageScroll';
import type { DisplayMarket } from '@/market/types';
import { useTheme } from '@/theme/theme';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import { Box } from '@/ui/primitives';

import { ExplorePathBanners } from '../ExplorePathBanners';
import type { TopicPageProps } from '../topicFeed';
import { useRefreshing } from '../useRefreshing';
import { BitcoinFilterChipRow } from './BitcoinFilterChips';
import { groupBitcoinMarkets } from './bitcoinFilters';
import { BitcoinMarketGroups, GROUP_GAP } from './BitcoinMarketGroups';
import { useBitcoinTopicMarkets } from './useBitcoinTopicMarkets';

const titlesOf = ({ title }: DisplayMarket) => [title];
/**
 * A time that can't be parsed gives NaN, for which the comparison is false, so such a market
 * counts as still running. One that closes at this very millisecond is overdue.
 */
const isOverdue = ({ closesAtIso }: DisplayMarket) => Date.parse(closesAtIso ?? '') <= Date.now();

/** Bitcoin markets by how long they run. */
export function BitcoinFeedPage({ ctx, contentTopPadding, scrollY, isActive }: TopicPageProps) {
  const { t } = useTranslation();
  const { layout } = useTheme();
  const data = useBitcoinTopicMarkets(true, isActive, ctx.exploreFilterTag);
  const { selectedFilter, metadataTypeByEventNo } = data;

  const searchQuery = useHomeSearchQuery();
  const searching = isSearchActive(searchQuery);
  const open = useOpenMarkets(data.markets);
  const failed = data.error !== null;
  // A market that closes at 12:30 is dropped when a request fails at 13:00, while one that closes
  // next year stays. The clock is read when one of the inputs changes, not as time passes.
  const markets = useMemo(() => {
    // When a request fails, what was loaded stays, except for what must have ended meanwhile.
    const known = failed ? open.filter((market) => !isOverdue(market)) : open;
    return filterBySearchText(known, searchQuery, titlesOf);
  }, [open, failed, searchQuery]);
  // Taken before the grouping, so it tells what closing times and the search have left, not what
  // the groups contain.
  const nothing = markets.length === 0;
  // Without the time frames the markets can't be sorted.
  const error = nothing || data.metadataTypes.size === 0 ? data.error : null;
  const title = t('explore.categoryMarkets');
  const groups = useMemo(
    () => groupBitcoinMarkets(markets, metadataTypeByEventNo, selectedFilter, title),
    [markets, metadataTypeByEventNo, selectedFilter, title],
  );

  const more = useLoadMore(data, markets.length);
  const { refreshing, refresh } = useRefreshing(async () => {
    await data.refetch();
    await ctx.refetchTopics();
  });
  const { scrollRef, onScroll } = useTopicPageScroll({
    isActive,
    scrollY,
    searchQuery,
    filterKey: selectedFilter,
    ready: !nothing,
  });
  const refreshControl = useTopicRefreshControl({
    isActive,
    refreshing,
    onRefresh: refresh,
    contentTopPadding,
  });

  // The chips stand outside ScreenState, so they stay on the page while the markets load, fail or
  // are missing. An error of the topics counts only where there is no market to show. No markets
  // but a further page to fetch is not empty: the button for more stays in reach, except during a
  // search.
  return (
    <TopicPageScroll
      {...{ scrollRef, onScroll, refreshControl, isActive, contentTopPadding }}
      gap={layout.exploreSectionGap}
    >
      <ExplorePathBanners />
      <Box style={{ gap: GROUP_GAP }}>
        <BitcoinFilterChipRow
          selectedFilter={selectedFilter}
          metadataTypes={data.metadataTypes}
          onSelectFilter={data.setSelectedFilter}
        />
        <ScreenState
          loading={data.loading}
          error={error ?? (nothing ? ctx.topicsError : null)}
          errorTitle={t('explore.categoryLoadError')}
          onRetry={refetchFailed}
          empty={nothing && (searching || !data.hasNextPage)}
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
          <BitcoinMarketGroups groups={groups} />
          {data.hasNextPage && !searching && <TopicLoadMoreButton {...more} />}
        </ScreenState>
      </Box>
    </TopicPageScroll>
  );
}
