/** Markets: the lists of what can be traded, and one market's detail, book, trades and past prices. */
import {
  isRecord,
  pick,
  readAmount,
  readAmountOrNull,
  readFlag,
  readList,
  readOneOf,
  readRecord,
  readText,
  readTextOrNull,
  readTexts,
  type UnknownRecord,
} from '@/core/read';
import { TAG, tagId, userApi } from '@/core/requestCache';
import { userApi as client } from '@/core/userApiClient';
import type {
  ActiveMarketRow,
  EventMarketSummary,
  MarketDetailPayload,
  MarketTradeRow,
  PriceHistoryPoint,
  RetailBook,
} from '@/market/types';

import { qraftInvokeArgs, qraftQueryFn, qraftReadFn } from './adapters';
import { PRICE_HISTORY_STALE_MS } from './liveModes';
import { tellingMarkets } from './marketNews';
import { coerceOutcomeRow, coerceRetailBook, readServerAmount } from './marketRecords';
import { answerEveryPage, heldList, pagedList, readEveryRow } from './paging';
import { createPendingChanges } from './pendingChanges';

/** What a market is called and costs, wherever it stands. */
const coerceMarketFields = (row: UnknownRecord) => ({
  marketNo: readText(pick(row, 'marketNo', 'market_no')),
  title: readText(row.title),
  status: readText(row.status),
  marketType: readText(row.marketType),
  imageUrl: readTextOrNull(row.imageUrl),
  yesRealtimePrice: readServerAmount(row.yesRealtimePrice),
  noRealtimePrice: readServerAmount(row.noRealtimePrice),
  buyYesPrice: readServerAmount(pick(row, 'buyYesPrice', 'buy_yes_price')),
  buyNoPrice: readServerAmount(pick(row, 'buyNoPrice', 'buy_no_price')),
  closesAt: readTextOrNull(row.closesAt),
  tradeVolume: readServerAmount(row.tradeVolume),
  tradeCount: readAmountOrNull(row.tradeCount),
  categorySlug: readTextOrNull(row.categorySlug),
  groupKey: readTextOrNull(row.groupKey),
  groupTitle: readTextOrNull(row.groupTitle),
});

/** A market in a list also brings its two sides. */
export function coerceEventMarketSummary(value: unknown): EventMarketSummary {
  // A value that is no record reads as an empty one, so the result is a summary with an empty
  // `marketNo` rather than null or an error.
  const row = readRecord(value);
  return {
    ...coerceMarketFields(row),
    yesOutcomeLabel: readTextOrNull(row.yesOutcomeLabel),
    noOutcomeLabel: readTextOrNull(row.noOutcomeLabel),
    yesImageUrl: readTextOrNull(row.yesImageUrl),
    noImageUrl: readTextOrNull(row.noImageUrl),
    updatedAt: readTextOrNull(row.updatedAt),
    tagSlugs: readTexts(row.tagSlugs),
    pinPriority: readAmountOrNull(row.pinPriority),
  };
}

/** What a market that stands alone tells of its event. */
const coerceEventFields = (row: UnknownRecord) => ({
  eventNo: readText(row.eventNo),
  eventType: readText(row.eventType),
  eventMetadata: isRecord(row.eventMetadata) ? row.eventMetadata : null,
  opensAt: readTextOrNull(row.opensAt),
  tradeAmount: readServerAmount(row.tradeAmount),
  voidReason: readTextOrNull(row.voidReason),
});

/**
 * Three layers read the same record: the fields of any market, those of a listed one, and those of
 * its event. It never gives null, unlike `coerceMarketDetail`.
 */
export function coerceActiveMarketRow(value: unknown): ActiveMarketRow {
  const row = readRecord(value);
  return {
    ...coerceEventMarketSummary(row),
    ...coerceEventFields(row),
    eventBannerUrl: readTextOrNull(row.eventBannerUrl),
  };
}

/**
 * `total` is the server's count, not the length of `data`, and is 0 when none was sent.
 */
export interface ActiveMarketsPage {
  data: ActiveMarketRow[];
  total: number;
}

export function coerceActiveMarkets(body: unknown): ActiveMarketsPage {
  const { data, total } = readRecord(body);
  return { data: readEveryRow(data, coerceActiveMarketRow), total: readAmount(total) };
}

/**
 * Adds to the market's own data what belongs to the user who asks; a missing bookmark reads as
 * false.
 */
export interface MarketDetail extends MarketDetailPayload {
  isBookmarked: boolean;
}

