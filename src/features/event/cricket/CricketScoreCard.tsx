/*
 * Draws the score of a cricket match as a card with an upper row, a lower strip and an optional
 * note. The batting side is worked out once from the board, and both the choice of row and the
 * teams' statuses hang on it. In live mode with a side batting, the row shows that side alone
 * beside its last ball; otherwise both teams stand around a divider. The strip below holds the
 * chances in prediction mode and the run rates in live mode. A bordered box of fixed height is
 * exported as the skeleton.
 */
import { useTranslation } from 'react-i18next';

import { type CricketScoreboard, NO_SCORE } from '@/features/sports/cricket/scoreboard';
import { cricketHero } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { cardSizes } from './cardSizes';
import { LastBallCallout } from './LastBallCallout';
import { PredictionStrip } from './PredictionStrip';
import { StatsStrip } from './StatsStrip';
import { TeamBlock, type TeamStatus } from './TeamBlock';
import type { CricketFeaturedMarket } from './teamChances';
import { battingSideOf } from './useCricketBoard';

/** What people expect, or what happens on the field. */
export type CricketMode = 'prediction' | 'live';

interface Props {
  board: CricketScoreboard;
  /** Team B bats then. */
  fromLiveSnapshot: boolean;
  mode: CricketMode;
  featuredMarket: CricketFeaturedMarket | null;
  statusNote: string | null;
  /** Without a frame, for a place that has one. */
  compact?: boolean;
  /** Nobody bats any more, whatever the last score says. */
  isOver?: boolean;
  /** See `teamChances`. */
  canDraw?: boolean;
}

/** The score of a match; stands in a `DarkPart`. */
export function CricketScoreCard({
  board,
  fromLiveSnapshot,
  mode,
  featuredMarket,
  statusNote,
  compact = false,
  isOver = false,
  canDraw = false,
}: Props) {
  const rs = useRs();
  // May come back without a side, and the row has to allow for that: live mode then falls back to
  // showing both teams.
  const batting = battingSideOf(board, { fromLiveSnapshot, isOver });
  // Batting is asked first, so a side that is in but still has NO_SCORE reads as batting. Once the
  // match is over, a side without a score gets null, since its turn won't come any more.
  const statusOf = (side: 'A' | 'B'): TeamStatus => {
    if (batting === side) return 'batting';
    return !isOver && board[`team${side}`].score === NO_SCORE ? 'yetToBat' : null;
  };
  return (
    <Box
      style={[
        { backgroundColor: cricketHero.card, padding: rs(12), gap: rs(12) },
        !compact && { borderWidth: 1, borderRadius: rs(16), borderColor: cricketHero.cardBorder },
      ]}
    >
      {mode === 'live' && batting ? (
        <LiveBattingRow board={board} battingSide={batting} compact={compact} />
      ) : (
        <Box flexDirection="row" alignItems="center">
          <TeamBlock team={board.teamA} status={statusOf('A')} align="left" compact={compact} />
          <VsDivider />
          <TeamBlock team={board.teamB} status={statusOf('B')} align="right" compact={compact} />
        </Box>
      )}
      {mode === 'prediction' ? (
        <PredictionStrip board={board} featuredMarket={featuredMarket} canDraw={canDraw} />
      ) : (
        <StatsStrip board={board} compact={compact} />
      )}
      {(mode === 'live' || isOver) && statusNote && (
        <Text variant="label" textAlign="center" numberOfLines={2} {...LETTER_ROOM}>
          {statusNote}
        </Text>
      )}
    </Box>
  );
}

/**
 * Height is left out because the two places that use the line differ: one sets a fixed 64, the
 * other takes it from `cardSizes`.
 */
const TILTED = { width: 1, backgroundColor: cricketHero.divider, transform: [{ rotate: '18deg' }] };

/**
 * The word lies on a patch in the card's own colour, which hides the middle of the tilted line
 * behind it. Being absolute, the patch takes no room from the line.
 */
function VsDivider() {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box alignItems="center" justifyContent="center" style={{ width: rs(30) }}>
      <Box style={[TILTED, { height: rs(64) }]} />
      <Box position="absolute" style={{ backgroundColor: cricketHero.card, paddingVertical: rs(2) }}>
        <Text variant="metaStrong" color="textSecondary">
          {t('event.vs')}
        </Text>
      </Box>
    </Box>
  );
}

interface RowProps {
  board: CricketScoreboard;
  battingSide: 'A' | 'B';
  compact: boolean;
}

function LiveBattingRow({ board, battingSide, compact }: RowProps) {
  const rs = useRs();
  // Undefined before the first ball of an over. Its key becomes the callout's React key, so a new
  // ball mounts a new callout and the pop plays again; with the same key only the text would
  // change.
  const lastBall = board.currentOverBalls.at(-1);
  return (
    <Box flexDirection="row" alignItems="center">
      <TeamBlock team={board[`team${battingSide}`]} status="batting" align="left" compact={compact} />
      <Box style={[TILTED, { height: rs(cardSizes(compact).divider) }]} />
      <Box flex={1} alignItems="center">
        <LastBallCallout key={lastBall?.key ?? 'none'} ball={lastBall} />
      </Box>
    </Box>
  );
}

export function CricketScoreCardSkeleton() {
  const rs = useRs();
  const { card, cardBorder } = cricketHero;
  return (
    <Box
      borderWidth={1}
      style={{ height: rs(170), backgroundColor: card, borderColor: cardBorder, borderRadius: rs(16) }}
    />
  );
}
