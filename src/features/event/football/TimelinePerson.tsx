/*
 * Draws a person of the time line: a photo with a badge on its lower corner, and beside it the
 * name with an optional caption. The side mirrors the whole: for home the row is reversed, the
 * text is aligned right and the badge sits on the right.
 */
import { memo, type ReactNode } from 'react';

import type { FootballSide } from '@/features/sports/matches/footballMatch';
import { PlayerAvatar } from '@/features/sports/kit/PlayerAvatar';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  name: string;
  photo: string | null;
  /** The photo stands toward the centre line. */
  side: FootballSide;
  badge: ReactNode;
  /** For whoever goes off. */
  secondary?: boolean;
  caption?: string;
}

export const TimelinePerson = memo(function TimelinePerson({
  name,
  photo,
  side,
  badge,
  secondary = false,
  caption,
}: Props) {
  const isHome = side === 'home';
  const align = isHome ? 'right' : 'left';
  // The text may shrink and the photo may not, so a long name wraps to a second line and is then
  // cut, instead of squeezing the photo.
  return (
    <Box
      flexDirection={isHome ? 'row-reverse' : 'row'}
      alignItems="center"
      gap="space2"
      flexShrink={1}
      minWidth={0}
    >
      <Box flexShrink={0}>
        <PlayerAvatar uri={photo} name={name} size={26} tone="neutral" />
        <Box
          position="absolute"
          borderRadius="full"
          backgroundColor="surfaceCard"
          style={{ padding: 2, bottom: -4, [isHome ? 'right' : 'left']: -5 }}
        >
          {badge}
        </Box>
      </Box>
      <Box flexShrink={1} minWidth={0}>
        <Text
          variant={secondary ? 'caption' : 'captionStrong'}
          textAlign={align}
          {...LETTER_ROOM}
          numberOfLines={2}
        >
          {name}
        </Text>
        {caption && (
          <Text variant="footnote" textAlign={align} {...LETTER_ROOM}>
            {caption}
          </Text>
        )}
      </Box>
    </Box>
  );
});
