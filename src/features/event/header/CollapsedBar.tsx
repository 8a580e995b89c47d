/*
 * Draws the single row that stands in for the full header once the page is scrolled up.
 * `CollapsedBar` picks a skeleton while a score is awaited, and otherwise a prediction or a
 * cricket row by the kind of the board. All three fill the same two columns, so the layout holds
 * when one gives way to another. The prediction row takes its chance and status from hooks of
 * `LiveMarket`, inside which the header renders this bar.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import { type CricketScoreboard, lastInnings } from '@/features/sports/cricket/scoreboard';
import { mediaHeroSs1 } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';
import { StatusPill } from '@/ui/badges/StatusPill';
import { LiveIndicator } from '@/ui/cards/LiveIndicator';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { Faint } from './CricketScoreCard';
import type { EventDetailHeroView, PredictionScoreboardView } from './heroView';
import { LeadingSide, MainMarketStatus } from './PredictionScoreboard';

interface Props {
  view: EventDetailHeroView;
  board: EventDetailHeroView['scoreboard'];
  /** The board waits for its first live score. */
  awaitsScore: boolean;
  /** Of the main market, where it isn't the only one. */
  question: string | null;
}

/** What is left of the header when the page is scrolled up. */
export function CollapsedBar({ view, board, awaitsScore, question }: Props) {
  // Has to come before the test of the kind: the board is a cricket one already, but holds only
  // what came with the view.
  if (awaitsScore) return <CollapsedRowSkeleton />;
  return board.kind === 'prediction' ? (
    <PredictionRow view={view} board={board} question={question} />
  ) : (
    <CricketRow isLive={view.isLive} board={board} />
  );
}

/**
 * The right side takes at most half of the width. The left side fills the rest, and its one-line
 * texts are cut off there.
 */
const Columns = ({ left, right }: { left: ReactNode; right: ReactNode }) => (
  <Box flex={1} flexDirection="row" alignItems="center" gap="space3">
    <Box flex={1} alignItems="flex-start" gap="space1">
      {left}
    </Box>
    <Box maxWidth="50%" alignItems="flex-end">
      {right}
    </Box>
  </Box>
);

/**
 * Without a color the theme's `textPrimary` holds. The cricket row passes its own, since it lies
 * on the media gradient and not on the page's surface.
 */
const Figure = ({ color, children }: { color?: string; children: ReactNode }) => (
  <Text
    variant="captionBold"
    color="textPrimary"
    fontVariant={['tabular-nums']}
    numberOfLines={1}
    style={[LETTER_ROOM.style, color !== undefined && { color }]}
  >
    {children}
  </Text>
);

interface PredictionRowProps extends Pick<Props, 'view' | 'question'> {
  board: PredictionScoreboardView;
}

/**
 * An empty `statusLine` hides the second line on the right altogether. Otherwise the question
 * takes the place of the status, which is shown only when `question` is null.
 */
function PredictionRow({ view, board, question }: PredictionRowProps) {
  const { t } = useTranslation();
  return (
    <Columns
      left={
        <>
          <Text variant="labelStrong" color="textPrimary" {...LETTER_ROOM} numberOfLines={1}>
            {view.title}
          </Text>
          {view.isLive && (
            <StatusPill kind="live" compact>
              {t('common.live')}
            </StatusPill>
          )}
        </>
      }
      right={
        <>
          <Figure>
            <LeadingSide board={board} />
          </Figure>
          {board.statusLine !== '' && (
            <Text variant="footnote" color="textSecondary" {...LETTER_ROOM} numberOfLines={1}>
              {/* "IPL 2027 Winner, No 94%" would not say who. */}
              {question ?? <MainMarketStatus />}
            </Text>
          )}
        </>
      }
    />
  );
}

const { highlight, text } = mediaHeroSs1;

/**
 * Shows team B's figures alone on the right. Code "IND", innings "120/3" and overs "15.2" give
 * "IND 120/3 (15.2)"; an empty part drops out together with its space.
 */
function CricketRow({ isLive, board }: { isLive: boolean; board: CricketScoreboard }) {
  const { teamA, teamB, target, runsNeeded, ballsLeft } = board;
  // Runs and balls are tested against null and not for truth, so a 0 still counts as known and the
  // line can read "need 4 in 0".
  const isChase = target > 0 && runsNeeded !== null && ballsLeft !== null;
  return (
    <Columns
      left={
        <>
          <Text variant="labelStrong" numberOfLines={1} style={{ color: text }}>
            {`${teamA.code} v ${teamB.code}`}
          </Text>
          {isLive && <LiveIndicator compact />}
        </>
      }
      right={
        <>
          <Figure color={text}>
            {[teamB.code, lastInnings(teamB.score), teamB.overs && `(${teamB.overs})`]
              .filter(Boolean)
              .join(' ')}
          </Figure>
          {isChase && (
            <Text
              variant="footnote"
              fontVariant={['tabular-nums']}
              numberOfLines={1}
              style={{ color: highlight }}
            >
              {`need ${runsNeeded} in ${ballsLeft}`}
            </Text>
          )}
        </>
      }
    />
  );
}

/**
 * The same two bars serve both columns; `Columns` aligns them to the start on the left and to the
 * end on the right.
 */
function CollapsedRowSkeleton() {
  const rs = useRs();
  const bars = (
    <>
      <Faint width={rs(84)} height={rs(12)} />
      <Faint width={rs(52)} height={rs(10)} />
    </>
  );
  return <Columns left={bars} right={bars} />;
}
