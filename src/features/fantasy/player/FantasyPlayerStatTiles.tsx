/*
 * Shows three summary figures side by side in one card, split by thin lines. The tiles share the
 * width equally, and unknown figures become the area's dash.
 */
import { useTranslation } from 'react-i18next';

import { Box, Text } from '@/ui/primitives';

import type { FantasyPlayerSummary } from '../data/players';
import { formatShare, NO_SHARE } from './share';

export function FantasyPlayerStatTiles({ summary }: { summary: FantasyPlayerSummary }) {
  const { t } = useTranslation();
  // With no match played an average says nothing, so it becomes a dash; a player who did play and
  // averages 0 gets '0.00'.
  const { matchesPlayed, avgPoints, avgSelectedByPct } = summary;
  return (
    <Box
      flexDirection="row"
      overflow="hidden"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
    >
      <Tile label={t('fantasy.matchesPlayed')} value={String(matchesPlayed)} />
      <Divider />
      <Tile label={t('fantasy.avgPoint')} value={matchesPlayed > 0 ? avgPoints.toFixed(2) : NO_SHARE} />
      <Divider />
      <Tile label={t('fantasy.selBy')} value={formatShare(avgSelectedByPct)} />
    </Box>
  );
}

/**
 * The row stretches its tiles to one height, and the free space goes between label and figure, so
 * figures line up even where a label wraps.
 */
const Tile = ({ label, value }: { label: string; value: string }) => (
  <Box flex={1} alignItems="center" justifyContent="space-between" gap="space1" paddingVertical="space3">
    <Text variant="caption" textAlign="center">
      {label}
    </Text>
    <Text variant="h3" fontVariant={['tabular-nums']}>
      {value}
    </Text>
  </Box>
);

const Divider = () => <Box width={1} backgroundColor="borderDefault" />;
