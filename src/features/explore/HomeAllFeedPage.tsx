/*
 * Loads events and markets for the chosen tag and sort, turns them into rows and shows them in one
 * list, or a loading, error or empty state when there is no card to show. Filter and sort come
 * from the UI store and go into the query; the feed built from its events then passes through
 * homeFeedRows together with the search text. Movers and the markets by id reach their row through
 * context, and presses go through one shared actions object, so the list's render callback need
 * not change with the data.
 */
import type { FlashListProps } from '@shopify/flash-list';
import { memo, useCallback, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';

import { refetchFailed } from '@/api/refetchFailed';
import { getErrorMessage } from '@/core/errors';
import { useExploreSort, useExploreTagFilter, useUiActions } from '@/core/store/ui';
import { FeedList } from '@/features/feed/FeedList';
import { isSearchActive, useHomeSearchQuery } from '@/features/feed/feedSearch';
import { useTopicRefreshControl } from '@/features/feed/topicPageKit';
import { HiddenPage, usePageBottomPadding } from '@/features/feed/TopicPageScroll';
import { useCmsScreen } from '@/features/feed/useCmsScreen';
import { useLoadMore } from '@/features/feed/useLoadMore';
import { useTopicPageScroll } from '@/features/feed/useTopicPageScroll';
import { HOT_TRENDING_TAG_SLUGS, hotTrendingLabelKey } from '@/features/topics/hotTrending';
import type { ExplorePageProps } from '@/features/topics/topicFeed';
import { PORTFOLIO_HREF } from '@/navigation/links';
import { useTradeSheet } from '@/navigation/useTradeSheet';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useRs, useTheme } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import { Spinner } from '@/ui/feedback/Spinner';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import { Box, Text } from '@/ui/primitives';

import { CmsExploreError, CmsExploreLoading, HomeSearchEmpty } from './CmsExploreStates';
import { type HomeFeedRow, homeFeedRows, SUMMARY_KEY } from './homeFeedRows';
import { type FeedActions, HomeFeedRowView } from './HomeFeedRowView';
import { MoversContext } from './moversContext';
import { useHomeEventsInfinite } from './useHomeEventsInfinite';
import { marketsOfItem, useHomeFeed } from './useHomeFeed';

const keyOf = ({ key }: HomeFeedRow) => key;
const kindOf = ({ kind }: HomeFeedRow) => kind;
const isCard = ({ kind }: HomeFeedRow) => kind === 'event' || kind === 'market';

/** Seen is what a quarter of has stood on the screen for a moment; a flick past it does not count. */
const SEEN = { itemVisiblePercentThreshold: 25, minimumViewTime: 120 };
type OnSeen = NonNullable<FlashListProps<HomeFeedRow>['onViewableItemsChanged']>;

