/*
 * Shares one catalog connection among the screens in front, and tells the store its status and
 * marks. Each host holds it while its screen has focus: the first hold starts to watch the app,
 * and the last release ends both at once. When the app goes to the background, the connection
 * stays until the linger's delay is over.
 */
import { useCallback } from 'react';

import type { CatalogMark } from '@/market/types';

import { isAppActive, subscribeToAppActive } from './appActive';
import { connectCatalogChannel } from './catalogClient';
import { createMicrotaskBatcher } from './delivery';
import { createSocketLinger } from './linger';
import { onCatalogBegins, onCatalogSilent, onCatalogTold } from './silentMarks';
import { useScreenFocusEffect } from './useScreenFocusEffect';
import { realtimeWrites } from './writes';

const KEY = 'catalog';
const linger = createSocketLinger();

/** Screens in front that show live prices. */
let viewers = 0;
let closeChannel: (() => void) | null = null;
let stopWatchingApp: (() => void) | null = null;

function open() {
  if (closeChannel) return;
  realtimeWrites.setCatalogConnectionStatus('connecting');
  const marks = createMicrotaskBatcher<CatalogMark>((told) => {
    onCatalogTold(told);
    realtimeWrites.setCatalogMarks(told);
  });
  const disconnect = connectCatalogChannel({
    onConnected: () => realtimeWrites.setCatalogConnectionStatus('open'),
    onDisconnected: () => {
      realtimeWrites.setCatalogConnectionStatus('connecting');
      onCatalogSilent();
    },
    onSnapshot: ({ cards }) => onCatalogBegins(cards),
    onTick: marks.push,
    onError: () => {
      realtimeWrites.setCatalogConnectionStatus('closed');
      onCatalogSilent();
    },
  });
  closeChannel = () => {
    disconnect();
    // Marks that still wait for their microtask are dropped, so none reaches the store after the
    // close.
    marks.dispose();
  };
}

function close() {
  closeChannel?.();
  closeChannel = null;
  realtimeWrites.setCatalogConnectionStatus('idle');
  onCatalogSilent();
}

function onAppActive(active: boolean) {
  if (!active) {
    linger.schedule(KEY, close);
    return;
  }
  // This may itself close the channel, if the delay ran out while timers stood still. After 10
  // seconds away the channel is still there and `open` does nothing; after 40, past the linger's
  // 30, it is closed here and opened anew.
  linger.cancel(KEY);
  open();
}

function hold(): () => void {
  viewers += 1;
  if (viewers === 1) {
    stopWatchingApp = subscribeToAppActive(onAppActive);
    if (isAppActive()) open();
  }
  return release;
}

function release() {
  viewers -= 1;
  if (viewers > 0) return;
  stopWatchingApp?.();
  stopWatchingApp = null;
  // A close left over from the background would otherwise hit the channel of the next viewer.
  linger.cancel(KEY);
  close();
}

/** Keeps the prices of all markets live while the calling screen is in front. */
export function useCatalogLiveHost(enabled = true): void {
  useScreenFocusEffect(useCallback(() => (enabled ? hold() : undefined), [enabled]));
}

/** The same as a component, for screens that show market cards. */
export function CatalogRealtimeHost({ enabled = true }: { enabled?: boolean }) {
  useCatalogLiveHost(enabled);
  return null;
}
