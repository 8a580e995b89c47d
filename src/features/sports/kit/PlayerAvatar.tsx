import { memo, useState } from 'react';

import { useRs, useTheme } from '@/theme/theme';
import { Picture } from '@/ui/Picture';
import { Box, Text } from '@/ui/primitives';

import { teamInitials } from './teamSearch';
import { footballPitch } from './footballPitch';

interface Props {
  uri: string | null;
  name: string;
  /** Scaled here. */
  size: number;
  /** Players of a football team wear its ring. */
  tone: 'home' | 'away' | 'neutral';
  /** Stands in for the photo in place of the initials. */
  fallbackLabel?: string | null;
  /** At the photo's corner. */
  numberBadge?: string | null;
  testID?: string;
}

/** A player's photo, or the initials where there is none. */
export const PlayerAvatar = memo(function PlayerAvatar({
  uri: given,
  name,
  size: designSize,
  tone,
  fallbackLabel,
  numberBadge,
  testID = 'player-avatar',
}: Props) {
  const size = useRs()(designSize);
  const { colors } = useTheme();
  // Keeps the address that failed rather than a flag: a new address no longer matches it and gets
  // its own try without a reset.
  const [failedUri, setFailedUri] = useState<string | number | null>(null);
  // An empty or blank address counts as none.
  const uri = given?.trim() || null;
  const hasPhoto = uri !== null && uri !== failedUri;
  // Null for neutral, which leaves out the ring and takes the disc's colour from the theme.
  const team = tone === 'neutral' ? null : footballPitch[tone];
  const standIn = (
    <Box testID={`${testID}-fallback`} aria-hidden flex={1} alignItems="center" justifyContent="center">
      <Text
        variant="captionBold"
        color="textSecondary"
        fontSize={size * 0.38}
        lineHeight={Math.round(size * 0.38 * 1.2)}
        fontVariant={['tabular-nums']}
        numberOfLines={1}
        allowFontScaling={false}
        style={team && { color: team.discText }}
      >
        {(!hasPhoto && fallbackLabel) || teamInitials(name)}
      </Text>
    </Box>
  );
  return (
    <Box width={size} height={size} flexShrink={0}>
      <Box
        flex={1}
        overflow="hidden"
        style={{
          borderRadius: size / 2,
          backgroundColor: team?.disc ?? colors.surfaceInput,
          ...(team && { borderWidth: 2, borderColor: team.ring }),
        }}
      >
        <Picture {...{ uri, testID }} fromTop fallback={standIn} onFail={setFailedUri} />
      </Box>
      {hasPhoto && numberBadge && <NumberBadge testID={`${testID}-number`}>{numberBadge}</NumberBadge>}
    </Box>
  );
});

/**
 * Drawn outside the clipped circle, since it reaches 3 points past the edge and would be cut off
 * inside. The minimum width makes a short number round, and a longer one widens it.
 */
function NumberBadge({ testID, children }: { testID: string; children: string }) {
  const rs = useRs();
  return (
    <Box
      testID={testID}
      position="absolute"
      alignItems="center"
      justifyContent="center"
      style={{
        left: -3,
        bottom: -3,
        height: rs(15),
        minWidth: rs(15),
        paddingHorizontal: 3,
        borderRadius: rs(7.5),
        backgroundColor: footballPitch.numberBadge.bg,
      }}
    >
      <Text
        variant="captionBold"
        fontSize={rs(9)}
        lineHeight={rs(11)}
        fontVariant={['tabular-nums']}
        allowFontScaling={false}
        style={{ color: footballPitch.numberBadge.text }}
      >
        {children}
      </Text>
    </Box>
  );
}
