import type { DisplayMarket } from '@/market/types';

import { useActiveMarketsInfinite } from './useActiveMarketsInfinite';
import { type EventListOptions, useEventsInfinite } from './useEventsInfinite';

interface Options extends Omit<EventListOptions, 'surface' | 'youtubeChannel'> {
  marketsEnabled?: boolean;
}

const NO_MARKETS: DisplayMarket[] = [];

/** The events of a topic and, beside them, its markets. Without a tag or an event type there is nothing to ask for. */
export function useCategoryFeed({ enabled = true, marketsEnabled = true, ...filters }: Options) {
  const tag = filters.tag?.trim() || undefined;
  const eventType = filters.eventType?.trim() || undefined;
  const { sort } = filters;
  const eventsOn = enabled && Boolean(tag ?? eventType);
  const marketsOn = eventsOn && marketsEnabled;

  const events = useEventsInfinite({ ...filters, tag, eventType, enabled: eventsOn });
  const markets = useActiveMarketsInfinite({ tag, eventType, sort, enabled: marketsOn });
  // They stand below the events, and many belong to one: shown first, they would go from under the user's finger.
  const shownMarkets = eventsOn && events.awaitsFirst ? NO_MARKETS : markets.markets;

  const loading = (eventsOn && events.loading) || (marketsOn && markets.loading);
  const error = events.error ?? (marketsOn ? markets.error : null);
  return {
    events: events.events,
    markets: shownMarkets,
    loading,
    /** What stands there may still grow longer. */
    awaitsFirst: (eventsOn && events.awaitsFirst) || (marketsOn && markets.awaitsFirst),
    error,
    refetch: async () => void (await Promise.all([events.refetch(), markets.refetch()])),
    hasNextPage: events.hasNextPage || (marketsOn && markets.hasNextPage),
    isFetching: events.isFetching || markets.isFetching,
    loadMore: () => {
      events.loadMore();
      if (marketsOn) markets.loadMore();
    },
    isEmpty: !loading && !error && events.events.length === 0 && shownMarkets.length === 0,
  };
}
