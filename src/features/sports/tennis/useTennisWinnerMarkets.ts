import { useMemo } from 'react';

import { useActiveMarketsInfinite } from '@/features/feed/useActiveMarketsInfinite';
import type { DisplayMarket } from '@/market/types';

const NONE: ReadonlyMap<string, DisplayMarket> = new Map();

/** The market on the winner of each match, by its event. */
export function useTennisWinnerMarkets(enabled: boolean): ReadonlyMap<string, DisplayMarket> {
  const { markets } = useActiveMarketsInfinite({
    eventType: 'tennis',
    categorySlug: 'match_winner',
    pageSize: 50,
    enabled,
  });
  return useMemo(() => {
    if (markets.length === 0) return NONE;
    const byEvent = new Map<string, DisplayMarket>();
    for (const market of markets) {
      if (market.eventNo && !byEvent.has(market.eventNo)) byEvent.set(market.eventNo, market);
    }
    return byEvent;
  }, [markets]);
}
