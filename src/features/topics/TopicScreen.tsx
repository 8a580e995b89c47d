/*
 * Shows one topic as a screen with its own header and, below it, either the Bitcoin content or a
 * general list of events and markets. The context made from the route gives the feed's tag and
 * type, and useTopicLook finds the title and picture for it in sources that load separately. That
 * title goes to the header, to the choice of content and to the content's empty text, so these may
 * change as answers arrive.
 */
import { useTranslation } from 'react-i18next';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useOpenMarkets } from '@/features/feed/liveEnded';
import { TopicRailSkeleton } from '@/features/feed/topicPageKit';
import { EventsSection, MarketsSection } from '@/features/feed/topicSections';
import { useCategoryFeed } from '@/features/feed/useCategoryFeed';
import { useCmsScreen } from '@/features/feed/useCmsScreen';
import { useSafeBack } from '@/navigation/useSafeBack';
import { MarketActivityProvider } from '@/orders/marketActivity';
import { CatalogRealtimeHost } from '@/realtime/catalogChannel';
import { useRs } from '@/theme/theme';
import { useCatalogEventTypes } from '@/ui/badges/useCategoryIconUrl';
import { IconButton } from '@/ui/buttons/IconButton';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Picture } from '@/ui/Picture';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { BitcoinTopic } from './bitcoin/BitcoinTopic';
import type { CategoryRouteParams } from './categoryChips';
import { isBitcoinTopic, topicFailure, type TopicFeedContext } from './topicFeed';
import { emptyTexts, type TopicContentProps, TopicScroll } from './TopicScroll';
import { useCatalogTopics, useTopicFeedContext } from './useTopicFeedContext';

/** One topic on a screen of its own. */
export function TopicScreen({ slug, eventType }: CategoryRouteParams) {
  const ctx = useTopicFeedContext(slug, eventType);
  const look = useTopicLook(ctx);
  // The title takes part in this choice and may come late. If the choice changes then, React
  // unmounts the one content and mounts the other, and the local state of the first is lost.
  const Content = isBitcoinTopic(slug, ctx.feedEventType, look.title ?? '') ? BitcoinTopic : GeneralTopic;
  return (
    <Box flex={1} backgroundColor="surfacePage">
      <CatalogRealtimeHost />
      <TopicHeader {...look} />
      <MarketActivityProvider>
        <Content ctx={ctx} title={look.title} awaitsTitle={!look.title && look.loading} />
      </MarketActivityProvider>
    </Box>
  );
}

/** The first of a topic's events and markets. */
function GeneralTopic({ ctx, title, awaitsTitle }: TopicContentProps) {
  const { t } = useTranslation();
  const feed = useCategoryFeed({ tag: ctx.feedTag, eventType: ctx.feedEventType });
  const markets = useOpenMarkets(feed.markets);
  // While there is no content, awaitsTitle keeps the skeleton up for as long as a title may still
  // come. Without it, an empty feed that answers before the catalogue would say that the topic was
  // not found.
  const hasContent = feed.events.length > 0 || markets.length > 0;
  // Both requests start at once and nothing waits for them, as TopicScroll shows no running
  // spinner.
  const refresh = () => {
    void feed.refetch();
    void ctx.refetchTopics();
  };
  return (
    <TopicScroll onRefresh={refresh}>
      <ScreenState
        loading={!hasContent && (feed.loading || awaitsTitle)}
        loadingComponent={<TopicRailSkeleton />}
        {...topicFailure(feed, ctx, hasContent)}
        errorTitle={t('explore.categoryLoadError')}
        empty={!hasContent}
        {...emptyTexts(t, title)}
      >
        <EventsSection events={feed.events} />
        {markets.length > 0 && <MarketsSection markets={markets} />}
      </ScreenState>
    </TopicScroll>
  );
}

/** As the editors or the catalogue have it, and never from the address: that is anybody's text. */
function useTopicLook({ categoryChip: chip, feedTag, feedEventType = feedTag }: TopicFeedContext) {
  const { topics, loading: topicsLoading } = useCatalogTopics();
  const { eventTypes, loading: typesLoading } = useCatalogEventTypes();
  const { loading: homeLoading } = useCmsScreen();
  const topic = topics.find(({ slug }) => slug === feedTag);
  // The event type falls back to the tag, so a topic known merely as an event type can still get
  // its name here.
  const type = eventTypes.find(({ eventType }) => eventType === feedEventType);
  // Title and icon are picked separately: from the catalogue's topic first, then the chip, then
  // the event type. The || passes over blank texts as well, so a nameless topic with a chip called
  // Rain has the title Rain and may still keep its own icon.
  return {
    title: topic?.name || chip?.label || type?.displayName,
    iconUrl: topic?.iconUrl || chip?.iconUrl || type?.iconUrl,
    emoji: chip?.emoji,
    loading: topicsLoading || typesLoading || homeLoading,
  };
}

/**
 * Without a title, a bar holds its place while a source is loading; after that a general heading
 * takes over. The emoji ignores the system's font scale, so that it keeps to the size of the
 * picture's box.
 */
function TopicHeader({ title, iconUrl, emoji, loading }: ReturnType<typeof useTopicLook>) {
  const { t } = useTranslation();
  const rs = useRs();
  const { top } = useSafeAreaInsets();
  const goBack = useSafeBack();
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space2"
      paddingHorizontal="pageGutter"
      paddingBottom="space3"
      style={{ paddingTop: top + rs(8) }}
    >
      <IconButton icon="chevLeft" variant="ghost" accessibilityLabel={t('common.goBack')} onPress={goBack} />
      <Picture
        uri={iconUrl}
        label={title}
        fit="contain"
        style={{ width: rs(32), height: rs(32) }}
        fallback={
          emoji ? (
            <Text fontSize={rs(28)} lineHeight={rs(32)} allowFontScaling={false}>
              {emoji}
            </Text>
          ) : undefined
        }
      />
      {title || !loading ? (
        <Text variant="h1" role="heading" flex={1} {...LETTER_ROOM} numberOfLines={2}>
          {title || t('explore.categoryMarkets')}
        </Text>
      ) : (
        <SkeletonBlock width="48%" height={rs(24)} />
      )}
    </Box>
  );
}
