/** The rows of the cricket page: each match with the market that its card trades. */
import type { SportEventRow } from '@/api/events';
import type { MatchListItem } from '@/features/feed/eventMarketList';
import { eventRowToFeaturedMarket } from '@/features/feed/eventMarkets';
import { filterBySearchText } from '@/features/feed/feedSearch';

/** When each event came as it is now. The cache keeps the record of an event that comes again unchanged. */
const arrivals = new WeakMap<object, number>();

/** Epoch milliseconds; null for an event that wasn't on the page. */
export const eventArrivedAtMs = (event: object): number | null => arrivals.get(event) ?? null;

export function buildCricketMatchList(
  events: readonly SportEventRow[],
  searchText = '',
): readonly MatchListItem<SportEventRow>[] {
  const items = events.flatMap((event) => {
    if (!arrivals.has(event)) arrivals.set(event, Date.now());
    const market = eventRowToFeaturedMarket(event);
    return market ? [{ event, market }] : [];
  });
  return filterBySearchText(items, searchText, ({ event, market }) => [
    event.title,
    market.title,
    market.yesOutcomeLabel,
    market.noOutcomeLabel,
    market.teamA?.name,
    market.teamB?.name,
    market.teamA?.short,
    market.teamB?.short,
  ]);
}
