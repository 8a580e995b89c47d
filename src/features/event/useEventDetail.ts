/*
 * Joins three reads into one event for its screen: the event itself, its active markets in pages,
 * and the labels that editors set on the CMS home screen. The pages are asked for without waiting
 * to learn whether the event brings its own markets; if it does, those win, and the pages count
 * neither in the data nor in the errors. Each answer about the event decides how soon the next is
 * due, and polling rests while the screen is not focused.
 */
import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo, useState } from 'react';

import { catalogApi } from '@/api/catalog';
import { cmsApi } from '@/api/cms';
import { type EventDetail, eventsApi } from '@/api/events';
import { marketsApi } from '@/api/markets';
import { useListPages } from '@/api/useListPages';
import { usePublicRead } from '@/api/useSignedInRead';
import { MOBILE_HOME_SCREEN_KEY } from '@/core/cmsContent';
import { endQuiet } from '@/core/quietRequests';
import { useAppDispatch } from '@/core/store';
import { useFootballLiveConnected } from '@/core/store/live';
import { useRefetchOnReturn } from '@/features/feed/useRefetchOnReturn';
import { useLiveFootballMatch } from '@/features/sports/football/footballChannel';
import { eventFootballFuture } from '@/features/sports/matches/footballFuture';
import { eventFootballMatch } from '@/features/sports/matches/footballMatch';
import { mapActiveMarketRowToEventSummary } from '@/market/mappers';
import {
  isClosedMarketStatus,
  isRetailListedMarketStatus,
  isTerminalMarketStatus,
} from '@/market/marketStatus';
import type { EventMarketSummary } from '@/market/types';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';

import { enrichEventMarketSummariesFromCms, extractCmsMarketSummariesByNo } from './cmsMarkets';
import { eventRefreshMs } from './eventRefresh';

const PAGE_SIZE = 10;
const LOAD_ALL_PAGE_SIZE = 200;
const STALE_S = 30;
/**
 * RTK Query takes this span in seconds, whereas useRefetchOnReturn is handed the same span times
 * 1000.
 */
const FRESH = { refetchOnMountOrArgChange: STALE_S };

/** An event with the markets that users may see, wherever they came from. */
export interface EventData extends EventDetail {
  markets: EventMarketSummary[];
  /** Those that have ended. */
  endedMarkets: EventMarketSummary[];
}

