/*
 * Draws the name of the current sort as a small button that holds no state: a press only calls
 * onPress, and the label changes once the parent passes another sort.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { LeaderboardSort } from '@/api/leaderboard';
import { useRs } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

/**
 * The satisfies clause makes a sort without a label a compile error, while as const keeps the
 * literal keys for t.
 */
const LABELS = {
  accuracy: 'leaderboard.sortAccuracy',
  volume: 'leaderboard.sortVolume',
  pnl: 'leaderboard.sortPnl',
} as const satisfies Record<LeaderboardSort, string>;

/** Tells by what the ranking is sorted; a press goes on to the next. */
export function LeaderboardSortToggle({ sort, onPress }: { sort: LeaderboardSort; onPress: () => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  const label = t(LABELS[sort]);
  return (
    <Pressable
      role="button"
      aria-label={t('explore.sortA11y', { sort: label })}
      hitSlop={8}
      onPress={onPress}
    >
      <Reach />
      <Box flexDirection="row" alignItems="center" gap="space1">
        <Text variant="micro" numberOfLines={1} {...LETTER_ROOM}>
          {label}
        </Text>
        <Icon name="chevDown" size={rs(12)} stroke={2} color="textSecondary" />
      </Box>
    </Pressable>
  );
}
