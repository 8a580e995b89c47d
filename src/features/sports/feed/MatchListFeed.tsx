import type { FlashListProps } from '@shopify/flash-list';
import { type ReactElement, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';

import type { SportEventRow } from '@/api/events';
import { useStableCallback } from '@/core/useStableCallback';
import type { MatchListItem } from '@/features/feed/eventMarketList';
import { FeedList, KEEP_OFFSET } from '@/features/feed/FeedList';
import { isSearchActive, useHomeSearchQuery } from '@/features/feed/feedSearch';
import { useWithoutLiveEnded } from '@/features/feed/liveEnded';
import {
  LOADING_EVENT_CARDS,
  TopicLoadMoreButton,
  useTopicRefreshControl,
} from '@/features/feed/topicPageKit';
import { HiddenPage, TopicPageScroll, usePageBottomPadding } from '@/features/feed/TopicPageScroll';
import { useCategoryFeed } from '@/features/feed/useCategoryFeed';
import type { EventListOptions } from '@/features/feed/useEventsInfinite';
import { useLoadMore } from '@/features/feed/useLoadMore';
import { useTopicPageScroll } from '@/features/feed/useTopicPageScroll';
import { ExplorePathBanners } from '@/features/topics/ExplorePathBanners';
import { topicFailure, type TopicPageProps } from '@/features/topics/topicFeed';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import { Box } from '@/ui/primitives';

import { createOnScreenRows, OnScreenRowsContext } from './onScreenRows';
import { useShortListFill } from './useShortListFill';

type Item = MatchListItem<SportEventRow>;
type Events = readonly SportEventRow[];

/** What the events are asked for with. */
type Filters = Pick<
  EventListOptions,
  'sort' | 'footballTournament' | 'footballFuture' | 'cricket' | 'teamSearch' | 'pollingIntervalMs'
>;

interface Props extends TopicPageProps, Filters {
  /** Also narrows them to the search text. */
  buildItems: (events: Events, searchText: string) => readonly Item[];
  /** The list gives a card that has left the screen another match: what a card remembers has to go by the event. */
  renderCard: (item: Item) => ReactElement;
  /** Above the rows: chips and search. It stays while the list loads, fails or is empty. */
  header?: ReactElement | null;
  /** Takes the place of `header` where it gives one. */
  buildHeader?: (events: Events) => ReactElement | null | undefined;
  /** Not told of the emptiness of a list that isn't shown or not there yet. */
  onEventsChange?: (events: Events) => void;
  /** Names the page's filter; a new one starts at the top. */
  filterKey?: string | null;
  /** False where the events already hold all that the page shows. */
  moreWanted?: (events: Events) => boolean;
  /** For pages that show few of the events they load. */
  fillShortList?: boolean;
  /** False while the page doesn't know yet what to ask for. */
  ready?: boolean;
  /** While the page learns whether its filter still holds, an empty list says nothing. */
  filterMayGo?: boolean;
  emptyTitle: string;
  emptyBody: string;
}

const GAP = 10;
const ON_SCREEN = { itemVisiblePercentThreshold: 1, minimumViewTime: 250 };

const marketNosOf = ({ market }: Item) => [market.id];
const keyOf = ({ event }: Item) => event.eventNo;

/** The page of a sport: its matches, each on the card that the sport brings. */
export function MatchListFeed({
  ctx,
  contentTopPadding,
  scrollY,
  isActive,
  buildItems,
  renderCard,
  header,
  buildHeader,
  onEventsChange,
  filterKey = null,
  moreWanted,
  fillShortList = false,
  ready = true,
  filterMayGo = false,
  emptyTitle,
  emptyBody,
  ...filters
}: Props) {
  const { t } = useTranslation();
  const feed = useCategoryFeed({
    ...filters,
    tag: ctx.feedTag ?? ctx.exploreFilterTag,
    eventType: ctx.feedEventType,
    enabled: isActive && ready,
    marketsEnabled: false,
  });
  const { events } = feed;
  const searchQuery = useHomeSearchQuery();
  const searching = isSearchActive(searchQuery);
  const built = useMemo(() => buildItems(events, searchQuery), [buildItems, events, searchQuery]);
  const items = useWithoutLiveEnded(built, marketNosOf);

  const [refreshing, setRefreshing] = useState(false);
  const refresh = async () => {
    setRefreshing(true);
    try {
      await feed.refetch();
      await ctx.refetchTopics();
    } finally {
      setRefreshing(false);
    }
  };

  const canLoadMore = !searching && feed.hasNextPage && (moreWanted?.(events) ?? true);
  const more = useLoadMore(feed, items.length);
  const filling = useShortListFill({
    enabled: fillShortList && canLoadMore,
    visibleCount: items.length,
    loadedCount: events.length,
    isFetching: feed.isFetching,
    error: feed.error,
    loadMore: feed.loadMore,
  });

  const empty = items.length === 0;
  // A page of events of which none belongs here is no answer yet.
  const awaits = events.length === 0 ? feed.loading || !ready : filling && empty;
  const loading = awaits && !refreshing;
  const { error, onRetry } = topicFailure(feed, ctx, !empty);
  const showsRows = !loading && !error && !empty;

  const tellEvents = useStableCallback((next: Events) => onEventsChange?.(next));
  const isKnown = events.length > 0 || (isActive && ready && !feed.isFetching && !feed.error);
  useEffect(() => {
    if (isKnown) tellEvents(events);
  }, [isKnown, events, tellEvents]);

  const { matchListRef, scrollRef, onScroll } = useTopicPageScroll<Item>({
    isActive,
    scrollY,
    searchQuery,
    filterKey,
    ready: showsRows,
  });
  const refreshControl = useTopicRefreshControl({
    isActive,
    refreshing,
    onRefresh: () => void refresh(),
    contentTopPadding,
  });
  const onScreen = useOnScreenRows(isActive);
  const renderItem = useCallback(
    ({ item }: { item: Item }) => <Box paddingHorizontal="pageGutter">{renderCard(item)}</Box>,
    [renderCard],
  );
  const paddingBottom = usePageBottomPadding();

  if (!isActive) return <HiddenPage />;
  const shownHeader = buildHeader?.(events) ?? header;
  const nothing = filterMayGo ? (
    <LoadingCards />
  ) : (
    <EmptyStateCard title={emptyTitle} description={emptyBody} />
  );
  const state = (
    <ScreenState
      loading={loading}
      loadingComponent={<LoadingCards />}
      error={error}
      errorTitle={t('explore.categoryLoadError')}
      onRetry={onRetry}
      empty
      emptyTitle={t('explore.searchNoResultsTitle')}
      emptyDescription={t('explore.searchNoResultsBody')}
      emptyComponent={searching ? undefined : nothing}
    />
  );
  if (!showsRows && !shownHeader) {
    return (
      <TopicPageScroll {...{ scrollRef, onScroll, refreshControl, isActive, contentTopPadding }} gap={GAP}>
        <ExplorePathBanners />
        {state}
      </TopicPageScroll>
    );
  }
  return (
    <OnScreenRowsContext value={onScreen.rows}>
      <FeedList
        ref={matchListRef}
        data={showsRows ? items : NO_ITEMS}
        renderItem={renderItem}
        keyExtractor={keyOf}
        ItemSeparatorComponent={RowGap}
        ListHeaderComponent={
          <Box style={{ gap: GAP }}>
            <ExplorePathBanners />
            <View>{shownHeader}</View>
          </Box>
        }
        ListEmptyComponent={state}
        ListFooterComponent={
          canLoadMore && !loading && !error ? (
            <Box style={{ paddingTop: GAP }}>
              <TopicLoadMoreButton loading={more.loading || filling} onPress={more.onPress} />
            </Box>
          ) : undefined
        }
        maintainVisibleContentPosition={KEEP_OFFSET}
        viewabilityConfig={ON_SCREEN}
        onViewableItemsChanged={onScreen.onViewableItemsChanged}
        onScroll={onScroll}
        refreshControl={refreshControl}
        contentContainerStyle={{ paddingTop: contentTopPadding, paddingBottom }}
      />
    </OnScreenRowsContext>
  );
}

const NO_ITEMS: readonly Item[] = [];

const RowGap = () => <View style={{ height: GAP }} />;

const LoadingCards = () => (
  <Box paddingHorizontal="pageGutter" style={{ gap: GAP }}>
    {Array.from({ length: LOADING_EVENT_CARDS }, (_, at) => (
      <SkeletonBlock key={at} width="100%" height={168} borderRadius="lg" />
    ))}
  </Box>
);

/** No row is on screen while another page or another screen covers the list. */
function useOnScreenRows(isActive: boolean) {
  const [rows] = useState(createOnScreenRows);
  const inFront = useOptionalIsFocused() && isActive;
  const seen = useRef<string[]>([]);
  const showing = useRef(inFront);
  useEffect(() => {
    showing.current = inFront;
    rows.set(inFront ? seen.current : []);
  }, [inFront, rows]);
  useEffect(() => {
    if (!isActive) seen.current = [];
  }, [isActive]);
  const onViewableItemsChanged = useCallback<NonNullable<FlashListProps<Item>['onViewableItemsChanged']>>(
    ({ viewableItems }) => {
      seen.current = viewableItems.map(({ key }) => key); // by key: the item may have left the list since
      if (showing.current) rows.set(seen.current);
    },
    [rows],
  );
  return { rows, onViewableItemsChanged };
}
