/** What a topic's page is told, and which kind of page a topic has. */
import type { SharedValue } from 'react-native-reanimated';

import { refetchFailed } from '@/api/refetchFailed';

import type { CategoryChip } from './categoryChips';

export interface TopicFeedContext {
  /** The published chip of the topic. */
  categoryChip?: CategoryChip;
  /** The page lists what has this tag; missing where it lists an event type. */
  feedTag?: string;
  feedEventType?: string;
  title: string;
  /** Tags that the user has chosen on the explore tab, joined by commas. */
  exploreFilterTag?: string;
  topicsError: Error | null;
  refetchTopics: () => Promise<void>;
}

/** What every page of the explore tab is given. */
export interface ExplorePageProps {
  /** Height of the header that lies over the page's top. */
  contentTopPadding: number;
  /** Where the page tells how far it is scrolled; the header follows. */
  scrollY: SharedValue<number>;
  /** Whether it is the page shown. The others ask for nothing. */
  isActive: boolean;
}

export interface TopicPageProps extends ExplorePageProps {
  ctx: TopicFeedContext;
}

/** What a page says that has nothing to show. */
export const topicFailure = (feed: { error: Error | null }, ctx: TopicFeedContext, hasContent: boolean) => ({
  error: hasContent ? null : (feed.error ?? ctx.topicsError),
  onRetry: refetchFailed,
});

type TopicTest = (slug: string, eventType: string | undefined, title: string) => boolean;

const words = (...texts: Parameters<TopicTest>) => texts.map((text) => text?.trim().toLowerCase() ?? '');
const anyHolds =
  (...subjects: string[]): TopicTest =>
  (...topic) =>
    words(...topic).some((text) => subjects.some((subject) => text.includes(subject)));

/** By whole names: "cricket-crypto" is about cricket. */
export const isBitcoinTopic: TopicTest = (...topic) => {
  const [slug = '', eventType, title = ''] = words(...topic);
  return eventType === 'bitcoin' || [slug, title].some((text) => text === 'bitcoin' || text === 'crypto');
};
export const isCricketTopic = anyHolds('cricket');
export const isYouTubeTopic: TopicTest = (...topic) =>
  anyHolds('youtube')(...topic) || words(...topic).includes('yt');
export const isWeatherTopic = anyHolds('weather');
export const isFootballTopic = anyHolds('football', 'soccer');
export const isTennisTopic = anyHolds('tennis');

/** In this order: a topic may be named after two subjects. */
const KINDS = {
  bitcoin: isBitcoinTopic,
  cricket: isCricketTopic,
  youtube: isYouTubeTopic,
  weather: isWeatherTopic,
  football: isFootballTopic,
  tennis: isTennisTopic,
  generic: () => true,
} satisfies Record<string, TopicTest>;

export type TopicFeedKind = keyof typeof KINDS;

export function resolveTopicFeedKind(...topic: Parameters<TopicTest>): TopicFeedKind {
  const kinds = Object.keys(KINDS) as TopicFeedKind[];
  return kinds.find((kind) => KINDS[kind](...topic)) ?? 'generic';
}