/**
 * `ok` is true exactly when `data` is not null in the answers that `coerceMarketDetailAnswer`
 * builds. Seeding from a bundle writes this same shape by hand, so a change here has to be made
 * there too.
 */
export interface MarketDetailAnswer {
  ok: boolean;
  data: MarketDetail | null;
  /** The language of its texts. */
  locale?: string | null;
}

/**
 * Null is kept for a value that is no record; an empty record still gives a detail with blank
 * fields. Seeding relies on that null to leave the detail to its own query.
 */
export function coerceMarketDetail(value: unknown): MarketDetail | null {
  if (!isRecord(value)) return null;
  return {
    ...coerceMarketFields(value),
    ...coerceEventFields(value),
    description: readTextOrNull(value.description),
    source: readTextOrNull(value.source),
    outcomes: readList(value.outcomes, coerceOutcomeRow),
    isBookmarked: readFlag(value.isBookmarked),
  };
}

/**
 * `ok` is worked out from the detail that was read, and the body's own `ok` is ignored: `{ ok:
 * true, data: null }` comes out with `ok: false`.
 */
export function coerceMarketDetailAnswer(body: unknown): MarketDetailAnswer {
  const { data, locale } = readRecord(body);
  const detail = coerceMarketDetail(data);
  return { ok: detail !== null, data: detail, locale: readTextOrNull(locale) };
}

/**
 * Follows the rule of the detail's answer: `ok` is false and `data` null when the value was no
 * book. Seeding writes this shape as well.
 */
export interface RetailBookAnswer {
  ok: boolean;
  data: RetailBook | null;
}

export function coerceRetailBookAnswer(body: unknown): RetailBookAnswer {
  const { data } = readRecord(body);
  const book = coerceRetailBook(data);
  return { ok: book !== null, data: book };
}

/**
 * `ok` tells a market without trades from an answer without a list, as `data` is empty in both
 * cases. `limit` and `offset` are those that the answer states, not those of the request.
 */
export interface MarketTradesPage {
  ok: boolean;
  data: MarketTradeRow[];
  total: number;
  limit: number;
  offset: number;
}

/**
 * Price, shares and amount are held as text, so '4.50' keeps its last zero; whoever calculates
 * with them has to convert them. A `takerSide` other than 'yes' or 'no' becomes null.
 */
const coerceMarketTrade = (row: UnknownRecord): MarketTradeRow => ({
  tradeId: readText(row.tradeId),
  marketNo: readText(row.marketNo),
  matchedPrice: readText(row.matchedPrice),
  matchedShares: readText(row.matchedShares),
  totalAmount: readText(row.totalAmount),
  buyUserId: readServerAmount(row.buyUserId),
  sellUserId: readServerAmount(row.sellUserId),
  createdAt: readText(row.createdAt),
  takerSide: readOneOf(row.takerSide, ['yes', 'no'] as const, null),
  kind: readTextOrNull(row.kind),
});

/**
 * `{ data: [] }` is ok and has no trades, while `{}` gives the same empty list with `ok: false`.
 * Seeding passes over the second kind, so the trades are then asked for by their own query.
 */
export function coerceMarketTrades(body: unknown): MarketTradesPage {
  const { data, total, limit, offset } = readRecord(body);
  return {
    ok: Array.isArray(data),
    data: readEveryRow(data, coerceMarketTrade),
    total: readAmount(total),
    limit: readAmount(limit),
    offset: readAmount(offset),
  };
}

/** All that the market screen needs at first, in one answer. */
export interface MarketDetailBundle {
  /**
   * Each part can be absent without the others. Detail and book are then null, but `trades` is
   * always an object and says so by its `ok`.
   */
  data: { detail: MarketDetail | null; retailBook: RetailBook | null; trades: MarketTradesPage };
}

/**
 * Each part goes through the reader that its own query uses, so seeded and fetched entries look
 * alike. Detail and book stand bare in the bundle, whereas `trades` is a whole page with a `data`
 * list of its own. An empty body gives two nulls and trades that are not ok, from which seeding
 * writes no entry.
 */
export function coerceMarketDetailBundle(body: unknown): MarketDetailBundle {
  const { detail, retailBook, trades } = readRecord(readRecord(body).data);
  return {
    data: {
      detail: coerceMarketDetail(detail),
      retailBook: coerceRetailBook(retailBook),
      trades: coerceMarketTrades(trades),
    },
  };
}

