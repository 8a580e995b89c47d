/*
 * Joins two sources: the metadata of events, which tells the time frames, and the paged list of
 * bitcoin markets, narrowed by the selected one. Metadata comes first, since a time frame is asked
 * for only once the metadata has it. Counts are gathered over successive answers, because each
 * answer tells only of its own filter.
 */
import { useMemo, useState } from 'react';

import { useActiveMarketsInfinite } from '@/features/feed/useActiveMarketsInfinite';
import { useEventMetadata } from '@/features/feed/useEventMetadata';
import type { DisplayMarket } from '@/market/types';

import {
  BITCOIN_FILTER_ALL,
  bitcoinTypesByEvent,
  buildBitcoinMetadataTypes,
  countBitcoinMarkets,
} from './bitcoinFilters';
import { useMarketsEnded } from './useMarketsEnded';

const NO_MARKETS: DisplayMarket[] = [];
const NO_COUNTS: Record<string, number> = {};

/** The bitcoin markets of one time frame or of all. The time frame is told by a market's event, and not by itself. */
export function useBitcoinTopicMarkets(enabled: boolean, active = true, tag?: string) {
  const isOn = enabled && active;
  const metadata = useEventMetadata('crypto', isOn);
  const metadataTypes = useMemo(() => buildBitcoinMetadataTypes(metadata.data), [metadata.data]);
  const metadataTypeByEventNo = useMemo(() => bitcoinTypesByEvent(metadata.data), [metadata.data]);

  const [selectedFilter, setSelectedFilter] = useState(BITCOIN_FILTER_ALL.type);
  const isAll = selectedFilter === BITCOIN_FILTER_ALL.type;
  // Turning "enabled" off resets the filter, while "active" merely pauses the requests and keeps
  // it. Setting state during render makes React render again at once, and the test for isAll ends
  // that after one round.
  if (!enabled && !isAll) setSelectedFilter(BITCOIN_FILTER_ALL.type);

  const isListed = isAll || metadataTypes.has(selectedFilter);
  const runs = isOn && isListed;
  const list = useActiveMarketsInfinite({
    eventType: 'bitcoin',
    metadataType: isAll || !isListed ? undefined : selectedFilter,
    tag,
    enabled: runs,
  });
  // For a time frame without events the request is off and its filter undefined, so whatever the
  // list holds then must not pass for that time frame's markets.
  const markets = isListed ? list.markets : NO_MARKETS;

  const [marketCounts, setMarketCounts] = useState(NO_COUNTS);
  // An answer with neither markets nor a total changes no counts.
  const isCounted = runs && !list.loading && !list.error && (markets.length > 0 || list.total > 0);
  const counts = isCounted
    ? countBitcoinMarkets(markets, list.total, metadataTypeByEventNo, selectedFilter)
    : NO_COUNTS;
  // Merges the new counts over the old: after { all: 12, hourly: 1 }, choosing hourly with a total
  // of 5 gives { all: 12, hourly: 5 }. The comparison is what stops the rendering, as equal counts
  // set no state.
  if (Object.entries(counts).some(([type, count]) => marketCounts[type] !== count))
    setMarketCounts({ ...marketCounts, ...counts });

  /** The user asked anew, and sees it; what the page asks for by itself leaves the markets where they are. */
  const [isAskedFor, setIsAskedFor] = useState(false);
  const refetchList = async () => {
    if (runs) await list.refetch();
  };
  // An ended market may change both sources, so both are asked again, without isAskedFor and so
  // without a loading state for metadata that is already there.
  useMarketsEnded(markets, runs, () => {
    void metadata.refetch();
    void refetchList();
  });

  const awaitsMetadata = metadata.loading && (isAskedFor || metadata.data.length === 0);
  return {
    metadataTypes,
    metadataTypeByEventNo,
    selectedFilter,
    setSelectedFilter,
    markets,
    marketCounts,
    hasNextPage: runs && list.hasNextPage,
    isFetching: list.isFetching,
    isFetchingNextPage: runs && list.isFetchingNextPage,
    loadMore: list.loadMore,
    loading: isOn && (awaitsMetadata || (runs && list.loading)),
    error: metadata.error ?? (runs ? list.error : null),
    // The flag falls when the list has answered; the metadata is asked for alongside and not
    // waited for.
    refetch: async () => {
      setIsAskedFor(true);
      void metadata.refetch();
      await refetchList();
      setIsAskedFor(false);
    },
  };
}
