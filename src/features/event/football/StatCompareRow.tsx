/*
 * Shows one statistic for both teams: a centred label with an optional glyph, and the two figures
 * below it. Each figure goes to StatFigures as a raw number and as formatted text.
 */
import { memo } from 'react';

import { FootballGlyph } from '@/features/sports/football/FootballGlyph';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { StatFigures } from './StatFigures';

interface Props {
  statKey: string;
  label: string;
  home: number;
  away: number;
  percent?: boolean;
  glyph?: string;
  /**
   * Read out for the whole row, which is a single element, so it has to carry the label and both
   * values.
   */
  accessibilityLabel: string;
}

/**
 * Percentages are rounded to whole numbers, so 47.6 gives "48%"; other values are written as they
 * are, so 1.35 stays "1.35".
 */
export const formatStat = (value: number, percent = false) =>
  percent ? `${Math.round(value)}%` : String(value);

/** One figure of both teams, and their shares of it. */
export const StatCompareRow = memo(function StatCompareRow({
  statKey,
  label,
  home,
  away,
  percent = false,
  glyph,
  accessibilityLabel,
}: Props) {
  return (
    <Box
      testID={`football-stat-${statKey}`}
      accessible
      role="img"
      aria-label={accessibilityLabel}
      gap="space1"
    >
      <Box flexDirection="row" alignItems="center" justifyContent="center" gap="space1">
        {glyph && <FootballGlyph kind={glyph} />}
        <Text variant="caption" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
          {label}
        </Text>
      </Box>
      <StatFigures
        home={{ value: home, text: formatStat(home, percent) }}
        away={{ value: away, text: formatStat(away, percent) }}
        width={44}
      />
    </Box>
  );
});