/** Points of both sides; one without a time has no place in a chart. */
export function coercePriceHistory(body: unknown): { data: PriceHistoryPoint[] } {
  return {
    data: readList(readRecord(body).data, (point) => {
      const tsUnix = readAmountOrNull(point.tsUnix);
      // Compares with null, so a time of 0 would stay. `readList` leaves out the point for which
      // it gets null.
      if (tsUnix === null) return null;
      // A point without an id takes its time as one: `tsUnix` 1700000000 gives '1700000000'.
      return {
        id: readText(point.id) || String(tsUnix),
        marketNo: readText(point.marketNo),
        outcomeId: readText(point.outcomeId),
        tsUnix,
        timeLabel: readTextOrNull(point.timeLabel),
        chance: readServerAmount(point.chance),
        price: readServerAmount(point.price),
        ctxInt1: readAmountOrNull(point.ctxInt1),
        ctxInt2: readAmountOrNull(point.ctxInt2),
        createdAt: readTextOrNull(point.createdAt),
      };
    }),
  };
}

export interface YesPriceHistory {
  marketNo: string;
  /** Time in epoch seconds, and the YES chance in percent. */
  points: { t: number; v: number }[];
}

/**
 * This answer has `marketNo` and `points` at the top of its body, not inside `data` as the other
 * history does.
 */
export function coerceYesPriceHistory(body: unknown): YesPriceHistory {
  const { marketNo, points } = readRecord(body);
  return {
    marketNo: readText(marketNo),
    points: readList(points, (point) => {
      const t = readAmountOrNull(point.t);
      const v = readAmountOrNull(point.v);
      // A point needs both numbers. A chance of 0 is a value like any other and stays in the
      // chart.
      return t === null || v === null ? null : { t, v };
    }),
  };
}

/**
 * Serves both as the request's query and as the argument of the list endpoints, so a field added
 * here also splits the cache of `listActiveMarkets` into more entries.
 */
export interface ActiveMarketsQuery {
  search?: string;
  eventType?: string;
  eventNo?: string;
  tag?: string;
  sort?: string;
  surface?: string;
  categorySlug?: string;
  metadataType?: string;
  /** A record of facet names and values, as JSON. */
  facets?: string;
  /** Joined by commas. */
  marketNos?: string;
  limit?: number;
  offset?: number;
}

/**
 * The number goes into the path and `query` behind it. Both make up the cache key: the same market
 * with limits of 2 and 10 has two entries.
 */
interface OfMarketQuery {
  marketNo: string;
  query?: { limit?: number; offset?: number };
}

const ofMarket = (marketNo: string, query?: OfMarketQuery['query']) =>
  qraftInvokeArgs({ path: { marketNo }, query });

/**
 * `tellingMarkets` gives a pair, the call and the reader, which is spread into the first two
 * arguments. It has to be made anew for each request: the time of asking lives inside the pair,
 * and two requests sharing one would overwrite each other's. The listener hears of the markets
 * while the answer is being read, before it reaches the cache.
 */
const readActiveMarkets = (query: ActiveMarketsQuery) =>
  qraftReadFn(
    ...tellingMarkets(
      () => client().v1.marketsControllerListActive(qraftInvokeArgs({ query })),
      coerceActiveMarkets,
      ({ data }) => data,
    ),
  );

/** A chart of an hour ago would pass for the present price. */
const isOldHistory = ({ endpointState }: { endpointState?: { fulfilledTimeStamp?: number } }) =>
  Date.now() - (endpointState?.fulfilledTimeStamp ?? 0) > PRICE_HISTORY_STALE_MS;

/**
 * Kept by market number and tied by this text to the endpoint `getMarketDetail`, whose requests go
 * through its `read`. Renaming the endpoint means changing the text too.
 */
export const marketDetailChanges = createPendingChanges<string, MarketDetailAnswer>('getMarketDetail');

/**
 * Adds these endpoints to the shared `userApi`, so their entries lie in one cache with those of
 * other modules, and tags invalidated elsewhere reach them. A query calls the client, and a reader
 * shapes the body before it is stored. The bundle provides no tags: invalidating a market
 * refetches its parts, never the bundle, whose contents the screen gets through seeding.
 */
