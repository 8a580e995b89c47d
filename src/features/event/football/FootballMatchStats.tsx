/*
 * Builds a card of comparison rows from a match's stats and, where its state has one, the score.
 * footballStatRows decides which rows exist, and FOOTBALL_STAT_ROWS supplies the text key and
 * glyph for each. Above the rows stand a colour key for the two teams and, during live play, the
 * added minutes.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { FootballGlyph } from '@/features/sports/football/FootballGlyph';
import { matchTeamLabels } from '@/features/sports/football/teamLabels';
import type { FootballMatch, FootballSide } from '@/features/sports/matches/footballMatch';
import { footballMatchState } from '@/features/sports/matches/footballState';
import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { FOOTBALL_STAT_ROWS, footballStatRows } from './footballStatRows';
import { formatStat, StatCompareRow } from './StatCompareRow';

/** What both teams have done so far, a bar for each figure. */
export const FootballMatchStats = memo(function FootballMatchStats({ match }: { match: FootballMatch }) {
  const { t } = useTranslation();
  const { stats, live, home, away } = match;
  const state = footballMatchState(match);
  // Some kinds of state have no score field, hence the check with "in"; null is passed for those.
  const rows = footballStatRows(stats, 'score' in state ? state.score : null);
  // Without rows the whole card is left out, heading included.
  if (rows.length === 0) return null;
  const codes = matchTeamLabels(match);
  // Counts only while the live status is 'live'. A missing number becomes 0, and 0 hides the line,
  // so 4 shows it and null does not.
  const addedMinutes = live?.status === 'live' ? (live.injuryMinutes ?? 0) : 0;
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
        <TeamKey label={codes.home} side="home" />
        <Text variant="caption" {...LETTER_ROOM} numberOfLines={1}>
          {t('football.stats.title')}
        </Text>
        <TeamKey label={codes.away} side="away" />
      </Box>
      {addedMinutes !== 0 && <AddedTime minutes={addedMinutes} />}
      {rows.map(({ key, ...values }) => {
        // The annotation makes glyph optional, so it can be read for any key, while text keeps its
        // exact key types for the translation call below.
        const look: { text: (typeof FOOTBALL_STAT_ROWS)[typeof key]['text']; glyph?: string } =
          FOOTBALL_STAT_ROWS[key];
        const label = t(`football.stats.${look.text}`);
        // Possession is the one row shown in percent. The same flag goes to the row and to the
        // spoken summary, so 54.6 is "55%" in both.
        const percent = key === 'possession';
        return (
          <StatCompareRow
            key={key}
            statKey={key}
            glyph={look.glyph}
            {...{ label, percent, ...values }}
            accessibilityLabel={t('football.stats.summary', {
              stat: label,
              home: home.name,
              homeValue: formatStat(values.home, percent),
              away: away.name,
              awayValue: formatStat(values.away, percent),
            })}
          />
        );
      })}
    </Box>
  );
});

/**
 * The away key is mirrored, which puts its dot at the outer edge like the home one. Both take an
 * equal share of the width, so the title between them stays centred, and a long label is cut
 * instead of pushing it aside. The dot colours are those StatBar uses for the two sides and must
 * change together with them.
 */
function TeamKey({ label, side }: { label: string; side: FootballSide }) {
  const rs = useRs();
  const isHome = side === 'home';
  return (
    <Box
      flex={1}
      minWidth={0}
      flexDirection={isHome ? 'row' : 'row-reverse'}
      alignItems="center"
      style={{ gap: 6 }}
    >
      <Box
        width={rs(8)}
        height={rs(8)}
        borderRadius="full"
        flexShrink={0}
        backgroundColor={isHome ? 'chartLineA' : 'chartLineB'}
      />
      <Text variant="captionStrong" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
        {label}
      </Text>
    </Box>
  );
}

/**
 * One label serves as both the visible text and the spoken one; the group is a single element, so
 * the glyph is not read out separately.
 */
function AddedTime({ minutes }: { minutes: number }) {
  const { t } = useTranslation();
  const label = t('football.stats.addedTime', { minutes });
  return (
    <Box
      accessible
      role="img"
      aria-label={label}
      flexDirection="row"
      alignItems="center"
      justifyContent="center"
      gap="space1"
    >
      <FootballGlyph kind="added_time" />
      <Text variant="captionStrong" fontVariant={['tabular-nums']} {...LETTER_ROOM} numberOfLines={1}>
        {label}
      </Text>
    </Box>
  );
}
