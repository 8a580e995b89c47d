import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo } from 'react';

import { type ActiveMarketsQuery, marketsApi } from '@/api/markets';
import { usePublicRead } from '@/api/useSignedInRead';
import type { DisplayMarket } from '@/market/types';

import { toListedMarkets } from './useActiveMarketsInfinite';

/** Seconds after which a search that is opened again is made again. */
const STALE_S = 60;

type Facets = 'eventType' | 'tag' | 'surface' | 'categorySlug' | 'facets';

interface Options extends Pick<ActiveMarketsQuery, Facets> {
  /** Joined by commas. An empty text finds nothing, a missing one everything. */
  marketNos?: string;
  limit?: number;
  skip?: boolean;
}

export interface MarketSearchResult {
  data: DisplayMarket[];
  /** As the server counts: with markets that users don't see. */
  total: number;
}

export function useMarketSearch(
  text: string,
  { limit = 40, skip = false, marketNos, ...options }: Options = {},
) {
  const query: ActiveMarketsQuery = {
    search: text.trim() || undefined,
    eventType: options.eventType || undefined,
    tag: options.tag || undefined,
    surface: options.surface || undefined,
    categorySlug: options.categorySlug || undefined,
    facets: options.facets || undefined,
    marketNos,
    limit,
    offset: 0,
  };
  const {
    lastData: found, // stays while the next words are looked for
    fetching,
    error,
    refetch,
  } = usePublicRead(marketsApi.endpoints.listActiveMarkets, skip ? skipToken : query, {
    refetchOnMountOrArgChange: STALE_S,
  });
  const data = useMemo<MarketSearchResult | null>(
    () => (found ? { data: toListedMarkets(found.data), total: found.total } : null),
    [found],
  );
  return { data, loading: fetching, error, refetch };
}
