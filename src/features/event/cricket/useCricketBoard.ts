import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { useMatchLiveScore } from '@/features/sports/cricket/matchLive';
import {
  type CricketScoreboard,
  isEmptyCricketScoreboard,
  lastInnings,
  liveCricketScoreboard,
  NO_SCORE,
  resolveCricketBattingSide,
  type ScoreboardTeam,
  tellsCricketResult,
} from '@/features/sports/cricket/scoreboard';
import { withDistinctCodes, withScoreboardTeamImages } from '@/features/sports/cricket/scoreboardTeams';

import type { TeamImages } from '../header/EventDetailCollapsingHeader';
import type { EventDetailHeroView } from '../header/heroView';

export interface CricketMatchSource {
  view: EventDetailHeroView;
  externalFixtureId: string | null;
  /** When the event was fetched, in epoch milliseconds: the later of its score and the stream's is shown. */
  fetchedAt: number | null;
  teamImages: TeamImages | null;
}

/** The match as the stream tells it, else as the event does. */
export function useCricketBoard({ view, externalFixtureId, fetchedAt, teamImages }: CricketMatchSource) {
  const { t } = useTranslation();
  const { snapshot, isLost } = useMatchLiveScore(externalFixtureId, fetchedAt);
  const board = useMemo(() => {
    const known = snapshot ? liveCricketScoreboard(snapshot) : view.scoreboard;
    if (known.kind !== 'cricket') return null;
    const shown = withDistinctCodes(withBattingSecond(withScoreboardTeamImages(known, teamImages)));
    // Between the innings the last balls are those of the other side.
    return snapshot && hasNotBatted(shown.teamB) ? { ...shown, currentOverBalls: [] } : shown;
  }, [snapshot, view.scoreboard, teamImages]);
  const told = (snapshot ? snapshot.matchInfo.statusNote : board?.statusLine) || null;
  const hasResult = tellsCricketResult(told);
  const { ending } = view;
  const isOver = ending !== null || hasResult;
  // What was to be done in a match that is called off says nothing any more.
  const isOutdated = ending?.kind === 'voided' && !hasResult;
  const note = ending && (told === null || isOutdated) ? t(ending.label) : told;
  return { board, snapshot, note, isOver, isLive: view.isLive && !isLost && !isOver };
}

/** As the stream has them: the teams would change places once it tells the score. */
const withBattingSecond = (board: CricketScoreboard): CricketScoreboard =>
  board.battingSide === 'A' ? { ...board, teamA: board.teamB, teamB: board.teamA, battingSide: 'B' } : board;

/** Without an over there may still be a wide, or nobody tells the overs. */
const hasNotBatted = ({ score, overs }: ScoreboardTeam) =>
  Number(overs) === 0 && [NO_SCORE, '0/0'].includes(lastInnings(score));

/** Nobody is left to bat, or nothing to chase. */
function isInningsOver({ target, runsNeeded, ballsLeft, teamB }: CricketScoreboard): boolean {
  return teamB.score.endsWith('/10') || (target > 0 && (runsNeeded === 0 || ballsLeft === 0));
}

/** Null before the first ball and after the last. */
export function battingSideOf(
  board: CricketScoreboard,
  { fromLiveSnapshot, isOver }: { fromLiveSnapshot: boolean; isOver: boolean },
): 'A' | 'B' | null {
  if (isOver || isEmptyCricketScoreboard(board)) return null;
  return fromLiveSnapshot && isInningsOver(board)
    ? null
    : resolveCricketBattingSide(board, { fromLiveSnapshot });
}
