/** Events, each with its markets: the lists that the feeds grow, one event's detail, and its live figures. */
import {
  isRecord,
  readAmount,
  readAmountOrNull,
  readFlag,
  readList,
  readNumberOrNull,
  readOneOf,
  readOptionalText,
  readRecord,
  readText,
  readTextOrNull,
  readTexts,
  type UnknownRecord,
} from '@/core/read';
import { TAG, tagId, userApi, type QueryTag } from '@/core/requestCache';
import { userApi as client } from '@/core/userApiClient';
import type { EventMarketSummary, EventMetadata, EventRow } from '@/market/types';

import { qraftInvokeArgs, qraftReadFn } from './adapters';
import { YOUTUBE_CHANNEL_EVENTS_TAG } from './invalidation';
import { type MarketNews, tellingMarkets } from './marketNews';
import { readServerAmount } from './marketRecords';
import { coerceEventMarketSummary } from './markets';
import { answerEveryPage, pagedList, readEveryRow } from './paging';

/** An event with what only some sports have; the sport's own readers make sense of the records. */
export interface SportEventRow extends EventRow {
  /**
   * These three are null when the server sent something other than a record, so readers check for
   * null and not for an empty record.
   */
  footballFuture: UnknownRecord | null;
  cricketScore: UnknownRecord | null;
  cricketTeamColors: UnknownRecord | null;
}

export interface EventDetail extends SportEventRow {
  /** Missing, not empty, when the markets are to be read page by page. */
  markets?: EventMarketSummary[];
}

const recordOrNull = (value: unknown) => (isRecord(value) ? value : null);

/**
 * Keeps "no list was sent" apart from "an empty list was sent": the first gives undefined, the
 * second an empty array. Previews turn undefined into an empty array; referenced markets and the
 * markets of a detail keep it.
 */
const coerceMarkets = (value: unknown) =>
  Array.isArray(value) ? readList(value, coerceEventMarketSummary) : undefined;

/**
 * Tested for a record before the market coercer is called, so an event that fills no such slot has
 * null there and not a market made of nothing.
 */
const coerceSlot = (value: unknown) => (isRecord(value) ? coerceEventMarketSummary(value) : null);

/**
 * Each field is read by itself, so one that is malformed falls back without costing the row. There
 * is no way to refuse a row here: an entry without a number still comes back as a row, and callers
 * who need the number have to check it.
 */
export function coerceEventRow(value: unknown): SportEventRow {
  const row = readRecord(value);
  return {
    eventNo: readText(row.eventNo),
    title: readText(row.title),
    status: readText(row.status),
    eventType: readText(row.eventType),
    topicId: readOptionalText(row.topicId),
    metadata: recordOrNull(row.metadata),
    football: recordOrNull(row.football),
    footballFuture: recordOrNull(row.footballFuture),
    cricketScore: recordOrNull(row.cricketScore),
    cricketTeamColors: recordOrNull(row.cricketTeamColors),
    bannerUrl: readTextOrNull(row.bannerUrl),
    homeCardStyle: readOneOf(row.homeCardStyle, ['event', 'gauge'] as const, 'auto'),
    marketCount: readAmountOrNull(row.marketCount) ?? undefined,
    tradeCount: readAmount(row.tradeCount),
    tradeVolume: readServerAmount(row.tradeVolume),
    tradeAmount: readServerAmount(row.tradeAmount),
    hotTagSlugs: readTexts(row.hotTagSlugs),
    primaryMarket: coerceSlot(row.primaryMarket),
    featuredMarket: coerceSlot(row.featuredMarket),
    gaugeMarket: coerceSlot(row.gaugeMarket),
    previewMarkets: coerceMarkets(row.previewMarkets) ?? [],
    referencedMarkets: coerceMarkets(row.referencedMarkets),
    primaryMarketNo: readTextOrNull(row.primaryMarketNo),
    featuredMarketNo: readTextOrNull(row.featuredMarketNo),
    gaugeMarketNo: readTextOrNull(row.gaugeMarketNo),
    previewMarketNos: readTexts(row.previewMarketNos),
    featured: readFlag(row.featured),
    externalFixtureId: readTextOrNull(row.externalFixtureId),
    startsAt: readTextOrNull(row.startsAt),
    endsAt: readTextOrNull(row.endsAt),
    settledAt: readTextOrNull(row.settledAt),
    createdAt: readTextOrNull(row.createdAt),
    updatedAt: readTextOrNull(row.updatedAt),
    pinPriority: readAmountOrNull(row.pinPriority),
  };
}

