/*
 * Turns the commentary of a match into one highlight at a time, shown for four seconds. Each
 * snapshot is compared with the balls remembered in a ref: a fresh highlight is felt and shown,
 * while a first look or a return shows the latest ball's in silence. What is shown is state, kept
 * with its match's id, and a timer clears it.
 */
import * as Haptics from 'expo-haptics';
import { useEffect, useRef, useState } from 'react';

import {
  type BallHighlight,
  type BallHighlightKind,
  detectNewBallHighlight,
  latestBallHighlight,
  type SeenBalls,
} from '@/features/sports/cricket/ballHighlights';
import type { MatchLiveSnapshot } from '@/market/liveTypes';

export const BALL_HIGHLIGHT_VISIBLE_MS = 4000;

export interface ShownBallHighlight extends BallHighlight {
  /** One more with every highlight that is shown. */
  playId: number;
}

interface Options {
  /** Whether somebody is looking. What is bowled meanwhile won't be new later. */
  active: boolean;
  haptics: boolean;
}

const { impactAsync, notificationAsync, ImpactFeedbackStyle, NotificationFeedbackType } = Haptics;
const FEEL: Record<BallHighlightKind, () => Promise<void>> = {
  wicket: () => notificationAsync(NotificationFeedbackType.Warning),
  six: () => impactAsync(ImpactFeedbackStyle.Heavy),
  four: () => impactAsync(ImpactFeedbackStyle.Light),
};

/** A four, a six or a wicket for as long as it is cheered. Whoever comes (back) to the match sees the latest ball's. */
export function useCricketBallHighlight(
  snapshot: MatchLiveSnapshot | null,
  matchId: string | null,
  { active, haptics }: Options,
): ShownBallHighlight | null {
  const [shown, setShown] = useState<{ matchId: string | null; highlight: ShownBallHighlight } | null>(null);
  // A ref, since remembering must not render again. With seen null, nothing of this match has been
  // looked at yet.
  const memory = useRef({ matchId, seen: null as SeenBalls | null, wasActive: false, plays: 0 });
  const clearing = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    const known = memory.current;
    // The plays go on counting across matches, so a playId doesn't come twice.
    if (known.matchId !== matchId) Object.assign(known, { matchId, seen: null });
    // Must be read before the next line overwrites wasActive.
    const hasReturned = active && !known.wasActive;
    known.wasActive = active;
    if (!snapshot) return;

    const isFirstLook = known.seen === null;
    const { seen, highlight: fresh } = detectNewBallHighlight(known.seen, snapshot.commentaries);
    // Stored before the check of active, so that balls bowled unwatched count as seen.
    known.seen = seen;
    if (!active) return;
    if (fresh && haptics) void FEEL[fresh.kind]().catch(() => {});
    const next = fresh ?? (isFirstLook || hasReturned ? latestBallHighlight(snapshot.commentaries) : null);
    if (!next) return;

    known.plays += 1;
    setShown({ matchId, highlight: { ...next, playId: known.plays } });
    // Else the timer of a six at 0 would take away a four shown at 3000 after one second.
    clearTimeout(clearing.current);
    clearing.current = setTimeout(() => setShown(null), BALL_HIGHLIGHT_VISIBLE_MS);
  }, [snapshot, matchId, active, haptics]);
  // Apart from the effect above, whose cleanup would run with every snapshot and stop the timer
  // too early.
  useEffect(() => () => clearTimeout(clearing.current), []);

  // Hides the old match's highlight in the very render that brings the new id, before the effect
  // has run.
  return shown?.matchId === matchId ? shown.highlight : null;
}
