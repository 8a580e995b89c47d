/*
 * Shows the channels as a list that can be searched and filtered, or the events of the channel if
 * there is just one. The channels go through the search first, then through the category, and the
 * chips are built from what the search has left. An active page with something to show returns one
 * of two lists; every other case ends in a plain scroll page for loading, errors and empty
 * results. The hooks all run before the first return, so their order is the same in each case.
 */
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { refetchFailed } from '@/api/refetchFailed';
import type { YoutubeChannel } from '@/api/sports';
import { FeedList } from '@/features/feed/FeedList';
import { filterBySearchText, isSearchActive, useHomeSearchQuery } from '@/features/feed/feedSearch';
import { useTopicRefreshControl } from '@/features/feed/topicPageKit';
import { TopicPageScroll, usePageBottomPadding } from '@/features/feed/TopicPageScroll';
import { useTopicPageScroll } from '@/features/feed/useTopicPageScroll';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useRs } from '@/theme/theme';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import { Box } from '@/ui/primitives';

import { CardSkeletons } from '../CardSkeletons';
import { ExplorePathBanners } from '../ExplorePathBanners';
import type { TopicPageProps } from '../topicFeed';
import { useRefreshing } from '../useRefreshing';
import { ChannelEvents, RowGap, useChannelEvents } from './ChannelEvents';
import { useUpdatedAgo } from './useUpdatedAgo';
import { YouTubeChannelCard } from './YouTubeChannelCard';
import { useYoutubeChannels } from './youtubeChannels';
import {
  type YouTubeCategoryChip,
  YouTubeCategoryChips,
  YouTubeChannelsHeader,
} from './YouTubeChannelsHeader';
import { youtubeCategoryKey } from './youtubeFormats';

/**
 * Shares its space with the category names from the servers, so it must not equal any of them.
 */
const ALL = 'all';
const textsOf = ({ name, handle }: YoutubeChannel) => [name, handle];
const keyOf = ({ channelId }: YoutubeChannel) => channelId;

