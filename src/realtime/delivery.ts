/** What stands between a socket's frames and the store, so that a burst of frames does not become a burst of redraws. */
import type { MarketLiveSnapshot } from '@/market/types';

export interface Batcher<Item> {
  push: (item: Item) => void;
  dispose: () => void;
}

/** Everything that is pushed in one go reaches `flush` as one list, before any timer fires. */
export function createMicrotaskBatcher<Item>(flush: (items: Item[]) => void): Batcher<Item> {
  let batch: Item[] | null = null;
  let disposed = false;
  const drain = () => {
    const items = batch;
    batch = null;
    if (items) flush(items);
  };
  return {
    push: (item) => {
      if (disposed) return;
      if (!batch) {
        batch = [];
        queueMicrotask(drain);
      }
      batch.push(item);
    },
    dispose: () => {
      disposed = true;
      batch = null;
    },
  };
}

export interface Throttler<Value> {
  push: (value: Value) => void;
  /** Delivers now what still waits. */
  flush: () => void;
  dispose: () => void;
}

/** The first value at once, later ones at most every `intervalMs`, where the latest wins; an urgent one never waits. */
export function createCoalesceThrottler<Value>(
  deliver: (value: Value) => void,
  intervalMs: number,
  isUrgent: (next: Value, delivered: Value) => boolean = () => false,
): Throttler<Value> {
  let waiting: { value: Value } | null = null;
  let delivered: { value: Value } | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const flush = () => {
    clearTimeout(timer);
    timer = undefined;
    if (!waiting) return;
    delivered = waiting;
    waiting = null;
    deliver(delivered.value);
  };
  return {
    push: (value) => {
      waiting = { value };
      if (!delivered || isUrgent(value, delivered.value)) flush();
      else timer ??= setTimeout(flush, intervalMs);
    },
    flush,
    dispose: () => {
      clearTimeout(timer);
      timer = undefined;
      waiting = null;
      delivered = null;
    },
  };
}

/** Someone traded: the price that everybody looks at has changed. */
function hasNewTrade(next: MarketLiveSnapshot, delivered: MarketLiveSnapshot): boolean {
  const tradedAt = next.lastPrice?.tsUnix;
  const moved = Number.isFinite(tradedAt) && tradedAt !== delivered.lastPrice?.tsUnix;
  return moved || next.trades.length !== delivered.trades.length;
}

export const createSnapshotThrottler = (
  deliver: (snapshot: MarketLiveSnapshot) => void,
  intervalMs: number,
): Throttler<MarketLiveSnapshot> => createCoalesceThrottler(deliver, intervalMs, hasNewTrade);
