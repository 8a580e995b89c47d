import { type ComponentProps, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { FloatingPeek } from '@/ui/FloatingPeek';

import { useMatchLiveScore } from './matchLive';
import {
  type CricketScoreboard,
  isEmptyCricketScoreboard,
  liveCricketScoreboard,
  resolveCricketBattingSide,
  tellsCricketResult,
} from './scoreboard';
import { orientTeamImages, withDistinctCodes, withScoreboardTeamImages } from './scoreboardTeams';
import { ScorePeekBubble, ScorePeekCard } from './ScorePeekContent';

const CARD_WIDTH = 236;

interface Props {
  externalFixtureId: string;
  /** What the event itself says, until the stream knows better. */
  fallbackBoard: CricketScoreboard;
  fallbackFetchedAtMs?: number;
  teamImages: Parameters<typeof withScoreboardTeamImages>[1];
}

/** The live score of one match in a bubble, which opens into a small scorecard. */
export function CricketScorePeek({
  externalFixtureId,
  fallbackBoard,
  fallbackFetchedAtMs,
  teamImages,
}: Props) {
  const { t } = useTranslation();
  const { snapshot, isLost } = useMatchLiveScore(externalFixtureId, fallbackFetchedAtMs);
  const score = useMemo(() => {
    const known = snapshot ? liveCricketScoreboard(snapshot) : fallbackBoard;
    // Who bats stands second, so the order of the crests says nothing: without a name they would be guessed.
    const crests = teamImages && orientTeamImages([known.teamA, known.teamB], teamImages);
    const board = withDistinctCodes(withScoreboardTeamImages(known, crests));
    const side = resolveCricketBattingSide(board, { fromLiveSnapshot: snapshot !== null });
    return {
      board,
      batting: side === 'B' ? board.teamB : board.teamA,
      hasScore: !isEmptyCricketScoreboard(board),
      isOver: tellsCricketResult(board.statusLine),
    };
  }, [snapshot, fallbackBoard, teamImages]);

  const content: ComponentProps<typeof ScorePeekCard> = {
    ...score,
    isLive: score.hasScore && !score.isOver && snapshot !== null && !isLost,
  };
  return (
    <FloatingPeek
      expandedWidth={CARD_WIDTH}
      labels={{
        show: t('event.scorePeekShow'),
        hide: t('event.scorePeekHide'),
        dragHint: t('event.scorePeekDragHint'),
      }}
      bubble={<ScorePeekBubble {...content} />}
      card={<ScorePeekCard {...content} />}
    />
  );
}
