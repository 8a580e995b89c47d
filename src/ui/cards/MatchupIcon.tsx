/*
 * Fills a circle with two half-width crests side by side and lays a thin divider over the seam. A
 * team without an accent shows the circle's own background behind its picture.
 */
import { memo } from 'react';

import type { MatchupCrest } from '@/market/types';

import { Picture } from '../Picture';
import { Box } from '../primitives';

interface Props {
  /** The diameter, in pixels. */
  box: number;
  left: MatchupCrest;
  right: MatchupCrest;
}

/** Two teams in one round icon. */
export const MatchupIcon = memo(function MatchupIcon({ box, left, right }: Props) {
  // Never thinner than one pixel: a box of 16 would round to 0. A box of 100 gives 3, placed at
  // 48.5 so that its middle lies on the seam.
  const divider = Math.max(1, Math.round(box * 0.03));
  return (
    <Box
      width={box}
      height={box}
      flexShrink={0}
      flexDirection="row"
      overflow="hidden"
      backgroundColor="surfaceInput"
      style={{ borderRadius: box / 2 }}
    >
      {[left, right].map(({ url, accent }, side) => (
        <Box key={side} width={box / 2} height={box} style={{ backgroundColor: accent || undefined }}>
          <Picture uri={url} />
        </Box>
      ))}
      <Box
        position="absolute"
        top={0}
        bottom={0}
        width={divider}
        backgroundColor="surfacePage"
        style={{ left: (box - divider) / 2, pointerEvents: 'none' }}
      />
    </Box>
  );
});
