import { useMemo } from 'react';

import { useMatchLiveScore } from '@/features/sports/cricket/matchLive';
import {
  type CricketScoreboard,
  isEmptyCricketScoreboard,
  mapMatchLiveSnapshotToScoreboardView,
  resolveCricketBattingSide,
} from '@/features/sports/cricket/scoreboard';
import { withScoreboardTeamImages } from '@/features/sports/cricket/scoreboardTeams';

import type { TeamImages } from '../header/EventDetailCollapsingHeader';
import type { EventDetailHeroView } from '../header/heroView';

export interface CricketMatchSource {
  view: EventDetailHeroView;
  externalFixtureId: string | null;
  /** When the event was fetched, in epoch milliseconds: the later of its score and the stream's is shown. */
  fetchedAt: number | null;
  teamImages: TeamImages | null;
}

/** The event goes on for a while after the last ball, and only the note says how the match ended. */
const RESULT = /\b(won by|abandoned|no result|called off|match (tied|drawn))\b/i;

/** The match as the stream tells it, else as the event does. */
export function useCricketBoard({ view, externalFixtureId, fetchedAt, teamImages }: CricketMatchSource) {
  const { snapshot, isLost } = useMatchLiveScore(externalFixtureId, fetchedAt);
  const board = useMemo(() => {
    const known = snapshot ? mapMatchLiveSnapshotToScoreboardView(snapshot) : view.scoreboard;
    if (known.kind !== 'cricket') return null;
    const shown = withScoreboardTeamImages(known, teamImages);
    // Between the innings the last balls are those of the other side.
    return snapshot && Number(shown.teamB.overs) === 0 ? { ...shown, currentOverBalls: [] } : shown;
  }, [snapshot, view.scoreboard, teamImages]);
  const note = (snapshot ? snapshot.matchInfo.statusNote : board?.statusLine) || null;
  const isOver = view.ending !== null || (note !== null && RESULT.test(note));
  return { board, snapshot, note, isOver, isLive: view.isLive && !isLost && !isOver };
}

/** Nothing is left to chase, or nobody to chase it. */
function isChaseOver({ target, runsNeeded, ballsLeft, teamB }: CricketScoreboard): boolean {
  return target > 0 && (runsNeeded === 0 || ballsLeft === 0 || teamB.score.endsWith('/10'));
}

/** Null before the first ball and after the last. */
export function battingSideOf(
  board: CricketScoreboard,
  { fromLiveSnapshot, isOver }: { fromLiveSnapshot: boolean; isOver: boolean },
): 'A' | 'B' | null {
  if (isOver || isEmptyCricketScoreboard(board)) return null;
  return fromLiveSnapshot && isChaseOver(board)
    ? null
    : resolveCricketBattingSide(board, { fromLiveSnapshot });
}
