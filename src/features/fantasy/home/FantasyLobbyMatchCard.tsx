/*
 * Draws the card at the head of a match's lobby in one of two shapes: without a board, the two
 * sides with the status between them; with one, the liveCard or else the score strip. The toss is
 * worked out first, because it decides both the band at the foot and whether the strip hides its
 * own. FantasyLiveScoreCard draws a full score card that fits the liveCard slot.
 */
import { memo, type ReactElement } from 'react';

import { CricketScoreCard } from '@/features/event/cricket/CricketScoreCard';
import { DarkPart } from '@/features/event/DarkPart';
import type { CricketScoreboard } from '@/features/sports/cricket/scoreboard';
import { useRs } from '@/theme/theme';
import { Box } from '@/ui/primitives';

import type { FantasyHomeMatch } from '../data/matches';
import type { FantasyMatchStatusRecord } from '../data/phases';
import { TossBand } from '../kit/FantasyMatchCard';
import { awaySide, FantasyMatchSides, homeSide } from '../kit/FantasyMatchSides';
import { FantasyMatchStatus } from '../kit/FantasyMatchStatus';
import { MatchLine } from '../kit/FantasyMyMatchCard';
import { FantasyScoreStrip } from '../kit/FantasyScoreStrip';
import { parseStatusDetails } from '../kit/statusDetails';
import { formatTossDecisionText } from '../kit/tossNote';

interface Props {
  sides: Partial<
    Pick<
      FantasyHomeMatch,
      'homeShortName' | 'awayShortName' | 'homeTeamName' | 'awayTeamName' | 'homeImageUrl' | 'awayImageUrl'
    >
  >;
  league: string | null;
  /** Which of its league's matches this is. */
  matchDetail: string | null;
  /** Null while nobody knows when it starts. */
  status: FantasyMatchStatusRecord | null;
  /**
   * Has an effect only without a board, as part of the status between the sides.
   */
  lineupsOut: boolean;
  board: CricketScoreboard | null;
  /**
   * Wins over a toss found in the board's status line.
   */
  tossNote: string | null;
  /** In place of the scores, from edge to edge. */
  liveCard?: ReactElement | null;
}

/** The match at the head of its lobby: who plays and when, or how it stands, and what the toss has decided. */
export const FantasyLobbyMatchCard = memo(function FantasyLobbyMatchCard({
  sides,
  league,
  matchDetail,
  status,
  lineupsOut,
  board,
  tossNote,
  liveCard,
}: Props) {
  const rs = useRs();
  const toss = tossTextOf(tossNote, board);
  // A live card reaches the edges, so the outer padding goes and the top line brings its own. A
  // liveCard without a board changes nothing: the sides are drawn, with padding.
  const filled = Boolean(board && liveCard);
  // With a board the scores take the middle, so the status moves up to the top line. It is enough
  // to bring that line up by itself, with neither league nor detail; without a board this is null.
  const badge = board && status && <FantasyMatchStatus status={status} fixedWidth={false} />;
  return (
    <Box
      overflow="hidden"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
    >
      <Box
        paddingHorizontal={filled ? undefined : 'space3'}
        paddingVertical={filled ? undefined : 'space2'}
        style={{ gap: rs(5) }}
      >
        {Boolean(league || matchDetail || badge) && (
          <Box
            flexDirection="row"
            alignItems="center"
            gap="space2"
            style={filled && { paddingHorizontal: rs(12), paddingTop: rs(4) }}
          >
            <Box flex={1} minWidth={0}>
              <MatchLine tournament={league ?? ''} detail={matchDetail} lines={1} />
            </Box>
            {badge && <Box flexShrink={0}>{badge}</Box>}
          </Box>
        )}
        {board ? (
          (liveCard ?? <FantasyScoreStrip board={board} hideToss={Boolean(toss)} />)
        ) : (
          <FantasyMatchSides
            home={homeSide(sides)}
            away={awaySide(sides)}
            center={status && <FantasyMatchStatus status={status} lineupsOut={lineupsOut} />}
          />
        )}
      </Box>
      {toss && <TossBand note={toss} />}
    </Box>
  );
});

/**
 * Gives the toss in one wording, whichever source tells of it. With no note and a statusLine of
 * 'IND opted to bat' the result is 'IND won toss and elected to bat'. An empty note counts as
 * none.
 */
function tossTextOf(note: string | null, board: CricketScoreboard | null): string | null {
  if (note) return formatTossDecisionText(note);
  const details = board && parseStatusDetails(board.statusLine, board);
  // Without a board, or with a status line that isn't about the toss, this is null: no band is
  // drawn and the strip is told to hide nothing.
  return details?.type === 'toss' ? formatTossDecisionText(details.text) : null;
}

/** The full score card of a match in play, for the lobby's card; dark whatever the app is. */
export const FantasyLiveScoreCard = memo(function FantasyLiveScoreCard({
  board,
}: {
  /**
   * Can't be null: unlike the lobby card, this one has no other shape to fall back on.
   */
  board: CricketScoreboard;
}) {
  return (
    <DarkPart>
      <CricketScoreCard
        board={board}
        fromLiveSnapshot
        mode="live"
        compact
        featuredMarket={null}
        statusNote={null}
      />
    </DarkPart>
  );
});
