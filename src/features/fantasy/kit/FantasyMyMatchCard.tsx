/*
 * Shows one of the user's matches as a pressable card: the tournament line and the two sides with
 * the status between them, and under these the counts of teams and contests. The status record
 * comes from a hook and is used twice, drawn by FantasyMatchStatus and put in words for the spoken
 * label. The press goes up to the caller, and MatchLine can also be used apart from the card.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatMatchDetail } from '../data/format';
import type { FantasyMyMatch } from '../data/matches';
import { matchStatusLabel, useFantasyMatchStatus } from '../data/phases';
import { awaySide, FantasyMatchSides, homeSide } from './FantasyMatchSides';
import { FantasyMatchStatus } from './FantasyMatchStatus';
import { FantasyStat } from './FantasyStat';
import { pressedStyle } from './pressedStyle';

interface Props {
  match: FantasyMyMatch;
  /**
   * The card is memoised and its props are compared shallowly, so a function made anew in each
   * render of the parent makes the card render again.
   */
  onPress: () => void;
  /** In a row of cards; there the sides go by their short names. */
  width?: number;
}

/** A match for which the user has teams. */
export const FantasyMyMatchCard = memo(function FantasyMyMatchCard({ match, onPress, width }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const status = useFantasyMatchStatus(match);
  const detail = formatMatchDetail(match);
  // The two counts are translated once and serve both the spoken label and the figures in the
  // footer.
  const teams = t('fantasy.teamsMade', { count: match.teamCount });
  const contests = t('fantasy.contestsJoinedCount', { count: match.contestsJoined });
  // Read out as one text, joined by full stops. Parts that are null or empty, such as a missing
  // detail, are filtered out first, so no stray stop is left.
  const label = [
    t('fantasy.vs', { home: match.homeShortName, away: match.awayShortName }),
    match.tournamentName,
    detail,
    matchStatusLabel(status, t),
    teams,
    contests,
  ];
  return (
    <Pressable
      role="button"
      aria-label={label.filter(Boolean).join('. ')}
      onPress={onPress}
      style={(state) => [{ width }, pressedStyle(state)]}
    >
      <Box
        overflow="hidden"
        borderWidth={1}
        borderColor="borderDefault"
        borderRadius="lg"
        backgroundColor="surfaceCard"
      >
        <Box paddingHorizontal="space3" paddingVertical="space2" style={{ gap: rs(6) }}>
          <MatchLine tournament={match.tournamentName} detail={detail} lines={1} />
          <FantasyMatchSides
            home={homeSide(match)}
            away={awaySide(match)}
            showNames={width === undefined}
            center={<FantasyMatchStatus status={status} />}
          />
        </Box>
        <Box
          flexDirection="row"
          alignItems="center"
          paddingHorizontal="space3"
          paddingVertical="space2"
          backgroundColor="surfaceInput"
          style={{ gap: rs(14) }}
        >
          <FantasyStat icon="users" label={teams} strong />
          <FantasyStat icon="trophy" label={contests} />
          <Box flex={1} alignItems="flex-end">
            <Icon name="chevRight" size={rs(14)} color="textSecondary" />
          </Box>
        </Box>
      </Box>
    </Pressable>
  );
});

/** The tournament, and behind it which of its matches this is. */
export const MatchLine = ({
  tournament,
  detail,
  lines,
}: {
  tournament: string;
  /**
   * When null, the tournament stands alone. Behind a tournament it follows after a dot, as in "Cup
   * · Final"; with an empty tournament it stands without the dot.
   */
  detail: string | null;
  lines: number;
}) => (
  <Text variant="meta" color="textSecondary" {...LETTER_ROOM} numberOfLines={lines}>
    {tournament}
    {detail && (
      <Text variant="metaStrong" color="textPrimary">
        {tournament ? ` · ${detail}` : detail}
      </Text>
    )}
  </Text>
);
