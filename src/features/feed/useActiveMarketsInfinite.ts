/*
 * Reads a list of active markets that grows from the top. The filters set the list's length, the
 * length goes into the request as its limit, and the answer is filtered by status and mapped for
 * display. The same answer and length then tell whether more can be loaded.
 */
import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo } from 'react';

import { type ActiveMarketsQuery, marketsApi } from '@/api/markets';
import { usePublicRead } from '@/api/useSignedInRead';
import { mapActiveMarketRow } from '@/market/mappers';
import { isRetailListedMarketStatus } from '@/market/marketStatus';
import type { ActiveMarketRow, DisplayMarket } from '@/market/types';

import { LIST_PAGE_SIZE, useListGrowth, useListLimit } from './useListGrowth';

interface Options extends Pick<
  ActiveMarketsQuery,
  'surface' | 'eventType' | 'tag' | 'sort' | 'metadataType' | 'categorySlug'
> {
  pageSize?: number;
  enabled?: boolean;
}

/**
 * One shared array, so that the result keeps its identity while there are no rows and doesn't wake
 * memos or effects that depend on it.
 */
const NO_MARKETS: DisplayMarket[] = [];

/** What users may see of a list of markets. */
export const toListedMarkets = (rows: readonly ActiveMarketRow[]): DisplayMarket[] =>
  rows.filter(({ status }) => isRetailListedMarketStatus(status)).map(mapActiveMarketRow);

/** Markets that can be traded, a page at first and a page more at every `loadMore`. */
export function useActiveMarketsInfinite({
  pageSize = LIST_PAGE_SIZE,
  enabled = true,
  ...filters
}: Options = {}) {
  const length = useListLimit(filters, pageSize);
  // The offset stays 0 and only the limit grows: with pages of 10 it asks for 10, 20, then 30
  // rows.
  const read = usePublicRead(
    marketsApi.endpoints.listActiveMarketsInfinite,
    enabled ? { ...filters, limit: length.limit, offset: 0 } : skipToken,
    { refetchOnMountOrArgChange: true },
  );
  const rows = read.data?.data;
  const markets = useMemo(() => (rows ? toListedMarkets(rows) : NO_MARKETS), [rows]);
  // Growth is counted in the rows of the answer, before the status filter, so `markets` may be
  // shorter than the limit while more is still to come.
  return { markets, ...useListGrowth(read, length) };
}
