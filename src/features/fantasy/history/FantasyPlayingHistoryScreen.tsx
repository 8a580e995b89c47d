/*
 * Shows the user's fantasy totals, with pull to refresh. One query supplies the figures and the
 * loading, fetching and error flags; the list state receives those flags, and the figures are
 * built only once there are stats. The winnings get a card of their own, and the plain counts
 * follow in a grid drawn from a constant table.
 */
import { useTranslation } from 'react-i18next';

import type { TextKey } from '@/i18n/types';
import { useRs } from '@/theme/theme';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Card, Icon, Text } from '@/ui/primitives';

import { formatFantasyMinor } from '../data/contests';
import { useFantasyStats } from '../data/reads';
import { type FantasyStats, hasPlayedFantasy } from '../data/stats';
import { FantasyIconTile } from '../kit/FantasyIconTile';
import { FantasyListState } from '../kit/FantasyListState';

/**
 * The cards appear in this order. The check against FantasyStats makes a misspelt field a type
 * error, while the literal types stay narrow enough to index the stats and to translate the
 * labels.
 */
const COUNTS = [
  { stat: 'contests', icon: 'trophy', label: 'fantasy.statContests' },
  { stat: 'matches', icon: 'target', label: 'fantasy.statMatches' },
  { stat: 'series', icon: 'star', label: 'fantasy.statSeries' },
  { stat: 'wins', icon: 'award', label: 'fantasy.statWins' },
] as const satisfies readonly { stat: keyof FantasyStats; icon: IconName; label: TextKey }[];

/** All that the user has played and won. */
export function FantasyPlayingHistoryScreen() {
  const { t } = useTranslation();
  const { stats, loading, fetching, error, refetch } = useFantasyStats();
  const pull = useUserRefresh(fetching, refetch);
  // An error is passed on only while there are no stats, so a failed refresh raises none over
  // figures already loaded. Stats that show no play count as empty, just like absent ones.
  return (
    <StackSubScreen title={t('fantasy.playingHistory')} refreshControl={<RefreshControl {...pull} />}>
      <Box paddingHorizontal="pageGutter" paddingTop="space4">
        <FantasyListState
          loading={loading}
          error={!stats && error}
          empty={!stats || !hasPlayedFantasy(stats)}
          emptyTitle={t('fantasy.playingHistoryEmpty')}
          emptyBody={t('fantasy.playingHistoryEmptyBody')}
        >
          {stats && <Figures stats={stats} />}
        </FantasyListState>
      </Box>
    </StackSubScreen>
  );
}

function Figures({ stats }: { stats: FantasyStats }) {
  const { t } = useTranslation();
  const rs = useRs();
  // Winnings are held in minor units and must go through the formatter, which is why they aren't
  // part of the table of counts. In the grid a basis of 45% lets two cards share a row, since a
  // third would need 135%, and growing fills what is left.
  return (
    <Box gap="space3">
      <Card flexDirection="row" alignItems="center" gap="space3">
        <FantasyIconTile icon="coins" />
        <Box flex={1} minWidth={0}>
          <Text variant="caption">{t('fantasy.statTotalWinnings')}</Text>
          <Text variant="h1" fontVariant={['tabular-nums']} numberOfLines={1} adjustsFontSizeToFit>
            {formatFantasyMinor(stats.totalWinningsMinor)}
          </Text>
        </Box>
      </Card>
      <Box flexDirection="row" flexWrap="wrap" gap="space3">
        {COUNTS.map(({ stat, icon, label }) => (
          <Card key={stat} flexGrow={1} flexBasis="45%" gap="space1">
            <Icon name={icon} size={rs(20)} color="brand600" />
            <Text variant="h1" fontVariant={['tabular-nums']}>
              {stats[stat]}
            </Text>
            <Text variant="caption">{t(label)}</Text>
          </Card>
        ))}
      </Box>
    </Box>
  );
}
