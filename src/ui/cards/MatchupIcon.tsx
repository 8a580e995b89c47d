import { Image } from 'expo-image';
import { memo } from 'react';

import type { MatchupCrest } from '@/market/types';

import { Box } from '../primitives';

interface Props {
  /** The diameter, in pixels. */
  box: number;
  left: MatchupCrest;
  right: MatchupCrest;
}

/** Two teams in one round icon. */
export const MatchupIcon = memo(function MatchupIcon({ box, left, right }: Props) {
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
        <Image
          key={side}
          source={url}
          contentFit="cover"
          cachePolicy="memory-disk"
          recyclingKey={url}
          style={{ width: box / 2, height: box, backgroundColor: accent || undefined }}
        />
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
