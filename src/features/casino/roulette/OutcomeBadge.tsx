/*
 * Shows a coloured pill with what the user won or lost on a question, and nothing when there is no
 * outcome or no stake. A loss shows the stake with two decimals.
 */
import { useTranslation } from 'react-i18next';

import { Box, Text } from '@/ui/primitives';

import type { OwnOutcome } from '../rounds/ownOutcome';

/** What a question brought the user. */
export function OutcomeBadge({ outcome }: { outcome: OwnOutcome | null }) {
  const { t } = useTranslation();
  if (!outcome || outcome.staked === 0) return null;
  const { won, staked } = outcome;
  // The stake plays no part here: 3 won on 5 staked is shown as a win of 3.
  const isWon = won > 0;
  return (
    <Box
      paddingHorizontal="space2"
      paddingVertical="space1"
      borderRadius="full"
      backgroundColor={isWon ? 'diceYes' : 'diceNo'}
    >
      <Text variant="diceSmall" color={isWon ? 'diceYesInk' : 'diceNoInk'} fontVariant={['tabular-nums']}>
        {isWon
          ? t('casino.questionWon', { amount: String(won) })
          : t('casino.questionLost', { amount: staked.toFixed(2) })}
      </Text>
    </Box>
  );
}
