/*
 * Splits one line between two figures by using them directly as flex weights, so 6 and 2 take
 * three quarters and one quarter.
 */
import { memo } from 'react';

import { useRs } from '@/theme/theme';
import { Box } from '@/ui/primitives';

interface Props {
  home: number;
  away: number;
  height: number;
}

/** One figure of both sides, as their shares of one line. */
export const StatBar = memo(function StatBar({ home, away, height: designHeight }: Props) {
  const height = useRs()(designHeight);
  // With nothing to share, an empty track keeps the line visible at the same height.
  if (home + away <= 0) {
    return <Box flex={1} height={height} borderRadius="full" backgroundColor="surfaceInput" />;
  }
  return (
    <Box flex={1} flexDirection="row" height={height} style={{ gap: 3 }}>
      {home > 0 && <Box flex={home} borderRadius="full" backgroundColor="chartLineA" />}
      {away > 0 && <Box flex={away} borderRadius="full" backgroundColor="chartLineB" />}
    </Box>
  );
});