export interface EventsPage {
  data: SportEventRow[];
  total: number;
}

/**
 * The total is the server's own figure, not the length of the data, which may be a single page of
 * a longer list.
 */
export function coerceEvents(body: unknown): EventsPage {
  const { data, total } = readRecord(body);
  return { data: readEveryRow(data, coerceEventRow), total: readAmount(total) };
}

/**
 * An answer without an event is a successful read of null, not an error. The markets are read from
 * the same record as the row and added to it; they stay undefined when the server sent no list.
 */
export function coerceEventDetail(body: unknown): { data: EventDetail | null } {
  const { data } = readRecord(body);
  return { data: isRecord(data) ? { ...coerceEventRow(data), markets: coerceMarkets(data.markets) } : null };
}

/** The counted value that a market is about: the views of a video, the subscribers of a channel. */
export function coerceEventLiveStats(body: unknown): { data: { value: number | null } } {
  // Both levels are read as records, so an answer without data ends in a null value like one whose
  // value is no number.
  return { data: { value: readNumberOrNull(readRecord(readRecord(body).data).value) } };
}

export function coerceEventLiveStatsHistory(body: unknown): { data: { value: number }[] } {
  return {
    data: readList(readRecord(body).data, (point) => {
      // A point without a number is left out instead of counting as 0, which would look like a
      // real figure. Three points with 5, nothing and 7 give two: 5 and 7.
      const value = readNumberOrNull(point.value);
      return value === null ? null : { value };
    }),
  };
}

export interface EventMetadataEntry {
  eventNo: string;
  metadata: EventMetadata;
}

/**
 * An entry without metadata stays in the list with whatever the record reader makes of nothing,
 * since the callback has no case that drops one.
 */
export function coerceEventMetadata(body: unknown): { data: EventMetadataEntry[] } {
  return {
    data: readList(readRecord(body).data, ({ eventNo, metadata }) => ({
      eventNo: readText(eventNo),
      metadata: readRecord(metadata),
    })),
  };
}

/** Sport feeds add filters of their own, each a field. */
export interface EventsQuery extends Record<string, string | number | boolean | undefined> {
  surface?: string;
  eventType?: string;
  tag?: string;
  sort?: string;
  youtubeChannel?: string;
  fields?: string;
  limit?: number;
  offset?: number;
}

/**
 * Shared by both list queries, so making this one tag stale reaches the plain lists and the
 * growing ones together.
 */
const EVENTS_TAG: QueryTag = { type: TAG.Events, id: 'LIST' };

/** The same market may stand in several of these. */
const marketsOfEvent = (event: EventDetail): MarketNews[] =>
  [
    event.primaryMarket,
    event.featuredMarket,
    event.gaugeMarket,
    ...(event.previewMarkets ?? []),
    ...(event.referencedMarkets ?? []),
    ...(event.markets ?? []),
  ].filter((market) => market !== null && market !== undefined);

/**
 * The read behind both list queries. What tellingMarkets returns is spread into the arguments of
 * qraftReadFn; its last function picks the markets out of all rows of the page, so markets that
 * arrive inside events are told of as well.
 */