/** The first page of the explore tab: events and markets of all categories, or of the tag that is switched on. */
export const HomeAllFeedPage = memo(function HomeAllFeedPage({
  contentTopPadding,
  scrollY,
  isActive,
}: ExplorePageProps) {
  const rs = useRs();
  const paddingBottom = usePageBottomPadding();
  const tagFilter = useExploreTagFilter();
  // An empty filter joins to '' and becomes undefined, while ['a', 'b'] becomes 'a,b'. The same
  // string goes into the query, the scroll hook and the key of the list, so all three agree on
  // when the filter has changed.
  const tag = tagFilter.join(',') || undefined;
  const sort = useExploreSort() ?? undefined;
  const list = useHomeEventsInfinite({ enabled: isActive, tag, sort });
  const { refetch: refetchLayout } = useCmsScreen();
  const { feed, movers, ended } = useHomeFeed(list.events, tagFilter);

  const searchQuery = useHomeSearchQuery();
  const searching = isSearchActive(searchQuery);
  const tagged = tagFilter.some((slug) => HOT_TRENDING_TAG_SLUGS.has(slug));
  const hasMovers = movers.length > 0;
  // Only hasMovers goes in, not the movers, so new movers do not by themselves rebuild the rows; a
  // change between none and some does.
  const rows = useMemo(
    () => homeFeedRows(feed, { ended, searchQuery, tagged, hasMovers }),
    [feed, ended, searchQuery, tagged, hasMovers],
  );
  // MoversRow looks up a mover's full market here by id. Should an id occur twice in the feed, the
  // later market wins, since a Map keeps the last entry. The memo keeps readers of the context
  // from drawing again whenever this page does.
  const moversContext = useMemo(
    () => ({ movers, markets: new Map(feed.flatMap(marketsOfItem).map((market) => [market.id, market])) }),
    [feed, movers],
  );

  const more = useLoadMore(list, rows.length);
  // Reloads the layout as well as the events. Neither call is awaited: the refresh control follows
  // the query's own isFetching below.
  const refresh = () => {
    list.refetch();
    refetchLayout();
  };
  // Rows can hold a promo, movers or a summary without one card, so their number alone would hide
  // the empty state. During a search the feed is asked instead: with three items and no match the
  // list still stands, and can show HomeSearchEmpty.
  const hasCards = searching ? feed.length > 0 : rows.some(isCard);
  const { matchListRef, onScroll } = useTopicPageScroll<HomeFeedRow>({
    isActive,
    scrollY,
    searchQuery,
    filterKey: tag,
    ready: hasCards,
  });
  // Refreshing means fetching again over events that are already there. The first load has its own
  // placeholder, and a next page is left out so that loading more does not look like a pull from
  // the top.
  const refreshControl = useTopicRefreshControl({
    isActive,
    refreshing: list.isFetching && list.events.length > 0 && !list.isFetchingNextPage,
    onRefresh: refresh,
    contentTopPadding,
  });
  const { enablePortfolioWarm } = useUiActions();
  // Seeing the summary row sets the flag in the store that SummaryRow waits for before it asks for
  // the portfolio.
  const onSeen = useCallback<OnSeen>(
    ({ viewableItems }) => {
      // By key: the item may have left the list since.
      if (viewableItems.some(({ key }) => key === SUMMARY_KEY)) enablePortfolioWarm();
    },
    [enablePortfolioWarm],
  );

  const actions = useFeedActions();
  // Depends on actions alone, so the list keeps the same function while feed, search or refresh
  // state changes.
  const renderRow = useCallback(
    ({ item }: { item: HomeFeedRow }) => <HomeFeedRowView row={item} actions={actions} />,
    [actions],
  );

  // This has to stay below the hooks: a return further up would change how many run between an
  // active and an inactive render, which React does not allow.
  if (!isActive) return <HiddenPage />;
  const room = { paddingTop: contentTopPadding + (searching ? rs(8) : 0), paddingBottom };
  // Loading is asked before the error, and the error before the empty state. All of this applies
  // only without cards: a failed fetch with cards on the screen leaves the list in place.
  if (!hasCards) {
    return (
      <Box flex={1} overflow="hidden" backgroundColor="surfacePage" style={room}>
        {list.loading ? (
          <CmsExploreLoading />
        ) : list.error ? (
          <CmsExploreError message={getErrorMessage(list.error)} onRetry={refetchFailed} />
        ) : (
          <EmptyHome tagFilter={tagFilter} />
        )}
      </Box>
    );
  }
  // Another filter gives another key, so React builds a new list instead of carrying over the
  // state of the old one. The footer is left out during a search, even if there are further pages.
  return (
    <MoversContext value={moversContext}>
      <FeedList
        key={tag ?? 'all'}
        ref={matchListRef}
        data={rows}
        renderItem={renderRow}
        keyExtractor={keyOf}
        getItemType={kindOf}
        ItemSeparatorComponent={RowGap}
        ListEmptyComponent={searching ? HomeSearchEmpty : undefined}
        ListFooterComponent={list.hasNextPage && !searching ? <LoadMore {...more} /> : undefined}
        viewabilityConfig={SEEN}
        onViewableItemsChanged={onSeen}
        onScroll={onScroll}
        refreshControl={refreshControl}
        contentContainerStyle={room}
      />
    </MoversContext>
  );
});

/**
 * The memo gives all rows the same object until one of the navigation functions changes; a new
 * object on each render would defeat the memo of HomeFeedRowView.
 */
function useFeedActions(): FeedActions {
  const { openEvent, openMarket, push } = useNavigationGuard();
  const { openTrade } = useTradeSheet();
  return useMemo(
    () => ({ openEvent, openMarket, openTrade, openPortfolio: () => push(PORTFOLIO_HREF) }),
    [openEvent, openMarket, openTrade, push],
  );
}

/**
 * The list puts this between rows only, which is why LoadMore brings the same gap as its own
 * margin.
 */
function RowGap() {
  const { layout } = useTheme();
  return <View style={{ height: layout.exploreSectionGap }} />;
}

/**
 * The spinner takes the place of the button while a page loads, so there is nothing to press a
 * second time.
 */
function LoadMore({ loading, onPress }: { loading: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const { layout } = useTheme();
  return (
    <Box
      alignItems="center"
      justifyContent="center"
      style={{ marginTop: layout.exploreSectionGap, minHeight: 44 }}
    >
      {loading ? (
        <Spinner />
      ) : (
        <Pressable role="button" hitSlop={12} onPress={onPress}>
          <Reach />
          <Text variant="labelStrong" color="secondary600">
            {t('common.loadMore')}
          </Text>
        </Pressable>
      )}
    </Box>
  );
}

function EmptyHome({ tagFilter }: { tagFilter: readonly string[] }) {
  const { t } = useTranslation();
  const [tag, ...others] = tagFilter;
  // The category is named only if exactly one tag is on. ['a'] leaves others empty and looks up
  // its label; ['a', 'b'], an empty filter or a tag without a label key gets the general text.
  const labelKey = tag && others.length === 0 ? hotTrendingLabelKey(tag) : undefined;
  return labelKey ? (
    <EmptyStateCard title={t('explore.categoryEmptyTitle', { category: t(labelKey) })} />
  ) : (
    <EmptyStateCard title={t('explore.emptyHomeTitle')} description={t('explore.emptyHomeBody')} />
  );
}
