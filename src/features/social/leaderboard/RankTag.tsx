/*
 * Draws a small tag pinned to the top right of its parent, with the place as #4 or NO_FIGURE for a
 * null rank, coloured by getRankTagStyle.
 */
import { useIsDarkAppearance, useRs, useTheme } from '@/theme/theme';
import { NO_FIGURE } from '@/market/money';
import { Box, Text } from '@/ui/primitives';

import { getRankTagStyle } from './leaderboardColors';

/** A place in the ranking, in the upper corner of a card. */
export function RankTag({ rank, isYou }: { rank: number | null; isYou: boolean }) {
  const rs = useRs();
  const { bg, fg, border } = getRankTagStyle(useTheme(), rank, isYou, useIsDarkAppearance());
  // getRankTagStyle says transparent where there is no border; the width then falls to 0, so that
  // the tag doesn't grow by an unseen edge.
  const borderWidth = border === 'transparent' ? 0 : 1;
  return (
    <Box
      position="absolute"
      top={0}
      right={0}
      paddingVertical="space1"
      style={{
        paddingHorizontal: rs(11),
        borderBottomLeftRadius: rs(11),
        backgroundColor: bg,
        borderColor: border,
        borderLeftWidth: borderWidth,
        borderBottomWidth: borderWidth,
      }}
    >
      <Text variant="captionStrong" fontVariant={['tabular-nums']} numberOfLines={1} style={{ color: fg }}>
        {rank === null ? NO_FIGURE : `#${rank}`}
      </Text>
    </Box>
  );
}
