import {
  isRecord,
  readNumberOrNull,
  readRecord,
  readText,
  readTextAsSent,
  type UnknownRecord,
} from '@/core/read';
import type { CatalogMark, ServerAmount } from '@/market/types';

import { openLink } from './link';
import { createSeqGate, resetSeqGate, type SeqGate, shouldAcceptSnapshot } from './seqGate';

/** All marks of the catalog, which the server sends first. */
export interface CatalogSnapshot {
  v: 1;
  seq: number;
  ts: number;
  cards: UnknownRecord;
}

export interface CatalogHandlers {
  onTick: (mark: CatalogMark) => void;
  onConnected?: () => void;
  onDisconnected?: () => void;
  onSnapshot?: (snapshot: CatalogSnapshot) => void;
  onError?: (code: unknown, message: unknown) => void;
}

const amountOrNull = (value: unknown): ServerAmount | null =>
  typeof value === 'string' || typeof value === 'number' ? value : null;

function markOf(card: UnknownRecord, seq: number, ts: number): CatalogMark | null {
  const marketNo = readText(card.marketNo);
  if (!marketNo) return null;
  return {
    v: 1,
    seq: readNumberOrNull(card.seq) ?? seq,
    ts: readNumberOrNull(card.ts) ?? ts,
    marketNo,
    yesRealtimePrice: amountOrNull(card.yesRealtimePrice),
    noRealtimePrice: amountOrNull(card.noRealtimePrice),
    buyYesPrice: amountOrNull(card.buyYesPrice),
    buyNoPrice: amountOrNull(card.buyNoPrice),
    status: readTextAsSent(card.status),
    tradeVolume: amountOrNull(card.tradeVolume),
    tradeTotal: readNumberOrNull(card.tradeTotal),
  };
}

/**
 * On busy evenings a thousand marks come in a second, and one redraw for each would cost more than all else. Nobody
 * sees a price that is this much late.
 */
const GATHER_MS = 50;

/** Holds the catalog channel until the returned function is called. */
export function connectCatalogChannel(handlers: CatalogHandlers): () => void {
  const snapshots = createSeqGate();
  // One for each market: a tick that another market's has overtaken is still the last word on its own.
  const ticks = new Map<string, SeqGate>();

  function gateOf(marketNo: string): SeqGate {
    const gate = ticks.get(marketNo) ?? { ...snapshots };
    ticks.set(marketNo, gate);
    return gate;
  }

  function read(data: unknown) {
    if (!isRecord(data) || data.v !== 1 || typeof data.seq !== 'number') return;
    const { seq, cards } = data;
    const sentAtMs = readNumberOrNull(data.ts);
    const ts = sentAtMs ?? Date.now();
    if (!isRecord(cards)) {
      const mark = markOf(data, seq, ts);
      if (mark && shouldAcceptSnapshot(gateOf(mark.marketNo), seq, sentAtMs)) handlers.onTick(mark);
      return;
    }
    if (!shouldAcceptSnapshot(snapshots, seq, sentAtMs)) return;
    ticks.clear();
    handlers.onSnapshot?.({ v: 1, seq, ts, cards });
    for (const card of Object.values(cards)) {
      const mark = markOf(readRecord(card), seq, ts);
      if (mark) handlers.onTick(mark);
    }
  }

  const link = openLink({
    onOpen: () => {
      resetSeqGate(snapshots);
      ticks.clear();
      handlers.onConnected?.();
      link.send({ op: 'subscribe', channel: 'catalog' });
    },
    onMessage: ({ op, channel, data, code, message }) => {
      if (op === 'connected') handlers.onConnected?.();
      else if (op === 'error') handlers.onError?.(code, message);
      else if (op === 'snapshot' && channel === 'catalog') read(data);
    },
    onLost: () => handlers.onDisconnected?.(),
    gatherMs: GATHER_MS,
  });
  return link.close;
}
