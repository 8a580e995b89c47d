import { useCallback } from 'react';
import { Platform } from 'react-native';

import { createModuleStore, useModuleStore } from '@/core/moduleStore';
import { watchNetwork } from '@/core/network';
import { onSignOut } from '@/core/session';
import { liveStore } from '@/core/store';
import * as live from '@/core/store/live';
import { useDeadlinePassed } from '@/core/useDeadlinePassed';
import type { MatchLiveSnapshot } from '@/market/liveTypes';
import { isAppActive, subscribeToAppActive } from '@/realtime/appActive';
import { createCoalesceThrottler } from '@/realtime/delivery';
import { createSocketLinger } from '@/realtime/linger';
import { useScreenFocusEffect } from '@/realtime/useScreenFocusEffect';

import { connectMatchStreamerChannel } from './matchStream';

const DELIVER_EVERY_MS = 200;
const LINGER_MS = 20_000;
const LOST_AFTER_MS = 60_000;
/** So many requests to one address are kept open; any more would wait in line without a word. */
const MOST_STREAMS = Platform.OS === 'web' ? 6 : 5;

const { dispatch } = liveStore;

/** The only road into the live store's `matchLive` slice. */
export const matchLiveWrites = {
  setMatchSnapshot: (externalFixtureId: string, snapshot: MatchLiveSnapshot) =>
    void dispatch(live.setMatchSnapshot({ externalFixtureId, snapshot })),
  setConnectionStatus: (externalFixtureId: string, status: live.RealtimeConnectionStatus) =>
    void dispatch(live.setMatchConnectionStatus({ externalFixtureId, status })),
  clearMatch: (externalFixtureId: string) => void dispatch(live.clearMatch(externalFixtureId)),
};

const linger = createSocketLinger(LINGER_MS);
/** How many places on screen hold each fixture. */
const holders = new Map<string, number>();
/** What closes each stream that is open. */
const streams = new Map<string, () => void>();
/** Since when each fixture is without its stream, in epoch milliseconds. */
const cuts = createModuleStore<Record<string, number>>({});

const heldSnapshot = (fixtureId: string) => liveStore.getState().matchLive.snapshots[fixtureId];

function endCut(fixtureId: string) {
  const { [fixtureId]: cutAtMs, ...others } = cuts.get();
  if (cutAtMs !== undefined) cuts.set(others);
}

function setStatus(fixtureId: string, status: live.RealtimeConnectionStatus) {
  // A score from before the cut stays an old one until the new stream has told its own.
  if (status !== 'open') cuts.set({ [fixtureId]: Date.now(), ...cuts.get() });
  else if (!heldSnapshot(fixtureId)) endCut(fixtureId);
  matchLiveWrites.setConnectionStatus(fixtureId, status);
}

function store(fixtureId: string, snapshot: MatchLiveSnapshot) {
  const held = heldSnapshot(fixtureId);
  // The phone's clock was put back: the store would take nothing new until it has caught up.
  if (held && held.receivedAt >= snapshot.receivedAt) matchLiveWrites.clearMatch(fixtureId);
  matchLiveWrites.setMatchSnapshot(fixtureId, snapshot);
  endCut(fixtureId);
}

function connect(fixtureId: string) {
  setStatus(fixtureId, 'connecting');
  const snapshots = createCoalesceThrottler<MatchLiveSnapshot>(
    (snapshot) => store(fixtureId, snapshot),
    DELIVER_EVERY_MS,
  );
  const disconnect = connectMatchStreamerChannel(fixtureId, {
    onConnected: () => setStatus(fixtureId, 'open'),
    onDisconnected: () => {
      snapshots.flush(); // before the status: a stored snapshot says that the stream is open
      setStatus(fixtureId, 'connecting');
    },
    onSnapshot: snapshots.push,
    onError: () => setStatus(fixtureId, 'closed'),
  });
  streams.set(fixtureId, () => {
    snapshots.dispose();
    disconnect();
  });
}