export const marketsApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getMarketDetailBundle: build.query({
      // Once: when it fails, its parts are asked for one by one, and those requests are repeated.
      queryFn: (marketNo: string) =>
        qraftQueryFn(
          ...tellingMarkets(
            () => client().v1.marketsControllerDetailBundle(ofMarket(marketNo)),
            coerceMarketDetailBundle,
            ({ data }) => (data.detail ? [data.detail] : []),
          ),
        ),
      keepUnusedDataFor: 30,
    }),
    getMarketDetail: build.query<MarketDetailAnswer, string>({
      // The telling happens inside the innermost read, so listeners hear what the server sent,
      // whatever `marketDetailChanges.read` does with the answer afterwards. An answer without a
      // detail tells of no markets.
      queryFn: (marketNo, api) =>
        marketDetailChanges.read(api, marketNo, () =>
          qraftReadFn(
            ...tellingMarkets(
              () => client().v1.marketsControllerDetail(ofMarket(marketNo)),
              coerceMarketDetailAnswer,
              ({ data }) => (data ? [data] : []),
            ),
          ),
        ),
      // The tag is made from the argument, not from the answer, so a request that failed carries
      // it too and is repeated when the tag is invalidated.
      providesTags: (_answer, _error, marketNo) => [{ type: TAG.MarketDetail, id: tagId(marketNo) }],
    }),
    getRetailOrderbook: build.query<RetailBookAnswer, string>({
      // Does not go through `tellingMarkets`, as a book holds none of the market fields that the
      // listener is told.
      queryFn: (marketNo) =>
        qraftReadFn(
          () => client().v1.marketsControllerOrderbookRetail(ofMarket(marketNo)),
          coerceRetailBookAnswer,
        ),
      providesTags: (_answer, _error, marketNo) => [{ type: TAG.RetailBook, id: tagId(marketNo) }],
    }),
    getMarketTrades: build.query<MarketTradesPage, OfMarketQuery>({
      // The screen finds the seeded trades only with the argument that `recentTradesOf` builds, a
      // limit of 10 and an offset of 0. Any other pair is an entry of its own and sends a request.
      queryFn: ({ marketNo, query }) =>
        qraftReadFn(
          () => client().v1.marketsControllerMarketTrades(ofMarket(marketNo, query)),
          coerceMarketTrades,
        ),
      // Names only the market, so one invalidation reaches its trades at whatever limit and offset
      // they were read.
      providesTags: (_page, _error, { marketNo }) => [{ type: TAG.MarketTrades, id: tagId(marketNo) }],
    }),
    getMarketPriceHistory: build.query<{ data: PriceHistoryPoint[] }, OfMarketQuery>({
      // `isOldHistory` is consulted when someone starts the query, not by a timer, so a chart that
      // stays open is not refreshed by it. At 55 seconds the held points still serve; at 65 they
      // are read again. An entry that was never filled counts its age from 0 and is therefore old.
      queryFn: ({ marketNo, query }) =>
        qraftReadFn(
          () => client().v1.marketsControllerPriceHistory(ofMarket(marketNo, query)),
          coercePriceHistory,
        ),
      forceRefetch: isOldHistory,
      providesTags: (_history, _error, { marketNo }) => [
        { type: TAG.MarketPriceHistory, id: tagId(marketNo) },
      ],
    }),
    getMarketYesPriceHistory: build.query<YesPriceHistory, OfMarketQuery>({
      queryFn: ({ marketNo, query }) =>
        qraftReadFn(
          () => client().v1.marketsControllerYesPriceHistory(ofMarket(marketNo, query)),
          coerceYesPriceHistory,
        ),
      forceRefetch: isOldHistory,
      // The same tag as that of the full history, so both charts of a market are refreshed
      // together.
      providesTags: (_history, _error, { marketNo }) => [
        { type: TAG.MarketPriceHistory, id: tagId(marketNo) },
      ],
    }),
    listActiveMarkets: build.query({
      queryFn: readActiveMarkets,
      providesTags: [{ type: TAG.ActiveMarkets, id: 'LIST' }],
    }),
    /** Grows by a larger limit, or by a further offset. */
    listActiveMarketsInfinite: build.query({
      ...pagedList(
        'data',
        readActiveMarkets,
        ['offset', 'limit'],
        heldList,
        ({ marketNo }) => marketNo ?? '',
      ),
      providesTags: [{ type: TAG.ActiveMarkets, id: 'LIST' }],
      keepUnusedDataFor: 0,
    }),
  }),
});

// Has to stand after `injectEndpoints`, because it takes the finished endpoint.
answerEveryPage(marketsApi.endpoints.listActiveMarketsInfinite);

/**
 * The toolkit derives these names from the endpoints, so renaming an endpoint renames its hook.
 */
export const {
  useGetMarketDetailBundleQuery,
  useGetMarketDetailQuery,
  useGetRetailOrderbookQuery,
  useGetMarketTradesQuery,
  useGetMarketPriceHistoryQuery,
  useGetMarketYesPriceHistoryQuery,
  useListActiveMarketsQuery,
  useListActiveMarketsInfiniteQuery,
} = marketsApi;
