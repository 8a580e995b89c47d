import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo } from 'react';

import { marketsApi } from '@/api/markets';
import { usePublicRead } from '@/api/useSignedInRead';
import { mapActiveMarketRowToEventSummary, mapEventMarketSummary } from '@/market/mappers';
import type { ActiveMarketRow, DisplayMarket, EventRow } from '@/market/types';

import {
  CRICKET_RESULT_CATEGORY,
  cricketResultSide,
  type CricketResultSide,
  isCricketResultTitle,
} from './cricketResults';

/** The three markets on how a match ends. */
export type CricketMatchResult = Record<CricketResultSide, DisplayMarket>;

/** The first market of each side; null unless all three are there. */
export function cricketMatchResult(
  rows: readonly ActiveMarketRow[],
  event: EventRow,
): CricketMatchResult | null {
  const found: Partial<CricketMatchResult> = {};
  for (const row of rows) {
    const side = cricketResultSide(row.title ?? '', event.metadata);
    if (side) found[side] ??= mapEventMarketSummary(mapActiveMarketRowToEventSummary(row), event);
  }
  const { home, draw, away } = found;
  return home && draw && away ? { home, draw, away } : null;
}

/** Asked for once, and only for an event whose card trades a result. */
export function useCricketMatchResult(
  event: EventRow,
  market: DisplayMarket,
  enabled: boolean,
): CricketMatchResult | null {
  const { eventNo } = event;
  const { data } = usePublicRead(
    marketsApi.endpoints.listActiveMarkets,
    enabled && isCricketResultTitle(market.title)
      ? { eventNo, categorySlug: CRICKET_RESULT_CATEGORY, limit: 10, offset: 0 }
      : skipToken,
  );
  return useMemo(() => (data ? cricketMatchResult(data.data, event) : null), [data, event]);
}
