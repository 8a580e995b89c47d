/*
 * Compares the two players figure by figure, with a legend on top that gives each name its
 * coloured dot. tennisStatRows decides which figures there are, in which order and how they are
 * written; the card adds the translated labels and the sentence for screen readers. Each row then
 * hands both figures to the StatFigures that football uses as well.
 */
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import type { TennisMatch } from '@/features/sports/matches/tennisMatch';
import { tennisShortName } from '@/features/sports/tennis/tennisShortName';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { StatFigures } from '../football/StatFigures';
import { type TennisStatFigure, type TennisStatKey, tennisStatRows } from './tennisStatRows';

/** How both players serve and return, a bar for each figure. */
export const TennisStatsCard = memo(function TennisStatsCard({
  match: { stats, player1, player2 },
}: {
  /**
   * Just the three fields in use, so a caller can pass a whole match or only these.
   */
  match: Pick<TennisMatch, 'stats' | 'player1' | 'player2'>;
}) {
  const { t } = useTranslation();
  const rows = useMemo(() => tennisStatRows(stats), [stats]);
  // No figures, no card: tennisStatRows gives an empty list for null, and also leaves out a figure
  // that neither player has.
  if (rows.length === 0) return null;
  return (
    <Box
      padding="space3"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
      style={{ gap: 10 }}
    >
      <Box flexDirection="row" alignItems="center" gap="space2">
        <SideKey name={player1.name} side="player1" />
        <Text variant="caption" color="textSecondary" numberOfLines={1}>
          {t('tennis.stats.title')}
        </Text>
        <SideKey name={player2.name} side="player2" />
      </Box>
      {rows.map((row) => {
        // Used twice, as the visible title of the row and within its spoken summary, so the two
        // can't differ.
        const label = t(`tennis.stats.${row.key}`);
        return (
          <TennisStatRow
            key={row.key}
            statKey={row.key}
            label={label}
            player1={row.player1}
            player2={row.player2}
            accessibilityLabel={t('tennis.stats.summary', {
              stat: label,
              player1: player1.name,
              value1: row.player1.text,
              player2: player2.name,
              value2: row.player2.text,
            })}
          />
        );
      })}
    </Box>
  );
});

/**
 * The second side is laid out in reverse, which puts both dots at the outer edges and the names
 * towards the middle. Both sides have the same flex, so the title between them stays centred
 * however long the names are.
 */
function SideKey({ name, side }: { name: string; side: 'player1' | 'player2' }) {
  const isFirst = side === 'player1';
  return (
    <Box
      flex={1}
      minWidth={0}
      flexDirection={isFirst ? 'row' : 'row-reverse'}
      alignItems="center"
      style={{ gap: 6 }}
    >
      <Box
        width={8}
        height={8}
        borderRadius="full"
        flexShrink={0}
        backgroundColor={isFirst ? 'chartLineA' : 'chartLineB'}
      />
      <Text variant="captionStrong" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
        {tennisShortName(name)}
      </Text>
    </Box>
  );
}

interface RowProps {
  /**
   * Only goes into the test ID; the words shown come from the label.
   */
  statKey: TennisStatKey;
  label: string;
  player1: TennisStatFigure;
  player2: TennisStatFigure;
  accessibilityLabel: string;
}

export const TennisStatRow = memo(function TennisStatRow({
  statKey,
  label,
  player1,
  player2,
  accessibilityLabel,
}: RowProps) {
  // The row is read as one image with the full sentence, since a bare "3/7" wouldn't say whose
  // figure it is. StatFigures knows a home and an away side; player1 takes the place of home.
  return (
    <Box testID={`tennis-stat-${statKey}`} accessible role="img" aria-label={accessibilityLabel} gap="space1">
      <Text variant="caption" color="textSecondary" textAlign="center" {...LETTER_ROOM} numberOfLines={1}>
        {label}
      </Text>
      <StatFigures home={player1} away={player2} width={48} />
    </Box>
  );
});
