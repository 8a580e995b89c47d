/*
 * Searches the answers already in the query cache for one market and maps the first usable one to
 * a display record, without sending a request. The market's own detail is tried first. Failing
 * that, the cached lists and events are taken from newest to oldest, each read by the finder
 * listed for its endpoint, and all finders share one predicate. The store is read at the moment of
 * the call and not subscribed to, so a later answer is seen only by calling again.
 */
import type { EventDetail, EventsPage } from '@/api/events';
import { type ActiveMarketsPage, marketsApi } from '@/api/markets';
import { store } from '@/core/store';
import { mapActiveMarketRow, mapEventMarketSummary, mapMarketDetailPayload } from '@/market/mappers';
import type { DisplayMarket } from '@/market/types';

/**
 * Takes null too, because the single slots of an event may be empty.
 */
type IsWanted = (market: { marketNo?: string; title?: string } | null | undefined) => boolean;
type Found = DisplayMarket | null | undefined;

function findRow({ data }: ActiveMarketsPage, isWanted: IsWanted): Found {
  const row = data.find(isWanted);
  return row && mapActiveMarketRow(row);
}

function findInEvent(event: EventDetail, isWanted: IsWanted): Found {
  const { markets = [], referencedMarkets = [], previewMarkets = [] } = event;
  const slots = [event.primaryMarket, event.featuredMarket, event.gaugeMarket];
  // The first match wins: a market both in `markets` and in a slot is mapped from its entry in
  // `markets`.
  const market = [...markets, ...referencedMarkets, ...previewMarkets, ...slots].find(isWanted);
  return market ? mapEventMarketSummary(market, event) : undefined;
}

function findInEvents({ data }: EventsPage, isWanted: IsWanted): Found {
  for (const event of data) {
    const market = findInEvent(event, isWanted);
    if (market) return market;
  }
  return undefined;
}

/** The answers that cards are made of, by the name of their query. */
const FINDERS = new Map<string | undefined, (data: never, isWanted: IsWanted) => Found>([
  ['listActiveMarkets', findRow],
  ['listActiveMarketsInfinite', findRow],
  ['listBookmarks', findRow],
  ['listEvents', findInEvents],
  ['listEventsInfinite', findInEvents],
  [
    'getEventDetail',
    ({ data }: { data: EventDetail | null }, isWanted) => data && findInEvent(data, isWanted),
  ],
]);

function findCachedDetail(marketNo: string): Found {
  // `select` finds only the entry cached under this very argument, which is why the caller trims
  // the number first. The bundle is consulted when the plain detail is missing or null.
  const { getMarketDetail, getMarketDetailBundle } = marketsApi.endpoints;
  const state = store.getState();
  const detail =
    getMarketDetail.select(marketNo)(state).data?.data ??
    getMarketDetailBundle.select(marketNo)(state).data?.data.detail;
  return detail ? mapMarketDetailPayload(detail) : undefined;
}

/** A market that the app has met before: its own answer knows the most, then whatever card was fetched last. */
export function findCachedMarket(marketNo: string | null | undefined): DisplayMarket | null {
  const key = marketNo?.trim();
  if (!key) return null;
  const detail = findCachedDetail(key);
  if (detail) return detail;

  // A list of bookmarks may hold the numbers alone.
  const isWanted: IsWanted = (market) => market?.marketNo === key && Boolean(market.title);
  // `filter` makes a new array, so sorting leaves the store's state alone. An answer stamped 2000
  // is searched before one stamped 1000, and one without a stamp counts as 0 and comes last.
  const answers = Object.values(store.getState().userApi.queries)
    .filter((query) => query?.data !== undefined && FINDERS.has(query.endpointName))
    .sort((a, b) => (b?.fulfilledTimeStamp ?? 0) - (a?.fulfilledTimeStamp ?? 0));
  for (const answer of answers) {
    // The cast hides the answer's type, so only the endpoint names in `FINDERS` keep each finder
    // with the shape it can read.
    const market = FINDERS.get(answer?.endpointName)?.(answer?.data as never, isWanted);
    if (market) return market;
  }
  return null;
}
