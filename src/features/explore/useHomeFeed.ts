import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { useLiveHiddenMarketNos } from '@/features/feed/liveEnded';
import type { DisplayMarket, EventRow } from '@/market/types';
import { useCatalogEventTypes } from '@/ui/badges/useCategoryIconUrl';

import { buildHomeFeedFromEventRows, type FeedItem, type HomeFeed, type MoverItem } from './homeFeed';

const MOVERS = 6;

/** All markets of an item, also those that its card has no room for. */
export const marketsOfItem = (item: FeedItem): readonly DisplayMarket[] =>
  item.type === 'event' ? item.entry.markets : [item.entry.market];

/** Turns each event into its card once: a list that has grown keeps the cards it had. */
function createFeedBuilder(options: Parameters<typeof buildHomeFeedFromEventRows>[1]) {
  const built = new WeakMap<EventRow, HomeFeed>();
  return (event: EventRow): HomeFeed => {
    const feed = built.get(event) ?? buildHomeFeedFromEventRows([event], options);
    built.set(event, feed);
    return feed;
  };
}

interface Feed {
  feed: readonly FeedItem[];
  movers: readonly MoverItem[];
  /** Markets of the feed that have ended meanwhile. */
  ended: ReadonlySet<string>;
}

/** The cards of the home page. */
export function useHomeFeed(events: readonly EventRow[], tagFilter: readonly string[]): Feed {
  const { t } = useTranslation();
  const { eventTypes } = useCatalogEventTypes();
  const build = useMemo(() => {
    const icons = eventTypes.map(({ eventType, iconUrl }) => [eventType.trim().toLowerCase(), iconUrl]);
    return createFeedBuilder({ t, iconUrls: Object.fromEntries(icons), tagFilter });
  }, [t, eventTypes, tagFilter]);
  const { feed, movers, marketNos } = useMemo(() => {
    const parts = events.map(build);
    const items = parts.flatMap((part) => part.feed);
    return {
      feed: items,
      movers: parts.flatMap((part) => part.movers).slice(0, MOVERS),
      marketNos: items.flatMap(marketsOfItem).map(({ id }) => id),
    };
  }, [events, build]);

  const ended = useLiveHiddenMarketNos(marketNos);
  const moving = useMemo(
    () => (ended.size === 0 ? movers : movers.filter(({ id }) => !ended.has(id))),
    [movers, ended],
  );
  return { feed, movers: moving, ended };
}
