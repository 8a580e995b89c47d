import { Image } from 'expo-image';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useWithoutLiveEnded } from '@/features/feed/liveEnded';
import { TopicRailSkeleton } from '@/features/feed/topicPageKit';
import { EventsSection, MarketsSection } from '@/features/feed/topicSections';
import { useCategoryFeed } from '@/features/feed/useCategoryFeed';
import type { DisplayMarket } from '@/market/types';
import { useSafeBack } from '@/navigation/useSafeBack';
import { MarketActivityProvider } from '@/orders/marketActivity';
import { CatalogRealtimeHost } from '@/realtime/catalogChannel';
import { useRs, useTheme } from '@/theme/theme';
import { IconButton } from '@/ui/buttons/IconButton';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { CategoryRouteParams } from './categoryChips';
import { useCatalogTopics, useTopicFeedContext } from './useTopicFeedContext';

const marketNosOf = ({ id }: DisplayMarket) => [id];

type Props = Pick<CategoryRouteParams, 'slug'> & Partial<CategoryRouteParams>;

/** One topic on a screen of its own: the first of its events and markets. */
export function TopicScreen({ slug, eventType, label, emoji, iconUrl }: Props) {
  const { t } = useTranslation();
  const { layout } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { topics } = useCatalogTopics();
  const ctx = useTopicFeedContext(slug, eventType, label?.trim() || undefined);
  const feed = useCategoryFeed({ tag: ctx.feedTag, eventType: ctx.feedEventType });
  const markets = useWithoutLiveEnded(feed.markets, marketNosOf);
  const [refreshing, setRefreshing] = useState(false);

  const refresh = () => {
    setRefreshing(true);
    const end = () => setRefreshing(false);
    Promise.all([feed.refetch(), ctx.refetchTopics()]).then(end, end);
  };
  const topic = topics.find((one) => one.slug === ctx.feedTag);
  const hasContent = feed.events.length > 0 || markets.length > 0;
  return (
    <Box flex={1} backgroundColor="surfacePage">
      <CatalogRealtimeHost />
      <TopicHeader
        title={ctx.title}
        iconUrl={topic?.iconUrl || iconUrl || ctx.categoryChip?.iconUrl}
        emoji={emoji || ctx.categoryChip?.emoji}
      />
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
            emptyTitle={t('explore.categoryEmptyTitle', { category: ctx.title })}
            emptyDescription={t('explore.categoryEmptyBody')}
          >
            <EventsSection events={feed.events} />
            {markets.length > 0 && <MarketsSection markets={markets} />}
          </ScreenState>
        </ScrollView>
      </MarketActivityProvider>
    </Box>
  );
}

interface HeaderProps {
  title: string;
  iconUrl?: string | null;
  emoji?: string | null;
}

/** Drawn from what the chip said, before any answer. */
function TopicHeader({ title, iconUrl, emoji }: HeaderProps) {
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
      {iconUrl ? (
        <Image
          source={iconUrl}
          contentFit="contain"
          cachePolicy="memory-disk"
          accessibilityLabel={title}
          style={{ width: rs(32), height: rs(32) }}
        />
      ) : (
        emoji && (
          <Text fontSize={rs(28)} lineHeight={rs(32)} allowFontScaling={false}>
            {emoji}
          </Text>
        )
      )}
      <Text variant="h1" role="heading" flex={1} {...LETTER_ROOM} numberOfLines={2}>
        {title}
      </Text>
    </Box>
  );
}
