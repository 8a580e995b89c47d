/*
 * Draws one player's line of the scoreboard: picture and names, the games of each set, then the
 * sets won. The columns come from the same board as the cells and set the widths and the tint of
 * the set in play, while the cells bring the figures. For a screen reader the row is a single
 * image with one summary, so the texts inside aren't read one by one.
 */
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import type { TennisPlayer } from '@/features/sports/matches/tennisMatch';
import { TennisPlayerAvatar } from '@/features/sports/tennis/TennisPlayerAvatar';
import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { tennisCountryLine } from './tennisCountry';
import type { TennisScoreboardCell, TennisScoreboardColumn, TennisScoreboardLine } from './tennisScoreboard';

interface Props {
  player: TennisPlayer;
  row: TennisScoreboardLine;
  /**
   * Matched with the row's cells by position, so both must be in the same order. A column without
   * a cell keeps its width and stays empty, which holds the later sets in place.
   */
  columns: readonly TennisScoreboardColumn[];
  /** Widths are scaled here. */
  columnWidth: number;
  /**
   * Has to be the width that the header got, or the sets won no longer stand below their title.
   */
  setsWidth: number;
  /** Whether this side has won more sets. */
  leading: boolean;
}

/** One side's games, set by set, and the sets that it has won. */
export const TennisScoreboardRow = memo(function TennisScoreboardRow({
  player,
  row: { side, cells, setsWon, winner },
  columns,
  columnWidth,
  setsWidth,
  leading,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // Cells with 6, 3 and 7 games are read out as "6, 3, 7". Tie-break points aren't part of the
  // summary.
  const games = cells.map((cell) => cell.games).join(', ');
  return (
    <Box
      testID={`tennis-scoreboard-${side}`}
      accessible
      role="img"
      aria-label={t('tennis.scoreboard.rowSummary', { player: player.name, games, sets: setsWon })}
      flexDirection="row"
      borderTopWidth={1}
      borderColor="surfaceDivider"
    >
      <Box flex={1} minWidth={0} flexDirection="row" alignItems="center" padding="space3" style={{ gap: 10 }}>
        <TennisPlayerAvatar player={player} size={40} testID={`tennis-scoreboard-${side}-avatar`} />
        <Names player={player} />
      </Box>
      {columns.map(({ set, inPlay }, at) => (
        <Box
          key={set}
          width={rs(columnWidth)}
          alignItems="center"
          justifyContent="center"
          backgroundColor={inPlay ? 'no50' : undefined}
        >
          {cells[at] && <Games {...cells[at]} />}
        </Box>
      ))}
      <Box
        width={rs(setsWidth)}
        alignItems="center"
        justifyContent="center"
        borderLeftWidth={1}
        borderColor="surfaceDivider"
      >
        <Text
          variant="cardTitle"
          color={leading || winner ? 'textPrimary' : 'textSecondary'}
          fontVariant={['tabular-nums']}
        >
          {setsWon}
        </Text>
      </Box>
    </Box>
  );
});

/**
 * A pair gets a line for each partner, cut off after one line; a single player's name may run over
 * two. The country line is left out when no country is known.
 */
function Names({ player }: { player: TennisPlayer }) {
  const { i18n } = useTranslation();
  const { name, partners } = player;
  // Worked out again when the language changes, as the names of countries depend on it.
  const country = useMemo(() => tennisCountryLine(player, i18n.language), [player, i18n.language]);
  return (
    <Box flex={1} minWidth={0}>
      {partners ? (
        partners.map((partner) => (
          <Text key={partner.name} variant="cardTitle" {...LETTER_ROOM} numberOfLines={1}>
            {partner.name}
          </Text>
        ))
      ) : (
        <Text variant="cardTitle" {...LETTER_ROOM} numberOfLines={2}>
          {name}
        </Text>
      )}
      {country && (
        <Text variant="meta" color="textSecondary" {...LETTER_ROOM} numberOfLines={1}>
          {country}
        </Text>
      )}
    </Box>
  );
}

/**
 * Sets the tie-break points small at the upper right of the games. They are compared with null and
 * not just tested for truth, because a tie-break lost without a point must still show its 0.
 */
function Games({ games, tiebreakPoints, ahead }: TennisScoreboardCell) {
  const rs = useRs();
  return (
    <Box flexDirection="row" alignItems="flex-start">
      <Text
        variant="cardTitle"
        color={ahead ? 'textPrimary' : 'textSecondary'}
        fontVariant={['tabular-nums']}
        numberOfLines={1}
      >
        {games}
      </Text>
      {tiebreakPoints !== null && (
        <Text
          variant="micro"
          color="textSecondary"
          fontSize={rs(9)}
          lineHeight={rs(12)}
          fontVariant={['tabular-nums']}
        >
          {tiebreakPoints}
        </Text>
      )}
    </Box>
  );
}
