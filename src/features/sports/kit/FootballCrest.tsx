/*
 * Shows a team's crest in a square, fitted whole into it, and gives Picture a circle with the
 * team's initials to fall back on unless the caller wants none.
 */
import { memo } from 'react';

import { useRs } from '@/theme/theme';
import { Picture } from '@/ui/Picture';
import { Box, Text } from '@/ui/primitives';

import { teamInitials } from './teamSearch';

interface Props {
  uri: string | null;
  name: string;
  /** Scaled here. */
  size: number;
  /** What stands in for a crest that isn't there. */
  fallback?: 'initials' | 'none';
  testID?: string;
}

export const FootballCrest = memo(function FootballCrest({
  uri,
  name,
  size: designSize,
  fallback = 'initials',
  testID = 'football-crest',
}: Props) {
  // Everything below uses the scaled size. At 24 the initials get a font of 8.64 and a line height
  // of 12; the system's font scaling is off for them, since the circle wouldn't grow along.
  const size = useRs()(designSize);
  return (
    <Picture
      uri={uri}
      fit="contain"
      testID={testID}
      style={{ width: size, height: size }}
      fallback={
        fallback === 'none' ? undefined : (
          <Box
            testID={`${testID}-fallback`}
            aria-hidden
            width={size}
            height={size}
            flexShrink={0}
            alignItems="center"
            justifyContent="center"
            borderRadius="full"
            backgroundColor="surfaceInput"
          >
            <Text
              variant="captionBold"
              color="textSecondary"
              fontSize={size * 0.36}
              lineHeight={size * 0.5}
              allowFontScaling={false}
            >
              {teamInitials(name)}
            </Text>
          </Box>
        )
      }
    />
  );
});
