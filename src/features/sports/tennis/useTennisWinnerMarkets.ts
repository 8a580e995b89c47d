import { useMemo, useRef } from 'react';

import { useStableCallback } from '@/core/useStableCallback';
import { useActiveMarketsInfinite } from '@/features/feed/useActiveMarketsInfinite';
import type { DisplayMarket, EventRow } from '@/market/types';

import { isUnfinishedTennisMatch } from './tennisFilters';

const NONE: ReadonlyMap<string, DisplayMarket> = new Map();

/** The market on the winner of each match, by its event, and whom to tell which events the page has. */
export function useTennisWinnerMarkets(enabled: boolean) {
  const { markets, isFetching, refetch } = useActiveMarketsInfinite({
    eventType: 'tennis',
    categorySlug: 'match_winner',
    pageSize: 50,
    enabled,
  });
  const winnerMarkets = useMemo(() => {
    if (markets.length === 0) return NONE;
    const byEvent = new Map<string, DisplayMarket>();
    for (const market of markets) {
      if (market.eventNo && !byEvent.has(market.eventNo)) byEvent.set(market.eventNo, market);
    }
    return byEvent;
  }, [markets]);

  /** Those for whose market the list was asked for again: once each, since some never get one. Null until the first events. */
  const askedFor = useRef<Set<string> | null>(null);
  const noteEvents = useStableCallback((events: readonly EventRow[]) => {
    const asked = askedFor.current;
    askedFor.current ??= new Set();
    if (!asked || isFetching) return; // the markets of these events come at the same time
    const lacking = events.filter(
      (event) =>
        !winnerMarkets.has(event.eventNo) &&
        !asked.has(event.eventNo) &&
        isUnfinishedTennisMatch(event, Date.now()),
    );
    if (lacking.length === 0) return;
    for (const { eventNo } of lacking) asked.add(eventNo);
    void refetch();
  });
  return { winnerMarkets, noteEvents };
}
