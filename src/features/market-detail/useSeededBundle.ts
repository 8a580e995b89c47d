import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect, useLayoutEffect, useState } from 'react';

import { seedMarketDetailBundleCaches } from '@/api/marketDetailData';
import { marketsApi } from '@/api/markets';
import { usePublicRead } from '@/api/useSignedInRead';

/** On a bad line a single request may be lost; the others don't wait for it any longer than this. */
const PATIENCE_MS = 4000;

/**
 * Asks for all that the page needs at first in one request. True once its parts answer the page's own queries, or are not
 * to be had that way: from then on the queries ask for themselves.
 */
export function useSeededBundle(marketNo: string, enabled: boolean): boolean {
  const { data, error, fulfilledTimeStamp } = usePublicRead(
    marketsApi.endpoints.getMarketDetailBundle,
    enabled && marketNo ? marketNo : skipToken,
  );
  const [seededNo, setSeededNo] = useState<string | null>(null);
  const isSeeded = seededNo === marketNo;
  if (!isSeeded && (data || error)) setSeededNo(marketNo);

  // The queries that this very drawing lets go start in its effects, and must find the answers there.
  useLayoutEffect(() => {
    if (data) seedMarketDetailBundleCaches(marketNo, data.data, fulfilledTimeStamp);
  }, [marketNo, data, fulfilledTimeStamp]);

  useEffect(() => {
    if (!enabled || isSeeded) return undefined;
    const timer = setTimeout(() => setSeededNo(marketNo), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [marketNo, enabled, isSeeded]);

  return isSeeded;
}
