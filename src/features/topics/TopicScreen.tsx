import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useWithoutLiveEnded } from '@/features/feed/liveEnded';
import { TopicRailSkeleton } from '@/features/feed/topicPageKit';
import { EventsSection, MarketsSection } from '@/features/feed/topicSections';
import { useCategoryFeed } from '@/features/feed/useCategoryFeed';
import { useCmsScreen } from '@/features/feed/useCmsScreen';
import type { DisplayMarket } from '@/market/types';
import { useSafeBack } from '@/navigation/useSafeBack';
import { MarketActivityProvider } from '@/orders/marketActivity';
import { CatalogRealtimeHost } from '@/realtime/catalogChannel';
import { useRs, useTheme } from '@/theme/theme';
import { useCatalogEventTypes } from '@/ui/badges/useCategoryIconUrl';
import { IconButton } from '@/ui/buttons/IconButton';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Picture } from '@/ui/Picture';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { CategoryRouteParams } from './categoryChips';
import type { TopicFeedContext } from './topicFeed';
import { useCatalogTopics, useTopicFeedContext } from './useTopicFeedContext';

const marketNosOf = ({ id }: DisplayMarket) => [id];

/** One topic on a screen of its own: the first of its events and markets. */
export function TopicScreen({ slug, eventType }: CategoryRouteParams) {
  const { t } = useTranslation();
  const { layout } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const ctx = useTopicFeedContext(slug, eventType);
  const look = useTopicLook(ctx);
  const feed = useCategoryFeed({ tag: ctx.feedTag, eventType: ctx.feedEventType });
  const markets = useWithoutLiveEnded(feed.markets, marketNosOf);
  const [refreshing, setRefreshing] = useState(false);

  const refresh = () => {
    setRefreshing(true);
    const end = () => setRefreshing(false);
    Promise.all([feed.refetch(), ctx.refetchTopics()]).then(end, end);
  };
  const hasContent = feed.events.length > 0 || markets.length > 0;
  return (
    <Box flex={1} backgroundColor="surfacePage">
      <CatalogRealtimeHost />
      <TopicHeader {...look} />
      <MarketActivityProvider>
        <ScrollView
          showsVerticalScrollIndicator={false}
          refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refresh} />}
          contentContainerStyle={{ gap: layout.exploreSectionGap, paddingBottom: bottom + 24 }}
        >
          <ScreenState
            loading={feed.loading && !hasContent}
            loadingComponent={<TopicRailSkeleton />}
            // A name that could not be loaded is no reason to hide what was.
            error={feed.error ?? (hasContent ? null : ctx.topicsError)}
            errorTitle={t('explore.categoryLoadError')}
            onRetry={() => void (feed.error ? feed.refetch() : ctx.refetchTopics())}
            empty={!hasContent}
            emptyTitle={
              look.title
                ? t('explore.categoryEmptyTitle', { category: look.title })
                : t('topic.topicNotFound')
            }
            emptyDescription={t(look.title ? 'explore.categoryEmptyBody' : 'topic.topicNotFoundDescription')}
          >
            <EventsSection events={feed.events} />
            {markets.length > 0 && <MarketsSection markets={markets} />}
          </ScreenState>
        </ScrollView>
      </MarketActivityProvider>
    </Box>
  );
}

/** As the editors or the catalogue have it, and never from the address: that is anybody's text. */
function useTopicLook({ categoryChip: chip, feedTag, feedEventType = feedTag }: TopicFeedContext) {
  const { topics, loading: topicsLoading } = useCatalogTopics();
  const { eventTypes, loading: typesLoading } = useCatalogEventTypes();
  const { loading: homeLoading } = useCmsScreen();
  const topic = topics.find(({ slug }) => slug === feedTag);
  const type = eventTypes.find(({ eventType }) => eventType === feedEventType);
  return {
    title: topic?.name || chip?.label || type?.displayName,
    iconUrl: topic?.iconUrl || chip?.iconUrl || type?.iconUrl,
    emoji: chip?.emoji,
    loading: topicsLoading || typesLoading || homeLoading,
  };
}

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
