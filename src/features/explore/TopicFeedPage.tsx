/*
 * Shows the feed of one category or topic, on the page that suits its subject. The slug, event
 * type and label go through useTopicFeedContext, whose result lets resolveTopicFeedKind settle the
 * kind, and the kind picks the component from PAGES. The subject pages are imported on demand, so
 * Suspense shows skeleton cards until their code is there; the generic page is imported along with
 * this code. The context and the remaining props are handed on to whichever page was picked.
 */
import { type ComponentType, memo, Suspense } from 'react';

import { lateComponent } from '@/core/lateComponent';
import { LOADING_EVENT_CARDS } from '@/features/feed/topicPageKit';
import { GenericFeedPage } from '@/features/topics/GenericFeedPage';
import {
  type ExplorePageProps,
  resolveTopicFeedKind,
  type TopicFeedKind,
  type TopicPageProps,
} from '@/features/topics/topicFeed';
import { useTopicFeedContext } from '@/features/topics/useTopicFeedContext';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box } from '@/ui/primitives';

// Each comes when somebody opens it.
const BitcoinPage = lateComponent(
  async () => (await import('@/features/topics/bitcoin/BitcoinFeedPage')).BitcoinFeedPage,
);
const CricketPage = lateComponent(
  async () => (await import('@/features/sports/cricket/CricketFeedPage')).CricketFeedPage,
);
const WeatherPage = lateComponent(
  async () => (await import('@/features/topics/weather/WeatherFeedPage')).WeatherFeedPage,
);
const YouTubePage = lateComponent(
  async () => (await import('@/features/topics/youtube/YouTubeFeedPage')).YouTubeFeedPage,
);
const FootballPage = lateComponent(
  async () => (await import('@/features/sports/football/FootballFeedPage')).FootballFeedPage,
);
const TennisPage = lateComponent(
  async () => (await import('@/features/sports/tennis/TennisFeedPage')).TennisFeedPage,
);

/** A subject gets its own page here; the others are lists of events and markets. */
const PAGES: Record<TopicFeedKind, ComponentType<TopicPageProps>> = {
  bitcoin: BitcoinPage,
  cricket: CricketPage,
  youtube: YouTubePage,
  weather: WeatherPage,
  football: FootballPage,
  tennis: TennisPage,
  generic: GenericFeedPage,
};

interface Props extends ExplorePageProps {
  slug: string;
  eventType?: string;
  label?: string;
}

/** The page of one category or topic. */
export const TopicFeedPage = memo(function TopicFeedPage({ slug, eventType, label, ...page }: Props) {
  const ctx = useTopicFeedContext(slug, eventType, label);
  const kind = resolveTopicFeedKind(slug, ctx.feedEventType, ctx.title);
  // PAGES is a Record over TopicFeedKind, so this lookup finds a component for each kind, and a
  // new kind without an entry fails the type check.
  const Page = PAGES[kind];
  // A name that comes late may make it another subject, which begins anew.
  return (
    <Suspense fallback={<LoadingPage contentTopPadding={page.contentTopPadding} />}>
      <Page key={kind} ctx={ctx} {...page} />
    </Suspense>
  );
});

/**
 * Gets the same contentTopPadding as the page it stands in for. The blocks never change order, so
 * their index will do as key.
 */
const LoadingPage = ({ contentTopPadding }: Pick<ExplorePageProps, 'contentTopPadding'>) => (
  <Box paddingHorizontal="pageGutter" style={{ paddingTop: contentTopPadding, gap: 10 }}>
    {Array.from({ length: LOADING_EVENT_CARDS }, (_, at) => (
      <SkeletonBlock key={at} height={168} borderRadius="lg" />
    ))}
  </Box>
);
