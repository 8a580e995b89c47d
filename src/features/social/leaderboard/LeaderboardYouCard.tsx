/*
 * Draws one row for the user with picture, place and a single figure: the sort picks the figure
 * through rankCardMetrics, and RankTag lays the place over the corner.
 */
import { useTranslation } from 'react-i18next';

import type { LeaderboardSort } from '@/api/leaderboard';
import { useRs } from '@/theme/theme';
import { LeaderboardAvatar } from '@/ui/badges/LeaderboardAvatar';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatAccuracyLabel, type LeaderboardYou } from './leaderboardModel';
import { rankCardMetrics } from './rankCardMetrics';
import { RankTag } from './RankTag';

/** How the user stands, also far below the end of the list. */
export function LeaderboardYouCard({ you, sort }: { you: LeaderboardYou; sort: LeaderboardSort }) {
  const { t } = useTranslation();
  const rs = useRs();
  // Only the headline and its colour are used here, not the meta line. An accuracy of null arrives
  // as NO_FIGURE. Sorted by pnl, a loss of 250 reads −₹250 in no700.
  const { headline, headlineColor } = rankCardMetrics(you, sort, formatAccuracyLabel(you.accuracy));
  // RankTag is placed absolutely and takes no room in the row, so the padding right of the name
  // and the figure's place at the lower edge keep both clear of it. Hiding the overflow cuts the
  // tag to the card's rounded corner.
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space3"
      padding="space3"
      borderWidth={1}
      borderRadius="lg"
      overflow="hidden"
      backgroundColor="secondary50"
      borderColor="secondary200"
    >
      <LeaderboardAvatar username={you.name} avatarUrl={you.avatarUrl} initials={you.initials} size={42} />
      <Box flex={1}>
        <Box style={{ paddingRight: rs(44) }}>
          <Text variant="bodyStrong" numberOfLines={1} {...LETTER_ROOM}>
            {t('leaderboard.you')}
          </Text>
        </Box>
        <Text variant="caption">
          {t(you.rank === null ? 'leaderboard.youUnranked' : 'leaderboard.trader')}
        </Text>
      </Box>
      <Box alignSelf="flex-end">
        <Text variant="numericLg" color={headlineColor} fontVariant={['tabular-nums']}>
          {headline}
        </Text>
      </Box>
      <RankTag rank={you.rank} isYou />
    </Box>
  );
}
