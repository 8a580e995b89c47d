import type { EventFeedEntry, FeedItem } from './homeFeed';

/**
 * An event without those of its markets that ended, the very same one while none did. Null when none of the markets on
 * its card goes on; what else it has then stays away with them.
 */
export function pruneEndedEventEntry(
  entry: EventFeedEntry,
  ended: ReadonlySet<string>,
): EventFeedEntry | null {
  const rows = entry.card.markets.filter(({ id }) => !ended.has(id));
  if (rows.length === entry.card.markets.length) return entry;
  if (rows.length === 0) return null;
  return {
    ...entry,
    markets: entry.markets.filter(({ id }) => !ended.has(id)),
    card: { ...entry.card, markets: rows },
  };
}

/** The same for whatever stands in the feed. */
export function pruneEndedItem(item: FeedItem, ended: ReadonlySet<string>): FeedItem | null {
  if (ended.size === 0) return item;
  if (item.type === 'market') return ended.has(item.entry.market.id) ? null : item;
  const entry = pruneEndedEventEntry(item.entry, ended);
  if (entry === item.entry) return item;
  return entry && { ...item, entry };
}
