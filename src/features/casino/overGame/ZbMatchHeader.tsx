/*
 * Draws the scoreboard of a live match: format and innings on top, the two teams at the sides and
 * the score between them. The texts come from two hooks, useMatchLine and useOversLine, which the
 * match list uses as well, so both places word a match alike. Each hook answers with an empty
 * string when it has nothing to tell. The gradient behind the card and the blinking live mark are
 * small components of their own.
 */
import { useId } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';

import { useTheme } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';
import { usePulse } from '@/ui/usePulse';

import { runRate, teamNames } from './overPhase';
import { TeamBadge } from './TeamBadge';
import type { ZbMatch } from './zorbatDocument';

/** "T20 · Innings 2" */
export function useMatchLine(match: ZbMatch | null): string {
  const { t } = useTranslation();
  const inning = match?.inning ?? null;
  const innings = inning === null ? null : t('casino.zbInnings', { inning: String(inning) });
  // Missing parts are dropped before joining, so a lone format or innings has no stray dot, and no
  // match at all gives an empty string.
  return [match?.format, innings].filter(Boolean).join(' · ');
}

/** "12.3 ov · CRR 7.74", which breaks at its dot alone. */
export function useOversLine(score: ZbMatch['score']): string {
  const { t } = useTranslation();
  // A match without a score gives an empty string, on which callers leave the whole line out.
  if (!score) return '';
  const rate = runRate(score.runs, score.overs);
  const parts = [t('casino.zbOversShort', { overs: String(score.overs) })];
  // Without a rate the line holds the overs alone.
  if (rate !== null) parts.push(t('casino.zbRunRate', { rate }));
  // Spaces within the parts become no-break ones, and so does the one before the dot. The plain
  // space after the dot is then the only place where a narrow screen can wrap the line.
  return parts.map((part) => part.replaceAll(' ', '\u00a0')).join('\u00a0· ');
}

/** The scoreboard. */
export function ZbMatchHeader({ match }: { match: ZbMatch }) {
  const { t } = useTranslation();
  const { shadows } = useTheme();
  const names = teamNames(match);
  const line = useMatchLine(match);
  const overs = useOversLine(match.score);
  // The minimum width keeps the column of a very short name from shrinking below 48.
  const team = (short: string) => (
    <Box alignItems="center" gap="space1" minWidth={48}>
      <TeamBadge short={short} />
      <Text variant="diceSmall" color="diceOnDark" numberOfLines={1}>
        {short}
      </Text>
    </Box>
  );
  return (
    <Box
      gap="space3"
      padding="space4"
      borderRadius="xl"
      overflow="hidden"
      style={[styles.card, shadows.elev2]}
    >
      <Ground />
      <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space2">
        <LivePill />
        <Text variant="diceSmall" color="diceHeroLabel" numberOfLines={1}>
          {line}
        </Text>
      </Box>
      <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space2">
        {team(names[0])}
        <Box flex={1} alignItems="center">
          <Text variant="diceClock" numberOfLines={1} adjustsFontSizeToFit fontVariant={['tabular-nums']}>
            {match.score ? `${match.score.runs}/${match.score.wickets}` : t('casino.zbVs')}
          </Text>
          {overs !== '' && (
            <Text variant="diceSmall" color="diceHeroLabel" fontVariant={['tabular-nums']}>
              {overs}
            </Text>
          )}
        </Box>
        {team(names[1])}
      </Box>
    </Box>
  );
}

/** Grass and night. */
function Ground() {
  // Each instance needs its own gradient id, as the fill refers to it by name. Characters outside
  // letters, digits and underscore are stripped because the id goes into url(#...).
  const id = `ground-${useId().replace(/\W/g, '')}`;
  return (
    <Svg style={StyleSheet.absoluteFill} width="100%" height="100%" preserveAspectRatio="none">
      <Defs>
        <LinearGradient id={id} x1="0" y1="0" x2="1" y2="1">
          <Stop offset="0" stopColor="#174A2A" />
          <Stop offset="0.55" stopColor="#14193D" />
          <Stop offset="1" stopColor="#14193D" />
        </LinearGradient>
      </Defs>
      <Rect width="100%" height="100%" fill={`url(#${id})`} />
    </Svg>
  );
}

function LivePill() {
  const { t } = useTranslation();
  // The animated style is applied to the dot alone; the label beside it stays steady.
  const pulse = usePulse({ to: 0.25, durationMs: 700 });
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space2"
      paddingHorizontal="space3"
      paddingVertical="space1"
      borderRadius="full"
      style={{ backgroundColor: 'rgba(224,69,63,0.18)' }}
    >
      <Animated.View style={[styles.dot, pulse]} />
      <Text variant="diceSmall" style={{ color: '#FF8A85' }}>
        {t('casino.zbLive')}
      </Text>
    </Box>
  );
}

/**
 * The card's own colour equals the gradient's last two stops, so it blends in wherever the drawing
 * does not cover it.
 */
const styles = StyleSheet.create({
  card: { backgroundColor: '#14193D' },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: '#FF5A5A' },
});
