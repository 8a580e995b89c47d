import * as Haptics from 'expo-haptics';
import { useEffect, useRef, useState } from 'react';

import { useIsOffline } from '@/core/store/network';
import type { FootballLiveState } from '@/market/liveTypes';

import { goalScored, type Scorers } from './goalScored';

export const GOAL_MOMENT_MS = 3000;
/** A goal that fell longer ago is no news any more. */
export const GOAL_CATCH_UP_MS = 120_000;
/** What happened while nobody watched is told within this time after the return. */
const LATE_NEWS_MS = 30_000;

export interface GoalMoment extends Scorers {
  /** Another one with every goal: animations begin anew with it. */
  playId: number;
  /** The goal fell while nobody watched. */
  caughtUp: boolean;
}

interface Options {
  /** Whether the user can see the match now. */
  active: boolean;
  haptics: boolean;
}

type State = FootballLiveState | null;

/** The time in which nobody watched, until the first news after it. */
interface Absence {
  sinceMs: number;
  /** Null while it lasts. */
  untilMs: number | null;
}

/** What the user has seen of each match on any screen: who saw a goal on one isn't shown it again on the next. */
const seen = new Map<string, FootballLiveState>();

const toldAt = (live: State | undefined) => live?.updatedAt ?? 0;
const later = (one: State, other: State | undefined) => (other && toldAt(other) > toldAt(one) ? other : one);

/** The goal that has just fallen in the match, for as long as it is celebrated. */
export function useGoalMoment(live: State, matchId: string, options: Options): GoalMoment | null {
  const { haptics } = options;
  // Without a line nobody can watch either.
  const active = !useIsOffline() && options.active;
  const memory = useRef<{ matchId: string; live: State; away: Absence | null } | null>(null);
  const moments = useRef(0);
  const [shown, setShown] = useState<{ matchId: string; moment: GoalMoment } | null>(null);

  useEffect(() => {
    const now = Date.now();
    const held = memory.current;
    if (held?.matchId !== matchId) {
      // A screen may begin with a stored answer from before a goal that was seen elsewhere.
      const latest = later(live, seen.get(matchId));
      memory.current = { matchId, live: latest, away: active ? null : { sinceMs: now, untilMs: null } };
      if (active && latest) seen.set(matchId, latest);
      return;
    }
    if (!active) {
      held.away = { sinceMs: held.away?.sinceMs ?? now, untilMs: null };
      return;
    }
    if (held.away) held.away.untilMs ??= now;
    // An older state can come back when the stream is reset, and its goals would fall a second time.
    if (!live || toldAt(live) < toldAt(held.live)) return;
    const isLateNews = held.away !== null && now - (held.away.untilMs ?? now) < LATE_NEWS_MS;
    const awayMs = held.away && isLateNews ? now - held.away.sinceMs : null;
    if (!isLateNews || toldAt(live) > toldAt(held.live)) held.away = null;
    const before = awayMs === null ? held.live : later(held.live, seen.get(matchId));
    held.live = live;
    seen.set(matchId, live);

    const goal = goalScored(before, live);
    if (!goal || (awayMs !== null && awayMs > GOAL_CATCH_UP_MS)) return;
    const caughtUp = awayMs !== null;
    if (haptics && !caughtUp) void Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Light).catch(() => {});
    moments.current += 1;
    setShown({ matchId, moment: { ...goal, playId: moments.current, caughtUp } });
  }, [live, matchId, active, haptics]);

  useEffect(() => {
    if (!shown) return undefined;
    const end = setTimeout(() => setShown(null), shown.matchId === matchId ? GOAL_MOMENT_MS : 0);
    return () => clearTimeout(end);
  }, [shown, matchId]);

  return shown?.matchId === matchId ? shown.moment : null;
}
