/** Events paired with the market that stands for each, for the lists that show both in one card. */
import { readRecord, readTextOrNull } from '@/core/read';
import type { DisplayMarket, EventRow } from '@/market/types';

import { eventRowToPrimaryMarket } from './eventMarkets';
import { filterBySearchText } from './feedSearch';

export interface MatchListItem<Event extends EventRow = EventRow> {
  event: Event;
  market: DisplayMarket;
}

export function buildEventMarketList<Event extends EventRow>(
  events: readonly Event[],
  searchText = '',
): readonly MatchListItem<Event>[] {
  const items = events.flatMap((event) => {
    const market = eventRowToPrimaryMarket(event);
    return market ? [{ event, market }] : [];
  });
  return filterBySearchText(items, searchText, ({ event, market }) => [
    event.title,
    market.title,
    market.yesOutcomeLabel,
    market.noOutcomeLabel,
  ]);
}

/** "T20", "Test" and the like. */
export const matchFormatLabel = (value: unknown) =>
  typeof value === 'string' ? readTextOrNull(value) : null;
export const matchFormatFromMetadata = (metadata: unknown) =>
  matchFormatLabel(readRecord(metadata).formatString);
