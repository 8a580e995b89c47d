/*
 * Shows a small crest, a team's short label and a detail beside it. It serves both as a heading
 * above and below the pitch and as the line that opens a bench.
 */
import { memo } from 'react';

import { FootballCrest } from '@/features/sports/kit/FootballCrest';
import type { FootballTeam } from '@/features/sports/matches/footballMatch';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  team: FootballTeam;
  /** "BRA", or the name where both teams would have the same letters. */
  code: string;
  /**
   * Either a formation, the not-announced text, or the bench title with its count; it may be
   * empty.
   */
  detail: string;
}

/**
 * Only the code may shrink, so a long team name is cut while the detail keeps its full width.
 */
export const LineupTeamHeading = memo(function LineupTeamHeading({ team, code, detail }: Props) {
  return (
    <Box flexDirection="row" alignItems="center" gap="space2" flexShrink={1} minWidth={0}>
      <FootballCrest uri={team.imageUrl} name={team.name} size={18} />
      <Text variant="captionStrong" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
        {code}
      </Text>
      <Text
        variant="caption"
        flexShrink={0}
        fontVariant={['tabular-nums']}
        {...LETTER_ROOM}
        numberOfLines={1}
      >
        {detail}
      </Text>
    </Box>
  );
});
