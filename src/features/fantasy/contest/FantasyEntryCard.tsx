import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import type { TextKey } from '@/i18n/types';
import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, Text } from '@/ui/primitives';

import type { FantasyEntry } from '../data/entries';
import { formatFantasyPoints } from '../data/format';
import type { FantasyPlayer } from '../data/players';
import { buildTeamView } from '../data/teamRules';
import { FantasyTeamCard } from './FantasyTeamCard';

interface Props {
  entry: FantasyEntry;
  /** Null while nobody knows the players. */
  squadByPid: ReadonlyMap<string, FantasyPlayer> | null;
  sideOrder: readonly string[];
  onPreview: (teamNo: string) => void;
  /** Only where another team can take its place. */
  onSwap?: (entryNo: string) => void;
}

const STATES = new Map<string, TextKey>([
  ['pending_payment', 'fantasy.pendingPayment'],
  ['rejected', 'fantasy.entryRejected'],
  ['voided', 'fantasy.voided'],
]);
const LOST = ['rejected', 'voided'];

/** One of the user's entries: what became of it, and the team that plays it. */
export const FantasyEntryCard = memo(function FantasyEntryCard({
  entry,
  squadByPid,
  sideOrder,
  onPreview,
  onSwap,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { entryNo, status, teamNo = '', teamLabel: label } = entry;
  const rank = entry.rank ?? 0;
  const points = t('fantasy.points', { points: formatFantasyPoints(entry.points) });
  return (
    <Box gap="space2" paddingHorizontal="pageGutter" paddingTop="space4">
      <Box flexDirection="row" justifyContent="space-between" gap="space3">
        <Text variant="labelStrong" color={LOST.includes(status) ? 'no700' : 'textPrimary'}>
          {t(STATES.get(status) ?? 'fantasy.teamJoined')}
        </Text>
        <Text variant="labelStrong" fontVariant={['tabular-nums']}>
          {rank === 0 ? points : `${points} · #${rank}`}
        </Text>
      </Box>
      {squadByPid ? (
        <FantasyTeamCard
          team={{ teamNo, label }}
          view={buildTeamView(entry, squadByPid, sideOrder)}
          sideOrder={sideOrder}
          locked
          onPreview={onPreview}
        />
      ) : (
        <SkeletonBlock height={rs(190)} borderRadius="lg" />
      )}
      {onSwap && entryNo && (
        <Button
          size="sm"
          variant="secondary"
          icon="swap"
          title={t('fantasy.swapTeam')}
          onPress={() => onSwap(entryNo)}
        />
      )}
    </Box>
  );
});
