import { useEffect } from 'react';

import { liveStore } from '@/core/store';
import { useMarketConnectionStatus, useMarketSnapshot } from '@/core/store/live';
import { isDisplayableStatus } from '@/market/marketStatus';
import type { MarketLiveSnapshot } from '@/market/types';

import { isAppActive, subscribeToAppActive } from './appActive';
import { createSnapshotThrottler } from './delivery';
import { createSocketLinger } from './linger';
import { closeMarketSocket, connectMarketChannel, ensureMarketSocket } from './marketClient';
import { endedMark, overwriteSilentMarks } from './silentMarks';
import { onMarketHeard, onMarketLeft, onMarketSilent } from './silentSnapshots';
import { realtimeWrites } from './writes';

const DELIVER_EVERY_MS = 200;
const KEY = 'market-socket';
const linger = createSocketLinger();

/** How many places on screen hold each market. */
const holders = new Map<string, number>();
const disconnects = new Map<string, () => void>();

const live = () => liveStore.getState().realtime;
const setStatus = realtimeWrites.setConnectionStatus;

function connect(marketNo: string) {
  if (disconnects.has(marketNo)) return;
  setStatus(marketNo, 'connecting');
  const store = (snapshot: MarketLiveSnapshot) => {
    const held = live().marketSnapshots[marketNo];
    const wasSilent = onMarketHeard(marketNo);
    if (held && (wasSilent || countsAnew(snapshot, held))) forgetSnapshot(marketNo);
    realtimeWrites.setMarketSnapshot(marketNo, snapshot);
    const { status, lastPrice } = snapshot;
    overwriteSilentMarks([
      { marketNo, status, yesRealtimePrice: lastPrice?.yes, noRealtimePrice: lastPrice?.no },
    ]);
    // The store says so by itself, but only for a snapshot that it did not have yet.
    if (live().connections[marketNo] !== 'open') setStatus(marketNo, 'open');
  };
  const snapshots = createSnapshotThrottler(store, DELIVER_EVERY_MS);
  const disconnect = connectMarketChannel(marketNo, {
    onConnected: () => {
      if (!live().marketSnapshots[marketNo]) setStatus(marketNo, 'open');
    },
    onDisconnected: () => {
      snapshots.flush(); // before the status: a stored snapshot says that the market is live
      setStatus(marketNo, 'connecting');
      onMarketSilent(marketNo);
    },
    onSnapshot: snapshots.push,
    onError: () => {
      setStatus(marketNo, 'closed');
      onMarketSilent(marketNo);
    },
  });
  disconnects.set(marketNo, () => {
    snapshots.dispose();
    disconnect();
  });
}

/** The server was started anew and numbers from the beginning; the store would take none of it for newer. */
function countsAnew(snapshot: MarketLiveSnapshot, held: MarketLiveSnapshot): boolean {
  return snapshot.seq < held.seq || (snapshot.seq === held.seq && snapshot.ts !== held.ts);
}

/** The mark that the catalog channel has told of the market stays: its own channel keeps it right. */
function forgetSnapshot(marketNo: string, mark = live().catalogMarks[marketNo]) {
  realtimeWrites.clearMarket(marketNo);
  if (mark) realtimeWrites.setCatalogMark(mark);
}

/** What nobody keeps right any more would pass for live the next time. Only that a market has ended stays true. */
function forgetPrices(marketNo: string) {
  const status = live().marketSnapshots[marketNo]?.status;
  onMarketLeft(marketNo);
  forgetSnapshot(marketNo, isDisplayableStatus(status) ? undefined : endedMark(marketNo, status));
}

function hold(marketNo: string) {
  const count = (holders.get(marketNo) ?? 0) + 1;
  holders.set(marketNo, count);
  if (count > 1) return;
  if (!isAppActive()) {
    setStatus(marketNo, 'connecting');
    return;
  }
  linger.cancel(KEY);
  connect(marketNo);
}

function release(marketNo: string) {
  const count = (holders.get(marketNo) ?? 0) - 1;
  if (count > 0) {
    holders.set(marketNo, count);
    return;
  }
  holders.delete(marketNo);
  disconnects.get(marketNo)?.();
  disconnects.delete(marketNo);
  // Not at once: another place on the screen may be taking the market over.
  queueMicrotask(() => holders.has(marketNo) || forgetPrices(marketNo));
  // People go from one market to the next, so the socket waits a little for another.
  if (holders.size === 0) linger.schedule(KEY, closeMarketSocket);
}

subscribeToAppActive((active) => {
  if (holders.size === 0) return;
  if (!active) {
    linger.schedule(KEY, closeMarketSocket);
    return;
  }
  linger.cancel(KEY);
  for (const marketNo of holders.keys()) connect(marketNo);
  ensureMarketSocket();
});

/** Keeps a market live while the calling component shows it. */
export function useMarketLiveSubscription(marketNo: string | null | undefined) {
  useEffect(() => {
    if (!marketNo) return;
    hold(marketNo);
    return () => release(marketNo);
  }, [marketNo]);
  return { snapshot: useMarketSnapshot(marketNo), status: useMarketConnectionStatus(marketNo) };
}

export function useMultipleMarketLiveSubscription(marketNos: readonly string[], enabled = true): void {
  const wanted = enabled ? marketNos.join('\0') : '';
  useEffect(() => {
    if (!wanted) return;
    const held = wanted.split('\0');
    held.forEach(hold);
    return () => held.forEach(release);
  }, [wanted]);
}

export function resetMarketLiveForTests(): void {
  linger.reset();
  disconnects.forEach((disconnect) => disconnect());
  disconnects.clear();
  holders.clear();
}