/** The channels that there are events about; a single one shows its events here. */
export function YouTubeFeedPage({ contentTopPadding, scrollY, isActive }: TopicPageProps) {
  const { t } = useTranslation();
  const rs = useRs();
  const { channels, loading, error, refetch } = useYoutubeChannels(isActive);
  // No channels leave both "only" and "single" undefined. One channel is the single one; with two,
  // "others" holds one entry and the page stays a list.
  const [only, ...others] = channels;
  const single = others.length === 0 ? only : undefined;
  // Hooks can't be skipped, so without a single channel this one gets an empty id and is switched
  // off.
  const events = useChannelEvents(single?.channelId ?? '', isActive && single !== undefined);

  const updated = useUpdatedAgo(channels);

  const searchQuery = useHomeSearchQuery();
  const found = useMemo(() => filterBySearchText(channels, searchQuery, textsOf), [channels, searchQuery]);
  const chips = useCategoryChips(found);
  const [chosen, setChosen] = useState(ALL);
  // The choice itself stays in the state. If a search removes its chip, the page shows all that
  // was found, and once the chip is back, so is the choice.
  const category = chips.some(({ key }) => key === chosen) ? chosen : ALL;
  const shown = useMemo(
    () => (category === ALL ? found : found.filter((channel) => channel.category === category)),
    [found, category],
  );

  // Promise.all takes the undefined of a missing single channel as already done, so the same
  // refresh serves both kinds of page.
  const { refreshing, refresh } = useRefreshing(() => Promise.all([refetch(), single && events.refetch()]));
  // Gets the category in effect, not the chosen one, so a fallback to all counts as a change of
  // filter too. The list and the plain scroll page each take their own ref from here.
  const { matchListRef, scrollRef, onScroll } = useTopicPageScroll<YoutubeChannel>({
    isActive,
    scrollY,
    searchQuery,
    filterKey: category,
    ready: !single && shown.length > 0,
  });
  const refreshControl = useTopicRefreshControl({
    isActive,
    refreshing,
    onRefresh: refresh,
    contentTopPadding,
  });
  const paddingBottom = usePageBottomPadding();

  // Shared by both lists, so that the padding at the top and bottom stays the same when the page
  // changes from one to the other.
  const frame = {
    onScroll,
    refreshControl,
    contentContainerStyle: { paddingTop: contentTopPadding, paddingBottom },
  };

  if (isActive && single) {
    return (
      <ChannelEvents {...frame} list={events} refreshing={refreshing}>
        <ExplorePathBanners />
      </ChannelEvents>
    );
  }
  if (isActive && shown.length > 0) {
    return (
      <FeedList
        {...frame}
        ref={matchListRef}
        data={shown}
        renderItem={renderChannel}
        keyExtractor={keyOf}
        ItemSeparatorComponent={RowGap}
        ListHeaderComponent={
          <Box style={{ gap: rs(12), paddingBottom: rs(12) }}>
            <ExplorePathBanners />
            {chips.length > 1 && (
              <YouTubeCategoryChips chips={chips} selected={category} onSelect={setChosen} />
            )}
            <Box paddingHorizontal="pageGutter">
              <YouTubeChannelsHeader count={shown.length} updated={updated} />
            </Box>
          </Box>
        }
      />
    );
  }
  // Reached when the page isn't active or has nothing to show, hence the fixed "empty" and the
  // null child. An error counts only while there are no channels at all: a failed refresh must not
  // hide that a search simply found nothing. During a search the general "no results" texts are
  // used instead of the card.
  return (
    <TopicPageScroll {...{ scrollRef, onScroll, refreshControl, isActive, contentTopPadding }} gap={rs(12)}>
      <ExplorePathBanners />
      <ScreenState
        loading={loading && !refreshing}
        loadingComponent={<CardSkeletons height={rs(220)} />}
        error={channels.length === 0 ? error : null}
        errorTitle={t('explore.categoryLoadError')}
        onRetry={refetchFailed}
        empty
        emptyTitle={t('explore.searchNoResultsTitle')}
        emptyDescription={t('explore.searchNoResultsBody')}
        emptyComponent={
          isSearchActive(searchQuery) ? undefined : (
            <EmptyStateCard icon="tv" title={t('youtube.emptyTitle')} description={t('youtube.emptyBody')} />
          )
        }
      >
        {null}
      </ScreenState>
    </TopicPageScroll>
  );
}

/** One for each category that the app has a name for, in the order of the channels. */
function useCategoryChips(channels: readonly YoutubeChannel[]): YouTubeCategoryChip[] {
  const { t } = useTranslation();
  return useMemo(() => {
    // The set keeps the order of first appearance: categories a, b, a give a, b. One without a
    // name yields an empty array, which flatMap drops; its channels are still found under the chip
    // for all.
    const chips = [...new Set(channels.map(({ category }) => category))].flatMap((slug) => {
      const name = youtubeCategoryKey(slug);
      return slug && name ? [{ key: slug, label: t(`youtube.category.${name}`) }] : [];
    });
    // This chip is there even without channels, so the page shows the row only from two chips on.
    return [{ key: ALL, label: t('youtube.allChip') }, ...chips];
  }, [channels, t]);
}

/**
 * Kept outside the page so that the list gets the same function on every render. ChannelRow is a
 * component because it calls a hook, which a render function may not.
 */
const renderChannel = ({ item }: { item: YoutubeChannel }) => <ChannelRow channel={item} />;

function ChannelRow({ channel }: { channel: YoutubeChannel }) {
  const { openYoutubeChannel } = useNavigationGuard();
  return (
    <Box paddingHorizontal="pageGutter">
      <YouTubeChannelCard channel={channel} onPress={({ channelId }) => openYoutubeChannel(channelId)} />
    </Box>
  );
}
