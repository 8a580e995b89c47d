/**
 * A market's snapshot counts as long as its channel is there to keep it right. While that is silent, whatever is fetched
 * of the market is younger: what an answer tells goes out of the snapshot, and its readers take the answer.
 */
import { recentTradesOf } from '@/api/marketDetailData';
import { marketsApi } from '@/api/markets';
import { liveStore, store } from '@/core/store';
import type { MarketLiveSnapshot } from '@/market/types';

import { realtimeWrites } from './writes';

const { getMarketDetail, getRetailOrderbook, getMarketTrades } = marketsApi.endpoints;

type State = ReturnType<typeof store.getState>;
interface Answer {
  status: string;
  startedTimeStamp?: number;
}
interface Part {
  answer: (marketNo: string) => (state: State) => Answer;
  /** The fields of a snapshot that the answer stands in for, without what they held. */
  without: (held: MarketLiveSnapshot) => Partial<MarketLiveSnapshot>;
}

const NO_ORDERS = { bids: [], asks: [] };

const PARTS: readonly Part[] = [
  {
    answer: getMarketDetail.select,
    without: () => ({ status: undefined, lastPrice: null, tradeTotal: undefined, tradeVolume: undefined }),
  },
  {
    answer: getRetailOrderbook.select,
    without: ({ book: { marketNo, seq, ts, matchEngineSeq } }) => ({
      book: { marketNo, seq, ts, matchEngineSeq, buy: NO_ORDERS, sell: NO_ORDERS, unified: NO_ORDERS },
      quote: null,
      retail: undefined,
      retailDisplay: undefined,
    }),
  },
  {
    answer: (marketNo) => getMarketTrades.select(recentTradesOf(marketNo)),
    without: () => ({ trades: [] }),
  },
];

/** When each market was heard last: by the phone's clock, as the times of answers are. */
const heardAtMs = new Map<string, number>();
/** The parts of their snapshots that nothing younger stands in for yet. */
const silent = new Map<string, readonly Part[]>();

function readNewAnswers() {
  for (const [marketNo, parts] of silent) {
    const held = liveStore.getState().realtime.marketSnapshots[marketNo];
    const isOutdated = ({ answer }: Part) => {
      const { status, startedTimeStamp: askedAtMs = 0 } = answer(marketNo)(store.getState());
      // What was asked for earlier may be as old as the question.
      return status === 'fulfilled' && askedAtMs > (heardAtMs.get(marketNo) ?? 0);
    };
    const outdated = parts.filter(isOutdated);
    if (!held || outdated.length === 0) continue;
    silent.set(
      marketNo,
      parts.filter((part) => !outdated.includes(part)),
    );
    realtimeWrites.amendMarketSnapshot(
      marketNo,
      Object.assign({}, ...outdated.map(({ without }) => without(held))),
    );
  }
}
store.subscribe(readNewAnswers);

/** Tells whether the market was silent until now. */
export function onMarketHeard(marketNo: string): boolean {
  heardAtMs.set(marketNo, Date.now());
  return silent.delete(marketNo);
}

export function onMarketSilent(marketNo: string): void {
  if (!heardAtMs.has(marketNo) || silent.has(marketNo)) return;
  silent.set(marketNo, PARTS);
  readNewAnswers(); // the line may have been dead for a minute before anybody noticed
}

export function onMarketLeft(marketNo: string): void {
  heardAtMs.delete(marketNo);
  silent.delete(marketNo);
}
