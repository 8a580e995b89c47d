/*
 * Draws a pulsing dot beside the word LIVE, in a regular or a compact size that goes through the
 * theme's scaling. Whether the dot pulses hangs on the focus of its screen.
 */
import Animated from 'react-native-reanimated';

import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { mediaLiveDot } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';

import { Box, Text } from '../primitives';
import { usePulse } from '../usePulse';

/**
 * Sizes before scaling. The line height follows from the text: 13 gives 16.9 and 10 gives 13.
 */
const SIZES = { regular: { dot: 9, text: 13, gap: 6 }, compact: { dot: 7, text: 10, gap: 4 } };
/** Says over a picture that the event is on. */
export function LiveIndicator({ compact = false }: { compact?: boolean }) {
  const rs = useRs();
  // Nobody sees it under another screen.
  const pulse = usePulse({ to: 0.3, durationMs: 1100, active: useOptionalIsFocused() });

  const size = SIZES[compact ? 'compact' : 'regular'];
  // Scaled once and used for both sides and, halved, for the radius, so the dot stays round.
  const dot = rs(size.dot);
  return (
    <Box flexDirection="row" alignItems="center" flexShrink={0} style={{ gap: rs(size.gap) }}>
      <Animated.View
        style={[{ width: dot, height: dot, borderRadius: dot / 2, backgroundColor: mediaLiveDot }, pulse]}
      />
      <Text
        fontFamily="PlusJakartaSans_600SemiBold"
        fontSize={rs(size.text)}
        lineHeight={rs(size.text * 1.3)}
        letterSpacing={0.5}
        color="textOnMedia"
      >
        LIVE
      </Text>
    </Box>
  );
}
