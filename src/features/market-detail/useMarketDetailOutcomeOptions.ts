import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo } from 'react';

import { eventsApi } from '@/api/events';
import { marketsApi } from '@/api/markets';
import { usePublicRead } from '@/api/useSignedInRead';
import { mapActiveMarketRowToEventSummary, mapEventMarketSummary } from '@/market/mappers';
import { isRetailListedMarketStatus } from '@/market/marketStatus';
import type { DisplayMarket } from '@/market/types';

const FRESH = { refetchOnMountOrArgChange: 30 };
const NONE: readonly DisplayMarket[] = [];

/** The other markets of the shown one's group in its event, and itself among them; none when it stands alone. */
export function useMarketDetailOutcomeOptions(market: DisplayMarket): readonly DisplayMarket[] {
  const { groupKey } = market;
  const eventNo = groupKey ? market.eventNo : undefined;
  const event = usePublicRead(eventsApi.endpoints.getEventDetail, eventNo ? eventNo : skipToken, FRESH).data
    ?.data;
  const active = usePublicRead(
    marketsApi.endpoints.listActiveMarkets,
    eventNo && event && !event.markets ? { eventNo, limit: 200, offset: 0 } : skipToken,
    FRESH,
  ).data;
  const siblings = useMemo(() => {
    if (!event || !groupKey) return NONE;
    const markets = event.markets ?? active?.data.map(mapActiveMarketRowToEventSummary) ?? [];
    return markets
      .filter((each) => each.groupKey === groupKey && isRetailListedMarketStatus(each.status))
      .map((each) => mapEventMarketSummary(each, event));
  }, [event, active, groupKey]);

  return useMemo(() => {
    if (siblings.length < 2) return NONE;
    return siblings.map((each) => (each.id === market.id ? { ...each, ...market } : each));
  }, [siblings, market]);
}
