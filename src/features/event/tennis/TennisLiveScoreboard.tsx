/*
 * Draws the score of a tennis match as a table, with a header, a row for each player and a caption
 * below. tennisScoreboard turns the match into columns and rows, and the same columns and widths
 * go to the header and both rows, which keeps the figures in line. The state of the match is
 * worked out apart from the board, out of the match, the event's status, the winner market and the
 * clock, and it decides only what the caption says. Without a board the whole card is left out.
 */
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { formatKickoff } from '@/features/sports/matches/kickoff';
import type { TennisMatch } from '@/features/sports/matches/tennisMatch';
import { type TennisMatchState, tennisMatchState } from '@/features/sports/matches/tennisState';
import { useTennisNow } from '@/features/sports/matches/matchClocks';
import { isVoidedMarketStatus } from '@/market/marketStatus';
import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { type TennisScoreboardColumn, tennisScoreboard } from './tennisScoreboard';
import { TennisScoreboardRow } from './TennisScoreboardRow';

interface Props {
  match: TennisMatch;
  eventStatus: string;
  /** False once the market on the winner is settled, closed or voided; null without one. */
  winnerTradable: boolean | null;
  /** When the event was last read, in ms; null before. */
  fetchedAt: number | null;
}

const SETS_WIDTH = 44;
/**
 * Up to three columns get 28 each; four or more get 24, so that five take 120 and not 140 and
 * leave the names more room. These are unscaled: the header and the rows pass them through rs
 * themselves.
 */
const columnWidthFor = (columns: number) => (columns > 3 ? 24 : 28);

/** The whole score, a column for each set. */
export const TennisLiveScoreboard = memo(function TennisLiveScoreboard({
  match,
  eventStatus,
  winnerTradable,
  fetchedAt,
}: Props) {
  const board = useMemo(() => tennisScoreboard(match), [match]);
  const now = useTennisNow(match.startsAt);
  // Stands after the hooks, which have to run in the same order on every render, with or without a
  // board.
  if (!board) return null;
  const { columns, rows } = board;
  // The order matters: the first row is drawn with player1 and the second with player2. Each is
  // compared with the other by a strict "greater than", so at one set each neither side leads.
  const [first, second] = rows;
  const widths = { columnWidth: columnWidthFor(columns.length), setsWidth: SETS_WIDTH };
  const state = tennisMatchState({ match, eventStatus, winnerTradable, now });
  // The time that comes with the score wins over the time of reading the event. fetchedAt is
  // compared with null, so 0 would still count as a time; NaN would make toISOString throw.
  const asOf = match.score?.asOf ?? (fetchedAt === null ? null : new Date(fetchedAt).toISOString());
  return (
    <Box
      overflow="hidden"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
    >
      <HeaderRow columns={columns} {...widths} />
      <TennisScoreboardRow
        player={match.player1}
        row={first}
        leading={first.setsWon > second.setsWon}
        {...{ columns, ...widths }}
      />
      <TennisScoreboardRow
        player={match.player2}
        row={second}
        leading={second.setsWon > first.setsWon}
        {...{ columns, ...widths }}
      />
      <Caption kind={state.kind} completion={match.score?.completion} {...{ eventStatus, asOf, now }} />
    </Box>
  );
});

interface HeaderProps {
  columns: readonly TennisScoreboardColumn[];
  columnWidth: number;
  setsWidth: number;
}

/**
 * The empty flexible box stands where the rows have the player, and pushes the set numbers over
 * their columns. That works only as long as both places scale the same widths with rs.
 */
function HeaderRow({ columns, columnWidth, setsWidth }: HeaderProps) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box flexDirection="row">
      <Box flex={1} />
      {columns.map(({ set, matchTiebreak, inPlay }) => (
        <Box
          key={set}
          width={rs(columnWidth)}
          alignItems="center"
          paddingVertical="space2"
          backgroundColor={inPlay ? 'no50' : undefined}
        >
          <Text
            variant="micro"
            color={inPlay ? 'no500' : 'textSecondary'}
            numberOfLines={1}
            aria-label={
              matchTiebreak
                ? t('tennis.scoreboard.matchTiebreakLabel')
                : t('tennis.scoreboard.setLabel', { number: set })
            }
          >
            {matchTiebreak ? t('tennis.scoreboard.matchTiebreak') : set}
          </Text>
        </Box>
      ))}
      <Box
        width={rs(setsWidth)}
        alignItems="center"
        paddingVertical="space2"
        borderLeftWidth={1}
        borderColor="surfaceDivider"
      >
        <Text
          variant="micro"
          color="textSecondary"
          textTransform="uppercase"
          letterSpacing={0.5}
          {...LETTER_ROOM}
          numberOfLines={1}
        >
          {t('tennis.scoreboard.sets')}
        </Text>
      </Box>
    </Box>
  );
}

interface CaptionProps {
  kind: TennisMatchState['kind'];
  completion: string | undefined;
  eventStatus: string;
  asOf: string | null;
  now: number;
}

/**
 * Only looked up for a match that is over and whose event isn't voided.
 */
const ENDINGS = {
  retired: 'tennis.scoreboard.retired',
  walkover: 'tennis.scoreboard.walkover',
  final: 'tennis.scoreboard.final',
} as const;

function Caption({ kind, completion, eventStatus, asOf, now }: CaptionProps) {
  const { t } = useTranslation();
  if (kind === 'upcoming') return null;
  // Whatever isn't a retirement or a walkover ends as "final", also undefined or a score still
  // marked "live" when the state already says "over".
  const ending = completion === 'retired' || completion === 'walkover' ? completion : 'final';
  // Undefined if there is no time to format; the caption then says that the match is in play,
  // without the "as of" part.
  const time = formatKickoff(asOf, now)?.time;
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      paddingHorizontal="space3"
      paddingVertical="space2"
      borderTopWidth={1}
      borderColor="surfaceDivider"
      style={{ gap: 6 }}
    >
      {kind === 'inPlay' && <Box width={8} height={8} borderRadius="full" backgroundColor="no500" />}
      <Text variant="meta" color="textSecondary" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
        {kind === 'over' ? (
          t(isVoidedMarketStatus(eventStatus) ? 'common.cancelled' : ENDINGS[ending])
        ) : (
          <Text variant="metaStrong" color="no500">
            {t('tennis.scoreboard.inPlay')}
          </Text>
        )}
        {kind === 'inPlay' && time && ` · ${t('tennis.scoreboard.asOf', { time })}`}
      </Text>
    </Box>
  );
}
