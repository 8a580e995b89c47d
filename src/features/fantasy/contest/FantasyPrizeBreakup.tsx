/*
 * Lists a contest's prizes, one line for each rank or range of ranks. A flexible contest carries
 * two tables, and a pair of chips switches between them; other contests show only the 'max' table
 * and no chips. The chosen table's rows are drawn in the order they come in, each with its rank in
 * a pill and its amount.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

import {
  type FantasyContest,
  type FantasyPrizeRow,
  formatFantasyMinor,
  prizeRankLabel,
} from '../data/contests';
import { FantasyChip, FantasyChipRow } from '../kit/FantasyChip';

interface Props {
  /**
   * Narrowed to the three fields that are read, so a caller can pass less than a whole contest.
   */
  contest: Pick<FantasyContest, 'flexible' | 'max' | 'current'>;
}

/** Which ranks win how much. */
export function FantasyPrizeBreakup({ contest }: Props) {
  const { t } = useTranslation();
  const [chosen, choose] = useState<'max' | 'current'>('max');
  // The choice counts only while the contest is flexible. Should it stop being so after 'current'
  // was picked, 'max' is shown again.
  const shown = contest.flexible ? chosen : 'max';
  // A table that is absent and one without rows both end in the text for no prizes.
  const rows = contest[shown]?.rows ?? [];
  return (
    <Box gap="space3" padding="pageGutter">
      {contest.flexible && (
        <FantasyChipRow>
          <FantasyChip
            compact
            label={t('fantasy.breakupMax')}
            active={shown === 'max'}
            onPress={() => choose('max')}
          />
          <FantasyChip
            compact
            label={t('fantasy.breakupCurrent')}
            active={shown === 'current'}
            onPress={() => choose('current')}
          />
        </FantasyChipRow>
      )}
      {rows.length === 0 ? (
        <Text variant="caption">{t('fantasy.noPrizesYet')}</Text>
      ) : (
        <Box
          paddingHorizontal="space3"
          borderWidth={1}
          borderColor="borderDefault"
          borderRadius="lg"
          backgroundColor="surfaceCard"
        >
          {rows.map((row, place) => (
            <Box
              key={place}
              flexDirection="row"
              alignItems="center"
              justifyContent="space-between"
              gap="space3"
              paddingVertical="space2"
              borderTopWidth={place === 0 ? 0 : 1}
              borderColor="borderDefault"
            >
              <Rank {...row} />
              <Text variant="labelBold" fontVariant={['tabular-nums']}>
                {formatFantasyMinor(row.amountMinor)}
              </Text>
            </Box>
          ))}
        </Box>
      )}
    </Box>
  );
}

/**
 * Order matters: index 0 belongs to rank 1, index 2 to rank 3.
 */
const MEDALS = [
  { fill: 'medalGoldTint', ink: 'medalGoldText' },
  { fill: 'medalSilverTint', ink: 'medalSilverText' },
  { fill: 'medalBronzeTint', ink: 'medalBronzeText' },
] as const;

/** The first three stand on their medals. */
function Rank(row: FantasyPrizeRow) {
  const rs = useRs();
  // A medal needs a single rank. From 2 to 2 reads index 1, silver; from 1 to 3 is a range and
  // gets none; from 4 to 4 reads index 3, past the end, so it is undefined and the neutral colours
  // apply.
  const medal = row.rankFrom === row.rankTo ? MEDALS[row.rankFrom - 1] : undefined;
  return (
    <Box
      minWidth={rs(28)}
      height={rs(28)}
      alignItems="center"
      justifyContent="center"
      paddingHorizontal="space2"
      borderRadius="full"
      backgroundColor={medal?.fill ?? 'surfaceInput'}
    >
      <Text variant="labelStrong" color={medal?.ink ?? 'textBody'} fontVariant={['tabular-nums']}>
        {prizeRankLabel(row)}
      </Text>
    </Box>
  );
}
