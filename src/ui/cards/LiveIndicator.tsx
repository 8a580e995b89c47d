import { useEffect } from 'react';
import Animated, {
  cancelAnimation,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { mediaLiveDot } from '@/theme/mediaColors';
import { useReducedMotion } from '@/theme/motion';
import { useRs } from '@/theme/theme';

import { Box, Text } from '../primitives';

const SIZES = { regular: { dot: 9, text: 13, gap: 6 }, compact: { dot: 7, text: 10, gap: 4 } };
const HALF_PULSE = { duration: 1100, reduceMotion: ReduceMotion.Never };

/** Says over a picture that the event is on. */
export function LiveIndicator({ compact = false }: { compact?: boolean }) {
  const rs = useRs();
  const isFocused = useOptionalIsFocused(); // nobody sees it under another screen
  const still = useReducedMotion() || !isFocused;
  const opacity = useSharedValue(1);
  useEffect(() => {
    if (still) return undefined;
    opacity.set(withRepeat(withTiming(0.3, HALF_PULSE), -1, true, undefined, ReduceMotion.Never));
    return () => {
      cancelAnimation(opacity);
      opacity.set(1);
    };
  }, [still, opacity]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  const size = SIZES[compact ? 'compact' : 'regular'];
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
