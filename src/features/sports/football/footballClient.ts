/** The football channel's messages. */
import { isRecord, readNumberOrNull } from '@/core/read';
import type { RealtimeConnectionStatus } from '@/core/store/live';
import type { FootballLiveFrame } from '@/market/liveTypes';
import { type Link, openLink } from '@/realtime/link';

import { coerceLive } from '../matches/footballMatch';
import { readExactText } from '../matches/matchFields';

/** A server that has turned the stream off is asked again after this time. */
const ASK_AGAIN_MS = 300_000;

/**
 * Gives null unless the frame is version 1 with a match id, a sequence number above zero and a
 * time of update.
 */
export function parseFootballLiveFrame(data: unknown): FootballLiveFrame | null {
  if (!isRecord(data) || data.v !== 1) return null;
  const matchId = readExactText(data.matchId);
  const seq = readNumberOrNull(data.seq);
  const live = coerceLive(data);
  if (!matchId || seq === null || seq <= 0 || !live || live.updatedAt === null) return null;
  // The time is written again because the check above narrows the property, not the type of the
  // whole object.
  return { matchId, seq, live: { ...live, updatedAt: live.updatedAt } };
}

export interface FootballHandlers {
  /**
   * First called with "connecting" before the channel has been returned.
   */
  onStatus: (status: RealtimeConnectionStatus) => void;
  onFrame: (frame: FootballLiveFrame) => void;
}

export interface FootballChannel {
  subscribe: (matchId: string) => void;
  unsubscribe: (matchId: string) => void;
  close: () => void;
}

/** One road for all matches. */
export function connectFootballLiveChannel({ onStatus, onFrame }: FootballHandlers): FootballChannel {
  // Outlives each link, so a new connection can be given the whole list.
  const matchIds = new Set<string>();
  let link: Link | null = null;
  // Never reset while the channel lives, not even by a new link.
  let heardOfAny = false;
  let askAgain: ReturnType<typeof setTimeout> | undefined;

  // Without a link nothing is sent; the id waits in the set for the next opening.
  const send = (op: 'subscribe' | 'unsubscribe', matchId: string) =>
    link?.send({ op, channel: 'football', marketNo: matchId });

  function connect() {
    onStatus('connecting');
    link = openLink({
      onOpen: () => {
        onStatus('open');
        for (const matchId of matchIds) send('subscribe', matchId);
      },
      onMessage: ({ op, channel, data, code }) => {
        if (op === 'snapshot' && channel === 'football') read(data);
        if (op === 'error' && isRefusal(code)) waitForStream();
      },
      onLost: () => onStatus('connecting'),
    });
  }

  function read(data: unknown) {
    const frame = parseFootballLiveFrame(data);
    // A frame may still arrive after its match was let go; it is dropped and does not count as
    // heard.
    if (!frame || !matchIds.has(frame.matchId)) return;
    heardOfAny = true;
    onFrame(frame);
  }

  /** Once frames have come, an "invalid_subscribe" is about one match and not about the stream. */
  const isRefusal = (code: unknown) =>
    code === 'football_stream_disabled' || (code === 'invalid_subscribe' && !heardOfAny);

  function waitForStream() {
    // The link goes, the ids stay: matches added during the five minutes are subscribed when the
    // stream opens again.
    link?.close();
    link = null;
    onStatus('unavailable');
    askAgain = setTimeout(connect, ASK_AGAIN_MS);
  }

  connect();
  return {
    subscribe: (matchId) => {
      // The caller passes its whole list each time, so repeats must send nothing.
      if (matchIds.has(matchId)) return;
      matchIds.add(matchId);
      send('subscribe', matchId);
    },
    unsubscribe: (matchId) => {
      if (matchIds.delete(matchId)) send('unsubscribe', matchId);
    },
    close: () => {
      // Otherwise a channel closed during the wait would connect again later.
      clearTimeout(askAgain);
      link?.close();
      link = null;
    },
  };
}
