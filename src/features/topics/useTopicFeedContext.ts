/*
 * Works out whether a topic's page lists a tag or an event type, and what the page is called. The
 * topics of the catalogue and the editors' home screen are read first, and the chip is looked up
 * among the tabs of that screen. A given type then goes before the chip, and the chip's tag before
 * the slug.
 */
import { useMemo } from 'react';

import { catalogApi, type CatalogTopic } from '@/api/catalog';
import { usePublicRead } from '@/api/useSignedInRead';
import { useExploreTagFilter } from '@/core/store/ui';
import { useCmsScreen } from '@/features/feed/useCmsScreen';

import { extractCategoryTabsFromSections, findCategoryChip } from './categoryChips';
import { withoutHotTrendingTags } from './hotTrending';
import type { TopicFeedContext } from './topicFeed';

/**
 * One shared array, so that the list keeps its identity from render to render while there is no
 * data.
 */
const NO_TOPICS: CatalogTopic[] = [];

export function useCatalogTopics() {
  const read = usePublicRead(catalogApi.endpoints.getCatalogTopics, undefined);
  const { data, fetching, error, refetch } = read;
  return { topics: data?.data ?? NO_TOPICS, loading: fetching, error, refetch };
}

/** Joins what the chip says with what editors and the catalogue know of the topic. */
export function useTopicFeedContext(slug: string, eventType?: string, label?: string): TopicFeedContext {
  const { data: home } = useCmsScreen();
  const { topics, error: topicsError, refetch: refetchTopics } = useCatalogTopics();
  const tagFilter = useExploreTagFilter();
  const categoryChip = useMemo(() => {
    const { categoryTabs } = extractCategoryTabsFromSections(home?.sections ?? []);
    return findCategoryChip(categoryTabs, { slug, eventType });
  }, [home, slug, eventType]);

  // A type of nothing but spaces counts as none, and the page falls back to a tag.
  const givenType = eventType?.trim() || undefined;
  const feedTag = givenType ? undefined : categoryChip?.tagSlug?.trim() || slug.trim() || undefined;
  // Only a tag can find a topic here. A page of an event type takes its title from the label, the
  // chip or the slug.
  const topic = feedTag ? topics.find((one) => one.slug === feedTag) : undefined;
  return {
    categoryChip,
    feedTag,
    feedEventType: givenType ?? (categoryChip?.eventType?.trim() || undefined),
    title: topic?.name || (label?.trim() ?? categoryChip?.label ?? slug),
    exploreFilterTag: feedTag ? undefined : withoutHotTrendingTags(tagFilter).join(',') || undefined,
    topicsError,
    refetchTopics,
  };
}
