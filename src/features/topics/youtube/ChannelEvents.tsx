/*
 * Reads the YouTube events of one channel and draws them as a list with paging. The caller runs
 * useChannelEvents and hands its result to ChannelEvents, so it can use the same read for its own
 * refresh. Events pass through the market list builder and the filter for ended ones before they
 * become rows. Loading, failure and emptiness are shown in the list's empty slot, below the
 * header.
 */
import { type ReactNode, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { refetchFailed } from '@/api/refetchFailed';
import { buildEventMarketList, type MatchListItem } from '@/features/feed/eventMarketList';
import { FeedList, type FeedListProps } from '@/features/feed/FeedList';
import { useWithoutLiveEnded } from '@/features/feed/liveEnded';
import { TopicLoadMoreButton, TopicSectionTitle } from '@/features/feed/topicPageKit';
import { useEventsInfinite } from '@/features/feed/useEventsInfinite';
import { useLoadMore } from '@/features/feed/useLoadMore';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useRs } from '@/theme/theme';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import { Box } from '@/ui/primitives';

import { CardSkeletons } from '../CardSkeletons';
import { YouTubeEventCard } from './YouTubeEventCard';

/**
 * 20 seconds.
 */
const POLL_MS = 20_000;
/**
 * Kept outside the hook so that the filter gets the same function on each render.
 */
const marketNosOf = ({ market }: MatchListItem) => [market.id];

/** The events of a channel that still go on. */
export function useChannelEvents(channelId: string, enabled = true) {
  const list = useEventsInfinite({
    eventType: 'youtube',
    youtubeChannel: channelId,
    pollingIntervalMs: POLL_MS,
    enabled,
  });
  // Rebuilt only when the events themselves change, not on every change of the paging state.
  const all = useMemo(() => buildEventMarketList(list.events), [list.events]);
  // The paging state passes through untouched, and items is added beside the raw events. It can be
  // shorter than what was loaded.
  return { ...list, items: useWithoutLiveEnded(all, marketNosOf) };
}

interface Props extends Pick<
  FeedListProps<MatchListItem>,
  'ref' | 'onScroll' | 'refreshControl' | 'contentContainerStyle'
> {
  /**
   * The whole result of the hook, as useLoadMore needs more of it than the items.
   */
  list: ReturnType<typeof useChannelEvents>;
  /**
   * Holds back the skeletons while the user's own refresh runs.
   */
  refreshing: boolean;
  /** Above the events. */
  children?: ReactNode;
}

export function ChannelEvents({ list, refreshing, children, ...frame }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { items, awaitsFirst, error, hasNextPage } = list;
  // Counts the rows left after filtering, not the events loaded. If all loaded ones have ended but
  // another page exists, the empty card stays away and the load-more button is offered instead.
  const more = useLoadMore(list, items.length);
  return (
    <FeedList
      {...frame}
      data={items}
      renderItem={renderEvent}
      keyExtractor={keyOf}
      ItemSeparatorComponent={RowGap}
      ListHeaderComponent={
        <Box gap="space3" paddingBottom="space3">
          {children}
          <TopicSectionTitle>{t('youtube.channelEvents')}</TopicSectionTitle>
        </Box>
      }
      ListEmptyComponent={
        <ScreenState
          loading={awaitsFirst && !refreshing}
          loadingComponent={<CardSkeletons height={rs(168)} />}
          error={error}
          errorTitle={t('explore.categoryLoadError')}
          onRetry={refetchFailed}
          empty={!hasNextPage}
          emptyComponent={
            <EmptyStateCard
              title={t('youtube.channelEmptyTitle')}
              description={t('youtube.channelEmptyBody')}
            />
          }
        >
          {null}
        </ScreenState>
      }
      ListFooterComponent={
        hasNextPage ? (
          <Box paddingTop="space3">
            <TopicLoadMoreButton {...more} />
          </Box>
        ) : undefined
      }
    />
  );
}

/**
 * One row per event is assumed: two items with the same eventNo would clash as keys.
 */
const keyOf = ({ event }: MatchListItem) => event.eventNo;
/**
 * Defined once at module level, so the list does not get a new function on each render.
 */
const renderEvent = ({ item }: { item: MatchListItem }) => <ChannelEvent {...item} />;

/**
 * A component of its own because renderEvent is a plain function, and the navigation guard is a
 * hook that has to be called from a component.
 */
function ChannelEvent({ event, market }: MatchListItem) {
  const { openEvent } = useNavigationGuard();
  return (
    <Box paddingHorizontal="pageGutter">
      <YouTubeEventCard
        event={event}
        market={market}
        titleSource="event"
        showLiveStat
        showTrade={false}
        navy
        onPress={() => openEvent(event.eventNo)}
      />
    </Box>
  );
}

/**
 * A component rather than a style, since the list takes its separator as a component and the
 * height needs rs.
 */
export function RowGap() {
  const rs = useRs();
  return <Box height={rs(10)} />;
}
