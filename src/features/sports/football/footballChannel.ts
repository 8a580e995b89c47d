/** Which matches are followed live, over all screens. */
import { useCallback, useMemo } from 'react';

import { liveStore } from '@/core/store';
import {
  applyLiveFrame,
  type RealtimeConnectionStatus,
  setFootballConnection,
  setFootballFrame,
  useFootballLiveFrame,
} from '@/core/store/live';
import type { FootballLiveFrame } from '@/market/liveTypes';
import { isAppActive, subscribeToAppActive } from '@/realtime/appActive';
import { createSocketLinger } from '@/realtime/linger';
import { useScreenFocusEffect } from '@/realtime/useScreenFocusEffect';

import type { FootballMatch } from '../matches/footballMatch';
import { shouldFollowLive } from '../matches/footballState';
import { useKickoffClock } from '../matches/matchClocks';
import { connectFootballLiveChannel, type FootballChannel } from './footballClient';

/** The server refuses more; a match beyond them waits until another is let go. */
export const MAX_FOOTBALL_LIVE_TOPICS = 30;

/**
 * The channel's way into the live store, where the hooks read frames and status.
 */
export const footballLiveWrites = {
  setFrame: (frame: FootballLiveFrame) => void liveStore.dispatch(setFootballFrame(frame)),
  setConnection: (status: RealtimeConnectionStatus) => void liveStore.dispatch(setFootballConnection(status)),
};

const KEY = 'football-socket';
const linger = createSocketLinger();

/** How many places hold each match, the oldest interest first. */
const holders = new Map<string, number>();
/**
 * What the channel has been asked for. It differs from the holders in the background or when more
 * than 30 are held.
 */
const subscribed = new Set<string>();
let channel: FootballChannel | null = null;

/**
 * Brings the channel in line with the holders and the app state. It runs after each change of
 * either and may be repeated without harm.
 */
function reconcile() {
  // A Map keeps insertion order, so the first 30 held are served; a match let go entirely and held
  // again joins the end.
  const wanted = isAppActive() ? [...holders.keys()].slice(0, MAX_FOOTBALL_LIVE_TOPICS) : [];
  // Letting go comes before subscribing, which keeps the server's count within the limit when a
  // waiting match moves up.
  for (const matchId of subscribed) {
    if (wanted.includes(matchId)) continue;
    channel?.unsubscribe(matchId);
    subscribed.delete(matchId);
  }
  if (wanted.length === 0) {
    // A countdown already running is left alone.
    if (channel && !linger.pending(KEY)) linger.schedule(KEY, close);
    return;
  }
  // Left running, the countdown would close the socket under the matches subscribed below.
  linger.cancel(KEY);
  channel ??= connectFootballLiveChannel({
    onStatus: footballLiveWrites.setConnection,
    onFrame: footballLiveWrites.setFrame,
  });
  for (const matchId of wanted) {
    channel.subscribe(matchId);
    subscribed.add(matchId);
  }
}

function close() {
  channel?.close();
  channel = null;
  subscribed.clear();
  // The client never reports "idle" itself.
  footballLiveWrites.setConnection('idle');
}

/**
 * Returns the release, to be called once per hold: a second call would take away another screen's
 * count.
 */
function hold(matchId: string): () => void {
  holders.set(matchId, (holders.get(matchId) ?? 0) + 1);
  reconcile();
  return () => {
    const count = (holders.get(matchId) ?? 0) - 1;
    if (count > 0) holders.set(matchId, count);
    else holders.delete(matchId);
    reconcile();
  };
}

subscribeToAppActive(reconcile);

/** Follows the match while the calling screen is in front. */
export function useFootballLiveSubscription(matchId: string | null): void {
  // Memoised by match, so a plain rerender passes on the same callback.
  useScreenFocusEffect(useCallback(() => (matchId === null ? undefined : hold(matchId)), [matchId]));
}

/** The match with what the live channel has told of it last. */
export function useLiveFootballMatch(match: FootballMatch | null, enabled: boolean): FootballMatch | null {
  const { now } = useKickoffClock(match?.kickoffAt, enabled);
  const follows = match !== null && enabled && shouldFollowLive(match, now);
  useFootballLiveSubscription(follows ? match.matchId : null);
  const frame = useFootballLiveFrame(match?.matchId);
  // The last frame is applied even when this caller does not follow.
  return useMemo(() => match && applyLiveFrame(match, frame), [match, frame]);
}
