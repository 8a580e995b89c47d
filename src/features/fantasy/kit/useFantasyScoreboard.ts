/*
 * Derives a scoreboard from a match's live score in two memoised steps: parsing the response into
 * a snapshot, then mapping that to a board with the teams' names and pictures worked in. A board
 * that turns out empty is given as null, like a match without a score, so callers have one case to
 * handle.
 */
import { useMemo } from 'react';

import { parseMatchLiveResponse } from '@/features/sports/cricket/matchDocument';
import {
  type CricketScoreboard,
  isEmptyCricketScoreboard,
  mapMatchLiveSnapshotToScoreboardView,
} from '@/features/sports/cricket/scoreboard';
import { withScoreboardTeamImages } from '@/features/sports/cricket/scoreboardTeams';

import type { FantasyHomeMatch } from '../data/matches';

export type ScoredMatch = Partial<
  Pick<
    FantasyHomeMatch,
    | 'liveScore'
    | 'homeTeamName'
    | 'awayTeamName'
    | 'homeShortName'
    | 'awayShortName'
    | 'homeImageUrl'
    | 'awayImageUrl'
  >
>;

/** The match's score, null while there is none. The document is read once for each answer that changes it. */
export function useFantasyScoreboard(match: ScoredMatch | null | undefined): CricketScoreboard | null {
  // Hooks must run in each render, so a missing match becomes an empty record instead of an early
  // return.
  const { liveScore, homeTeamName, awayTeamName, homeShortName, awayShortName, homeImageUrl, awayImageUrl } =
    match ?? {};
  // Hangs on liveScore alone, so a changed name or picture rebuilds the board without parsing
  // again.
  const snapshot = useMemo(
    () => (liveScore ? parseMatchLiveResponse(liveScore.response) : null),
    [liveScore],
  );
  return useMemo(() => {
    if (!snapshot) return null;
    const board = withScoreboardTeamImages(mapMatchLiveSnapshotToScoreboardView(snapshot), [
      { name: homeTeamName, short: homeShortName, imageUrl: homeImageUrl },
      { name: awayTeamName, short: awayShortName, imageUrl: awayImageUrl },
    ]);
    return isEmptyCricketScoreboard(board) ? null : board;
  }, [snapshot, homeTeamName, awayTeamName, homeShortName, awayShortName, homeImageUrl, awayImageUrl]);
}