/** One event for its screen: kept up to date while the screen is in front, with its markets page by page if need be. */
export function useEventDetail(eventNo: string | undefined) {
  const focused = useOptionalIsFocused();
  const pushed = useFootballLiveConnected();
  const dispatch = useAppDispatch();

  // The interval follows from the answer of the very query that it drives, so it lives in state.
  // It begins at 0, which means no polling, until an answer has been judged.
  const [refreshMs, setRefreshMs] = useState(0);
  const detail = usePublicRead(eventsApi.endpoints.getEventDetail, eventNo ? eventNo : skipToken, {
    ...FRESH,
    pollingInterval: focused ? refreshMs : 0,
  });
  useRefetchOnReturn(detail, STALE_S * 1000);
  const event = detail.data?.data ?? null;
  const fetchedAt = detail.fulfilledTimeStamp ?? null;
  const nextRefreshMs = useMemo(
    () => eventRefreshMs(event, fetchedAt ?? 0, pushed),
    [event, fetchedAt, pushed],
  );
  // Setting state while rendering makes React render again at once with the new interval. The
  // comparison ends this after one extra pass, as the memo gives the same number for unchanged
  // inputs.
  if (nextRefreshMs !== refreshMs) setRefreshMs(nextRefreshMs);

  const { offset, growth, startOver } = useListPages(eventNo);
  const [limit, setLimit] = useState(PAGE_SIZE);
  const pages = usePublicRead(
    marketsApi.endpoints.listActiveMarketsInfinite,
    eventNo ? { eventNo, limit, offset } : skipToken,
    FRESH,
  );
  const rows = pages.data?.data;
  const rowCount = rows?.length ?? 0;
  const total = pages.data?.total ?? 0;
  // An empty array counts as the event's own markets; only undefined makes the hook rely on the
  // pages.
  const hasOwnMarkets = event?.markets !== undefined;
  // The pages' refetch is wrapped so that coming back does not reload a list that the event
  // doesn't use.
  useRefetchOnReturn({ ...pages, refetch: () => !hasOwnMarkets && pages.refetch() }, STALE_S * 1000);
  // Stays 0 until the event is there, and for an event with its own markets, so that no further
  // page is offered.
  const awaited = event !== null && !hasOwnMarkets ? total : 0;
  const { hasNextPage, fetchNextPage } = growth({ ...pages, total: awaited, held: rowCount });

  const cms = usePublicRead(cmsApi.endpoints.getCmsScreen, eventNo ? MOBILE_HOME_SCREEN_KEY : skipToken);
  const sections = cms.data?.sections;
  const data = useMemo((): EventData | null => {
    if (!event) return null;
    const markets = event.markets ?? rows?.map(mapActiveMarketRowToEventSummary) ?? [];
    // Both lists are filtered from the same full set, so a market that is neither listed nor ended
    // appears in neither of them. Only the listed ones get the editors' labels.
    const listed = markets.filter(({ status }) => isRetailListedMarketStatus(status));
    return {
      ...event,
      markets: enrichEventMarketSummariesFromCms(listed, extractCmsMarketSummariesByNo(sections ?? [])),
      endedMarkets: markets.filter(
        ({ status }) => isTerminalMarketStatus(status) || isClosedMarketStatus(status),
      ),
    };
  }, [event, rows, sections]);

  const fetchedFootball = useMemo(() => event && eventFootballMatch(event), [event]);
  const marketsLoading = event !== null && !hasOwnMarkets && pages.loading;

  const refetch = async () => {
    startOver();
    const { listActiveMarketsInfinite } = marketsApi.endpoints;
    // The limit is kept as it stands, so after loadAll this page may hold up to 200 rows.
    // forceRefetch passes over a cached first page, and subscribe: false leaves it to the hook's
    // own read to keep the entry alive.
    const firstPage = eventNo
      ? dispatch(
          listActiveMarketsInfinite.initiate(
            { eventNo, limit, offset: 0 },
            { subscribe: false, forceRefetch: true },
          ),
        )
      : null;
    endQuiet(); // a list that has failed shows that it is asked for
    // A read that fails does not reject the whole, so whoever waits for the refresh is told when
    // all three are done.
    await Promise.allSettled([detail.refetch(), firstPage, cms.refetch()]);
  };

  return {
    data,
    football: useLiveFootballMatch(fetchedFootball, focused),
    future: useMemo(() => event && eventFootballFuture(event), [event]),
    refreshMs,
    /** Of the newest answer, in epoch milliseconds. */
    fetchedAt,
    detailLoading: detail.loading,
    loading: detail.loading,
    marketsLoading,
    marketsListLoading: marketsLoading,
    heroStatsLoading: marketsLoading,
    hasNextPage,
    marketsTotal: hasOwnMarkets ? (data?.markets.length ?? 0) : total,
    isFetchingMarkets: pages.fetching,
    isFetchingNextPage: pages.fetching && offset > 0,
    loadMore: fetchNextPage,
    // The limit grows only when no page is on its way, since a new limit would change the
    // arguments of the running read. With 20 rows held, the next request is offset 20 with limit
    // 200.
    loadAll: () => {
      if (hasNextPage && !pages.fetching) setLimit(LOAD_ALL_PAGE_SIZE);
      fetchNextPage();
    },
    /** The last page did not come; those before it are there. */
    pageFailed: rowCount > 0 && !hasOwnMarkets && pages.error !== null,
    /** Only of what isn't there: an event that is shown stays, though its next answer fails. */
    error: event ? (hasOwnMarkets || rowCount > 0 ? null : pages.error) : detail.error,
    refetch,
  };
}

/** The server's own categories of an event's markets, for the chips of some sports; null until they are there. */
export function useEventMarketCategories(eventNo: string | undefined, enabled: boolean) {
  const { getEventMarketCategories } = catalogApi.endpoints;
  return usePublicRead(getEventMarketCategories, enabled && eventNo ? eventNo : skipToken).data ?? null;
}
