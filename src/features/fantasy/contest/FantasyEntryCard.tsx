/*
 * Draws one entry as a status line with points, the team below it, and a swap button where one is
 * offered. The status picks either a chip from OUTSIDE_ENTRY or the plain joined text. The team
 * goes through three stages: a skeleton while players are unknown, the bare label once they can't
 * be had, and the full card as soon as squadByPid arrives.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, Text } from '@/ui/primitives';

import type { FantasyEntry } from '../data/entries';
import { formatFantasyPoints } from '../data/format';
import type { FantasyPlayer } from '../data/players';
import { buildTeamView } from '../data/teamRules';
import { FantasyEntryChip, OUTSIDE_ENTRY } from './FantasyEntryChip';
import { FantasyTeamCard } from './FantasyTeamCard';

interface Props {
  entry: FantasyEntry;
  /** Null while nobody knows the players. */
  squadByPid: ReadonlyMap<string, FantasyPlayer> | null;
  /** Nobody can say who is in the team. */
  isTeamLost: boolean;
  sideOrder: readonly string[];
  /**
   * The card is memoized on shallow equality, so a new function, map or array on each render of
   * the parent would draw each card again.
   */
  onPreview: (teamNo: string) => void;
  /** Only where another team can take its place. */
  onSwap?: (entryNo: string) => void;
}

/** One of the user's entries: what became of it, and the team that plays it. */
export const FantasyEntryCard = memo(function FantasyEntryCard({
  entry,
  squadByPid,
  isTeamLost,
  sideOrder,
  onPreview,
  onSwap,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // A missing team number becomes an empty string, because the team card hands a string back
  // through onPreview.
  const { entryNo, status, teamNo = '', teamLabel: label } = entry;
  // Undefined for a status the map doesn't list, and such an entry is shown as joined.
  const outside = OUTSIDE_ENTRY.get(status);
  // No rank and rank 0 are treated alike: only the points are shown. With rank 3 the line ends in
  // "· #3".
  const rank = entry.rank ?? 0;
  const points = t('fantasy.points', { points: formatFantasyPoints(entry.points) });
  return (
    <Box gap="space2" paddingHorizontal="pageGutter" paddingTop="space4">
      <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space3">
        {outside ? (
          <FantasyEntryChip {...outside}>{t(outside.text)}</FantasyEntryChip>
        ) : (
          <Text variant="labelStrong">{t('fantasy.teamJoined')}</Text>
        )}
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
      ) : isTeamLost ? (
        <Text variant="body">{label}</Text>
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
