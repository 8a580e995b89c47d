/** The rows of the home page: its cards, and the strips between them. */
import { filterBySearchText, isSearchActive } from '@/features/feed/feedSearch';
import type { DisplayMarket } from '@/market/types';

import type { EventFeedEntry, FeedItem } from './homeFeed';
import { pruneEndedItem } from './pruneEnded';

export type HomeFeedRow =
  | { kind: 'promo' | 'movers' | 'summary'; key: string }
  | { kind: 'event'; key: string; entry: EventFeedEntry }
  | { kind: 'market'; key: string; market: DisplayMarket };

const PROMO: HomeFeedRow = { kind: 'promo', key: 'promo' };
const MOVERS: HomeFeedRow = { kind: 'movers', key: 'movers' };
export const SUMMARY_KEY = 'summary';
const SUMMARY: HomeFeedRow = { kind: 'summary', key: SUMMARY_KEY };

const rows = new WeakMap<FeedItem, HomeFeedRow>();

/** The same row for the same item: the list draws a card again only when its row is another one. */
export function feedEntryToRow(item: FeedItem): HomeFeedRow {
  const known = rows.get(item);
  if (known) return known;
  const { key } = item;
  const row: HomeFeedRow =
    item.type === 'event'
      ? { kind: 'event', key, entry: item.entry }
      : { kind: 'market', key, market: item.entry.market };
  rows.set(item, row);
  return row;
}

const titlesOf = (item: FeedItem) =>
  item.type === 'event'
    ? [item.entry.card.title, ...item.entry.markets.map(({ title }) => title)]
    : [item.entry.market.title];

interface Options {
  /** Markets that ended since the feed was asked for. */
  ended: ReadonlySet<string>;
  searchQuery: string;
  /** The feed of a tag has no strips. */
  tagged: boolean;
  hasMovers: boolean;
}

const isShown = <Value>(value: Value | null): value is Value => value !== null;

/** The strips keep their neighbours when a card leaves: else the cards would trade places under the user's finger. */
export function homeFeedRows(
  feed: readonly FeedItem[],
  { ended, searchQuery, tagged, hasMovers }: Options,
): HomeFeedRow[] {
  const items = feed.map((item) => pruneEndedItem(item, ended));
  if (isSearchActive(searchQuery)) {
    const found = filterBySearchText(items.filter(isShown), searchQuery, titlesOf);
    const ofType = (type: FeedItem['type']) => found.filter((item) => item.type === type).map(feedEntryToRow);
    return [...ofType('event'), ...ofType('market')];
  }
  const cards = items.map((item) => item && feedEntryToRow(item));
  if (tagged) return [PROMO, ...cards.filter(isShown)];
  return [
    PROMO,
    ...cards.slice(0, 2),
    hasMovers ? MOVERS : null,
    ...cards.slice(2, 3),
    SUMMARY,
    ...cards.slice(3),
  ].filter(isShown);
}
