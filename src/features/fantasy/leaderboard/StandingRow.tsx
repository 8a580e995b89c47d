/*
 * Draws one person of the list below the podium: rank, avatar, name, amount paid in and any prize.
 * The user's own row gets a tint and a "you" badge. Everything comes in as props, and it keeps no
 * state.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatFantasyMinor } from '../data/contests';
import type { FantasyInvestmentStanding } from '../data/investmentLeaderboards';
import { FantasyCardRow } from '../kit/FantasyCardRow';
import { StandingAvatar } from './StandingAvatar';

interface Props {
  row: FantasyInvestmentStanding;
  mine: boolean;
  /**
   * Place within the list, not rank: both flags go to FantasyCardRow, and the first row here may
   * well be rank 4.
   */
  isFirst: boolean;
  isLast: boolean;
}

/**
 * The memo skips a redraw only while row is the same object and the flags are unchanged. When more
 * rows load, the former last row loses isLast and must redraw.
 */
export const StandingRow = memo(function StandingRow({ row, mine, isFirst, isLast }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { rank, displayName, investedMinor, prizeMinor } = row;
  const amount = formatFantasyMinor(investedMinor);
  // The minimum width of the rank keeps avatars lined up for short ranks such as #4 and #12. The
  // name may shrink and is cut to one line, which leaves the badge and the amounts their room. A
  // prize of zero gets no line.
  return (
    <FantasyCardRow isFirst={isFirst} isLast={isLast} backgroundColor={mine ? 'brand50' : 'surfaceCard'}>
      <Box
        role="group"
        aria-label={t('fantasy.lbRowA11y', { rank, name: displayName, amount })}
        flexDirection="row"
        alignItems="center"
        gap="space3"
        padding="space3"
      >
        <Text variant="labelStrong" color="textSecondary" fontVariant={['tabular-nums']} minWidth={rs(32)}>
          {`#${rank}`}
        </Text>
        <StandingAvatar row={row} size={36} />
        <Box flex={1} minWidth={0} flexDirection="row" alignItems="center" gap="space2">
          <Text variant="labelStrong" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
            {displayName}
          </Text>
          {mine && (
            <Box paddingHorizontal="space2" borderRadius="full" backgroundColor="brand600">
              <Text variant="microStrong" color="textOnBrand" paddingVertical="space1">
                {t('fantasy.compareYou')}
              </Text>
            </Box>
          )}
        </Box>
        <Box alignItems="flex-end">
          <Text variant="labelStrong" fontVariant={['tabular-nums']}>
            {amount}
          </Text>
          {prizeMinor > 0 && (
            <Text variant="captionStrong" color="yes700" fontVariant={['tabular-nums']}>
              {formatFantasyMinor(prizeMinor)}
            </Text>
          )}
        </Box>
      </Box>
    </FantasyCardRow>
  );
});
