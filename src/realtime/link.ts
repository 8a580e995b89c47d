import { watchNetwork } from '@/core/network';
import { getRealtimeWsUrl } from '@/core/settings';

import { closeOverdue } from './linger';
import { decodeWsMessage } from './payloadSocket';
import {
  createRealtimeWebSocket,
  parseServerMessage,
  PING_EVERY_MS,
  readWsMessageText,
  type RealtimeServerMessage,
  safeWsSend,
  startWsKeepalive,
} from './socket';
import { openSocketInWorker } from './openSocketInWorker';

const FIRST_DELAY_MS = 500;
const LONGEST_DELAY_MS = 8000;

/**
 * After so many pings without any frame from the server, the next one finds the line dead. The server need not answer
 * a ping, so a line that was merely quiet gets more patience each time, until frames come right after the pings again.
 */
const PATIENCE = { least: 1, most: 8 };
const ANSWER_MS = 5000;

export interface LinkOptions {
  getUrl?: () => string;
  /** Subscribe here. */
  onOpen: () => void;
  /** Frames come one after another: the next waits until this one is dealt with. */
  onMessage: (message: RealtimeServerMessage, isCurrent: () => boolean) => void | Promise<void>;
  /** The socket is gone, or never opened; another follows. */
  onLost: () => void;
  /** For a channel of many small frames: they wait this long for others, and are dealt with in one go. */
  gatherMs?: number;
}

/** One channel's road to the realtime server, which mends itself until it is closed. */
export interface Link {
  send: (message: object) => void;
  isOpen: () => boolean;
  close: () => void;
}

export function openLink({
  getUrl = getRealtimeWsUrl,
  onOpen,
  onMessage,
  onLost,
  gatherMs = 0,
}: LinkOptions): Link {
  let socket: WebSocket | null = null;
  let closed = false;
  let delayMs = FIRST_DELAY_MS;
  let patience = PATIENCE.least;
  let retryTimer: ReturnType<typeof setTimeout> | undefined;
  let stopWatchingLine = () => {};
  let gathered: unknown[] = [];
  let gatheringSinceMs = 0;
  let gatherTimer: ReturnType<typeof setTimeout> | undefined;

  function connect() {
    clearTimeout(retryTimer);
    let next: WebSocket;
    let waitMs: number;
    try {
      const url = getUrl();
      const gathering = gatherMs > 0 ? openSocketInWorker(url, gatherMs) : null;
      next = gathering ?? createRealtimeWebSocket(url);
      waitMs = gathering ? 0 : gatherMs;
    } catch {
      retryLater();
      return;
    }
    socket = next;
    const isCurrent = () => socket === next;
    let unanswered = 0;
    let pingedAtMs = 0;
    let reading: Promise<void> | null = null;

    const openingTimer = setTimeout(() => lose(next), PING_EVERY_MS);
    stopWatchingLine = () => clearTimeout(openingTimer);

    next.onopen = () => {
      if (!isCurrent()) return;
      stopWatchingLine();
      stopWatchingLine = startWsKeepalive(next, () => {
        pingedAtMs = Date.now();
        unanswered += 1;
        if (unanswered <= patience) return;
        patience = Math.min(patience * 2, PATIENCE.most);
        lose(next);
      });
      delayMs = FIRST_DELAY_MS;
      onOpen();
    };

    function deal(text: string | null) {
      const message = text === null ? null : parseServerMessage(text);
      return message && isCurrent() ? onMessage(message, isCurrent) : undefined;
    }
    async function read(data: unknown, before: Promise<void> | null) {
      await before;
      if (isCurrent()) await deal(await readWsMessageText(data, next));
    }
    function waitFor(work: Promise<void>) {
      const done: Promise<void> = work.catch(console.error).then(() => {
        if (reading === done) reading = null;
      });
      reading = done;
    }
    function hear(data: unknown) {
      if (reading || typeof data !== 'string') {
        waitFor(read(data, reading));
        return;
      }
      // Nearly every frame: a text with none before it. Hundreds come in a second, too many for a promise each.
      try {
        const work = isCurrent() ? deal(decodeWsMessage(next, data)) : undefined;
        if (work) waitFor(work);
      } catch (error) {
        console.error(error);
      }
    }
    function hearAll() {
      const frames = gathered;
      forgetGathered();
      frames.forEach(hear);
    }
    next.onmessage = ({ data }: MessageEvent) => {
      closeOverdue();
      if (!isCurrent()) return;
      const nowMs = Date.now();
      if (nowMs - pingedAtMs < ANSWER_MS) patience = PATIENCE.least;
      unanswered = 0;
      if (gathered.length === 0) gatheringSinceMs = nowMs;
      gathered.push(data);
      // Phones and browsers hold back the timers of an app in the background, while its frames go on coming.
      if (nowMs - gatheringSinceMs >= waitMs) hearAll();
      else gatherTimer ??= setTimeout(hearAll, waitMs);
    };
    next.onerror = () => lose(next);
    next.onclose = () => lose(next);
  }

  /** A dead line never reports its end, so this does not wait for the close event. */
  function lose(lost: WebSocket) {
    if (socket !== lost) return;
    socket = null;
    stopWatchingLine();
    forgetGathered(); // the next socket begins with all that holds then
    lost.close();
    onLost();
    retryLater();
  }

  function forgetGathered() {
    clearTimeout(gatherTimer);
    gatherTimer = undefined;
    gathered = [];
  }

  function retryLater() {
    if (closed) return;
    clearTimeout(retryTimer);
    retryTimer = setTimeout(connect, delayMs);
    delayMs = Math.min(delayMs * 2, LONGEST_DELAY_MS);
  }

  const stopWatchingNetwork = watchNetwork((connected) => {
    if (!connected && socket) lose(socket);
    if (connected && !socket) connect();
  });
  connect();

  return {
    send: (message) => safeWsSend(socket, message),
    isOpen: () => socket?.readyState === 1,
    close: () => {
      closed = true;
      clearTimeout(retryTimer);
      stopWatchingLine();
      forgetGathered();
      stopWatchingNetwork();
      const last = socket;
      socket = null;
      last?.close();
    },
  };
}
