/**
 * The catalog's marks go before every list as long as their channel is there to keep them right. While it is silent,
 * whatever else is heard of a market is younger, and is written over its mark.
 */
import { marketsApi } from '@/api/markets';
import { isRecord, readRecord, readText, type UnknownRecord } from '@/core/read';
import { liveStore, store } from '@/core/store';
import { isMarketShown } from '@/core/store/live';
import { isDisplayableStatus, isTerminalMarketStatus } from '@/market/marketStatus';
import type { CatalogMark } from '@/market/types';

import { realtimeWrites } from './writes';

type MarketNews = Pick<
  CatalogMark,
  'marketNo' | 'status' | 'yesRealtimePrice' | 'noRealtimePrice' | 'buyYesPrice' | 'buyNoPrice'
>;

/** Markets that the channel tells of, or told of last. */
let told = new Set<string>();
/** By the phone's clock, as the times of answers are. */
let lastToldAtMs = 0;
/** Null while the channel tells of its markets, and before it has told of any. */
let silentSinceMs: number | null = null;
/** Markets on the screen that the channel no longer tells of, though it is back. */
let leftOut = new Set<string>();

const heldMarks = () => liveStore.getState().realtime.catalogMarks;

export function overwriteSilentMarks(news: readonly MarketNews[]): void {
  if (silentSinceMs === null) return;
  const marks = heldMarks();
  const changes: Record<string, CatalogMark> = {};
  for (const market of news) {
    const mark = marks[market.marketNo];
    if (mark) changes[market.marketNo] = overwrite(mark, market);
  }
  realtimeWrites.amendCatalogMarks(changes);
}

/** What was traded stays: it can only grow, and cards take the larger figure. */
const overwrite = (mark: CatalogMark, news: MarketNews): CatalogMark => ({
  ...mark,
  // Lists may come out of a cache, and no market goes on after its settlement.
  status: isTerminalMarketStatus(mark.status) ? mark.status : news.status || mark.status,
  yesRealtimePrice: news.yesRealtimePrice ?? mark.yesRealtimePrice,
  noRealtimePrice: news.noRealtimePrice ?? mark.noRealtimePrice,
  buyYesPrice: news.buyYesPrice ?? mark.buyYesPrice,
  buyNoPrice: news.buyNoPrice ?? mark.buyNoPrice,
});

const isMarket = (value: UnknownRecord): value is UnknownRecord & MarketNews =>
  typeof value.marketNo === 'string' && 'yesRealtimePrice' in value;

/** Markets stand alone in an answer, in a list, or inside their event. */
function findMarkets(value: unknown, found: MarketNews[] = []): MarketNews[] {
  if (Array.isArray(value)) value.forEach((item) => findMarkets(item, found));
  else if (isRecord(value)) {
    if (isMarket(value)) found.push(value);
    else Object.values(value).forEach((inner) => findMarkets(inner, found));
  }
  return found;
}

/** Ids of the requests whose answers have been read since the channel fell silent. */
const readRequests = new Set<string>();

function readNewAnswers() {
  if (silentSinceMs === null) return;
  const since = silentSinceMs;
  const answers = Object.values(store.getState().userApi.queries).flatMap((query) => {
    if (query?.status !== 'fulfilled' || readRequests.has(query.requestId)) return [];
    readRequests.add(query.requestId);
    const { startedTimeStamp: askedAtMs, data } = query;
    // What was asked for earlier may be as old as the question.
    return askedAtMs > since ? [{ askedAtMs, data }] : [];
  });
  answers.sort((a, b) => a.askedAtMs - b.askedAtMs);
  answers.forEach(({ data }) => overwriteSilentMarks(findMarkets(data)));
}
store.subscribe(readNewAnswers);

export function onCatalogTold(marks: readonly CatalogMark[]): void {
  lastToldAtMs = Date.now();
  for (const { marketNo } of marks) told.add(marketNo);
}

export function onCatalogSilent(): void {
  if (told.size === 0) return;
  silentSinceMs ??= lastToldAtMs;
  readNewAnswers(); // the line may have been dead for a minute before anybody noticed
}

/** `cards` are all markets that the channel tells of from now on. */
export function onCatalogBegins(cards: UnknownRecord): void {
  const named = new Set(Object.values(cards).map((card) => readText(readRecord(card).marketNo)));
  const marks = heldMarks();
  const isUnknown = (no: string) => !named.has(no) && isDisplayableStatus(marks[no]?.status);
  leftOut = new Set([...leftOut, ...told].filter((no) => isUnknown(no) && isMarketShown(no)));
  told = named;
  silentSinceMs = null;
  readRequests.clear();
  // Nobody keeps these right, and they would win over every list to come.
  const forgotten = Object.keys(marks).filter(isUnknown);
  realtimeWrites.amendCatalogMarks(Object.fromEntries(forgotten.map((no) => [no, null])));
  if (leftOut.size > 0) void askForLeftOut();
}

/** Nearly all of them have ended while the line was cut. */
async function askForLeftOut() {
  const asked = [...leftOut];
  const query = { marketNos: asked.join(), limit: asked.length };
  const { data } = await store.dispatch(
    marketsApi.endpoints.listActiveMarkets.initiate(query, { subscribe: false, forceRefetch: true }),
  );
  if (!data || data.data.length < data.total) return; // they are asked for when the channel begins the next time
  const active = new Set(data.data.map(({ marketNo }) => marketNo));
  const ended = asked.filter((no) => !active.has(no) && !told.has(no));
  realtimeWrites.amendCatalogMarks(Object.fromEntries(ended.map((no) => [no, endedMark(no, 'closed')])));
  asked.forEach((no) => leftOut.delete(no));
}

/** Any later mark of the channel replaces it. */
export const endedMark = (marketNo: string, status: string | undefined): CatalogMark => ({
  v: 1,
  seq: 0,
  ts: 0,
  ...heldMarks()[marketNo],
  marketNo,
  status,
});
