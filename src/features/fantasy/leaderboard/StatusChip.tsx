/*
 * Draws a small label that tells whether a leaderboard is live, ended or paid.
 */
import { useTranslation } from 'react-i18next';

import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { FantasyInvestmentLeaderboard } from '../data/investmentLeaderboards';

/**
 * Ended and paid differ only in their words. The const assertion keeps the literal names that the
 * colour props need, and a new status needs an entry here, as the lookup has no fallback.
 */
const LOOKS = {
  live: { label: 'fantasy.lbLive', background: 'yes50', ink: 'yes700' },
  ended: { label: 'fantasy.lbEnded', background: 'neutral100', ink: 'textSecondary' },
  paid: { label: 'fantasy.lbPaid', background: 'neutral100', ink: 'textSecondary' },
} as const;

export function StatusChip({ board }: { board: FantasyInvestmentLeaderboard }) {
  const { t } = useTranslation();
  const { label, background, ink } = LOOKS[board.status];
  return (
    <Box paddingHorizontal="space2" paddingVertical="space1" borderRadius="full" backgroundColor={background}>
      <Text variant="captionStrong" color={ink} {...LETTER_ROOM} numberOfLines={1}>
        {t(label)}
      </Text>
    </Box>
  );
}