function close(fixtureId: string) {
  linger.cancel(fixtureId);
  streams.get(fixtureId)?.();
  streams.delete(fixtureId);
  setStatus(fixtureId, holders.has(fixtureId) ? 'connecting' : 'idle');
}

/** Opens what the screen waits for. Where there is no room left, a stream that only lingers makes some. */
function openWanted() {
  if (!isAppActive()) return;
  for (const fixtureId of holders.keys()) {
    if (streams.has(fixtureId)) continue;
    if (streams.size >= MOST_STREAMS) {
      const unused = [...streams.keys()].find((other) => !holders.has(other));
      if (unused === undefined) return;
      close(unused);
    }
    connect(fixtureId);
  }
}

function hold(fixtureId: string) {
  const count = (holders.get(fixtureId) ?? 0) + 1;
  holders.set(fixtureId, count);
  if (count > 1) return;
  linger.cancel(fixtureId);
  if (!streams.has(fixtureId)) setStatus(fixtureId, 'connecting');
  openWanted();
}

function release(fixtureId: string) {
  const count = (holders.get(fixtureId) ?? 0) - 1;
  if (count > 0) {
    holders.set(fixtureId, count);
    return;
  }
  holders.delete(fixtureId);
  if (!streams.has(fixtureId)) return;
  linger.schedule(fixtureId, () => close(fixtureId));
  openWanted();
}

const closeAll = () => [...streams.keys()].forEach(close);

subscribeToAppActive((active) => (active ? openWanted() : closeAll()));

// By itself a stream would wait up to half a minute before it tries again.
watchNetwork((connected) => {
  if (!connected) return;
  closeAll();
  openWanted();
});

// The store is emptied then, and a stream tells the state of its match only when it begins.
onSignOut(() => {
  closeAll();
  openWanted();
});

/** Keeps a match live while the calling component's screen is in front. What is known of it is told in any case. */
export function useMatchLiveSubscription(fixtureId: string | null | undefined, enabled = true) {
  const key = enabled && fixtureId ? fixtureId : null;
  useScreenFocusEffect(
    useCallback(() => {
      if (key === null) return undefined;
      hold(key);
      return () => release(key);
    }, [key]),
  );
  return {
    snapshot: live.useMatchLiveSnapshot(fixtureId),
    status: live.useMatchConnectionStatus(fixtureId),
  };
}

/**
 * Which score to show: the stream's, or null where the event's own score line is the later one. Once the stream has
 * been cut for a minute, neither may be called live.
 */
export function resolveLiveScore<Snapshot>(score: {
  snapshot: Snapshot | undefined;
  /** Null while the stream tells how the match stands. */
  cutAtMs: number | null;
  isLost: boolean;
  /** When the event with its score line was fetched. */
  eventFetchedAtMs: number | null | undefined;
}): Snapshot | null {
  const { snapshot, cutAtMs, isLost, eventFetchedAtMs } = score;
  // Until the cut the stream's was right, however long ago the last ball was bowled.
  const isOutdated = isLost && cutAtMs !== null && (eventFetchedAtMs ?? 0) > cutAtMs;
  return isOutdated ? null : (snapshot ?? null);
}

/** A match's score as it may be shown: see `resolveLiveScore`. Holds the stream as `useMatchLiveSubscription` does. */
export function useMatchLiveScore(
  fixtureId: string | null | undefined,
  eventFetchedAtMs: number | null | undefined,
  enabled = true,
) {
  const { snapshot } = useMatchLiveSubscription(fixtureId, enabled);
  const cutAtMs = useModuleStore(cuts)[fixtureId ?? ''] ?? null;
  const isLost = useDeadlinePassed(cutAtMs === null ? null : String(cutAtMs + LOST_AFTER_MS));
  return { snapshot: resolveLiveScore({ snapshot, cutAtMs, isLost, eventFetchedAtMs }), isLost };
}

export function resetMatchLiveForTests(): void {
  holders.clear();
  closeAll();
  linger.reset();
  cuts.set({});
  dispatch(live.resetMatchLive());
}
