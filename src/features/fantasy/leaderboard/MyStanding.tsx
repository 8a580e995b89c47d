/*
 * Shows the user's own rank, amount and prize outlook in a tinted box. The wording comes from
 * myStandingText; this code decides only which lines appear and in what colour.
 */
import { useTranslation } from 'react-i18next';

import { Box, Text } from '@/ui/primitives';

import { formatFantasyMinor } from '../data/contests';
import type { FantasyInvestmentLeaderboard, FantasyInvestmentStanding } from '../data/investmentLeaderboards';
import { myStandingText } from './myStandingText';

interface Props {
  me: FantasyInvestmentStanding | null;
  board: FantasyInvestmentLeaderboard;
}

export function MyStanding({ me, board }: Props) {
  const { t } = useTranslation();
  // The title is missing exactly when me is null, which is also when the row that shows it is left
  // out. The detail is there in both cases.
  const { title, detail } = myStandingText(me, board, t);
  // The detail turns green only for a prize above zero; unranked users and those outside the
  // prizes get the grey.
  return (
    <Box
      role="group"
      aria-label={me ? t('fantasy.lbYourRankA11y', { rank: me.rank }) : t('fantasy.lbNotRanked')}
      gap="space1"
      padding="space4"
      borderWidth={1}
      borderColor="brand200"
      borderRadius="lg"
      backgroundColor="brand50"
    >
      {me && (
        <Box flexDirection="row" alignItems="baseline" justifyContent="space-between" gap="space3">
          <Text variant="bodyStrong" flexShrink={1} fontVariant={['tabular-nums']}>
            {title}
          </Text>
          <Text variant="bodyStrong" fontVariant={['tabular-nums']}>
            {formatFantasyMinor(me.investedMinor)}
          </Text>
        </Box>
      )}
      <Text variant="label" color={me && me.prizeMinor > 0 ? 'yes700' : 'textSecondary'}>
        {detail}
      </Text>
    </Box>
  );
}
