/*
 * Draws a pressable card for one match, with a band at its foot once there is a toss note. The
 * status and the scoreboard come from hooks that take the match; the toss note is worked out from
 * the match and that scoreboard. The same values feed both the visible parts and one spoken label,
 * so a new fact on the card has to be added in both places. `TossBand` is exported and needs
 * nothing but the note.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';

import { useIsDarkAppearance, useRs, useTheme } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatMatchDetail } from '../data/format';
import type { FantasyHomeMatch } from '../data/matches';
import { matchStatusLabel, useFantasyMatchStatus } from '../data/phases';
import { awaySide, FantasyMatchSides, homeSide } from './FantasyMatchSides';
import { FantasyMatchStatus } from './FantasyMatchStatus';
import { MatchLine } from './FantasyMyMatchCard';
import { LineupLiveDot } from './LineupLiveDot';
import { pressedStyle } from './pressedStyle';
import { resolveMatchTossNote } from './tossNote';
import { useFantasyScoreboard } from './useFantasyScoreboard';

interface Props {
  match: FantasyHomeMatch;
  /**
   * `memo` compares this by identity: a function made anew at each render of the list draws every
   * card again.
   */
  onPress: () => void;
}

/** A match in the lists of the area: who plays, when, and what the toss has decided. */
export const FantasyMatchCard = memo(function FantasyMatchCard({ match, onPress }: Props) {
  const { t } = useTranslation();
  const status = useFantasyMatchStatus(match);
  const toss = resolveMatchTossNote(match, useFantasyScoreboard(match));
  const detail = formatMatchDetail(match);
  const { tournamentName, lineupsOut, contestCount } = match;
  // Parts that don't apply are false, undefined or empty and are filtered out before joining, so
  // no stray full stops are read. The count is compared with undefined because 0 is a count to be
  // told: a plain truth test would drop it.
  const label = [
    t('fantasy.vs', { home: match.homeShortName, away: match.awayShortName }),
    tournamentName,
    detail,
    matchStatusLabel(status, t),
    lineupsOut && t('fantasy.lineupsOut'),
    toss,
    contestCount !== undefined && t('fantasy.contestCount', { count: contestCount }),
  ];
  return (
    <Pressable
      role="button"
      aria-label={label.filter(Boolean).join('. ')}
      onPress={onPress}
      style={pressedStyle}
    >
      <Box
        overflow="hidden"
        borderWidth={1}
        borderColor="borderDefault"
        borderRadius="lg"
        backgroundColor="surfaceCard"
      >
        <Box gap="space3" padding="space3">
          <Box flexDirection="row" alignItems="center" gap="space2">
            <Box flex={1} minWidth={0}>
              <MatchLine tournament={tournamentName} detail={detail} lines={2} />
            </Box>
            <Lineups areOut={lineupsOut} />
          </Box>
          <FantasyMatchSides
            home={homeSide(match)}
            away={awaySide(match)}
            center={<FantasyMatchStatus status={status} />}
          />
        </Box>
        {toss && <TossBand note={toss} />}
      </Box>
    </Pressable>
  );
});

/**
 * The bell stands for line-ups that are still to come; it has no text of its own, and the card's
 * label mentions line-ups only once they are out.
 */
function Lineups({ areOut }: { areOut: boolean }) {
  const { t } = useTranslation();
  const rs = useRs();
  if (!areOut) return <Icon name="bell" size={rs(16)} color="textSecondary" />;
  return (
    <Box flexDirection="row" alignItems="center" gap="space1">
      <LineupLiveDot />
      <Text variant="captionStrong" color="yes700" {...LETTER_ROOM}>
        {t('fantasy.lineupsOut')}
      </Text>
    </Box>
  );
}

/**
 * Each `fill` runs from left to right and needs exactly one colour for each of the three
 * `locations` below; `as const` keeps that length in the type. A null `ink` means that the theme's
 * own green is used.
 */
const BAND = {
  light: {
    border: '#CDE5D5',
    ink: '#146C3E',
    fill: ['rgba(214, 232, 220, 1)', 'rgba(234, 244, 238, 0.85)', 'rgba(255, 255, 255, 0.2)'],
  },
  dark: {
    border: 'rgba(36, 200, 138, 0.25)',
    ink: null,
    fill: ['rgba(20, 56, 40, 1)', 'rgba(16, 42, 30, 0.85)', 'rgba(14, 42, 30, 0.2)'],
  },
} as const;

/** What the toss has decided, across the foot of a card. */
export function TossBand({ note }: { note: string }) {
  const rs = useRs();
  const { colors } = useTheme();
  // Follows the appearance in use, so the fixed colours change together with the theme's.
  const { border, ink, fill } = BAND[useIsDarkAppearance() ? 'dark' : 'light'];
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space2"
      paddingHorizontal="space3"
      paddingVertical="space2"
      borderTopWidth={1}
      style={{ borderColor: border }}
    >
      <LinearGradient
        colors={fill}
        locations={[0, 0.55, 1]}
        start={{ x: 0, y: 0.5 }}
        end={{ x: 1, y: 0.5 }}
        style={StyleSheet.absoluteFill}
      />
      {/* In a view of its own: browsers draw a bare icon below the gradient. */}
      <Box>
        <Icon name="megaphone" size={rs(14)} color="yes700" />
      </Box>
      <Text
        variant="labelStrong"
        {...LETTER_ROOM}
        flexShrink={1}
        numberOfLines={2} // its last word is what people wait for
        style={[LETTER_ROOM.style, { color: ink ?? colors.yes500 }]}
      >
        {note}
      </Text>
    </Box>
  );
}
