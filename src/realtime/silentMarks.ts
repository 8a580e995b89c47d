/**
 * The catalog's marks go before every list as long as their channel is there to keep them right. While it is silent,
 * whatever else is heard of a market is younger, and is written over its mark.
 */
import { type MarketNews, onMarketsRead, type ReadMarkets } from '@/api/marketNews';
import { marketsApi } from '@/api/markets';
import { readRecord, readText, type UnknownRecord } from '@/core/read';
import { liveStore, store } from '@/core/store';
import { isMarketShown } from '@/core/store/live';
import { isDisplayableStatus, isTerminalMarketStatus } from '@/market/marketStatus';
import type { CatalogMark } from '@/market/types';

import { realtimeWrites } from './writes';

/** A line may have been dead for so long before anybody notices. */
const NOTICED_LATE_MS = 300_000;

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
    const mark = marks[market.marketNo ?? ''];
    if (mark) changes[mark.marketNo] = overwrite(mark, market);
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

/** What was read in the last minutes, for the case that the channel is silent already. */
let lately: readonly ReadMarkets[] = [];

function readSince(sinceMs: number, { askedAtMs, markets }: ReadMarkets) {
  // What was asked for earlier may be as old as the question.
  if (askedAtMs > sinceMs) overwriteSilentMarks(markets);
}

onMarketsRead((read) => {
  lately = [...lately.filter(({ askedAtMs }) => read.askedAtMs - askedAtMs < NOTICED_LATE_MS), read];
  if (silentSinceMs !== null) readSince(silentSinceMs, read);
});

export function onCatalogTold(marks: readonly CatalogMark[]): void {
  lastToldAtMs = Date.now();
  for (const { marketNo } of marks) told.add(marketNo);
}

export function onCatalogSilent(): void {
  if (told.size === 0 || silentSinceMs !== null) return;
  const sinceMs = lastToldAtMs;
  silentSinceMs = sinceMs;
  const inOrder = [...lately].sort((a, b) => a.askedAtMs - b.askedAtMs);
  inOrder.forEach((read) => readSince(sinceMs, read));
}

/** `cards` are all markets that the channel tells of from now on. */
export function onCatalogBegins(cards: UnknownRecord): void {
  const named = new Set(Object.values(cards).map((card) => readText(readRecord(card).marketNo)));
  const marks = heldMarks();
  const isUnknown = (no: string) => !named.has(no) && isDisplayableStatus(marks[no]?.status);
  leftOut = new Set([...leftOut, ...told].filter((no) => isUnknown(no) && isMarketShown(no)));
  told = named;
  silentSinceMs = null;
  lately = [];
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
