/*
 * Shows the result of the newest ball as large text that fades in while it grows past its size and
 * settles back. The effect that starts the animation doesn't depend on `ball`, so only a fresh
 * mount plays it from the beginning for another ball.
 */
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import type { BallChip } from '@/features/sports/cricket/scoreboard';
import { motion, motionTiming, useMotionDuration } from '@/theme/motion';
import { useRs } from '@/theme/theme';
import { LETTER_ROOM, Text } from '@/ui/primitives';

/** What the last ball brought, coming in with a pop. Give it a `key` for each ball. */
export function LastBallCallout({ ball }: { ball: BallChip | undefined }) {
  const { t } = useTranslation();
  const rs = useRs();
  const growMs = useMotionDuration();
  const settleMs = useMotionDuration(motion.motionSlow);
  const opacity = useSharedValue(0);
  const scale = useSharedValue(0.5);
  useEffect(() => {
    opacity.set(withTiming(1, motionTiming(motion.motionDefault)));
    // Goes from 0.5 up to 1.15 and then back to 1; the second timing begins when the first has
    // ended.
    scale.set(withSequence(withTiming(1.15, motionTiming(growMs)), withTiming(1, motionTiming(settleMs))));
  }, [opacity, scale, growMs, settleMs]);
  const entrance = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ scale: scale.get() }],
  }));
  // A wicket reads "W" whatever its label says, and a label such as "1wd" becomes "1WD". Without a
  // ball this stays undefined, and the placeholder takes its place in the smaller size.
  const result = ball?.kind === 'wicket' ? 'W' : ball?.label.toUpperCase();
  return (
    <Animated.View style={entrance}>
      <Text
        fontFamily="PlusJakartaSans_800ExtraBold"
        fontSize={rs(ball ? 40 : 28)}
        lineHeight={rs(48)}
        color="warning500"
        fontVariant={['tabular-nums']}
        numberOfLines={1}
        {...LETTER_ROOM}
      >
        {result ?? t('event.lastBallPlaceholder')}
      </Text>
    </Animated.View>
  );
}
