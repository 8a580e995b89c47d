import { type ComponentType, memo } from 'react';

import { BitcoinFeedPage } from '@/features/topics/bitcoin/BitcoinFeedPage';
import { WeatherFeedPage } from '@/features/topics/weather/WeatherFeedPage';
import { YouTubeFeedPage } from '@/features/topics/youtube/YouTubeFeedPage';
import { GenericFeedPage } from '@/features/topics/GenericFeedPage';
import {
  type ExplorePageProps,
  resolveTopicFeedKind,
  type TopicFeedKind,
  type TopicPageProps,
} from '@/features/topics/topicFeed';
import { useTopicFeedContext } from '@/features/topics/useTopicFeedContext';

/** A subject gets its own page here; the others are lists of events and markets. */
const PAGES: Record<TopicFeedKind, ComponentType<TopicPageProps>> = {
  bitcoin: BitcoinFeedPage,
  cricket: GenericFeedPage,
  youtube: YouTubeFeedPage,
  weather: WeatherFeedPage,
  football: GenericFeedPage,
  tennis: GenericFeedPage,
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
  const Page = PAGES[kind];
  // A name that comes late may make it another subject, which begins anew.
  return <Page key={kind} ctx={ctx} {...page} />;
});
