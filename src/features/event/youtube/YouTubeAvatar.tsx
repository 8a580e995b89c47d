/*
 * Draws a round picture with a play badge over its lower right corner. The badge is scaled from
 * the size of the picture: at a size of 100 it is 42 wide and 29.4 high.
 */
import Svg, { Path, Rect } from 'react-native-svg';

import { useYoutubeCardPalette } from '@/features/topics/youtube/useYoutubeCardPalette';
import { youtubeRed } from '@/theme/mediaColors';
import { palette } from '@/theme/palette';
import { Picture } from '@/ui/Picture';
import { Box } from '@/ui/primitives';

/** The play sign on red. */
export const YouTubeBadge = ({ width }: { width: number }) => (
  <Svg width={width} height={width * 0.7} viewBox="0 0 100 70">
    <Rect width={100} height={70} rx={18} fill={youtubeRed} />
    <Path d="M40 20L68 35L40 50Z" fill={palette.neutral0} />
  </Svg>
);

interface Props {
  /**
   * Null goes on to Picture as it is, with the chip colour behind it.
   */
  uri: string | null;
  /** Drawn as given; callers scale it. */
  size: number;
}

export function YouTubeAvatar({ uri, size }: Props) {
  const { chip } = useYoutubeCardPalette();
  // Only the inner box clips to a circle. The outer one must not, because the badge sticks out 4
  // points on the right.
  return (
    <Box width={size} height={size} flexShrink={0}>
      <Box flex={1} overflow="hidden" style={{ borderRadius: size / 2, backgroundColor: chip }}>
        <Picture uri={uri} />
      </Box>
      <Box position="absolute" bottom={0} style={{ right: -4 }}>
        <YouTubeBadge width={size * 0.42} />
      </Box>
    </Box>
  );
}
