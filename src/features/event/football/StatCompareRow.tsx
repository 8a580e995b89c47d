import { memo } from 'react';

import { FootballGlyph } from '@/features/sports/football/FootballGlyph';
import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { StatBar } from './StatBar';

interface Props {
  statKey: string;
  label: string;
  home: number;
  away: number;
  percent?: boolean;
  glyph?: string;
  accessibilityLabel: string;
}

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
      <Box flexDirection="row" alignItems="center">
        <Figure text={formatStat(home, percent)} leads={home >= away} align="left" />
        <StatBar home={home} away={away} height={4} />
        <Figure text={formatStat(away, percent)} leads={away >= home} align="right" />
      </Box>
    </Box>
  );
});

function Figure({ text, leads, align }: { text: string; leads: boolean; align: 'left' | 'right' }) {
  const rs = useRs();
  return (
    <Text
      variant={leads ? 'labelStrong' : 'label'}
      width={rs(44)}
      textAlign={align}
      fontVariant={['tabular-nums']}
      numberOfLines={1}
    >
      {text}
    </Text>
  );
}