const readEvents = (query: EventsQuery) =>
  qraftReadFn(
    ...tellingMarkets(
      () => client().v1.eventsControllerList(qraftInvokeArgs({ query })),
      coerceEvents,
      ({ data }) => data.flatMap(marketsOfEvent),
    ),
  );

/**
 * The client is asked for inside each request, not once when the endpoints are set up, so a
 * request goes out with the client of that moment.
 */
export const eventsApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    listEvents: build.query({ queryFn: readEvents, providesTags: [EVENTS_TAG] }),
    /** Grows by a larger limit, or by a further offset. */
    listEventsInfinite: build.query<EventsPage, EventsQuery>({
      ...pagedList('data', readEvents, ['offset', 'limit']),
      // A channel's list carries a second tag because placing an order makes that tag stale and
      // not the general one. The channel's page is then read again after an order while the other
      // feeds are left alone; whatever makes the general tag stale still reaches both.
      providesTags: (_page, _error, { youtubeChannel }) =>
        youtubeChannel ? [EVENTS_TAG, YOUTUBE_CHANNEL_EVENTS_TAG] : [EVENTS_TAG],
      keepUnusedDataFor: 0,
    }),
    getEventDetail: build.query<{ data: EventDetail | null }, string>({
      // The event number is the cache key. The markets told of come from the coerced detail, and
      // there are none when the event is null.
      queryFn: (eventNo) =>
        qraftReadFn(
          ...tellingMarkets(
            () => client().v1.eventsControllerDetail(qraftInvokeArgs({ path: { eventNo } })),
            coerceEventDetail,
            ({ data }) => (data ? marketsOfEvent(data) : []),
          ),
        ),
      // Tagged by number, so one event can go stale without the details of the others being read
      // again.
      providesTags: (_detail, _error, eventNo) => [{ type: TAG.EventDetail, id: tagId(eventNo) }],
    }),
    getEventLiveStats: build.query<ReturnType<typeof coerceEventLiveStats>, string>({
      queryFn: (eventNo) =>
        qraftReadFn(
          () => client().v1.eventsControllerLiveStats(qraftInvokeArgs({ path: { eventNo } })),
          coerceEventLiveStats,
        ),
      providesTags: (_stats, _error, eventNo) => [{ type: TAG.EventLiveStats, id: tagId(eventNo) }],
    }),
    getEventLiveStatsHistory: build.query<ReturnType<typeof coerceEventLiveStatsHistory>, string>({
      queryFn: (eventNo) =>
        qraftReadFn(
          () => client().v1.eventsControllerLiveStatsHistory(qraftInvokeArgs({ path: { eventNo } })),
          coerceEventLiveStatsHistory,
        ),
      // Same type as the live figure but an id of its own: for event 42 the text is "42:history",
      // not "42". Making the figure stale by its id therefore leaves the longer history in the
      // cache, while the type without an id reaches both.
      providesTags: (_history, _error, eventNo) => [
        { type: TAG.EventLiveStats, id: tagId(`${eventNo}:history`) },
      ],
    }),
    getEventMetadata: build.query<{ data: EventMetadataEntry[] }, string>({
      // Asked by event type, not by number: one answer holds the metadata of many events, and each
      // entry names the event that it belongs to.
      queryFn: (eventType) =>
        qraftReadFn(
          () => client().v1.eventsControllerGetMetadataByType(qraftInvokeArgs({ path: { eventType } })),
          coerceEventMetadata,
        ),
      providesTags: (_entries, _error, eventType) => [{ type: TAG.EventMetadata, id: tagId(eventType) }],
    }),
  }),
});

// Has to come after the endpoints are injected, because it takes the finished endpoint object.
answerEveryPage(eventsApi.endpoints.listEventsInfinite);

export const {
  useListEventsQuery,
  useListEventsInfiniteQuery,
  useGetEventDetailQuery,
  useGetEventLiveStatsQuery,
  useGetEventLiveStatsHistoryQuery,
  useGetEventMetadataQuery,
} = eventsApi;
