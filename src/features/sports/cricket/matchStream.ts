import { devLog } from '@/auth/devLog';
import { getEntityLiveBaseUrl, getEntityLiveMatchSseUrl } from '@/core/settings';
import type { MatchLiveSnapshot } from '@/market/liveTypes';

import {
  type CatchUp,
  consumeSseBuffer,
  foldMatchSseLines,
  shouldRecycleMatchStream,
} from './matchStreamText';

const HEADERS_WITHIN_MS = 15_000;
/** The server gives a sign of life every 20 s. */
const LONGEST_SILENCE_MS = 60_000;
const RECONNECT_DELAYS_MS = [1000, 2000, 4000, 8000, 16_000, 30_000];

interface Handlers {
  onSnapshot: (snapshot: MatchLiveSnapshot) => void;
  onConnected?: () => void;
  onDisconnected?: () => void;
  onError?: (message: string) => void;
}

let isFirstConnection = true;

/** "entity:90123" is what the app calls the provider's match 90123. */
function providerIdOf(fixtureId: string): string {
  const colon = fixtureId.indexOf(':');
  return colon > 0 ? fixtureId.slice(colon + 1) : fixtureId;
}

/** Follows one match, and goes on by itself after a cut. Returns the function that ends it. */
export function connectMatchStreamerChannel(fixtureId: string, handlers: Handlers): () => void {
  const url = getEntityLiveMatchSseUrl(providerIdOf(fixtureId));
  let closed = false;
  let attempts = 0;
  let reconnect: ReturnType<typeof setTimeout> | undefined;
  let endRequest: (() => void) | null = null;

  const reconnectLater = () => {
    const delayMs = RECONNECT_DELAYS_MS[Math.min(attempts, RECONNECT_DELAYS_MS.length - 1)];
    attempts += 1;
    reconnect = setTimeout(open, delayMs);
  };

  function open() {
    if (isFirstConnection) devLog('[entity-live] connecting via', getEntityLiveBaseUrl());
    isFirstConnection = false;
    endRequest = requestStream(url, {
      onText: createTextReader(handlers.onSnapshot),
      onAccepted: () => {
        attempts = 0;
        handlers.onConnected?.();
      },
      onRefused: (status) => handlers.onError?.(`entity-live HTTP ${status}`),
      onEnd: (wasAccepted) => {
        endRequest = null;
        if (wasAccepted) handlers.onDisconnected?.();
        if (!closed) reconnectLater();
      },
    });
  }

  open();
  return () => {
    closed = true;
    clearTimeout(reconnect);
    endRequest?.();
    endRequest = null;
  };
}

/** Hands on what each piece of one request's text tells. Answers whether the request has held enough text. */
function createTextReader(onSnapshot: Handlers['onSnapshot']) {
  let pending = '';
  let total = 0;
  let caughtUpAt = 0;
  let state: CatchUp = { caughtUp: false, replay: null };
  return (piece: string): boolean => {
    total += piece.length;
    const { dataLines, rest } = consumeSseBuffer(pending + piece);
    pending = rest;
    const { emit, ...next } = foldMatchSseLines(dataLines, state);
    if (next.caughtUp && !state.caughtUp) caughtUpAt = total;
    state = next;
    if (emit) onSnapshot(emit);
    return shouldRecycleMatchStream(total, pending.length, state.caughtUp, total - caughtUpAt);
  };
}

interface RequestHandlers {
  /** Answers whether the request has done its part. */
  onText: (piece: string) => boolean;
  onAccepted: () => void;
  onRefused: (status: number) => void;
  onEnd: (wasAccepted: boolean) => void;
}

/**
 * One answer that never ends, read while it comes. An XMLHttpRequest, for the phone's `fetch` hands over a body only
 * when it is complete. Returns the function that ends it without a word.
 */
function requestStream(url: string, handlers: RequestHandlers): () => void {
  const request = new XMLHttpRequest();
  let isOver = false;
  let isAccepted = false;
  let taken = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const waitAtMost = (ms: number) => {
    clearTimeout(timer);
    timer = setTimeout(end, ms);
  };
  function stop() {
    isOver = true;
    clearTimeout(timer);
    request.abort();
  }
  function end() {
    if (isOver) return;
    stop();
    handlers.onEnd(isAccepted);
  }
  const takeHeaders = () => {
    if (isAccepted || isOver) return;
    if (request.status >= 200 && request.status < 300) {
      isAccepted = true;
      waitAtMost(LONGEST_SILENCE_MS);
      handlers.onAccepted();
      return;
    }
    // Without a status the line failed, which is no answer of the server.
    if (request.status > 0) handlers.onRefused(request.status);
    end();
  };
  const takeText = () => {
    if (isOver || !isAccepted) return;
    const text = request.responseText;
    if (text.length <= taken) return;
    const piece = text.slice(taken);
    taken = text.length;
    waitAtMost(LONGEST_SILENCE_MS);
    if (handlers.onText(piece)) end();
  };
  const onChange = () => {
    if (request.readyState >= XMLHttpRequest.HEADERS_RECEIVED) takeHeaders();
    if (request.readyState >= XMLHttpRequest.LOADING) takeText();
    if (request.readyState === XMLHttpRequest.DONE) end();
  };

  request.onreadystatechange = onChange;
  request.onprogress = onChange;
  try {
    request.open('GET', url);
    request.setRequestHeader('Accept', 'text/event-stream');
    request.setRequestHeader('Cache-Control', 'no-cache');
    waitAtMost(HEADERS_WITHIN_MS);
    request.send();
  } catch {
    waitAtMost(0); // ends like any other, once the caller holds its way to stop it
  }
  return stop;
}
