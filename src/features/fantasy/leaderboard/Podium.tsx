/*
 * Draws the leaders side by side, in the order in which the spots arrive. That order must already
 * be left to right, since nothing is sorted here. Rank 1 stands out by its border, a bigger avatar
 * and a higher place.
 */
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatFantasyMinor } from '../data/contests';
import type { FantasyInvestmentStanding } from '../data/investmentLeaderboards';
import { StandingAvatar } from './StandingAvatar';

interface Props {
  /** From left to right. */
  spots: readonly FantasyInvestmentStanding[];
  /**
   * Undefined for a user without a rank; then no spot is marked as theirs.
   */
  myId?: string;
}

/**
 * The rank can serve as key because placePodium puts at most one person on each step, even when
 * ranks are shared.
 */
export const Podium = ({ spots, myId }: Props) => (
  <Box flexDirection="row" alignItems="flex-start" gap="space2">
    {spots.map((row) => (
      <PodiumSpot key={row.rank} row={row} mine={row.userId === myId} />
    ))}
  </Box>
);

function PodiumSpot({ row, mine }: { row: FantasyInvestmentStanding; mine: boolean }) {
  const { t } = useTranslation();
  const rs = useRs();
  const { rank, displayName, investedMinor, prizeMinor } = row;
  const isFirst = rank === 1;
  const amount = formatFantasyMinor(investedMinor);
  // No prize gives null, which leaves out the second money line.
  const prize = prizeMinor > 0 ? formatFantasyMinor(prizeMinor) : null;
  // The row aligns its spots at the top, so the extra margin pushes ranks 2 and 3 below rank 1 and
  // makes the steps.
  return (
    <Box
      role="group"
      aria-label={t('fantasy.lbRowA11y', { rank, name: displayName, amount })}
      flex={1}
      minWidth={0}
      alignItems="center"
      gap="space1"
      paddingHorizontal="space2"
      paddingVertical="space3"
      borderWidth={1}
      borderColor={isFirst ? 'brand600' : 'borderDefault'}
      borderRadius="lg"
      backgroundColor={mine ? 'brand50' : 'surfaceCard'}
      style={{ marginTop: isFirst ? 0 : rs(16) }}
    >
      <Text variant="bodyStrong" color={isFirst ? 'brand600' : 'textSecondary'}>
        {`#${rank}`}
      </Text>
      <StandingAvatar row={row} size={isFirst ? 60 : 48} />
      <Text variant="labelStrong" textAlign="center" {...LETTER_ROOM} numberOfLines={1}>
        {displayName}
      </Text>
      <Money color="textSecondary">{amount}</Money>
      {prize && <Money color="yes700">{prize}</Money>}
    </Box>
  );
}

/**
 * Three columns share the width, so a long amount shrinks to stay on one line instead of being cut
 * off.
 */
const Money = ({ color, children }: { color: 'textSecondary' | 'yes700'; children: string }) => (
  <Text
    variant="captionStrong"
    color={color}
    fontVariant={['tabular-nums']}
    numberOfLines={1}
    adjustsFontSizeToFit
  >
    {children}
  </Text>
);
