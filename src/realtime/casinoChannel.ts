/** News of the game that follows live cricket, so that its screens needn't wait for the next question to the server. */
import { useCallback, useSyncExternalStore } from 'react';

import { createModuleStore } from '@/core/moduleStore';
import { isRecord, type UnknownRecord } from '@/core/read';

import { isAppActive, subscribeToAppActive } from './appActive';
import { type Link, openLink } from './link';
import { createSocketLinger } from './linger';
import { useScreenFocusEffect } from './useScreenFocusEffect';

/** A server that doesn't serve the channel is asked again after so long. */
const RETRY_MS = 300_000;

export interface CasinoLiveSignal {
  key: string;
  /** Of its key; a larger one is newer. */
  seq: number;
  /** The game's new document; without one there is news to be fetched. */
  doc: UnknownRecord | null;
}

export function parseCasinoLiveSignal(data: unknown): CasinoLiveSignal | null {
  if (!isRecord(data) || data.v !== 1) return null;
  const { key, seq, doc } = data;
  if (typeof key !== 'string' || key === '') return null;
  if (typeof seq !== 'number' || !Number.isFinite(seq) || seq <= 0) return null;
  return { key, seq, doc: isRecord(doc) ? doc : null };
}

type ChannelStatus = 'idle' | 'connecting' | 'open' | 'unavailable';

interface Handlers {
  onStatus: (status: Exclude<ChannelStatus, 'idle'>) => void;
  onSignal: (signal: CasinoLiveSignal) => void;
}

export interface CasinoLiveChannel {
  subscribe: (key: string) => void;
  unsubscribe: (key: string) => void;
  close: () => void;
}

export function connectCasinoLiveChannel({ onStatus, onSignal }: Handlers): CasinoLiveChannel {
  const keys = new Set<string>();
  let link: Link | null = null;
  let hasSeenSnapshot = false;
  let retryTimer: ReturnType<typeof setTimeout> | undefined;
  const ask = (op: 'subscribe' | 'unsubscribe', key: string) =>
    link?.send({ op, channel: 'casino', marketNo: key });

  function connect() {
    onStatus('connecting');
    link = openLink({
      onOpen() {
        onStatus('open');
        for (const key of keys) ask('subscribe', key);
      },
      onMessage({ op, channel, data, code }) {
        if (op === 'snapshot' && channel === 'casino') {
          hasSeenSnapshot = true;
          const signal = parseCasinoLiveSignal(data);
          if (signal && keys.has(signal.key)) onSignal(signal);
          return;
        }
        const isRefused = code === 'invalid_subscribe' && !hasSeenSnapshot;
        if (op === 'error' && (isRefused || code === 'casino_stream_disabled')) giveUpForNow();
      },
      onLost: () => onStatus('connecting'),
    });
  }

  function giveUpForNow() {
    link?.close();
    link = null;
    onStatus('unavailable');
    clearTimeout(retryTimer);
    retryTimer = setTimeout(connect, RETRY_MS);
  }

  connect();
  return {
    subscribe(key) {
      if (keys.has(key)) return;
      keys.add(key);
      ask('subscribe', key);
    },
    unsubscribe(key) {
      if (keys.delete(key)) ask('unsubscribe', key);
    },
    close() {
      clearTimeout(retryTimer);
      link?.close();
      link = null;
    },
  };
}

const SOCKET = 'casino-socket';
const linger = createSocketLinger();

/** How many screens in front want each key. */
const wanted = new Map<string, number>();
const requested = new Set<string>();
let channel: CasinoLiveChannel | null = null;

const status = createModuleStore<ChannelStatus>('idle');
/** The newest of each key. They outlive the connection. */
const signals = createModuleStore<ReadonlyMap<string, CasinoLiveSignal>>(new Map());

function hear(signal: CasinoLiveSignal) {
  const held = signals.get();
  if (signal.seq > (held.get(signal.key)?.seq ?? 0)) signals.set(new Map(held).set(signal.key, signal));
}

function closeChannel() {
  channel?.close();
  channel = null;
  requested.clear();
  status.set('idle');
}

/** Brings the connection in line with what the screens want. */
function reconcile() {
  const keys = isAppActive() ? [...wanted.keys()] : [];
  for (const key of requested) {
    if (keys.includes(key)) continue;
    channel?.unsubscribe(key);
    requested.delete(key);
  }
  if (keys.length === 0) {
    if (channel && !linger.pending(SOCKET)) linger.schedule(SOCKET, closeChannel);
    return;
  }
  linger.cancel(SOCKET);
  channel ??= connectCasinoLiveChannel({ onStatus: status.set, onSignal: hear });
  for (const key of keys) {
    if (requested.has(key)) continue;
    requested.add(key);
    channel.subscribe(key);
  }
}

subscribeToAppActive(reconcile);

function want(key: string, more: 1 | -1) {
  const count = (wanted.get(key) ?? 0) + more;
  if (count > 0) wanted.set(key, count);
  else wanted.delete(key);
  reconcile();
}

/** The newest news of a key while the screen is in front, and whether more would come at once. */
export function useCasinoLiveSignal(key: string | null): { signal: CasinoLiveSignal | null; live: boolean } {
  useScreenFocusEffect(
    useCallback(() => {
      if (!key) return undefined;
      want(key, 1);
      return () => want(key, -1);
    }, [key]),
  );
  const readSignal = () => (key ? (signals.get().get(key) ?? null) : null);
  const isLive = () => Boolean(key) && status.get() === 'open';
  return {
    signal: useSyncExternalStore(signals.subscribe, readSignal, readSignal),
    live: useSyncExternalStore(status.subscribe, isLive, isLive),
  };
}

export function resetCasinoLiveForTests(): void {
  linger.reset();
  wanted.clear();
  signals.set(new Map());
  closeChannel();
}
